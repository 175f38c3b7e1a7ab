/*
 * Keeps the guardians of each league, one record a type in `minstanceinfo`, and lets players and
 * neighbours fight them. Records are made by `wake`, either on command or in the hourly turn, and
 * replaced at the next waking. Blows from both sides take the same path: life comes off a boss,
 * `credit` enters the hurt in the ranking, and `settle` adds up what is left and pays when nothing
 * is. Attributes aren't stored, so a guardian's growth is worked out again from his full life. A
 * player's tries are kept apart, in his own league data, and run out with the day.
 */
import { hoursOf, isWithin } from '../../src/league/bosses/openhours';
import {
  COMMCONF_LEAGUE_INSTANCE_FIRE_OPEN_DAY,
  COMMCONF_LEAGUE_INSTANCE_MAX_CHALLENGE_TIMES,
  COMMCONF_LEAGUE_INSTANCE_OPEN_HOUR,
  COMMCONF_LEAGUE_INSTANCE_WATER_OPEN_DAY,
  COMMCONF_LEAGUE_INSTANCE_WOOD_OPEN_DAY,
  create,
  HOT_DATA_FIGHT_SCORE,
  ITEMID_LEAGUE_SHOP_MONEY,
  ITEMID_LEAGUE_SKILL_MONEY,
  ITEMID_SHELL_MONEY,
  LEAGUE_INSTANCE_BIG,
  LEAGUE_INSTANCE_BUY_TIMES,
  LINEUP_GENERAL_TEAM_LEAGUE_INSTANCE,
  type TLeagueInstanceaMyInfo,
  TLeagueInstanceaMyInfoSchema,
  type TLeagueInstanceInfo,
  TLeagueInstanceInfoSchema,
} from '../../src/proto';
import { type Fighter, scaled } from '../battle/fighter';
import { commands, fail } from '../commands';
import { commonNumber, commonText } from '../conf/common';
import { risingPrice } from '../conf/shops';
import type { Gateway } from '../gateway';
import { asTimePasses } from '../player/daily';
import { send } from '../player/letters';
import type { Player } from '../player/player';
import { HOUR, isToday, MIDNIGHT, midnightAfter, weekdayOf } from '../store/clock';
import { randomFrom, seedOf } from '../store/random';
import { list, num, rowsWith } from '../store/tables';
import { blowOf, credit, giant, helpers, type Prey, strike } from '../world/bosses';
import { everyHour, isRuledByNeighbours, type League, ownLeague, ruledLeague, selfOf } from '../world/leagues';
import { cardByKey, keyOf } from '../world/people';

/** The guardians of burnt-out lamps: one of an element on its own days, and the great one every day. */

const LIVES = 6;
/** Chance that a neighbour fights a guardian in an hour. */
const EAGER = 0.4;
/** How much of a guardian's life neighbours leave to players, at least and at most; in the last hours they finish him. */
const KEPT = [0.25, 0.5] as const;
/**
 * Counted back from midnight, so the hours that begin at 22:00 and 23:00 are late.
 */
const LATE = 2 * HOUR;
const FIGHT_AWARDS = [
  [ITEMID_LEAGUE_SHOP_MONEY, 30],
  [ITEMID_LEAGUE_SKILL_MONEY, 15],
] as const;

/** By type; where days overlap, the last one has them. */
const days = [
  COMMCONF_LEAGUE_INSTANCE_WATER_OPEN_DAY,
  COMMCONF_LEAGUE_INSTANCE_FIRE_OPEN_DAY,
  COMMCONF_LEAGUE_INSTANCE_WOOD_OPEN_DAY,
];
/**
 * Gives 1 to 3 by position in `days`, or 0 when no lamp can be woken now.
 */
