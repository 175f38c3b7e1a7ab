/*
 * Builds the tall cell for one beauty's house: the door with its glow and lanterns, her figure on
 * the sill, and below it her name, hints and charm gauge. Parts for different states are all built
 * here, several on the same spot, and `beautyhouseitem` receives them to show what applies.
 * Lanterns and heart move by clips, the rest is still. The places around the door derive from its
 * middle, so the house can be shifted as one.
 */
import {
  butterfly,
  DOORWAY,
  darkHouse,
  doorGlow,
  doorSheet,
  namePlate,
  paperLantern,
  sleepingLamp,
} from '../../../src/art/doors';
import { nameBoard, ribbonPicture } from '../../../src/art/kit';
import { beautyhouseitem } from '../../../src/beauties/own/beautyhouseitem';
import { charmgauge } from '../../../src/beauties/own/charmgauge';
import { type Clip, ClipPlayer } from '../../../src/engine';
import { button, group, image, label, progressBar, touchable } from '../../../src/kit';

const CELL = { width: 316, height: 660 };
/** The house stands so that its doorway has its middle here. */
const DOOR = 35;
/**
 * The lower edge of the doorway, on which the figure and the sleeping lamp stand.
 */
const SILL = DOOR - DOORWAY.height / 2;
const DATES = [-52, 0, 52];
const STAGES = 3;
const HEARTS = 4;
/** Below all that tells of her charm. */
const BOARD = { width: 282, height: 86, y: -215 };

/** The lanterns beside the door sway in the evening wind; unlit ones hang still. */
const sway: Clip = {
  name: 'lantem',
  seconds: 4,
  loop: true,
  tracks: ['left', 'right'].map((path, i) => ({
    path,
    property: 'angle',
    keys: [
      [0, 0, 'inout'],
      [1, i ? -4 : 4, 'inout'],
      [3, i ? 4 : -4, 'inout'],
      [4, 0],
    ],
  })),
};
/**
 * A single key sets both angles to 0, so lanterns stopped in mid-swing hang straight again.
 */
const still: Clip = {
  name: 'lantem_off',
  seconds: 1,
  tracks: ['left', 'right'].map((path) => ({ path, property: 'angle', keys: [[0, 0]] })),
};
/** The further her charm has come, the livelier her heart beats. */
const beat = (stage: number): Clip => ({
  name: `love_heart_${stage}`,
  seconds: 2.4 - stage * 0.3,
  loop: true,
  tracks: [
    {
      path: '',
      property: 'scale',
      keys: [
        [0, 1, 'inout'],
        [0.2, 1.06 + stage * 0.03, 'inout'],
        [0.5, 1],
      ],
    },
  ],
});

/**
 * Builds the gauge with its heart, bar, value and three butterflies, and returns the component
 * instead of the node. That still lets it go into a group as a part and into the fields of the
 * house.
 */
function charm() {
  const bar = progressBar('red', { width: 200, height: 16, x: 18, y: -212 });
  const value = label({ name: 'lblglamour', type: 'number', size: 21, color: '#FFE08A', x: 58, y: -190 });
  const caption = label({ type: 'board', tip: 'glamourvalue', size: 20, x: -24, y: -190 });
  const heart = image(null, { name: 'love_heart', x: -112, y: -202 });
  // Stages 1 to 4 beat once in 2.1, 1.8, 1.5 and 1.2 seconds and swell to 1.09, 1.12, 1.15 and
  // 1.18. The player sits on the heart itself, which is why the clip's path is empty.
  heart.node.addComponent(ClipPlayer).clips = Array.from({ length: HEARTS }, (_, i) => beat(i + 1));
  // They get the bar's height but no x, so all start in the middle until they are spread along the
  // bar.
  const nodeButterfly = Array.from({ length: STAGES }, () =>
    group(
      { name: 'butterfly', y: -212 },
      image(butterfly(false), { name: 'sprbutterfly', width: 30, height: 27 }),
      label({ name: 'lblnodevalue', type: 'number', color: '#F0D8A8', size: 19, y: -22 }),
    ),
  );
  const board = image(nameBoard(BOARD.width, BOARD.height), BOARD);
  const node = group({ name: 'charmgauge', y: -7 }, board, heart, caption, value, bar, ...nodeButterfly);
  return node.with(charmgauge, { bar, value, heart, nodeButterfly }).getComponent(charmgauge)!;
}

