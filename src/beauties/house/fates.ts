import { getStringValue } from '../../data/configdata';
import type { beautydestinytemplateitem } from './beautydestinytemplateitem';

/** Shows the generals whom she trusts; places without one are empty. */
export function showFates(cells: readonly beautydestinytemplateitem[], beauty: number): void {
  const generals = getStringValue('beautybase', beauty, 'fate_id').split('|').filter(Boolean);
  for (const [i, cell] of cells.entries()) {
    cell.node.active = i < generals.length;
    if (cell.node.active) cell.setGeneralID(Number(generals[i]));
  }
}
