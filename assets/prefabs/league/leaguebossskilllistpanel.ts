/*
 * Builds the panel that lists the skills, one described row for each.
 */
import { paperPanel, scrollList } from '../../../src/kit';
import { leaguebossskilllistpanel } from '../../../src/league/bosses/leaguebossskilllistpanel';
import buildSkill from './leaguebossskillitem';

export default () => {
  // Three rows of 116 with two gaps of 8 need 364 of the 372.
  const skills = scrollList({ name: 'skills', width: 570, height: 372, y: -12, gap: 8, cell: buildSkill });
  return paperPanel('leaguebossskilllistpanel', { size: [660, 460], title: 'skill_', valance: 'lantern' }, skills).with(
    leaguebossskilllistpanel,
    {
      skills,
    },
  );
};
