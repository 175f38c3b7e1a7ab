import { captionPlate } from '../../../src/art/fight';
import { specialskill } from '../../../src/battle/widgets/specialskill';
import { group, image } from '../../../src/kit';

/** The plate hangs above its node, clear of the numbers that come with it. */
const Y = 44;

export default () => {
  const txtframe = ['闪避', '免控'].map((word) => captionPlate(word));
  const txt = image(txtframe[0], { name: 'txt', y: Y });
  return group({ name: 'specialskill' }, txt).with(specialskill, { txt, txtframe });
};
