import {
  COMMCONF_PK_TOURNAMENT_OPEN_LV,
  create,
  HOT_DATA_ALL_HEAD_PIC,
  HOT_DATA_FIGHT_SCORE,
  HOT_DATA_HEAD_FRAME,
  HOT_DATA_LVL,
  HOT_DATA_NICK,
  LINEUP_GENERAL_TEAM_PK_TOURNAMENT,
  LINEUP_GENERAL_TEAM_PK_TOURNAMENT_LUANDOU,
  LINEUP_GENERAL_TEAM_PVE,
  SCORE_RANK_BRIDE_PRICE,
  SCORE_RANK_PK_RANK_DRAGON,
  SCORE_RANK_PK_TOURNAMENT,
  type TCommAttr,
  TCommAttrSchema,
  type TPkTournamentDb,
  TPkTournamentDbSchema,
  type TPkTournamentPlayer,
  TPkTournamentPlayerSchema,
  type TScoreAward,
  TScoreAwardSchema,
} from '../../src/proto';
import { type Team, teamOfNeighbour } from '../battle/fighter';
import { fail } from '../commands';
import { commonNumber } from '../conf/common';
import { stepsOf, type Timetable, tournament } from '../conf/tournament';
import { zoneIds } from '../conf/zones';
import type { Gateway } from '../gateway';
import { whenOver } from '../player/endings';
import { contentsOf } from '../player/packets';
import type { Player } from '../player/player';
import { powerOf } from '../player/roster';
import { raised } from '../player/strength';
import { DAY } from '../store/clock';
import { type Random, randomFrom, seedOf } from '../store/random';
import { records } from '../store/records';
import { byKey, num, pairs } from '../store/tables';
import { firstTeam, guardsFor } from '../world/duels';
import { cardByKey, cardOfNeighbour, type Neighbour, neighbours } from '../world/people';
import { ordered } from '../world/standings';

/** Everybody who asks for the hand of the bride, from all zones: what they have given her this week, and whom they have beaten. */

/** The lanterns by which suitors are grouped for the melee. */
export const LANTERNS = ['青龙', '白虎', '朱雀', '玄武'] as const;

export const TEAMS = {
  melee: [LINEUP_GENERAL_TEAM_PK_TOURNAMENT_LUANDOU, LINEUP_GENERAL_TEAM_PVE],
  knockout: [LINEUP_GENERAL_TEAM_PK_TOURNAMENT, LINEUP_GENERAL_TEAM_PVE],
} as const;

/** A score, and since when it has stood there. */
interface Score {
  readonly score: number;
  readonly since: number;
}

interface Suitor {
  /** By which players know each other. */
  readonly key: string;
  /** From 1; 0 for who has drawn no lantern yet. */
  readonly group: number;
  readonly gifts: Score;
  readonly wins: Score;
  /** What the bride's branches lend him. */
  readonly vattr: readonly TCommAttr[];
  /** The general who leads his team, as whom he is shown. */
  readonly leader: number;
  readonly power: number;
  /** Whom the server plays for him. */
  readonly person?: Neighbour;
}

/** What a victory is worth after so many in a row. */
export const worthAfter = (streak: number): number => 10 + 2 * Math.min(5, streak);

/** What the branches for these scores lend together. */
export function branchesFor(scores: readonly number[]): TCommAttr[] {
  const sums = new Map<number, number>();
  for (const { iscore, ibuffpktid } of stepsOf(SCORE_RANK_BRIDE_PRICE)) {
    if (!scores.includes(iscore)) continue;
    for (const [kind, value] of pairs(byKey('t_item').get(ibuffpktid)?.vcommattr)) sums.set(kind, (sums.get(kind) ?? 0) + value);
  }
  return [...sums].map(([itype, ivalue]) => create(TCommAttrSchema, { itype, ivalue }));
}

// Neighbours

/** The week of somebody whom the server plays: when he brings how much, and when he has beaten somebody. */
interface Week {
  readonly key: string;
  readonly person: Neighbour;
  readonly group: number;
  readonly gifts: readonly Score[];
  readonly wins: readonly Score[];
}

const moments = (count: number, from: number, to: number, random: Random): number[] =>
  Array.from({ length: count }, () => from + Math.floor((to - from) * random())).sort((a, b) => a - b);

