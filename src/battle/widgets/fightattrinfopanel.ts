import { getTips } from '../../data/configdata';
import type { Label } from '../../engine';
import { type PanelOwner, panelbase } from '../../shell/panelbase';

/** Explains which element beats which, and what each attribute does in a battle. */
export class fightattrinfopanel extends panelbase {
  lbltitle!: Label;
  lblkey!: Label;
  lblvalue!: Label;

  override onLoad(): void {
    super.onLoad();
    this.lbltitle.text = getTips('attreffecttitle');
    this.lblkey.text = getTips('attreffectkey');
    this.lblvalue.text = getTips('attreffectvalue');
  }
  override show(father: PanelOwner | null): void {
    super.show(father, false, true);
  }
  override hide(): void {
    super.hide();
  }
}
