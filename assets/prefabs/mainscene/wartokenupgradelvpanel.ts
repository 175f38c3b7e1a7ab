/*
 * Builds the panel for buying the advanced token: a night scene with the golden tally and the buy
 * button at the left, and two lists of awards at the right. The upper list is for awards given at
 * once, the lower for those that come with further levels. The wartokenupgradelvpanel component
 * receives only the button and the two lists; the rest is fixed decoration and text.
 */
import { wellPicture } from '../../../src/art/kit';
import { nightStreet, watchTally } from '../../../src/art/nightwatch';
import { itemCell } from '../../../src/common/cells';
import { getTips } from '../../../src/data/configdata';
import { RichText } from '../../../src/engine';
import { button, group, image, label, listView, paperPanel } from '../../../src/kit';
import { CELL } from '../../../src/offers/wartoken/cells';
import { wartokenupgradelvpanel } from '../../../src/offers/wartoken/wartokenupgradelvpanel';

const [PER_LINE, GAP] = [6, 8];
/**
 * Six cells to a line and two lines to be seen, each cell counted with its gap. The size follows
 * CELL, which the other token panels share.
 */
const LIST = { width: PER_LINE * (CELL + GAP), height: 2 * (CELL + GAP) + 2 };
/**
 * The centre line for everything in the right half.
 */
const RIGHT = 134;

function awards(name: string, y: number) {
  const list = listView({ ...LIST, name, x: RIGHT, y, gridnum: PER_LINE, spaceX: GAP, spaceY: GAP, cell: () => itemCell().node });
  // The well is 26 wider and 14 higher than the list, a rim of 13 at the sides and 7 above and
  // below. It is returned apart so that the panel can add it first and the list is drawn over it.
  return { list, well: image(wellPicture(LIST.width + 26, LIST.height + 14), { x: RIGHT, y }) };
}

/** A line in which some words have a colour of their own. */
function richLine(tip: string, y: number) {
  // addComponent gives back the RichText, so `line` is the component and the colour has to be set
  // through its node.
  const line = group({ name: tip, x: RIGHT, y, width: 520, height: 28 }).addComponent(RichText);
  line.node.color = '#3E2415';
  Object.assign(line, { size: 18, align: 'center' });
  // A RichText is not built by label(), so the text for the key is looked up here.
  line.text = getTips(tip);
  return line;
}

export default () => {
  const [atOnce, later] = [awards('atOnce', 90), awards('later', -166)];
  const btnBuy = button('btnBuy', { kind: 'gold', x: -292, y: -196, width: 210, height: 68, size: 30 });
  return paperPanel(
    'wartokenupgradelvpanel',
    { size: [900, 560], title: 'advancedwartoken' },
    image(nightStreet(250, 360), { x: -292, y: 34 }),
    image(watchTally(true), { x: -292, y: 74, width: 152, height: 200 }),
    label({ type: 'scenery', tip: 'advancededition', size: 36, color: '#FFE08A', x: -292, y: -78, width: 230 }),
    btnBuy,
    label({ type: 'heading', size: 22, color: '#8A1E14', tip: 'activatereceiverewardsdirectly', x: RIGHT, y: 202 }),
    atOnce.well,
    atOnce.list,
    label({ type: 'heading', size: 22, color: '#8A1E14', tip: 'activateadvancedcombatorderbonus', x: RIGHT, y: -30 }),
    richLine('unlockrewardupgradetolevel', -57),
    later.well,
    later.list,
  ).with(wartokenupgradelvpanel, { btnBuy, atOnce: atOnce.list, later: later.list });
};
