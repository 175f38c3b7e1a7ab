/*
 * Builds a row of the skill list and also the map from skill to picture, which leagueskillpanel
 * uses too. The map gathers the skills of 1, 2 and 3 and finds a picture through can_type in the
 * skill's row for level 1. The touchable row hands leagueskillitem its two boards and the map,
 * from which the icon can be picked.
 */
import { emblem } from '../../../src/art/emblem';
import { rowPicture } from '../../../src/art/kit';
import { getStringValue } from '../../../src/data/configdata';
import { group, image, label, left, touchable } from '../../../src/kit';
import { leagueskillitem } from '../../../src/league/leagueskillitem';
import { rowOfSkill, skillsOf } from '../../../src/league/skills';

const ROW = { width: 470, height: 84 };
/** Each has the sign of the attribute that it raises. */
export const skillIcons = () =>
  Object.fromEntries(
    [1, 2, 3]
      .flatMap(skillsOf)
      .map((skill) => [skill, emblem(`buff_${getStringValue('baseatt', Number(rowOfSkill(skill, 1)?.can_type), 'picurl')}`)]),
  );

export default () => {
  const boards = [rowPicture(false, ROW.width, ROW.height), rowPicture(true, ROW.width, ROW.height)] as const;
  const bg = image(boards[0], { name: 'bg', ...ROW });
  // Empty until a picture is set, since the skill is not known when the row is built.
  const icon = image(null, { name: 'icon', x: -190, width: 62, height: 62 });
  const lblName = label({ ...left, name: 'lblName', type: 'heading', size: 20, width: 120, x: -146, y: 16 });
  const lblLevel = label({ ...left, name: 'lblLevel', type: 'number', size: 18, width: 90, x: -24, y: 16 });
  const lblGain = label({ ...left, name: 'lblGain', type: 'note', size: 16, width: 370, x: -146, y: -16 });
  const node = group({ name: 'leagueskillitem', ...ROW }, bg, icon, lblName, lblLevel, lblGain);
  touchable(node);
  return node.with(leagueskillitem, { bg, boards, icon, icons: skillIcons(), lblName, lblLevel, lblGain });
};
