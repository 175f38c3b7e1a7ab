import { isDue, POSTER_STEP } from '../../city/steps';
import { getCommConfInt, getNumberValue } from '../../data/configdata';
import { getCurrentLv, mirror } from '../../data/datamanager';
import { GuideSceneType } from '../../data/guidekeys';
import { GXMusic } from '../../data/gxmusic';
import { isRoadBare } from '../../data/mirror/progress';
import { type BusEvent, postEvent, registeNotificationCenter } from '../../data/notification';
import { getUserDb } from '../../data/userdata';
import { userEvent } from '../../data/userevent';
import { stage } from '../../engine';
import { COMMCONF_WANTED_POSTER_OPEN_LV, TASK_TYPE_KILL_GOD, TASK_TYPE_MAIN, TASK_TYPE_PVE_PK } from '../../proto';
import { hasJustLearned, isLearned } from '../../shell/lessons';
import { audiomanager } from '../../shell/music';
import { showScene } from '../../shell/navigation';
import { nameOf, openPanel, panelOf } from '../../shell/openpanel';
import type { panelbase } from '../../shell/panelbase';
import { shell } from '../../shell/shell';
import { isMilestoneReached } from '../campaign.dots';
import type { pveconfidantepanel } from '../confidantes/pveconfidantepanel';
import type { pveleveluppanel } from '../level/pveleveluppanel';
import { beautyToCome, forgetOpenings, isOut, openingsToTell, oweLesson, oweRise, riseToTell, settle } from '../tidings';
import { concern } from './concern';
import { MAP_GUIDE } from './guide';
import { forgetSheet, nextSheet } from './sheets';

const LEVEL_UP = 'pve/pveleveluppanel';
const posterLevel = (): number => getCommConfInt(COMMCONF_WANTED_POSTER_OPEN_LV);
const POP_UP = 0.5;
/** Seconds without anything that comes or goes after which nobody waits any longer. */
const PATIENCE = 3;
/** Seconds in which one has seen what is announced. */
const READ = 1;
/** The slayer god's entrance. */
const KILL_GOD = 520;
/** Panels in which a main task may have been done. */
const ERRANDS = [
  'pvelinepanel',
  'goodfriendspanel',
  'sevendayloginpanel',
  'luckdialcirclepanel',
  'pverewardsyspanel',
  'pvequickkillpanel',
];

interface LevelUp {
  beforeLv: number;
  curLv: number;
}

/** Shows something and answers whether the next thing has to wait for it. */
type Step = () => boolean;

/**
 * What a battle has changed, one thing after the other: a beauty who has joined, the light that moves on, a new level and
 * new features; then a guide. Where none of these has come up, a single sheet tells of what else there is, and others wait
 * for the next visit.
 */
export class aftermath extends concern {
  private steps: Step[] = [];
  /** What must be over before the next step: a panel's name, or one of these. */
  private awaited: string | null = 'entry';
  private stirredAt = stage.time;
  /** Something has come up by itself in this visit. */
  private hasTold = false;
  /** An award for levels waits for a finger, and the sheets for that. */
  private isHeldBack = false;
  /** A new level came while idle income was being collected. */
  private isDelayed = false;
  /** A new level is told, or about to be. */
  isCelebrating = false;
  /** The way into a new land opens. Whoever were sent elsewhere now would never hear what has come with it. */
  isEnteringLand = false;

  override onLoad(): void {
    registeNotificationCenter(userEvent.gotbeautyhide, this.onRevealed, this);
    registeNotificationCenter(userEvent.showlevelup, this.onLevelUp, this);
  }
  /** Something is being shown, and more may come. */
  get isBusy(): boolean {
    return this.awaited !== null;
  }
  /**
   * More is about to be told, and whoever fought on now would hear it late. Nobody is held up for long, though: something
   * may have failed, or the player has left a lesson.
   */
  get isTelling(): boolean {
    return (this.isBusy || this.scene.guide.isBetweenSteps) && stage.time < this.stirredAt + PATIENCE;
  }
  /** Something has the map for itself: what was asked for before is out of date. */
  get isOnStage(): boolean {
    return stage.veils.length > 0 || this.awaited === 'beauty' || this.scene.guide.isShowing() || shell.ChangeScene;
  }
  /** Something has come or gone. */
  stir(): void {
    this.stirredAt = stage.time;
  }

  // ---- the steps

