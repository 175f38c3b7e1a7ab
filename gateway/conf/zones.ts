/*
 * Lists the zones with their numbers, status and opening times, beside the common values read for
 * the given moment. A zone's number is its position counted from 1, so another zone goes at the
 * end; put in between, it would renumber those after it.
 */
import { MODULE_KERNEL_NUMBER, SERVER_STATUS_NEW } from '../../src/proto';
import { DAY } from '../store/clock';
import { common, commonAt } from './common';
import { keyed, part } from './part';

/** Zones in the order in which they opened, with the days before the newest one. */
const zones: readonly { name: string; before: number }[] = [
  { name: '折返', before: 240 },
  { name: '渡江', before: 120 },
  { name: '补影', before: 45 },
  { name: '听海', before: 10 },
  { name: '点灯', before: 0 },
];

/** For activities that run everywhere. */
export const everywhere: Readonly<Record<number, number>> = Object.fromEntries(zones.map((_, i) => [i + 1, 1]));
export const zoneIds: readonly number[] = zones.map((_, i) => i + 1);

export default part(MODULE_KERNEL_NUMBER, (now, newest) => ({
  mzonecommcf: Object.fromEntries(Object.keys(common).map((key) => [key, commonAt(key, now)])),
  mserverinfo: keyed(
    zones.map(({ name, before }, i) => {
      // With before at 10, a zone opened ten days ahead of newest, and its ishowtime lies one day
      // earlier still.
      const opened = newest - before * DAY;
      return {
        iserverid: i + 1,
        sname: name,
        shstatus: i === zones.length - 1 ? SERVER_STATUS_NEW : 0,
        imaxopenuser: 5000,
        shsort: i + 1,
        iopentime: opened,
        shvisible: 1,
        ishowtime: opened - DAY,
      };
    }),
    (zone) => zone.iserverid,
  ),
}));
