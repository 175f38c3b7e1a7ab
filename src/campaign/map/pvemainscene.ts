import { rehearseBattle } from '../../battle/rehearsal';
import type { maintaskinfo } from '../../career/maintaskinfo';
import type { funcopeninfo } from '../../common/funcopeninfo';
import type { plottalk } from '../../common/plottalk';
import { getNumberValue } from '../../data/configdata';
import * as countdownmanager from '../../data/countdownmanager';
import {
  getCurIdle,
  getPveCurrentLevelData,
  getPveCurrentLevelName,
  getPveCurrentLevelTip,
  isPveLvLimitActiveOpen,
  mirror,
} from '../../data/datamanager';
import { GuideSceneType } from '../../data/guidekeys';
import { hasCamp, isRoadBare } from '../../data/mirror/progress';
import { type BusEvent, type BusHandler, postEvent, registeNotificationCenter } from '../../data/notification';
import { getUserDb, setUserDb } from '../../data/userdata';
import { userEvent } from '../../data/userevent';
import type { ClickEvent, Label, Node } from '../../engine';
import { ask } from '../../net/ask';
import {
  COMMCONF_PVE_AWARD_OPEN_MAP,
  ParamWrapper_SORP as cmd,
  INSTANCE_LUBAN_A,
  INSTANCE_MECHANIC_CITY,
  ITEMID_GENERAL_EXP_STUFF,
  ITEMID_LVL_EXP_EQUIPMENT,
  LINEUP_GENERAL_TEAM_PVE,
  PK_RET_FAIL,
  PK_RET_WIN,
  TASK_TYPE_CONFIDANTE,
  TASK_TYPE_MAIN,
  TASK_TYPE_PVE_PK,
  type TCommAward,
  type TMsgTitleDb,
  TRAVEL_GRID_ONE_KEY,
  WORLD_MSG_ALL,
} from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { openPanel } from '../../shell/openpanel';
import type { panelbase } from '../../shell/panelbase';
import { scenebase } from '../../shell/scenebase';
import { shell } from '../../shell/shell';
import type { runhorselab } from '../../shell/widgets/runhorselab';
import type { aftermath } from './aftermath';
import type { boxes } from './boxes';
import type { controls } from './controls';
import type { encounters } from './encounters';
import { pointOutErrand } from './errands';
import { guide } from './guide';
import { hop } from './hop';
import type { idle } from './idle';
import type { landmap } from './landmap';
import { CityClick } from './places';
import type { player } from './player';
import type { progress } from './progress';
import type { pvemapcameractrl } from './pvemapcameractrl';
import type { rivals } from './rivals';

/** What the scene may be entered with. */
interface EntryData {
  isfightscene?: boolean;
  gotbeatyid?: number;
  offlineguide?: boolean;
  bShowQuickKillPanel?: boolean;
  /** The button through which the player goes on from here. */
  enters?: string;
  pvetype?: number;
  indeguideid?: number;
}
/** Why the player comes: a level or the way to one, an instance, the end of a brave fight; or nothing of that kind. */
const Entry = { Level: 0, Instance: 1, Brave: 2, Fresh: -1 } as const;

const FIGHTS = ['FightScene', 'MutiFightScene', 'FightBeautyScene', 'FightPlotScene'];
const WATCHED = ['FightScene', 'MutiFightScene'];
const NEWS = { seconds: 60, lines: 50 };

/**
 * The campaign map, on which the player travels from level to level. The scene is only the stage: what happens on it are
 * concerns of their own, components beside this one.
 */
export class pvemainscene extends scenebase {
  override readonly mood = 'road';
  // What the looks bind
  /** The lands with their cities, roads and clouds. Everybody who walks is on it. */
  land!: landmap;
  player!: player;
  cpntCamera!: pvemapcameractrl;
  currentlevel!: Label;
  tasks!: maintaskinfo;
  /** What the realm is talking about. */
  news!: Node;
  ticker!: runhorselab;
  preview!: funcopeninfo;
  /** The corner with the next gift for time in the game. */
  gifts!: Node;
  /** What the player can spend here. */
  money!: Node;

  // The concerns
  aftermath!: aftermath;
  controls!: controls;
  readonly guide = new guide(this);
  encounters!: encounters;
  idle!: idle;
  boxes!: boxes;
  progress!: progress;
  rivals!: rivals;

  // What they share
  /** A panel is open over the map. */
  panelIsPoped = false;
  /** False while a travel event owns the avatar. */
  canTravelMove = true;
  /** The player comes from a battle that was watched here. */
  isFromeFight = false;
  /** A boss was beaten so fast that nobody watched; the result stands on the map. */
  bSkipFight = false;
  private confidantes = false;
  /** How far the player was when the map last showed it: a battle has moved him on before it is watched. */
  private seen = { chapter: 1, level: 1 };

