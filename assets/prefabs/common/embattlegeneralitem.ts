/*
 * Makes one place of a formation as a board with a number, a spot for a head, two bonus labels and
 * a hidden tip. The head itself is not built: its builder is passed to the component as
 * headPrefab.
 */
import { lockPicture, nameBoard, signMedal } from '../../../src/art/kit';
import { embattlegeneralitem } from '../../../src/battle/lineup/embattlegeneralitem';
import { group, image, label, touchable } from '../../../src/kit';
import buildHead from '../pve/pvelinehead';
import { bonusLabel } from '../pve/pvelineitem';

const [WIDTH, HEIGHT] = [540, 60];

export default () => {
  const board = image(nameBoard(WIDTH, HEIGHT), { name: 'headImageBG', width: WIDTH, height: HEIGHT });
  const lblNum = label({ type: 'title', size: 28, x: -246 });
  const headpos = group({ name: 'headpos', x: -196, y: 4, scale: 0.8 });
  // Plus sign, head and lock share x -196. The head's node follows the plus among the children, so
  // a head put there covers it, and the lock lies above both.
  const jiahao = image(signMedal('plus', 30), { name: 'jiahao', x: -196 }).node;
  const lockicon = image(lockPicture(), { name: 'lockicon', x: -196, width: 32, height: 32, active: false }).node;
  const lblAllAbility = [bonusLabel(-56, 0), bonusLabel(116, 0)];
  const lblClickChangePos = label({ type: 'board', size: 16 });
  const tipBG = group({ name: 'tipBG', x: 216, active: false }, lblClickChangePos);
  const node = group(
    { name: 'embattlegeneralitem', width: WIDTH, height: HEIGHT },
    board,
    lblNum,
    jiahao,
    headpos,
    lockicon,
    ...lblAllAbility,
    tipBG,
  );
  const parts = { lblNum, lblAllAbility, tipBG, lblClickChangePos, headpos, lockicon, jiahao, headPrefab: buildHead };
  node.with(embattlegeneralitem, parts);
  // The tap area is the board rather than the whole node, and the tap goes to the component just
  // attached.
  touchable(board.node, () => node.getComponent(embattlegeneralitem)?.onHeadClicked());
  return node;
};
