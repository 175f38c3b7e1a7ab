/*
 * Builds a small skill cell with a ringed medal on the left and its description on the right. The
 * dialog builder is passed uncalled, so no dialog exists until the component asks for one.
 */
import { framePicture, rowPicture } from '../../../src/art/kit';
import { beautyskillitem2 } from '../../../src/beauties/beautyskillitem2';
import { group, image, label } from '../../../src/kit';
import buildDialog from './beautyskilldialog';

const CELL = { width: 300, height: 104 };
/**
 * Icon, ring and name take their x from here, so the medal moves as one; the name keeps its own y.
 */
const MEDAL = { x: -107, y: 13 };

export default () => {
  const icon = image(null, { name: 'icon', ...MEDAL, width: 48, height: 48 });
  const ring = image(framePicture('circle_1'), { name: 'ring', ...MEDAL, width: 56, height: 56 });
  const namelab = label({ name: 'namelab', type: 'heading', size: 16, width: 70, x: MEDAL.x, y: -29, style: { spacing: 0 } });
  // Four lines at a line height of 20 need 80, which fits the height of 82.
  const descriptionlab = label({
    ...{ name: 'descriptionlab', size: 16, lines: 4, align: 'left', x: 39, width: 210, height: 82 },
    style: { lineHeight: 20 },
  });
  return group(
    { name: 'beautyskillitem2', ...CELL },
    image(rowPicture(false, CELL.width, CELL.height - 4), { width: CELL.width, height: CELL.height - 4 }),
    icon,
    ring,
    namelab,
    descriptionlab,
  ).with(beautyskillitem2, { icon, ring, namelab, descriptionlab, buildDialog });
};
