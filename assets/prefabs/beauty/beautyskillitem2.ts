import { framePicture, rowPicture } from '../../../src/art/kit';
import { beautyskillitem2 } from '../../../src/beauties/beautyskillitem2';
import { group, image, label } from '../../../src/kit';
import buildDialog from './beautyskilldialog';

const CELL = { width: 300, height: 96 };

export default () => {
  const icon = image(null, { name: 'icon', x: -104, y: 2, width: 60, height: 60 });
  const ring = image(framePicture('circle_1'), { name: 'ring', x: -104, y: 2, width: 68, height: 68 });
  const text = { align: 'left', width: 200, x: 40 } as const;
  const namelab = label({ name: 'namelab', ...text, type: 'heading', size: 20, y: 21 });
  const descriptionlab = label({ name: 'descriptionlab', ...text, size: 16, lines: 2, valign: 'top', height: 46, y: -19 });
  return group(
    { name: 'beautyskillitem2', ...CELL },
    image(rowPicture(false, CELL.width, CELL.height - 4), { width: CELL.width, height: CELL.height - 4 }),
    icon,
    ring,
    namelab,
    descriptionlab,
  ).with(beautyskillitem2, { icon, ring, namelab, descriptionlab, buildDialog });
};
