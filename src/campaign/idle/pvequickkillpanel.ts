import { caculateTotalPrice } from '../../common/tieredprices';
import { getBuyTournamentTimesCF, getCommConfInt, getTips } from '../../data/configdata';
import { checkPveRewardScoreReachLimit, getCurrentLv, getProfileDb, getServerTime } from '../../data/datamanager';
import { postEvent, registeNotificationCenter } from '../../data/notification';
import { DAY, MINUTE } from '../../data/times';
import { setUserDb } from '../../data/userdata';
import { userEvent } from '../../data/userevent';
import { type Button, type Label, type Node, stage } from '../../engine';
import type { Won } from '../../net/ask';
import { ask } from '../../net/ask';
import type { TCommAward } from '../../proto';
import {
  COMMCONF_QUICK_KILL_IDLE_MINUTE,
  COMMCONF_QUICK_KILL_MONEY_TIMES,
  COMMCONF_QUICK_KILL_PRIVILEGE_FREE_TIMES,
  COMMCONF_QUICK_KILL_PRIVILEGE_MONEY_TIMES,
  ParamWrapper_SORP as cmd,
  ITEMID_SHELL_MONEY,
  PRIVILEGE_MAIL_CATEGORY_QUICK_KILL,
  QUICK_KILL_BUY_TIMES,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { hasNewPrice } from '../../shell/habit';
import { Lesson, learn } from '../../shell/lessons';
import { getCurrentSceneScript } from '../../shell/navigation';
import { setButtonString } from '../../shell/nodes';
import { openPanel } from '../../shell/openpanel';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import { oweRise } from '../tidings';
import { whenNothingCame } from './collect';
import type { pveidleawardpanel } from './pveidleawardpanel';

const AWARDS = 'pve/pveidleawardpanel';
/** The campaign's two editions. */
const MAPS = ['PveMainScene', 'PveMainTarqScene'];
const RULES = 27;
/** The page of the VIP panel on which the privilege is sold. */
const PRIVILEGES = 3;
const LASTS = 30;
const SOON = 0.1;
const [ACTIVE, IDLE] = ['#3E8C4A', '#C0301E'];

/** A runner fetches the income of some hours at once: a few times a day for nothing, then for jade. */
export class pvequickkillpanel extends panelbase {
  lblMinutes!: Label;
  lblFree!: Label;
  lblPrivilegeFree!: Label;
  lblBuy!: Label;
  lblState!: Label;
  lblDays!: Label;
  gotoactive!: Node;
  btnQuickKill!: Button;
  btnBuy!: Button;
  lblPrice!: Label;
  /** Below the buttons: that this time costs nothing, or how often it can still be bought. */
  lblTip!: Label;
  /** All tries are used up: the button leads to more of them. */
  private getMore = false;
  /** They are, and there is no more to be had today. */
  private soldOut = false;
  private price = 0;

  protected override readonly eachMorning = (): void => this.loadInfo();

  override onLoad(): void {
    super.onLoad();
    registeNotificationCenter(userEvent.refreshquickkill, this.loadInfo, this);
  }
  override show(father: PanelOwner | null): void {
    super.show(father);
    this.loadInfo();
  }
  private get record() {
    return getProfileDb()?.stquickkilldb;
  }
  private get privilege() {
    const mail = getProfileDb()?.stchargedb?.stprivilegemaildb;
    return mail && PRIVILEGE_MAIL_CATEGORY_QUICK_KILL in mail.mprivilege ? mail : null;
  }

  loadInfo(): void {
    const count = (key: string) => getCommConfInt(key) || 0;
    const times = (number: number) => `${number}${getTips('times')}`;
    this.lblMinutes.text = String(count(COMMCONF_QUICK_KILL_IDLE_MINUTE));
    this.lblFree.text = times(this.record?.ifreetime ?? 0);
    this.lblPrivilegeFree.text = times(count(COMMCONF_QUICK_KILL_PRIVILEGE_FREE_TIMES));
    this.lblBuy.text = times(count(COMMCONF_QUICK_KILL_MONEY_TIMES) + count(COMMCONF_QUICK_KILL_PRIVILEGE_MONEY_TIMES));
    this.managerPrivilege();
    this.managerBtn();
  }
  private managerPrivilege(): void {
    const { privilege } = this;
    this.lblState.text = getTips(privilege ? 'alreadyactive' : 'notactive');
    this.lblState.node.color = privilege ? ACTIVE : IDLE;
    this.gotoactive.active = !privilege;
    const bought = privilege?.mmailbuylimitstatusdb[1]?.ilastbuytime;
    this.lblDays.node.active = Boolean(bought);
    if (!bought) return;
    const left = Math.max(0, LASTS - Math.floor((getServerTime() - bought) / DAY));
    this.lblDays.text = `（${getTips('remain')}${left}${getTips('day')}）`;
  }
  private managerBtn(): void {
    const { ifreetime = 0, ibuytime = 0, ialreadybuytime = 0 } = this.record ?? {};
    const isFree = ibuytime > 0 && ifreetime > 0;
    const isForSale = ibuytime > 0 && !isFree;
    this.getMore = ibuytime === 0 && !this.privilege;
    this.price = caculateTotalPrice(getBuyTournamentTimesCF(QUICK_KILL_BUY_TIMES) ?? [], ialreadybuytime, 1);
    this.btnBuy.node.active = isForSale;
    this.lblPrice.text = String(this.price);
    this.btnQuickKill.node.active = !isForSale;
    this.soldOut = ibuytime === 0 && !this.getMore;
    this.btnQuickKill.sprite?.setEffect(this.soldOut ? 'grey' : 'none');
    setButtonString(this.btnQuickKill, getTips(this.getMore ? 'getmore' : 'quickkill'));
    this.lblTip.text = isFree ? getTips('freethistimes') : `${getTips('todaysurplus')}${ibuytime}${getTips('times')}`;
  }

  // ---- off he runs

  quickkillHandle(): void {
    if (this.soldOut) return showToast(getTips('reachbuylimittip'));
    if (this.getMore) return void commpanelmanager.showCommonVipPanel(this.father, PRIVILEGES);
    this.checkRoom();
  }
  private quickkillHandle2(): void {
    const { price } = this;
    const question = { content: getTips('quickkill2'), tipKey: 'quickkill2' };
    // The last runner may have come back meanwhile: the next one costs more.
    const agree = () => hasNewPrice(price, this.price) || this.checkRoom();
    void commpanelmanager.showBuyComfirmPanel(this, [ITEMID_SHELL_MONEY, price], agree, question);
  }
  private get seconds(): number {
    return MINUTE * (getCommConfInt(COMMCONF_QUICK_KILL_IDLE_MINUTE) || 0);
  }
  /** Bounty points beyond what the player can hold are lost: he is asked first. */
  private checkRoom(): void {
    const send = () => this.reqQuickKillEvent();
    if (!checkPveRewardScoreReachLimit(this.seconds)) return send();
    void commpanelmanager.showOkCancelPanel(this, getTips('pverewardsysscoreupperlimit'), send);
  }
  private reqQuickKillEvent(): void {
    // A new level is celebrated when the player has seen what was brought.
    setUserDb('iscollectingidleaward', MAPS.includes(stage.sceneName));
    oweRise(getCurrentLv());
    const onOk = ({ vawardlist }: Won) => {
      learn(Lesson.sendRunner);
      this.loadInfo();
      this.scheduleOnce(() => {
        this.showAwards(vawardlist);
        postEvent(userEvent.refreshrewardsysbar);
      }, SOON);
    };
    ask(cmd.CMD_QUICK_KILL, {}, onOk, { ...whenNothingCame, waiting: false });
  }

  /** The map hangs them on its own counters; in any other scene the runner hands them over himself. */
  private showAwards(awards: readonly TCommAward[]): void {
    const { seconds } = this;
    if (MAPS.includes(stage.sceneName)) postEvent(userEvent.showdropinfo, { awards, seconds });
    else void openPanel<pveidleawardpanel>(getCurrentSceneScript(), AWARDS, awards, seconds);
  }

  protected override readonly taps: Taps = {
    btnQuickKill: () => this.quickkillHandle(),
    btnQuickKill2: () => this.quickkillHandle2(),
    gotoactive: () => commpanelmanager.showCommonVipPanel(this.father, PRIVILEGES),
    btnHelp: () => commpanelmanager.showHelpPanel(getCurrentSceneScript(), RULES),
  };
}
