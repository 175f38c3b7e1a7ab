/*
 * Builds a row with two empty places for heads on the left, their names below them, and a text of
 * up to three lines on the right. All but the knot goes to petskillconverging.
 */
import { knotPicture } from '../../../src/art/growth';
import { petskillconverging } from '../../../src/generals/growth/petskillconverging';
import { group, image, label } from '../../../src/kit';

/** Two heads, a knot between them, and a sentence. */
export default () => {
  // The knot stands at x -144, halfway between these two, so it and the names have to move along
  // with them.
  const [usernode, supporternode] = [-222, -66].map((x) => group({ x, y: 10, width: 84, height: 84 }));
  const name = (x: number) => label({ type: 'board', size: 21, x, y: -46, width: 130 });
  const [usernamelab, supporternamelab] = [name(-222), name(-66)];
  const describelab = label({ type: 'body', size: 22, color: '#F4E2C0', x: 124, y: 4, width: 262, lines: 3, align: 'left' });
  return group(
    { name: 'petskillconverging', width: 568, height: 128 },
    usernode,
    supporternode,
    image(knotPicture(), { name: 'artwordDisplay', x: -144, y: 10 }),
    usernamelab,
    supporternamelab,
    describelab,
  ).with(petskillconverging, { usernode, supporternode, usernamelab, supporternamelab, describelab });
};
