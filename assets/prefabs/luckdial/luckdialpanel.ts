/*
 * Builds the screen of the lamp board: prize places around a rectangle, a crown for the main
 * prize, a luck bar with a chest, two draw buttons and a record on either side. The board and the
 * chest come from helpers that return both nodes and components, since the panel's component needs
 * some of each. Everything is laid on the shared stage from back to front. The label for tickets
 * gets its ground afterwards, because the stage makes it without one.
 */
import { digitPicture } from '../../../src/art/digits';
import { emblem } from '../../../src/art/emblem';
import { currencyBar } from '../../../src/art/kit';
import { cityScenery } from '../../../src/art/scenery';
import { lampBoard } from '../../../src/art/wheels';
import { getTips } from '../../../src/data/configdata';
import { Button, ClipPlayer } from '../../../src/engine';
import { add, group, image, label, row, toOwner, valueBar } from '../../../src/kit';
import { dialgamectrl } from '../../../src/offers/wheels/dialgamectrl';
import { luckdialpanel } from '../../../src/offers/wheels/luckdialpanel';
import { splicenumber } from '../../../src/shell/widgets/splicenumber';
import { drawButton } from '../wantedscene/drawbutton';
import buildPrize from './luadialawarditem';
import { recordPaper } from './luckdialrecord';
import { wheelStage } from './stage';

/** From one place to the next, eight of them in a line and four lines. */
const STEP = 88;
/**
 * These two fix the places as well as the size of the painted board, which is 8 * 88 + 38 = 742
 * wide and 4 * 88 + 46 = 398 high.
 */
const [ACROSS, LINES] = [8, 4];
/**
 * Height of the board's centre; the picture and the places both use it and so stay aligned.
 */
const MIDDLE = 44;
const LIGHT = '#FFF0CC';

/** Clockwise around the board; the crown takes the two middle places of the upper line. */
const places: readonly (readonly [column: number, line: number])[] = [
  [3.5, 0],
  ...[5, 6, 7].map((column) => [column, 0] as const),
  ...[1, 2].map((line) => [7, line] as const),
  ...[7, 6, 5, 4, 3, 2, 1, 0].map((column) => [column, 3] as const),
  ...[2, 1].map((line) => [0, line] as const),
  ...[0, 1, 2].map((column) => [column, 0] as const),
];

function board() {
  const rewards = places.map(([column, line], i) =>
    group({
      name: `reward_${i}`,
      x: (column - (ACROSS - 1) / 2) * STEP,
      y: MIDDLE + ((LINES - 1) / 2 - line) * STEP + (i ? 0 : 16),
    }),
  );
  // The crown lies over its neighbours.
  const node = group({ name: 'nodeAwardItems' }, ...rewards.slice(1), rewards[0]);
  // The controller sits on the group of places and gets the builder with which prizes are made.
  // The names carry the running index, although the child order differs from it: reward_0 is the
  // last child.
  const game = Object.assign(node.addComponent(dialgamectrl), { prfbAward: buildPrize });
  const nodeHalfCoin = group({ name: 'nodeHalfCoin' }).addComponent(splicenumber);
  // Digits are pictures here: an object with a getSpriteFrame method stands where the widget
  // expects its set of frames, and draws the digit it is asked for.
  Object.assign(nodeHalfCoin, { gap: 20, spraNum: { getSpriteFrame: (digit: string) => digitPicture(digit, 'red') } });
  // Taken from the first place, so the crown's words and number follow it if the grid is changed.
  // They form a separate group, which the stage puts above the board.
  const { x, y } = rewards[0];
  const crown = group(
    { name: 'crown', x, y },
    row(
      { y: 22, gap: 8 },
      label({ type: 'title', size: 31, text: '大奖', color: '#A8231A' }),
      image(emblem('item_9'), { width: 42, height: 42 }),
    ),
    add(group({ y: -23, scale: 0.84 }), nodeHalfCoin),
  );
  return { game, crown, nodeHalfCoin };
}

