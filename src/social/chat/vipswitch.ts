import { getLeagueHotData, getUin, getZoneID, getZoneID_Uin } from '../../data/datamanager';
import { type ClickEvent, Component, type Node, type Toggle } from '../../engine';
import { ask, otherwise } from '../../net/ask';
import { reqGetHotData } from '../../net/requestprotocol';
import { HOT_DATA_VIP_SHOW, ParamWrapper_SORP, VIP_SHOW_NO, VIP_SHOW_YES } from '../../proto';

/** A gear that opens a switch: whether others see the player's VIP level. */
export class vipswitch extends Component {
  settingbtn!: Node;
  popup!: Node;
  viptoggle!: Toggle;

  /** The gear comes when the server has told how the switch stands. */
  reset(): void {
    this.settingbtn.active = this.popup.active = false;
    this.unschedule(this.load);
    this.scheduleOnce(this.load, 1);
  }
  fold(): void {
    this.popup.active = false;
  }
  private readonly load = (): void => {
    const show = () => {
      if (!this.isValid) return;
      this.settingbtn.active = true;
      this.viptoggle.checked = this.card?.mhotdata[HOT_DATA_VIP_SHOW] !== String(VIP_SHOW_NO);
    };
    reqGetHotData([getZoneID_Uin()], show, { waiting: false });
  };
  private get card() {
    return getLeagueHotData(getZoneID(), getUin());
  }

  onBtnClick({ target }: ClickEvent): void {
    if (target === this.settingbtn) this.popup.active = !this.popup.active;
    else this.save();
  }
  /** Sends the switch's new position to the server; if that fails, the switch turns back. */
  private save(): void {
    const { viptoggle } = this;
    const shown = viptoggle.checked;
    const mhotdata = { [HOT_DATA_VIP_SHOW]: String(shown ? VIP_SHOW_YES : VIP_SHOW_NO) };
    const keep = () => {
      Object.assign(this.card?.mhotdata ?? {}, mhotdata);
      this.popup.active = false;
    };
    const turnBack = () => void (viptoggle.checked = !shown);
    const sthotdata = { suin: getUin(), izoneid: getZoneID(), mhotdata };
    ask(ParamWrapper_SORP.CMD_UPDATE_HOT_DATA, { sthotdata }, keep, { ...otherwise(turnBack), waiting: false });
  }
}
