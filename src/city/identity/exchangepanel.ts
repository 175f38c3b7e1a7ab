import { getTips } from '../../data/configdata';
import { getUin } from '../../data/datamanager';
import { getUserDb, setUserDb } from '../../data/userdata';
import type { ClickEvent, EditBox } from '../../engine';
import { sendmessageEx } from '../../net/sendmessage';
import { ParamWrapper_SORP, RET_OK } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { panelbase } from '../../shell/panelbase';

/** A code from a friend, a fair or a newspaper becomes a gift. */
export class exchangepanel extends panelbase {
  editBox!: EditBox;

  /** The text stays as it is typed: what counts as a code is the server's matter. */
  onExchange(): void {
    const command = ParamWrapper_SORP.CMD_USE_ACTIVE_CODE;
    const onReply = ({ shresultid, shcmd }: { shresultid: number; shcmd: number }) => {
      if (shresultid !== RET_OK || shcmd !== command) return;
      commpanelmanager.showPveTrophyPanel(this, getUserDb('commawardList'), undefined, getTips('congratulationsacquire'));
      setUserDb('commawardList', null);
    };
    sendmessageEx(command, { suin: getUin(), sactivecode: this.editBox.text }, onReply, true);
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    if (event.target.name === 'btnOK') this.onExchange();
    else this.hide();
  }
}
