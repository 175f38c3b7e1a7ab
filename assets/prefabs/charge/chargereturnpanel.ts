/*
 * Builds the rebate panel: the draw with its medal on the left, the time left, the amounts and the
 * ways onward on the right, and a notice over them. Three things start hidden: the drawn ratio,
 * the two rows about the next rebate, and the notice. The component receives them as fields and
 * reveals them as the state demands. Buttons that aren't among the fields are known by their node
 * names only.
 */
import { emblem } from '../../../src/art/emblem';
import { cardPicture, dialogPicture, medalPicture, signMedal } from '../../../src/art/kit';
import { jadeHeap } from '../../../src/art/treasure';
import { getTips } from '../../../src/data/configdata';
import { add, button, group, image, label, pictureButton, row } from '../../../src/kit';
import { inCurrency } from '../../../src/offers/payments/prices';
import { chargereturnpanel } from '../../../src/offers/rebates/chargereturnpanel';
import { bundlePanel, lampBehind, ON_CLOTH } from './bundle';

const RIGHT = 176;
/**
 * Also used as a callback of `map`, which adds an index; a second parameter here would receive it.
 */
const number = (name: string) => label({ name, type: 'number', size: 26, color: '#B8200F' });
/**
 * Tips pass through `inCurrency`, so amounts and their units read alike wherever this is used.
 */
const word = (tip: string) => label({ size: 20, text: inCurrency(getTips(tip)) });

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
  // Stands in the same spot as `lblCurrentCount`. Whoever shows the number has to hide the mark,
  // or they overlap.
  const markNode = label({ name: 'markNode', type: 'title', size: 84, color: '#8A1E14', text: '?' }).node;
  const node = lampBehind({ x: -232, y: 40, radius: 136 }, image(medalPicture('red', 226)), markNode, lblCurrentCount);
  return { node, lblCurrentCount, markNode };
}

function notice() {
  const lbltipsNum = label({ name: 'lbltipsNum', type: 'heading', size: 24, y: 44, width: 380 });
  const okbtn = button('okbtn', { kind: 'red', tip: 'anotherconfirm', y: -68, width: 170, height: 58, size: 24 });
  // Hidden as a whole, so its children need no switch of their own. The jade is a child of the
  // dialog picture and counts from its middle.
  const tipsNode = group(
    { name: 'tipsNode', active: false },
    add(image(dialogPicture(450, 280)), image(jadeHeap(3), { y: 104, width: 96, height: 76 })),
    lbltipsNum,
    okbtn,
  );
  return { tipsNode, lbltipsNum };
}

export default () => {
  // `node` is placed as `medal`; what remains in `drawn` has the names of the component's fields
  // and is spread into them.
  const { node: medal, ...drawn } = ratio();
  const lblLeftGachaCount = label({
    name: 'lblLeftGachaCount',
    size: 20,
    color: ON_CLOTH.text,
    x: -232,
    y: -116,
    width: 220,
  });
  const btnGotoGacha = button('btn_gacha', { kind: 'gold', text: '抽返利', x: -232, y: -172, width: 200, height: 68, size: 28 });
  const lblTime = label({ name: 'lblTime', type: 'number', size: 20, color: ON_CLOTH.accent });
  // Names on the left and right must be in the same order, since each label is matched by
  // position.
  const [lblShowcount, lblReturnCount, lblTotalCount] = ['lblShowcount', 'lblReturnCount', 'lblTotalCount'].map(number);
  // Both rows are off at first and are handed over as one array, so they can appear together. They
  // stand at 70 and 24; the total follows at -22, in the same step of 46, and is visible from the
  // start.
  const nextRows = [
    row({ x: RIGHT, y: 70, gap: 8, active: false }, word('chargereturnshow'), lblShowcount, word('chargeyuan')),
    row(
      { x: RIGHT, y: 24, gap: 8, active: false },
      word('chargereturnyubei'),
      image(emblem('item_9'), { width: 36, height: 36 }),
      lblReturnCount,
      word('yuanbao'),
    ),
  ];
  // Common to both lower buttons. The one that leads to charging sets `kind` after the spread,
  // which is what turns it gold.
  const wood = { kind: 'wood', width: 160, height: 58, size: 23 } as const;
  const told = notice();
  // The notice is the last child, so it lies over everything else when it opens.
  return bundlePanel(
    'chargereturnpanel',
    { size: [880, 500], title: '充值返利', x: RIGHT },
    medal,
    lblLeftGachaCount,
    btnGotoGacha,
    row({ x: RIGHT, y: 130, gap: 8 }, label({ size: 20, color: ON_CLOTH.text, text: `${getTips('endtimetip')}:` }), lblTime),
    image(cardPicture('normal', 430, 204), { x: RIGHT, y: 4, width: 430, height: 204 }),
    ...nextRows,
    row({ x: RIGHT, y: -22, gap: 8 }, word('chargereturncount'), lblTotalCount, word('chargeyuan')),
    label({ type: 'note', size: 18, tip: 'chargereturntips', x: RIGHT, y: -62, width: 400 }),
    button('btn_record', { ...wood, tip: 'returnlog', x: RIGHT - 100, y: -156 }),
    button('btn_gotoCharge', { ...wood, kind: 'gold', tip: 'gotocharge', x: RIGHT + 90, y: -156 }),
    pictureButton('btn_help', signMedal('help', 40), { x: -60, y: 188, width: 44, height: 44 }),
    told.tipsNode,
  ).with(chargereturnpanel, {
    ...drawn,
    ...told,
    btnGotoGacha,
    lblLeftGachaCount,
    lblTime,
    nextRows,
    lblShowcount,
    lblReturnCount,
    lblTotalCount,
  });
};