export default () => {
  const sheet = image(doorSheet(false), { name: 'sheet', y: DOOR });
  // Shifts the house by the doorway's offset within the picture: were that 20, the house would
  // stand at 15 and its doorway at 35 again.
  const front = image(darkHouse(), { name: 'front', y: DOOR - DOORWAY.y });
  const lightbg = image(doorGlow(), { name: 'lightbg', y: DOOR, additive: true }).node;
  const sleepinglamp = image(sleepingLamp(), { name: 'sleepinglamp', y: 165 }).node;
  const graynode = group({ name: 'graynode', y: SILL - 6 }, sleepinglamp);
  const beautynode = group({ name: 'beautynode', y: SILL - 6 });
  // The anchor is at the top middle, so a lantern turns about the point it hangs from. The names
  // `left` and `right` are the paths used in both clips.
  const hang = (name: string, x: number) => image(paperLantern(false, true), { name, x, y: 184, anchor: [0.5, 1] });
  const lanterns = [hang('left', -142), hang('right', 142)];
  const lantern = group({ name: 'lantern' }, ...lanterns);
  // The player must sit on the lanterns' parent, from which the clips' paths are followed.
  lantern.addComponent(ClipPlayer).clips = [sway, still];
  const progress = DATES.map((x) => image(paperLantern(false), { name: 'date', x, y: 146 }));
  // Both hints take this style and place, so only one of them can be read at a time.
  const step = { type: 'body', size: 21, y: -127, color: '#7E150E', weight: 700 } as const;
  const tipslab = label({ ...step, name: 'tipslab', text: '她在等你赴约' });
  const tipslab2 = label({ ...step, name: 'tipslab2', tip: 'dontknowbeauty', color: '#E4DCE0' });
  const nameicon = image(namePlate(false), { name: 'nameicon', y: -160 });
  const lblName = label({ name: 'lblName', type: 'heading', size: 25, y: -159, width: 112 });
  const nextTips = label({ name: 'nextTips', type: 'scenery', size: 22, y: -216, width: 280, lines: 2 });
  const activetips = group(
    { name: 'activetips', y: 216 },
    image(ribbonPicture(236, 36)),
    label({ type: 'board', tip: 'activebeautytips', size: 21, width: 214 }),
  );
  const way = { type: 'scenery', size: 22, width: 290 } as const;
  const togettips1 = label({ ...way, name: 'togettips1', y: 14 });
  const togettips2 = label({ ...way, name: 'togettips2', y: -16 });
  const togetnode = group({ name: 'togetnode', y: -278 }, togettips1, togettips2);
  const gauge = charm();
  const give = { kind: 'jade', width: 166, height: 56, size: 25, y: -289, tip: 'giftgive' } as const;
  const btngive = button('btngive', give).node;
  const nodeGive = group({ name: 'nodeGive' }, gauge, btngive);
  const house = group({ name: 'house', y: DOOR, width: 280, height: 400 });
  // The component is sought on the parent when touched, so `house` must stay a direct child of the
  // cell. By then `with` has attached it.
  touchable(house, ({ target }) => target.parent!.getComponent(beautyhouseitem)!.onClickEvent());
  // The gauge and the give button hang together in `nodeGive`, so hiding that one node takes away
  // both.
  return group(
    { name: 'beautyhouseitem', ...CELL },
    sheet,
    front,
    lightbg,
    graynode,
    beautynode,
    lantern,
    ...progress,
    activetips,
    tipslab,
    tipslab2,
    nameicon,
    lblName,
    nextTips,
    togetnode,
    house,
    nodeGive,
  ).with(beautyhouseitem, {
    front,
    sheet,
    nameicon,
    lblName,
    nextTips,
    tipslab,
    tipslab2,
    progress,
    lightbg,
    lantern,
    lanterns,
    beautynode,
    graynode,
    sleepinglamp,
    activetips,
    togetnode,
    togettips1,
    togettips2,
    nodeGive,
    btngive,
    gauge,
  });
};
