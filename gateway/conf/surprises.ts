import * as proto from '../../src/proto';
import { season } from '../store/clock';
import { goodsOf } from './charges';
import { part } from './part';
import { everywhere } from './zones';

/** Surprise gifts, and the two shops whose packages the player puts together. */

type Gift = readonly [id: number, count: number, rate: number];

/** The great gift of each round: somebody who comes along. */
const guests = [20_013, 20_033, 20_001];
/** What lies beside, round after round; the client tells gifts of a round by their ids. */
const others: readonly Gift[] = [
  [1006, 1, 60],
  [1102, 1, 300],
  [1018, 1, 300],
  [1005, 1, 300],
  [36, 1, 600],
  [9, 30, 700],
  [39, 1, 900],
  [35, 3, 1000],
  [16, 1000, 1000],
  [27, 500, 1000],
  [17, 10, 1000],
  [13, 50, 1000],
  [4, 5, 1000],
  [5, 5, 1000],
  [1, 30_000, 1000],
];
const rounds = guests.map((guest) =>
  ([[guest, 1, 60], ...others] as readonly Gift[]).map(([iawardid, iawardnums, icalcrate]) => ({
    ...{ iawardid, iawardnums, icalcrate },
  })),
);
/** At this draw at the latest the great gift comes. */
const AT_THE_LATEST = 15;

const awards = (...things: readonly (readonly [id: number, count: number])[]) =>
  things.map(([iawardid, iawardnums]) => ({ iawardid, iawardnums }));

/** Each package has what its product brings, and one thing of each list. */
const packages = (imadetype: number, skus: readonly number[]) =>
  skus.map((iskuid, size) => ({
    ...{ iskuid, imadetype, ilimitnum: 5 },
    vfixedaward: [goodsOf(iskuid)],
    vmadeaward1: awards([36, 1 + 2 * size], [39, 3 + 5 * size], [35, 15 + 25 * size]),
    vmadeaward2: awards([16, 3000 + 5000 * size], [27, 1500 + 2500 * size], [17, 20 + 30 * size]),
    ...(size > 0 && { vmadeaward3: awards([1018, 2], [1102, 2], [1101, 3]) }),
  }));

const [OF_THE_GIFT, OF_ITS_OWN] = [1, 2];

export default part(proto.MODULE_STORY, (now) => {
  const { id, begin, end } = season(now, 7);
  const running = {
    ...{ iactiveid: id, ibegintime: begin, iendtime: end, iputontime: begin, iputofftime: end },
    mzoneid: everywhere,
  };
  const [vgift, vrefreshfirstgift, vrefreshtwogift] = rounds;
  return {
    msurprisegiftcf: {
      [id]: {
        ...running,
        ...{ vgift, vrefreshfirstgift, vrefreshtwogift },
        ...{ irefreshnums: rounds.length - 1, ifinaltimes: AT_THE_LATEST, imadeactiveid: OF_THE_GIFT },
      },
    },
    msurprisemadecf: { [id]: { ...running, imadeactiveid: OF_ITS_OWN } },
    msurprisemadedetailcf: {
      [OF_THE_GIFT]: { vaward: packages(OF_THE_GIFT, [55, 56]) },
      [OF_ITS_OWN]: { vaward: packages(OF_ITS_OWN, [46, 47]) },
    },
  };
});
