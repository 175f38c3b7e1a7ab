import { upgradedespanel } from '../../../src/generals/growth/upgradedespanel';
import { button, group, label, paperPanel, scrollList, tabs } from '../../../src/kit';
import buildGain from './deslabitem';
import buildCost from './upgradedesitem';

const LIST = { x: 0, y: -4, width: 520, height: 400, gap: 6, padding: 4 };

/** Opens to the right of the training board. */
export default () => {
  const choice = tabs(
    [
      { name: 'toggle_StarAdd', tip: 'upgradestaradd' },
      { name: 'toggle_StarConsume', tip: 'upgradestarcost' },
    ],
    { y: 232, tabWidth: 190, gap: 12 },
  );
  const [gains, costs] = ['gains', 'costs'].map((name) => scrollList({ ...LIST, name }));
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
