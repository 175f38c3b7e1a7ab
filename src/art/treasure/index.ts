import type { Brush, Picture } from '../../engine/picture';
import { EMBLEM_SIZE, emblem } from '../emblem';
import { picture } from '../kit/base';

/** Treasures that are given or sold: heaps of jade and boxes. */

type Place = readonly [name: string, x: number, y: number, size: number, angle?: number];

function lay(brush: Brush, [name, x, y, size, angle = 0]: Place): void {
  brush.save();
  brush.translate(x, y);
  brush.rotate((angle * Math.PI) / 180);
  brush.scale(size / EMBLEM_SIZE, size / EMBLEM_SIZE);
  brush.translate(-EMBLEM_SIZE / 2, -EMBLEM_SIZE / 2);
  emblem(name).paint!(brush);
  brush.restore();
}

const JADE = 'item_9';
const [WIDTH, HEIGHT] = [136, 108];

/** From a single shell to a chest that won't close; back to front. */
const heaps: readonly (readonly Place[])[] = [
  [[JADE, 68, 58, 74]],
  [
    [JADE, 46, 50, 58, -16],
    [JADE, 90, 52, 58, 14],
    [JADE, 68, 72, 62],
  ],
  [
    [JADE, 68, 34, 54],
    [JADE, 36, 54, 56, -20],
    [JADE, 100, 54, 56, 20],
    [JADE, 50, 76, 58, -6],
    [JADE, 88, 77, 58, 8],
  ],
  [
    ['bag_4', 68, 46, 92],
    [JADE, 26, 78, 48, -18],
    [JADE, 110, 78, 48, 18],
    [JADE, 68, 84, 50],
  ],
  [
    ['openchest_1', 68, 50, 100],
    [JADE, 25, 78, 44, -20],
    [JADE, 111, 78, 44, 20],
    [JADE, 50, 84, 40, -8],
    [JADE, 86, 84, 40, 8],
  ],
  [
    [JADE, 28, 40, 40, -24],
    [JADE, 108, 40, 40, 24],
    ['openchest_4', 68, 50, 104],
    [JADE, 24, 72, 42, -20],
    [JADE, 112, 72, 42, 20],
    [JADE, 46, 82, 42, -8],
    [JADE, 90, 82, 42, 8],
    [JADE, 68, 86, 42],
  ],
];

/** What an amount of jade looks like, from 1, the smallest, to 6. */
export const jadeHeap = (size: number): Picture =>
  picture(`jadeheap/${size}`, WIDTH, HEIGHT, (brush) => {
    for (const place of heaps[size - 1] ?? heaps[0]) lay(brush, place);
  });
export const JADE_HEAPS = heaps.length;
