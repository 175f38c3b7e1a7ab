/*
 * Builds the table for a game of big or small: name plates, three lamps per player, a cup over a
 * die, two buttons and two hidden result boards. The upper part holds the shared pictures and
 * small builders; the default export calls them once per player or per result and hands the parts
 * to fightplotscene. The cup moves through the shake clip, which a ClipPlayer on the table holds.
 */
import { nameBoard, signMedal, titleBoard } from '../../src/art/kit';
import { diceCup, dieFace } from '../../src/art/map/dice';
import { battlefield, fieldOfChapter } from '../../src/art/scenery';
import { fightplotscene } from '../../src/campaign/level/fightplotscene';
import { type Clip, ClipPlayer } from '../../src/engine';
import { button, group, image, label, row, sceneRoot } from '../../src/kit';
import { scenerybehind } from '../../src/shell/backdrop';

/**
 * The x and angle tracks spread eight keys 0.17 seconds apart, so they end at 7 * 0.17 = 1.19, and
 * the y track at 1.3, both within the 1.4 seconds. Each track begins and ends at 0, which leaves
 * the cup where it stood.
 */
const shake: Clip = {
  name: 'shake',
  seconds: 1.4,
  tracks: [
    {
      path: 'cup',
      property: 'x',
      keys: [0, -34, 36, -38, 34, -28, 18, 0].map((x, i) => [i * 0.17, x, 'inout'] as const),
    },
    {
      path: 'cup',
      property: 'angle',
      keys: [0, 9, -10, 11, -9, 7, -4, 0].map((angle, i) => [i * 0.17, angle, 'inout'] as const),
    },
    {
      path: 'cup',
      property: 'y',
      keys: [
        [0, 0, 'out'],
        [0.2, 30, 'inout'],
        [1.1, 26, 'in'],
        [1.3, 0],
      ],
    },
  ],
};
const [iconright, iconwrong, icondark] = [
  signMedal('check', 40, 'jade'),
  signMedal('minus', 40, 'red'),
  signMedal('minus', 40, 'wood'),
];
/**
 * Each call makes new images, since a node can hang under one parent only; the picture is shared.
 */
const lamps = () => [0, 1, 2].map(() => image(icondark, { width: 40, height: 40 }));

const name = (x: number) => {
  const text = label({ name: 'lblName', type: 'board', size: 22, width: 170 });
  return { text, node: group({ x, y: 282 }, image(nameBoard(200, 46), { width: 200, height: 46 }), text) };
};
const result = (text: string, colour: string) =>
  group(
    { name: 'board', y: 150, active: false },
    image(titleBoard(340, 84), { width: 340, height: 84 }),
    label({ type: 'title', text, size: 40, color: colour, y: 4 }),
  );

/** A table under the sand, a cup, three dice and somebody without a name. */
export default () => {
  const [mine, theirs] = [name(-430), name(430)];
  const [mytipsyicon, npctipsyicon] = [lamps(), lamps()];
  const petnode = group({ name: 'petnode', x: 400, y: -210 });
  Object.assign(petnode, { scaleX: -1.2, scaleY: 1.2 });
  const table = group({ name: 'dice', y: -60 }, image(dieFace(6), { y: -20, width: 50, height: 50, active: false }));
  table.addChild(group({ name: 'cup' }, image(diceCup())));
  // The player sits on the table because the clip's path names its child 'cup'; rename that child
  // and the tracks find nothing to move.
  const diceaninode = table.addComponent(ClipPlayer);
  diceaninode.clips = [shake];
  const bigbtn = button('bignode', { text: '大', kind: 'red', x: -110, y: -230, width: 160, height: 66, size: 32 });
  const smallbtn = button('smallnode', { text: '小', kind: 'jade', x: 110, y: -230, width: 160, height: 66, size: 32 });
  const winBoardBG = result('这局你赢', '#FFE08A');
  const failBoardBG = result('这局他赢', '#F3E6C8');
  const uinode = group(
    { name: 'uinode' },
    petnode,
    table,
    mine.node,
    theirs.node,
    row({ x: -430, y: 232, height: 44, spaceX: 8 }, ...mytipsyicon),
    row({ x: 430, y: 232, height: 44, spaceX: 8 }, ...npctipsyicon),
    bigbtn,
    smallbtn,
    winBoardBG,
    failBoardBG,
  );
  return sceneRoot(scenerybehind(battlefield(fieldOfChapter(6))), uinode).with(fightplotscene, {
    mylblname: mine.text,
    npclblname: theirs.text,
    petnode,
    diceaninode,
    bigbtn,
    smallbtn,
    mytipsyicon,
    npctipsyicon,
    tipsy: { iconright, iconwrong },
    uinode,
    winBoardBG,
    failBoardBG,
  });
};