  // ---- how far the player is

  /** The next level to fight; its chapter is the last that is open. */
  get challengeData(): { chapter: number; level: number } {
    return getPveCurrentLevelData();
  }
  get curPassChapter(): number {
    return this.challengeData.chapter;
  }
  get curPassLevel(): number {
    return this.challengeData.level;
  }
  /** The map has nothing to offer yet but its road. */
  isNeedHideOnlineGift(): boolean {
    return isRoadBare();
  }
  isNeedHideIdleUi(): boolean {
    return !hasCamp();
  }

  // ---- how it was entered

  get entryData(): EntryData {
    const { enable, data } = shell.SceneData;
    return enable && typeof data === 'object' ? ((data as EntryData | null) ?? {}) : {};
  }
  /** Undefined for whoever just comes back. */
  get entryType(): number | undefined {
    const { enable, type } = shell.SceneData;
    if (!enable || (type === GuideSceneType.PveFirstGuide && this.entryData.indeguideid)) return Entry.Fresh;
    return type;
  }
  /** The player returns from any battle. */
  get isFromBattle(): boolean {
    return this.isFromeFight || Boolean(this.entryData.isfightscene);
  }

  // ---- life

  protected override readonly eachMorning = (): void => this.rivals.reqPveRandPlayer();

  override onLoad(): void {
    super.onLoad();
    this.useToastAward();
    const { SceneData: record } = shell;
    this.isFromeFight = record.enable && WATCHED.includes(record.fromscene ?? '');
    const { bShowQuickKillPanel, enters } = this.entryData;
    const listen = (name: string, heard: BusHandler) => registeNotificationCenter(name, heard, this);
    listen(userEvent.changescene, this.onChangeScene);
    listen(userEvent.showchapterinfo, () => this.showPveChapterPanel());
    listen(userEvent.changeidlechapter, () => this.idle.updateIdleChapter());
    listen(userEvent.beginStateWorldrunhorse, () => this.showNews());
    listen(userEvent.endStateWorldrunhorse, () => this.showNews());
    listen(userEvent.startnextlevel, () => this.controls.goTo(CityClick.Level));
    this.showProgress();
    this.noteProgress();
    this.placePlayer();
    if (bShowQuickKillPanel) commpanelmanager.showQuickKillPanel(this);
    const entrance = enters && this.node.find(enters);
    if (entrance) this.controls.press(entrance);
  }

  private placePlayer(): void {
    const { land, player, cpntCamera, guide, seen } = this;
    const back = this.isFromBattle ? getUserDb('playerpos') : null;
    setUserDb('playerpos', null);
    // Only fights for a level move the player on along the road.
    if (this.entryType !== Entry.Level) {
      mirror.oldPassChapter = seen.chapter;
      mirror.oldPassLevel = seen.level;
    }
    if (back) player.setCurChapterPosition(back);
    else player.setCurChapterPosition(guide.isArriving ? land.arrival : land.cityOf(this.curPassChapter));
    land.showOpen(back ? mirror.oldPassChapter : guide.isArriving ? 0 : this.curPassChapter);
    if (guide.isArriving) mirror.oldPassChapter = 0;
    // The avatar is hidden until the clouds over the first land part.
    player.node.active = !guide.isArriving;
    cpntCamera.init();
    cpntCamera.setTarget(player.node);
    cpntCamera.setMapSize(land.node);
  }
  /** After every change of the campaign's state. */
  showProgress(): void {
    this.currentlevel.text = getPveCurrentLevelTip() + getPveCurrentLevelName();
    const isBare = this.isNeedHideOnlineGift();
    this.tasks.node.active = this.gifts.active = !isBare;
  }
  /** Whatever the player has reached until now needs no celebration any more. */
  noteProgress(): void {
    this.seen = this.challengeData;
  }
  private showMoney(): void {
    const { money } = this;
    const step = money.width / 4;
    const place = (i: number) => (i + 0.5) * step - money.width;
    commonprefabmanager.createJadeMoneyLabel(this, money, { x: place(0) });
    commonprefabmanager.createCopperMoneyLabel(money, { x: place(1), goldFingerOwner: this });
    for (const [i, id] of [ITEMID_GENERAL_EXP_STUFF, ITEMID_LVL_EXP_EQUIPMENT].entries())
      commonprefabmanager.createItemLabel(id, money, { x: place(2 + i) })?.setBtnAddVisible(false);
  }

