/*
 * Builds the panel of applicants: a list and a note for when it is empty, both handed to the
 * component.
 */
import { emptyNote, listView, paperPanel } from '../../../src/kit';
import { leagueapplylistpanel } from '../../../src/league/leagueapplylistpanel';
import buildApplicant from './leagueapplylistitem';

export default () => {
  // Five rows of 80 with gaps of 4 need 416 of the 420.
  const applicants = listView({ name: 'applicants', width: 704, height: 420, y: -16, spaceY: 4, cell: buildApplicant });
  const nobody = emptyNote({ name: 'nobody', size: 21, text: '门口没有人，风倒是来过', y: -10 }).node;
  return paperPanel(
    'leagueapplylistpanel',
    { size: [790, 530], title: 'applylist', valance: 'lantern' },
    applicants,
    nobody,
  ).with(leagueapplylistpanel, {
    applicants,
    nobody,
  });
};
