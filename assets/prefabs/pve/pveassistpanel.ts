/*
 * Builds the panel of players who can be invited. Rows come from the pveassistitem builder through
 * the list's cell option. The notice about adding friends starts hidden in the same area as the
 * list, and both are handed to the component, so that it can swap them.
 */
import { emblem } from '../../../src/art/emblem';
import { pveassistpanel } from '../../../src/campaign/travel/pveassistpanel';
import { group, image, label, listView, paperPanel } from '../../../src/kit';
import buildItem from './pveassistitem';

export default () => {
  const list = listView({ width: 600, height: 372, y: -16, spaceY: 4, cell: buildItem });
  const alone = group(
    { name: 'alone', y: -10, active: false },
    image(emblem('friend'), { width: 150, height: 150, y: 36, opacity: 120 }),
    label({ type: 'heading', size: 23, tip: 'comeherewhenyouaddafriend', y: -76 }),
  );
  const look = { size: [690, 470], title: 'invitablelist', valance: 'bamboo' } as const;
  return paperPanel('pveassistpanel', look, list, alone).with(pveassistpanel, { list, alone });
};
