/*
 * Lays out the battlefield's main view: the ranking on a sheet at the right, and at the left the
 * guard under the moon, with the player's board, the buttons to set the defence and to fight, and
 * the ways to other places. Three components share the root node. One gets the player's figure,
 * head and numbers, one tilts the scenery, and the scene component holds both of them along with
 * the ranking and the remaining time.
 */
import { emblem } from '../../src/art/emblem';
import { currencyBar, panelPicture, signMedal } from '../../src/art/kit';
import { lacquerBoard } from '../../src/art/limelight';
import { sceneryFor } from '../../src/art/scenery';
import { playerHead } from '../../src/common/cells';
import { characterfullbody } from '../../src/common/characterfullbody';
import { battlefieldcard } from '../../src/contests/battlefield/battlefieldcard';
import { darknightbattlefieldscene } from '../../src/contests/battlefield/darknightbattlefieldscene';
import { getTips } from '../../src/data/configdata';
import { getItemSpriteFrame } from '../../src/data/datamanager';
import { stage } from '../../src/engine';
import {
  atFoot,
  button,
  column,
  group,
  image,
  label,
  left,
  listView,
  pictureButton,
  pin,
  sceneRoot,
  titleSign,
  wayBack,
} from '../../src/kit';
import { ITEMID_CAVE_SPRING_PK } from '../../src/proto';
import { scenerybehind } from '../../src/shell/backdrop';
import { devicemotion } from '../../src/shell/widgets/devicemotion';
import buildRow, { ROW } from '../prefabs/darknightbattlefield/darknightbattlefieldrankitem';
import { medal } from '../prefabs/mainscene/medal';

/** Where the moon stands, and below it whoever guards the player's lamp. */
const MOON_X = -196;
const BOARD = { width: 508, height: 104 };
/**
 * Wider than a row by 54, while the list inside takes only 4 more than a row, so 25 of paper stays
 * free on each side.
 */
const SHEET = { width: ROW.width + 54, height: 560, x: 326, y: -6 };

/** The ways from here, beside the moon. */
const ways = [
  ['btnAward', 'awardtitle', 'chest'],
  ['btnRecord', 'record', 'scroll'],
  ['btnExchangeMarket', 'exchangemarket', 'shop'],
  ['btnwartemple', 'wartemple', 'candle'],
] as const;

/** Head, place, points, power and tickets of the player. */
function playerBoard() {
  const caption = (tip: string, x: number, y: number) =>
    label({ ...left, type: 'heading', size: 21, color: '#E0B878', text: getTips(tip) + getTips('colon'), x, y });
  // Shows a dash until a real value is written. The width is the room up to the next thing on the
  // board.
  const value = (name: string, x: number, y: number, width: number) =>
    label({ ...left, name, type: 'number', size: 24, color: '#FFF0CC', x, y, width, text: '-' });
  // The keys are spread into battlefieldcard's properties further down, so they must match the
  // names it expects as well as the names of the nodes.
  const labels = {
    lblMyRank: value('lblMyRank', -78, 20, 96),
    lblMyScore: value('lblMyScore', -78, -20, 96),
    lblPower: value('lblPower', 64, 20, 160),
    lblTempleItemAmount: value('lblTempleItemAmount', 64, -20, 70),
  };
  const head = playerHead({ name: 'headpos', x: -202, size: 76 });
  // Two rows at 20 and -20, each with a caption or picture followed by its value. The last value
  // is kept to 70 so that the plus button at 164 has room.
  const node = group(
    { name: 'playerboard', x: MOON_X, y: -216, ...BOARD },
    image(lacquerBoard(BOARD.width, BOARD.height)),
    head,
    caption('ranking', -154, 20),
    caption('score', -154, -20),
    image(emblem('sword_0'), { x: 40, y: 20, width: 32, height: 32 }),
    image(getItemSpriteFrame(ITEMID_CAVE_SPRING_PK), { x: 40, y: -20, width: 36, height: 36 }),
    ...Object.values(labels),
    pictureButton('btnAdd', signMedal('plus', 44, 'gold'), { x: 164, y: -20 }),
  );
  return { node, head, labels };
}

