import type { playerhead } from '../../common/playerhead';
import { configDb, getCommConfInt, getMaxExp, getTips } from '../../data/configdata';
import { PLAYER_ATTR_TYPE } from '../../data/constants';
import {
  getCurIdle,
  getIdleToNextLvTime,
  getLeagueSelfDataDB,
  getProfileDb,
  getUin,
  getVip,
  getZoneID,
  gotNewOrnament,
} from '../../data/datamanager';
import { SDK_PLATFORM } from '../../data/platforms';
import { userEvent } from '../../data/userevent';
import type { Button, ClickEvent, Component, Label, Node, ProgressBar } from '../../engine';
import type { vipitem } from '../../payments/vipitem';
import { COMMCONF_FRIEND_EXPECT_TIME_NO_SHOW_OPEN_LVL } from '../../proto';
import {
  createRedPoint,
  evnconf,
  getOpenGiftpackExchange,
  loadPanel,
  logoutGame,
  makeApproxTimeString,
  registeNotificationCenter,
  removeNotificationCenterEvent,
  showErrorToast,
  showPanel,
  showScene,
} from '../../shell/commonutils';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { resmanager } from '../../shell/resmanager';
import type { Prefab } from '../../shell/widgets/cells';
import type { exchangepanel } from './exchangepanel';
import type { headimageselectpanel } from './headimageselectpanel';
import type { modifynicknamepanel } from './modifynicknamepanel';
import type { personalinfoattr } from './personalinfoattr';
import type { settingspanel } from './settingspanel';

/** The scene that shows the panel. It keeps the panels that change who the player is, and sends their requests. */
export interface IdentityOwner extends Component {
  headimageselectprefab: Prefab | null;
  headImageSelectPanel: headimageselectpanel | null;
  modifynicknameprefab: Prefab | null;
  modifyNicknamePanel: modifynicknamepanel | null;
  /** `type` is one of PIC_TYPE_. */
  reqChangeHeadPic?(id: number, type: number): void;
  reqChangeRoleName?(name: string): void;
}

/** Columns of buttons below: the one for gift codes. */
const EXCHANGE = 2;

/** The player's own card: who he is, how far he has come, and the way to everything that can be changed about it. */
export class personalinfopanel extends panelbase {
  nodeHeadPos!: Node;
  headImageItem!: playerhead;
  vipitem!: vipitem;
  lblCareerClass!: Label;
  lblNickname!: Label;
  lblNicknameS!: Label;
  lblAccount!: Label;
  lblLevel!: Label;
  lblZoneValue!: Label;
  lblContactus!: Label;
  lblVersion!: Label;
  progressExp!: ProgressBar;
  lblExp!: Label;
  nodeNextLv!: Node;
  lblNextLv!: Label;
  lblTimeToNextLv!: Label;
  nodeExpPercent!: Node;
  nodeAttrs!: personalinfoattr[];
  /** VIP, feedback, gift code, phone, settings, log-out. */
  btnDiamond!: Button[];

  private headRedPoint: Node | null = null;
  settingsPanel: settingspanel | null = null;
  exchangePanel: exchangepanel | null = null;

  override onLoad(): void {
    super.onLoad();
    this.headImageItem.createMyself();
    this.headImageItem.setCallBack(this, this.onHeadImageClicked);
    const profile = getProfileDb();
    if (!profile) return;
    const rank = Math.max(0, (profile.stcareerdb?.icareerlv ?? 0) - 1);
    this.lblCareerClass.text = `【${configDb.vCareerPrivilegeCF?.[rank]?.scareerdesc ?? ''}】`;
    this.setNickname(profile.snick);
    this.lblAccount.text = getUin();
    this.lblLevel.text = String(profile.shlvl);
    this.lblZoneValue.text = getZoneID() + getTips('purezone');
    this.vipitem.setVipData(getVip());
    this.lblContactus.node.active = evnconf.platformid === SDK_PLATFORM.VIVO_ANDROID;
    this.lblVersion.text = getTips('versioninfo', `${evnconf.versionname}_${evnconf.platformchannelid}`);
  }

  override show(father: PanelOwner | null): void {
    super.show(father);
    const profile = getProfileDb();
    if (!profile) return;
    this.setExp(profile.iexp, getMaxExp(profile.shlvl));
    this.showNextLevel(profile.shlvl);
    this.initAttrs();
    this.btnDiamond[EXCHANGE].node.active = getOpenGiftpackExchange();
    this.ornamentowncheck();
    registeNotificationCenter(userEvent.ornamentowncheck, this.ornamentowncheck, this);
  }
  override hide(): void {
    super.hide();
    removeNotificationCenterEvent(userEvent.ornamentowncheck, this.ornamentowncheck, this);
  }

