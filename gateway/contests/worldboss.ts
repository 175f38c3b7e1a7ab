import { copy, PK_RET_WIN, type TPKReport } from '../../src/proto';
import { fightOut } from '../battle/battle';
import { monster, type Team } from '../battle/fighter';
import { STAY, shadowIds, worldBossAwards } from '../conf/worldboss';
import { zoneIds } from '../conf/zones';
import type { Gateway } from '../gateway';
import { send } from '../player/letters';
import { DAY, dayOf, midnightAfter } from '../store/clock';
import { randomFrom, seedOf } from '../store/random';
import { records } from '../store/records';
import { alarm } from '../store/schedule';
import { type League, leaguesOf } from '../world/leagues';
import { keyOf, neighbours } from '../world/people';

/**
 * The giant shadow: stolen shadows that have grown together. Everybody of all zones hurts it while it stays; neighbours do
 * so at moments that follow from the visit alone, so that nothing has to be remembered of them.
 */
interface Visit {
  /** By key: what players have done to it. */
  hurts: Record<string, number>;
  /** When it fell. */
  fallen?: number;
}
/** By their numbers. */
const visits = records<Visit>('worldboss');

/** Fights of a neighbour in one visit, and what he does in each, in times of his power: as much as a player of that power. */
const FIGHTS = 3;
const BLOW = 2.5;
/** The boss's life, as a part of what all neighbours do to it: they bring it down alone shortly before its time is over. */
const TOUGH = 0.94;
const MOST = 2_000_000_000;

/** What a team meets of it, whichever shadow it is: it hardly strikes back, and each blow finds more than one of those in it. */
const MET = { iattack: 3000, idefence: 1000, imdefence: 1000, idecharm: -2000 };
/** Turns that each of a team stands before it. */
const TURNS = 6;

const firstMidnight = midnightAfter(0) - DAY;

interface Sight {
  readonly number: number;
  readonly boss: number;
  readonly born: number;
  readonly goes: number;
}
export function sightAt(now: number): Sight {
  const number = Math.floor((now - firstMidnight) / STAY);
  const born = firstMidnight + number * STAY;
  return { number, boss: shadowIds[number % shadowIds.length], born, goes: born + STAY };
}

interface Blow {
  readonly key: string;
  readonly time: number;
  readonly hurt: number;
}
/** What the neighbours do in a visit, in the order of time; for the visits that were looked at last. */
const known = new Map<string, { blows: readonly Blow[]; life: number }>();
function crowd(gateway: Gateway, { number, born }: Sight): { blows: readonly Blow[]; life: number } {
  // Neighbours keep the strength that they had on the day on which the boss came.
  const day = Math.max(0, gateway.day - (dayOf(gateway.now()) - dayOf(born)));
  const id = `${number}/${day}`;
  let found = known.get(id);
  if (!found) {
    const blows = zoneIds
      .flatMap((zone) => neighbours(zone, day))
      .flatMap(({ zone, uin, power }) => {
        const random = randomFrom(seedOf('shadow', number, zone, uin));
        return Array.from({ length: FIGHTS }, () => ({
          key: `${zone}_${uin}`,
          time: born + Math.floor(random() * STAY),
          hurt: Math.round(BLOW * power * (0.6 + 0.8 * random())),
        }));
      })
      .sort((a, b) => a.time - b.time);
    const life = TOUGH * blows.reduce((sum, { hurt }) => sum + hurt, 0);
    // The boss's life has an upper limit: the blows of strong neighbours shrink with it, or it would fall too soon.
    const force = Math.min(1, MOST / life);
    found = { blows: blows.map((blow) => ({ ...blow, hurt: Math.round(force * blow.hurt) })), life: Math.round(force * life) };
    if (known.size > 4) known.clear();
    known.set(id, found);
  }
  return found;
}

const sum = (hurts: Readonly<Record<string, number>>): number => Object.values(hurts).reduce((all, hurt) => all + hurt, 0);

