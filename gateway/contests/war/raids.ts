import {
  COMMCONF_LEAGUE_BATTLE_BUFF_ADD_TYPE_RATE,
  COMMCONF_LEAGUE_BATTLE_BUFF_UPPER_LIMIT,
  COMMCONF_LEAGUE_BATTLE_INHERIT_RATE,
  COMMCONF_LEAGUE_BATTLE_ONE_STAR_RECORD_RATE,
  COMMCONF_LEAGUE_BATTLE_PK_NUMS,
  COMMCONF_LEAGUE_BATTLE_RUINS_PK_NUMS,
  COMMCONF_LEAGUE_BATTLE_TWO_STAR_RECORD_RATE,
  LEAGUE_BATTLE_RUINS_STAR,
  PK_ATTRTYPE_HP,
  PK_ATTRTYPE_SPEED,
  PK_ATTRTYPE_TWOATTACK,
  PK_ATTRTYPE_TWODEFENCE,
  PK_RET_WIN,
  type TPKReport,
} from '../../../src/proto';
import { battle } from '../../battle/battle';
import { type Team, teamOfNeighbour } from '../../battle/fighter';
import { commonNumber, commonText } from '../../conf/common';
import { HOURS, WAR } from '../../conf/leaguewar';
import type { Gateway } from '../../gateway';
import { type Bonus, raised } from '../../player/strength';
import { randomFrom, seedOf } from '../../store/random';
import { records } from '../../store/records';
import { list, pairs } from '../../store/tables';
import { guardsFor } from '../../world/duels';
import { type Camp, isPlayer, LINE_UPS, lineOf, neighbourByKey, type Post, type Raid } from './camps';

/** Attacks on lanterns: three stars hang at each, and what is left afterwards still strengthens the other league. */

const STARS = 3;
export const triesOf = () => commonNumber(COMMCONF_LEAGUE_BATTLE_PK_NUMS);
const reports = records<{ report: TPKReport }>('war-reports');

/** What has been read once is kept: a whole night of reports travels with each look at the war. */
const read = new WeakMap<Gateway, Map<string, TPKReport>>();
const readOf = (gateway: Gateway): Map<string, TPKReport> => {
  const known = read.get(gateway) ?? new Map<string, TPKReport>();
  read.set(gateway, known);
  return known;
};
export function reportOf(gateway: Gateway, id: string): TPKReport | undefined {
  const known = readOf(gateway).get(id) ?? reports.get(gateway, id)?.report;
  if (known) readOf(gateway).set(id, known);
  return known;
}
export function forget(gateway: Gateway, id: string): void {
  readOf(gateway).delete(id);
  reports.remove(gateway, id);
}

const everything = [PK_ATTRTYPE_HP, PK_ATTRTYPE_TWOATTACK, PK_ATTRTYPE_TWODEFENCE, PK_ATTRTYPE_SPEED];

/** What a star is worth to whoever wins it with others, in parts of one. */
export function shareOf(stars: number): number {
  const rates = [COMMCONF_LEAGUE_BATTLE_ONE_STAR_RECORD_RATE, COMMCONF_LEAGUE_BATTLE_TWO_STAR_RECORD_RATE];
  const key = rates[stars - 1];
  return key ? commonNumber(key) / 10_000 : 1;
}

export const rowAt = (gateway: Gateway, place: number) =>
  gateway.configuration
    .whole(gateway.now())
    .mleaguebattleservercf[WAR].vrecordpkawardcf.find(({ irankidx }) => irankidx === place + 1);

/** Whether stars can be had there, or something of the ruins. */
export const mayAim = (target: Post, stars: number): boolean =>
  stars === LEAGUE_BATTLE_RUINS_STAR
    ? target.lost >= STARS && target.ruined < commonNumber(COMMCONF_LEAGUE_BATTLE_RUINS_PK_NUMS)
    : stars >= 1 && stars <= STARS - target.lost;

const withBonuses = (team: Team, bonuses: readonly Bonus[]): Team => ({
  ...team,
  fighters: team.fighters.map((fighter) => ({ ...fighter, attributes: raised(fighter.attributes, bonuses) })),
});

const buffOf = ({ buff }: Camp): Bonus[] =>
  pairs(commonText(COMMCONF_LEAGUE_BATTLE_BUFF_ADD_TYPE_RATE)).map(([kind, rate]) => [kind, rate * buff] as const);

/** The harder the attack, the stronger whoever is attacked. */
const hardness = (stars: number): Bonus[] => {
  const rates = list(commonText(COMMCONF_LEAGUE_BATTLE_INHERIT_RATE));
  const percent = rates[stars === LEAGUE_BATTLE_RUINS_STAR ? 0 : stars - 1] ?? 100;
  return everything.map((kind) => [kind, 100 * (percent - 100)] as const);
};

