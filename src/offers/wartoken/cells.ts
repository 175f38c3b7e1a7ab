import type { ItemEntry } from '../../common/item';
import type { AwardEntry } from '../../data/datamanager';
import type { listview } from '../../shell/widgets/listview';

/** Cells of the panels beside the night watch. */
export const CELL = 80;
const SIDE = 104;
const GREY = '#8A8A8A';

/** Shows awards as cells, without colour while nobody can have them. */
export const showCells = (list: listview, awards: readonly AwardEntry[], isLocked = false): void =>
  list.show(
    awards.map(({ id, num }): ItemEntry => ({ iitemid: id, iitemnum: num, ...(isLocked && { bgAndIconColor: GREY }) })),
    { scale: CELL / SIDE, at: 0 },
  );
