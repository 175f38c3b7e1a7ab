/*
 * Sets two kite cards side by side in one panel and ties them together both ways: the panel
 * component receives the two card components, and each card receives the panel as its fatherPanel.
 */
import { getTips } from '../../../src/data/configdata';
import { paperPanel, put } from '../../../src/kit';
import { platformstartuppanel } from '../../../src/outings/kites/platformstartuppanel';
import { platformstartuppanelitem } from '../../../src/outings/kites/platformstartuppanelitem';
import { startupCard } from './platformstartuppanelitem';

export default () => {
  // Cards 440 wide at -232 and 232 leave 24 between them.
  const [normal, luxury] = [put(startupCard('bamboo'), { x: -232, y: -8 }), put(startupCard('barge'), { x: 232, y: -8 })];
  const title = ['mu', 'biao', 'xuan', 'ze'].map((letter) => getTips(letter)).join('');
  const panel = paperPanel('platformstartuppanel', { size: [960, 560], title, valance: 'water' }, normal, luxury);
  const cards = {
    normal: normal.getComponent(platformstartuppanelitem)!,
    luxury: luxury.getComponent(platformstartuppanelitem)!,
  };
  panel.with(platformstartuppanel, cards);
  // This has to follow panel.with, since the panel component can't be fetched before it is
  // attached.
  for (const card of Object.values(cards)) card.fatherPanel = panel.getComponent(platformstartuppanel)!;
  return panel;
};
