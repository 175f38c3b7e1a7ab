/*
 * Builds one row with a name, the present value, an arrow and the next value over a row picture.
 */
import { rowPicture, signMedal } from '../../../src/art/kit';
import { group, image, label } from '../../../src/kit';
import { fairylandupgradeitem } from '../../../src/outings/fairyland/fairylandupgradeitem';

const [WIDTH, HEIGHT] = [530, 46];

/** What a house is good for, now and later, on a line of its own. */
export default () => {
  const bg = image(rowPicture(false, WIDTH, HEIGHT), { name: 'bg', width: WIDTH, height: HEIGHT }).node;
  const text = { size: 22, height: 34 } as const;
  // Counted from the centre of the row: the name starts at -247 and ends at -37, curlab spans -35
  // to 115 and nextlab 124 to 264, one short of the edge. There is no room to widen one alone.
  const namelab = label({ name: 'namelab', ...text, align: 'left', anchor: [0, 0.5], x: -WIDTH / 2 + 18, width: 210 });
  const curlab = label({ name: 'curlab', type: 'number', ...text, x: 40, width: 150 });
  const nextlab = label({ name: 'nextlab', type: 'number', ...text, x: 194, width: 140 });
  const gotoicon = image(signMedal('right', 28, 'gold'), { name: 'gotoicon', x: 118 }).node;
  return group({ name: 'fairylandupgradeitem', width: WIDTH, height: HEIGHT }, bg, namelab, curlab, gotoicon, nextlab).with(
    fairylandupgradeitem,
    { bg, namelab, curlab, nextlab, gotoicon },
  );
};
