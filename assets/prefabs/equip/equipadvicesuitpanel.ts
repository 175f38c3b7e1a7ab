/*
 * Puts a page view into a paper panel; each page has the 580 by 390 size of the item that
 * buildPage makes.
 */
import { equipadvicesuitpanel } from '../../../src/items/equipment/equipadvicesuitpanel';
import { pageView, paperPanel } from '../../../src/kit';
import buildPage from './equipadvicesuititem';

export default () => {
  const pages = pageView({ name: 'pages', y: -10, width: 580, height: 390, cell: buildPage });
  return paperPanel('equipadvicesuitpanel', { size: [750, 490], title: 'allsuit', valance: 'fretwork' }, pages).with(
    equipadvicesuitpanel,
    { pages },
  );
};
