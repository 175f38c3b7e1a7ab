/*
 * Builds the attribute page of a general: the profession on top, five ability rows and four skill
 * cells. Rows and skills are made by their own builders, set up here through their components, and
 * passed on to commonpetatttemplate in order.
 */
import { commonpetatttemplate } from '../../../src/common/commonpetatttemplate';
import { abilitymainitem } from '../../../src/generals/detail/abilitymainitem';
import { petskill } from '../../../src/generals/growth/petskill';
import { group, image, label } from '../../../src/kit';
import buildSkill from '../pet/petskill';
import buildAttribute from '../petmainscene/detail/abilitymainitem';

const [ROWS, SKILLS] = [5, 4];
const caption = { type: 'heading', size: 26, color: '#FFD98A', anchor: [0, 0.5] } as const;

export default () => {
  // Rows go down by 54 from 108 to -108, so the five are centred in their group.
  const rows = Array.from({ length: ROWS }, (_, i) => {
    const row = buildAttribute()
      .setPosition(0, 108 - 54 * i)
      .getComponent(abilitymainitem)!;
    // Rows 0, 2 and 4 show a background, which gives stripes.
    row.setBackgroundVisible(i % 2 === 0);
    return row;
  });
  const skills = Array.from({ length: SKILLS }, () => {
    const cell = buildSkill().getComponent(petskill)!;
    cell.setLongEnable(true);
    cell.showSkillName(true);
    return cell;
  });
  const professionIcon = image(null, { name: 'professionIcon', x: -254, y: 222, width: 46, height: 46 });
  const professionText = label({ ...caption, name: 'professionText', color: '#FFF0CC', x: -222, y: 222 });
  // Groups accept components as children here, so the arrays can be spread in directly.
  return group(
    { name: 'commonpetatttemplate', width: 576, height: 500 },
    professionIcon,
    professionText,
    group({ name: 'nodeBaseAbility', y: 58 }, ...rows),
    label({ ...caption, name: 'lblExclusiveSkill', tip: 'exclusiveskill', x: -276, y: -106 }),
    group({ name: 'nodeWashPulp', y: -172 }, ...skills),
  ).with(commonpetatttemplate, { rows, skills, professionIcon, professionText });
};
