import {
  CAVE_SPRING_AWARD_DAY,
  CAVE_SPRING_AWARD_LEAUGE,
  CAVE_SPRING_AWARD_SEASON,
  CAVE_SPRING_ENEMY_RECORD,
  CAVE_SPRING_PK_RECORD,
  COMMCONF_CAVE_SPRING_DAY_REFRESH_HOUR,
  COMMCONF_CAVE_SPRING_OPEN_LV,
  copy,
  create,
  HOT_DATA_ALL_HEAD_PIC,
  HOT_DATA_HEAD_FRAME,
  HOT_DATA_LVL,
  HOT_DATA_NICK,
  LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND,
  LINEUP_GENERAL_TEAM_PVE,
  PK_RET_WIN,
  SCORE_RANK_CAVE_SPRING,
  type TCaveSpringInfo,
  TCaveSpringInfoSchema,
  type TCaveSpringPkInfo,
  TCaveSpringPkInfoSchema,
  type TPKReport,
} from '../../src/proto';
import { battle } from '../battle/battle';
import { teamOfNeighbour } from '../battle/fighter';
import { battlefieldAwards, GROUP, PHASES } from '../conf/battlefield';
import { commonNumber, commonText } from '../conf/common';
import { zoneIds } from '../conf/zones';
import type { Gateway } from '../gateway';
import { asTimePasses } from '../player/daily';
import { send } from '../player/letters';
import { SEASONS_BEGAN } from '../store/clock';
import { type Random, randomFrom, seedOf } from '../store/random';
import { records } from '../store/records';
import { alarm, everyDay } from '../store/schedule';
import { num } from '../store/tables';
import { teamOfAnybody } from '../world/duels';
import { type League, leaguesOf } from '../world/leagues';
import { cardByKey, keyOf, type Neighbour, neighboursEverywhere } from '../world/people';
import { ordered } from '../world/standings';

/**
 * The plain without a lamp: everybody of all zones steals points from everybody else, a week at a time. Neighbours fight
 * each other, and players too, while nobody looks.
 */
interface Field {
  /** When this season began. */
  began: number;
  /** The moment and the day up to which the neighbours have lived. */
  lived: number;
  day: number;
  /** By key. What a player has stands in his own record too, and there it counts. */
  scores: Record<string, number>;
}
const fields = records<Field>('battlefield');

/** Seconds in which one neighbour somewhere attacks somebody. */
const PACE = 120;
/** After so many fights everybody looks again who stands where. */
const ROUND = 30;
/** How many places up or down an attacker looks. */
const REACH = 12;
/** What is left of the points when a new season begins. */
const KEPT = 0.25;
/** What the first season would have begun with, had there been one before. */
const HEAD_START = 120;

/** Who stands for somebody in the dark while they are away. */
export const DARK_GUARDS = [LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND, LINEUP_GENERAL_TEAM_PVE];

// The week

const WEEK = PHASES.ready + PHASES.fight + PHASES.clearing;
function seasonAt(now: number) {
  const began = SEASONS_BEGAN + WEEK * Math.floor((now - SEASONS_BEGAN) / WEEK);
  return { began, fights: began + PHASES.ready, ends: began + PHASES.ready + PHASES.fight };
}
export function isDark(now: number): boolean {
  const { fights, ends } = seasonAt(now);
  return fights <= now && now < ends;
}

// Living

const nameOf = ({ zone, uin }: Neighbour): string => `${zone}_${uin}`;
const grown = (gateway: Gateway): Neighbour[] =>
  neighboursEverywhere(gateway).filter(({ level }) => level >= commonNumber(COMMCONF_CAVE_SPRING_OPEN_LV));

const placed = ({ scores }: Field): string[] => Object.keys(scores).sort((a, b) => scores[b] - scores[a] || (a < b ? -1 : 1));

/** The plain as it was before the first player came. */
function darken(gateway: Gateway): Field {
  const { began, ends } = seasonAt(gateway.now());
  const people = grown(gateway).sort((a, b) => b.power - a.power);
  const scores = people.map((person, i) => [nameOf(person), Math.round(HEAD_START * (1 - i / people.length) ** 2)] as const);
  settle.set(gateway, gateway.now() < ends ? ends : ends + WEEK, GROUP);
  return fields.put(gateway, GROUP, { began, lived: began, day: gateway.day, scores: Object.fromEntries(scores) });
}

/** Sets somebody's points wherever they stand. */
function score(gateway: Gateway, field: Field, key: string, points: number): void {
  field.scores[key] = points;
  const own = gateway.playerByKey(key)?.profile.stcavespringdb;
  if (own) own.imyscore = points;
}

