/*
 * Builds a stage for presenting a beauty, with a ring on the floor, her nature and name above, and
 * a ribbon at the right.
 */
import { ribbonPicture } from '../../../src/art/kit';
import { floorRing } from '../../../src/art/limelight';
import { beautychange } from '../../../src/beauties/beautychange';
import { add, group, image, label } from '../../../src/kit';

export default () => {
  // It has the same height as the floor ring, so whatever is put into it stands on the ring.
  const beautypos = group({ name: 'beautypos', y: -196 });
  const natureicon = image(null, { name: 'natureicon', x: -250, y: 176, width: 48, height: 48 });
  // Anchored on its left, so a longer name grows away from the icon.
  const namelab = label({ name: 'namelab', type: 'title', size: 36, x: -214, y: 176, anchor: [0, 0.5], outline: true });
  const beautyadd = add(
    image(ribbonPicture(150, 40), { name: 'beautyadd', x: 198, y: 176 }),
    label({ type: 'board', tip: 'twiceadd', size: 22, width: 130 }),
  ).node;
  return group(
    { name: 'beautychange', width: 560, height: 480 },
    image(floorRing(), { y: -196 }),
    beautypos,
    natureicon,
    namelab,
    beautyadd,
  ).with(beautychange, { natureicon, namelab, beautypos, beautyadd });
};