/** `weakness` is his place among all suitors, from 0 to 1. */
function weekOf(person: Neighbour, weakness: number, times: Timetable): Week {
  const key = `${person.zone}_${person.uin}`;
  const random = randomFrom(seedOf('suitor', times.iid, key));
  const visits = moments(1 + Math.floor(7 * random()), times.ibridebegintime, times.ipkbegintime, random);
  const generosity = 60 + 2800 * random() ** 2.6 * Math.min(1, person.progress / 60);
  const gift = 10 * Math.max(1, Math.round(generosity / visits.length / 10));
  const gifts = visits.map((since, i) => ({ since, score: gift * (i + 1) }));

  const wins: Score[] = [];
  let [score, streak] = [0, 0];
  for (const since of moments(10 + Math.floor(14 * random()), times.ipkbegintime, times.ipkendtime, random)) {
    const hasWon = random() < 0.82 - 0.5 * weakness;
    if (hasWon) wins.push({ since, score: (score += worthAfter(streak)) });
    streak = hasWon ? streak + 1 : 0;
  }
  return { key, person, group: 1 + Math.floor(LANTERNS.length * random()), gifts, wins };
}

const weeks = new Map<string, readonly Week[]>();

/** The neighbours who take part, as they were when the week began. */
function weeksOf(gateway: Gateway, times: Timetable): readonly Week[] {
  const day = Math.max(0, gateway.day - Math.floor((gateway.now() - times.ibridebegintime) / DAY));
  const key = `${times.iid}/${day}`;
  let known = weeks.get(key);
  if (!known) {
    const people = zoneIds
      .flatMap((zone) => neighbours(zone, day))
      .filter(({ level }) => level >= commonNumber(COMMCONF_PK_TOURNAMENT_OPEN_LV))
      .sort((a, b) => b.power - a.power);
    known = people.map((person, i) => weekOf(person, i / people.length, times));
    if (weeks.size > 4) weeks.clear();
    weeks.set(key, known);
  }
  return known;
}

const none: Score = { score: 0, since: 0 };
const scoreAt = (scores: readonly Score[], now: number): Score => scores.findLast(({ since }) => since <= now) ?? none;

/** Branches by the number of steps that have been reached. */
const branches = new Map<number, readonly TCommAttr[]>();
function branchesAfter(gifts: number): readonly TCommAttr[] {
  const scores = stepsOf(SCORE_RANK_BRIDE_PRICE).flatMap(({ iscore }) => (iscore <= gifts ? iscore : []));
  if (!branches.has(scores.length)) branches.set(scores.length, branchesFor(scores));
  return branches.get(scores.length)!;
}

// Players

type Entry = Omit<Suitor, 'key' | 'person'>;
const entries = records<Entry>('suitors');

const TRIES = { ipktimes: 10, irefreshtimes: 5 };

whenOver('花信招亲', (player) => {
  const { stpktournamentdb: last } = player.profile;
  if (!last || last.iid === tournament(player.now).iid) return [];
  const steps = [
    [SCORE_RANK_BRIDE_PRICE, last.mbridescoreaward],
    [SCORE_RANK_PK_TOURNAMENT, last.mscoreaward],
  ] as const;
  return steps.flatMap(([ranking, opened]) =>
    stepsOf(ranking).flatMap(({ iscore, ipktid }) => {
      if (opened[iscore]?.igettimes !== 0) return [];
      opened[iscore].igettimes = 1;
      return contentsOf(ipktid, 1, player);
    }),
  );
});

/** The player's own record of this week's tournament. */
export function ownTournament(player: Player): TPkTournamentDb {
  const { iid } = tournament(player.now);
  if (player.profile.stpktournamentdb?.iid !== iid)
    player.profile.stpktournamentdb = create(TPkTournamentDbSchema, { iid, ...TRIES, ilastrefreshtime: player.now });
  return player.touch('stpktournamentdb');
}

/** The same for what asks for some experience. */
export function joinedTournament(player: Player): TPkTournamentDb {
  if (player.level < commonNumber(COMMCONF_PK_TOURNAMENT_OPEN_LV)) fail('LEVEL_TOO_LOW');
  return ownTournament(player);
}

/** Each day brings new tries; what has been bought stays. */
export function renewTries(player: Player): void {
  const mine = ownTournament(player);
  mine.ipktimes = Math.max(TRIES.ipktimes, mine.ipktimes);
  mine.irefreshtimes = Math.max(TRIES.irefreshtimes, mine.irefreshtimes);
  mine.ilastrefreshtime = player.now;
}