  /** All stands. */
  arrive(): void {
    settle();
    this.awaited = null;
    this.stir();
  }
  /** A beauty won in the battle presents herself before anything else. */
  introduce(gotbeatyid: number): void {
    this.awaited = 'beauty';
    postEvent(userEvent.gotbeauty, { gotbeatyid, canPveShow: true });
  }
  begin(): void {
    this.steps = [
      this.moveLight,
      this.celebrate,
      this.seekCompany,
      this.manageSysOpen,
      () => this.guideOn(),
      this.fillLineUp,
      this.showSheet,
    ];
    this.hasTold = false;
    if (!this.isBusy) this.next();
  }
  /** The first battles lead straight back, and some hurry on or close the page before they have heard everything. */
  catchUp(): void {
    const beauty = beautyToCome();
    if (beauty) this.introduce(beauty);
    this.steps = [
      this.celebrate,
      this.seekCompany,
      this.manageSysOpen,
      () => this.guideOn(true),
      this.fillLineUp,
      this.showSheet,
    ];
    if (!this.isBusy) this.next();
  }
  private next(): void {
    this.stir();
    this.awaited = null;
    while (this.steps.length && !this.isBusy) this.steps.shift()!.call(this);
  }
  private after(what: string): boolean {
    this.awaited = what;
    this.hasTold ||= what !== 'light';
    return true;
  }
  private over(what: string): void {
    if (this.awaited === what) this.next();
  }
  private onRevealed(): void {
    this.scene.guide.resume();
    this.over('beauty');
  }
  /** The avatar stands before his next level. */
  readonly manageLeveUpOpen = (): void => {
    this.isEnteringLand = false;
    this.over('light');
  };

  /** All of its steps have been seen, not only one. */
  onLessonOver(): void {
    // What it has brought may be a new level.
    if (this.isCelebrating && this.awaited === 'newguide') this.awaited = 'level';
    else this.over('newguide');
  }
  private moveLight(): boolean {
    const moves = this.scene.progress.managePvelightAni();
    this.isEnteringLand = moves && this.scene.curPassChapter > mirror.oldPassChapter;
    return moves && this.after('light');
  }
  private celebrate(): boolean {
    if (!riseToTell()) return false;
    this.showLevelUpPanel();
    return this.after('pveleveluppanel');
  }
  /** Nobody gets far alone: after his first battles the newcomer is led to the market, and after another one to the posters. */
  private seekCompany(): boolean {
    const isTime = this.scene.curPassChapter === 1 && !isRoadBare() && getCurrentLv() >= posterLevel();
    if (!isTime || !isDue(POSTER_STEP) || hasJustLearned()) return false;
    this.steps = [];
    showScene('MainScene', { type: GuideSceneType.PveOpenLvGuide, data: POSTER_STEP });
    return true;
  }
  /** What is being announced. */
  private opened: readonly number[] = [];
  /** Features that the new level or the battle has opened. */
  private manageSysOpen(): boolean {
    const opened = openingsToTell();
    if (!opened.length) return false;
    this.opened = opened;
    // This entrance is shown once its tasks are known, and the battle has just brought them.
    if (opened.some((id) => getNumberValue('pvesysopen', id, 'guideScene') === KILL_GOD))
      this.scene.reqTaskInfo(TASK_TYPE_KILL_GOD);
    this.later('common/communlockpanel', opened);
    return this.after('communlockpanel');
  }
  private guideOn(fromCity = false): boolean {
    return this.scene.guide.judgeCanGuide(fromCity) && this.after('newguide');
  }
  private fillLineUp(): boolean {
    // The lesson is over when the line-up's panel closes.
    return this.scene.guide.offerPlace() && this.after('pvelinepanel');
  }
  /** None comes while an award waits for a finger: it would take the tap. */
  private showSheet(): boolean {
    this.isHeldBack = isMilestoneReached();
    const sheet = this.hasTold || this.isHeldBack ? undefined : nextSheet();
    if (!sheet) return false;
    this.later(sheet.path, sheet.chapter);
    return this.after(nameOf(sheet.path));
  }
  /** He has a moment to spare. */
  private onMilestoneTaken(): void {
    if (this.isBusy || isMilestoneReached()) return;
    this.hasTold = false;
    this.showSheet();
  }
  private later(path: string, ...values: unknown[]): void {
    this.whenFree(async () => {
      const panel = await openPanel<panelbase>(this.scene, path, ...values);
      // A panel that didn't load counts as closed, so that the next step follows.
      if (!panel) this.over(nameOf(path));
    }, POP_UP);
  }

