import { equipattrsortpanel } from '../../../src/items/equipment/equipattrsortpanel';
import { grid, paperPanel } from '../../../src/kit';
import buildItem from './equipattrsortitem';

const GAP = 8;

/** Six in a line: a phone has width to spare, but no height. */
export default () => {
  const container = grid({ name: 'container', width: 6 * 118 + 5 * GAP, height: 6 * 46 + 5 * GAP, gap: GAP, y: -10 });
  return paperPanel('equipattrsortpanel', { size: [840, 420], title: '属性筛选', valance: 'fretwork' }, container).with(
    equipattrsortpanel,
    {
      container,
      make: { item: buildItem },
    },
  );
};
