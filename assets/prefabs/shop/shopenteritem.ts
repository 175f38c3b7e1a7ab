/*
 * Builds a tab as two faces in the same spot, one for the chosen state and one for the other, with
 * a single icon shared by both. The component receives both faces and both labels, and the whole
 * tab takes the touch.
 */
import { emblem } from '../../../src/art/emblem';
import { tabPicture, tabText } from '../../../src/art/kit';
import { add, group, image, label, touchable } from '../../../src/kit';
import { shopenteritem } from '../../../src/offers/shops/shopenteritem';

const SIZE = { width: 162, height: 66 };

export default () => {
  // Every face has its own name label in its own colour, so a name has to be written to both
  // entries of lblNames.
  const face = (chosen: boolean) => {
    const name = label({
      name: 'lblName',
      type: 'button',
      size: 21,
      color: chosen ? tabText.chosen : tabText.other,
      x: 24,
      y: 1,
      width: 96,
    });
    return { name, node: add(image(tabPicture(chosen, SIZE.width), { name: chosen ? 'chosen' : 'other', ...SIZE }), name).node };
  };
  const [chosen, other] = [face(true), face(false)];
  const icon = image(null, { name: 'icon', x: -52, y: 1, width: 44, height: 44 });
  const node = group({ name: 'shopenteritem', ...SIZE }, other.node, chosen.node, icon);
  node.with(shopenteritem, {
    icon,
    lblNames: [chosen.name, other.name],
    chosen: chosen.node,
    other: other.node,
    mixed: emblem('lantern_5'),
  });
  touchable(node);
  return node;
};