  override start(): void {
    super.start();
    this.preview.show(true);
    this.scheduleOnce(() => this.enter(), 0.3);
    this.scheduleOnce(() => {
      this.choseNewMapGuaji();
      this.controls.buildList();
      this.encounters.refreshBtnRemainEvent();
      this.boxes.refreshBossEvent();
      this.rivals.makePlayerNormalMove();
    }, 0.5);
    this.scheduleOnce(() => {
      const tick = () => this.boxes.tickCallback();
      countdownmanager.setTickCallback(tick);
      tick();
      this.showMoney();
      this.idle.autoUpdateIdleChapter();
      this.confidantes = true;
      this.reqTaskInfo(TASK_TYPE_MAIN);
      if (this.preview.node.active) this.preview.show();
      this.reqSysInfo();
    }, 0.8);
    this.scheduleOnce(() => !this.guide.isLeading && pointOutErrand(this.node), 1.5);
    this.scheduleOnce(() => {
      const { chapter, level } = this.challengeData;
      void rehearseBattle(getNumberValue('pvelevel', 1000 * chapter + level, 'scene_id') || 1);
      // The curtain has gone up. Another order may win what was lost.
      if (this.isFromBattle && getUserDb('pkReport')?.shpkret === PK_RET_FAIL) hop(this.node, 'lookbtn');
    }, 2);
    this.schedule(this.reqSysInfo, NEWS.seconds);
    this.controls.resetNoOperationTimer();
    const showMilestones = () => {
      this.manageRedPoint();
      if (isPveLvLimitActiveOpen(COMMCONF_PVE_AWARD_OPEN_MAP)) this.progress.updateLevelPassAwardBox(TASK_TYPE_PVE_PK, true);
    };
    ask(cmd.CMD_GET_TASK_LIST, { itasktype: TASK_TYPE_PVE_PK }, showMilestones, { waiting: false });
    this.rivals.reqPveRandPlayer();
  }

  /** All stands: what happens first depends on where the player comes from. */
  private enter(): void {
    const { entryType, entryData, aftermath, encounters, guide, progress } = this;
    aftermath.arrive();
    if (entryData.gotbeatyid) aftermath.introduce(entryData.gotbeatyid);
    if (!guide.isLeading) {
      const { oldPassChapter, oldPassLevel } = mirror;
      if (this.isFromBattle) progress.createCurChapterBoss(oldPassChapter, oldPassLevel, true, entryType);
      else progress.createCurChapterBoss(this.curPassChapter, this.curPassLevel);
    }
    this.rivals.manageRevengeOpen();
    this.controls.setBeautyCanGetItem();
    this.manageRedPoint();
    if (entryType === Entry.Level) {
      encounters.judgeCurLvCanTravel();
      aftermath.begin();
    } else if (entryType === Entry.Instance) {
      const instance = shell.SceneData.result ?? 0;
      this.scheduleOnce(
        () => (instance === INSTANCE_MECHANIC_CITY ? this.showSiteCityPanel(instance) : this.showSecretPanel()),
        0.1,
      );
    } else if (entryType === Entry.Fresh) {
      encounters.reqTravelGrid(TRAVEL_GRID_ONE_KEY);
      guide.welcome();
      if (!entryData.indeguideid) aftermath.catchUp();
    } else {
      if (entryType === Entry.Brave && getUserDb('pkReport')?.shpkret === PK_RET_WIN) {
        this.showPveGiftGotPanel(getUserDb('commawardList') ?? []);
        encounters.clearEventCache();
      }
      encounters.judgeCurLvCanTravel();
      this.controls.getIsCanChallenge();
      aftermath.catchUp();
    }
  }

  override update(dt: number): void {
    countdownmanager.update();
    this.updateToastAward(dt);
  }

  /** Everybody stands still, unless the battle is over at once; whoever comes back from one finds the map as he left it. */
  private onChangeScene({ data }: BusEvent<{ sceneName: string; stays?: boolean } | undefined>): void {
    if (data?.stays) this.controls.closeLevel();
    else {
      countdownmanager.reset();
      this.rivals.stopAllPlayersMove();
    }
    if (!data || !FIGHTS.includes(data.sceneName)) return;
    this.rivals.recordPlayerPosPreFight();
    mirror.oldPassChapter = this.seen.chapter;
    mirror.oldPassLevel = this.seen.level;
  }

  // ---- what the server is asked

