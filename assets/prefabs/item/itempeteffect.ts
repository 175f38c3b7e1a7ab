/*
 * Builds a crest overlay that starts hidden and hands its component the frames for three grades.
 */
import { gradeCrest } from '../../../src/art/cells';
import { itempeteffect } from '../../../src/common/itempeteffect';
import { group, image } from '../../../src/kit';

export default () => {
  // Grade 1 sits at index 0.
  const gradeFrames = [1, 2, 3].map(gradeCrest);
  const sprTopFrame = image(gradeFrames[0], { name: 'sprTopFrame', active: false });
  return group({ name: 'itempeteffect' }, sprTopFrame).with(itempeteffect, { sprTopFrame, gradeFrames });
};
