/*
 * Builds the panel with four cards in a row under a title board. Cards and title labels are passed
 * to the component as arrays in their order from left to right.
 */
import { titleBoard } from '../../../src/art/kit';
import { secretitem } from '../../../src/campaign/instances/secretitem';
import { secretpanel } from '../../../src/campaign/instances/secretpanel';
import { add, image, label, paperPanel, row } from '../../../src/kit';
import buildCard from './secretitem';

/** The four secret territories, from the raw leather to the lit puppet. */
export default () => {
  const cards = [1, 2, 3, 4].map(() => buildCard());
  // The title is four separate labels, 48 apart and centred on the board, so its text has to be
  // shared out among them.
  const lblLuBanSecurityTerritory = [-72, -24, 24, 72].map((x) => label({ type: 'title', size: 40, x, y: 4 }));
  const title = add(image(titleBoard(290), { name: 'titlebg', width: 290, y: 220 }), ...lblLuBanSecurityTerritory);
  return paperPanel(
    'secretpanel',
    { size: [1010, 444], valance: 'bamboo' },
    row({ name: 'list', gap: 10, y: -10 }, ...cards),
    title,
  ).with(secretpanel, { lblLuBanSecurityTerritory, cards: cards.map((card) => card.getComponent(secretitem)!) });
};