  /** A new picture, frame or figure waits to be looked at. */
  ornamentowncheck(): void {
    const isNew = gotNewOrnament();
    if (isNew) this.headRedPoint ??= createRedPoint(this.headImageItem.node, 50, 50);
    if (this.headRedPoint) this.headRedPoint.active = isNew;
  }

  setNickname(name: string): void {
    for (const label of [this.lblNickname, this.lblNicknameS]) label.text = name;
  }
  setExp(exp: number, max: number): void {
    if (!Number.isFinite(exp) || !Number.isFinite(max) || max === 0) return;
    this.progressExp.progress = exp / max;
    this.lblExp.text = `${exp}/${max}`;
  }
  private showNextLevel(level: number): void {
    const seconds = getIdleToNextLvTime();
    // Who has no income yet would be told to wait for ever.
    const foretold = level < getCommConfInt(COMMCONF_FRIEND_EXPECT_TIME_NO_SHOW_OPEN_LVL) && (!seconds || getCurIdle() > 0);
    this.nodeNextLv.active = foretold;
    if (!foretold) {
      this.nodeExpPercent.y = 0;
      return;
    }
    this.lblNextLv.text = getTips(seconds ? 'previewnextlevel' : 'canupgradedtip');
    this.lblTimeToNextLv.node.active = seconds > 0;
    this.lblTimeToNextLv.text = makeApproxTimeString(seconds);
  }
  /** What comes back with time. Without a league there are no points to hunt with. */
  initAttrs(): void {
    const { ENERGY, IDLE_AWARD, ACT_POINT, SECRETTALLY } = PLAYER_ATTR_TYPE;
    const kinds = [ENERGY, IDLE_AWARD, getLeagueSelfDataDB() ? ACT_POINT : SECRETTALLY];
    for (const [i, line] of this.nodeAttrs.entries()) line.setData(kinds[i]);
  }

  // ---- what it leads to

  onHeadImageClicked(): void {
    this.showHeadImageSelectPanel('toggleHead');
  }
  showHeadImageSelectPanel(tab: string): void {
    const owner = this.father as IdentityOwner;
    owner.headimageselectprefab ??= this.load('mainscene/headimageselectpanel', () => this.showHeadImageSelectPanel(tab));
    if (!owner.headimageselectprefab) return;
    showPanel<headimageselectpanel, IdentityOwner>(
      owner,
      'headImageSelectPanel',
      'headimageselectprefab',
      'headimageselectpanel',
    )?.showList(tab);
  }
  showModifyNickPanel(): void {
    const owner = this.father as IdentityOwner;
    owner.modifynicknameprefab ??= this.load('mainscene/modifynicknamepanel', () => this.showModifyNickPanel());
    if (!owner.modifynicknameprefab) return;
    showPanel<modifynicknamepanel, IdentityOwner>(owner, 'modifyNicknamePanel', 'modifynicknameprefab', 'modifynicknamepanel');
  }
  /** The prefab, or null: then `again` runs when it is there, unless the player has left the panel. */
  private load(path: string, again: () => void): Prefab | null {
    return resmanager.loadPrefab(path, () => this.isValid && this.isShowing() && again());
  }

  showSettingsPanel(): void {
    loadPanel<settingspanel, this>(this, 'settingsPanel', 'mainscene/settingspanel', 'settingspanel');
  }
  showExchangesPanel(): void {
    loadPanel<exchangepanel, this>(this, 'exchangePanel', 'mainscene/exchangepanel', 'exchangepanel');
  }

  private readonly actions: Readonly<Record<string, () => void>> = {
    btnclose: () => this.hide(),
    btnChangeName: () => this.showModifyNickPanel(),
    btnSettings: () => this.showSettingsPanel(),
    btnTitle: () => this.showHeadImageSelectPanel('toggleTitle'),
    btnVip: () => void commpanelmanager.showCommonVipPanel(this, 0),
    btnBack: () => logoutGame(),
    btnExchange: () => this.showExchangesPanel(),
    btnExp: () => showScene('PveMainScene', { data: { bShowQuickKillPanel: true } }),
    btnFeedback: () => showErrorToast(getTips('contactus')),
    btnBindMobile: () => showErrorToast(getTips('temporarynotopen')),
  };
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    this.actions[event.target.name]?.();
  }
}
