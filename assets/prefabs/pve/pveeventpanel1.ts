/*
 * Lays out a knife-throwing street: a rope holds up a ball of two halves, thrown knives have their
 * places beside the knot, and a rail on the left shows the aim. Two clip players move it, one for
 * the flying knife and one for the load, which either sways or falls. Clips reach their nodes by
 * path from the node that carries the player, so names in the builder and paths in the clips must
 * change together. The flight raises onPlayEnd and the fall raises landed, which lets the panel's
 * component follow each stage.
 */
import { petal, spark } from '../../../src/art/effect/pieces';
import { aimMark, aimRail, BALL, halfBall, knifePicture, knifeStreet, knot, rope } from '../../../src/art/games/knife';
import { medalPicture, nameBoard } from '../../../src/art/kit';
import { halo } from '../../../src/art/map/travel';
import { cameractrl } from '../../../src/battle/widgets/cameractrl';
import { playhouse } from '../../../src/campaign/games/playhouse';
import { BAND, pveeventpanel1 } from '../../../src/campaign/games/pveeventpanel1';
import { shower } from '../../../src/campaign/games/shower';
import { type Clip, ClipPlayer, RichText } from '../../../src/engine';
import { add, figureOf, group, image, label, pictureButton } from '../../../src/kit';

/** Where the rope is made fast, and where the load hangs. */
const POST = { x: 96, rope: 164 };
/**
 * `rope` is the length between the hanging point and the ball, `falls` the distance the load
 * drops. The hanging point thus goes from 166 down to 14, and the top of the ball from 92 to -60.
 */
const LOAD = { x: 262, y: 166, rope: 74, falls: 152 };
/** Neighbours who look on: who, where, and how far from us. */
const CROWD = [
  [20059, -236, -104, 96],
  [20020, -160, -112, 104],
  [20057, -66, -102, 96],
] as const;
/** The way of the aim. */
const RAIL = 370;
/** The panel counts heights of knives from here, so that the middle one meets the knot. */
const AIMED = 60;

/**
 * The blade starts 520 to the left and makes two full turns, from 720 degrees to 0, before it
 * stops at -64 after 0.4 seconds. The thrown knives stand at -62 from the same post, so one can
 * take the blade's place with a shift of just 2. The event comes at 0.42, when the trail has
 * shrunk to nothing and before the clip runs out at 0.46.
 */
const flight: Clip = {
  name: 'fly',
  seconds: 0.46,
  tracks: [
    {
      path: 'blade',
      property: 'x',
      keys: [
        [0, -520, 'out'],
        [0.4, -64],
      ],
    },
    {
      path: 'blade',
      property: 'angle',
      keys: [
        [0, 720],
        [0.4, 0],
      ],
    },
    {
      path: 'trail',
      property: 'scaleX',
      keys: [
        [0, 0.2, 'out'],
        [0.24, 1],
        [0.42, 0],
      ],
    },
  ],
  events: [{ time: 0.42, name: 'onPlayEnd' }],
};

/**
 * Only the angle really moves here. The tracks with a single key hold the rest pose of everything
 * that `fall` changes: height, ropes, halves, light and knot. Both clips therefore drive the same
 * eight properties, and playing this one after a fall hangs the closed ball up again. A property
 * added to `fall` needs a key here too.
 */
const sway: Clip = {
  name: 'sway',
  seconds: 3.4,
  loop: true,
  tracks: [
    {
      path: 'load/hanging',
      property: 'angle',
      keys: [
        [0, -3, 'inout'],
        [1.7, 3, 'inout'],
        [3.4, -3],
      ],
    },
    { path: 'load/hanging', property: 'y', keys: [[0, 0]] },
    { path: 'load/hanging/rope', property: 'scaleY', keys: [[0, 1]] },
    { path: 'load/hanging/left', property: 'angle', keys: [[0, 0]] },
    { path: 'load/hanging/right', property: 'angle', keys: [[0, 0]] },
    { path: 'load/hanging/light', property: 'opacity', keys: [[0, 0]] },
    { path: 'line', property: 'scaleY', keys: [[0, 1]] },
    { path: 'knot', property: 'opacity', keys: [[0, 255]] },
  ],
};
/** The rope whips up, the ball drops, and opens where it lands. */
const fall: Clip = {
  name: 'fall',
  seconds: 1.6,
  tracks: [
    { path: 'load/hanging', property: 'angle', keys: [[0, 0]] },
    {
      path: 'load/hanging',
      property: 'y',
      keys: [
        [0, 0, 'in'],
        [0.44, -LOAD.falls, 'out'],
        [0.6, -LOAD.falls + 26, 'in'],
        [0.76, -LOAD.falls],
      ],
    },
    {
      path: 'load/hanging/rope',
      property: 'scaleY',
      keys: [
        [0, 1],
        [0.4, 0],
      ],
    },
    {
      path: 'load/hanging/left',
      property: 'angle',
      keys: [
        [0, 0],
        [0.44, 0, 'backout'],
        [0.9, 64],
      ],
    },
    {
      path: 'load/hanging/right',
      property: 'angle',
      keys: [
        [0, 0],
        [0.44, 0, 'backout'],
        [0.9, -64],
      ],
    },
    {
      path: 'load/hanging/light',
      property: 'opacity',
      keys: [
        [0, 0],
        [0.44, 0, 'out'],
        [0.6, 255],
        [1.6, 160],
      ],
    },
    {
      path: 'line',
      property: 'scaleY',
      keys: [
        [0, 1, 'out'],
        [0.22, 0],
      ],
    },
    {
      path: 'knot',
      property: 'opacity',
      keys: [
        [0, 255],
        [0.12, 0],
      ],
    },
  ],
  events: [{ time: 0.44, name: 'landed' }],
};

