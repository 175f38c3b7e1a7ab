/*
 * Lists the records handed over by its opener; it asks for nothing itself.
 */
import type { TRebateRecord } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';

/** All draws that have paid something back. */
export class chargereturnlogpanel extends panelbase {
  protected override readonly leavesAnimated = true;
  list!: listview;

  override show(father: PanelOwner | null, records: readonly TRebateRecord[]): void {
    super.show(father);
    // Starts at the first record, in the order in which they were given.
    this.list.show(records, { at: 0, staggered: true });
  }
}
