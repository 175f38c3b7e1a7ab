import { ITEMID_LEAGUE_SHOP_MONEY, ITEMID_LEAGUE_SKILL_MONEY, MODULE_PVP } from '../../src/proto';
import { DAY, HOUR } from '../store/clock';
import { part } from './part';
import { everywhere } from './zones';

/** When a night of war begins with its sign-up, and when each later stage does, in seconds of its day. */
export const HOURS = { signUp: 0, match: 9 * HOUR, ready: 10 * HOUR, fight: 12 * HOUR, clearing: 22 * HOUR, over: DAY };

/** Its row of the configuration. */
export const WAR = 1;

/** Boxes of those who have stolen more lanterns, of all others, and of those who found nobody to steal from. */
export const BOXES = { won: 1, lost: 2, unmatched: 3 } as const;

/** What is in a box: item, count and weight. */
const box = (...items: readonly (readonly [item: number, count: number, weight: number])[]) => ({
  viteminfo: items.map(([iitemid, iitemnum, icalcrate], i) => ({ iid: i + 1, iitemid, iitemnum, icalcrate })),
});

/** Award packets by places inside the league. */
const places = [
  [1, 1, 1415],
  [2, 2, 1414],
  [3, 3, 1413],
  [4, 10, 1412],
  [11, 30, 1411],
] as const;

/** Packets that letters hand over unpacked; the first is for whoever has left his box closed. */
export const FORGOTTEN_BOX = 1410;
export const warPackets = places.map(([, , packet]) => packet);

export default part(MODULE_PVP, () => ({
  mleaguebattleservercf: {
    [WAR]: {
      iid: WAR,
      itype: 1,
      iregisterbegintime: HOURS.signUp,
      iregisterendtime: HOURS.match,
      imatchbegintime: HOURS.match,
      imatchendtime: HOURS.ready,
      ireadybegintime: HOURS.ready,
      ireadyendtime: HOURS.fight,
      ipkbegintime: HOURS.fight,
      ipkendtime: HOURS.clearing,
      idisposebegintime: HOURS.clearing,
      idisposeendtime: HOURS.over,
      mzoneid: everywhere,
      vrankawardcf: places.map(([irankmin, irankmax, igiftid]) => ({ irankmin, irankmax, igiftid })),
      mvictoryboxcf: {
        [BOXES.won]: box([53, 150, 40], [54, 80, 25], [9, 30, 15], [16, 3000, 12], [52, 2, 8]),
        [BOXES.lost]: box([53, 80, 45], [54, 40, 30], [9, 10, 10], [16, 1500, 15]),
        [BOXES.unmatched]: box([53, 100, 50], [54, 50, 30], [9, 15, 20]),
      },
      vrecordpkawardcf: Array.from({ length: 20 }, (_, i) => ({
        irankidx: i + 1,
        iaddrecord: 60 - 2 * i,
        vaward: [
          { iawardid: ITEMID_LEAGUE_SHOP_MONEY, iawardnums: 60 - 2 * i },
          { iawardid: ITEMID_LEAGUE_SKILL_MONEY, iawardnums: 30 - i },
        ],
      })),
    },
  },
}));
