/*
 * Builds a tappable row with a framed icon, a name, a detail text and a count on a corner flag.
 * Its height is settled once, when it is built, and the parts near the upper edge are placed from
 * that edge.
 */
import { cornerFlag } from '../../../src/art/cells';
import { rowPicture, tilePicture } from '../../../src/art/kit';
import { equipsuitdetailItem } from '../../../src/items/equipment/equipsuitdetailItem';
import { add, group, image, isTiny, label, left, touchable } from '../../../src/kit';

/** In a tiny window an effect may need a second line. */
const LINE = 46;

export default () => {
  const more = isTiny() ? LINE : 0;
  const size = { width: 496, height: 96 + more };
  // 48 as a rule and 71 in a tiny window, so name and flag keep their distance from the edge in
  // both.
  const top = size.height / 2;
  const background = image(rowPicture(false, size.width, size.height), { name: 'bg', ...size });
  const icon = image(null, { name: 'icon', x: -196, width: 62, height: 62 });
  const frame = image(tilePicture(5), { x: -196, width: 76, height: 76 });
  const lblName = label({ ...left, name: 'lblName', type: 'heading', size: 22, x: -144, y: top - 22, width: 220 });
  // Box and row grow by the same 46 around their centres, so the text keeps 8 units free at the
  // bottom.
  const lblDetail = label({
    ...{ ...left, name: 'lblDetail', size: 17, x: -144, y: -15 },
    ...{ width: 384, height: 50 + more, lines: 2 },
  });
  // Both flags have one size, so the component can exchange them; the first is shown to begin
  // with.
  const tagFrames = ['#B8200F', '#9A8E78'].map((colour) => cornerFlag(40, 26, colour));
  const lblCount = label({ name: 'lblCount', type: 'number', size: 17, color: '#FFF6DC', width: 36, y: 1 });
  const counttag = add(image(tagFrames[0], { name: 'counttag', x: 212, y: top - 20, width: 40, height: 26 }), lblCount);
  const node = group({ name: 'equipsuitdetailItem', ...size }, background, frame, icon, lblName, lblDetail, counttag).with(
    equipsuitdetailItem,
    { background, icon, lblName, lblDetail, lblCount, counttag, tagFrames },
  );
  touchable(node, () => node.getComponent(equipsuitdetailItem)?.onTap());
  return node;
};
