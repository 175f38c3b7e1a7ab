/*
 * Builds a treasure chest for the travel map, and the chest with two clips that other boxes can
 * reuse with their own pictures. mapChest stacks a halo, a closed and an open picture and gives
 * the player clips that address these by child name. The first clip loops while the chest waits;
 * the second, with _1 after the name, plays once and exchanges the pictures. The default export
 * adds a countdown on a plate and the component that receives it.
 */
import { emblem } from '../../../src/art/emblem';
import { nameBoard } from '../../../src/art/kit';
import { halo } from '../../../src/art/map/travel';
import { pvetraveleventtreasurebox } from '../../../src/campaign/travel/pvetraveleventtreasurebox';
import { type Clip, ClipPlayer, type Node } from '../../../src/engine';
import { group, image, label, type Part, touchable } from '../../../src/kit';

const SIDE = 132;

/** Rocks a little while it waits, and bursts open. */
const clips = (name: string): Clip[] => [
  {
    name,
    seconds: 1.6,
    loop: true,
    tracks: [
      {
        path: 'halo',
        property: 'scale',
        keys: [
          [0, 0.9, 'inout'],
          [0.8, 1.1, 'inout'],
          [1.6, 0.9],
        ],
      },
      {
        path: 'closed',
        property: 'angle',
        keys: [
          [0, 0],
          [1, 0],
          [1.1, 7],
          [1.25, -7],
          [1.4, 4],
          [1.6, 0],
        ],
      },
      { path: 'closed', property: 'opacity', keys: [[0, 255]] },
      { path: 'open', property: 'opacity', keys: [[0, 0]] },
    ],
  },
  {
    name: `${name}_1`,
    seconds: 0.6,
    tracks: [
      {
        path: 'halo',
        property: 'scale',
        keys: [
          [0, 1, 'out'],
          [0.35, 1.9],
        ],
      },
      {
        path: 'closed',
        property: 'opacity',
        keys: [
          [0, 255, 'hold'],
          [0.18, 0],
        ],
      },
      {
        path: 'open',
        property: 'opacity',
        keys: [
          [0, 0, 'hold'],
          [0.18, 255],
        ],
      },
      {
        path: 'open',
        property: 'scale',
        keys: [
          [0.18, 1.35, 'backout'],
          [0.45, 1],
        ],
      },
    ],
  },
];

/** A chest that stands on the map at half this size. */
export function mapChest(name: string, pictures: readonly [closed: string, open: string], ...more: Part[]): Node {
  // Index 0 becomes the closed picture and index 1 the open one, which starts transparent instead
  // of inactive because the clips work on opacity. The names must stay as they are, since the
  // tracks look for them.
  const [closed, open] = pictures.map((picture, i) =>
    image(emblem(picture), { name: i ? 'open' : 'closed', width: SIDE, height: SIDE, opacity: i ? 0 : 255 }),
  );
  // The halo comes first and so lies behind both pictures; the further parts are drawn over them.
  const node = group({ name, width: 150, height: 190 }, image(halo(220), { name: 'halo' }), closed, open, ...more);
  touchable(node);
  // For baoxiang this gives the clips baoxiang and baoxiang_1. In the second, the held keys make
  // both pictures change at 0.18 seconds without a fade, while the open one shrinks from 1.35 to
  // its own size by 0.45. The waiting clip sets both opacities again, so playing it after the
  // burst closes the chest.
  node.addComponent(ClipPlayer).clips = clips(name);
  return node;
}

/** A treasure box, with the time that is left below it. */
export default () => {
  const lblCountDown = label({ name: 'lblCountDown', type: 'number', size: 34, color: '#FFE6A8', y: -82, width: 170 });
  const plate = image(nameBoard(180, 52), { name: 'plate', width: 180, height: 52, y: -82 });
  return mapChest('baoxiang', ['treasure', 'openchest_0'], plate, lblCountDown).with(pvetraveleventtreasurebox, {
    lblCountDown,
  });
};
