/*
 * Builds a name board with a small plate for the title below it, and hands over both labels and
 * the group of the plate.
 */
import { nameBoard, rowPicture } from '../../../src/art/kit';
import { group, image, label, type Place } from '../../../src/kit';
import { schoolname } from '../../../src/outings/schools/schoolname';

/** The board with a school's name, and below it the player's title there. */
export default (place: Place = {}) => {
  const namelab = label({ name: 'namelab', type: 'board', size: 21, y: 2 });
  const lvlab = label({ name: 'lvlab', type: 'heading', size: 20, width: 70 });
  const levelnode = group({ name: 'levelnode', y: -32 }, image(rowPicture(false, 92, 30)), lvlab);
  const board = image(nameBoard(), { name: 'bg', width: 116, height: 38 });
  // The plate comes first because it reaches up to y -17 and the board down to -19, so the board
  // covers its upper edge.
  return group({ ...place, name: 'schoolname', width: 116, height: 38 }, levelnode, board, namelab).with(schoolname, {
    namelab,
    levelnode,
    lvlab,
  });
};