export default () => {
  const half = halfBall();
  // Both halves come from one picture, anchored at its lower right corner. Mirroring the right one
  // makes the two meet at x 0, and since the anchor lies at the foot of the ball, the angles 64
  // and -64 of the fall tip them apart like a hinge.
  const side = (name: string, way: 1 | -1) => {
    const sprite = image(half, { name, anchor: [1, 0], y: -LOAD.rope - BALL });
    sprite.node.scaleX = way;
    return sprite;
  };
  // The light is added before the halves, so it stays behind the closed ball. The rope is drawn 6
  // longer than its measure to run a little way into the ball and leave no gap.
  const hanging = group(
    { name: 'hanging' },
    image(rope(LOAD.rope + 6), { name: 'rope', anchor: [0.5, 1] }),
    image(halo(300), { name: 'light', y: -LOAD.rope - BALL / 2, additive: true }),
    side('left', 1),
    side('right', -1),
  );
  // The petals burst where the ball lands: 166 - 152 - 74 - 40 = -100. They stay outside the
  // hanging group, or they would be carried along by its swing and its fall.
  const petals = shower(
    petal('rose'),
    {
      rate: 120,
      seconds: 0.7,
      life: [1.1, 2],
      speed: [150, 460],
      direction: [35, 145],
      scale: [0.7, 1.3],
      spin: [-240, 240],
      area: [60, 20],
      gravity: [0, -420],
      colors: ['#ffffff', '#ffe08a', '#ffb0a0', '#fff6d0'],
    },
    { x: LOAD.x, y: LOAD.y - LOAD.falls - LOAD.rope - 40 },
  );
  // The line is anchored at its top, so scaling it to 0 pulls it upwards from the knot. Its 164
  // hang from y 166 and end at 2, right by the knot at 0. `load` holds the position and `hanging`
  // inside it starts from 0, which is why the clips can count in offsets.
  const target = group(
    { name: 'target' },
    image(rope(POST.rope), { name: 'line', anchor: [0.5, 1], x: POST.x, y: LOAD.y }),
    image(knot(), { name: 'knot', x: POST.x }),
    group({ name: 'load', x: LOAD.x, y: LOAD.y }, hanging),
  );
  const load = target.addComponent(ClipPlayer);
  load.clips = [sway, fall];

  const crowd = CROWD.map(([id, x, y, tall]) => figureOf(id, { x, y, tall }));
  const thrown = [0, 1, 2].map((i) => image(knifePicture(), { name: `thrown${i}`, x: POST.x - 62 }).node);
  // The trail is anchored at its right end, so it stretches to the left, behind the knife. It
  // comes before the blade to be drawn under it.
  const feidao = group(
    { name: 'feidao', x: POST.x },
    image(spark('steel', 44), { name: 'trail', anchor: [1, 0.5], x: -110, width: 420, height: 18, additive: true }),
    image(knifePicture(), { name: 'blade' }),
  ).addComponent(ClipPlayer);
  feidao.clips = [flight];
  // The order is depth: the knives come after the target and stick out over the rope, and the
  // petals fall in front of everything.
  const scene = group(
    { name: 'street' },
    image(knifeStreet(), { name: 'backdrop' }),
    ...crowd,
    target,
    group({ name: 'knives', y: AIMED }, ...thrown, feidao),
    petals,
  );

  const pointer = image(aimMark(), { name: 'pointer' }).node;
  // The anchor at the foot makes y 0 the lower end of the rail, so heights run from 0 to 370. The
  // zone labels stand 120 apart at 65, 185 and 305, with the middle one exactly at half the rail.
  // The pointer is added last so that no label covers it.
  const exactnode = group({ name: 'exactnode', x: -408, y: -199, width: 58, height: RAIL, anchor: [0.5, 0] });
  const zone = (tip: string, y: number) => label({ type: 'scenery', size: 18, tip, x: 82, y, width: 76 });
  add(
    exactnode,
    image(aimRail(RAIL, BAND), { name: 'rail', y: RAIL / 2 - 2 }),
    label({ type: 'scenery', size: 20, tip: 'accuracy', y: RAIL + 30 }),
    zone('leaningupward', 305),
    zone('leaningmiddle', 185),
    zone('leaningdownward', 65),
    pointer,
  );

  const timelabel = group({ name: 'timelabel' }).addComponent(RichText);
  Object.assign(timelabel, { size: 20, align: 'center', maxWidth: 190 });
  timelabel.node.color = '#FFE6A8';
  // These icons stand at x -296, -238 and -180. There are as many as there are thrown knives in
  // the street, so change both counts together.
  const knife = [0, 1, 2].map(
    (i) => image(knifePicture(), { name: `knife${i}`, x: -296 + i * 58, y: -192, scale: 0.62, angle: 52 }).node,
  );
  return playhouse(
    'pveeventpanel1',
    { title: 'eventname1', stage: [scene] },
    exactnode,
    group({ name: 'clock', x: -252, y: 186 }, image(nameBoard(210, 42), { width: 210, height: 42 }), timelabel),
    ...knife,
    pictureButton(
      'pve_event',
      medalPicture('red', 112),
      { x: 418, y: -160, tireless: true },
      image(knifePicture(), { angle: 40, scale: 0.72 }),
    ),
  ).with(pveeventpanel1, {
    exactnode,
    pointer,
    timelabel,
    knife,
    feidao,
    load,
    petals,
    thrown,
    crowd,
    camera: Object.assign(scene.addComponent(cameractrl), { root: scene }),
  });
};
