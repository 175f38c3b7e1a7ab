/*
 * Shows the player's card and opens the panels from which it is changed. What stays the same is
 * filled in on loading, experience and the refilling resources at each showing, and name, level,
 * head and VIP state again at each pulse, so that changes made in a panel above appear without
 * reopening. Each of these steps gives up quietly while there is no profile. The buttons only lead
 * on; the changes themselves are made elsewhere.
 */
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
} from '../../data/datamanager';
import { evnconf } from '../../data/evnconf';
import { registeNotificationCenter } from '../../data/notification';
import { SDK_PLATFORM } from '../../data/platforms';
import { makeApproxTimeString } from '../../data/times';
import { userEvent } from '../../data/userevent';
import type { Button, Label, Node, ProgressBar } from '../../engine';
import type { vipitem } from '../../offers/payments/vipitem';
import { COMMCONF_FRIEND_EXPECT_TIME_NO_SHOW_OPEN_LVL } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { getOpenGiftpackExchange, getSceneSkipIsOpen } from '../../shell/gates';
import { logoutGame, showScene } from '../../shell/navigation';
import { openPanel } from '../../shell/openpanel';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { headimageselectpanel } from './headimageselectpanel';
import type { personalinfoattr } from './personalinfoattr';

/** Columns of buttons below: the one for gift codes. */
const EXCHANGE = 2;
/** The runner's way, by its number. */
const QUICK_KILL = 517;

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

  override onLoad(): void {
    super.onLoad();
    // The city sends this pulse whenever a panel over it is removed, which is how a new name or
    // face gets onto the card.
    registeNotificationCenter(userEvent.pulse, this.refresh, this);
    this.headImageItem.setCallBack(this, this.onHeadImageClicked);
    const profile = getProfileDb();
    if (!profile) return;
    // Career levels count from 1, the table from 0: level 3 reads entry 2. Level 0 or a missing
    // career would give -1 and is raised to the first entry.
    const rank = Math.max(0, (profile.stcareerdb?.icareerlv ?? 0) - 1);
    this.lblCareerClass.text = `【${configDb.vCareerPrivilegeCF?.[rank]?.scareerdesc ?? ''}】`;
    this.lblAccount.text = getUin();
    this.lblZoneValue.text = getZoneID() + getTips('purezone');
    this.lblContactus.node.active = evnconf.platformid === SDK_PLATFORM.VIVO_ANDROID;
    this.lblVersion.text = getTips('versioninfo', `${evnconf.versionname}_${evnconf.platformchannelid}`);
  }

  override show(father: PanelOwner | null): void {
    super.show(father);
    const profile = getProfileDb();
    if (!profile) return;
    // Experience and the forecast are set only here; a pulse doesn't renew them while the card
    // stays open.
    this.setExp(profile.iexp, getMaxExp(profile.shlvl));
    this.showNextLevel(profile.shlvl);
    this.initAttrs();
    // Goes by position, so the order of btnDiamond in the layout must keep the gift code button
    // third.
    this.btnDiamond[EXCHANGE].node.active = getOpenGiftpackExchange();
    this.refresh();
  }

  /** What may change while the panel is open. */
  refresh(): void {
    const profile = getProfileDb();
    if (!profile) return;
    // Drawn again at each pulse, because face and frame may have been changed in the panel above.
    this.headImageItem.createMyself();
    for (const label of [this.lblNickname, this.lblNicknameS]) label.text = profile.snick;
    this.lblLevel.text = String(profile.shlvl);
    this.vipitem.setVipData(getVip());
  }

  setExp(exp: number, max: number): void {
    // Values that aren't finite, or a maximum of 0, would give a meaningless bar, so the last
    // display is kept. Otherwise 30 of 120 fills the bar to 0.25.
    if (!Number.isFinite(exp) || !Number.isFinite(max) || max === 0) return;
    this.progressExp.progress = exp / max;
    this.lblExp.text = `${exp}/${max}`;
  }
  private showNextLevel(level: number): void {
    // Zero means that the next level can be had now: the line then appears even without an income,
    // with the upgrade tip and no time. Above zero it needs an income, and in both cases a level
    // below the configured one.
    const seconds = getIdleToNextLvTime();
    // Without an income the wait would be endless, so it isn't shown.
    const foretold = level < getCommConfInt(COMMCONF_FRIEND_EXPECT_TIME_NO_SHOW_OPEN_LVL) && (!seconds || getCurIdle() > 0);
    this.nodeNextLv.active = foretold;
    if (!foretold) {
      // With the forecast hidden, the percentage is moved to the height of 0.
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
    // Matched by position with nodeAttrs, so there must be no more lines than the three kinds; a
    // further one would get undefined.
    const kinds = [ENERGY, IDLE_AWARD, getLeagueSelfDataDB() ? ACT_POINT : SECRETTALLY];
    for (const [i, line] of this.nodeAttrs.entries()) line.setData(kinds[i]);
  }

  // ---- what it leads to

  private onHeadImageClicked(): void {
    // The last argument names the tab to begin with; the title button opens the same panel on
    // another.
    void openPanel<headimageselectpanel>(this, 'mainscene/headimageselectpanel', 'toggleHead');
  }
  protected override readonly taps: Taps = {
    btnChangeName: () => openPanel(this, 'mainscene/modifynicknamepanel'),
    btnSettings: () => openPanel(this, 'mainscene/settingspanel'),
    btnTitle: () => openPanel<headimageselectpanel>(this, 'mainscene/headimageselectpanel', 'toggleTitle'),
    btnVip: () => commpanelmanager.showCommonVipPanel(this, 0),
    btnBack: () => logoutGame(),
    btnExchange: () => openPanel(this, 'mainscene/exchangepanel'),
    // A closed gate tells the player why, and the && then keeps the scene from changing. The data
    // passed along makes the campaign open the runner's panel on arrival.
    btnExp: () => getSceneSkipIsOpen(QUICK_KILL, true) && showScene('PveMainScene', { data: { bShowQuickKillPanel: true } }),
    btnFeedback: () => showToast(getTips('contactus')),
    btnBindMobile: () => showToast(getTips('nobinding')),
  };
}