function typeOfDay(now: number): number {
  const [begin, end] = hoursOf(commonText(COMMCONF_LEAGUE_INSTANCE_OPEN_HOUR));
  // The hour of the day with its fraction: at 18:30 there are 5.5 hours to midnight, which gives
  // 18.5.
  if (!isWithin(24 - (midnightAfter(now) - now) / HOUR, begin, end)) return 0;
  // A weekday in no list gives -1 + 1 = 0; one that stands in the first and the third list gives
  // 3.
  return days.findLastIndex((key) => list(commonText(key)).includes(weekdayOf(now))) + 1;
}
/** A guardian sleeps again at midnight. */
const isSameDay = (time: number, now: number): boolean => isToday(time, now, MIDNIGHT);

const rowOf = (type: number, level: number) =>
  rowsWith('t_league_instance', 'instance_type', type).find(({ lvl }) => num(lvl) === level);

/**
 * The count serves as the highest level, which holds as long as the rows of a type run from 1
 * without a gap.
 */
const levelsOf = (type: number): number => rowsWith('t_league_instance', 'instance_type', type).length;

/** A team so many times as strong as the guardians of a level takes about half of their life. */
const HALVES = 1.7;
/** Once the last level is passed, guardians grow with the league, so that its strongest doesn't bring them down alone. */
function growthOf(gateway: Gateway, { data }: League, type: number, level: number, guardians: readonly Fighter[]): number {
  // Guardians keep the strength of the table until this very level has been passed once, the last
  // one included.
  if (level < levelsOf(type) || !data.minstanceinfo[type]?.mpasslvl[level]) return 1;
  const strongest = Math.max(
    ...data.vplayers.map((member) => num(cardByKey(gateway, keyOf(member))?.mhotdata[HOT_DATA_FIGHT_SCORE])),
  );
  // If the guardians score 100,000 together, a strongest member of 340,000 makes them grow by
  // 340,000 / 170,000 = 2. Up to 170,000 the outer maximum keeps them at 1, so they never shrink.
  return Math.max(1, strongest / (HALVES * guardians.reduce((sum, { score }) => sum + score, 0)));
}

/**
 * Puts a new record in place of the old one, so the ranking and the wounds of the last waking are
 * gone. A level without a row fails before anything is changed.
 */
function wake(gateway: Gateway, league: League, type: number, level: number, now: number): TLeagueInstanceInfo {
  const { data } = league;
  const guardians = list((rowOf(type, level) ?? fail('RET_INVALIDPARAM')).monster).map((id) => giant(id, LIVES));
  const growth = growthOf(gateway, league, type, level, guardians);
  const vstbossinfo = guardians.map((guardian) => {
    const { monster: ibossid, level: ibosslv, quality: ibossimportant, attributes } = scaled(guardian, growth);
    return { ibossid, ibosslv, ibossimportant, ifullhp: attributes.ihp, icurhp: attributes.ihp };
  });
  const ifullhp = vstbossinfo.reduce((sum, boss) => sum + boss.ifullhp, 0);
  // The passed levels must be carried over: the next level to wake is counted from them.
  const mpasslvl = data.minstanceinfo[type]?.mpasslvl ?? {};
  const woken = { isellvl: level, ilasttime: now, mpasslvl, vstbossinfo, ifullhp, icurhp: ifullhp };
  return (data.minstanceinfo[type] = create(TLeagueInstanceInfoSchema, woken));
}

/** How far a guardian had grown when he woke. */
const grown = ({ ibossid, ifullhp }: Prey): number => ifullhp / giant(ibossid, LIVES).attributes.ihp;

/**
 * Levels open one after another and passing one again writes the same key, so the count is also
 * the highest level passed.
 */
const passed = ({ data }: League, type: number): number => Object.keys(data.minstanceinfo[type]?.mpasslvl ?? {}).length;

/** Wakes the next level of a guardian who still sleeps today. */
function wakeByItself(gateway: Gateway, league: League, type: number, now: number): void {
  const held = league.data.minstanceinfo[type];
  if (held && isSameDay(held.ilasttime, now)) return;
  // With three levels passed the fourth wakes; with all passed, the last one wakes again and may
  // grow.
  wake(gateway, league, type, Math.min(levelsOf(type), passed(league, type) + 1), now);
}