  /** Idle income begins in the first land, and follows the player into each new one. */
  choseNewMapGuaji(): void {
    const show = () => this.idle.updateIdleChapter();
    if (!mirror.bOpenNewmap && getCurIdle()) return show();
    mirror.bOpenNewmap = false;
    ask(cmd.CMD_SET_PVE_IDLE_MAP, { imapid: this.curPassChapter }, undefined, { waiting: false, onDone: show });
  }
  reqTaskInfo(itasktype: number, waiting = false): void {
    ask(cmd.CMD_GET_TASK_LIST, { itasktype }, undefined, { waiting, onDone: () => this.onTasks(itasktype) });
  }
  private onTasks(type: number): void {
    if (type === TASK_TYPE_CONFIDANTE) this.refreshPveAwardPreview();
    if (type !== TASK_TYPE_MAIN) return;
    this.refreshMainTaskInfo();
    if (!this.confidantes) return;
    this.confidantes = false;
    this.reqTaskInfo(TASK_TYPE_CONFIDANTE);
  }
  refreshMainTaskInfo(): void {
    if (!this.isNeedHideOnlineGift()) this.tasks.show(this, false);
  }
  /** What the realm is talking about. */
  readonly reqSysInfo = (): void => {
    if (this.isNeedHideOnlineGift()) return;
    ask(cmd.CMD_LOAD_WORLD_MSG, { itype: WORLD_MSG_ALL, igetnum: NEWS.lines }, () => this.showNews(), { waiting: false });
  };
  private showNews(): void {
    const messages = (getUserDb('msglist') ?? []) as TMsgTitleDb[];
    this.news.active = messages.length > 0 && !mirror.bBeginWorldrunhorse && !this.isNeedHideOnlineGift();
    if (messages.length) this.ticker.setInfo(messages);
  }

  // ---- taps

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    this.controls.press(event.target);
  }

  // ---- what panels over the map ask of it

  onPanelPopEvent(name: string): void {
    this.panelIsPoped = true;
    this.aftermath.onPanelPopped(name);
    this.rivals.pausePlayerNormalMove();
  }
  onPanelRemoveEvent(name: string): void {
    this.panelIsPoped = false;
    if (name === 'conversation') this.money.active = true;
    this.rivals.resumePlayerNormalMove();
    this.aftermath.onPanelClosed(name);
    this.idle.onPanelClosed(name);
    this.encounters.onPanelClosed(name);
    this.guide.onPanelClosed(name);
    postEvent(userEvent.pulse);
  }
  /** Red points follow by themselves; who has changed something hurries them. */
  manageRedPoint(): void {
    postEvent(userEvent.pulse);
  }
  refreshPveAwardPreview(): void {
    this.progress.refreshPveAwardPreview();
  }
  playCloudUnlockAni(): void {
    this.progress.playCloudUnlockAni();
  }
  reqTravelGridEvent(index: number, type: number, done?: () => void): void {
    this.encounters.reqTravelGridEvent(index, type, done);
  }
  showPveLinePanel(type = LINEUP_GENERAL_TEAM_PVE): void {
    void commpanelmanager.showPveLinePanel(this, type);
  }
  /** Awards of an encounter. */
  showPveGiftGotPanel(awards: readonly TCommAward[]): void {
    void openPanel<panelbase>(this, 'pve/pvegiftgotpanel', awards);
  }
  showPveChapterPanel(): void {
    void openPanel(this, 'pve/pvechapterpanel');
  }
  showConfidantePanel(): void {
    void openPanel(this, 'pve/pveconfidantepanel');
  }
  showConfidantePreviewPanel(): void {
    void openPanel(this, 'pve/pveconfidantepreviewpanel');
  }
  /**
   * The daily trials; whoever comes through `secret` begins with the first of the secret territories, and is told on their
   * tabs when they give twice as much.
   */
  showPvechallengePanel(secret = false): void {
    void openPanel<panelbase>(this, 'pvefb/pvechallengepanel', secret, secret ? INSTANCE_LUBAN_A : INSTANCE_MECHANIC_CITY);
  }
  showSecretPanel(): void {
    void openPanel(this, 'pve/secretpanel');
  }
  showSiteCityPanel(instance = INSTANCE_MECHANIC_CITY): void {
    void openPanel<panelbase>(this, 'pve/sitecitypanel', instance);
  }
  showIntelligencePanel(guided = false): void {
    void openPanel<panelbase>(this, 'pve/pveintelligencepanel', guided);
  }
  showBossInfoPanel(): void {
    void openPanel(this, 'pve/pvebossinfopanel');
  }
  /** The way out of a story lies where the money is counted. */
  async showPlotTalkPanel(story: object): Promise<plottalk | null> {
    const panel = await openPanel<plottalk>(this, 'common/conversation', story as never);
    this.money.active = !panel?.isShowing();
    return panel;
  }
  showMainTaskPanel(): void {
    void openPanel(this, 'mainscene/maintaskpanel');
  }
}
