import type { item } from '../../common/item';
import { isEquipment } from '../../data/configdata';
import { EquipPanelType } from '../../data/constants';
import type { TFundAwardDetail } from '../../proto';

/** Graded pieces have ids of this size; there a thousand of them belong to one piece. */
const GRADED = 40_000_000;

/** Shows an award of a fund; a piece of equipment, which nobody has yet, can be looked at. */
export function showFundAward(cell: item, { iawardid: id, iawardnums }: TFundAwardDetail): void {
  cell.setItem(isEquipment(id) && id > GRADED ? Math.floor(id / 1000) : id, iawardnums);
  if (isEquipment(id)) cell.setShowType(EquipPanelType.EquipExhibition);
}