/** Lets the neighbours live up to now. */
export function live(gateway: Gateway): Field {
  const now = gateway.now();
  const field = fields.get(gateway, GROUP) ?? darken(gateway);
  const { began, fights, ends } = seasonAt(now);
  if (field.began < began) {
    for (const [key, points] of Object.entries(field.scores)) score(gateway, field, key, Math.floor(points * KEPT));
    Object.assign(field, { began, lived: began });
  }
  const first = Math.floor(Math.max(field.lived, fights) / PACE) + 1;
  const last = Math.floor(Math.min(now, ends) / PACE);
  if (first > last) return field;
  field.lived = last * PACE;
  const people = new Map(grown(gateway).map((person) => [nameOf(person), person]));
  for (const key of people.keys()) field.scores[key] ??= 0;
  let order = placed(field);
  for (let turn = first; turn <= last; turn++) {
    if (turn % ROUND === 0) order = placed(field);
    prowl(gateway, field, { order, people, turn });
  }
  return field;
}

interface Night {
  readonly order: readonly string[];
  readonly people: ReadonlyMap<string, Neighbour>;
  readonly turn: number;
}
/** Somebody tries their luck with somebody who has about as many points. */
function prowl(gateway: Gateway, field: Field, { order, people, turn }: Night): void {
  const random = randomFrom(seedOf('dark', turn));
  const at = Math.floor(random() * order.length);
  const other = at + (random() < 0.6 ? -1 : 1) * (1 + Math.floor(random() * REACH));
  const [key, foe] = [order[at], order[other]];
  const person = key && people.get(key);
  if (!person || !foe) return;
  const neighbour = people.get(foe);
  if (!neighbour) return attack(gateway, field, person, foe, { random, time: turn * PACE });
  const won = person.power * (0.75 + 0.5 * random()) > neighbour.power;
  const [winner, loser] = won ? [key, foe] : [foe, key];
  const stake = stakeOf(field, winner, loser);
  field.scores[winner] += stake.won;
  field.scores[loser] -= stake.lost;
}

/** What a victory brings, and what it costs the other: more when he stood higher. Nobody has less than nothing. */
function stakeOf({ scores }: Field, winner: string, loser: string): { won: number; lost: number } {
  const [up, down] = [scores[winner] ?? 0, scores[loser] ?? 0];
  const won = Math.max(2, Math.min(30, Math.round(16 + (down - up) / 12)));
  return { won, lost: Math.min(down, Math.ceil(won / 2)) };
}

/** A neighbour against a player's guards. */
function attack(
  gateway: Gateway,
  field: Field,
  person: Neighbour,
  key: string,
  { random, time }: { random: Random; time: number },
): void {
  const [zone, uin = ''] = key.split('_');
  const guards = teamOfAnybody(gateway, Number(zone), uin, DARK_GUARDS);
  if (guards) conclude(gateway, field, [nameOf(person), key], battle(teamOfNeighbour(person), guards, random), time);
}

/** Moves the points after a fight between an attacker and somebody who was attacked, and lets players remember it. */
export function conclude(
  gateway: Gateway,
  field: Field,
  [attacker, defender]: readonly [attacker: string, defender: string],
  stpkreport: TPKReport,
  time: number,
): TCaveSpringPkInfo {
  const won = stpkreport.shpkret === PK_RET_WIN;
  const stake = won ? stakeOf(field, attacker, defender) : stakeOf(field, defender, attacker);
  const [ours, theirs] = won ? [stake.won, -stake.lost] : [-stake.lost, stake.won];
  score(gateway, field, attacker, (field.scores[attacker] ?? 0) + ours);
  score(gateway, field, defender, (field.scores[defender] ?? 0) + theirs);
  const outcome = create(TCaveSpringPkInfoSchema, {
    ...{ stpkreport, shpkret: stpkreport.shpkret, iiniscore: ours, ipasscore: theirs },
    ...{ iinicurscore: field.scores[attacker], ipascurscore: field.scores[defender] },
    ...{ stinihotdatainfo: cardByKey(gateway, attacker), stpashotdatainfo: cardByKey(gateway, defender) },
  });
  // The winner's record lists a victory, the loser's an enemy on whom to take revenge.
  if (won) {
    note(gateway, attacker, defender, { itype: CAVE_SPRING_PK_RECORD, iscore: ours, itime: time }, outcome);
    note(gateway, defender, attacker, { itype: CAVE_SPRING_ENEMY_RECORD, iscore: theirs, itime: time }, outcome);
  }
  return outcome;
}

// What players remember

const fights = records<{ info: TCaveSpringInfo }>('battlefield-fights');
const REMEMBERED = 12;

