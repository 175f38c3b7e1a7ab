import { qrPicture } from '../../art/qrcode';
import type { Sprite } from '../../engine';
import type { PanelOwner } from '../../shell/panelbase';
import { panelbase } from '../../shell/panelbase';

/** The address of a payment, for the player to scan with another device. */
export class chargecode extends panelbase {
  qrCode!: Sprite;

  override show(father: PanelOwner | null, { codeUrl }: { codeUrl?: unknown } = {}): void {
    super.show(father, true, true);
    this.qrCode.picture = typeof codeUrl === 'string' ? qrPicture(codeUrl, this.qrCode.node.width) : null;
  }

  override onBtnClick(event: Parameters<panelbase['onBtnClick']>[0]): void {
    super.onBtnClick(event);
    this.hide();
  }
}
