/*
 * Builds a notice band with a title at the left, a rank text at the right and a line of tips, all
 * three handed to the ghostvalleyrankviewitem component.
 */
import { noticeBand } from '../../../src/art/kit';
import { ghostvalleyrankviewitem } from '../../../src/contests/rankings/ghostvalleyrankviewitem';
import { group, image, label } from '../../../src/kit';

const BAND = { width: 560, height: 52 };

export default () => {
  const text = { type: 'scenery', size: 21, y: 2 } as const;
  const lblTitle = label({ ...text, name: 'lblTitle', x: -150, width: 180 });
  const lblMyRank = label({ ...text, name: 'lblMyRank', x: 130, width: 230 });
  // Hangs below the band: the band is 52 high and ends at -26, while the tips are centred on -40.
  const lblTips = label({ name: 'lblTips', type: 'note', size: 18, y: -40, width: 540 });
  return group(
    { name: 'ghostvalleyrankviewitem', ...BAND },
    image(noticeBand(BAND.width, BAND.height)),
    lblTitle,
    lblMyRank,
    lblTips,
  ).with(ghostvalleyrankviewitem, { lblTitle, lblMyRank, lblTips });
};
