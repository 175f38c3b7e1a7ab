/*
 * Builds a room with a remedy note on the left, five suspects in a row and a pot on the right. The
 * group for confirming a suspect and the group for choosing herbs take up the same lower part of
 * the stage, so each is kept under one node that can be shown or hidden as a whole. The pot and
 * every suspect's arrow have clip players of their own, with paths that start at the node carrying
 * the player. The parts of the suspects are handed over as parallel lists, in which one index
 * means one suspect.
 */
import { puff, spark } from '../../../src/art/effect/pieces';
import { herbMat, remedyHall, remedyNote, remedyPot, suspectArrow, suspectNiche } from '../../../src/art/games/remedy';
import { bubblePicture, dividerPicture } from '../../../src/art/kit';
import { pvelinehead } from '../../../src/battle/lineup/pvelinehead';
import { playhouse } from '../../../src/campaign/games/playhouse';
import { pveeventpanel3 } from '../../../src/campaign/games/pveeventpanel3';
import { shower } from '../../../src/campaign/games/shower';
import { itemCell } from '../../../src/common/cells';
import { type Clip, ClipPlayer } from '../../../src/engine';
import { add, button, group, image, label, row } from '../../../src/kit';
import buildHead from './pvelinehead';

const NOTE = { x: -338, y: -4, width: 278, height: 412 };
/** The suspects stand in a row in the right part of the stage. */
const MIDDLE = 146;
/**
 * Gives the x values -110, 18, 146, 274 and 402. Their number also decides how many suspects are
 * built.
 */
const PLACES = [-2, -1, 0, 1, 2].map((i) => MIDDLE + i * 128);
const POT = { x: 392, y: -124 };

/**
 * The arrow rises by 9 and comes back to 0, so the loop starts again without a jump.
 */
const point: Clip = {
  name: 'point',
  seconds: 1,
  loop: true,
  tracks: [
    {
      path: 'arrow',
      property: 'y',
      keys: [
        [0, 0, 'inout'],
        [0.5, 9, 'inout'],
        [1, 0],
      ],
    },
  ],
};
/**
 * The breathing is slight, 1.5 percent of the height. The single angle key sets the pot upright
 * again if `boil` was cut short while it was tilted.
 */
const simmer: Clip = {
  name: 'simmer',
  seconds: 1.8,
  loop: true,
  tracks: [
    {
      path: 'body',
      property: 'scaleY',
      keys: [
        [0, 1, 'inout'],
        [0.9, 1.015, 'inout'],
        [1.8, 1],
      ],
    },
    { path: 'body', property: 'angle', keys: [[0, 0]] },
  ],
};
/**
 * Nine angles at steps of 0.13 end at 8 * 0.13 = 1.04 seconds. Angle and height both finish at
 * their rest values, so `simmer` can take over smoothly. `as const` keeps each key a tuple instead
 * of a loose array.
 */
const boil: Clip = {
  name: 'boil',
  seconds: 1.2,
  tracks: [
    {
      path: 'body',
      property: 'angle',
      keys: [0, -5, 6, -7, 7, -6, 4, -2, 0].map((angle, i) => [i * 0.13, angle, 'inout'] as const),
    },
    {
      path: 'body',
      property: 'scaleY',
      keys: [
        [0, 1, 'out'],
        [0.2, 0.86, 'backout'],
        [0.5, 1.1, 'inout'],
        [1, 1],
      ],
    },
  ],
};

