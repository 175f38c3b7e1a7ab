import { MODULE_PVP } from '../../src/proto';
import { DAY, HOUR, SEASONS_BEGAN } from '../store/clock';
import { num, rows } from '../store/tables';
import { places, seasonal } from './contests';
import { part } from './part';
import { zoneIds } from './zones';

/** Letters with a packet of the night peak's season. */
export const nightPeakGift = (packet: number): number => 50_000 + packet;

/** The night peak: all zones together, for a fortnight, at any hour. */
export const nightPeak = {
  igroupid: 1,
  vservers: [...zoneIds],
  ifirstbeginday: SEASONS_BEGAN,
  ifirstbegintime: 0,
  ifirstendtime: 12 * HOUR,
  isecondbegintime: 12 * HOUR,
  isecondendtime: DAY,
  iintervaltime: 14 * DAY,
  vseasonaward: [1206, 1207, 1107].map((iawardid) => ({ iawardid, iawardnums: 1 })),
  iseasoncondition1: 4,
  iseasoncondition2: 10,
  valtarrankawardcf: places(seasonal).map((band) => ({ ...band, imsggiftid: nightPeakGift(band.igiftid) })),
  vdayaward: [
    { idaywin: 1, iawardid: 55, iawardnums: 20 },
    { idaywin: 3, iawardid: 55, iawardnums: 40 },
    { idaywin: 5, iawardid: 9, iawardnums: 20 },
  ],
};

/** What its seasons send by letter: awards of the altar, and season awards that nobody has fetched. */
export const nightPeakPackets = [
  ...new Set([
    ...nightPeak.valtarrankawardcf.map(({ igiftid }) => igiftid),
    ...nightPeak.vseasonaward.map(({ iawardid }) => iawardid),
  ]),
];

/** By their levels, from 1. */
export const nightPeakGrades = Object.fromEntries(
  rows('t_night_grade').map((row) => [
    num(row.igradelvl),
    {
      igradelvl: num(row.igradelvl),
      igradename: row.igradename,
      istar: num(row.istar),
      iwinscore: num(row.iwinscore),
      ifailscore: num(row.ifailscore),
      ifailstar: num(row.ifailstar),
      iinheritgradelvl: Math.max(1, num(row.igradelvl) - 4),
    },
  ]),
);

export default part(MODULE_PVP, () => ({
  mnightpeakserverscf: { [nightPeak.igroupid]: nightPeak },
  mnightpeakgradecf: nightPeakGrades,
}));
