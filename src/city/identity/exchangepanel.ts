import { getTips } from '../../data/configdata';
import type { EditBox } from '../../engine';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';

/** A code from a friend, a fair or a newspaper becomes a gift. */
export class exchangepanel extends panelbase {
  editBox!: EditBox;

  /** The text stays as it is typed: what counts as a code is the server's matter. */
  onExchange(): void {
    ask(ParamWrapper_SORP.CMD_USE_ACTIVE_CODE, { sactivecode: this.editBox.text }, ({ vawardlist }) => {
      commpanelmanager.showPveTrophyPanel(this, vawardlist, { title: getTips('congratulationsacquire') });
    });
  }

  protected override readonly taps: Taps = {
    btnOK: () => this.onExchange(),
    btnCancel: () => this.hide(),
  };
}
