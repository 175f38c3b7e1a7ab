import { emblem } from '../../../src/art/emblem';
import { dialogPicture, medalPicture, signMedal, wellPicture } from '../../../src/art/kit';
import { jadeHeap } from '../../../src/art/treasure';
import { getTips } from '../../../src/data/configdata';
import { add, button, group, image, label, paperPanel, pictureButton, row } from '../../../src/kit';
import { chargereturnpanel } from '../../../src/offers/rebates/chargereturnpanel';

const RIGHT = 176;
const number = (name: string, text = '', size = 26) => label({ name, type: 'number', size, color: '#B8200F', text });
const word = (tip: string) => label({ size: 20, tip });

/** A great medal that hides its number until the first draw. */
function ratio() {
  const lblCurrentCount = label({
    name: 'lblCurrentCount',
    type: 'number',
    size: 52,
    color: '#FFE08A',
    outline: true,
    active: false,
  });
  const markNode = label({ name: 'markNode', type: 'title', size: 84, color: '#8A1E14', text: '?' }).node;
  const node = group({ x: -232, y: 36 }, image(medalPicture('red', 236)), markNode, lblCurrentCount);
  return { node, lblCurrentCount, markNode };
}

function notice() {
  const lbltipsNum = label({ name: 'lbltipsNum', type: 'heading', size: 24, y: 44, width: 380 });
  const okbtn = button('okbtn', { kind: 'red', tip: 'anotherconfirm', y: -68, width: 170, height: 58, size: 24 });
  const tipsNode = group(
    { name: 'tipsNode', active: false },
    add(image(dialogPicture(450, 280)), image(jadeHeap(3), { y: 104, width: 96, height: 76 })),
    lbltipsNum,
    okbtn,
  );
  return { tipsNode, lbltipsNum };
}

export default () => {
  const { node: medal, ...drawn } = ratio();
  const lblLeftGachaCount = label({ name: 'lblLeftGachaCount', size: 20, tip: 'chargegacha', x: -232, y: -106, width: 220 });
  const btnGotoGacha = button('btn_gacha', { kind: 'red', text: '抽返利', x: -232, y: -166, width: 200, height: 68, size: 28 });
  const lblTime = label({ name: 'lblTime', type: 'number', size: 20, text: getTips('timetip', 10, '20', '45', '50') });
  const [lblShowcount, lblReturnCount] = [number('lblShowcount', '200'), number('lblReturnCount', '300')];
  const lblTotalCount = number('lblTotalCount', '0');
  const wood = { kind: 'wood', width: 160, height: 58, size: 23 } as const;
  const told = notice();
  return paperPanel(
    'chargereturnpanel',
    { size: [840, 500], title: '充值返利', valance: 'cloth' },
    medal,
    lblLeftGachaCount,
    btnGotoGacha,
    row({ x: RIGHT, y: 178, gap: 8 }, label({ size: 20, text: `${getTips('endtimetip')}:` }), lblTime),
    image(wellPicture(430, 208), { x: RIGHT, y: 44 }),
    row({ x: RIGHT, y: 106, gap: 8 }, word('chargereturnshow'), lblShowcount, word('chargeyuan')),
    row(
      { x: RIGHT, y: 58, gap: 8 },
      word('chargereturnyubei'),
      image(emblem('item_9'), { width: 36, height: 36 }),
      lblReturnCount,
      word('yuanbao'),
    ),
    row({ x: RIGHT, y: 10, gap: 8 }, word('chargereturncount'), lblTotalCount, word('chargeyuan')),
    label({ type: 'note', size: 17, tip: 'chargereturntips', x: RIGHT, y: -30, width: 400 }),
    button('btn_record', { ...wood, tip: 'returnlog', x: RIGHT - 100, y: -166 }),
    button('btn_gotoCharge', { ...wood, kind: 'gold', tip: 'gotocharge', x: RIGHT + 90, y: -166 }),
    pictureButton('btn_help', signMedal('help', 40), { x: 340, y: 234, width: 40, height: 40 }),
    told.tipsNode,
  ).with(chargereturnpanel, {
    ...drawn,
    ...told,
    btnGotoGacha,
    lblLeftGachaCount,
    lblTime,
    lblShowcount,
    lblReturnCount,
    lblTotalCount,
  });
};
