import { emblem } from '../../../src/art/emblem';
import { image, type Place } from '../../../src/kit';
import { ITEMID_SHELL_MONEY } from '../../../src/proto';

/** A small piece of jade beside a price. */
export const jade = (place: Place) =>
  image(emblem(String(ITEMID_SHELL_MONEY)), { name: 'jade', width: 32, height: 32, ...place });
