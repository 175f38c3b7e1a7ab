/*
 * Lays out a panel for using a number of one item: the item with its name and tips in a well, a
 * currency bar with a number, a count slider and the button. The parts are both placed in the
 * panel and passed to its component, which receives them as ready references.
 */
import { currencyBar, wellPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { commonusepanel } from '../../../src/common/commonusepanel';
import { add, button, countSlider, group, image, label, paperPanel } from '../../../src/kit';

const WIDTH = 580;

export default () => {
  const itemBG = itemCell({ name: 'itemBG', size: 114, x: -190 });
  const text = { x: 62, width: 350, align: 'left' } as const;
  const lblItemName = label({ ...text, name: 'lblItemName', type: 'heading', y: 30 });
  const lblTips = label({ ...text, name: 'lblTips', size: 17, lines: 3, y: -22, valign: 'top' });
  const itemnode = group(
    { name: 'itemnode', y: 88 },
    image(wellPicture(WIDTH - 60, 150), { width: WIDTH - 60, height: 150 }),
    itemBG,
    lblItemName,
    lblTips,
  );
  const costlab = label({ name: 'costlab', type: 'number', size: 21, color: '#ffffff', width: 150, height: 28 });
  const slidernode = countSlider({ name: 'slidernode', width: WIDTH - 80, y: -66 });
  // add puts the number inside the bar, so hiding or moving nodeBuyNum takes costlab with it.
  const nodeBuyNum = add(image(currencyBar(170, 34), { name: 'nodeBuyNum', y: -14 }), costlab).node;
  const btnBuy = button('buybtn', { tip: 'use', width: 180, height: 54, size: 23, y: -138 });
  const panel = paperPanel('commonusepanel', { size: [WIDTH, 410], title: 'use' }, itemnode, nodeBuyNum, slidernode, btnBuy);
  // The rename has to wait until paperPanel has made its btnclose child. From then on the button
  // is found in this panel only as closebtn.
  panel.getChild('btnclose')!.name = 'closebtn';
  return panel.with(commonusepanel, { itemnode, itemBG, lblItemName, lblTips, slidernode, nodeBuyNum, costlab, btnBuy });
};
