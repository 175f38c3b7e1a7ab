/*
 * Builds the round skill badge from a picture, a ring, a padlock, a level number and a short text
 * for the unlock condition, and hands all of them to the upgradeskill component.
 */
import { framePicture, lockPicture } from '../../../src/art/kit';
import { upgradeskill } from '../../../src/generals/growth/upgradeskill';
import { group, image, label } from '../../../src/kit';

/** The round picture of a skill in its ring, 84 units wide. */
export default () => {
  // The same ring picture as circlesprite at the same size, but listed before the skill, so it
  // lies behind the picture, and hidden at first.
  const graybg = image(framePicture('circle_1'), { name: 'graybg', width: 82, height: 82, active: false }).node;
  // At 74 units inside a ring of 82, the picture leaves 4 units of the ring free on each side.
  const skill = image(null, { name: 'skill', width: 74, height: 74 });
  const circlesprite = image(framePicture('circle_1'), { name: 'circlesprite', width: 82, height: 82 });
  const iconLock = image(lockPicture(), { name: 'iconLock', width: 34, height: 34, active: false }).node;
  const classlvlab = label({ name: 'classlvlab', type: 'number', size: 23, color: '#FFF6DC', outline: true, x: 28, y: -28 });
  const lblUnlockCondition = label({
    type: 'board',
    size: 21,
    color: '#FFE6A8',
    outline: true,
    width: 62,
    lines: 2,
    style: { spacing: 0 },
  });
  return group(
    { name: 'upgradeskill', width: 84, height: 84 },
    graybg,
    skill,
    circlesprite,
    iconLock,
    classlvlab,
    lblUnlockCondition,
  ).with(upgradeskill, { skill, graybg, circlesprite, iconLock, classlvlab, lblUnlockCondition });
};
