/*
 * Builds one progress line: an icon on an empty tile, a name, a bar with its points, and an
 * attribute with its value. The attribute pair sits in a group of its own, so attrnode shows or
 * hides both at once. The caller's place sets where the line stands, but cannot change its name or
 * size, because those are written after the spread.
 */
import { emptyTile, rowPicture } from '../../../src/art/kit';
import { group, image, label, type Place, valueBar } from '../../../src/kit';
import { dispatchprogressitem } from '../../../src/outings/schools/dispatchprogressitem';

/** A line of 380 units: the school, how far he has come there, and what it gives him. */
export default (place: Place = {}) => {
  // Shares x -156 with the tile, which is drawn before it and so still fills the spot while there
  // is no picture.
  const icon = image(null, { name: 'icon', x: -156, width: 54, height: 54 });
  const namelab = label({
    name: 'namelab',
    type: 'heading',
    size: 21,
    align: 'left',
    anchor: [0, 0.5],
    x: -122,
    y: 15,
    width: 90,
  });
  // Spans x -122 to 74: it starts under the name's left edge and stops 10 units before the points
  // at 84.
  const bar = valueBar('jade', { width: 196, height: 18, x: -24, y: -16 });
  const pointlab = label({ name: 'pointlab', type: 'number', size: 20, align: 'left', anchor: [0, 0.5], x: 84, y: -16 });
  // Ends at x 100 while the value begins at 108, so the pair keeps a gap of 8 and grows outwards.
  const attrnamelab = label({ name: 'attrnamelab', size: 20, align: 'right', anchor: [1, 0.5], x: 100, width: 110 });
  const attrvaluelab = label({
    name: 'attrvaluelab',
    type: 'number',
    size: 20,
    color: '#2F7A34',
    align: 'left',
    anchor: [0, 0.5],
    x: 108,
  });
  const attrnode = group({ name: 'attrnode', y: 15 }, attrnamelab, attrvaluelab);
  return group(
    { ...place, name: 'dispatchprogressitem', width: 380, height: 78 },
    image(rowPicture(false, 380, 76)),
    image(emptyTile(58), { x: -156 }),
    icon,
    namelab,
    bar,
    pointlab,
    attrnode,
  ).with(dispatchprogressitem, { icon, namelab, bar, pointlab, attrnode, attrnamelab, attrvaluelab });
};
