/*
 * Builds the equipment page of the training board as one node tree: six wells at the sides, a
 * scrolling list of attributes between them, and medals and buttons below. The pieces are made
 * first, then put into a group placed by PLACE, and those that change at run time are handed to
 * the petabilityequip component by field name. The piece from allatonce brings its own fields and
 * buttons, which are merged in here.
 */
import { emblem } from '../../../src/art/emblem';
import { medalPicture, unfoldMark } from '../../../src/art/kit';
import { lacquerWell } from '../../../src/art/limelight';
import type { Node } from '../../../src/engine';
import { petabilityequip } from '../../../src/generals/detail/petabilityequip';
import { answersAt, button, group, image, label, type Part, pictureButton, scrollList, touchable } from '../../../src/kit';
import { allatonce } from './allatonce';

/** On the training board, from the screen's left edge and its middle. */
const PLACE = { x: 274, y: -24 };
/**
 * The order fixes the names: left and right alternate from the top down, so index 2 at [-180, 100]
 * becomes pos3.
 */
const SLOTS = [
  [-180, 220],
  [180, 220],
  [-180, 100],
  [180, 100],
  [-180, -20],
  [180, -20],
] as const;

const medal = (name: string, text: string, x: number, ...face: Part[]) => {
  const words = label({ type: 'board', text, size: 21, y: -46 });
  return pictureButton(name, medalPicture('wood', 68), { x, y: -150 }, ...face, words).node;
};

/** What he wears at both sides, what it gives him between, and what can be done with all of it below. */
export default (): Node => {
  const poslist = SLOTS.map(([x, y], i) => group({ name: `pos${i + 1}`, x, y }, image(lacquerWell(104, 104))));
  const attnode = scrollList({ name: 'attnode', y: 92, width: 250, height: 300, gap: 2, bar: false });
  attnode.caculateEachChildSize = true;
  touchable(attnode.node);
  const arrowicon = image(unfoldMark(), { name: 'arrowicon', x: 56, y: 262 }).node;
  const sums = label({ type: 'board', text: '全身属性', size: 19, x: -12, y: 262, width: 100 });
  answersAt(attnode, sums, arrowicon);
  const sprfSuitBtn = ['silk_1', 'silk_5'].map(emblem);
  // Starts with the first of the two frames; the component gets both, so it can change the
  // picture.
  const sprSuitBtn = image(sprfSuitBtn[0], { width: 40, height: 40 });
  const change = button('changeequipbtn', {
    kind: 'wood',
    text: '更换装备',
    x: 108,
    y: -160,
    width: 200,
    height: 62,
    size: 24,
  }).node;
  const atonce = allatonce(160, '一键升级', { y: -264, width: 150, height: 62, size: 22 });
  // atonce has an ownbuttons of its own. The longer list is written after the spread of atonce
  // below, so it wins; the other way round, change would drop out of it.
  const ownbuttons = [...atonce.ownbuttons, change];
  const suit = medal('btnSuit', '套装', -200, sprSuitBtn);
  const master = medal('btnEquipMaster', '大师', -110, image(emblem('medal_3'), { width: 40, height: 40 }));
  return group({ name: 'petabilityequip', ...PLACE }, ...poslist, attnode, sums, arrowicon, suit, master, ...ownbuttons).with(
    petabilityequip,
    {
      poslist,
      attnode,
      arrowicon,
      sprSuitBtn,
      sprfSuitBtn,
      ...atonce,
      ownbuttons,
    },
  );
};