export interface Condition extends Sight {
  readonly full: number;
  readonly left: number;
  /** What everybody has done to it, by key. */
  readonly hurts: ReadonlyMap<string, number>;
}
/** How it is now, or was at its end. */
export function conditionOf(gateway: Gateway, sight = sightAt(gateway.now())): Condition {
  const { blows, life } = crowd(gateway, sight);
  const visit = visits.get(gateway, sight.number);
  const until = Math.min(gateway.now(), visit?.fallen ?? sight.goes);
  const hurts = new Map(Object.entries(visit?.hurts ?? {}));
  let left = life - sum(visit?.hurts ?? {});
  for (const { key, time, hurt } of blows) {
    if (time > until || left <= 0) break;
    const done = Math.min(left, hurt);
    left -= done;
    hurts.set(key, (hurts.get(key) ?? 0) + done);
  }
  return { ...sight, full: life, left: Math.max(0, left), hurts };
}

const settle = alarm('worldboss/settle', (gateway, number: number) => settleVisit(gateway, number));

/** A player's team against what it meets of the shadow; the result is what the shadow has lost. */
export function chase(gateway: Gateway, key: string, team: Team, luck: number): { report: TPKReport; hurt: number } {
  const condition = conditionOf(gateway);
  const { number, boss, left, goes } = condition;
  const shadow = monster(boss)!;
  const attributes = copy(shadow.attributes, { ...MET, ihp: left });
  const { report, hurt: shares } = fightOut(
    team,
    { fighters: [{ ...shadow, attributes, stays: true, turns: TURNS }], formation: { id: 0, level: 1 } },
    luck,
  );
  const hurt = Math.round(shares[0] * left);
  // The boss needn't fall: whoever has hurt it has won.
  if (hurt) report.shpkret = PK_RET_WIN;
  const visit = visits.get(gateway, number) ?? visits.put(gateway, number, { hurts: {} });
  if (!Object.keys(visit.hurts).length) settle.set(gateway, goes, number);
  visit.hurts[key] = (visit.hurts[key] ?? 0) + hurt;
  if (hurt === left) visit.fallen = gateway.now();
  return { report, hurt };
}

// Who has done how much

interface Share<T> {
  readonly who: T;
  readonly score: number;
}
const ordered = <T>(shares: readonly Share<T>[]): Share<T>[] =>
  shares.filter(({ score }) => score > 0).sort((a, b) => b.score - a.score);

export const byPlayer = ({ hurts }: Condition): Share<string>[] => ordered([...hurts].map(([who, score]) => ({ who, score })));

export const byLeague = (gateway: Gateway, { hurts }: Condition): Share<League>[] =>
  ordered(
    zoneIds
      .flatMap((zone) => leaguesOf(gateway, zone))
      .map((league) => ({
        who: league,
        score: league.data.vplayers.reduce((all, member) => all + (hurts.get(keyOf(member)) ?? 0), 0),
      })),
  );

export function byZone({ hurts }: Condition): Share<number>[] {
  const zones = new Map(zoneIds.map((zone) => [zone, 0]));
  for (const [key, hurt] of hurts) {
    const zone = Number(key.split('_')[0]);
    zones.set(zone, (zones.get(zone) ?? 0) + hurt);
  }
  return ordered([...zones].map(([who, score]) => ({ who, score })));
}

/** The shadow has gone: whoever has hurt it gets what his own place is worth, his league's and his zone's. */
function settleVisit(gateway: Gateway, number: number): void {
  const visit = visits.get(gateway, number);
  if (!visit) return;
  const born = firstMidnight + number * STAY;
  const condition = conditionOf(gateway, sightAt(born));
  const places = {
    hurt: byPlayer(condition).map(({ who }) => who),
    zone: byZone(condition).map(({ who }) => String(who)),
  };
  const leagues = byLeague(gateway, condition).map(({ who }) => who);
  const giftAt = (kind: keyof typeof worldBossAwards, place: number) =>
    worldBossAwards[kind].find(({ irankmin, irankmax }) => irankmin <= place && place <= irankmax)?.imsggiftid;
  for (const key of Object.keys(visit.hurts)) {
    const player = gateway.playerByKey(key);
    if (!player) continue;
    const tell = (kind: keyof typeof worldBossAwards, place: number, values: Record<string, string> = {}) => {
      const gift = giftAt(kind, place);
      if (gift) send(player, gift, { rank: String(place), ...values });
    };
    tell('hurt', places.hurt.indexOf(key) + 1);
    tell('zone', places.zone.indexOf(String(player.zone)) + 1);
    const league = leagues.findIndex(({ data }) => data.vplayers.some((member) => keyOf(member) === key));
    if (league >= 0) tell('league', league + 1, { league: leagues[league].data.sleaguename });
  }
  visits.remove(gateway, number);
}
