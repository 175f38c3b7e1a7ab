import type { petlist } from '../../generals/petlist';
import { type PanelOwner, panelbase } from '../../shell/panelbase';

/** Who has ever joined in his last form: each of them lets the array rise higher. */
export class petbookpanel extends panelbase {
  list!: petlist;

  override show(father: PanelOwner | null): void {
    super.show(father);
    this.list.setMatrixStatus();
    this.list.show();
  }
}
