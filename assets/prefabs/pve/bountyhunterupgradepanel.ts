/*
 * Builds the paper shown after an upgrade, with two rows of three award cells, the old ones above
 * the new. Headings, wells and cells hang under one node, and the effect under another, so the
 * bountyhunterupgradepanel component can handle the two apart.
 */
import { signMedal, wellPicture } from '../../../src/art/kit';
import { bountyhunterupgradepanel } from '../../../src/campaign/travel/bountyhunterupgradepanel';
import { itemCell } from '../../../src/common/cells';
import { getTips } from '../../../src/data/configdata';
import { group, image, label, paperPanel } from '../../../src/kit';
import { effectPrefab } from '../../../src/shell/effectprefab';

const STEP = 170;
const CLASSES = ['rare', 'epic', 'legend2'];

export default () => {
  // Columns stand at x -170, 0 and 170, the same as the headings. The two heights, 62 and -78,
  // must match those of the wells below.
  const cells = (y: number) => CLASSES.map((_, i) => itemCell({ x: STEP * (i - 1), y, size: 84 }));
  const [oldpos, newpos] = [cells(62), cells(-78)];
  // Each heading joins two texts, the class and the common word for the award.
  const heads = CLASSES.map((tip, i) =>
    label({ type: 'heading', size: 20, text: getTips(tip) + getTips('award_2'), x: STEP * (i - 1), y: 124 }),
  );
  const underbg = group(
    { name: 'underbg' },
    image(wellPicture(560, 104), { width: 560, height: 104, y: 62 }),
    image(wellPicture(560, 104), { width: 560, height: 104, y: -78 }),
    image(signMedal('left', 34), { y: -8, angle: 90 }),
    ...heads,
    ...oldpos,
    ...newpos,
  );
  const aninode = group({ name: 'aninode' }, effectPrefab('effect/shengji'));
  return paperPanel(
    'bountyhunterupgradepanel',
    { size: [660, 420], title: 'upgradesucc', close: false, valance: 'bamboo' },
    label({ tip: 'upgradeexttips', size: 18, y: 158 }),
    underbg,
    aninode,
    label({ tip: 'tapspacehide', type: 'note', size: 16, y: -166 }),
  ).with(bountyhunterupgradepanel, { oldpos, newpos, aninode, underbg });
};
