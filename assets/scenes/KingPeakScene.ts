import { emblem } from '../../src/art/emblem';
import { CRAG, crag, STANDARD } from '../../src/art/kingspeak';
import { closeMedal, panelPicture, signMedal } from '../../src/art/kit';
import { lacquerBoard } from '../../src/art/limelight';
import { sceneryFor } from '../../src/art/scenery';
import { awardrow } from '../../src/career/awardrow';
import { kingpeakscene } from '../../src/contests/kingspeak/kingpeakscene';
import { add, button, column, group, image, label, listView, pictureButton, redDot, titleSign, valueBar } from '../../src/kit';
import { scenerybehind } from '../../src/shell/backdrop';
import buildFlag from '../prefabs/kingspeak/kingpeakflag';
import buildTarget, { LINE } from '../prefabs/kingspeak/kingpeaktargetitem';
import buildTask from '../prefabs/kingspeak/kingpeaktaskitem';

const TASKS = { x: 290, y: -20, width: 560, height: 552 };
const LEFT = -290;
/** On a phone the flags reach up to the edge. */
const FLAG = 0.84;

/** A summit with room for a flag; x and y are where the pole stands. */
function summit(name: string, seed: string, x: number, y: number, mirrored = false) {
  const flag = group({ name, y: (STANDARD.height * FLAG) / 2 - 6, scale: FLAG });
  const rock = image(crag(seed, mirrored), { x: mirrored ? -10 : 10, y: CRAG.tip - CRAG.height / 2 });
  return { flag, node: group({ name: 'summit', x, y }, rock, flag) };
}

export default () => {
  const now = summit('nodeLeftFlag', 'a', -452, 80);
  const next = summit('nodeRightFlag', 'b', -212, 92, true);
  const top = summit('nodeTopFlag', 'c', -330, 92);
  const arrow = image(signMedal('right', 46, 'gold'), { x: -332, y: 186 });
  const nodeFlagTop = group({ name: 'nodeFlagTop' }, top.node);
  const nodeFlagUpgrade = group({ name: 'nodeFlagUpgrade' }, next.node, now.node, arrow);

  const nodeTaskProgress = valueBar('gold', { x: 56, width: 350, height: 22, text: true });
  const targetlistnode = column({ name: 'targetlistnode', width: LINE.width, height: 4 * LINE.height, y: -18 });
  const btnLevelUp = button('btnLvUp', { tip: 'promote__', width: 210, height: 56, size: 25, y: -114 });
  const lvupredpoint = redDot({ x: 102, y: 26 });
  add(btnLevelUp, lvupredpoint);
  const conditions = group(
    { name: 'conditions', x: LEFT, y: -50 },
    image(lacquerBoard(560, 218), { width: 560, height: 218 }),
    group({ y: 74 }, label({ type: 'board', text: '王爵经验', size: 21, x: -182 }), nodeTaskProgress),
    targetlistnode,
    btnLevelUp,
  );

  const nodeGiftList = group({ name: 'nodeGiftList', x: 14, width: 266 }).addComponent(awardrow);
  nodeGiftList.size = 60;
  const btnGetGift = button('btnGetGift', { kind: 'jade', tip: 'othergetlab', width: 118, height: 54, size: 22, x: 206 });
  const lvupgiftredpoint = redDot({ x: 54, y: 22 });
  add(btnGetGift, lvupgiftredpoint);
  const gifts = group(
    { name: 'gifts', x: LEFT, y: -250 },
    image(lacquerBoard(560, 82), { width: 560, height: 82 }),
    label({ type: 'board', text: '升阶\n奖励', size: 21, lines: 2, width: 60, x: -216 }),
    nodeGiftList,
    btnGetGift,
  );

  const giftRedPoint = redDot({ x: 30, y: 30 });
  const nodeDailyGiftItem = group(
    { name: 'nodeDailyGiftItem', width: 84, height: 84 },
    image(emblem('chest_4'), { width: 84, height: 84 }),
    giftRedPoint,
  );
  const btnDailyGift = button('btnDailyGift', { kind: 'jade', tip: 'getlab', width: 96, height: 48, size: 20, y: -92 }).node;
  const caption = label({ type: 'scenery', text: '每日俸禄', size: 19, y: -54 });
  const daily = group({ name: 'daily', x: -54, y: 218 }, nodeDailyGiftItem, caption, btnDailyGift);

  const tasklist = listView({ name: 'tasklistnode', y: -22, width: 520, height: 486, spaceY: 6, cell: buildTask });
  const tasks = group(
    { name: 'tasks', ...TASKS },
    image(panelPicture(TASKS.width, TASKS.height), TASKS.width ? { width: TASKS.width, height: TASKS.height } : {}),
    tasklist,
    titleSign('王者之巅', { y: TASKS.height / 2 }),
    pictureButton('btnHelp', signMedal('help', 46, 'gold'), { x: -TASKS.width / 2 + 12, y: TASKS.height / 2 - 6 }),
    pictureButton('btnClose', closeMedal(52), { x: TASKS.width / 2 - 10, y: TASKS.height / 2 - 6 }),
  );

  return group(
    { name: 'Canvas', width: 1280, height: 720 },
    scenerybehind(sceneryFor('KingPeakScene')),
    nodeFlagUpgrade,
    nodeFlagTop,
    conditions,
    gifts,
    daily,
    tasks,
  ).with(kingpeakscene, {
    tasklist,
    targetlistnode,
    nodeTaskProgress,
    nodeFlagUpgrade,
    nodeFlagTop,
    nodeTopFlag: top.flag,
    nodeLeftFlag: now.flag,
    nodeRightFlag: next.flag,
    nodeGiftList,
    btnLevelUp,
    btnGetGift,
    nodeDailyGiftItem,
    btnDailyGift,
    lvupredpoint,
    lvupgiftredpoint,
    giftRedPoint,
    prfbTargetItem: buildTarget,
    prfbLevelFlag: buildFlag,
  });
};