/** Counts what is left; when nothing is, the level is passed and everybody gets what his place is worth. */
function settle(gateway: Gateway, type: number, instance: TLeagueInstanceInfo): void {
  // The total is derived from the bosses, so this must run after each change to their life. It
  // also has to come after `credit`, or the last blow would be missing from the ranking that is
  // paid.
  instance.icurhp = instance.vstbossinfo.reduce((sum, { icurhp }) => sum + icurhp, 0);
  if (instance.icurhp) return;
  // Passing a level again only renews its time.
  instance.mpasslvl[instance.isellvl] = gateway.now();
  const awards = rowsWith('t_league_instance_rank_award', 'instance_type', type).filter(
    ({ lvl }) => num(lvl) === instance.isellvl,
  );
  const best = Object.entries(instance.mhurnter).sort(([, a], [, b]) => b.ihurnt - a.ihurnt);
  for (const [i, [key]] of best.entries()) {
    // Ranks count from 1 and both bounds belong to the row: one from 2 to 5 pays the entries with
    // i from 1 to 4. A rank without a row gets nothing.
    const row = awards.find(({ rank_no_min, rank_no_max }) => num(rank_no_min) <= i + 1 && i + 1 <= num(rank_no_max));
    // The ranking also holds neighbours; a key that leads to no player gets no letter.
    const player = row && gateway.playerByKey(key);
    if (player) send(player, num(row.gift_id), { rank: String(i + 1) });
  }
}

everyHour((gateway, league, hours) => {
  // Yesterday's guardians meet their end before today's wake.
  strikeTogether(gateway, league, hours);
  const now = gateway.now();
  // Waking replaces the record, so hours of yesterday that were fought after this would no longer
  // find their guardian.
  wakeByItself(gateway, league, LEAGUE_INSTANCE_BIG, now);
  // Neighbours in office wake the lamp of the day, too.
  if (typeOfDay(now) && isRuledByNeighbours(gateway, league)) wakeByItself(gateway, league, typeOfDay(now), now);
});

/**
 * Plays the given hours for each guardian, with at most one blow an hour. Draws are seeded by
 * league, type and time, so the same hour brings the same ones however the hours are grouped into
 * calls.
 */
function strikeTogether(gateway: Gateway, league: League, hours: readonly number[]): void {
  const { data, zone } = league;
  const people = hours.length ? helpers(gateway, league) : [];
  if (!people.length) return;
  for (const [type, instance] of Object.entries(data.minstanceinfo)) {
    // Seeded by the waking time, so what is kept for players stays the same until the guardian
    // wakes again.
    const luck = randomFrom(seedOf('kept', zone, data.ileagueid, type, instance.ilasttime))();
    // A luck of 0.5 gives a share of 0.375: of 1000 life, 375 are left alone until the late hours.
    const kept = Math.ceil((KEPT[0] + (KEPT[1] - KEPT[0]) * luck) * instance.ifullhp);
    for (const hour of hours) {
      const isLate = midnightAfter(hour) - hour <= LATE;
      const random = randomFrom(seedOf('guardian', zone, data.ileagueid, type, hour));
      // The first one standing takes the blow; what exceeds his life doesn't pass on to the next.
      const boss = instance.vstbossinfo.find(({ icurhp }) => icurhp > 0);
      // Hours before the waking or on another day don't count. In a late hour the limit is 1,
      // which a draw below 1 doesn't reach, so somebody fights for certain.
      if (!boss || hour < instance.ilasttime || !isSameDay(instance.ilasttime, hour) || random() >= (isLate ? 1 : EAGER))
        continue;
      const person = people[Math.floor(random() * people.length)];
      // With 400 left and 375 kept, a blow takes 25 at most. If players have already gone below
      // the reserve this is negative, and the hour passes without a blow.
      const spare = instance.icurhp - (isLate ? 0 : kept);
      // Blows grow with the guardian: 200 against one grown by 1.5 counts as 300.
      const hurt = Math.min(boss.icurhp, spare, Math.round(blowOf(person, random()) * grown(boss)));
      if (hurt <= 0) continue;
      boss.icurhp -= hurt;
      credit(instance.mhurnter, { izoneid: person.zone, suin: person.uin }, hurt, hour);
      // Settled after each blow, since the next hour reads the total to find what may be spared.
      settle(gateway, Number(type), instance);
    }
  }
}

