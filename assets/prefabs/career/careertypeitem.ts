/*
 * Builds one drawer front with icon, name, number, lock and red dot, and hands them to its
 * component together with three ready-made looks. The looks are made once, when the module loads,
 * and are shared by the items built here, so a change to one of them reaches every item. An item
 * starts as a closed `head`.
 */
import { drawerFront } from '../../../src/art/career';
import { lockPicture } from '../../../src/art/kit';
import { careertypeitem, type TypeLook } from '../../../src/career/careertypeitem';
import { group, image, label, redDot, touchable } from '../../../src/kit';

const WIDTH = 244;

const look = (width: number, height: number, nameX: number, size: number): TypeLook => ({
  width,
  height,
  nameX,
  size,
  fronts: [drawerFront(false, width, height), drawerFront(true, width, height)],
});
/**
 * `head` and `great` differ in `size` alone, 22 against 21; `small` is narrower, and its name
 * starts further left.
 */
const looks = { head: look(WIDTH, 68, -64, 22), great: look(WIDTH, 68, -64, 21), small: look(214, 66, -76, 19) };

/** A drawer front; its height and looks follow what it is for. */
export default () => {
  const front = image(looks.head.fronts[0], { name: 'front' });
  const sprIcon = image(null, { name: 'sprIcon', x: -92, y: 1, width: 38, height: 38 });
  const left = { anchor: [0, 0.5], align: 'left', y: 2 } as const;
  // Gets neither `x` nor `size` here: both are in the looks, as `nameX` and `size`.
  const namelab = label({ ...left, type: 'board', name: 'namelab', width: 104 });
  const numlab = label({ type: 'number', name: 'numlab', size: 18, x: 108, y: 2, width: 74, anchor: [1, 0.5], align: 'right' });
  const icon_lock = image(lockPicture(), { name: 'icon_lock', x: -92, y: 2, width: 32, height: 32 }).node;
  const redtip = redDot({ name: 'redtip' });
  const node = group({ name: 'careertypeitem', width: WIDTH, height: 68 }, front, sprIcon, namelab, numlab, icon_lock, redtip);
  touchable(node);
  return node.with(careertypeitem, { front, sprIcon, namelab, numlab, icon_lock, redtip, looks });
};
