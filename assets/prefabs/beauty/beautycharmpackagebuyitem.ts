/*
 * Builds one offer: a title, a line of item cells, and a gold button that shows the price with a
 * jade icon.
 */
import { rowPicture } from '../../../src/art/kit';
import { beautycharmpackagebuyitem } from '../../../src/beauties/gifts/beautycharmpackagebuyitem';
import { itemCell } from '../../../src/common/cells';
import { add, button, group, image, label } from '../../../src/kit';

export const ROW = { width: 446, height: 134 };
/** The fullest pack has so many things in it. */
const MOST = 4;

export default () => {
  const lblTitle = label({
    name: 'lblTitle',
    size: 21,
    weight: 700,
    align: 'left',
    anchor: [0, 0.5],
    x: -206,
    y: 44,
    width: 412,
  });
  // The cells stand at -170, -96, -22 and 52. The last ends at 87, just short of the button's left
  // edge at 91, so a fifth would not fit.
  const contents = Array.from({ length: MOST }, (_, i) => itemCell({ x: -170 + i * 74, y: -18, size: 70 }));
  const jade = image(null, { name: 'jade', x: -36, y: 2, width: 40, height: 40 });
  const btnBuy = button('btnBuy', { kind: 'gold', text: '0', size: 24, x: 152, y: -18, width: 122, height: 62 });
  // The price moves right to make room for the icon at its left.
  btnBuy.text!.node.x = 16;
  add(btnBuy, jade);
  return group(
    { name: 'beautycharmpackagebuyitem', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height - 4)),
    lblTitle,
    group({ name: 'nodeItems' }, ...contents),
    btnBuy,
  ).with(beautycharmpackagebuyitem, { lblTitle, contents, btnBuy, jade });
};
