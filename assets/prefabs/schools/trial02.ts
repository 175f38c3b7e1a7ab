/*
 * Lays three title labels over a brush picture and attaches the component that receives them. The
 * group starts inactive and no label has a text yet, so nothing is seen until the group is
 * switched on.
 */
import { learnedSweep } from '../../../src/art/schools';
import { group, image, label } from '../../../src/kit';
import { trialskill } from '../../../src/outings/schools/trialskill';

/** What has been learned, on a sweep of the brush. */
export default () => {
  const tiplab = label({ name: 'tiplab', type: 'title', size: 34, color: '#FFCF6A', y: 42 });
  const namelab = label({ name: 'namelab', type: 'title', size: 62, color: '#FFF6DC', y: -20 });
  const numlab = label({ name: 'numlab', type: 'title', size: 44, color: '#FFCF6A', x: 190, y: -18 });
  return group({ name: 'trial02', width: 640, height: 170, active: false }, image(learnedSweep()), tiplab, namelab, numlab).with(
    trialskill,
    { numlab, namelab, tiplab },
  );
};
