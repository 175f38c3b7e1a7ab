import { stripPicture } from '../../../src/art/kit';
import { group, image } from '../../../src/kit';
import { skinshopshelf } from '../../../src/offers/shops/skins/skinshopshelf';
import buildItem, { CARD } from './skinshopitem';

const GAP = 16;
export const SHELF = { width: 4 * (CARD.width + GAP) + 20, height: CARD.height + 30 };

/** A rail from which the costumes hang. */
export default () =>
  group(
    { name: 'skinshopshelf', ...SHELF },
    image(stripPicture(SHELF.width, 18), { name: 'rail', y: SHELF.height / 2 - 10, width: SHELF.width, height: 18 }),
  ).with(skinshopshelf, { step: CARD.width + GAP, makeItem: buildItem });
