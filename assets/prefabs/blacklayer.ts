/*
 * Builds a 1280 by 720 shade and hands its node to the blacklayer component.
 */
import { shade } from '../../src/art/kit';
import { group, image } from '../../src/kit';
import { blacklayer } from '../../src/shell/blacklayer';

export default () => {
  const bg = image(shade(1), { name: 'bg', width: 1280, height: 720 }).node;
  return group({ name: 'blacklayer', width: 1280, height: 720 }, bg).with(blacklayer, { bg });
};