function chest(): { node: ReturnType<typeof group>; nodeLuckBox: ClipPlayer } {
  const box = image(emblem('chest'), { name: 'nodeLuckBox', width: 96, height: 96 });
  const nodeLuckBox = box.node.addComponent(ClipPlayer);
  // Pairs of time and angle. The chest rocks with shrinking swings for half a second and then
  // rests upright until 1.6 s, when the loop begins again.
  const hop = [
    [0, 0],
    [0.1, 9],
    [0.2, -9],
    [0.3, 7],
    [0.4, -5],
    [0.5, 0],
    [1.6, 0],
  ] as const;
  nodeLuckBox.clips = [{ name: 'hop', seconds: 1.6, loop: true, tracks: [{ path: '', property: 'angle', keys: hop }] }];
  // The button is the outer node and only the picture inside it rocks, so the area of the button
  // keeps still.
  const node = group({ name: 'btnGetAward', x: 186, y: 38, width: 116, height: 110 }, box);
  node.addComponent(Button).onClick(toOwner).sprite = box;
  return { node, nodeLuckBox };
}

export default () => {
  const { game, crown, nodeHalfCoin } = board();
  const { node: btnGetAward, nodeLuckBox } = chest();
  const lblPoolNum = label({ name: 'lblPoolNum', type: 'number', size: 38, color: LIGHT, outline: true });
  const nodePool = row(
    { name: 'nodePool', x: -46, y: 78, gap: 8, active: false },
    image(emblem('item_9'), { width: 54, height: 54 }),
    lblPoolNum,
  );
  const lblPoolTips = label({ name: 'lblPoolTips', type: 'board', size: 20, color: '#DCE4FF', x: -46, y: 36, width: 320 });
  const progressLuck = valueBar('gold', { name: 'progressLuck', x: -28, y: -8, width: 236, height: 22 });
  // Has the same x and y as the luck bar and is passed to the stage after it, so the number stands
  // on the bar.
  const lblCurLuckValue = label({
    name: 'lblCurLuckValue',
    type: 'number',
    size: 19,
    color: LIGHT,
    outline: true,
    x: -28,
    y: -8,
  });
  const lblRemainTime = label({ name: 'lblRemainTime', type: 'number', size: 20, color: LIGHT, outline: true });
  const nodeRemain = row(
    { name: 'nodeRemain', y: -178, gap: 6 },
    label({ type: 'scenery', size: 20, text: '活动倒计时：' }),
    lblRemainTime,
  );
  const [one, ten] = (
    [
      ['btn_one', 'gold', '点一盏', -140],
      ['btn_ten', 'red', '点十盏', 140],
    ] as const
  ).map(([name, kind, text, x]) => {
    const made = drawButton(name, { kind, text, x, y: -242, width: 230, height: 80 });
    made.iconCost.picture = emblem('67');
    return made;
  });
  one.lblCost.text = '1';
  const width = 196;
  // The papers fit closely beside the board: their inner edge is at 474 - 98 = 376, and half the
  // board is 371. A wider paper or a larger STEP would make them overlap.
  const nodeWinRecord = recordPaper('nodeWinRecord', 'luckdialwinrecord', width, 400, -474, 24);
  const nodeRewardRecord = recordPaper('nodeRewardRecord', 'luckdialrewardrecord', width, 400, 474, 24);
  // The crown must follow the board node, and that in turn the painted board, or the prizes would
  // be covered.
  const { root, nodeItemLabel, nodeHurry } = wheelStage(
    'luckdialpanel',
    getTips('highluckdial'),
    cityScenery(true),
    0.3,
    image(lampBoard(ACROSS * STEP + 38, LINES * STEP + 46), { y: MIDDLE }),
    nodePool,
    lblPoolTips,
    label({ type: 'board', size: 20, text: '手气', x: -180, y: -8 }),
    progressLuck,
    lblCurLuckValue,
    btnGetAward,
    game.node,
    crown,
    nodeRemain,
    one,
    ten,
    nodeWinRecord,
    nodeRewardRecord,
  );
  // The label itself comes without a ground.
  nodeItemLabel.insertChild(image(currencyBar(164, 32), { x: 5 }).node, 0);
  // Here nodeAwardItems is the dialgamectrl component, not the group node that carries the same
  // name.
  return root.with(luckdialpanel, {
    ...{ nodeAwardItems: game, nodeWinRecord, nodeRewardRecord, nodeItemLabel, nodeHurry, nodeHalfCoin, nodeLuckBox, nodeRemain },
    ...{ lblPoolTips, nodePool, lblPoolNum, lblCurLuckValue, progressLuck, lblRemainTime },
    lblTenTimesCost: ten.lblCost,
  });
};
