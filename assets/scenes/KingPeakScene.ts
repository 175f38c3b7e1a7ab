/*
 * Builds a scene of three parts: flags, conditions and gifts on the left, a mountain with lamps
 * and a goat in the middle, tasks on the right. The default function makes the nodes, puts them
 * under one root and gives kingpeakscene those it works with, such as lamps, lists and red dots.
 * Target lines and flags are not made here: their builders are passed along uncalled, and the
 * flagpoles start as empty groups.
 */
import { emblem } from '../../src/art/emblem';
import { STANDARD } from '../../src/art/kingspeak';
import { burningLamp, GOAT, goat, goatHead, LAMPLIGHT, PEAK_LAMPS, SUMMIT, summit } from '../../src/art/kingspeak/mountain';
import { closeMedal, panelPicture, shade, signMedal } from '../../src/art/kit';
import { lacquerBoard } from '../../src/art/limelight';
import { sceneryFor } from '../../src/art/scenery';
import { awardrow } from '../../src/career/awardrow';
import { kingpeakscene } from '../../src/contests/kingspeak/kingpeakscene';
import {
  add,
  answersAt,
  button,
  column,
  group,
  image,
  label,
  listView,
  pictureButton,
  pin,
  redDot,
  sceneRoot,
  titleSign,
  valueBar,
} from '../../src/kit';
import { scenerybehind } from '../../src/shell/backdrop';
import buildFlag from '../prefabs/kingspeak/kingpeakflag';
import buildTarget, { LINE } from '../prefabs/kingspeak/kingpeaktargetitem';
import buildTask from '../prefabs/kingspeak/kingpeaktaskitem';

/**
 * Both side columns have this width and are pinned 16 from their edges, so a screen 1280 wide
 * leaves 1280 - 2 * (404 + 16) = 440 for the mountain.
 */
const SIDE = 404;
const TASKS = { width: SIDE, height: 552, y: -20 };
/** On a phone the flags reach up to the edge. */
const FLAG = 0.74;

const flagpole = (name: string, x: number) => group({ name, x, scale: FLAG });

/** The summit between the lists: its path, a lamp for each title, and the goat on top. */
function mountain() {
  // Turns a point of the summit's picture, counted from its upper left corner with y downward,
  // into a place counted from the middle with y upward. The point (SUMMIT.width / 2, 74) becomes
  // (0, SUMMIT.height / 2 - 74).
  const at = (x: number, y: number) => ({ x: x - SUMMIT.width / 2, y: SUMMIT.height / 2 - y });
  const lamps = PEAK_LAMPS.map(({ x, y, size }, i) => {
    const foot = at(x, y);
    // Lifts the lamp's middle so that the point 22 above its lower edge stands on the given spot.
    // It is multiplied by size because the picture is scaled too: a height of 100 at size 0.5
    // would give (50 - 22) * 0.5 = 14.
    const up = (LAMPLIGHT.height / 2 - 22) * size;
    // Lamps start hidden and keep the order of PEAK_LAMPS, so index 0 is peaklamp1.
    return image(burningLamp(), { name: `peaklamp${i + 1}`, x: foot.x, y: foot.y + up, scale: size, active: false }).node;
  });
  const head = image(goatHead(), { name: 'goathead', x: GOAT.width / 2 - GOAT.neck.x, y: GOAT.height / 2 - GOAT.neck.y }).node;
  const animal = group({ name: 'goat', ...at(SUMMIT.width / 2, 74) }, image(goat()), head);
  return { node: group({ name: 'mountain', y: -10 }, image(summit()), ...lamps, animal), lamps, head };
}

