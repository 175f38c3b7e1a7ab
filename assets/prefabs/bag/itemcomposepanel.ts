/*
 * Builds the panel in which one item is composed into another. Source and product stand left and
 * right of an arrow, with a progress bar under the first and a price under the second. A count
 * picker and the compose button follow below. All parts that change are handed to the
 * itemcomposepanel component.
 */
import { currencyBar, signMedal, wellPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { RichText } from '../../../src/engine';
import { itemcomposepanel } from '../../../src/items/bag/itemcomposepanel';
import { add, button, countPicker, group, image, label, paperPanel, progressBar } from '../../../src/kit';

const WIDTH = 560;
/**
 * Distance of each item from the middle; the bar and the price use it too, so they stay centred
 * under their items.
 */
const SIDE = 130;

/** One of the two things, its name below. */
function thing(name: string, x: number) {
  // The name also goes into the label's node name, so 'source' gives a label node called
  // lblsource.
  const cell = itemCell({ name, size: 112, x, y: 92 });
  return { cell, text: label({ name: `lbl${name}`, type: 'heading', size: 20, width: 210, x, y: 16 }) };
}

export default () => {
  const [source, product] = [thing('source', -SIDE), thing('product', SIDE)];
  // Its centre is at 214 and it is 56 wide, so it starts at 186, right where the product cell ends
  // (130 + 112 / 2).
  const lblMade = label({ name: 'lblMade', type: 'number', size: 22, color: '#2F7A5E', x: SIDE + 84, y: 56, width: 56 });
  const progress = group({ name: 'progress' }).addComponent(RichText);
  Object.assign(progress, { size: 18, align: 'center' });
  progress.node.color = '#FFF0CC';
  // The rich text is a child of the bar, so it moves with it and lies over its filling.
  const bar = add(progressBar('jade', { name: 'bar', width: 204, height: 24, x: -SIDE, y: -24 }), progress);
  const lblPrice = label({ name: 'lblPrice', type: 'number', size: 21, color: '#FFF0CC', x: 12, width: 100 });
  const currency = image(null, { name: 'currency', x: -68, width: 44, height: 44 });
  // Icon and figure are children of the price board, so hiding or moving that one node takes both
  // along.
  const price = add(
    image(currencyBar(160, 36), { name: 'price', x: SIDE, y: -24, width: 160, height: 36 }),
    currency,
    lblPrice,
  ).node;
  const selectCountCtrl = countPicker({ name: 'selectCountCtrl', y: -96 });
  const btnCompose = button('btnCompose', { tip: 'compose', width: 190, height: 56, size: 24, y: -170 });
  // The well comes first among the children, because the cells, bar and price must lie over it.
  return paperPanel(
    'itemcomposepanel',
    { size: [WIDTH, 450], title: 'itemcompose' },
    image(wellPicture(WIDTH - 56, 210), { y: 58, width: WIDTH - 56, height: 210 }),
    image(signMedal('right', 46, 'gold'), { y: 92 }),
    source.cell,
    source.text,
    bar,
    product.cell,
    product.text,
    lblMade,
    price,
    selectCountCtrl,
    btnCompose,
  ).with(itemcomposepanel, {
    source: source.cell,
    product: product.cell,
    lblSource: source.text,
    lblProduct: product.text,
    lblMade,
    bar,
    progress,
    price,
    lblPrice,
    currency,
    selectCountCtrl,
    btnCompose,
  });
};
