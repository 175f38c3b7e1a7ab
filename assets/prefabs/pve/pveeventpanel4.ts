/*
 * Builds a dice table with a field for a high sum and one for a low sum, a cup with three dice,
 * and a board for each outcome. One clip on the dice group handles the rattle, moving the cup and
 * the dice as two separate children. The outcome boards start hidden in the same place, and the
 * component receives them with the fields, the counter and the cup's player.
 */
import { betCounter, betField, gambleRoom, gambleTable } from '../../../src/art/games/gamble';
import { bubblePicture, titleBoard } from '../../../src/art/kit';
import { diceCup, dieFace } from '../../../src/art/map/dice';
import { playhouse } from '../../../src/campaign/games/playhouse';
import { pveeventpanel4 } from '../../../src/campaign/games/pveeventpanel4';
import { characterfullbody } from '../../../src/common/characterfullbody';
import { itemlabel } from '../../../src/common/itemlabel';
import { type Clip, ClipPlayer } from '../../../src/engine';
import { group, image, label, pictureButton, put } from '../../../src/kit';
import { resourceLabel } from '../common/itemlabel';

/**
 * Holds the place of the right field; the left one uses the same numbers with x negated, so the
 * two stay symmetrical.
 */
const FIELD = { x: 318, y: -128 };
const RED = ['#F07A54', '#B8301E', '#6E1410'] as const;
const JADE = ['#8AD0AC', '#2F7A8A', '#143A5A'] as const;

/**
 * Spreads values evenly over time: the value at index i gets the key time i * step. Ten values at
 * 0.16 end at 1.44, and the last two zeros fall at 1.28 and 1.44, so the cup is already centred
 * and upright when it comes down at 1.42.
 */
const swing = (values: readonly number[], step: number) => values.map((value, i) => [i * step, value, 'inout'] as const);
/** The cup is lifted over the dice, rattled and set down. */
const shake: Clip = {
  name: 'shake',
  seconds: 1.7,
  tracks: [
    { path: 'cup', property: 'x', keys: swing([0, -30, 34, -38, 40, -36, 30, -20, 0, 0], 0.16) },
    { path: 'cup', property: 'angle', keys: swing([0, 9, -11, 13, -13, 11, -9, 5, 0, 0], 0.16) },
    {
      path: 'cup',
      property: 'y',
      keys: [
        [0, 0, 'out'],
        [0.2, 44, 'inout'],
        [1.25, 38, 'in'],
        [1.42, 0, 'out'],
        [1.5, 7, 'in'],
        [1.58, 0],
      ],
    },
    {
      path: 'dice',
      property: 'scale',
      keys: [
        [0, 1, 'in'],
        [0.18, 0],
      ],
    },
  ],
};

/**
 * Starts inactive. Both boards sit at y 96, so showing one means hiding the other.
 */
const result = (name: string, text: string, color: string) =>
  group(
    { name, y: 96, active: false },
    image(titleBoard(340, 84), { width: 340, height: 84 }),
    label({ type: 'title', text, size: 40, color, y: 4 }),
  );

export default () => {
  const petnode = group({ name: 'petnode', y: -172, scale: 1.06 }).with(characterfullbody);
  // Sets the dice at x -46, 0 and 46 with angles -16, -2 and 12, and the middle one 12 lower, so
  // that they look thrown and not lined up.
  const dice = [6, 1, 4].map((points, i) =>
    image(dieFace(points), { x: (i - 1) * 46, y: -58 + (i === 1 ? -12 : 0), width: 42, height: 42, angle: i * 14 - 16 }),
  );
  // The dice come before the cup and are covered by it. Both are plain groups at 0, so the clip
  // can move them by offsets while the pictures inside keep their own places.
  const diceaninode = group(
    { name: 'diceaninode', y: -98 },
    group({ name: 'dice' }, ...dice),
    group({ name: 'cup' }, image(diceCup(), { width: 122, height: 138 })),
  ).addComponent(ClipPlayer);
  diceaninode.clips = [shake];
  // The two ranges leave out 3 and 18, sums that three dice give only as triples.
  const sum = (text: string) => label({ type: 'number', size: 21, text, color: '#FFE6A8', y: -47 });
  const bigbtn = pictureButton('bignode', betField('大', RED), { x: -FIELD.x, y: FIELD.y }, sum('11 – 17'));
  const smallbtn = pictureButton('smallnode', betField('小', JADE), { x: FIELD.x, y: FIELD.y }, sum('4 – 10'));
  const counter = image(betCounter(), { name: 'counter' }).node;
  const tipsnode = group(
    { name: 'tipsnode', x: 316, y: 128 },
    image(bubblePicture('left', 270, 84), { width: 270, height: 84 }),
    label({ name: 'tipslbl', size: 21, tip: 'bettips', y: 8, width: 236 }),
  );
  const winBoardBG = result('winBoardBG', '这局你赢', '#FFE08A');
  const failBoardBG = result('failBoardBG', '这局他赢', '#F3E6C8');
  const costnode = put(resourceLabel(150, 32), { x: -378, y: 190 }).getComponent(itemlabel)!;
  // The figure comes before the table and so sits behind it, with the dice on top of both. The
  // counter follows the two fields, to be drawn over the one it lies on.
  return playhouse(
    'pveeventpanel4',
    {
      title: 'eventname4',
      stage: [image(gambleRoom(), { name: 'backdrop' }), petnode, image(gambleTable(), { name: 'table', y: -142 }), diceaninode],
    },
    bigbtn,
    smallbtn,
    counter,
    tipsnode,
    winBoardBG,
    failBoardBG,
    costnode,
  ).with(pveeventpanel4, {
    petnode,
    diceaninode,
    bigbtn,
    smallbtn,
    counter,
    winBoardBG,
    failBoardBG,
    costnode,
    tipsnode,
  });
};
