import { MODULE_PVP } from '../../src/proto';
import { part } from './part';
import { everywhere } from './zones';

/** What a week on the ladder is worth: the last place of a band, and its packet, which comes by letter. */
const bands = [
  [1, 1421],
  [2, 1422],
  [3, 1423],
  [5, 1424],
  [10, 1425],
  [20, 1426],
  [50, 1427],
  [100, 1428],
  [1000, 1429],
] as const;

export const ladderPackets = bands.map(([, packet]) => packet);

export const ladderAwards = bands.map(([irankmax, packet], i) => ({
  ...{ irankmin: (bands[i - 1]?.[0] ?? 0) + 1, irankmax, igiftid: packet, imsggiftid: packet },
}));

/** The ladder leans against every zone. */
export default part(MODULE_PVP, () => ({ mcrossladderlist: everywhere }));
