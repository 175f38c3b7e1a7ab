/*
 * Keeps the state of the day funds and the level fund in the record that chargesOf returns, and
 * pays out their awards. A fund counts as bought once iactivetime is above 0, which whenPaid sets.
 * Day awards are opened by grow, on payment and every morning, while level targets advance as time
 * passes, bought or not. The claim commands then move one award from completed to over. A day fund
 * that has run out gives way to a fresh offer, and its unclaimed awards are returned to whenOver.
 */
import {
  AWARD_GET_STATUS_COMPLETED,
  AWARD_GET_STATUS_INIT,
  AWARD_GET_STATUS_OVER,
  create,
  ITEMID_SHELL_MONEY,
  type TFundActiveDb,
  TFundActiveDbSchema,
  TLevelFundActiveDbSchema,
  TYPE_MAX_FUND_CHARGE,
  TYPE_MIN_FUND_CHARGE,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { BOUGHT_GIFTS } from '../conf/charges';
import { asTimePasses, everyMorning } from '../player/daily';
import { whenOver } from '../player/endings';
import { FUND_DAYS, type Fund, funds, levelFund, payments } from '../player/funds';
import type { Player } from '../player/player';
import { chargesOf, onlyOnce, whenPaid } from '../player/purchases';
import { dayOf } from '../store/clock';

/** Funds that are bought once and then pay: two by the day, one by the player's level. */

type Place = keyof typeof funds;
const places = Object.keys(funds) as Place[];
const placeOf = (product: number): Place | undefined => places.find((place) => funds[place].product === product);

/** All that the player will get for his money, in jade. */
function worthOf(player: Player, product: number, later: readonly { iawardid: number; iawardnums: number }[]): number {
  // Only jade counts; other items among the awards add nothing. Later awards of 100 and 200 jade
  // with an isendnum of 50 make 350, and a product that mskucf lacks adds 0.
  const jade = later
    .filter(({ iawardid }) => iawardid === ITEMID_SHELL_MONEY)
    .reduce((sum, { iawardnums }) => sum + iawardnums, 0);
  return jade + (player.conf.mskucf[product]?.isendnum ?? 0);
}

// ---- by the day

const fundOf = (player: Player, place: Place): TFundActiveDb => (chargesOf(player)[place] ??= offer(player, funds[place]));
function offer(player: Player, fund: Fund): TFundActiveDb {
  const awards = payments(fund);
  const itotalval = worthOf(player, fund.product, awards.vaward);
  return create(TFundActiveDbSchema, { iskuid: fund.product, itotalval, iactivetime: 0, iaddupdays: 0, ...awards });
}

/**
 * The day of purchase is day 1: a fund bought on day 100 stands at 103 - 100 + 1 = 4 on day 103.
 */
const daysOf = ({ now }: Player, { iactivetime }: TFundActiveDb): number => dayOf(now) - dayOf(iactivetime) + 1;

/** Each day since the purchase has an award; who comes late finds them all. After the last one the fund is for sale again. */
function grow(player: Player, place: Place): void {
  const fund = fundOf(player, place);
  if (!fund.iactivetime) return;
  fund.iaddupdays = daysOf(player, fund);
  // The fresh offer has iactivetime 0 and drops the old mrecord. Until then ??= fills only days
  // that have no record, so an award already taken stays over.
  if (fund.iaddupdays > FUND_DAYS) chargesOf(player)[place] = offer(player, funds[place]);
  else for (let day = 1; day <= fund.iaddupdays; day++) fund.mrecord[day] ??= AWARD_GET_STATUS_COMPLETED;
}

whenOver(
  '充值基金',
  (player) =>
    places.flatMap((place) => {
      // Reads the profile directly, because fundOf would create an offer where there is none. It
      // must see the old fund before grow replaces it: a fresh offer has no purchase time and
      // yields nothing.
      const fund = player.profile.stchargedb?.[place];
      if (!fund?.iactivetime || daysOf(player, fund) <= FUND_DAYS) return [];
      // Days that grow never got to have no record and count as left too. Marking them over makes
      // a second run return nothing.
      const left = fund.vaward.filter(({ iday }) => fund.mrecord[iday] !== AWARD_GET_STATUS_OVER);
      for (const { iday } of left) fund.mrecord[iday] = AWARD_GET_STATUS_OVER;
      return left.map(({ iawardid, iawardnums }) => [iawardid, iawardnums] as const);
    }),
  BOUGHT_GIFTS,
);

everyMorning((player) => {
  for (const place of places) grow(player, place);
  levelFundOf(player);
  player.touch('stchargedb');
});

// ---- by the level

function levelFundOf(player: Player) {
  const charges = chargesOf(player);
  if (charges.stlevelfundactivedb) return charges.stlevelfundactivedb;
  const targets = [...levelFund.jade].map(([itotalcount, iawardnums]) => ({
    iawardid: ITEMID_SHELL_MONEY,
    iawardnums,
    icurcount: 0,
    itotalcount,
    istatus: AWARD_GET_STATUS_INIT,
  }));
  const itotalval = worthOf(player, levelFund.product, targets);
  // The rebate is a percentage of this price, rounded down: a worth of 1000 at a price of 300
  // gives 333.
  const price = player.conf.mskucf[levelFund.product].ivipshellmoney;
  charges.stlevelfundactivedb = create(TLevelFundActiveDbSchema, {
    iskuid: levelFund.product,
    itotalval,
    irebateval: Math.floor((100 * itotalval) / price),
    iactivetime: 0,
    mstatus: Object.fromEntries(targets.map((target, i) => [i + 1, target])),
  });
  return charges.stlevelfundactivedb;
}

asTimePasses((player) => {
  let changed = false;
  for (const target of Object.values(levelFundOf(player).mstatus)) {
    // Progress stops at the target: for a target of 40, level 30 gives 30 and level 45 gives 40.
    // From then on the count no longer changes, so the status isn't set again and an award already
    // taken stays over.
    const reached = Math.min(player.level, target.itotalcount);
    if (target.icurcount === reached) continue;
    changed = true;
    target.icurcount = reached;
    if (reached === target.itotalcount) target.istatus = AWARD_GET_STATUS_COMPLETED;
  }
  if (changed) player.touch('stchargedb');
});

// ---- buying and claiming

onlyOnce((player, product) => {
  const place = placeOf(product);
  if (product === levelFund.product) return levelFundOf(player).iactivetime > 0;
  // True only while the fund runs; once grow has put a fresh offer in its place, it can be bought
  // again.
  return place && fundOf(player, place).iactivetime > 0;
});
whenPaid((player, { iskuid }) => {
  const place = placeOf(iskuid);
  if (iskuid === levelFund.product) levelFundOf(player).iactivetime = player.now;
  if (!place) return;
  // The time must be set before grow, which returns early without it. Day 1 can then be claimed at
  // once.
  fundOf(player, place).iactivetime = player.now;
  grow(player, place);
});

const kinds: Readonly<Record<number, Place>> = {
  [TYPE_MIN_FUND_CHARGE]: 'stminfundactivedb',
  [TYPE_MAX_FUND_CHARGE]: 'stmaxfundactivedb',
};

commands({
  CMD_GET_FUND_AWARD(player, { itype, iidx }) {
    const fund = fundOf(player, kinds[itype] ?? fail('RET_INVALIDPARAM'));
    if (fund.mrecord[iidx] === AWARD_GET_STATUS_OVER) fail('ALREADY_TAKEN');
    if (fund.mrecord[iidx] !== AWARD_GET_STATUS_COMPLETED) fail('RET_INVALIDPARAM');
    fund.mrecord[iidx] = AWARD_GET_STATUS_OVER;
    // Days count from 1 and the list from 0, so day 3 is vaward[2]; this relies on vaward being in
    // day order.
    const { iawardid, iawardnums } = fund.vaward[iidx - 1];
    player.award(iawardid, iawardnums);
    return { itype, stfundactivedb: fund };
  },

  CMD_GET_LEVEL_FUND_AWARD(player, { iidx }) {
    const fund = levelFundOf(player);
    const target = fund.mstatus[iidx] ?? fail('RET_INVALIDPARAM');
    // Targets are completed by level even without a purchase, so the status alone doesn't permit a
    // claim.
    if (!fund.iactivetime) fail('NOT_BOUGHT');
    if (target.istatus === AWARD_GET_STATUS_OVER) fail('ALREADY_TAKEN');
    if (target.istatus !== AWARD_GET_STATUS_COMPLETED) fail('LEVEL_TOO_LOW');
    target.istatus = AWARD_GET_STATUS_OVER;
    player.award(target.iawardid, target.iawardnums);
    return { stlevelfundactivedb: fund };
  },
});
