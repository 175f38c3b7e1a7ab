/*
 * Draws the rail and leaves the scrolls to the component, which gets their builder and the step
 * from one to the next.
 */
import { stripPicture } from '../../../src/art/kit';
import { group, image } from '../../../src/kit';
import { skinshopshelf } from '../../../src/offers/shops/skins/skinshopshelf';
import buildItem, { SCROLL } from './skinshopitem';

const GAP = 20;
/**
 * Four full steps wide; the 14 units above a scroll's height leave space for the rail.
 */
export const SHELF = { width: 4 * (SCROLL.width + GAP), height: SCROLL.height + 14 };

/** A rail from which four scrolls hang. */
export default () =>
  group(
    { name: 'skinshopshelf', ...SHELF },
    image(stripPicture(SHELF.width, 16), { name: 'rail', y: SHELF.height / 2 - 8, width: SHELF.width, height: 16 }),
  ).with(skinshopshelf, { step: SCROLL.width + GAP, makeItem: buildItem });
