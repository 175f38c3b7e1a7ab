/*
 * Builds the panel for buying levels: a count picker on top, two tracks of awards below it, and
 * the price with its buttons at the foot. Both tracks come from the same helper and differ in
 * caption, tally and height. The wartokenbuylvpanel component receives the picker, the lists and
 * the labels, so that the awards and the price can follow the chosen count.
 */
import { emblem } from '../../../src/art/emblem';
import { currencyBar, lockPicture, wellPicture } from '../../../src/art/kit';
import { watchTally } from '../../../src/art/nightwatch';
import { itemCell } from '../../../src/common/cells';
import { add, button, countPicker, group, image, label, listView, paperPanel } from '../../../src/kit';
import { CELL } from '../../../src/offers/wartoken/cells';
import { wartokenbuylvpanel } from '../../../src/offers/wartoken/wartokenbuylvpanel';

/**
 * The two tracks stand at 50 and -68, that is 118 apart, so wells 108 high leave 10 between them.
 */
const WELL = { width: 730, height: 108 };
/**
 * Centred at 66, the list runs from -219 to 351. That clears the caption, which ends at -262 + 34
 * = -228, and stays inside the well's half width of 365.
 */
const LIST = { width: 570, height: CELL + 6, x: 66, horizontal: true, spaceX: 8 };

/** Cells in a well, under the tally of their track. */
function track(name: string, tip: string, golden: boolean, y: number) {
  const list = listView({ ...LIST, name, cell: () => itemCell().node });
  const node = group(
    { y },
    image(wellPicture(WELL.width, WELL.height), WELL),
    image(watchTally(golden), { x: -324, width: 50, height: 66 }),
    label({ type: 'heading', size: 21, tip, x: -262, width: 68 }),
    list,
  );
  // The panel needs the whole node, the component only the list inside it.
  return { node, list };
}

export default () => {
  const picker = countPicker({ y: 170, ends: false });
  const lblTip = label({ name: 'lblTip', type: 'heading', size: 21, y: 122, width: 600 });
  const free = track('free', 'eliteedition', false, 50);
  const premium = track('premium', 'advancededition', true, -68);
  // Lies over the lower right of the premium tally, which is centred at -324, -68. It is a child
  // of the panel and must be added after the premium track to be drawn on top.
  const nodeLock = image(lockPicture(), { name: 'nodeLock', x: -304, y: -90 }).node;
  const lblPrice = label({ name: 'lblPrice', type: 'number', size: 24, color: '#FFFFFF', x: 14, width: 96 });
  // The coin and the number are children of the bar, so their x counts from the bar's centre and
  // not from the panel's.
  const price = add(
    image(currencyBar(170, 44), { x: -10, y: -188, width: 170, height: 44 }),
    image(emblem('item_9'), { x: -58, width: 36, height: 36 }),
    lblPrice,
  );
  const buybtn = button('buybtn', { kind: 'red', tip: 'buylab', x: 192, y: -188, width: 170, height: 60, size: 25 });
  const jinjiebtn = button('jinjiebtn', {
    kind: 'gold',
    tip: 'advancedwartoken',
    x: -228,
    y: -188,
    width: 186,
    height: 60,
    size: 23,
  });
  return paperPanel(
    'wartokenbuylvpanel',
    { size: [800, 500], title: 'buylv' },
    picker,
    lblTip,
    free.node,
    premium.node,
    nodeLock,
    price,
    buybtn,
    jinjiebtn,
  ).with(wartokenbuylvpanel, {
    picker,
    lblTip,
    lblPrice,
    free: free.list,
    premium: premium.list,
    nodeLock,
    jinjiebtn: jinjiebtn.node,
  });
};
