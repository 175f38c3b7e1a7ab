import { flat, sceneryFor } from '../../../src/art/scenery';
import { image } from '../../../src/kit';

/** The theatre before the play, as wide as a poster: lamps and whoever stands before them are all that is lit. */
export function darkHall() {
  const hall = image(flat(sceneryFor('WantedScene'), 916, 496), { name: 'hall' });
  hall.node.color = '#6E4660';
  return hall;
}
