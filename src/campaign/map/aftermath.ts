import { isDue, POSTER_STEP } from '../../city/steps';
import { getAllData, getCommConfInt, getNumberValue, getRowObject, getStringValue } from '../../data/configdata';
import { getCurrentLv, getSchoolEvent, mirror } from '../../data/datamanager';
import { GuideSceneType } from '../../data/guidekeys';
import { GXMusic } from '../../data/gxmusic';
import { isPast, isRoadBare } from '../../data/mirror/progress';
import { type BusEvent, postEvent, registeNotificationCenter } from '../../data/notification';
import { getUserDb } from '../../data/userdata';
import { userEvent } from '../../data/userevent';
import { COMMCONF_WANTED_POSTER_OPEN_LV, PK_RET_WIN, TASK_TYPE_KILL_GOD, TASK_TYPE_MAIN, TASK_TYPE_PVE_PK } from '../../proto';
import { hasJustLearned, isChapterEnding, isLearned, learn } from '../../shell/lessons';
import { audiomanager } from '../../shell/music';
import { showScene } from '../../shell/navigation';
import { nameOf, openPanel, panelOf } from '../../shell/openpanel';
import type { panelbase } from '../../shell/panelbase';
import { isMilestoneReached } from '../campaign.dots';
import type { pveconfidantepanel } from '../confidantes/pveconfidantepanel';
import type { pveleveluppanel } from '../level/pveleveluppanel';
import { concern } from './concern';
import { keepSheet, takeSheet } from './sheets';

