/*
 * Builds the using side of the charm packages. The pack with its title and hint stands above, a
 * row of choices lies on a lacquer board, and a count picker and the open button follow. The
 * beautycharmpackageuse component receives the choices as components, not as nodes.
 */
import { dividerPicture } from '../../../src/art/kit';
import { lacquerBoard } from '../../../src/art/limelight';
import { beautycharmpackageuse } from '../../../src/beauties/gifts/beautycharmpackageuse';
import { NATURES } from '../../../src/beauties/gifts/charms';
import { itemCell } from '../../../src/common/cells';
import { commonawardpanelitem } from '../../../src/common/commonawardpanelitem';
import { button, countPicker, group, image, label, row } from '../../../src/kit';
import buildChoice from '../common/commonawardpanelitem';

const HALF = { width: 450, height: 540 };

export default () => {
  // The pack ends at -158 + 88 / 2 = -114, so texts that start at -106 keep a gap of 8.
  const left = { anchor: [0, 0.5], align: 'left', x: -106 } as const;
  const pack = itemCell({ name: 'nodeItemIcon', x: -158, y: 186, size: 88 });
  const lblTitle = label({ name: 'lblTitle', ...left, type: 'heading', size: 27, y: 210 });
  const lblTips = label({ name: 'lblTips', ...left, size: 21, color: '#8A5A2C', y: 172 });
  // One choice for each nature, so the index in this array is also the place in the row.
  const choices = Array.from({ length: NATURES }, () => buildChoice().getComponent(commonawardpanelitem)!);
  // The choice is a shared item with its own lettering, made to fit here after it is built.
  for (const { lblName } of choices) lblName.setStyle({ size: 21 });
  const lblNum = label({ name: 'lblNum', size: 22, y: -62 });
  const nodeCountSelecter = countPicker({ name: 'nodeCountSelecter', y: -108 });
  return group(
    { name: 'beautycharmpackageuse', ...HALF },
    pack,
    lblTitle,
    lblTips,
    image(dividerPicture(380), { y: 126 }),
    image(lacquerBoard(430, 154), { y: 36 }),
    row({ name: 'nodeItems', y: 38 }, ...choices),
    lblNum,
    nodeCountSelecter,
    button('btnOpen', { tip: 'open', size: 27, width: 230, height: 64, y: -190 }),
  ).with(beautycharmpackageuse, { pack, lblTitle, lblTips, choices, lblNum, nodeCountSelecter });
};
