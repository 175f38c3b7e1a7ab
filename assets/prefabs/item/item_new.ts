/*
 * Builds the cell that shows an item, as a stack of layers that are mostly hidden at first. The
 * layers are collected in one object that serves twice: its values become the children, in drawing
 * order, and its keys become the widgets of the item component. Labels that lie inside a layer are
 * handed over separately. Moving an entry in that object therefore changes what covers what, and
 * renaming one changes what the component receives.
 */
import { cellShade, cornerFlag, footPlate } from '../../../src/art/cells';
import { barPicture, charDisc, lockPicture, signMedal, tilePicture, wellPicture } from '../../../src/art/kit';
import { item } from '../../../src/common/item';
import { add, group, image, label, row } from '../../../src/kit';

const NUMBER = { type: 'number', color: '#FFF6DC', outline: true } as const;

/** A cell of 104 units: the frame takes 100, the rest is air between neighbours. */
export default () => {
  const squbg = image(wellPicture(104, 104), { name: 'squbg', active: false }).node;
  const bg = image(tilePicture(1, 100), { name: 'bg', width: 100, height: 100 });
  // Has no picture yet and is smaller than the frame, which leaves a border of 10 units around it.
  const icon = image(null, { name: 'icon', width: 80, height: 80 });
  const nodeOtherMask = group({ name: 'nodeOtherMask' });
  const nodeEquipEffect = group({ name: 'nodeEquipEffect' });
  const petEffectRoot = group({ name: 'petEffectRoot' });
  const attributeicon = image(null, { name: 'attributeicon', x: -36, y: 36, width: 28, height: 28, active: false });
  // Two alternatives for one corner; the tag starts with the second, and both go to the component
  // so that it can choose.
  const cornerTagFrames = [charDisc('片', '#3E86BC', '#173C63', 28), charDisc('信', '#C88A2A', '#6A3410', 28)];
  const cornerTag = image(cornerTagFrames[1], { name: 'cornerTag', x: 36, y: 36, width: 28, height: 28, active: false });

  // Shares the upper left corner with attributeicon. It starts hidden through its parent
  // equipnode, while the icon is hidden by itself.
  const equiplvlab = label({ ...NUMBER, name: 'equiplvlab', size: 17, x: -44, y: 36, anchor: [0, 0.5], align: 'left' });
  const equipnode = group({ name: 'equipnode', active: false }, equiplvlab);
  // Active from the start but empty, like the effect groups, so it shows nothing until something
  // is put into it.
  const equipstarnode = group({ name: 'equipstarnode', y: -41 });
  const hasEquipped = image(charDisc('佩', '#55A866', '#1E5A38', 30), { name: 'hasEquipped', x: 38, y: 2, active: false }).node;
  const equipaddicon = image(signMedal('plus', 44), { name: 'equipaddicon', active: false }).node;
  const nodeHeart = row({ name: 'nodeHeart', y: -38, gap: 0, height: 18 });

  const grayLayer = image(cellShade(0.45), { name: 'grayLayer', active: false }).node;
  const shadeLayer = image(cellShade(0.62), { name: 'shadeLayer', active: false }).node;
  // Darkens the whole cell with a large lock in the middle, whereas the layer named lock is only a
  // small sign in the corner and leaves the item visible.
  const sprLocked = add(
    image(cellShade(0.5), { name: 'sprLocked', active: false }),
    image(lockPicture(), { width: 44, height: 44 }),
  ).node;
  const lock = image(lockPicture(), { name: 'lock', x: 34, y: 34, width: 28, height: 28, active: false }).node;

  const numLabel = label({ ...NUMBER, name: 'numLabel', size: 16, width: 86, height: 20 });
  const labelbg = add(image(footPlate(92, 22), { name: 'labelbg', y: 37, active: false }), numLabel).node;
  // Anchored at its lower right corner, so a longer number grows to the left and stays inside the
  // frame. The zIndex lifts it above its place in the order of the parts.
  const numlab = label({ ...NUMBER, name: 'numlab', size: 19, x: 45, y: -46, anchor: [1, 0], zIndex: 10 });
  // Lies below the cell, whose lower edge is at -52, and is wider than it, so a list that shows
  // names needs more room between its cells.
  const nodeNameBg = image(footPlate(116, 24), { name: 'nodeNameBg', y: -66, active: false }).node;
  const namelab = label({ name: 'namelab', size: 17, width: 116, height: 24, y: -66, active: false });
  const change = add(
    image(cornerFlag(40, 28, '#2F7A5E'), { name: 'change', x: -32, y: 2, active: false }),
    label({ type: 'button', size: 19, text: '换', x: -3, y: 1 }),
  ).node;
  const selectEffectRoot = group({ name: 'selectEffectRoot' });
  const touch = group({ name: 'touch', width: 104, height: 104 });

  // Object.values keeps the order written here, so squbg is at the very back and touch comes last,
  // after all the pictures. equiplvlab and numLabel must stay out, as they already have parents in
  // equipnode and labelbg.
  const parts = {
    squbg,
    bg,
    icon,
    nodeOtherMask,
    nodeEquipEffect,
    petEffectRoot,
    attributeicon,
    cornerTag,
    equipnode,
    equipstarnode,
    nodeHeart,
    hasEquipped,
    equipaddicon,
    grayLayer,
    shadeLayer,
    sprLocked,
    lock,
    labelbg,
    numlab,
    nodeNameBg,
    namelab,
    change,
    selectEffectRoot,
    touch,
  };
  // The same parts go in twice, as children and as widgets. The two bar pictures are given as
  // pictures only; no layer built here shows them.
  return group({ name: 'item', width: 104, height: 104 }, ...Object.values(parts)).with(item, {
    ...parts,
    equiplvlab,
    numLabel,
    cornerTagFrames,
    progressbgFrames: [barPicture('jade', 'groove', 92, 14), barPicture('red', 'groove', 92, 14)],
  });
};
