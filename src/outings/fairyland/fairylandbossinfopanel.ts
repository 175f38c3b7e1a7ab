/*
 * Shows one intruder and offers the ways to deal with him: sweep, call a friend, fight, or change
 * the line-up. It keeps just his place and his time of departure and reads the rest from isles()
 * whenever it draws, so the scene can call showBossInfo after each load. If the departure no
 * longer matches, somebody else lies there, and the panel closes together with its dialogs. Fights
 * are sent by the scene, at once or as a plan that waits for the line-up.
 */
import { monsterFoes } from '../../battle/lineup/foeline';
import type { pvelinehead } from '../../battle/lineup/pvelinehead';
import { fitList, setPanelTitle } from '../../common/panelframe';
import { getCommConf, getRowObject, getTips } from '../../data/configdata';
import * as countdownmanager from '../../data/countdownmanager';
import { getMagicHerb, getServerErrorCodeMsg, isManned } from '../../data/datamanager';
import type { Button, Label, Node, ProgressBar, Sprite } from '../../engine';
import type { leaguechallengetimespanel } from '../../league/hunt/leaguechallengetimespanel';
import {
  COMMCONF_FAIRYLAND_FRIENDS_HELP_MAX_NUMS,
  FAIRYLAND_MONSTER_PK_TYPE_PK,
  FAIRYLAND_MONSTER_TYPE_BOSS,
  FAIRYLAND_MONSTER_TYPE_MINI_BOSS,
  LEAGUE_FATWA_NO_SKIP_PK,
  LINEUP_GENERAL_TEAM_FAIRYLAND,
  RET_PVE_TRAVEL_BOSS_NO_ASSIST_NUMS,
  type TFairyLandBossInfo,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { setButtonString } from '../../shell/nodes';
import { partOf } from '../../shell/numbers';
import { openPanel, panelOf } from '../../shell/openpanel';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { scrollview } from '../../shell/widgets/scrollview';
import type { fairylandIntruderscene } from './fairylandIntruderscene';
import { isles } from './isles';

/**
 * Apart from the scene's countdowns, which are named by place, so that removing this one leaves
 * the boat's own alone.
 */
const STAY = 'tagBossCDEnd';
/**
 * The kind that an empty berth carries.
 */
const NOBODY = 0;
/** What the dialog of the hunt asks for here. */
const SWEEP = 1;

/** An intruder: how much life he has left, what he leaves behind, and who shall fight him. */
export class fairylandbossinfopanel extends panelbase<fairylandIntruderscene> {
  override bHideClickOut = true;
  /** The ship on its sea; pictures of boats and of the great ship, whole and beaten. */
  ship!: Sprite;
  /**
   * First by ship, 0 for a boat and 1 for the great one, then by state, 0 for whole and 1 for
   * beaten.
   */
  looks!: readonly (readonly [whole: Sprite['picture'], beaten: Sprite['picture']])[];
  cdtimenode!: Node;
  cdtime!: Label;
  head!: pvelinehead;
  lblName!: Label;
  progressBossHealth!: ProgressBar;
  lblBossHealth!: Label;
  listAward!: scrollview;
  btnLeft!: Button;
  btnCenter!: Button;
  btnRight!: Button;
  buttons!: Node;

  private place = 0;
  /** When he will leave: that tells him from the next one at his place. */
  private leaves: number | undefined;

  override show(father: PanelOwner | null, place = 0): void {
    super.show(father);
    this.place = place;
    // Must be noted before the first drawing; compared with the departure of the guest shown
    // earlier, the new one would be seen off at once.
    this.leaves = this.guest?.ibosslifetime;
    this.showBossInfo();
  }
  private get owner(): fairylandIntruderscene {
    return this.father!;
  }
  /**
   * Looked up at each use and never kept, so that a new record from the server is seen. Undefined
   * if nothing is loaded or the place is unknown.
   */
  private get guest(): TFairyLandBossInfo | undefined {
    return isles()?.stfairylandbossdb?.mbossinfo[this.place];
  }

  showBossInfo(): void {
    const { guest } = this;
    if (!this.isShowing()) return;
    // A guest whose departure has moved from, say, 18:00 to 02:00 is taken for the next one, even
    // at the same place and of the same kind.
    if (guest?.ibosslifetime !== this.leaves || guest?.ibosstype === NOBODY) return this.seeOff();
    // Reached without a guest if there was none on opening either: both departures are undefined
    // then and pass as equal.
    if (!guest) return;
    const isBoss = guest.ibosstype === FAIRYLAND_MONSTER_TYPE_BOSS;
    const isMini = guest.ibosstype === FAIRYLAND_MONSTER_TYPE_MINI_BOSS;
    const isUp = guest.icurhp > 0;
    setPanelTitle(this.node, getTips(isMini ? 'intruder' : 'intruderinfo'));
    this.ship.picture = this.looks[Number(isBoss)][Number(!isUp)];
    this.cdtimenode.active = this.btnCenter.node.active = isBoss;
    // Removed for all kinds and added again for the great ship alone, so that the end of a ship
    // shown earlier can't close the panel over a boat.
    countdownmanager.removeCountDown(STAY);
    if (isBoss) this.managerCDTime(guest);
    // Against a beaten guest none of the three can be pressed, but linebtn stays as it is.
    for (const button of [this.btnLeft, this.btnCenter, this.btnRight]) button.interactable = isUp;
    const helps = isles()?.stfairylandbossdb?.iassistnums ?? 0;
    const most = getCommConf(COMMCONF_FAIRYLAND_FRIENDS_HELP_MAX_NUMS);
    setButtonString(this.btnCenter, `${getTips('assistfighting')}${helps}/${most}`);
    const life = partOf(guest.icurhp, guest.ifullhp);
    this.progressBossHealth.progress = life.part;
    this.lblBossHealth.text = life.text;
    this.showHead(guest, isUp);
    this.listAward.show(guest.vkillbossaward);
    fitList(this.listAward, 1);
  }
  /** He has left, and whoever lies there now isn't fought in his place. */
  private seeOff(): void {
    // Otherwise a line-up panel that is still open would, on closing, send the planned fight
    // against whoever has taken the place.
    this.owner.setLineGotoFight(false);
    // Both dialogs belong to the scene and not to this panel, so they wouldn't go with it. They
    // were opened for this place and would act on the next guest.
    for (const path of ['league/leaguechallengetimespanel', 'pve/pveassistpanel']) {
      const dialog = panelOf(this.owner, path);
      if (dialog?.isShowing()) dialog.hide(true);
    }
    this.hide(true);
  }
  private showHead({ ibossid, ibosslv }: TFairyLandBossInfo, isUp: boolean): void {
    // An unknown id gives no row: the name stays empty, and general, quality and category fall
    // back to 0, since Number(undefined) is NaN.
    const row = getRowObject('monsterConfig', ibossid);
    this.lblName.text = row?.name ?? '';
    this.head.setData(Number(row?.general_id) || 0);
    this.head.hideProgress();
    this.head.setQuality(Number(row?.quality_lvl) || 0);
    this.head.setLevel(ibosslv);
    this.head.setCategory(Number(row?.attr_category) || 0);
    if (!isUp) this.head.setGray();
  }

  private managerCDTime({ ibosslifetime }: TFairyLandBossInfo): void {
    // The scene's boats would stand still from here on if tickCallback didn't pass each tick on to
    // it.
    countdownmanager.setTickCallback(this.tickCallback);
    // When the time is up the panel closes by itself, without waiting for news from the server.
    countdownmanager.addCountDown(STAY, ibosslifetime, () => this.seeOff());
    this.tickCallback();
  }
  private readonly tickCallback = (): void => {
    const left = countdownmanager.getCountDownString(STAY);
    // At the end there may be no text any more; the last one stays then.
    if (left) this.cdtime.text = left;
    this.owner.tickCallback?.();
  };

  // ---- who fights

  private callFriend(): void {
    // The button can be pressed with no help left, and a message tells why nothing opens.
    if ((isles()?.stfairylandbossdb?.iassistnums ?? 0) > 0) this.owner.showBossAssistPanel(this.place);
    else showToast(getServerErrorCodeMsg(RET_PVE_TRAVEL_BOSS_NO_ASSIST_NUMS));
  }
  private challenge(): void {
    const { owner, place, guest } = this;
    // In the order of reqFightBoss, which setLineGotoFight shares after its first argument, so one
    // tuple serves both.
    const fight = [FAIRYLAND_MONSTER_PK_TYPE_PK, 1, LEAGUE_FATWA_NO_SKIP_PK, place, guest?.ibosstype ?? 0] as const;
    if (isManned(LINEUP_GENERAL_TEAM_FAIRYLAND)) return owner.reqFightBoss(...fight);
    // Nobody stands in the line-up yet. The plan has to be there before the panel opens, because
    // the scene looks for it when that closes.
    owner.setLineGotoFight(true, ...fight);
    this.chooseTeam();
  }
  private async showChallengeTimesPanel(): Promise<void> {
    if (getMagicHerb() <= 0) return showToast(getTips('mopuperrortip'));
    // Opened on the scene, which is where seeOff looks for it.
    const panel = await openPanel<leaguechallengetimespanel>(this.owner, 'league/leaguechallengetimespanel');
    panel?.setSceneType(SWEEP, this.place);
    panel?.refreshMaxValue();
  }
  private lineUp(): void {
    // Here the player just rearranges his team, so an earlier challenge must not start when the
    // panel closes.
    this.owner.setLineGotoFight(false);
    this.chooseTeam();
  }
  private chooseTeam(): void {
    void commpanelmanager.lineUpAgainst(monsterFoes(this.guest?.ibossid ?? 0), this.owner, LINEUP_GENERAL_TEAM_FAIRYLAND);
  }
  protected override readonly taps: Taps = {
    confirmbtn_left: () => void this.showChallengeTimesPanel(),
    confirmbtn_center: () => this.callFriend(),
    confirmbtn_right: () => this.challenge(),
    linebtn: () => this.lineUp(),
  };
}
