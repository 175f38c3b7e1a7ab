/*
 * Paints each house alone on a picture of one size, either from its list of things or, for the
 * hall, with the great lamp.
 */
import type { Picture } from '../engine/picture';
import { picture } from './kit/base';
import { greatLamp } from './leaguehall';
import { place, type Thing } from './scenery/things';

/** The houses of a league as they stand in its yard, each by itself. */
const houses = {
  hall: [],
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
    if (name !== 'hall') return;
    // Shifted first and scaled after, the lamp's foot comes to 430 × 0.64 - 50 = 225.2, level with
    // the other houses at 222 to 232.
    brush.translate(0, -50);
    brush.scale(0.64, 0.64);
    greatLamp(brush);
  });
