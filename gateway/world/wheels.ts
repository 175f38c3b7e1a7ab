import { create, ITEMID_SHELL_MONEY, type TMsgTitleDb, TMsgTitleDbSchema } from '../../src/proto';
import { greatPrizes, talkOfSmallWheel } from '../conf/wheels';
import type { Player } from '../player/player';
import { HOUR, MINUTE } from '../store/clock';
import { pick, pickWeighted, type Random, randomFrom, seedOf } from '../store/random';
import { records } from '../store/records';
import { byKey } from '../store/tables';
import { type Neighbour, neighbours } from './people';

/** What a zone has won at its wheels, and the pool of the great one, at which the neighbours turn, too. */

interface Win {
  readonly time: number;
  readonly message: TMsgTitleDb;
}
type Wheel = 'small' | 'great';

/** Lines about a prize, by their templates. */
const lines = [131, 132, 133, 134, 135, 136, 137];
/** Players turn for themselves. */
const ownLines = lines.filter((line) => line !== 135);
const poolLines = [141, 142, 143];
/** Neighbours know the wheels from this level on. */
const FIRST_LEVEL = 14;
const SHOWN = 20;

/** Something may happen at a wheel once in so many minutes. */
const paces: Readonly<Record<Wheel, number>> = { small: 17, great: 41 };
const talks: Readonly<Record<Wheel, (random: Random) => readonly [id: number, count: number]>> = {
  small: talkOfSmallWheel,
  great(random) {
    // The first prize, the crown, stands in a list of its own.
    const noted = greatPrizes.slice(1).filter(({ bisrecord }) => bisrecord);
    const { iitemid, iitemnum } = pickWeighted(noted, ({ icalcrate }) => icalcrate, random)!;
    return [iitemid, iitemnum];
  },
};

const nameOf = ([id, count]: readonly [id: number, count: number]): string =>
  `${byKey('t_item').get(id)?.sitemname ?? ''}${count > 1 ? `x${count}` : ''}`;

const say = (ntemplateid: number, mparam: Record<string, string>): TMsgTitleDb =>
  create(TMsgTitleDbSchema, { ntemplateid, mparam });
const somebody = (zone: number, random: Random): Neighbour =>
  pick(
    neighbours(zone).filter(({ level }) => level >= FIRST_LEVEL),
    random,
  );

const told = records<{ wins: Win[] }>('wheelwins');

/** What a neighbour has won in a stretch of time, if any; always the same. */
function winIn(zone: number, wheel: Wheel, stretch: number): Win | undefined {
  const random = randomFrom(seedOf('wheel', zone, wheel, stretch));
  if (random() < 0.4) return undefined;
  const time = Math.floor((stretch + random()) * paces[wheel] * MINUTE);
  const { nick } = somebody(zone, random);
  // One after the other, so that no two neighbours use the same words.
  return { time, message: say(lines[stretch % lines.length], { nick, item: nameOf(talks[wheel](random)) }) };
}

/** The latest wins at a wheel, the newest first. */
export function recentWins({ gateway, zone, now }: Player, wheel: Wheel, most = SHOWN): TMsgTitleDb[] {
  const last = Math.floor(now / (paces[wheel] * MINUTE));
  const others = Array.from({ length: 2 * SHOWN }, (_, ago) => winIn(zone, wheel, last - ago) ?? []).flat();
  return [...(told.get(gateway, `${zone}/${wheel}`)?.wins ?? []), ...others.filter(({ time }) => time <= now)]
    .sort((a, b) => b.time - a.time)
    .map(({ message }) => message)
    .slice(0, Math.min(SHOWN, Math.max(0, most)));
}

/** Writes down what a player has won. */
export function tellWin({ gateway, zone, now, profile }: Player, wheel: Wheel, item: readonly [id: number, count: number]): void {
  const id = `${zone}/${wheel}`;
  const known = told.get(gateway, id) ?? told.put(gateway, id, { wins: [] });
  // Never the same words twice in a row.
  const line = ownLines[(ownLines.indexOf(known.wins[0]?.message.ntemplateid ?? 0) + 1) % ownLines.length];
  known.wins = [{ time: now, message: say(line, { nick: profile.snick, item: nameOf(item) }) }, ...known.wins].slice(0, SHOWN);
}

// ---- the pool

interface Pool {
  money: number;
  /** The hour up to which the neighbours have turned. */
  hour: number;
  wins: Win[];
}
const pools = records<Pool>('wheelpool');

const FIRST_MONEY = 5000;
/** How many hours of the neighbours' turns are worked out at most. */
const MEMORY = 24 * 14;
/** What each hour of the neighbours' turns adds, and how often one of them wins the crown. */
const HOURLY = [70, 130] as const;
const CROWNS = 1 / 31;

function takeHalf(pool: Pool, nick: string, time: number): number {
  const half = Math.floor(pool.money / 2);
  pool.money -= half;
  const message = say(poolLines[seedOf(nick, time) % poolLines.length], { nick, num: String(half) });
  pool.wins = [{ time, message }, ...pool.wins].slice(0, SHOWN);
  return half;
}

function poolOf({ gateway, zone, now }: Player): Pool {
  const hour = Math.floor(now / HOUR);
  const pool = pools.get(gateway, zone) ?? pools.put(gateway, zone, { money: FIRST_MONEY, hour: hour - MEMORY, wins: [] });
  for (pool.hour = Math.max(pool.hour, hour - MEMORY); pool.hour < hour; pool.hour++) {
    const random = randomFrom(seedOf('pool', zone, pool.hour));
    pool.money += Math.floor(HOURLY[0] + random() * (HOURLY[1] - HOURLY[0]));
    if (random() < CROWNS) takeHalf(pool, somebody(zone, random).nick, Math.floor((pool.hour + random()) * HOUR));
  }
  return pool;
}

/** The pool as it stands, and who has won of it. */
export const lookAtPool = (player: Player) => {
  const { money, wins } = poolOf(player);
  return { stpool: { uimoneypool: BigInt(money) }, vpoolrecord: wins.map(({ message }) => message) };
};

export function fillPool(player: Player, money: number): void {
  poolOf(player).money += money;
}

/** The player wins the crown: half of the pool. */
export const winCrown = (player: Player): void =>
  player.award(ITEMID_SHELL_MONEY, takeHalf(poolOf(player), player.profile.snick, player.now));
