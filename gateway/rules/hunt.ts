/*
 * Runs the hunt of a league: members find killers, wear them down together, and the kill value of
 * the fallen calls an overlord whom all may fight for a share. Players act through the commands,
 * neighbours through an hourly hook that makes up for the hours since the last visit, and both
 * change the same boss records in the league's data. Each blow on a killer goes through score,
 * which feeds the season's ranking and the kill value; the overlord's fall goes through shareOut.
 * Strength and daily tries are kept with the player and renewed as time passes.
 */
import {
  COMMCONF_LEAGUE_ACT_POINT_RESUME_INTERVAL,
  COMMCONF_LEAGUE_ACT_POINT_UP_LIMIT,
  COMMCONF_LEAGUE_FATWA_FIRST_SEASON_BEGIN_TIME,
  COMMCONF_LEAGUE_FATWA_SEASON_TIME,
  COMMCONF_LEAGUE_OVERLORD_CHALLENGE_TIMES,
  COMMCONF_LEAGUE_OVERLORD_KILL_VAL,
  create,
  ITEMID_LEAGUE_SHOP_MONEY,
  ITEMID_LEAGUE_SKILL_MONEY,
  ITEMID_MONEY,
  ITEMID_OWN_FATWA,
  LEAGUE_FATWA_PK_OWN,
  LEAGUE_FATWA_PK_SEARCH,
  LINEUP_GENERAL_TEAM_LEAGUE_FATWA_ATTACK,
  LINEUP_GENERAL_TEAM_LEAGUE_OVERLORD_ATTACK,
  NotifySubType_ActPoint,
  NotifySubType_LastWriteActPointTime,
  NotifyType_Profile,
  RANK_TYPE_LEAGUE_FATWA,
  SCORE_RANK_LEAGUE_FATWA,
  type TFatwaBossInfo,
  TFatwaBossInfoSchema,
  TFatwaInfoSchema,
  type TFatwaMyInfo,
  TFatwaMyInfoSchema,
  TLeagueOverlordInfoSchema,
  TLeagueOverlordMyInfoSchema,
  TOverlordAwardSchema,
  TOverlordBossInfoSchema,
  type TPKReport,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { commonNumber, commonText } from '../conf/common';
import { huntLetter } from '../conf/contests';
import { zoneIds } from '../conf/zones';
import type { Gateway } from '../gateway';
import { grown } from '../player/camp';
import { asTimePasses } from '../player/daily';
import { sendLeft, whenOver } from '../player/endings';
import { send } from '../player/letters';
import type { Player } from '../player/player';
import { HOUR, isToday } from '../store/clock';
import { pick, pickWeighted, type Random, randomFrom, seedOf } from '../store/random';
import { records } from '../store/records';
import { everyDay } from '../store/schedule';
import { byKey, list, num, pairs } from '../store/tables';
import { blowOf, credit, giant, helpers, type Prey, strike } from '../world/bosses';
import {
  everyHour,
  isRuledByNeighbours,
  type League,
  leagueById,
  leaguesOf,
  memberOf,
  ownLeague,
  ruledLeague,
  selfOf,
} from '../world/leagues';
import { keyOf } from '../world/people';
import { ordered } from '../world/standings';

/** The hunt: members find killers of the tower and bring them down together, and enough of them call out their master. */

type Hunter = { izoneid: number; suin: string };

// ---- the killers

/** Their rows among the monsters: a hundred for each grade, and one for every six levels from the sixteenth on. */
const KILLERS = 960_000;
/**
 * Level, width and number of the steps; levels outside them are held to the first or last row.
 */
const [FIRST_LEVEL, STEP, STEPS] = [16, 6, 14];
/**
 * A player of level 40 and grade 3 gives 1 + floor(24 / 6) = 5 and so row 960305. Level 10 would
 * give 0 and is raised to 1; from level 94 on it stays at 14.
 */
const killerAt = (grade: number, level: number): number =>
  KILLERS + 100 * grade + Math.min(STEPS, Math.max(1, 1 + Math.floor((level - FIRST_LEVEL) / STEP)));

interface Grade {
  /**
   * Also kept in the killer as ibossimportant, from which gradeOf finds this row again.
   */
  readonly grade: number;
  /** Out of a hundred, for one who is searched for, and one whom a string calls. */
  readonly found: number;
  /**
   * Both columns add up to 100. A 0 means that a string does not bring this grade.
   */
  readonly called: number;
  /** How many lives he has. */
  readonly lives: number;
  /** What his fall adds to the league's kill value. */
  readonly kill: number;
  /** Points for all of his life; whoever takes a part of it gets that part of them. */
  readonly points: number;
}
const grades: readonly Grade[] = [
  { grade: 3, found: 60, called: 0, lives: 12, kill: 8, points: 100 },
  { grade: 4, found: 30, called: 65, lives: 14, kill: 14, points: 200 },
  { grade: 5, found: 10, called: 35, lives: 16, kill: 24, points: 400 },
];
const gradeOf = ({ ibossimportant }: TFatwaBossInfo): Grade => grades.find(({ grade }) => grade === ibossimportant)!;

/** After so long a killer has found out that he is being hunted. */
const STAYS = 12 * HOUR;

/**
 * Puts a new killer under the finder's key and returns the stored object, so that later blows on
 * it count for the league. An earlier killer of the same finder is replaced; callers have to check
 * first that none is alive there.
 */
function appear({ data }: League, finder: Hunter, level: number, type: number, random: Random, now: number): TFatwaBossInfo {
  const isCalled = type === LEAGUE_FATWA_PK_OWN;
  const { grade, lives } = pickWeighted(grades, ({ found, called }) => (isCalled ? called : found), random)!;
  const ibossid = killerAt(grade, level);
  const { level: ibosslv, attributes } = giant(ibossid, lives);
  const { izoneid, suin } = finder;
  const life = { ifullhp: attributes.ihp, icurhp: attributes.ihp, ibosslifetime: now + STAYS };
  const killer = { izoneid, suin, ibossid, ibossimportant: grade, ibosslv, ibosstype: type, ...life };
  return (data.stfatwainfo!.mbossinfo[keyOf(finder)] = create(TFatwaBossInfoSchema, killer));
}

/** Killers who have fallen, or got away. */
function forget({ data }: League, now: number): void {
  // A fallen killer stays in the map until this runs, which is why the commands ask for icurhp and
  // not just for an entry. Time is a parameter because the hourly replay judges by the hour being
  // replayed.
  const hunted = data.stfatwainfo!.mbossinfo;
  for (const [key, { icurhp, ibosslifetime }] of Object.entries(hunted)) if (!icurhp || ibosslifetime <= now) delete hunted[key];
}

// ---- the season's points

const seasonOf = (time: number): number =>
  Math.floor(
    (time - commonNumber(COMMCONF_LEAGUE_FATWA_FIRST_SEASON_BEGIN_TIME)) / commonNumber(COMMCONF_LEAGUE_FATWA_SEASON_TIME),
  );

/** Points by hunter, for each season and league, in the zone where the hunter lives. */
const points = records<Record<string, number>>('hunt');

/** Somebody has taken life from a killer. */
function score(
  gateway: Gateway,
  { zone, data }: League,
  hunter: Hunter,
  killer: TFatwaBossInfo,
  hurt: number,
  now: number,
): void {
  // Expects that the hurt has already been taken from icurhp, and that the killer was alive before
  // the blow. Otherwise his kill value would be missed or added twice.
  credit(killer.mhurnter, hunter, hurt, now);
  if (!killer.icurhp) data.stoverlordinfo!.ikillval += gradeOf(killer).kill;
  // The hunter's zone comes first, so that hunters() finds him at home even if the league belongs
  // to another zone: somebody of zone 1 in league 4 of zone 2 is kept under 1/season/2_4.
  const id = `${hunter.izoneid}/${seasonOf(now)}/${zone}_${data.ileagueid}`;
  const earned = points.get(gateway, id) ?? points.put(gateway, id, {});
  // A share of the grade's points, rounded up: 1500 of 6000 life from a killer worth 200 earns 50,
  // and even the smallest hurt earns 1.
  const gain = Math.ceil((gradeOf(killer).points * hurt) / killer.ifullhp);
  earned[keyOf(hunter)] = (earned[keyOf(hunter)] ?? 0) + gain;
}

/** The hunters of a zone, the best first; one may have hunted with several leagues. */
function hunters(gateway: Gateway, zone: number, season: number): { who: string; score: number }[] {
  // Looking up a league lets its neighbours hunt up to this hour.
  for (const { data } of leaguesOf(gateway, zone)) leagueById(gateway, zone, data.ileagueid);
  // Adds up what a hunter has earned with different leagues. The position in the sorted result is
  // his rank, counted from 0.
  const sums = new Map<string, number>();
  for (const [, earned] of points.all(gateway, `${zone}/${season}/`))
    for (const [who, gain] of Object.entries(earned)) sums.set(who, (sums.get(who) ?? 0) + gain);
  return [...sums].map(([who, score]) => ({ who, score })).sort((a, b) => b.score - a.score);
}
ordered(SCORE_RANK_LEAGUE_FATWA, (gateway, zone) => hunters(gateway, zone, seasonOf(gateway.now())));

everyDay('04:00', 'hunt/season', (gateway, moment) => {
  // Compares the instant before this run with the run itself, so it goes on only if a season
  // begins exactly at this moment. A season beginning at another hour would not be noticed here.
  const season = seasonOf(moment - 1);
  if (season === seasonOf(moment)) return;
  const bands = gateway.configuration.whole(moment).mtyperankawardcf[RANK_TYPE_LEAGUE_FATWA].vrankawardcf;
  for (const zone of zoneIds) {
    for (const [i, { who }] of hunters(gateway, zone, season).entries()) {
      // Rank bands include both ends. Whoever has no band, or is not a player, gets no letter but
      // still takes up his rank, because i counts everybody.
      const band = bands.find(({ irankmin, irankmax }) => irankmin <= i + 1 && i + 1 <= irankmax);
      const player = band && gateway.playerByKey(who);
      if (!player) continue;
      send(player, huntLetter(band.igiftid), { name: '追影榜', rank: String(i + 1) });
      const mine = hunterOf(player);
      // The best rank is the smallest number, and 0 stands for none so far: ranks 7, 3 and 9 in
      // turn leave 7, 3 and 3.
      mine.ihistorymaxrank = Math.min(mine.ihistorymaxrank || i + 1, i + 1);
    }
    // Comes after the letters, which are worked out from these points. The second part of the id
    // is the season; points of the season just begun are kept.
    for (const [id] of points.all(gateway, `${zone}/`)) if (num(id.split('/')[1]) <= season) points.remove(gateway, id);
  }
});

// ---- strength for it

const most = () => commonNumber(COMMCONF_LEAGUE_ACT_POINT_UP_LIMIT);

/** What the player knows of his own hunt; whoever is new to it comes rested. */
function hunterOf(player: Player): TFatwaMyInfo {
  const rested = () => create(TFatwaMyInfoSchema, { iactpoint: most(), ilastwriteactpointtime: player.now });
  return (selfOf(player).stfatwamyinfo ??= rested());
}

asTimePasses((player) => {
  const self = player.profile.stleagueselfdatadb;
  // Outside a league nothing is renewed. The stamps stay as they are, so the time still counts
  // once the player belongs to one again.
  if (!self?.stleaguedata?.ileagueid) return;
  const mine = hunterOf(player);
  // Resetting this opens the daily search again, and the tries against the overlord are renewed in
  // the same way. Both stand before the early return below, which would skip them for a rested
  // player.
  if (!isToday(mine.ilastfatwasearchtime, player.now)) self.isearchfatwadaynums = 0;
  const { stoverlordmyinfo: tries } = self;
  if (tries && !isToday(tries.ilasttime, player.now)) tries.ipktimes = 0;
  const interval = commonNumber(COMMCONF_LEAGUE_ACT_POINT_RESUME_INTERVAL);
  const gained = Math.floor((player.now - mine.ilastwriteactpointtime) / interval);
  // At full strength the stamp is left to grow old; CMD_LEAGUE_FATWA_PK sets it anew when the
  // first point is spent.
  if (mine.iactpoint >= most() || gained < 1) return;
  mine.iactpoint = Math.min(most(), mine.iactpoint + gained);
  // Moves on by whole intervals and not to the present, so that a started one is not lost: after
  // two and a half intervals two points are given and the half counts towards the next.
  mine.ilastwriteactpointtime += gained * interval;
  player.changes.note(NotifyType_Profile, NotifySubType_ActPoint, mine.iactpoint);
  player.changes.note(NotifyType_Profile, NotifySubType_LastWriteActPointTime, mine.ilastwriteactpointtime);
});

// ---- their master

const OVERLORD_LIVES = 30;

const overlordRow = ({ data }: League) => num(byKey('t_league_base').get(data.ileaguelevel)?.overlord_boss_id);
/**
 * The text lists one value for each league level, starting with level 1, so level 3 reads index 2.
 * A level without an entry gives 0.
 */
const threshold = ({ data }: League): number => list(commonText(COMMCONF_LEAGUE_OVERLORD_KILL_VAL))[data.ileaguelevel - 1] ?? 0;

/** The league's whole kill value calls him. */
function summon(league: League): void {
  // Callers make sure that no overlord is alive and that the kill value suffices. Whatever exceeds
  // the threshold is lost, as the value restarts at 0. Shares in mkillaward are left alone, since
  // somebody may still have to collect them.
  const overlord = league.data.stoverlordinfo!;
  const ibossid = overlordRow(league);
  const { level: ibosslv, quality: ibossimportant, attributes } = giant(ibossid, OVERLORD_LIVES);
  const life = { ifullhp: attributes.ihp, icurhp: attributes.ihp };
  overlord.stoverlordbossinfo = create(TOverlordBossInfoSchema, { ibossid, ibosslv, ibossimportant, ...life });
  overlord.ikillval = 0;
}

whenOver('讨伐霸主', ({ key, now }, league) => {
  const share = league?.data.stoverlordinfo?.mkillaward[key];
  // An igettime of 0 means that the share is waiting. A missing share and one already taken both
  // end here, and stamping it before it is handed out keeps it from being paid twice.
  if (share?.igettime !== 0) return [];
  share.igettime = now;
  return share.vkillaward.map(({ iawardid, iawardnums }) => [iawardid, iawardnums]);
});

/**
 * Whoever has fought him gets his share, also when he has left the league meanwhile; what somebody has left lying from the last
 * time is added.
 */
function shareOut(gateway: Gateway, league: League): void {
  const { stoverlordbossinfo: boss, mkillaward } = league.data.stoverlordinfo!;
  const awards = pairs(byKey('t_league_overlord_boss').get(boss!.ibossid)?.award);
  for (const key of Object.keys(boss!.mhurnter)) {
    // A share that was collected adds nothing. One still waiting is merged, so 5 of an award left
    // over and 5 new ones make 10.
    const left = mkillaward[key]?.igettime === 0 ? mkillaward[key].vkillaward : [];
    const vkillaward = awards.map(([iawardid, iawardnums]) => {
      const more = left.find((award) => award.iawardid === iawardid)?.iawardnums ?? 0;
      return { iawardid, iawardnums: iawardnums + more };
    });
    mkillaward[key] = create(TOverlordAwardSchema, { vkillaward, igettime: 0 });
    // A member collects by command, which somebody outside the league can't do, so his share is
    // sent. It must be in mkillaward before that, because the handler for what is left looks
    // there.
    const stranger = memberOf(league, key) ? undefined : gateway.playerByKey(key);
    if (stranger) sendLeft(stranger, league);
  }
}

// ---- the neighbours

/** With so many killers at large, a league's neighbours look for no more. */
const CROWD = 4;
/** Chances in an hour: that a neighbour finds one, that another one strikes, and that their master is struck. */
const [FINDS, STRIKES, DARES] = [0.3, 0.6, 0.4];
/** What a single blow takes at most: the strongest neighbours leave something to others. */
const [OF_KILLER, OF_OVERLORD] = [0.25, 0.04];

everyHour((gateway, league, hours) => {
  const { data, zone } = league;
  // Created even when there is no hour to make up for, as the commands rely on both records being
  // there.
  data.stfatwainfo ??= create(TFatwaInfoSchema);
  data.stoverlordinfo ??= create(TLeagueOverlordInfoSchema, { ikillval: 0 });
  const people = hours.length ? helpers(gateway, league) : [];
  for (const hour of people.length ? hours : []) {
    // Seeded by league and hour, so an hour plays out the same way whenever it is made up for. The
    // order of the draws below is part of that: one more or one less shifts those after it.
    const random = randomFrom(seedOf('hunt', zone, data.ileagueid, hour));
    forget(league, hour);
    const living = Object.values(data.stfatwainfo.mbossinfo).filter(({ icurhp }) => icurhp > 0);
    const finder = pick(people, random);
    const of = ({ uin }: { uin: string }) => ({ izoneid: zone, suin: uin });
    // The finder must have no killer of his own, since appear would replace him. A new one joins
    // the living at once and can be struck in the same hour.
    if (living.length < CROWD && random() < FINDS && !data.stfatwainfo.mbossinfo[keyOf(of(finder))])
      living.push(appear(league, of(finder), finder.level, LEAGUE_FATWA_PK_SEARCH, random, hour));
    const hunter = pick(people, random);
    const blow = blowOf(hunter, random());
    if (living.length && random() < STRIKES) {
      const killer = pick(living, random);
      // The smallest of remaining life, blow and a quarter of full life. With 10000 in full, 2000
      // left and a blow of 4000 the hurt is 2000 and he falls; from full life it takes at least
      // four blows.
      const hurt = Math.min(killer.icurhp, blow, Math.ceil(OF_KILLER * killer.ifullhp));
      killer.icurhp -= hurt;
      score(gateway, league, of(hunter), killer, hurt, hour);
    }
    const overlord = data.stoverlordinfo;
    const boss = overlord.stoverlordbossinfo;
    // The blow drawn above serves here as well, so one neighbour may strike a killer and the
    // overlord in the same hour.
    if (boss?.icurhp && random() < DARES) {
      const hurt = Math.min(boss.icurhp, blow, Math.ceil(OF_OVERLORD * boss.ifullhp));
      boss.icurhp -= hurt;
      credit(boss.mhurnter, of(hunter), hurt, hour);
      // Shares go to those listed in mhurnter, so the last blow has to be credited first.
      if (!boss.icurhp) shareOut(gateway, league);
    }
    // Checked last, when the kills of this hour have been counted; an overlord called now is first
    // struck in the next hour. A league led by a player waits for CMD_LEAGUE_OVERLORD_OPEN.
    if (!boss?.icurhp && overlord.ikillval >= threshold(league) && isRuledByNeighbours(gateway, league)) summon(league);
  }
  // Time has moved on since the last full hour, and a killer may have got away in between.
  forget(league, gateway.now());
});

// ---- the player

const FOUND = [
  [ITEMID_LEAGUE_SHOP_MONEY, 20],
  [ITEMID_MONEY, 2000],
] as const;
/** Chance that a killer has lost a string where he was seen. */
const LOSES_STRING = 0.15;
/**
 * Paid for each fight actually fought, whatever it did to the prey.
 */
const FIGHT = [
  [ITEMID_LEAGUE_SHOP_MONEY, 5],
  [ITEMID_LEAGUE_SKILL_MONEY, 3],
] as const;
/** For whoever strikes the last blow, times the grade. */
const LAST_BLOW = [
  [ITEMID_LEAGUE_SHOP_MONEY, 5],
  [ITEMID_MONEY, 1000],
] as const;

/** Fights one after the other, until the last one or until he falls; tells how many there were. */
function fights(player: Player, lineUp: number, prey: Prey, lives: number, count: number) {
  // Must be given the same number of lives with which the prey was made, or the full form would
  // not match its life.
  const inFull = ({ ibossid }: Prey) => giant(ibossid, lives);
  let [fought, hurt, report] = [0, 0, undefined as TPKReport | undefined];
  // Relies on strike taking the hurt from the prey itself. With five fights ordered and a fall in
  // the third, fought is 3, and callers charge for that number. The report returned is that of the
  // last fight.
  while (fought < count && prey.icurhp > 0) {
    const fight = strike(player, lineUp, [prey], inFull);
    report = fight.report;
    hurt += fight.hurt;
    fought++;
    player.awardAll(FIGHT);
  }
  return { fought, hurt, report };
}
const hunterKey = (player: Player): Hunter => ({ izoneid: player.zone, suin: player.uin });

commands({
  CMD_LEAGUE_FATWA_SEARCH(player) {
    const league = ownLeague(player);
    const self = selfOf(player);
    const held = league.data.stfatwainfo!.mbossinfo[player.key];
    // A killer found late in the day can outlive the change of day, as he stays for twelve hours.
    // The second condition keeps a new search from replacing him.
    if (self.isearchfatwadaynums || held?.icurhp) fail('ALREADY_TAKEN');
    const { now, random } = player;
    // Holds the time of the search and not a count; here it matters just that it isn't 0. The same
    // time goes into ilastfatwasearchtime, by which the reset on a new day is decided.
    self.isearchfatwadaynums = hunterOf(player).ilastfatwasearchtime = now;
    self.isearchfatwalifenums++;
    const found = appear(league, hunterKey(player), player.level, LEAGUE_FATWA_PK_SEARCH, random, now);
    player.awardAll(FOUND.map(([id, count]) => [id, grown(player, id, count)]));
    if (random() < LOSES_STRING) player.award(ITEMID_OWN_FATWA);
    return { ilastfatwasearchtime: now, stfatwabossinfo: found };
  },

  CMD_LEAGUE_FATWA_CALL_OWN(player) {
    const league = ownLeague(player);
    // A string is for a second killer on a day on which the player has searched, and the first
    // must have fallen or gone.
    if (!selfOf(player).isearchfatwadaynums || league.data.stfatwainfo!.mbossinfo[player.key]?.icurhp) fail('RET_INVALIDPARAM');
    player.charge(ITEMID_OWN_FATWA);
    const called = appear(league, hunterKey(player), player.level, LEAGUE_FATWA_PK_OWN, player.random, player.now);
    return { stownfatwabossinfo: called };
  },

  CMD_LEAGUE_FATWA_PK(player, { ifatwapktype, ifinderzoneid, sfinderuin, ipknums, ipktype }) {
    const league = ownLeague(player);
    // Looked up by finder, so a member may fight a killer whom somebody else has found.
    const killer = league.data.stfatwainfo!.mbossinfo[keyOf({ izoneid: ifinderzoneid, suin: sfinderuin })];
    const { stoverlordinfo } = league.data;
    if (!killer?.icurhp) fail('RET_LEAGUE_FATWA_NO_BOSS', { stoverlordinfo });
    const mine = hunterOf(player);
    if (ipknums < 1) fail('RET_INVALIDPARAM');
    // An order beyond the strength left is refused as a whole and not cut down to what is
    // possible.
    if (ipknums > mine.iactpoint) fail('RET_PK_TOURNAMENT_NO_ENOUGH_PK');
    const { lives, grade } = gradeOf(killer);
    const { fought, hurt, report } = fights(player, LINEUP_GENERAL_TEAM_LEAGUE_FATWA_ATTACK, killer, lives, ipknums);
    // Strength comes back from the moment at which it was last full.
    if (mine.iactpoint >= most()) mine.ilastwriteactpointtime = player.now;
    mine.iactpoint -= fought;
    score(player.gateway, league, hunterKey(player), killer, hurt, player.now);
    // The base amounts are multiplied by the grade before grown() adapts them: grade 4 gives 20
    // and 4000.
    if (!killer.icurhp) player.awardAll(LAST_BLOW.map(([id, count]) => [id, grown(player, id, count * grade)]));
    return { ifatwapktype, stfatwabossinfo: killer, stfatwamyinfo: mine, ipktype, stpkreport: report, stoverlordinfo };
  },

  CMD_LEAGUE_OVERLORD_OPEN(player) {
    const league = ruledLeague(player);
    const { stoverlordinfo } = league.data;
    // ruledLeague has decided whether the player may call at all; a living overlord must not be
    // replaced, or the blows credited to him would be lost.
    if (stoverlordinfo!.stoverlordbossinfo?.icurhp) fail('MASTER_CALLED', { stoverlordinfo });
    if (stoverlordinfo!.ikillval < threshold(league)) fail('KILLS_SHORT', { stoverlordinfo });
    summon(league);
    return { stoverlordinfo };
  },

  CMD_LEAGUE_OVERLORD_PK(player, { ipknums, ipktype }) {
    const league = ownLeague(player);
    const { stoverlordinfo } = league.data;
    const boss = stoverlordinfo!.stoverlordbossinfo;
    if (!boss?.icurhp) fail('RET_LEAGUE_FATWA_NO_BOSS', { stoverlordinfo });
    const self = selfOf(player);
    const mine = (self.stoverlordmyinfo ??= create(TLeagueOverlordMyInfoSchema, { ipktimes: 0, ilasttime: 0 }));
    if (ipknums < 1) fail('RET_INVALIDPARAM');
    if (mine.ipktimes + ipknums > commonNumber(COMMCONF_LEAGUE_OVERLORD_CHALLENGE_TIMES)) fail('RET_PK_TOURNAMENT_NO_ENOUGH_PK');
    const team = LINEUP_GENERAL_TEAM_LEAGUE_OVERLORD_ATTACK;
    const { fought, hurt, report } = fights(player, team, boss, OVERLORD_LIVES, ipknums);
    // Counts the fights fought, so tries ordered but not needed stay free. The time is what
    // asTimePasses compares to renew them on another day.
    Object.assign(mine, { ipktimes: mine.ipktimes + fought, ilasttime: player.now });
    credit(boss.mhurnter, hunterKey(player), hurt, player.now);
    // After the credit, so that whoever strikes the last blow is among those who get a share.
    if (!boss.icurhp) shareOut(player.gateway, league);
    return { stoverlordinfo, stoverlordmyinfo: mine, ipktype, stpkreport: report };
  },

  CMD_LEAGUE_OVERLORD_GET_AWARD(player) {
    const { stoverlordinfo } = ownLeague(player).data;
    const mine = stoverlordinfo!.mkillaward[player.key];
    // Refuses a player without a share as well as one who has collected it, since in neither case
    // is igettime 0.
    if (mine?.igettime !== 0) fail('ALREADY_TAKEN');
    mine.igettime = player.now;
    player.awardAll(mine.vkillaward.map(({ iawardid, iawardnums }) => [iawardid, iawardnums]));
    return { stoverlordinfo };
  },
});
