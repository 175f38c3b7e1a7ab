import { pveassistpanel } from '../../../src/campaign/travel/pveassistpanel';
import { listView, paperPanel } from '../../../src/kit';
import buildItem from './pveassistitem';

export default () => {
  const list = listView({ width: 600, height: 372, y: -16, spaceY: 4, cell: buildItem });
  return paperPanel('pveassistpanel', { size: [690, 470], title: 'invitablelist' }, list).with(pveassistpanel, { list });
};
