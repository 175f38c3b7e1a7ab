/*
 * Builds one record row, with a rich text at the left and a note for the time at the right.
 */
import { rowPicture } from '../../../src/art/kit';
import { RichText } from '../../../src/engine';
import { group, image, label } from '../../../src/kit';
import { battlerecorditem } from '../../../src/outings/schoolbattle/battlerecorditem';

export const ROW = { width: 700, height: 84 };

export default () => {
  // addComponent gives back the RichText and not the group, so the node has to be reached through
  // contentlab.node.
  const contentlab = group({ name: 'contentlab', x: -330, y: 0, anchor: [0, 0.5], width: 520, height: 60 }).addComponent(
    RichText,
  );
  contentlab.node.color = '#3E2415';
  // From x -330 a line of 530 units ends at 200, short of the time label, which begins at 274 - 62
  // = 212.
  Object.assign(contentlab, { size: 23, maxWidth: 530 });
  const timelab = label({ name: 'timelab', type: 'note', size: 21, x: 274, width: 124 });
  return group(
    { name: 'battlerecorditem', ...ROW },
    image(rowPicture(false, ROW.width, ROW.height - 4), ROW),
    contentlab,
    timelab,
  ).with(battlerecorditem, { contentlab, timelab });
};
