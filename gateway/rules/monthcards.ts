import {
  COMMCONF_SUPREME_CARD_LIMIT_DAYS,
  COMMCONF_SUPREME_CARD_MONEY,
  COMMCONF_VIP_CARD_LIMIT_DAYS,
  COMMCONF_VIP_CARD_MONEY,
  create,
  ITEMID_MONTH_CARD,
  ITEMID_SHELL_MONEY,
  ITEMID_SUPREME_CARD,
  TVIPCardDbSchema,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { commonNumber } from '../conf/common';
import { asTimePasses } from '../player/daily';
import { takeBonus, whenCharged, whenOrdered, whenPaid } from '../player/purchases';
import { isToday, MIDNIGHT } from '../store/clock';

/** Cards that pay jade once a day. Whatever the player pays for counts towards each that he doesn't hold. */
const cards = {
  [ITEMID_MONTH_CARD]: {
    left: 'iallgetnums',
    last: 'ilastgetmoneytime',
    paid: 'icurcount',
    days: COMMCONF_VIP_CARD_LIMIT_DAYS,
    money: COMMCONF_VIP_CARD_MONEY,
  },
  [ITEMID_SUPREME_CARD]: {
    left: 'iallsupremegetnums',
    last: 'ilastsupremegetmoneytime',
    paid: 'isupremecurcount',
    days: COMMCONF_SUPREME_CARD_LIMIT_DAYS,
    money: COMMCONF_SUPREME_CARD_MONEY,
  },
} as const;

// Clients are told of single fields, and need a record into which to put them.
asTimePasses(({ login }) => {
  login.stvipcarddb ??= create(TVIPCardDbSchema);
});

whenCharged((player, yuan, product) => {
  const mine = player.touch('stvipcarddb');
  for (const [item, { left, paid, days }] of Object.entries(cards)) {
    // Other money may have brought the card while its own was on its way: then it lasts longer.
    if (mine[left] > 0 && product?.isendid === Number(item)) mine[left] += commonNumber(days);
    if (mine[left] > 0) continue;
    const price = player.conf.mitemcf[Number(item)].iaddvalue;
    mine[paid] = Math.min(price, mine[paid] + yuan * player.perYuan);
    if (mine[paid] === price) mine[left] = commonNumber(days);
  }
});

// Cards are sold one after the other.
whenOrdered(({ conf, login }, product) => {
  if (conf.mskucf[product]?.isendid !== ITEMID_MONTH_CARD) return undefined;
  return login.stvipcarddb!.iallgetnums > 0 ? 0 : 1;
});

/** Whoever buys the card itself has the jade, too, that as much money buys in the store. */
whenPaid((player, { isendid, ipaymoney }) => {
  if (isendid !== ITEMID_MONTH_CARD) return;
  const { mskucf, vchargecf } = player.conf;
  const tier = vchargecf.find(({ iskuid }) => mskucf[iskuid].ipaymoney === ipaymoney)!;
  player.award(ITEMID_SHELL_MONEY, mskucf[tier.iskuid].isendnum + takeBonus(player, tier));
});

commands({
  CMD_GET_VIPCARD_AWARD(player, { itype }) {
    const card = cards[(itype || ITEMID_MONTH_CARD) as keyof typeof cards] ?? fail('RET_INVALIDPARAM');
    const mine = player.touch('stvipcarddb');
    if (mine[card.left] <= 0) fail('RET_INVALIDPARAM');
    if (isToday(mine[card.last], player.now, MIDNIGHT)) fail('ALREADY_TAKEN');
    mine[card.last] = player.now;
    mine[card.left]--;
    // After the card's last day the sum paid for it is forgotten: the next card begins at 0.
    if (!mine[card.left]) mine[card.paid] = 0;
    player.award(ITEMID_SHELL_MONEY, commonNumber(card.money));
    const level = player.conf.vvipprivilegecf[player.profile.stvipdb?.iviplvl ?? 0];
    for (const { iawardid, iawardnums } of level?.vmonthaward ?? []) player.award(iawardid, iawardnums);
    return {};
  },
});
