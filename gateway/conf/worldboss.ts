import { MODULE_PVP } from '../../src/proto';
import { DAY, HOUR, SEASONS_BEGAN } from '../store/clock';
import { part } from './part';
import { zoneIds } from './zones';

/** All zones chase one shadow. */
export const GROUP = 1;
/** The boss stays for half a day; then the next one comes. */
export const STAY = 12 * HOUR;

/** Shadows that have grown together, by their rows in the table of monsters, and how strong a team should be. */
const shadows = [
  [900_001, 80_000],
  [900_002, 95_000],
  [900_003, 110_000],
  [900_004, 130_000],
  [900_005, 150_000],
  [900_006, 180_000],
] as const;
export const shadowIds = shadows.map(([id]) => id);

/** Damage that is rewarded, in times of the score that a team should have, with its packet. */
const steps = [
  [1, 1781],
  [2.5, 1782],
  [5, 1783],
  [8, 1784],
  [12, 1785],
] as const;

/** Award packets by place: last place of the band and packet. Letters hand the packets over unpacked. */
type Bands = readonly (readonly [last: number, packet: number])[];
const byDamage: Bands = [
  [1, 1751],
  [2, 1752],
  [3, 1753],
  [10, 1754],
  [20, 1755],
  [50, 1756],
  [100, 1757],
  [500, 1758],
];
const ofLeagues: Bands = [
  [1, 1761],
  [2, 1762],
  [3, 1763],
  [10, 1764],
  [100, 1765],
];
const ofZones: Bands = [
  [1, 1771],
  [2, 1772],
  [3, 1773],
  [5, 1774],
];

/** What was reached and never collected comes by letter, too. */
const FORGOTTEN = 100;
export const forgottenLetter = (packet: number): number => packet + FORGOTTEN;
export const FORGOTTEN_STEPS = forgottenLetter(steps[0][1]);

const packetsOf = (bands: Bands) => bands.map(([, packet]) => packet);
/** The packets of each letter, by its template. */
export const worldBossLetters = [
  { template: 8, title: '巨影奖励', packets: packetsOf(byDamage) },
  { template: 23, title: '巨影联盟奖励', packets: packetsOf(ofLeagues) },
  { template: 24, title: '巨影本服奖励', packets: packetsOf(ofZones) },
];
export const reachPackets = steps.map(([, packet]) => packet);

const table = (bands: Bands) =>
  bands.map(([irankmax, packet], i) => ({
    ...{ irankmin: (bands[i - 1]?.[0] ?? 0) + 1, irankmax, igiftid: packet, imsggiftid: packet },
  }));
export const worldBossAwards = { hurt: table(byDamage), league: table(ofLeagues), zone: table(ofZones) };

const round = (value: number): number => Math.round(value / 1000) * 1000;

export default part(MODULE_PVP, () => ({
  mbossintrusionservercf: {
    [GROUP]: {
      ...{ igroupid: GROUP, vservers: [...zoneIds], ifirstbeginday: SEASONS_BEGAN },
      ...{ ibegintime: 0, iendtime: DAY, iintervaltime: STAY, vbossgrade: [{ vboss: shadowIds }] },
    },
  },
  mbossintrusionbosscf: Object.fromEntries(
    shadows.map(([ibossid, irecommendscore]) => [
      ibossid,
      {
        ibossid,
        irecommendscore,
        vreachaward: steps.map(([share, packet]) => ({
          ...{ ihurtreach: round(share * irecommendscore), iawardid: packet, ieailid: forgottenLetter(packet) },
        })),
        vhurtaward: worldBossAwards.hurt,
        vleagueaward: worldBossAwards.league,
        vgroupaward: worldBossAwards.zone,
      },
    ]),
  ),
}));
