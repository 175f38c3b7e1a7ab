import type { item } from '../../common/item';
import { isEquipment } from '../../data/configdata';
import { EquipPanelType } from '../../data/constants';
import type { TFundAwardDetail } from '../../proto';

/** Ids of graded equipment are above this; divided by 1000 they give the id of the piece itself. */
const GRADED = 40_000_000;

/** Shows an award of a fund. Equipment can be looked at, though the player doesn't own it yet. */
export function showFundAward(cell: item, { iawardid: id, iawardnums }: TFundAwardDetail): void {
  cell.setItem(isEquipment(id) && id > GRADED ? Math.floor(id / 1000) : id, iawardnums);
  if (isEquipment(id)) cell.setShowType(EquipPanelType.EquipExhibition);
}
