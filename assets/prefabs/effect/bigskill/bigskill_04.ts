/*
 * Builds the night sky, five singers' places, a ring with a light, and seven shooting stars, all
 * moved by one clip. The places are empty groups; embattlemeteorctrl receives them together with
 * the ring and light nodes. Tracks find nodes by name, so pos1 to pos5 and star0 to star6 must be
 * numbered alike in the clip and in the builder.
 */
import { meteor, ring, spark } from '../../../../src/art/effect/pieces';
import { veil } from '../../../../src/art/fight';
import { embattlemeteorctrl } from '../../../../src/battle/widgets/embattlemeteorctrl';
import { type Clip, ClipPlayer, course } from '../../../../src/engine';
import { EVERYWHERE, group, image } from '../../../../src/kit';
import { simpleani } from '../../../../src/shell/widgets/simpleani';

const SECONDS = 2.2;
/**
 * From here to SECONDS everything still visible fades. The last star is gone before that, at 1.4 +
 * 0.36 = 1.76.
 */
const LEAVE = 1.9;
const FEET = -250;
/** Beauties stand in a row; their figures are 0.8 of the size of their place. */
const [BEAUTIES, GAP, SIZE] = [5, 182, 1.42];
const RING_X = -482;
/** Where each star is when it passes the middle of the sky, and when that is. */
const STARS = [
  [-420, 0.5, 0.8],
  [250, 0.62, 1.1],
  [-90, 0.8, 0.7],
  [520, 0.9, 0.9],
  [60, 1.1, 1.2],
  [-300, 1.24, 0.9],
  [400, 1.4, 1],
] as const;

const falling: Clip = {
  name: 'bigskill_04',
  seconds: SECONDS,
  tracks: [
    course('night', 'opacity', [0, 0], [0.2, 200], [LEAVE, 200], [SECONDS, 0]),
    ...Array.from({ length: BEAUTIES }, (_, i) => {
      // The places rise one after another: the first starts at 0.08 and the fifth at 0.08 + 4 *
      // 0.07 = 0.36, landing at 0.66.
      const start = 0.08 + i * 0.07;
      return [
        course(`pos${i + 1}`, 'y', [start, FEET - 70, 'backout'], [start + 0.3, FEET]),
        course(`pos${i + 1}`, 'opacity', [start, 0], [start + 0.2, 255], [LEAVE, 255], [SECONDS - 0.05, 0]),
      ];
    }).flat(),
    ...['ring', 'light'].map((name) => course(name, 'opacity', [0.3, 0], [0.5, 255], [LEAVE, 255], [SECONDS, 0])),
    course('light', 'scale', [0.3, 1, 'inout'], [1.1, 2.4, 'inout'], [LEAVE, 1.6]),
    ...STARS.flatMap(([x, time], i) => [
      course(`star${i}`, 'x', [time - 0.36, x - 420], [time + 0.36, x + 420]),
      course(`star${i}`, 'y', [time - 0.36, 640], [time + 0.36, -200]),
      course(`star${i}`, 'opacity', [time - 0.36, 0], [time - 0.26, 255], [time + 0.2, 255], [time + 0.36, 0]),
    ]),
  ],
};

/** Five beauties sing under a rain of stars. */
export default () => {
  // Centred on the middle one: with a gap of 182 the places stand at -364, -182, 0, 182 and 364,
  // which leaves RING_X free to their left.
  const posnode = Array.from({ length: BEAUTIES }, (_, i) =>
    group({ name: `pos${i + 1}`, x: (i - (BEAUTIES - 1) / 2) * GAP, y: FEET, scale: SIZE }),
  );
  const nodeHuan = [
    image(ring('dark'), { name: 'ring', x: RING_X, y: FEET, scale: 0.9 }).node,
    image(spark('dark', 44), { name: 'light', x: RING_X, y: FEET + 40 }).node,
  ];
  // The index must follow the order of STARS, since the clip numbers its star tracks from the same
  // table.
  const stars = STARS.map(([, , size], i) => image(meteor('dark'), { name: `star${i}`, scale: size }));
  const night = image(veil('#1B1440'), { name: 'night', ...EVERYWHERE });
  const node = group({ name: 'bigskill_04' }, night, ...stars, ...nodeHuan, ...posnode);
  node.addComponent(ClipPlayer).clips = [falling];
  node.addComponent(simpleani);
  return node.with(embattlemeteorctrl, { posnode, skillnamelab: [], nodeHuan });
};
