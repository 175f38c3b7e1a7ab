/*
 * Builds a class badge, drawn at first as class 1 with 'III'. Other prefabs call levelFlag for the
 * component, while the default builder returns its node.
 */
import { rankFlag } from '../../../src/art/rankflag';
import { careerlevelflag } from '../../../src/career/careerlevelflag';
import { image, type Place } from '../../../src/kit';

/** The badge of an official class. */
export function levelFlag(place: Place = {}): careerlevelflag {
  const badge = image(rankFlag(1, 'III'), { name: 'flag', ...place });
  const flag = badge.node.addComponent(careerlevelflag);
  flag.badge = badge;
  return flag;
}
export default () => levelFlag().node;
