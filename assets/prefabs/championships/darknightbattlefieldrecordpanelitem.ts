/*
 * Builds a record row that can serve three kinds of contest. Each kind has a layout with its own
 * labels for outcome, name, time and score, and they lie over one another, so the component has to
 * show one. The head and the dividing line exist once and are shared. What a kind needs besides,
 * such as replay and revenge or the change of grade, is handed to `layout` as further parts.
 */
import { outcomeLantern } from '../../../src/art/championships/troupes';
import { becomesMark, dividerPicture, signMedal } from '../../../src/art/kit';
import { playerHead } from '../../../src/common/cells';
import {
  darknightbattlefieldrecordpanelitem,
  type RecordLayout,
} from '../../../src/contests/championships/darknightbattlefieldrecordpanelitem';
import { getItemSpriteFrame } from '../../../src/data/datamanager';
import { button, group, image, label, type Part, pictureButton } from '../../../src/kit';
import { ITEMID_CAVE_SPRING_PK } from '../../../src/proto';
import { gradeBadge } from './championshipsrankicon';

export const ROW = { width: 800, height: 104 };
const HEAD = 83;

/**
 * Won first, then lost; a layout starts with the first.
 */
const winLoseFrames = [outcomeLantern(true), outcomeLantern(false)] as const;

/** How the fight ended at the left, then room for the head, name and time, and what it has changed at `scoreX`. */
function layout(name: string, headX: number, scoreX: number, ...more: Part[]): RecordLayout {
  // Text starts 54 right of the head's centre: for -254 that is -200, which clears the head's edge
  // at -212.5.
  const left = { anchor: [0, 0.5], align: 'left', x: headX + 54 } as const;
  const iconWinOrLose = image(winLoseFrames[0], { name: 'iconWinOrLose', x: -354, y: 12 });
  const lblWinLose = label({ name: 'lblWinLose', type: 'heading', size: 23, x: -354, y: -34 });
  const lblNickname = label({ ...left, name: 'lblNickname', type: 'heading', size: 24, y: 19, width: 190 });
  const lblHappenTimeDesc = label({ ...left, name: 'lblHappenTimeDesc', type: 'note', size: 20, y: -18, width: 190 });
  const lblStrScore = label({ name: 'lblStrScore', type: 'note', size: 20, tip: 'score', x: scoreX, y: 20 });
  const lblScore = label({ name: 'lblScore', type: 'number', size: 26, x: scoreX, y: -16, width: 110 });
  const told = { iconWinOrLose, lblWinLose, lblNickname, lblHappenTimeDesc, lblStrScore, lblScore };
  // `told` is used twice, as the group's children and as the fields returned, so a label added to
  // it is both shown and known to the component. `headX` goes along to tell where this layout has
  // its head.
  return { node: group({ name }, ...Object.values(told), ...more), headX, ...told };
}

export default () => {
  const btnBattle = button('btnBattle', { tip: 'fighting', width: 110, height: 56, size: 23, x: 326 }).node;
  const lblItemCost = label({ name: 'lblItemCost', type: 'number', size: 21, x: 262 });
  const ticket = image(getItemSpriteFrame(ITEMID_CAVE_SPRING_PK), { x: 234, width: 34, height: 34 });
  // This group, not the bare button, is what the component gets as `btnBattle`, so hiding it takes
  // ticket and price away too.
  const revenge = group({ name: 'revenge' }, ticket, lblItemCost, btnBattle);
  const btnPlay = pictureButton('btnPlay', signMedal('right', 52), { x: 176 });
  const darknight = layout('darknightnode', -254, 92, btnPlay, revenge);

  const [leftrankicon, rightrankicon] = [-62, 62].map((x) => gradeBadge({ size: 78, x, y: 10, outline: false }));
  const guide = image(becomesMark(), { name: 'guide' }).node;
  // The badges lie 62 to either side of the mark, at 226 and 350 in the row; the right one ends at
  // 389, inside the edge at 400.
  const ranknode = group({ name: 'ranknode', x: 288 }, leftrankicon, guide, rightrankicon);
  const championships = layout('championshipsnode', -254, 118, ranknode);
  // Without further parts, so its score can stand far right, at 290.
  const highladder = layout('highladdernode', -254, 290);

  const itemHeadImage = playerHead({ name: 'itemHeadImage', size: HEAD, x: -254, y: -2 });
  const splitLineDown = image(dividerPicture(ROW.width - 40), { name: 'splitLineDown', y: -ROW.height / 2 }).node;
  return group(
    { name: 'darknightbattlefieldrecordpanelitem', ...ROW },
    ...[darknight.node, championships.node, highladder.node, itemHeadImage, splitLineDown],
  ).with(darknightbattlefieldrecordpanelitem, {
    ...{ itemHeadImage, darknight, championships, highladder, winLoseFrames, btnBattle: revenge, lblItemCost, ranknode, guide },
    ...{ leftrankicon, rightrankicon, splitLineDown },
  });
};
