import {
  CAVE_SPRING_AWARD_DAY,
  CAVE_SPRING_AWARD_HISTORY,
  CAVE_SPRING_AWARD_LEAUGE,
  CAVE_SPRING_AWARD_SEASON,
  MODULE_PVP,
} from '../../src/proto';
import { DAY, HOUR, season } from '../store/clock';
import { part } from './part';

/** All zones fight in one dark. */
export const GROUP = 1;

/** A week in the dark: time to line up, time to fight, time to count. */
export const PHASES = { ready: 2 * HOUR, fight: 7 * DAY - 4 * HOUR, clearing: 2 * HOUR };

/** Award packets by place: last place of the band and packet. Letters hand the packets over unpacked. */
type Bands = readonly (readonly [last: number, packet: number])[];

const daily: Bands = [
  [1, 1701],
  [3, 1702],
  [10, 1703],
  [50, 1704],
  [100, 1705],
  [500, 1706],
];
const seasonal: Bands = [
  [1, 1711],
  [2, 1712],
  [3, 1713],
  [10, 1714],
  [20, 1715],
  [50, 1716],
  [100, 1717],
  [500, 1718],
];
const ofLeagues: Bands = [
  [1, 1721],
  [2, 1722],
  [3, 1723],
  [10, 1724],
];

/** The packets of each letter, by its template. */
export const battlefieldLetters = [
  { template: 3, title: '暗夜战场每日奖励', packets: daily.map(([, packet]) => packet) },
  { template: 4, title: '暗夜战场赛季奖励', packets: seasonal.map(([, packet]) => packet) },
  { template: 22, title: '暗夜战场联盟奖励', packets: ofLeagues.map(([, packet]) => packet) },
];

const table = (bands: Bands) => ({
  vrankawardcf: bands.map(([irankmax, packet], i) => ({
    ...{ irankmin: (bands[i - 1]?.[0] ?? 0) + 1, irankmax, igiftid: packet, imsggiftid: packet },
  })),
});

export const battlefieldAwards = {
  [CAVE_SPRING_AWARD_DAY]: table(daily),
  [CAVE_SPRING_AWARD_SEASON]: table(seasonal),
  [CAVE_SPRING_AWARD_LEAUGE]: table(ofLeagues),
  [CAVE_SPRING_AWARD_HISTORY]: table(seasonal),
};

/** Leagues are counted with their members, season by season; next week's is there for players who stay over the turn. */
export default part(MODULE_PVP, (now) => {
  const week = (time: number) => {
    const { begin, end } = season(time, 7, 3);
    const iendtime = begin + PHASES.ready + PHASES.fight;
    return { igroupid: GROUP, ibegintime: begin, iendtime, iputontime: begin, iputofftime: end };
  };
  return { mcavespringactivecf: { [GROUP]: week(now), [GROUP + 1]: week(now + 7 * DAY) } };
});
