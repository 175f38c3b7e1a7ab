/*
 * Builds the side panel with two tabs, one list for gains and one for costs, which lie over the
 * same area, and a hidden heading for the case without an upgrade. The component gets the toggles,
 * both lists and the two row builders under make, and both lists are handed over without rows.
 */
import { getTips } from '../../../src/data/configdata';
import { upgradedespanel } from '../../../src/generals/growth/upgradedespanel';
import { add, button, group, label, paperPanel, scrollList, tabs } from '../../../src/kit';
import buildGain from './deslabitem';
import buildCost from './upgradedesitem';

const LIST = { x: 0, y: -4, width: 520, height: 400, gap: 6, padding: 4 };
/** Room for the words above the gains. */
const CAPTION = 32;

/** Opens to the right of the training board. */
export default () => {
  const choice = tabs(
    [
      { name: 'toggle_StarAdd', tip: 'upgradestaradd' },
      { name: 'toggle_StarConsume', tip: 'upgradestarcost' },
    ],
    { y: 232, tabWidth: 190, gap: 12 },
  );
  // Shorter by the caption and moved down by half of it, so the lower edge stays put: 368 high
  // around -20 runs from 164 to -204, while the costs run from 196 to -204.
  const gains = scrollList({ ...LIST, y: LIST.y - CAPTION / 2, height: LIST.height - CAPTION, name: 'gains' });
  const caption = getTips('raisestarskill') + getTips('colon');
  // Counted from the middle of the gains list. Height 200 there is 180 in the panel, the middle of
  // the strip from 164 to 196 that the shorter list leaves free.
  const above = { x: -LIST.width / 2 + 14, y: LIST.height / 2 };
  // The caption is a child of the gains node, so it is hidden and shown together with that list.
  add(gains.node, label({ ...above, text: caption, type: 'heading', size: 22, width: 300, anchor: [0, 0.5], align: 'left' }));
  const costs = scrollList({ ...LIST, name: 'costs' });
  for (const list of [gains, costs]) list.caculateEachChildSize = true;
  const cannottip = label({ tip: 'cannoupgradestar', type: 'heading', size: 24, width: 440, active: false }).node;
  return paperPanel(
    'upgradedespanel',
    { size: [580, 620], x: 275, valance: 'fretwork' },
    choice.node,
    gains,
    costs,
    cannottip,
    group(
      { name: 'buttons', y: -254 },
      button('lookattbtn', { kind: 'wood', tip: 'lookatt', size: 25, x: -126, width: 200, height: 64 }),
      button('gotoupstarbtn', { tip: 'gotoupstar', size: 25, x: 126, width: 200, height: 64 }),
    ),
  ).with(upgradedespanel, {
    toggle_StarAdd: choice.toggles[0],
    toggle_StarConsume: choice.toggles[1],
    gains,
    costs,
    cannottip,
    make: { gain: buildGain, cost: buildCost },
  });
};
