/*
 * Builds a heading strip: a label anchored at its left edge, so its start stays at -272 however
 * long the words are, and a faint divider running on to its right.
 */
import { dividerPicture } from '../../../src/art/kit';
import { petskilltitle } from '../../../src/generals/growth/petskilltitle';
import { group, image, label } from '../../../src/kit';

export default () => {
  const titlelab = label({ name: 'titlelab', type: 'board', size: 25, x: -272, width: 260, anchor: [0, 0.5], align: 'left' });
  return group(
    { name: 'petskilltitle', width: 568, height: 46 },
    titlelab,
    image(dividerPicture(300), { x: 120, width: 300, opacity: 140 }),
  ).with(petskilltitle, { titlelab });
};