/** Each day brings new tries; whoever has no record has all of them. */
asTimePasses(({ profile, now }) => {
  const all = profile.stleagueselfdatadb?.mleagueinstanceamyinfo ?? {};
  // The entries are a snapshot, so deleting on the way is fine. A missing record means full tries,
  // which `triesOf` fills in at the next fight.
  for (const [type, { ilasttime }] of Object.entries(all)) if (!isSameDay(ilasttime, now)) delete all[Number(type)];
});

/**
 * `ipktimes` counts the tries that are left, not those used. The record is stored at once, so what
 * the caller changes in it lasts.
 */
function triesOf(player: Player, type: number): TLeagueInstanceaMyInfo {
  const ipktimes = commonNumber(COMMCONF_LEAGUE_INSTANCE_MAX_CHALLENGE_TIMES);
  const fresh = { ipktimes, ibuytimes: 0, ilasttime: player.now };
  return (selfOf(player).mleagueinstanceamyinfo[type] ??= create(TLeagueInstanceaMyInfoSchema, fresh));
}

commands({
  CMD_LEAGUE_INSTANCE_OPEN(player, { iinstancetype: type, iinstancelv: level }) {
    const league = ruledLeague(player);
    // `typeOfDay` gives 0 when nothing is open, which a request for type 0 would match; hence the
    // lower bound. With three levels passed, levels 1 to 4 may be woken.
    if (type < 1 || type !== typeOfDay(player.now) || level < 1 || level > passed(league, type) + 1) fail('RET_INVALIDPARAM');
    const held = league.data.minstanceinfo[type];
    if (held && isSameDay(held.ilasttime, player.now))
      fail('GUARDIAN_AWAKE', { iinstancetype: type, stleagueinstanceinfo: held });
    return { iinstancetype: type, stleagueinstanceinfo: wake(player.gateway, league, type, level, player.now) };
  },

  CMD_LEAGUE_INSTANCE_PK(player, { iinstancetype: type, ipknums, ipktype }) {
    const instance = ownLeague(player).data.minstanceinfo[type];
    if (ipknums !== 1 || !instance || !isSameDay(instance.ilasttime, player.now)) fail('RET_INVALIDPARAM');
    const mine = triesOf(player, type);
    // The reply refers to the live records, so what the fight changes below shows in it without
    // being copied again.
    const reply = { iinstancetype: type, ipktype, stleagueinstanceinfo: instance, stleagueinstanceamyinfo: mine };
    // Checked before a try is taken, so coming too late costs nothing.
    if (!instance.icurhp) fail('RET_LEAGUE_INSTANCE_BOSS_DIE', reply);
    // Free tries go first. After them the number already bought, from 0, picks the price, and the
    // command fails when there is no further price.
    if (mine.ipktimes > 0) mine.ipktimes--;
    else player.charge(ITEMID_SHELL_MONEY, risingPrice(LEAGUE_INSTANCE_BUY_TIMES, mine.ibuytimes++) ?? fail('LIMIT_REACHED'));
    // Rebuilt with the growth of the waking, so a league that has become stronger since doesn't
    // change a guardian who is awake.
    const inFull = (boss: Prey) => scaled(giant(boss.ibossid, LIVES), grown(boss));
    const { report, hurt } = strike(player, LINEUP_GENERAL_TEAM_LEAGUE_INSTANCE, instance.vstbossinfo, inFull);
    credit(instance.mhurnter, { izoneid: player.zone, suin: player.uin }, hurt, player.now);
    Object.assign(mine, { ilasttime: player.now, ilastpklv: instance.isellvl });
    settle(player.gateway, type, instance);
    // Paid for each fight, whether or not the guardian fell.
    player.awardAll(FIGHT_AWARDS);
    return { ...reply, stpkreport: report };
  },
});