  // ---- a new level

  private onLevelUp({ data }: BusEvent<LevelUp>): void {
    this.scene.showProgress();
    // A level won in a battle is celebrated when the player is back on the map.
    if (isOut()) return;
    oweRise(data.beforeLv);
    if (getUserDb('iscollectingidleaward')) this.isDelayed = true;
    else this.showLevelUpPanel();
  }
  private showLevelUpPanel(): void {
    const beforeLv = riseToTell();
    if (!beforeLv) return;
    audiomanager.playSound(GXMusic.UpgradeLv, false, 1);
    this.isCelebrating = true;
    void openPanel<pveleveluppanel>(this.scene, LEVEL_UP, beforeLv, getCurrentLv()).then((panel) => {
      if (panel) return;
      this.isCelebrating = false;
      this.over('pveleveluppanel');
    });
  }
  /** Whether it was there to be hidden. */
  hideLevelUpPanel(): boolean {
    this.isDelayed = false;
    this.isCelebrating = false;
    const panel = panelOf<panelbase>(this.scene, LEVEL_UP);
    if (!panel?.isShowing()) return false;
    panel.hide();
    return true;
  }
  /** What the level has opened may have a guide of its own. Most wait in the city until the player comes by himself. */
  private onLevelUpClosed(): void {
    this.isCelebrating = false;
    const level = panelOf<pveleveluppanel>(this.scene, LEVEL_UP)?.curOpenSysLv ?? 0;
    const guide = (level && getNumberValue('userLevel', level, 'guide_id')) || 0;
    if (guide === MAP_GUIDE && !isLearned(MAP_GUIDE)) oweLesson(MAP_GUIDE);
    // What a level has opened that no battle has brought follows whatever is being told.
    if (this.awaited === 'pveleveluppanel') return this.next();
    this.steps.unshift(this.manageSysOpen, () => this.guideOn(true));
    this.awaited ??= 'level';
    // The panel whose award brought the new level may still be open.
    this.whenFree(() => this.over('level'));
  }

  // ---- panels close

  /** What stands there is told. */
  onPanelPopped(name: string): void {
    this.stir();
    if (name === 'communlockpanel') this.scheduleOnce(() => forgetOpenings(this.opened), READ);
    forgetSheet(name);
  }
  onPanelClosed(name: string): void {
    this.stir();
    if (name === 'pveleveluppanel') this.onLevelUpClosed();
    // One of its medals may have opened another panel: the next step waits until that is closed.
    else if (name === 'communlockpanel') this.whenFree(() => this.over(name), POP_UP);
    else if (name !== 'newguide') this.over(name);
    if (name === 'pveidleawardpanel' && this.isDelayed) {
      this.isDelayed = false;
      this.showLevelUpPanel();
    }
    if (name === 'pveresult') this.onResultClosed();
    if (name === 'dialawardpanel' && this.isHeldBack) this.onMilestoneTaken();
    if (ERRANDS.includes(name)) this.scene.reqTaskInfo(TASK_TYPE_MAIN);
    if (name === 'levelpassawardpanel') this.refreshMilestones();
    if (name === 'pveconfidantepanel') this.scene.refreshPveAwardPreview();
    else this.refreshConfidante();
  }
  /** Something may have been done for her while she waited below. */
  private refreshConfidante(): void {
    const panel = panelOf<pveconfidantepanel>(this.scene, 'pve/pveconfidantepanel');
    if (panel?.isShowing()) panel.reqTaskInfo();
  }
  /** A boss fell so fast that the player never left the map. */
  private onResultClosed(): void {
    const { scene } = this;
    if (!scene.bSkipFight) return;
    scene.bSkipFight = false;
    scene.isFromeFight = true;
    scene.showProgress();
    scene.choseNewMapGuaji();
    scene.progress.createCurChapterBoss(mirror.oldPassChapter, mirror.oldPassLevel, true, 0);
    scene.controls.setBeautyCanGetItem();
    scene.encounters.judgeCurLvCanTravel();
    this.begin();
    scene.noteProgress();
    this.refreshMilestones();
  }
  private refreshMilestones(): void {
    this.scheduleOnce(() => this.scene.progress.updateLevelPassAwardBox(TASK_TYPE_PVE_PK), POP_UP);
  }
}
