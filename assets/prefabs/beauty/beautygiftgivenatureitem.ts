/*
 * Builds the row for one nature: its seal, name and level on the left, its glamour on the right,
 * and an attribute with its value below. The row is wired to `beautygiftgiveattrinfo`, which is
 * then told the nature's index and so can serve any nature from the same layout.
 */
import { chosenFrame } from '../../../src/art/cells';
import { emblem } from '../../../src/art/emblem';
import { lacquerBoard } from '../../../src/art/limelight';
import { beautygiftgiveattrinfo } from '../../../src/beauties/gifts/beautygiftgiveattrinfo';
import { NATURES } from '../../../src/beauties/gifts/charms';
import { group, image, label } from '../../../src/kit';

const ROW = { width: 430, height: 100 };
/**
 * Made once when the module loads and shared by all rows; index 0 holds the seal `beautynature1`.
 */
const natureSeals = Array.from({ length: NATURES }, (_, i) => emblem(`beautynature${i + 1}`));

/** `index` is that of the nature. */
export default (index = 0) => {
  const text = { anchor: [0, 0.5], align: 'left' } as const;
  // The frame reaches 10 beyond the row at the sides and 9 above and below, and stays hidden until
  // the row is chosen.
  const nodeSelFrame = image(chosenFrame('gold', ROW.width + 20, ROW.height + 18), {
    name: 'nodeSelFrame',
    width: ROW.width + 20,
    height: ROW.height + 18,
    active: false,
  }).node;
  const natureIcon = image(null, { name: 'natureIcon', x: -166, width: 58, height: 58 });
  const lblNatureName = label({ name: 'lblNatureName', ...text, type: 'board', size: 27, x: -122, y: 17 });
  const lblLevel = label({ name: 'lblLevel', ...text, size: 22, color: '#E8C890', x: -82, y: 16 });
  // Anchored at its right edge like the value below, so both numbers end at x 176 and grow to the
  // left.
  const lblGlamour = label({
    name: 'lblGlamour',
    type: 'number',
    size: 28,
    color: '#FFE08A',
    align: 'right',
    anchor: [1, 0.5],
    x: 176,
    y: 17,
  });
  const lblAttName = label({ name: 'lblAttName', ...text, size: 23, weight: 700, x: -122, y: -16 });
  const lblAttValue = label({
    name: 'lblAttValue',
    type: 'number',
    size: 23,
    color: '#FFF0CC',
    align: 'right',
    anchor: [1, 0.5],
    x: 176,
    y: -16,
  });
  const result = group(
    { name: `nature_${index}`, ...ROW },
    image(lacquerBoard(ROW.width, ROW.height)),
    nodeSelFrame,
    natureIcon,
    lblNatureName,
    lblLevel,
    lblGlamour,
    lblAttName,
    lblAttValue,
  ).with(beautygiftgiveattrinfo, {
    nodeSelFrame,
    natureIcon,
    lblNatureName,
    lblLevel,
    lblGlamour,
    lblAttName,
    lblAttValue,
    iconFrames: natureSeals,
  });
  // This must follow `with`, which attaches the component and gives it its labels and seals.
  result.getComponent(beautygiftgiveattrinfo)!.setGlamourIndex(index);
  return result;
};