/** A player's fights of a kind, the latest first. */
export const fightsOf = (gateway: Gateway, key: string, kind: number): TCaveSpringInfo[] =>
  fights
    .all(gateway, `${key}/${kind}/`)
    .map(([, { info }]) => info)
    .reverse();

/** Somebody has been paid back. */
export function forget(gateway: Gateway, key: string, other: string): void {
  for (const [id, { info }] of fights.all(gateway, `${key}/${CAVE_SPRING_ENEMY_RECORD}/`))
    if (keyOf(info) === other) fights.remove(gateway, id);
}

function note(
  gateway: Gateway,
  key: string,
  other: string,
  fight: { itype: number; iscore: number; itime: number },
  outcome: TCaveSpringPkInfo,
): void {
  const card = gateway.playerByKey(key) && cardByKey(gateway, other);
  if (!card) return;
  const { izoneid, suin, mhotdata } = card;
  const info = create(TCaveSpringInfoSchema, {
    ...{ izoneid, suin, ...fight, snick: mhotdata[HOT_DATA_NICK], ilv: num(mhotdata[HOT_DATA_LVL]) },
    ...{ ivisualid: num(mhotdata[HOT_DATA_ALL_HEAD_PIC]), iheadframe: num(mhotdata[HOT_DATA_HEAD_FRAME]) },
    // The report has a field of its own, so the copied outcome goes without it.
    ...{ stpkreport: outcome.stpkreport, stpkinfo: copy(outcome, { stpkreport: undefined }) },
  });
  const place = `${key}/${fight.itype}/`;
  fights.put(gateway, `${place}${String(gateway.nextNumber('battlefield-fights')).padStart(9, '0')}`, { info });
  for (const [id] of fights.all(gateway, place).slice(0, -REMEMBERED)) fights.remove(gateway, id);
}

// Who stands where

interface Scored {
  readonly who: string;
  readonly score: number;
}
export function standings(gateway: Gateway): Scored[] {
  const field = live(gateway);
  return placed(field).map((who) => ({ who, score: field.scores[who] }));
}
ordered(SCORE_RANK_CAVE_SPRING, standings);

/** The leagues of all zones by what their members have won together. */
export function leaguesInTheDark(gateway: Gateway): { league: League; score: number }[] {
  const { scores } = live(gateway);
  return zoneIds
    .flatMap((zone) => leaguesOf(gateway, zone))
    .map((league) => ({
      league,
      score: league.data.vplayers.reduce((sum, member) => sum + (scores[keyOf(member)] ?? 0), 0),
    }))
    .filter(({ score }) => score > 0)
    .sort((a, b) => b.score - a.score);
}

asTimePasses(({ gateway, profile, key }) => {
  const points = profile.stcavespringdb?.imyscore ?? 0;
  const field = fields.get(gateway, GROUP) ?? (points ? live(gateway) : undefined);
  const known = field?.scores[key];
  if (field && known !== points && (known !== undefined || points)) field.scores[key] = points;
});

// Awards

const awardAt = (kind: keyof typeof battlefieldAwards, place: number): number | undefined =>
  battlefieldAwards[kind].vrankawardcf.find(({ irankmin, irankmax }) => irankmin <= place && place <= irankmax)?.imsggiftid;

function pay(gateway: Gateway, kind: keyof typeof battlefieldAwards): void {
  const people = new Set(grown(gateway).map(nameOf));
  for (const [i, { who }] of standings(gateway).entries()) {
    const gift = awardAt(kind, i + 1);
    const player = gift && !people.has(who) && gateway.playerByKey(who);
    if (player) send(player, gift, { rank: String(i + 1) });
  }
}

everyDay(`${commonText(COMMCONF_CAVE_SPRING_DAY_REFRESH_HOUR).padStart(2, '0')}:00`, 'battlefield/day', (gateway) => {
  if (fields.get(gateway, GROUP)) pay(gateway, CAVE_SPRING_AWARD_DAY);
});

/** The fights of the season are over: everybody gets what their place is worth, and what their league's is. */
const settle = alarm('battlefield/settle', (gateway, group: number, moment) => {
  settle.set(gateway, moment + WEEK, group);
  pay(gateway, CAVE_SPRING_AWARD_SEASON);
  for (const [i, { league }] of leaguesInTheDark(gateway).entries()) {
    const gift = awardAt(CAVE_SPRING_AWARD_LEAUGE, i + 1);
    if (!gift) break;
    for (const member of league.data.vplayers) {
      const player = gateway.playerByKey(keyOf(member));
      if (player) send(player, gift, { league: league.data.sleaguename, rank: String(i + 1) });
    }
  }
});
