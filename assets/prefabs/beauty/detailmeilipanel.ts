/*
 * Provides a paper panel with two empty holders, headnode above and meilinode below, which the
 * component receives to fill with content of its own.
 */
import { panelPicture } from '../../../src/art/kit';
import { detailmeilipanel } from '../../../src/beauties/own/detailmeilipanel';
import { group, image } from '../../../src/kit';

const [WIDTH, HEIGHT] = [560, 620];

export default () => {
  const headnode = group({ name: 'headnode', y: 200 });
  const meilinode = group({ name: 'meilinode', y: -78 });
  return group(
    { name: 'detailmeilipanel', width: WIDTH, height: HEIGHT },
    image(panelPicture(WIDTH, HEIGHT)),
    headnode,
    meilinode,
  ).with(detailmeilipanel, { headnode, meilinode });
};
