/*
 * Builds a ranking by value: a panel with a list of rows and a note for an empty list. Rows are
 * built without data, and the component of each gets the parts that change.
 */
import { rowPicture } from '../../../src/art/kit';
import { silkBanner } from '../../../src/art/ranking';
import { playerHead } from '../../../src/common/cells';
import { biggametotalvalueitem, biggametotalvaluepanel } from '../../../src/contests/tournament/biggametotalvaluepanel';
import { emptyNote, group, image, label, listView, paperPanel } from '../../../src/kit';

const ROW = { width: 560, height: 92 };

function buildRow() {
  const silkBannerFrames = [1, 2, 3].map(silkBanner);
  // Shares its spot with the number; the frames lie in order, so the banner for place 1 has index
  // 0.
  const banner = image(silkBannerFrames[0], { name: 'banner', x: -226 });
  const ranklab = label({ name: 'ranklab', size: 21, x: -226, width: 90 });
  const head = playerHead({ size: 72, x: -134 });
  const namelab = label({ name: 'namelab', size: 22, x: -80, anchor: [0, 0.5], width: 150, align: 'left' });
  // Anchored at its right edge, so values line up there. It reaches left to 262 - 190 = 72 while
  // the name ends at -80 + 150 = 70, so widening either by more than 2 makes them overlap.
  const valuelab = label({ name: 'valuelab', type: 'number', size: 21, x: 262, anchor: [1, 0.5], width: 190, align: 'right' });
  const bg = image(rowPicture(false, ROW.width, ROW.height - 6), { name: 'bg' });
  return group({ name: 'biggametotalvalueitem', ...ROW }, bg, banner, ranklab, head, namelab, valuelab).with(
    biggametotalvalueitem,
    {
      ...{ banner, silkBannerFrames, ranklab, head, namelab, valuelab },
    },
  );
}

export default () => {
  const list = listView({ name: 'list', width: 566, height: 400, y: -14, spaceY: 2, cell: buildRow });
  const nodata = emptyNote({ name: 'nodata', size: 23 }).node;
  return paperPanel(
    'biggametotalvaluepanel',
    { size: [650, 500], title: 'socialstatusrank', valance: 'lacquer' },
    list,
    nodata,
  ).with(biggametotalvaluepanel, { list, nodata });
};
