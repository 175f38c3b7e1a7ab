import { MODULE_PVP, RANK_TYPE_CROSS_LADDER, RANK_TYPE_FIGHT_DAY, RANK_TYPE_LEAGUE_FATWA } from '../../src/proto';
import { SEASONS_BEGAN } from '../store/clock';
import { battlefieldAwards, GROUP, PHASES } from './battlefield';
import { ladderAwards } from './ladder';
import { part } from './part';
import { zoneIds } from './zones';

/** Award packets by place, from the first: last place of the band and packet. */
type Bands = readonly (readonly [last: number, packet: number])[];

const bands = <T>(from: Bands, row: (first: number, last: number, packet: number) => T): T[] =>
  from.map(([last, packet], i) => row((from[i - 1]?.[0] ?? 0) + 1, last, packet));
export const places = (from: Bands) => bands(from, (irankmin, irankmax, igiftid) => ({ irankmin, irankmax, igiftid }));

export const seasonal: Bands = [
  [1, 1220],
  [2, 1219],
  [3, 1219],
  [5, 1218],
  [10, 1217],
  [20, 1216],
  [50, 1215],
  [100, 1214],
];

/** The letter that brings a packet to a hunter when the season is over. */
export const huntLetter = (packet: number): number => 48_000 + packet;

/** Rankings that pay by place at the turn of the day or of their season. */
const rankings = [RANK_TYPE_FIGHT_DAY, RANK_TYPE_LEAGUE_FATWA];

/** The six candles: the title that their keeper bears, and the worst place in the dark that may challenge him. */
const temples = [
  { iawardid: 50_001, iminrankidx: 3 },
  { iawardid: 50_002, iminrankidx: 10 },
  { iawardid: 50_002, iminrankidx: 20 },
  { iawardid: 50_003, iminrankidx: 40 },
  { iawardid: 50_003, iminrankidx: 70 },
  { iawardid: 50_003, iminrankidx: 100 },
];

/** Seasons, hours and awards of everything in which players meet. */
export default part(MODULE_PVP, (_now) => {
  return {
    mtyperankawardcf: {
      ...Object.fromEntries(rankings.map((type) => [type, { vrankawardcf: places(seasonal) }])),
      [RANK_TYPE_CROSS_LADDER]: { vrankawardcf: ladderAwards },
    },
    mcavespringservercf: {
      [GROUP]: {
        igroupid: GROUP,
        vservers: [...zoneIds],
        ifirstbeginday: SEASONS_BEGAN,
        ireadytime: PHASES.ready,
        ipktime: PHASES.fight,
        idisposetime: PHASES.clearing,
        irankmaxnums: 1000,
        mtypeawardcf: battlefieldAwards,
        vtemplecf: temples,
      },
    },
  };
});
