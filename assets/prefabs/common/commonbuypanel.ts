/*
 * Builds the purchase window: the item with its name and description on top, and below it a number
 * box, a slider, the cost beside what is owned, and the buy button. The upper part and the lower
 * part are separate groups, and commonbuypanel receives both groups as well as the single controls
 * in them. Each purse yields an icon and a number that are passed on under their own field names.
 */
import { currencyBar, wellPicture } from '../../../src/art/kit';
import { itemCell } from '../../../src/common/cells';
import { commonbuypanel } from '../../../src/common/commonbuypanel';
import { add, button, countSlider, editBox, group, image, label, paperPanel, row } from '../../../src/kit';

const WIDTH = 580;

/** A dark bar with a currency's icon and a number. */
const purse = (name: string) => {
  const icon = image(null, { x: -58, width: 34, height: 34 });
  const number = label({ name, type: 'number', size: 19, color: '#ffffff', x: 12, width: 104, height: 26 });
  // The bar is named after its number, so costlab lies in costlabbg. The bar's node is what gets
  // placed in the row, while the icon and number are returned for filling.
  return { icon, number, node: add(image(currencyBar(160, 34), { name: `${name}bg` }), icon, number).node };
};

export default () => {
  const itemBG = itemCell({ name: 'itemBG', size: 114, x: -190 });
  const text = { x: 62, width: 350, align: 'left' } as const;
  const lblItemName = label({ ...text, name: 'lblItemName', type: 'heading', y: 30 });
  const lblItemDesc = label({ ...text, name: 'lblItemDesc', size: 17, lines: 3, y: -22, valign: 'top' });
  // The well has the same centre as nodeItemBack and comes before it among the children, so that
  // the item and its texts lie over it.
  const nodeViewMask = image(wellPicture(WIDTH - 60, 150), { name: 'nodeViewMask', y: 98, width: WIDTH - 60, height: 150 }).node;
  const nodeItemBack = group({ name: 'nodeItemBack', y: 98 }, itemBG, lblItemName, lblItemDesc);

  // Seven characters at most, so the largest number that can be typed is 9999999.
  const editboxBuyNum = editBox('editboxBuyNum', { width: 130, height: 47, kind: 'number', maxLength: 7, size: 21 });
  editboxBuyNum.label?.setStyle({ align: 'center', weight: 700 });
  const slidernode = countSlider({ name: 'slidernode', width: WIDTH - 80, y: -52 });
  const [cost, own] = [purse('costlab'), purse('lblPayItemTotalOwn')];
  const btnBuy = button('buybtn', { tip: 'buylab', kind: 'gold', width: 180, height: 54, size: 23, y: -160 });
  const nodeDownArea = group(
    { name: 'nodeDownArea' },
    group({ name: 'nodeBuyNum', y: -2 }, editboxBuyNum),
    slidernode,
    row(
      { name: 'money', y: -99, gap: 10 },
      label({ tip: 'consume' }),
      cost.node,
      group({ width: 14 }),
      label({ tip: 'own' }),
      own.node,
    ),
    btnBuy,
  );
  const panel = paperPanel('commonbuypanel', { size: [WIDTH, 440], title: 'buy' }, nodeViewMask, nodeItemBack, nodeDownArea);
  // The close button exists only once paperPanel has made it, so it is renamed afterwards. The
  // lookup must find btnclose: with no such child this line throws.
  panel.getChild('btnclose')!.name = 'closebtn';
  return panel.with(commonbuypanel, {
    itemBG,
    nodeItemBack,
    lblItemName,
    lblItemDesc,
    nodeViewMask,
    nodeDownArea,
    editboxBuyNum,
    slidernode,
    costicon: cost.icon,
    costlab: cost.number,
    ownicon: own.icon,
    lblPayItemTotalOwn: own.number,
    btnBuy,
  });
};
