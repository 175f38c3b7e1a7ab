import type { Picture } from '../engine/picture';
import { picture } from './kit/base';
import { place, type Thing } from './scenery/things';

/** The houses of a league as they stand in its yard, each by itself. */
const houses = {
  hall: [['palace', 0, 226, 150]],
  tasks: [['inn', 0, 226, 134, 'blue']],
  wall: [
    ['house', 0, 222, 168, 'teal'],
    ['stele', -62, 232, 64],
    ['stele', 62, 232, 64],
  ],
} satisfies Record<string, readonly Thing[]>;

export const leagueHouse = (name: keyof typeof houses): Picture =>
  picture(`leaguehouse/${name}`, 300, 250, (brush) => {
    brush.translate(150, 0);
    place(brush, name, houses[name]);
  });
