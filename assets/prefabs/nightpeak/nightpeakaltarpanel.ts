/*
 * Builds the ranking panel: the list of places at the left, the awards at the right, and the
 * player's own score and rank below. The nightpeakaltarpanel component receives both lists, the
 * note for an empty ranking and the two value labels.
 */
import { nightpeakaltarpanel } from '../../../src/contests/nightpeak/nightpeakaltarpanel';
import { getCommConfInt, getTips } from '../../../src/data/configdata';
import { emptyNote, group, label, listView, paperPanel } from '../../../src/kit';
import { COMMCONF_RANK_NIGHT_SHOW_NUMS } from '../../../src/proto';
import buildAward, { AWARD } from './nightpeakaltarawarditem';
import buildRow, { ROW } from './nightpeakaltarrankitem';
import { ownValue } from './ownplace';

/** The places at the left, what they are worth at the right. */
export default () => {
  // Both lists take their width from the row they hold plus 4, so a change to a row's size carries
  // over.
  const ranks = listView({ name: 'ranks', x: -208, y: 18, width: ROW.width + 4, height: 436, cell: buildRow });
  const awards = listView({ name: 'awards', x: 276, y: 18, width: AWARD.width + 4, height: 436, cell: buildAward });
  // Lies over the ranks, at the same x, so it should be seen only while that list is empty.
  const nobody = emptyNote({ name: 'nobody', size: 22, tip: 'nobodyenteraltar', x: -208, y: 20, width: 460 }).node;
  // Each result has a caption and a value. The panel shows both, but the component is given only
  // the value to write into.
  const [score, rank] = [ownValue('lblMyScore', 'myaltarscore', -440, -236), ownValue('lblMyRank', 'myrank', -170, -236)];
  // The number in the title is read from the configuration each time the panel is built.
  return paperPanel(
    'nightpeakaltarpanel',
    { size: [1010, 580], title: getTips('topxaltar', getCommConfInt(COMMCONF_RANK_NIGHT_SHOW_NUMS)), valance: 'night' },
    ranks,
    nobody,
    awards,
    group({ name: 'own' }, score.caption, score.value, rank.caption, rank.value),
    label({ name: 'note', type: 'note', size: 19, tip: 'awardbymailendseason', x: 276, y: -236, width: 390 }),
  ).with(nightpeakaltarpanel, { ranks, awards, nobody, lblMyScore: score.value, lblMyRank: rank.value });
};
