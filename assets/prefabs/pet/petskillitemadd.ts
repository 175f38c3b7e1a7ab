/*
 * Builds a row with a skill cell and a fixed sentence beside it. The cell keeps the empty state in
 * which petskill builds it, with the plus showing, and it is the one part that petskillitemadd
 * receives.
 */
import { rowSheen } from '../../../src/art/limelight';
import { petskill } from '../../../src/generals/growth/petskill';
import { petskillitemadd } from '../../../src/generals/growth/petskillitemadd';
import { group, image, label } from '../../../src/kit';
import buildSkill from './petskill';

export default () => {
  const skillcell = buildSkill().setPosition(-232, 0).getComponent(petskill)!;
  return group(
    { name: 'petskillitemadd', width: 568, height: 100 },
    image(rowSheen(568, 92), { width: 568, height: 92 }),
    skillcell,
    label({
      tip: 'skilladdname',
      type: 'note',
      size: 22,
      color: '#D8BC94',
      x: -176,
      width: 420,
      anchor: [0, 0.5],
      align: 'left',
    }),
  ).with(petskillitemadd, { skillcell });
};
