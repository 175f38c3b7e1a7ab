/*
 * Builds two hanging boards at the same spot, one for two letters and one for three. Each board's
 * letters are handed over as an array from top to bottom; both boards start active.
 */
import { tassel } from '../../../src/art/kit';
import { hangingBoard } from '../../../src/art/schools';
import { group, image, label, type Place } from '../../../src/kit';
import { schoolnameitem } from '../../../src/outings/schools/schoolnameitem';

const LETTER = 52;

/** A hanging board, one letter below the other. */
export default (place: Place = {}) => {
  const board = (name: string, names: readonly string[]) => {
    // The letters plus a rim of 34 units: 138 for two letters, 190 for three.
    const height = names.length * LETTER + 34;
    // Centres the column with the first letter on top: y 26 and -26 for two letters, 52, 0 and -52
    // for three.
    const letters = names.map((each, i) =>
      label({ name: each, type: 'title', size: 42, y: ((names.length - 1) / 2 - i) * LETTER, width: 60, height: 52 }),
    );
    const hung = [image(tassel(), { y: -height / 2 - 20 }), image(hangingBoard(height))];
    return { letters, node: group({ name, width: 86, height }, ...hung, ...letters) };
  };
  const [two, three] = [board('two', ['lab', 'lab2']), board('three', ['lab', 'lab2', 'lab3'])];
  return group({ ...place, name: 'schoolnameitem', width: 78, height: 190 }, two.node, three.node).with(schoolnameitem, {
    two: two.letters,
    three: three.letters,
  });
};
