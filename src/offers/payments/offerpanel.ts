import { registeNotificationCenter, removeNotificationCenterEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { panelbase } from '../../shell/panelbase';

/** A panel that sells something: while it is open, it hears when that is paid. */
export abstract class offerpanel extends panelbase {
  protected abstract chargeSuccess(): void;

  /** Called each time the panel is shown. */
  protected listen(on = true): void {
    removeNotificationCenterEvent(userEvent.chargenotify, this.chargeSuccess, this);
    if (on) registeNotificationCenter(userEvent.chargenotify, this.chargeSuccess, this);
  }
  override hide(animated?: boolean): void {
    super.hide(animated);
    this.listen(false);
  }
}
