/*
 * Builds a tile with two faces on one card: ybnode for jade and cardnode for a monthly card. The
 * line vipexpvalue and the buy button lie outside both, so they serve either face. The component
 * receives the labels and the pictures to choose from.
 */
import { emblem } from '../../../src/art/emblem';
import { cardPicture, ribbonPicture, signMedal } from '../../../src/art/kit';
import { JADE_HEAPS, jadeHeap } from '../../../src/art/treasure';
import { Label } from '../../../src/engine';
import { add, button, group, image, label, pictureButton, row } from '../../../src/kit';
import { chargeitem } from '../../../src/offers/payments/chargeitem';

export const TILE = { width: 152, height: 300 };
const RED = '#B8200F';

export default () => {
  const { width, height } = TILE;
  // A function, since a node can hang in one place only and two parts need this picture.
  const jade = () => image(emblem('item_9'), { width: 28, height: 28 });
  const number = (name: string, size: number, color?: string) => label({ name, type: 'number', size, color });
  // Shows heap 1 until changed. The component's picRess lists heaps from 1 up, so heap n is at
  // index n - 1.
  const ybicon = image(jadeHeap(1), { name: 'ybicon', y: 78 });
  const yblab = number('yblab', 25);
  const sendlab = number('sendlab', 20, RED);
  // Has no picture of its own yet; flagbg and flagwords give the component ribbons and words for
  // it. The label is its child and disappears with it.
  const doublevalue = image(null, { name: 'doublevalue', x: -44, y: height / 2 - 20, width: 64, height: 30 });
  const lblFlag = label({ name: 'lblFlag', type: 'button', size: 18, x: -4, y: 1, width: 50 });
  add(doublevalue, lblFlag);
  const firsttip = label({ name: 'firsttip', type: 'note', size: 16, y: -46, width: width - 12 });
  const ybnode = group(
    { name: 'ybnode' },
    ybicon,
    doublevalue,
    row({ y: 13, gap: 4 }, jade(), yblab),
    row({ y: -18, gap: 5 }, label({ size: 18, color: RED, tip: 'additional' }), sendlab),
    firsttip,
  );

  const monthcardIcon = image(null, { name: 'monthcardIcon', y: 66, width: 92, height: 92 });
  const monthcardsendlab = number('monthcardsendlab', 21);
  const daylabel = number('daylabel', 18);
  const surplusdaynode = row({ name: 'surplusdaynode', y: -46 }, label({ type: 'note', size: 17, text: '剩余：' }), daylabel);
  // Covers the same area as ybnode, so switch one off when the other goes on. It starts inactive,
  // which makes jade the first face.
  const cardnode = group(
    { name: 'cardnode', active: false },
    label({ type: 'heading', size: 21, tip: 'monthlycard', y: 126 }),
    monthcardIcon,
    row({ y: -16, gap: 5 }, label({ size: 18, tip: 'altogether' }), monthcardsendlab),
    surplusdaynode,
    pictureButton('helpbtn', signMedal('help', 34), { x: 52, y: 126 }),
  );

  const vipexpvalue = label({ name: 'vipexpvalue', type: 'note', size: 16, y: -72, width: width - 12 });
  // Ends at -116 - 26 = -142, 8 above the tile's edge. The button bears the name chargeitem, while
  // the tile is chargetile.
  const buy = button('chargeitem', { kind: 'gold', y: -116, width: 130, height: 52, size: 24 });
  // Inactive when built, so a tile must be switched on before it is seen.
  return group(
    { name: 'chargetile', ...TILE, active: false },
    image(cardPicture('normal', width, height), { name: 'bg' }),
    ybnode,
    cardnode,
    vipexpvalue,
    buy,
  ).with(chargeitem, {
    ybnode,
    yblab,
    sendlab,
    ybicon,
    picRess: Array.from({ length: JADE_HEAPS }, (_, i) => jadeHeap(i + 1)),
    doublevalue,
    lblFlag,
    flagbg: [ribbonPicture(64, 30), ribbonPicture(64, 30)],
    flagwords: ['首购', '另赠'],
    firsttip,
    cardnode,
    monthcardIcon,
    monthcardsendlab,
    surplusdaynode,
    daylabel,
    vipexpvalue,
    rmblab: buy.text!.node.getComponent(Label)!,
  });
};
