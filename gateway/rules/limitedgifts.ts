import {
  BUY_TYPE_SHELL_MONEY,
  create,
  encodeText,
  ITEMID_SHELL_MONEY,
  KPI_ACTIVE_LIMIT_ODDS_ITEM,
  KpiActiveDbSchema,
  LIMIT_TIME_TRIG_OVER_ONLINE,
  LimitTimeDbSchema,
  type LimitTimeGiftDb,
  LimitTimeGiftDbSchema,
  NotifyType_Kpi,
  TASK_STATUS_UNCOMPLETED,
  type TLimitTimeGiftCF,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { asTimePasses, everyMorning } from '../player/daily';
import type { Player } from '../player/player';
import { nextStage } from '../player/progress';
import { whenOrdered, whenPaid } from '../player/purchases';
import { dayOf } from '../store/clock';

/** Gifts that go on sale for a player alone, for a short time: when he has come far enough, and on his way home each day. */

/** From this level on there is an offer each morning. */
const FIRST_LEVEL = 10;
const level = (player: Player) => player.level;
/** How far a player has come, by the kinds of gifts that wait for it. */
const milestones: Readonly<Record<number, (player: Player) => number>> = {
  4: level,
  5: level,
  6: level,
  7: level,
  8: (player) => nextStage(player).chapter,
  14: (player) => Object.keys(player.login.mbeauty).length,
};

const giftsOf = ({ profile }: Player) => (profile.stlimittimedb ??= create(LimitTimeDbSchema));

/** A gift is offered anew rather than twice. */
function offer(player: Player, { iid, ilimittime }: TLimitTimeGiftCF): void {
  const mine = giftsOf(player);
  const iovertime = player.now + ilimittime;
  mine.vlimitgiftdb = mine.vlimitgiftdb.filter((gift) => gift.ilimitid !== iid && gift.iovertime > player.now);
  mine.vlimitgiftdb.push(
    create(LimitTimeGiftDbSchema, { ilimitid: iid, icurcount: 0, iovertime, istatus: TASK_STATUS_UNCOMPLETED }),
  );
  mine.itriggertime = player.now;
  player.touch('stlimittimedb');
}

asTimePasses((player) => {
  const known = giftsOf(player).mlifefingiftdb;
  for (const gift of Object.values(player.conf.mlimittimegiftcf)) {
    const reached = milestones[gift.icategory]?.(player) ?? 0;
    if (known[gift.iid] || reached < gift.icount || !reached) continue;
    known[gift.iid] = 1;
    offer(player, gift);
  }
});

everyMorning((player) => {
  // The first day has enough of its own, and whoever has hardly begun nothing to pay with.
  if (dayOf(player.profile.icreateroletime) === dayOf(player.now) || player.level < FIRST_LEVEL) return;
  for (const gift of Object.values(player.conf.mlimittimegiftcf))
    if (gift.icategory === LIMIT_TIME_TRIG_OVER_ONLINE) offer(player, gift);
});

const isOnSale = (player: Player, gift: LimitTimeGiftDb): boolean =>
  gift.istatus === TASK_STATUS_UNCOMPLETED &&
  gift.iovertime > player.now &&
  gift.icurcount < (player.conf.mlimittimegiftcf[gift.ilimitid]?.ilimitbuynums ?? 0);

/** The player's offers of a product; null for what is no such gift. */
function offersOf(player: Player, product: number): LimitTimeGiftDb[] | null {
  const conf = player.conf.mlimittimegiftcf;
  if (!Object.values(conf).some(({ iskuid }) => iskuid === product)) return null;
  return giftsOf(player).vlimitgiftdb.filter(({ ilimitid }) => conf[ilimitid]?.iskuid === product);
}
whenOrdered((player, product) =>
  offersOf(player, product)?.reduce(
    (sum, gift) =>
      sum + (isOnSale(player, gift) ? player.conf.mlimittimegiftcf[gift.ilimitid].ilimitbuynums - gift.icurcount : 0),
    0,
  ),
);
whenPaid((player, { iskuid }) => {
  const offers = offersOf(player, iskuid) ?? [];
  const gift = offers.find((each) => isOnSale(player, each)) ?? offers[0];
  if (!gift) return;
  gift.icurcount++;
  player.touch('stlimittimedb');
});

// ---- bags that everybody can buy for some days, each so many times

/** The player's record of the sale, and the product's place in it, from 1; null for what isn't sold there. */
function bagOf(player: Player, product: number) {
  const record = player.profile.stkpidb?.mstkpiactivedb[KPI_ACTIVE_LIMIT_ODDS_ITEM];
  const editions = player.conf.mtypekpiactivecf[KPI_ACTIVE_LIMIT_ODDS_ITEM]?.mkpiactivecf;
  const bags = editions?.[record?.iactiveid ?? 0]?.vgift ?? [];
  const place = 1 + bags.findIndex(({ igiftid }) => igiftid === product);
  return record && place ? { record, place, limit: bags[place - 1].imsggiftid } : null;
}
whenOrdered((player, product) => {
  const bag = bagOf(player, product);
  return bag ? bag.limit - (bag.record.mrecord[bag.place] ?? 0) : undefined;
});
whenPaid((player, { iskuid }) => {
  const bag = bagOf(player, iskuid);
  if (!bag) return;
  bag.record.mrecord[bag.place] = (bag.record.mrecord[bag.place] ?? 0) + 1;
  player.changes.note(NotifyType_Kpi, KPI_ACTIVE_LIMIT_ODDS_ITEM, encodeText(KpiActiveDbSchema, bag.record));
});

commands({
  CMD_LIMIT_TIME_GIFT_BUY_SHELL_MONEY(player, { ilimitid }) {
    const mine = giftsOf(player);
    const gift = mine.vlimitgiftdb.find((each) => each.ilimitid === ilimitid);
    const conf = player.conf.mlimittimegiftcf[ilimitid];
    if (!gift || conf?.ibuytype !== BUY_TYPE_SHELL_MONEY) fail('RET_INVALIDPARAM');
    if (!isOnSale(player, gift)) fail('LIMIT_REACHED');
    player.charge(ITEMID_SHELL_MONEY, conf.ishellmoney);
    player.award(conf.igiftid);
    gift.icurcount++;
    return { stlimittimedb: mine };
  },
});
