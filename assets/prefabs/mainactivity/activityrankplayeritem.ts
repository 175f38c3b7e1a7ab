/*
 * Builds one row of a ranking: three medals and a rank number in the first column, then a name and
 * a score. The column positions are exported so that a page can line up its headings with them.
 */
import { charDisc, rowPicture } from '../../../src/art/kit';
import { group, image, label } from '../../../src/kit';
import { activityrankplayeritem } from '../../../src/offers/activities/hub/activityrankplayeritem';

export const PLACE = { width: 336, height: 50 };
/** Where its columns stand. */
export const COLUMNS = { rank: -136, name: -32, score: 116 };

const metals = [
  ['一', '#E8B23A', '#8A5A18'],
  ['二', '#B9BEC6', '#5E646E'],
  ['三', '#C98A52', '#6E3E1C'],
] as const;

export default () => {
  // The medals, silkbanner1 to silkbanner3, start hidden and share the rank column with lblRank,
  // so a row should show one medal or the number. Array order is rank order, first to third.
  const medals = metals.map(([char, light, deep], i) =>
    image(charDisc(char, light, deep, 38), { name: `silkbanner${i + 1}`, x: COLUMNS.rank, active: false }),
  );
  const lblRank = label({ name: 'lblRank', type: 'number', size: 20, x: COLUMNS.rank, width: 56 });
  const lblName = label({ name: 'lblName', type: 'heading', size: 19, x: COLUMNS.name, width: 148 });
  const lblFloor = label({ name: 'lblFloor', type: 'number', size: 18, color: '#8A2E26', x: COLUMNS.score, width: 92 });
  return group(
    { name: 'activityrankplayeritem', ...PLACE },
    image(rowPicture(false, PLACE.width, PLACE.height), PLACE),
    ...medals,
    lblRank,
    lblName,
    lblFloor,
  ).with(activityrankplayeritem, { medals, lblRank, lblName, lblFloor });
};
