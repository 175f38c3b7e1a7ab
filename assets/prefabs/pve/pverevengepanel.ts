/*
 * Builds a titled panel around one list, whose cells come from the revenge row's builder, and
 * hands that list to pverevengepanel.
 */
import { pverevengepanel } from '../../../src/campaign/map/pverevengepanel';
import { listView, paperPanel } from '../../../src/kit';
import buildItem from './pverevengeitem';

export default () => {
  const list = listView({ width: 600, height: 372, y: -16, spaceY: 4, cell: buildItem });
  return paperPanel('pverevengepanel', { size: [690, 470], title: 'revengelist', valance: 'bamboo' }, list).with(
    pverevengepanel,
    { list },
  );
};
