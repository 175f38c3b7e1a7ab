import { dividerPicture } from '../../../src/art/kit';
import { silkBanner } from '../../../src/art/ranking';
import { itemCell } from '../../../src/common/cells';
import { group, image, label } from '../../../src/kit';

interface RowLook {
  width: number;
  /** Middle of the places, and of each thing. */
  rank: number;
  cells: readonly number[];
  /** How much larger than usual the counts are written. */
  count?: number;
}
const HEIGHT = 78;
const CELL = 62;

/** Places at the left, things beside them, a line below: what the rows with awards by place have in common. */
export function rankAwardRow(name: string, { width, rank, cells, count = 1.2 }: RowLook) {
  const silkBanners = [1, 2, 3].map(silkBanner);
  const iconRank = image(silkBanners[0], { name: 'iconRank', x: rank, active: false });
  const lblRank = label({ name: 'lblRank', type: 'number', size: 20, color: '#8A2E26', x: rank, width: 84 });
  const allItems = cells.map((x) => itemCell({ x, size: CELL, active: false }));
  for (const cell of allItems) cell.numlab.node.scale = count;
  const splitLineDown = image(dividerPicture(width), { name: 'splitLineDown', y: -HEIGHT / 2, width, opacity: 130 }).node;
  const node = group({ name, width, height: HEIGHT }, splitLineDown, iconRank, lblRank, ...allItems);
  return { node, parts: { iconRank, silkBanners, lblRank, allItems, splitLineDown } };
}
