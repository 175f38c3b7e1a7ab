/*
 * Lists the taken seats of the held kite, ordered by iseattype, or shows a notice when there are
 * none.
 */
import type { Node } from '../../engine';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';
import { heldKite } from './kites';

/** Who sits on the kite, and what each has brought. */
export class touristinfopanel extends panelbase {
  override bHideClickOut = true;
  tourists!: listview;
  lblNoInfo!: Node;

  override show(father: PanelOwner | null): void {
    super.show(father);
    const seats = Object.values(heldKite()?.mplayer ?? {});
    // sort works in place, but on the new array from Object.values, so the kite's own seat map
    // isn't changed.
    this.tourists.show(
      seats.sort((a, b) => a.iseattype - b.iseattype),
      { at: 0 },
    );
    this.lblNoInfo.active = !seats.length;
  }
}
