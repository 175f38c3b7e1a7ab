/*
 * Builds one group of the probability list: a title, a line and a grid. The component gets the
 * function that builds an item, not finished items, so the grid starts empty.
 */
import { dividerPicture } from '../../../src/art/kit';
import { Layout } from '../../../src/engine';
import { lotteryprobabilitycell } from '../../../src/generals/draws/lotteryprobabilitycell';
import { group, image, label } from '../../../src/kit';
import buildPrize from './lotteryprobabilityitem';

const WIDTH = 760;

export default () => {
  const lblTitle = label({ name: 'lblTitle', type: 'heading', size: 25, y: -22, width: WIDTH - 40 });
  const nodeItems = group({ name: 'nodeItems', y: -50, width: WIDTH, height: 125, anchor: [0.5, 1] });
  // Six items of 122 fit in a row: 6 * 122 + 5 * 4 = 752 of 760.
  nodeItems.addComponent(Layout).set({ kind: 'grid', spaceX: 4, fits: false, align: 'center' });
  const line = image(dividerPicture(WIDTH - 60), { y: -44, width: WIDTH - 60 });
  // Anchored at the top, so the contents have negative y; 175 is 50 for the title plus one row of
  // 125.
  const place = { name: 'lotteryprobabilitycell', width: WIDTH, height: 175, anchor: [0.5, 1] } as const;
  const node = group(place, lblTitle, line, nodeItems).with(lotteryprobabilitycell, { lblTitle, nodeItems });
  Object.assign(node.getComponent(lotteryprobabilitycell)!, { prfbOddsItem: buildPrize });
  return node;
};
