import { getBeautyDb } from '../../data/datamanager';
import type { Sprite } from '../../engine';
import { panelbase } from '../../shell/panelbase';
import type { beautyfavorbar } from './beautyfavorbar';
import type { beautyfavorpanelitem } from './beautyfavorpanelitem';

/** How fond she is now, and what each favour brings; the rows that have been reached shine. */
export class beautyfavorpanel extends panelbase {
  override bHideClickOut = true;
  protected override readonly rise = 10;
  favorbar!: beautyfavorbar;
  rows!: beautyfavorpanelitem[];
  /** Behind each row, seen once its favour is won. */
  lights!: Sprite[];

  setBeautyID(beauty: number): void {
    const own = getBeautyDb(beauty);
    if (!own) return;
    this.favorbar.setFavor(own.shfavorlvl);
    for (const [i, row] of this.rows.entries()) {
      row.setBeautyIDandFavor(beauty, i + 1);
      this.lights[i].node.active = own.shfavorlvl > i;
    }
  }
}
