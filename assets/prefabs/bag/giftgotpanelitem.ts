/*
 * Builds one 340 by 82 row: a rich text that starts left of the middle, and a thin line.
 */
import { dividerPicture } from '../../../src/art/kit';
import { giftgotpanelitem } from '../../../src/common/giftgotpanelitem';
import { RichText } from '../../../src/engine';
import { group, image } from '../../../src/kit';

export default () => {
  const rchTxtName = group({ name: 'rchTxtName', x: -44, anchor: [0, 0.5], width: 200, height: 26 }).addComponent(RichText);
  rchTxtName.size = 19;
  // Half of the height 82 is 41, so the line lies on the row's upper edge.
  const splitLine = image(dividerPicture(320), { name: 'splitLine', y: 41, opacity: 160 }).node;
  return group({ name: 'giftgotpanelitem', width: 340, height: 82 }, splitLine, rchTxtName).with(giftgotpanelitem, {
    rchTxtName,
    splitLine,
  });
};
