import { group, type Place, valueBar } from '../../../src/kit';
import { schooldispatchitem } from '../../../src/outings/schools/schooldispatchitem';
import buildPetHead from '../pet/pethead';

/** A head with the bar of what its general has learned, 108 units wide. */
export default (place: Place = {}) => {
  const headpos = group({ name: 'headpos', y: 17 });
  const bar = valueBar('jade', { width: 98, height: 20, text: true, y: -61 });
  return group({ ...place, name: 'schooldispatchitem', width: 108, height: 142 }, headpos, bar).with(schooldispatchitem, {
    headpos,
    bar,
    prfbPetHead: buildPetHead,
  });
};