export default () => {
  const eventcontent = label({ name: 'eventcontent', size: 18, y: 118, width: 226, height: 128, lines: 5, align: 'left' });
  const item3 = [0, 1, 2].map(() => itemCell({ size: 66 }));
  const buypic = image(null, { name: 'buypic', width: 34, height: 34 });
  const buylabel = label({ name: 'buylabel', type: 'number', size: 21 });
  const note = add(
    image(remedyNote(NOTE.width, NOTE.height), { name: 'note', ...NOTE }),
    eventcontent,
    image(dividerPicture(200), { y: 40 }),
    label({ name: 'titlelbl', type: 'heading', size: 19, tip: 'awardpreview', y: 18 }),
    row({ name: 'layout3', y: -34, gap: 8, height: 70 }, ...item3),
    row({ name: 'price', y: -98, gap: 6, height: 36 }, buypic, buylabel),
    button('onekeybtn', { kind: 'gold', tip: 'onekeypoison', y: -150, width: 210, height: 58, size: 23 }),
  );

  // Keeps the parts of one suspect together, so that the lists taken from here further down stay
  // in the same order.
  const suspects = PLACES.map((x) => {
    const head = buildHead().getComponent(pvelinehead)!;
    head.node.setPosition(0, 18);
    const name = label({ name: 'npcname', type: 'scenery', size: 19, y: -52, width: 108 });
    // The group holds the place at y 92 and the picture inside it bobs. With the player on the
    // picture itself, the path `arrow` would find nothing.
    const arrow = group({ name: 'jiangtounode', y: 92 }, image(suspectArrow(), { name: 'arrow' })).addComponent(ClipPlayer);
    arrow.clips = [point];
    const node = group({ name: 'petnode', x, y: 104 }, image(suspectNiche(), { name: 'niche' }), head.node, name, arrow);
    return { node, head, name, arrow };
  });

  const dialogboxnode = image(bubblePicture('left', 620, 84), {
    name: 'dialogboxnode',
    x: MIDDLE,
    y: -14,
    width: 620,
    height: 84,
  }).node;
  // Turns the bubble to face the other way. The text is a sibling and not a child, as it would
  // otherwise be mirrored too.
  dialogboxnode.scaleX = -1;
  const dialoglbl = label({ name: 'dialoglbl', size: 20, x: MIDDLE, y: -6, width: 560, height: 56, lines: 2 });

  const lblHint = label({ name: 'lblHint', type: 'scenery', size: 22, x: 30, y: -92, width: 420 });
  const petoknode = group(
    { name: 'petoknode' },
    lblHint,
    button('petokbtn', { tip: 'confirmtarget', x: 30, y: -152, width: 230, height: 64, size: 26 }),
  );

  // Makes three cells for main materials and two for accessories. The spread is needed because
  // `map` skips the holes of `Array(count)`; spreading fills them with undefined, and a cell is
  // made for each.
  const [item1, item2] = [3, 2].map((count) => [...Array(count)].map(() => itemCell({ size: 80, tells: false })));
  // The row gets the bare name and the group around it the name with `mat` added. Three cells of
  // 80 with gaps of 8 take 256 of the 292 wide mat, two take 168 of 200. The mats reach from -188
  // to 104 and from 108 to 308, so they nearly touch.
  const mat = (name: string, tip: string, x: number, width: number, cells: typeof item1) =>
    group(
      { name: `${name}mat`, x, y: -140 },
      image(herbMat(width, 158), { width, height: 158 }),
      label({ type: 'heading', size: 18, tip, y: 58 }),
      row({ name, y: 0, gap: 8, height: 84 }, ...cells),
    );
  const itemnode = group(
    { name: 'itemnode' },
    mat('layout1', 'selectionmainmaterials', -42, 292, item1),
    mat('layout2', 'selectionaccessorymaterials', 208, 200, item2),
    button('makebtn', { tip: 'eventname5', x: POT.x, y: -192, width: 150, height: 52, size: 24 }),
  );

  const steam = shower(
    puff('paper', 70),
    {
      rate: 3,
      life: [1.4, 2.4],
      speed: [26, 46],
      direction: [75, 105],
      scale: [0.3, 0.6],
      endScale: 2.2,
      spin: [-12, 12],
      area: [40, 4],
    },
    { y: 56, opacity: 130 },
  );
  // Steam has no `seconds` and is started right here, whereas sparks and smoke are short bursts
  // handed to the component.
  steam.playing = true;
  const sparks = shower(
    spark('wood', 44),
    {
      rate: 90,
      seconds: 0.7,
      life: [0.8, 1.6],
      speed: [140, 380],
      direction: [50, 130],
      scale: [0.5, 1.2],
      gravity: [0, -320],
      additive: true,
    },
    { y: 60 },
  );
  const smoke = shower(
    puff('ink', 90),
    {
      rate: 26,
      seconds: 0.6,
      life: [1, 2],
      speed: [60, 170],
      direction: [45, 135],
      scale: [0.4, 0.9],
      endScale: 2.4,
      spin: [-30, 30],
      area: [50, 6],
    },
    { y: 60 },
  );
  // Anchored at the foot, so that squashing and tilting leave the pot standing on its base.
  const body = image(remedyPot(), { name: 'body', anchor: [0.5, 0], y: -85 });
  // Steam comes before the body and rises behind it; sparks and smoke come after and burst in
  // front.
  const pot = group({ name: 'pot', ...POT }, steam, body, sparks, smoke).addComponent(ClipPlayer);
  pot.clips = [simmer, boil];

  return playhouse(
    'pveeventpanel3',
    { title: 'eventname5', stage: [image(remedyHall(), { name: 'backdrop' })] },
    note,
    ...suspects.map(({ node }) => node),
    pot,
    petoknode,
    itemnode,
    dialogboxnode,
    dialoglbl,
  ).with(pveeventpanel3, {
    dialoglbl,
    eventcontent,
    item1,
    item2,
    item3,
    npc: suspects.map(({ head }) => head),
    npcname: suspects.map(({ name }) => name),
    jiangtounode: suspects.map(({ arrow }) => arrow),
    lblHint,
    petoknode,
    itemnode,
    dialogboxnode,
    buypic,
    buylabel,
    pot,
    sparks,
    smoke,
  });
};