export default () => {
  const [nodeLeftFlag, nodeRightFlag, nodeTopFlag] = [
    flagpole('nodeLeftFlag', -94),
    flagpole('nodeRightFlag', 94),
    flagpole('nodeTopFlag', 0),
  ];
  const arrow = image(signMedal('right', 46, 'gold'), { y: 18 });
  const nodeFlagTop = group({ name: 'nodeFlagTop' }, nodeTopFlag);
  // Takes the same place as nodeFlagTop, so the pair and the single flag would overlap if shown
  // together. The arrow comes last, to be drawn over both flags.
  const nodeFlagUpgrade = group({ name: 'nodeFlagUpgrade' }, nodeRightFlag, nodeLeftFlag, arrow);
  // Lowered by half a scaled flag, so the upper edge stays at 278 when FLAG changes.
  const flags = group({ name: 'flags', y: 278 - (STANDARD.height * FLAG) / 2 }, nodeFlagUpgrade, nodeFlagTop);
  const peak = mountain();

  const nodeTaskProgress = valueBar('gold', { x: 50, width: 246, height: 22, text: true });
  // Room for four lines. The dark ground behind it is also reckoned from 4 * LINE.height, so the
  // two must change together.
  const targetlistnode = column({ name: 'targetlistnode', width: LINE.width, height: 4 * LINE.height, y: -18 });
  const btnLevelUp = button('btnLvUp', { tip: 'promote__', width: 200, height: 56, size: 25, y: -114 });
  const lvupredpoint = redDot({ x: 102, y: 26 });
  add(btnLevelUp, lvupredpoint);
  const conditions = group(
    { name: 'conditions', y: -4 },
    image(lacquerBoard(SIDE, 218), { width: SIDE, height: 218 }),
    group({ y: 74 }, label({ type: 'board', text: '王爵经验', size: 21, x: -130 }), nodeTaskProgress),
    // Grey letters can be read on dark ground only.
    image(shade(0.5), { y: -16, width: SIDE - 26, height: 4 * LINE.height + 6 }),
    targetlistnode,
    btnLevelUp,
  );

  // addComponent gives back the awardrow and not its node, so the size can be set on it, and
  // kingpeakscene receives the component.
  const nodeGiftList = group({ name: 'nodeGiftList', x: -60, y: -12, width: 238 }).addComponent(awardrow);
  nodeGiftList.size = 54;
  const btnGetGift = button('btnGetGift', { kind: 'jade', tip: 'othergetlab', width: 112, height: 54, size: 22, x: 128, y: -10 });
  const lvupgiftredpoint = redDot({ x: 54, y: 22 });
  add(btnGetGift, lvupgiftredpoint);
  // Anchored at its left end: a longer text grows to the right, and its start stays 202 - 178 = 24
  // inside the board's edge.
  const lblGift = label({ name: 'lblGift', type: 'board', size: 21, x: -178, y: 32, anchor: [0, 0.5], align: 'left' });
  const gifts = group(
    { name: 'gifts', y: -226 },
    image(lacquerBoard(SIDE, 120), { width: SIDE, height: 120 }),
    lblGift,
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
  const daily = group({ name: 'daily', x: 88, y: -178 }, nodeDailyGiftItem, caption, btnDailyGift);
  answersAt(btnDailyGift, nodeDailyGiftItem, caption);

  const tasklist = listView({ name: 'tasklistnode', y: -22, width: SIDE - 34, height: 486, spaceY: 6, cell: buildTask });
  const tasks = group(
    { name: 'tasks', ...TASKS },
    image(panelPicture(TASKS.width, TASKS.height), { width: TASKS.width, height: TASKS.height }),
    tasklist,
    titleSign('王者之巅', { y: TASKS.height / 2 }),
    pictureButton('btnHelp', signMedal('help', 46, 'gold'), { x: -TASKS.width / 2 + 12, y: TASKS.height / 2 - 6 }),
    pictureButton('btnClose', closeMedal(52), { x: TASKS.width / 2 - 10, y: TASKS.height / 2 - 6 }),
  );

  const state = group({ name: 'state', width: SIDE, height: 592 }, flags, conditions, gifts);
  pin(state, { left: 16 });
  pin(tasks, { right: 16 });
  return sceneRoot(scenerybehind(sceneryFor('KingPeakScene')), peak.node, state, daily, tasks).with(kingpeakscene, {
    tasklist,
    targetlistnode,
    nodeTaskProgress,
    nodeFlagUpgrade,
    nodeFlagTop,
    nodeTopFlag,
    nodeLeftFlag,
    nodeRightFlag,
    peaklamps: peak.lamps,
    goathead: peak.head,
    nodeGiftList,
    lblGift,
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
