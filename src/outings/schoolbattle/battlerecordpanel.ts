import { getUserDb } from '../../data/userdata';
import type { Node } from '../../engine';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { scrollview } from '../../shell/widgets/scrollview';

/** Who has challenged the player, whom he has challenged, and how it moved him; the latest first. */
export class battlerecordpanel extends panelbase {
  override bHideClickOut = true;
  list!: scrollview;
  lblNoRecord!: Node;

  override show(father: PanelOwner | null): void {
    super.show(father);
    const records = (getUserDb('msglist') ?? []).filter((record) => 'stmsgtitle' in record).reverse();
    this.list.show(records, { at: 0 });
    this.lblNoRecord.active = !records.length;
  }
}