/** A whole team where a player is in it; neighbours among themselves send their best. */
function teamAt(gateway: Gateway, post: Post, inFull: boolean): Team {
  const person = neighbourByKey(gateway, post.key);
  const player = person ? undefined : gateway.playerByKey(post.key);
  const team = person ? teamOfNeighbour(person) : player ? guardsFor(player, LINE_UPS) : { fighters: [] };
  return inFull ? team : { ...team, fighters: team.fighters.slice(0, 1) };
}

/** Somebody attacks a lantern for so many of its stars, and both camps are as they are afterwards. */
export function attack(gateway: Gateway, zone: number, [camp, foes]: readonly [Camp, Camp], aim: Omit<Raid, 'report'>) {
  const [post, target] = [camp.posts[aim.by], foes.posts[aim.on]];
  const inFull = [post, target].some(({ key }) => isPlayer(gateway, key));
  const number = gateway.nextNumber('war-report');
  const report = battle(
    withBonuses(teamAt(gateway, post, inFull), buffOf(camp)),
    withBonuses(teamAt(gateway, target, inFull), [...buffOf(foes), ...hardness(aim.stars)]),
    seedOf('raid', gateway.seed, number),
  );
  const won = report.shpkret === PK_RET_WIN;
  const inRuins = aim.stars === LEAGUE_BATTLE_RUINS_STAR;
  const raid: Raid = { ...aim, stars: won && !inRuins ? aim.stars : 0, report: `${zone}/${camp.league}/${number}` };
  reports.put(gateway, raid.report, { report });
  post.raids.push(raid);
  if (!post.isGuest) camp.fought[post.key] = (camp.fought[post.key] ?? 0) + 1;
  // The lantern shows the team that a player has now, not the one with which he signed up.
  if (isPlayer(gateway, target.key)) Object.assign(target, lineOf(gateway, target.key));
  if (inRuins) {
    target.ruined++;
    if (won) camp.buff = Math.min(commonNumber(COMMCONF_LEAGUE_BATTLE_BUFF_UPPER_LIMIT), camp.buff + 1);
  } else {
    target.attacked++;
    if (!won) target.held++;
    if (!target.best || raid.stars > target.best.stars) target.best = raid;
    target.lost += raid.stars;
    post.won += raid.stars;
    if (won) post.score += Math.floor((rowAt(gateway, aim.on)?.iaddrecord ?? 0) * shareOf(raid.stars));
  }
  return { report, won };
}

// What neighbours do

/** Neighbours leave whoever stands opposite a player to that player, until the night is nearly over. */
const PATIENCE = 0.85;

function reservedFor(gateway: Gateway, camp: Camp, foes: Camp): Set<number> {
  const waiting = camp.posts.filter(({ key, raids }) => isPlayer(gateway, key) && raids.length < triesOf());
  return new Set(
    waiting.map(({ power }) => {
      const distances = foes.posts.map((foe) => Math.abs(foe.power - power));
      return distances.indexOf(Math.min(...distances));
    }),
  );
}

/** A neighbour takes on the strongest he can hope to beat, for as much as he dares. */
function choose(post: Post, foes: Camp, reserved: ReadonlySet<number>): { on: number; stars: number } | undefined {
  const standing = foes.posts.map((foe, on) => ({ foe, on })).filter(({ foe, on }) => foe.lost < STARS && !reserved.has(on));
  const target = standing.find(({ foe }) => foe.power <= post.power * 1.05) ?? standing.at(-1);
  if (!target) {
    const on = foes.posts.findIndex((foe) => mayAim(foe, LEAGUE_BATTLE_RUINS_STAR));
    return on < 0 ? undefined : { on, stars: LEAGUE_BATTLE_RUINS_STAR };
  }
  const ratio = post.power / Math.max(1, target.foe.power);
  const dares = ratio > 1.15 ? STARS : ratio > 0.95 ? 2 : 1;
  return { on: target.on, stars: Math.min(dares, STARS - target.foe.lost) };
}

/** Lets the neighbours of a camp do what they have done by now: all go out in turns, evenly over the hours of the fight. */
export function goOut(gateway: Gateway, zone: number, camp: Camp, foes: Camp): void {
  const people = camp.posts.flatMap(({ key }, by) => (isPlayer(gateway, key) ? [] : [by]));
  const passed = (gateway.now() - camp.night - HOURS.fight) / (HOURS.clearing - HOURS.fight);
  const due = Math.floor(people.length * triesOf() * Math.max(0, Math.min(1, passed)));
  // Each night another neighbour attacks first.
  const first = Math.floor(people.length * randomFrom(seedOf('raids', zone, camp.league, camp.night))());
  for (; camp.out < due; camp.out++) {
    const by = people[(first + camp.out) % people.length];
    const aim = choose(camp.posts[by], foes, passed < PATIENCE ? reservedFor(gateway, camp, foes) : new Set());
    if (aim) attack(gateway, zone, [camp, foes], { by, ...aim });
  }
}
