import { registeNotificationCenter, removeNotificationCenterEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { panelbase } from '../../shell/panelbase';
import type { Offer, OfferEvent } from './remembered';

/** A panel that sells something: while it is open, it knows what the player is paying for, and hears when it is paid. */
export abstract class offerpanel extends panelbase {
  protected offer: Offer | undefined;

  protected abstract chargeSuccess(): void;

  /** Called each time the panel is shown. */
  protected listen(on = true): void {
    for (const change of on ? [removeNotificationCenterEvent, registeNotificationCenter] : [removeNotificationCenterEvent]) {
      change(userEvent.rememberSkuCfg, this.remember, this);
      change(userEvent.chargenotify, this.chargeSuccess, this);
    }
  }
  private remember({ data }: OfferEvent): void {
    this.offer = data;
  }
  override hide(animated?: boolean): void {
    super.hide(animated);
    this.listen(false);
  }
  override onDestroy(): void {
    this.listen(false);
    super.onDestroy();
  }
}