/** Opens the awards for the steps that a score has reached. */
export function openSteps(awards: { [step: number]: TScoreAward }, ranking: number, score: number): void {
  for (const { iscore } of stepsOf(ranking)) if (iscore <= score) awards[iscore] ??= create(TScoreAwardSchema, { igettimes: 0 });
}

/** Lets everybody know what the player has done. */
export function enterLists(player: Player): void {
  const { gateway, key, now } = player;
  const { iid, igroupid: group, imybridescore, imyscore, vattr } = ownTournament(player);
  const known = entries.get(gateway, `${iid}/${key}`);
  const newer = (before = none, score: number) => (before.score === score ? before : { score, since: now });
  const leader = firstTeam(player, TEAMS.melee)?.fighters[0]?.general ?? 0;
  const [gifts, wins] = [newer(known?.gifts, imybridescore), newer(known?.wins, imyscore)];
  entries.put(gateway, `${iid}/${key}`, { group, gifts, wins, vattr, leader, power: powerOf(player) });
}

// All of them

export function suitorsOf(gateway: Gateway): Suitor[] {
  const now = gateway.now();
  const times = tournament(now);
  const prefix = `${times.iid}/`;
  return [
    ...weeksOf(gateway, times).map(({ key, person, group, gifts, wins }): Suitor => {
      const given = scoreAt(gifts, now);
      const vattr = branchesAfter(given.score);
      const { power, generals } = person;
      return { key, person, group, gifts: given, wins: scoreAt(wins, now), vattr, leader: generals[0], power };
    }),
    ...entries.all(gateway, prefix).map(([id, entry]): Suitor => ({ key: id.slice(prefix.length), ...entry })),
  ];
}

/** How a suitor is shown to others. */
export function portraitOf(gateway: Gateway, { key, person, vattr, leader }: Suitor): TPkTournamentPlayer {
  const card = person ? cardOfNeighbour(person, gateway.now()) : cardByKey(gateway, key);
  const { izoneid = 0, suin = '', mhotdata = {} } = card ?? {};
  return create(TPkTournamentPlayerSchema, {
    ...{ izoneid, suid: suin, snick: mhotdata[HOT_DATA_NICK], ivisualid: leader, vattr: [...vattr] },
    ...{ ipkscore: num(mhotdata[HOT_DATA_FIGHT_SCORE]), shlvl: num(mhotdata[HOT_DATA_LVL]) },
    ...{ iheadframe: num(mhotdata[HOT_DATA_HEAD_FRAME]), iheadpic: num(mhotdata[HOT_DATA_ALL_HEAD_PIC]) },
  });
}

/** A suitor's team, with the bride's branches on everybody's collar. */
export function teamOfSuitor(
  gateway: Gateway,
  { key, person, vattr }: Pick<Suitor, 'key' | 'person' | 'vattr'>,
  lineUps: readonly number[],
): Team | undefined {
  const player = person ? undefined : gateway.playerByKey(key);
  const team = person ? teamOfNeighbour(person) : player && guardsFor(player, lineUps);
  const rates = vattr.map(({ itype, ivalue }) => [itype, ivalue] as const);
  const dressed = team?.fighters.map((fighter) => ({ ...fighter, attributes: raised(fighter.attributes, rates) }));
  return team && { ...team, fighters: dressed! };
}

// Lists

type Scored = 'gifts' | 'wins';

const byScore = (suitors: readonly Suitor[], what: Scored): Suitor[] =>
  suitors
    .filter((suitor) => suitor[what].score > 0)
    .sort((a, b) => b[what].score - a[what].score || a[what].since - b[what].since);

export const generousOnes = (gateway: Gateway): Suitor[] => byScore(suitorsOf(gateway), 'gifts');
export const bestOfGroup = (gateway: Gateway, group: number): Suitor[] =>
  byScore(
    suitorsOf(gateway).filter((suitor) => suitor.group === group),
    'wins',
  );

const listed = (suitors: readonly Suitor[], what: Scored) =>
  suitors.map((suitor) => ({ who: suitor.key, score: suitor[what].score, vattr: suitor.vattr }));

ordered(SCORE_RANK_BRIDE_PRICE, (gateway) => listed(generousOnes(gateway), 'gifts'));
for (const i of LANTERNS.keys()) ordered(SCORE_RANK_PK_RANK_DRAGON + i, (gateway) => listed(bestOfGroup(gateway, i + 1), 'wins'));
