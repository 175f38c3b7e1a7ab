/*
 * Builds a notice whose root is the band picture itself, with an empty holder for items and a rich
 * text laid on it.
 */
import { noticeBand } from '../../src/art/kit';
import { getawardtips } from '../../src/common/getawardtips';
import { RichText } from '../../src/engine';
import { add, group, image } from '../../src/kit';

const WIDTH = 400;

export default () => {
  const itempos = group({ name: 'itempos' });
  const numlab = group({ name: 'numlab', anchor: [0, 0.5] }).addComponent(RichText);
  numlab.size = 22;
  const ground = image(noticeBand(WIDTH, 60), { name: 'getawardtips', width: WIDTH, height: 60 });
  // The same band is offered as a sprite source, drawn when getSpriteFrame is called.
  const spraCommon = { path: 'toast', getSpriteFrame: () => noticeBand(WIDTH, 60) };
  return add(ground, itempos, numlab).node.with(getawardtips, { itempos, numlab, spraCommon });
};
