/*
 * Stacks the layers of an equipment cell, from the item at the back to the marks at the front, and
 * hands them to one component. The groups for item, effect and stars are built empty and the marks
 * start hidden, so a fresh cell shows nothing until it is filled. The order of the children
 * matters, since later ones cover earlier ones.
 */
import { cellShade, chosenFrame, numeralDisc } from '../../../src/art/cells';
import { charDisc, lockPicture, togglePicture } from '../../../src/art/kit';
import { equipitem } from '../../../src/items/equipitem';
import { add, group, image, label, touchable } from '../../../src/kit';

/** Of the same measure as an item cell, 90 units where it stands by itself. */
export default () => {
  const circleFrames = [numeralDisc('#4A1E5E'), numeralDisc('#1E0605')];
  const itemnode = group({ name: 'itemnode' });
  const topstar = group({ name: 'topstar', scale: 0.86 });
  const clickeff = image(chosenFrame(), { name: 'clickeff', width: 110, height: 110, active: false }).node;
  const selected = image(togglePicture(true), { name: 'selected', y: 2, width: 42, height: 42, active: false }).node;
  const effectnode = group({ name: 'effectnode', scale: 0.88 });
  // Both badges share this spot and differ only in name and colour, so if both were shown one
  // would cover the other.
  const worn = { x: 34, y: 2, width: 26, height: 26, active: false };
  const otherequiped = image(charDisc('佩', '#9A8A70', '#54452E', 26), { ...worn, name: 'otherequiped' }).node;
  const selfequiped = image(charDisc('佩', '#55A866', '#1E5A38', 26), { ...worn, name: 'selfequiped' }).node;
  const lockicon = image(lockPicture(), { name: 'lockicon', x: -34, y: 2, width: 26, height: 26, active: false }).node;
  const blackmask = image(cellShade(), { name: 'blackmask', width: 86, height: 86, active: false }).node;
  const classlab = label({ name: 'classlab', type: 'title', size: 22, style: { spacing: 0 }, zIndex: 1 });
  const classcircle = image(circleFrames[0], { name: 'classcircle', x: 33, y: 33, width: 28, height: 28, active: false });
  // As a child of the disc, the label moves and hides with it.
  add(classcircle, classlab);
  // Two sizes share the two lower corners: flower0 (22) and flower2 (28) both sit at x -37,
  // flower1 and flower3 at 37.
  const flowers = [-1, 1, -1, 1].map((side, i) =>
    image(null, { name: `flower${i}`, x: side * 37, y: -37, width: i > 1 ? 28 : 22, height: i > 1 ? 28 : 22, active: false }),
  );
  const node = group(
    { name: 'equipitem', width: 92, height: 92 },
    itemnode,
    effectnode,
    ...flowers,
    classcircle,
    blackmask,
    topstar,
    lockicon,
    otherequiped,
    selfequiped,
    clickeff,
    selected,
  );
  // The component is attached only afterwards, because it needs this button as a field; hence the
  // lookup inside the handler.
  const button = touchable(node, () => node.getComponent(equipitem)?.onClickEvent());
  return node.with(equipitem, {
    itemnode,
    effectnode,
    flowers,
    classcircle,
    classlab,
    blackmask,
    topstar,
    lockicon,
    otherequiped,
    selfequiped,
    clickeff,
    selected,
    button,
    circleFrames,
  });
};
