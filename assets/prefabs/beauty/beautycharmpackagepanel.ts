/*
 * Builds the frame of the charm package panel: two empty sides, a line between them and an empty
 * node for a heading. The beautycharmpackagepanel component fills the sides through the two
 * functions in make.
 */
import { wellPicture } from '../../../src/art/kit';
import { beautycharmpackagebuy } from '../../../src/beauties/gifts/beautycharmpackagebuy';
import { beautycharmpackagepanel } from '../../../src/beauties/gifts/beautycharmpackagepanel';
import { beautycharmpackageuse } from '../../../src/beauties/gifts/beautycharmpackageuse';
import { group, image, paperPanel } from '../../../src/kit';
import buildBuy from './beautycharmpackagebuy';
import buildUse from './beautycharmpackageuse';

export default () => {
  // Both sides start at the panel's middle with no place of their own.
  const [nodeLeft, nodeRight] = ['nodeLeft', 'nodeRight'].map((name) => group({ name }));
  const nodeGapLine = image(wellPicture(4, 470), { name: 'nodeGapLine', x: -25, width: 4, height: 470 }).node;
  const nodeItemLabel = group({ name: 'nodeItemLabel', y: 214 });
  return paperPanel(
    'beautycharmpackagepanel',
    { size: [950, 550], valance: 'silk' },
    nodeGapLine,
    nodeLeft,
    nodeRight,
    nodeItemLabel,
  ).with(beautycharmpackagepanel, {
    nodeLeft,
    nodeRight,
    nodeGapLine,
    nodeItemLabel,
    make: {
      // These are functions, not finished nodes: each call builds a new side, and none is built
      // along with the panel.
      use: () => buildUse().getComponent(beautycharmpackageuse)!,
      buy: () => buildBuy().getComponent(beautycharmpackagebuy)!,
    },
  });
};
