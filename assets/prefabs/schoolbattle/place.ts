import { silkBanner } from '../../../src/art/ranking';
import { group, image, label, type Place } from '../../../src/kit';
import { placemark } from '../../../src/outings/schoolbattle/cards';

/** The place at the left of a row: a medal for each of the first three, else a text. */
export function placeMark(place: Place & { width: number }): placemark {
  const medals = [1, 2, 3].map((rank) => image(silkBanner(rank), { name: `rankno${rank}`, active: false }));
  const text = label({ name: 'ranknolab', type: 'heading', size: 23, color: '#B8391C', width: place.width });
  return group({ name: 'place', ...place }, ...medals, text)
    .with(placemark, { medals, text })
    .getComponent(placemark)!;
}
