import { cornerFlag } from '../../../src/art/cells';
import { rowPicture, tilePicture } from '../../../src/art/kit';
import { equipsuitdetailItem } from '../../../src/items/equipment/equipsuitdetailItem';
import { add, group, image, label, left, touchable } from '../../../src/kit';

const SIZE = { width: 496, height: 96 };

export default () => {
  const background = image(rowPicture(false, SIZE.width, SIZE.height), { name: 'bg', ...SIZE });
  const icon = image(null, { name: 'icon', x: -196, width: 62, height: 62 });
  const frame = image(tilePicture(5), { x: -196, width: 76, height: 76 });
  const lblName = label({ ...left, name: 'lblName', type: 'heading', size: 22, x: -144, y: 26, width: 220 });
  const lblDetail = label({ ...left, name: 'lblDetail', size: 17, x: -144, y: -15, width: 370, height: 50, lines: 2 });
  const tagFrames = ['#B8200F', '#9A8E78'].map((colour) => cornerFlag(40, 26, colour));
  const lblCount = label({ name: 'lblCount', type: 'number', size: 17, color: '#FFF6DC', width: 36, y: 1 });
  const counttag = add(image(tagFrames[0], { name: 'counttag', x: 212, y: 28, width: 40, height: 26 }), lblCount);
  const node = group({ name: 'equipsuitdetailItem', ...SIZE }, background, frame, icon, lblName, lblDetail, counttag).with(
    equipsuitdetailItem,
    { background, icon, lblName, lblDetail, lblCount, counttag, tagFrames },
  );
  touchable(node, () => node.getComponent(equipsuitdetailItem)?.onTap());
  return node;
};