const LEVEL_UP = 'pve/pveleveluppanel';
/** Leads into the first secret territory, which lies on this map. */
const MAP_GUIDE = 38;
const posterLevel = (): number => getCommConfInt(COMMCONF_WANTED_POSTER_OPEN_LV);
const hasLevel = (chapter: number, level: number): boolean => getRowObject('pvelevel', 1000 * chapter + level) !== null;
const POP_UP = 0.5;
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
  private awaited: string | null = null;
  /** Something has come up by itself in this visit. */
  private hasTold = false;
  /** An award for levels waits for a finger, and the sheets for that. */
  private isHeldBack = false;
  /** The level before the one that has just been celebrated. */
  private beforeunlocklv: number | null = null;
  /** Came while idle income was being collected. */
  private delayed: LevelUp | null = null;
  /** A new level is told, or about to be. */
  isCelebrating = false;
  /** The way into a new land opens. Whoever were sent elsewhere now would never hear what has come with it. */
  isEnteringLand = false;
  /** Features that have been announced in this visit. */
  private readonly told = new Set<string>();

  override onLoad(): void {
    registeNotificationCenter(userEvent.gotbeautyhide, this.onRevealed, this);
    registeNotificationCenter(userEvent.showlevelup, this.onLevelUp, this);
    registeNotificationCenter(userEvent.changescene, this.keepForLater, this);
  }
  /** Whoever hurries on before the awards were shown hears of his new level when he is back. */
  private keepForLater(): void {
    if (this.delayed) Object.assign(mirror, { canLevelUp: true, curUserlv: this.delayed.beforeLv });
    this.delayed = null;
  }
  /** Something is being shown, and more may come. */
  get isBusy(): boolean {
    return this.awaited !== null;
  }

  // ---- the steps

  /** A beauty won in the battle presents herself before anything else. */
  introduce(gotbeatyid: number): void {
    this.awaited = 'beauty';
    postEvent(userEvent.gotbeauty, { gotbeatyid, canPveShow: true });
  }
  begin(): void {
    this.beforeunlocklv = null;
    this.steps = [
      this.moveLight,
      this.celebrate,
      this.seekCompany,
      this.manageSysOpen,
      this.guideOn,
      this.fillLineUp,
      this.showSheet,
    ];
    this.hasTold = false;
    this.noteSheets();
    if (!this.isBusy) this.next();
  }
  /** The first battles lead straight back, and some hurry on before they have heard it: a new level is still owed. */
  catchUp(): void {
    this.steps = [this.celebrate, this.seekCompany, this.manageSysOpen, this.giveOwedLesson, this.fillLineUp, this.showSheet];
    if (!this.isBusy) this.next();
  }
  private next(): void {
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
    const { controls } = this.scene;
    this.isEnteringLand = false;
    this.over('light');
    // What the battle has brought comes before what a hasty finger has asked for.
    if (this.isBusy) controls.forget();
    else controls.grant();
  };

  /** All of its steps have been seen, not only one. */
  onLessonOver(): void {
    this.over('newguide');
  }
  private moveLight(): boolean {
    const moves = this.scene.progress.managePvelightAni();
    this.isEnteringLand = moves && this.scene.curPassChapter > mirror.oldPassChapter;
    return moves && this.after('light');
  }
  private celebrate(): boolean {
    const { canLevelUp, curUserlv: beforeLv } = mirror;
    const curLv = getCurrentLv();
    mirror.canLevelUp = false;
    mirror.curUserlv = curLv;
    if (!canLevelUp || beforeLv >= curLv) return false;
    this.showLevelUpPanel({ beforeLv, curLv });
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
  /** Features that the new level or the battle has opened. */
  private manageSysOpen(): boolean {
    const { challengeData: next, progress } = this.scene;
    const opened = Object.keys(getAllData('pvesysopen')).filter((id) => {
      if (this.told.has(id)) return false;
      const level = getNumberValue('pvesysopen', id, 'open_lvl');
      // What opens at this level has a lesson of its own.
      if (level === posterLevel()) return false;
      if (this.beforeunlocklv !== null && level > this.beforeunlocklv && level <= getCurrentLv()) return true;
      const stage = getStringValue('pvesysopen', id, 'open_map').split('|').map(Number);
      if (!progress.hasMovedOn || stage.length !== 2) return false;
      const [chapter, won] = stage;
      const isLast = !hasLevel(chapter, won + 1);
      return next.chapter === (isLast ? chapter + 1 : chapter) && next.level === (isLast ? 1 : won + 1);
    });
    if (!opened.length) return false;
    for (const id of opened) this.told.add(id);
    // This entrance is shown once its tasks are known, and the battle has just brought them.
    if (opened.some((id) => getNumberValue('pvesysopen', id, 'guideScene') === KILL_GOD))
      this.scene.reqTaskInfo(TASK_TYPE_KILL_GOD);
    this.later('common/communlockpanel', opened.map(Number));
    return this.after('communlockpanel');
  }
  private guideOn(): boolean {
    return this.scene.guide.judgeCanGuide() && this.after('newguide');
  }
  /** A new level may have led into the city, to a lesson of its own, before that of the battle was heard. */
  private giveOwedLesson(): boolean {
    return getUserDb('pkReport')?.shpkret === PK_RET_WIN && this.scene.guide.judgeCanGuide(true) && this.after('newguide');
  }
  private fillLineUp(): boolean {
    // The lesson is over when the line-up's panel closes.
    return this.scene.guide.offerPlace() && this.after('pvelinepanel');
  }
  private noteSheets(): void {
    const { challengeData, progress } = this.scene;
    const { chapter, level } = challengeData;
    // From the third land on income grows with each new one.
    const isOld = () => isPast({ chapter, level });
    if (progress.hasMovedOn && level === 1 && chapter >= 3) keepSheet({ path: 'pve/pveprofitpanel', values: [chapter], isOld });
    // On the way somebody told of something that has happened at the schools.
    const heard = getUserDb('pveLevelOut')?.vtriggersectevent.splice(0) ?? [];
    if (heard.length) keepSheet({ path: 'schools/schooleventtipspanel', isOld: () => !getSchoolEvent()?.length });
  }
  private showSheet(): boolean {
    this.isHeldBack = isMilestoneReached();
    const sheet = this.hasTold ? undefined : takeSheet();
    if (!sheet) return false;
    this.later(sheet.path, ...(sheet.values ?? []));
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
    if (mirror.canLevelUp) return;
    if (getUserDb('iscollectingidleaward')) this.delayed = data;
    else this.showLevelUpPanel(data);
  }
  private showLevelUpPanel({ beforeLv, curLv }: LevelUp): void {
    this.beforeunlocklv = beforeLv;
    audiomanager.playSound(GXMusic.UpgradeLv, false, 1);
    this.isCelebrating = true;
    void openPanel<pveleveluppanel>(this.scene, LEVEL_UP, beforeLv, curLv).then((panel) => {
      if (panel) return;
      this.isCelebrating = false;
      this.over('pveleveluppanel');
    });
  }
  /** Whether it was there to be hidden. */
  hideLevelUpPanel(): boolean {
    this.delayed = null;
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
    if (guide !== MAP_GUIDE || isChapterEnding() || isLearned(MAP_GUIDE))
      return this.awaited === 'pveleveluppanel' ? this.next() : void this.manageSysOpen();
    this.steps = [];
    this.awaited = null;
    // The panel whose award brought the new level may still be open.
    this.whenFree(() => {
      this.scene.guide.begin(guide);
      // Marked as learned, so that the city doesn't send the player here for it once more.
      learn(guide);
    });
  }

  // ---- panels close

  onPanelClosed(name: string): void {
    if (name === 'pveleveluppanel') this.onLevelUpClosed();
    // One of its medals may have opened another panel: the next step waits until that is closed.
    else if (name === 'communlockpanel') this.whenFree(() => this.over(name), POP_UP);
    else if (name !== 'newguide') this.over(name);
    if (name === 'pveidleawardpanel' && this.delayed) {
      this.showLevelUpPanel(this.delayed);
      this.delayed = null;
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
