/*
 * Forms one grid cell with an empty holder for an item, a check mark, a bar and a number. The
 * item's builder is passed on as itemPrefab.
 */
import { signMedal } from '../../../src/art/kit';
import { embattleselectbookpanelitem } from '../../../src/battle/lineup/embattleselectbookpanelitem';
import { group, image, label, valueBar } from '../../../src/kit';
import buildItem from '../item/item_new';

export default () => {
  const holder = group({ name: 'holder', y: 14 });
  // Comes after the holder among the children, so the mark stays on top of the item put there.
  const hook = image(signMedal('check', 32), { name: 'hook', x: 26, y: 38 }).node;
  const progressBar = valueBar('gold', { y: -36, width: 76, height: 12 });
  const lblValue = label({ type: 'number', size: 15, y: -54 });
  const parts = { hook, holder, progressBar, lblValue, itemPrefab: buildItem };
  return group({ name: 'embattleselectbookpanelitem', width: 96, height: 124 }, holder, hook, progressBar, lblValue).with(
    embattleselectbookpanelitem,
    parts,
  );
};
