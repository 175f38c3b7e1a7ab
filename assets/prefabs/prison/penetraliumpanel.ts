/*
 * Builds a paper with three niches side by side, each with a name board and a button to choose it.
 * The table of powers drives all of it, while the penetraliumpanel component gets no references.
 */
import { nameBoard } from '../../../src/art/kit';
import { nichePicture } from '../../../src/art/prison/altar';
import { answersAt, button, group, image, label, paperPanel } from '../../../src/kit';
import { penetraliumpanel } from '../../../src/outings/prison/penetraliumpanel';

/**
 * The order sets both the place from left to right and the button's number: revive gets
 * choicebtn1, bless the red choicebtn3.
 */
const powers = [
  ['revive', 'mechanism1'],
  ['cure', 'mechanism2'],
  ['bless', 'mechanism3'],
] as const;

export default () =>
  paperPanel(
    'penetraliumpanel',
    { size: [1000, 500], title: 'penetralium', valance: 'night' },
    ...powers.map(([power, tip], i) => {
      const niche = image(nichePicture(power), { width: 284, height: 272 });
      const board = image(nameBoard(170, 46), { y: -128, width: 170, height: 46 });
      const choice = button(`choicebtn${i + 1}`, {
        kind: i === 2 ? 'red' : 'wood',
        tip: 'choice_',
        size: 27,
        y: -204,
        width: 190,
        height: 66,
      });
      answersAt(choice, niche, board);
      // Places are x -312, 0 and 312, which leaves 28 between niches 284 wide.
      const place = { name: power, x: (i - 1) * 312, y: 38 };
      return group(place, niche, board, label({ type: 'board', size: 24, tip, y: -126 }), choice);
    }),
  ).with(penetraliumpanel, {});