export default () => {
  const list = listView({
    name: 'scrollViewRank',
    width: ROW.width + 4,
    height: 480,
    y: -18,
    cell: buildRow,
    spaceY: 4,
    paddingY: 2,
  });
  // Lies over the list and starts hidden; the scene component gets its node to show it when there
  // are no rows.
  const nobody = label({ name: 'lblNoRankData', type: 'note', size: 22, tip: 'notdatainsideboard', width: 400, active: false });
  const sheet = group(
    { name: 'ranking', ...SHEET },
    image(panelPicture(SHEET.width, SHEET.height), { width: SHEET.width, height: SHEET.height }),
    label({ type: 'heading', size: 26, color: '#8A2E26', tip: 'ranktitle', y: 244 }),
    list,
    nobody,
  );

  const lblRemainTime = label({
    name: 'lblRemainTime',
    type: 'number',
    size: 22,
    color: '#FFF0CC',
    text: '剩余时间：00:00:00',
    width: 320,
  });
  const lblTips = label({
    name: 'lblTips',
    text: '挑战：暗夜战场前20名',
    type: 'scenery',
    size: 21,
    color: '#FFD98A',
    width: 420,
    height: 30,
  });
  // The bar is listed before the label and so forms its ground.
  const time = group({ name: 'time', width: 348, height: 40 }, image(currencyBar(348, 40)), lblRemainTime);
  const heading = column(
    { name: 'heading', x: MOON_X, gap: 4 },
    titleSign(getTips('darknightbattlefield'), { scale: 0.86 }),
    time,
    lblTips,
  );
  pin(heading, { top: 4 });

  const { node: board, head, labels } = playerBoard();
  // The feet stand at -152, just above the player's board, whose top edge is at -216 + 104 / 2 =
  // -164. On a small stage the figure shrinks to keep clear of the heading.
  const figure = group({ name: 'guard', x: MOON_X, y: -152, scale: stage.isSmall ? 0.74 : 0.8 })
    .with(characterfullbody)
    .getComponent(characterfullbody)!;
  const lblItemCost = label({ name: 'lblItemCost', type: 'number', size: 24, color: '#FFF0CC', outline: true, x: 20, width: 40 });
  const defence = button('btnDefFormation', {
    kind: 'wood',
    tip: 'defensiveformation',
    width: 196,
    height: 64,
    size: 25,
    x: MOON_X - 164,
    y: -308,
  });
  const battle = button('btnBattle', { tip: 'fighting', width: 230, height: 72, size: 30, x: MOON_X + 70, y: -308 });
  // Not part of the battle button but beside it: the button ends at -196 + 70 + 115 = -11, and the
  // picture begins at -196 + 222 - 16 - 22 = -12. The number follows to its right.
  const cost = group(
    { name: 'cost', x: MOON_X + 222, y: -308 },
    image(getItemSpriteFrame(ITEMID_CAVE_SPRING_PK), { x: -16, width: 44, height: 44 }),
    lblItemCost,
  );
  const medals = column(
    { name: 'ways', x: -560, y: 4, gap: 30 },
    ...ways.map(([name, tip, picture]) => medal(name, { pictures: [emblem(picture)], tip, side: 66, size: 20 })),
  );

  const back = wayBack('btnClose');
  const help = pictureButton('btnHelp', signMedal('help', 58)).node;
  pin(help, { left: 88, top: 13 });
  const scenery = scenerybehind(sceneryFor('DarkNightBattleFieldScene'));
  // atFoot is used twice because the two groups lie in different layers: the figure behind the
  // sheet and the heading, the board and the buttons before them.
  const canvas = sceneRoot(scenery, atFoot(figure), sheet, heading, medals, atFoot(board, defence, battle, cost), back, help);
  const card = { itemHeadImage: head, figure, lblTips, lblItemCost, ...labels };
  // The order matters: the last call looks up battlefieldcard and devicemotion on the canvas, and
  // its arguments are evaluated only after the first two calls have added them. Put first, it
  // would hand over nothing.
  return canvas
    .with(battlefieldcard, card)
    .with(devicemotion, { target: scenery, othernode: [] })
    .with(darknightbattlefieldscene, {
      ...{ lblRemainTime, listViewRank: list, nobody: nobody.node },
      card: canvas.getComponent(battlefieldcard)!,
      tilting: canvas.getComponent(devicemotion)!,
    });
};
