import * as proto from '../../src/proto';
import { DAY, type Season, season } from '../store/clock';
import { pick, pickWeighted, type Random } from '../store/random';
import { commonNumber } from './common';
import { part } from './part';
import { everywhere } from './zones';

/** What the two wheels hold. Rates are parts of ten thousand. */

interface Prize {
  readonly iitemid: number;
  readonly iitemnum: number;
  readonly icalcrate: number;
  /** The neighbours talk about it. */
  readonly bisrecord: boolean;
}

type Thing = readonly [id: number, count: number];

/**
 * The small wheel's ring is put together anew for everybody with each refresh: so many cells of each kind, each of them
 * with this chance. What is won from a `rare` cell leaves the ring.
 */
const kinds: readonly { cells: number; rate: number; rare?: boolean; things: readonly Thing[] }[] = [
  {
    ...{ cells: 1, rate: 100, rare: true },
    things: [
      [36, 5],
      [9, 520],
      [80_031, 10],
      [80_043, 10],
      [80_006, 10],
    ],
  },
  {
    ...{ cells: 2, rate: 450, rare: true },
    things: [
      [36, 1],
      [9, 100],
      [1006, 1],
      [1102, 1],
      [71, 2],
    ],
  },
  {
    ...{ cells: 3, rate: 1000 },
    things: [
      [9, 25],
      [17, 12],
      [4, 4],
      [42, 1],
      [1004, 1],
      [35, 2],
    ],
  },
  {
    ...{ cells: 6, rate: 1000 },
    things: [
      [1, 6000],
      [1, 9000],
      [16, 300],
      [16, 500],
      [27, 150],
      [27, 260],
      [17, 4],
      [4, 1],
      [5, 1],
      [6, 1],
    ],
  },
];

/** Takes out so many of the entries, in any order. */
const takeFrom = <T>(entries: T[], count: number, random: Random): T[] =>
  Array.from({ length: count }, () => entries.splice(Math.floor(random() * entries.length), 1)[0]!);

/** A new ring for the small wheel, its rare cells apart from each other. */
export function newRing(random: Random): Prize[] {
  const cells = kinds.flatMap(({ cells, rate, rare = false, things }) =>
    takeFrom([...things], cells, random).map(
      ([iitemid, iitemnum]): Prize => ({ iitemid, iitemnum, icalcrate: rate, bisrecord: rare }),
    ),
  );
  const [rare, others] = [true, false].map((kind) => cells.filter(({ bisrecord }) => bisrecord === kind)) as [Prize[], Prize[]];
  const between = others.length / rare.length;
  return rare.flatMap((prize) => [prize, ...takeFrom(others, between, random)]);
}

/** Something that a neighbour may have won at the small wheel, and would tell. */
export const talkOfSmallWheel = (random: Random): Thing =>
  pick(
    pickWeighted(
      kinds.filter(({ rare }) => rare),
      ({ cells, rate }) => cells * rate,
      random,
    )!.things,
    random,
  );

/** The great wheel, from the crown clockwise. The crown pays half of the pool, in jade. */
const great: readonly (readonly [id: number, count: number, rate: number, mark?: 'treasure' | 'noted'])[] = [
  [proto.ITEMID_SHELL_MONEY, 1, 20, 'noted'],
  [1, 30_000, 1000],
  [36, 1, 700],
  [16, 1500, 1000],
  [80_031, 20, 60, 'treasure'],
  [27, 800, 1000],
  [4, 8, 900],
  [9, 88, 500],
  [17, 20, 800],
  [1006, 1, 180, 'noted'],
  [1, 60_000, 500],
  [35, 5, 700],
  [36, 5, 120, 'treasure'],
  [16, 3000, 500],
  [80_097, 15, 160, 'noted'],
  [27, 1600, 500],
  [39, 2, 500],
  [9, 588, 60, 'treasure'],
  [19, 3, 800],
];
export const greatPrizes = great.map(([iitemid, iitemnum, icalcrate, mark]) => ({
  ...{ iitemid, iitemnum, icalcrate },
  bisfloor: mark === 'treasure',
  bisrecord: mark !== undefined,
}));

/** Turns that fill the luck of the great wheel: the one after them wins the crown. */
export const fullLuck = (): number => commonNumber(proto.COMMCONF_LUCKY_TURNTABLE_HIGH_FLOOR_NUMS);
/** What the chest beside it holds. */
export const LUCK_CHEST = 1006;

export default part(proto.MODULE_STORY, (now) => {
  const turns = [season(now, 7), season(now + 7 * DAY, 7)];
  const dial = ({ id, begin, end }: Season) => ({
    ...{ iactiveid: id, ibegintime: begin, iendtime: end, mzoneid: everywhere },
    ...{ iluckycount: fullLuck(), iluckyawardid: LUCK_CHEST, iluckyawardnum: 1, ihightype: 0 },
  });
  return {
    mluckyturntablehighcf: Object.fromEntries(turns.map((turn) => [turn.id, dial(turn)])),
    mluckyturntablehighdetail: Object.fromEntries(turns.map(({ id }) => [id, { vdetail: greatPrizes }])),
  };
});
