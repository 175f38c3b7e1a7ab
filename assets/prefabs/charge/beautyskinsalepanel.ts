/*
 * Builds the sale panel for a skin: its picture on the left; name, period, items and price on the
 * right. Visibility is grouped in two steps: `deal` holds the prices and the buy button and lies
 * inside `offer`, which holds everything except `lblTips`. So the tips can stay on the paper while
 * the offer is hidden, and the deal can go while the picture stays.
 */
import { doorSheet } from '../../../src/art/doors';
import { emptyTile, ribbonPicture, shade, stageFrame } from '../../../src/art/kit';
import { beautyskinsalepanel } from '../../../src/beauties/own/beautyskinsalepanel';
import { itemCell } from '../../../src/common/cells';
import { add, button, group, image, label, paperPanel } from '../../../src/kit';

const RIGHT = 186;
/**
 * Offsets from `RIGHT`, not places on the panel: the three items stand at 82, 186 and 290.
 */
const PLACES = [-104, 0, 104];

export default () => {
  const picture = image(null, { name: 'picture', x: -218, y: -6, width: 360, height: 440 });
  const lblName = label({ name: 'lblName', type: 'title', size: 42, color: '#8A1E14', x: RIGHT, y: 168, width: 380 });
  const period = label({ size: 21, text: '活动时间：', color: '#7A5A38', x: RIGHT - 140, y: 118 });
  const lblActiveTime = label({ name: 'lblActiveTime', type: 'number', size: 21, x: RIGHT + 62, y: 118, width: 280 });
  const cells = PLACES.map((x) => itemCell({ size: 65, x: RIGHT + x, y: 44 }));
  // Tile and cell of one index share a place. They are kept in separate arrays of the same order,
  // so an unused place can lose both.
  const nodeItemBg = PLACES.map(
    (x) => image(emptyTile(84), { name: 'nodeItemBg', x: RIGHT + x, y: 44, width: 84, height: 84 }).node,
  );
  const lblOriPrice = label({ name: 'lblOriPrice', type: 'number', size: 28, color: '#7A5A38', x: RIGHT - 90, y: -56 });
  // Has the same centre as `lblOriPrice` and so strikes the old price through; move both together.
  const line = image(shade(0.5), { x: RIGHT - 90, y: -56, width: 84, height: 3 });
  const lblCurPrice = label({ name: 'lblCurPrice', type: 'number', size: 50, color: '#C4301E', x: RIGHT + 50, y: -54 });
  const btnBuy = button('btnBuy', { kind: 'red', tip: 'gotobuy', x: RIGHT, y: -134, width: 230, height: 70, size: 28 });
  const lblTips = label({ name: 'lblTips', size: 21, color: '#7A5A38', x: RIGHT, y: -200, width: 400, lines: 2 });
  // The group has no place of its own, so its children keep counting from the panel's middle.
  const deal = group({ name: 'deal' }, line, lblOriPrice, lblCurPrice, btnBuy);
  // The picture goes between the door sheet and the frame: at 360 by 440 it covers the sheet of
  // 350 by 432, and the frame of 376 by 456 encloses it.
  const offer = group(
    { name: 'offer' },
    image(doorSheet(true), { x: -218, y: -6, width: 350, height: 432 }),
    picture,
    image(stageFrame(376, 456), { x: -218, y: -6 }),
    add(image(ribbonPicture(150, 40), { x: -218, y: -208 }), label({ type: 'board', text: '限时皮肤', size: 23 })),
    lblName,
    period,
    lblActiveTime,
    ...nodeItemBg,
    ...cells,
    deal,
  );
  return paperPanel('beautyskinsalepanel', { size: [880, 560], title: '新皮肤', valance: 'cloth' }, offer, lblTips).with(
    beautyskinsalepanel,
    {
      lblActiveTime,
      lblTips,
      lblOriPrice,
      lblCurPrice,
      lblName,
      picture,
      nodeItemBg,
      cells,
      offer,
      deal,
    },
  );
};
