/*
 * Tracks what a player has charged and hands out the awards for it. Each charge feeds three
 * records: the mark of the first charge ever, the stages with their packets by day, and today's
 * count. Packets go from initial to completed once their day has come, and to over when they are
 * fetched or sent. The morning hook moves the days on, closes the staged offer when its term is up
 * and starts a new daily count. The commands pay out what stands at completed.
 */
import {
  AWARD_GET_STATUS_COMPLETED,
  AWARD_GET_STATUS_INIT,
  AWARD_GET_STATUS_OVER,
  COMMCONF_DAILY_FIRST_CHARGE_AWARD,
  COMMCONF_FIRST_CHARGE_AWARD,
  COMMCONF_SUPER_FIRST_CHARGE_FIRST_AWARD,
  COMMCONF_SUPER_FIRST_CHARGE_FIRST_VAL,
  COMMCONF_SUPER_FIRST_CHARGE_SECOND_AWARD,
  COMMCONF_SUPER_FIRST_CHARGE_SECOND_VAL,
  COMMCONF_SUPER_FIRST_CHARGE_THIRD_SKUID,
  COMMCONF_SUPER_FIRST_CHARGE_TIME,
  create,
  SUPER_FIRST_CHARGE_TYPE_FIRST,
  SUPER_FIRST_CHARGE_TYPE_SECOND,
  SUPER_FIRST_CHARGE_TYPE_THIRD,
  TChargeDbSchema,
  TDailyFirstChargeDbSchema,
  type TSuperFirstChargeDetail,
  TSuperFirstChargeDetailSchema,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { FIRST_CHARGES, THIRD_DAY_GIFT } from '../conf/charges';
import { commonFields, commonNumber, commonText } from '../conf/common';
import { everyMorning } from '../player/daily';
import { sendLeft, whenOver } from '../player/endings';
import { send } from '../player/letters';
import { unpack } from '../player/packets';
import type { Player } from '../player/player';
import { chargesOf, onlyOnce, whenCharged, whenOrdered, whenPaid } from '../player/purchases';
import { dayOf } from '../store/clock';
import { list, num } from '../store/tables';

/** What a player gets for charging: the first time ever, for the first amounts, and for the first amount of each day. */

// ---- the first amounts, in three stages

/** What each stage takes, in yuan, and its packets, one a day. The last is a product instead. */
const stages = {
  [SUPER_FIRST_CHARGE_TYPE_FIRST]: [COMMCONF_SUPER_FIRST_CHARGE_FIRST_VAL, COMMCONF_SUPER_FIRST_CHARGE_FIRST_AWARD],
  [SUPER_FIRST_CHARGE_TYPE_SECOND]: [COMMCONF_SUPER_FIRST_CHARGE_SECOND_VAL, COMMCONF_SUPER_FIRST_CHARGE_SECOND_AWARD],
} as const;
/**
 * The last stage keeps its one gift under this key, and isDue reads the same number as the day, so
 * the gift comes two days after the purchase.
 */
const THIRD_DAY = 3;

const isLast = (product: number): boolean => product === commonNumber(COMMCONF_SUPER_FIRST_CHARGE_THIRD_SKUID);

function stageOf(player: Player, type: number): TSuperFirstChargeDetail {
  const charges = chargesOf(player);
  // The empty object makes create build a proper nested message, which is then taken out of its
  // parent. Missing stages are added on first access, so callers get an object from the player's
  // record and change it in place.
  charges.stsuperfirstchargedb ??= create(TChargeDbSchema, { stsuperfirstchargedb: {} }).stsuperfirstchargedb!;
  return (charges.stsuperfirstchargedb.msuperfirstchargedetail[type] ??= create(TSuperFirstChargeDetailSchema, {
    icurval: 0,
    ifinishtime: 0,
  }));
}

function finish(stage: TSuperFirstChargeDetail, days: readonly number[], now: number): void {
  stage.ifinishtime = now;
  // An empty list of days ends a stage without promising a packet.
  for (const day of days) stage.mawardstatus[day] = AWARD_GET_STATUS_INIT;
}

const isDue = ({ now }: Player, { ifinishtime }: TSuperFirstChargeDetail, day: number): boolean =>
  dayOf(now) - dayOf(ifinishtime) >= day - 1;

/** Gives the packets that are due and not yet had a new state, and tells which they were. */
const turn = (player: Player, status: number): number[] =>
  Object.entries(stages).flatMap(([type, [, packets]]) => {
    const stage = stageOf(player, Number(type));
    return list(commonText(packets)).filter((_, i) => {
      // A packet without an entry belongs to a stage not yet finished. Taking it as over keeps a
      // finish time of 0 from looking like one long past.
      const held = stage.mawardstatus[i + 1] ?? AWARD_GET_STATUS_OVER;
      if (held === AWARD_GET_STATUS_OVER || !isDue(player, stage, i + 1)) return false;
      stage.mawardstatus[i + 1] = status;
      return true;
    });
  });

/** Once the offer is gone from the city, nobody can fetch them there. */
whenOver(
  '首充有礼',
  (player) => {
    // While the last stage is open, packets are made ready for the command instead, so nothing is
    // left over.
    if (!stageOf(player, SUPER_FIRST_CHARGE_TYPE_THIRD).ifinishtime) return [];
    return turn(player, AWARD_GET_STATUS_OVER).map((packet) => [packet, 1]);
  },
  FIRST_CHARGES,
);

/** Each day brings the next packet. */
function ripen(player: Player): void {
  const last = stageOf(player, SUPER_FIRST_CHARGE_TYPE_THIRD);
  // Once the last stage has ended, packets are no longer made ready here; the callback above hands
  // them out.
  if (!last.ifinishtime) turn(player, AWARD_GET_STATUS_COMPLETED);
  if (last.mawardstatus[THIRD_DAY] !== AWARD_GET_STATUS_INIT || !isDue(player, last, THIRD_DAY)) return;
  // Marked before it is sent, so that the next call passes over it.
  last.mawardstatus[THIRD_DAY] = AWARD_GET_STATUS_OVER;
  send(player, THIRD_DAY_GIFT);
}

// A delivery sets the key, and it stays whatever state the gift is in. A stage that ended by time
// has no such key and does not count as bought.
onlyOnce((player, product) =>
  isLast(product) ? THIRD_DAY in stageOf(player, SUPER_FIRST_CHARGE_TYPE_THIRD).mawardstatus : undefined,
);
// Nobody can order it once the stage has ended; what was ordered before is still delivered.
whenOrdered((player, product) => (isLast(product) && stageOf(player, SUPER_FIRST_CHARGE_TYPE_THIRD).ifinishtime ? 0 : undefined));

whenCharged((player, yuan) => {
  const { now, profile } = player;
  if (!profile.ifirstchargetime) {
    player.set('ifirstchargetime', now);
    player.set('ifirstchargeawardstatus', AWARD_GET_STATUS_COMPLETED);
  }
  // The stages add up the same charges, so one charge can finish both: with thresholds of 10 and
  // 100, 120 yuan is enough. Three packets get the days 1, 2 and 3.
  for (const [type, [needed, packets]] of Object.entries(stages)) {
    const stage = stageOf(player, Number(type));
    stage.icurval += yuan;
    if (!stage.ifinishtime && stage.icurval >= commonNumber(needed))
      finish(
        stage,
        list(commonText(packets)).map((_, i) => i + 1),
        now,
      );
  }
  const last = stageOf(player, SUPER_FIRST_CHARGE_TYPE_THIRD);
  last.icurval += yuan;
  // Comes after the stages are finished, so the packet of day 1 can be fetched at once.
  ripen(player);
});
whenPaid((player, { iskuid }) => {
  if (!isLast(iskuid)) return;
  // The finish time must stand before sendLeft is called, as the whenOver callback returns nothing
  // while it is 0.
  finish(stageOf(player, SUPER_FIRST_CHARGE_TYPE_THIRD), [THIRD_DAY], player.now);
  sendLeft(player);
});

// ---- the first amount of each day

/** The least amount that is sold, in yuan. Where charges are counted in hundredths, it is the unit of this record. */
const TODAY = 6;
/**
 * The goal of the day is TODAY divided by this, so one unit of 6 yuan or six units of 1. A charge
 * of 30 yuan counts as 5 or as 30.
 */
const perUnit = ({ perYuan }: Player): number => (perYuan > 1 ? TODAY : 1);

const todayOf = (player: Player) =>
  (chargesOf(player).stdailyfirstchargedb ??= create(TDailyFirstChargeDbSchema, {
    irefreshtime: player.now,
    icurcount: 0,
    itotalcount: TODAY / perUnit(player),
    istatus: AWARD_GET_STATUS_INIT,
  }));

whenCharged((player, yuan) => {
  const today = todayOf(player);
  today.icurcount += Math.floor(yuan / perUnit(player));
  // An award that was already fetched today is not made ready again, however much more is charged.
  if (today.istatus === AWARD_GET_STATUS_INIT && today.icurcount >= today.itotalcount) today.istatus = AWARD_GET_STATUS_COMPLETED;
});

everyMorning((player) => {
  const { now, profile } = player;
  const last = stageOf(player, SUPER_FIRST_CHARGE_TYPE_THIRD);
  // With a term of 7, a role created on day 100 loses the offer on the morning of day 107.
  const isOver = dayOf(now) - dayOf(profile.icreateroletime) >= commonNumber(COMMCONF_SUPER_FIRST_CHARGE_TIME);
  if (isOver && !last.ifinishtime) finish(last, [], now);
  ripen(player);

  const today = todayOf(player);
  // Yesterday's award waits until somebody fetches it.
  if (today.istatus === AWARD_GET_STATUS_COMPLETED) today.vnotreceived.push(today.irefreshtime);
  // Overwrites the refresh time by which an unfetched award was just noted, so it has to come
  // last.
  Object.assign(today, { irefreshtime: now, icurcount: 0, itotalcount: TODAY / perUnit(player), istatus: AWARD_GET_STATUS_INIT });
  player.touch('stchargedb');
});

commands({
  CMD_GET_SUPER_FIRST_CHARGE_AWARD(player, { itype, iidx }) {
    const [, packets] = stages[itype as keyof typeof stages] ?? fail('RET_INVALIDPARAM');
    const { mawardstatus } = stageOf(player, itype);
    if (mawardstatus[iidx] === AWARD_GET_STATUS_OVER) fail('ALREADY_TAKEN');
    // A packet whose day has not come is still in its initial state and is refused here.
    if (mawardstatus[iidx] !== AWARD_GET_STATUS_COMPLETED) fail('RET_INVALIDPARAM');
    mawardstatus[iidx] = AWARD_GET_STATUS_OVER;
    unpack(player, list(commonText(packets))[iidx - 1]);
    return { stsuperfirstchargedb: chargesOf(player).stsuperfirstchargedb };
  },

  CMD_GET_DAILY_FIRST_CHARGE_AWARD(player) {
    const today = todayOf(player);
    const isReady = today.istatus === AWARD_GET_STATUS_COMPLETED;
    // Two awards still waiting and one ready today make 3, and the counts below are multiplied by
    // that.
    const days = today.vnotreceived.length + Number(isReady);
    if (!days) fail('ALREADY_TAKEN');
    today.vnotreceived = [];
    if (isReady) today.istatus = AWARD_GET_STATUS_OVER;
    for (const [item, count] of commonFields(COMMCONF_DAILY_FIRST_CHARGE_AWARD)) player.award(num(item), num(count) * days);
    return { stdailyfirstchargedb: today };
  },

  CMD_GET_FIRST_CHARGE_AWARD(player) {
    const { ifirstchargeawardstatus: status } = player.profile;
    // Before the first charge the status is 0, which is a wrong request rather than an award
    // already taken.
    if (status !== AWARD_GET_STATUS_COMPLETED) fail(status ? 'ALREADY_TAKEN' : 'RET_INVALIDPARAM');
    player.set('ifirstchargeawardstatus', AWARD_GET_STATUS_OVER);
    unpack(player, commonNumber(COMMCONF_FIRST_CHARGE_AWARD));
    return {};
  },
});
