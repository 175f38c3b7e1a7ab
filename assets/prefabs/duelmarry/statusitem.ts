/*
 * Builds a small board with two text lines, which statusitem receives to work with. The caller may
 * position it through place, which is spread last and so overrides the default name and size. The
 * count line starts inactive.
 */
import { nameBoard } from '../../../src/art/kit';
import { statusitem } from '../../../src/contests/tournament/statusitem';
import { group, image, label, type Place } from '../../../src/kit';

const [WIDTH, HEIGHT] = [190, 72];

export default (place: Place = {}) => {
  const statuslab = label({ name: 'statuslab', type: 'scenery', size: 21, width: WIDTH - 24, height: 28 });
  const countlab = label({ name: 'countlab', type: 'scenery', size: 18, width: WIDTH - 24, height: 24, y: -13, active: false });
  const board = image(nameBoard(WIDTH, HEIGHT), { name: 'bg' });
  return group({ name: 'statusitem', width: WIDTH, height: HEIGHT, ...place }, board, statuslab, countlab).with(statusitem, {
    statuslab,
    countlab,
  });
};
