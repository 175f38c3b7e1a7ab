/*
 * Builds one beauty of the handbook, an empty place for her figure with a name tag beside it,
 * touchable as a whole.
 */
import { nameTag } from '../../../src/art/doors';
import { beautyhandbookitem } from '../../../src/beauties/own/beautyhandbookitem';
import { group, image, label, touchable } from '../../../src/kit';

export default () => {
  // Narrow and three lines high, so that the name runs downwards on its tag.
  const namelab = label({ name: 'namelab', type: 'heading', size: 24, width: 32, height: 88, lines: 3, style: { spacing: 0 } });
  const namebg = image(nameTag(), { name: 'namebg', x: 62 }).node;
  namebg.addChild(namelab.node);
  const beautynode = group({ name: 'beautynode', x: -14 });
  const node = group({ name: 'beautyhandbookitem', width: 168, height: 460 }, beautynode, namebg);
  touchable(node);
  return node.with(beautyhandbookitem, { namelab, namebg, beautynode });
};
