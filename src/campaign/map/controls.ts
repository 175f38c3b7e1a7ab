import { getAllData, getCommConfInt, getNumberValue } from '../../data/configdata';
import {
  getCurrentLv,
  getDropItem,
  getIsFastChallenge,
  getProfileDb,
  getServerErrorCodeMsg,
  getServerTime,
  isRoadOver,
  mirror,
} from '../../data/datamanager';
import { getLocalUserData } from '../../data/localrecords';
import { input, type Node, type Point, stage, type TouchEvent } from '../../engine';
import { COMMCONF_JIGUANCHENG_OPEN_LV, COMMCONF_PVE_CD_INTERVAL, RET_ERRNOTOPENMAP, RET_PVE_CD_TIME } from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { makeCommAward } from '../../shell/factories';
import { openPanel, panelOf } from '../../shell/openpanel';
import type { panelbase } from '../../shell/panelbase';
import { showToast } from '../../shell/toasts';
import { LevelKind, reqFight } from '../level/fightlaunch';
import { LEVEL_PANEL, type pvelevelinfonewpanel } from '../level/pvelevelinfonewpanel';
import { concern } from './concern';
import { press, wantsEventHint } from './entrances';
import { hasErrand } from './errands';
import { BESIDE_CITY, CityClick, type CityClickValue } from './places';

/** Places of the map besides its chapters. */
const PLACES: Partial<Record<CityClickValue, number>> = {
  [CityClick.Secret]: 1000,
  [CityClick.Site]: 1001,
  [CityClick.Boss]: 1002,
};
/** The town of discarded puppets lies in this land, and opens at a level. */
const TOWN = { chapter: 3, level: COMMCONF_JIGUANCHENG_OPEN_LV };
const NEAR = 20;
const SCALES = [0.5, 1] as const;
/** Nobody waits longer for the next fight. */
const LONGEST_WAIT = 10;
const STILL = 1;
const BEAUTY_LEVELS = { first: 6, other: 10, shown: 2 };
const chapters = (): number[] => Object.keys(getAllData('pvemap')).map(Number);

/** The first levels of all can be fought one after the other. */
const isFree = ({ chapter, level }: { chapter: number; level: number }): boolean =>
  chapter === 1 || (chapter === 2 && level <= 4);
/** Where a finger points out the next level: new players look for it, and some come back to a land unsure of the way. */
const isPointedOut = ({ chapter, level }: { chapter: number; level: number }): boolean =>
  (chapter === 1 && level <= 4) || (chapter === 2 && level <= 7) || chapter === 3 || chapter === 4;

/** How the player works the map: dragging it, sending the avatar to a city, and entering what he finds there. */
export class controls extends concern {
  /** The map is being moved by an animation, and doesn't listen to fingers. */
  mapautomove = false;
  isMoveingToDest = false;
  /** Nothing has been touched for a while, so that the avatar may amuse himself. */
  noOperationTimeOutOfTime = false;
  /** The rest after the last fight is over. */
  canChallenge = true;
  /** A finger has pointed at the level in this visit, and goes on pointing at its panel. */
  wakeguide = false;
  wakeguidetonext = false;

  private target: CityClickValue = CityClick.None;
  /** What a hasty finger has asked for too early. */
  private wish: (() => void) | null = null;

  // ---- fingers

  override onLoad(): void {
    this.node.listen('touchmove', (event: TouchEvent) => this.drag(event));
    this.node.listen('touchend', (event: TouchEvent) => this.lift(event));
  }
  /** The fingers on the land, without those on what lies over it. */
  private get fingers(): [id: number, at: Point][] {
    const isOnLand = (target: Node | null) => target === this.node || (target && this.scene.land.node.contains(target));
    return [...input.touches].filter(([, { target }]) => isOnLand(target)).map(([id, { last }]) => [id, last]);
  }
  private drag({ id, point, previous, isTap }: TouchEvent): void {
    if (isTap) return;
    const { fingers } = this;
    const place = fingers.findIndex(([finger]) => finger === id);
    const { cpntCamera, canTravelMove } = this.scene;
    if (place < 0 || this.mapautomove || !canTravelMove) return;
    if (fingers.length > 1) {
      // Two of them measure the map; a third would measure it once more.
      if (place < 2) this.pinch(fingers[1 - place][1], previous, point);
      return;
    }
    // Once the map is dragged, the city below the finger doesn't get the tap.
    input.capture(id, this.node);
    cpntCamera.setStopFollow(true);
    cpntCamera.moveOffset({ x: point.x - previous.x, y: point.y - previous.y });
  }
  /** The map grows as two fingers part. */
  private pinch(other: Point, from: Point, to: Point): void {
    for (const [id] of this.fingers) input.capture(id, this.node);
    const apart = (at: Point) => Math.hypot(at.x - other.x, at.y - other.y);
    this.scaleBackground((this.scene.cpntCamera.zoomRatio * apart(to)) / Math.max(1, apart(from)));
  }
  scaleBackground(scale: number): void {
    this.scene.cpntCamera.setZoom(Math.min(SCALES[1], Math.max(SCALES[0], scale)));
  }
  /** A tap on the land lets the avatar go on, but nothing opens when he arrives. */
  private lift({ isTap }: TouchEvent): void {
    if (isTap && !this.mapautomove) this.forget();
  }
  /** The player has something else in mind. */
  forget(): void {
    this.target = CityClick.None;
    this.wish = null;
  }

  /** Restarts the count of the time in which nothing is touched. */
  resetNoOperationTimer(): void {
    this.noOperationTimeOutOfTime = false;
    this.unschedule(this.rest);
    this.scheduleOnce(this.rest, STILL);
  }
  private readonly rest = (): void => {
    this.noOperationTimeOutOfTime = true;
  };

  /** A button of the scene. */
  press(button: Node): void {
    this.resetNoOperationTimer();
    this.forget();
    press(this.scene, button);
  }

  // ---- walking

  /** Sends the avatar to a city; what it has to offer opens when he arrives. */
  goTo(place: CityClickValue): void {
    this.heed(() => this.walkTo(place));
  }
  walkTo(place: CityClickValue): void {
    const { scene } = this;
    this.target = place;
    const city = scene.land.placeOf(PLACES[place] ?? scene.curPassChapter);
    const at = { x: city.x + BESIDE_CITY.x, y: city.y + BESIDE_CITY.y };
    this.findPlayer(() => this.clickEvent(at));
  }
  /** What the player asks for while more is about to be told has to wait. */
  private heed(wish: () => void): void {
    if (this.scene.aftermath.isTelling) this.wish = wish;
    else wish();
  }
  get isAwaited(): boolean {
    return this.wish !== null;
  }
  /** What was asked for too early is done as soon as possible, unless something else has come up meanwhile. */
  override update(): void {
    const { wish } = this;
    if (!wish) return;
    const { aftermath } = this.scene;
    const { isOnStage } = aftermath;
    if (!isOnStage && (!this.canChallenge || aftermath.isTelling)) return;
    this.wish = null;
    if (!isOnStage) wish();
  }
  /** The avatar has seen something, and forgets where he was going. */
  halt(): void {
    this.forget();
    this.isMoveingToDest = false;
    this.scene.player.stopMove();
    this.findPlayer();
  }
  /** Whoever has dragged the map away is brought back to the avatar. */
  private findPlayer(then = () => {}): void {
    const { cpntCamera } = this.scene;
    if (cpntCamera.isFollow()) return then();
    this.mapautomove = true;
    cpntCamera.refollow(() => {
      this.mapautomove = false;
      then();
    });
  }
  clickEvent(at: Point): void {
    const { player, encounters, rivals } = this.scene;
    this.resetNoOperationTimer();
    rivals.endSkirmish();
    encounters.signs.clearMarks();
    if (Math.hypot(player.node.x - at.x, player.node.y - at.y) <= NEAR) {
      player.stopMove();
      return this.moveEndCallBack();
    }
    player.setCallBack(this, this.moveEndCallBack);
    player.setNeedCallBack(true);
    this.isMoveingToDest = true;
    player.rushTo(at);
  }
  readonly moveEndCallBack = (): void => {
    this.isMoveingToDest = false;
    // What has opened on his way comes first.
    if (stage.veils.length) this.whenFree(() => this.isMoveingToDest || this.enter());
    else this.enter();
  };
  private enter(): void {
    const { scene, target } = this;
    if (target === CityClick.Level) {
      if (this.wakeguide) commonprefabmanager.removeClickGuide(scene.progress.marker());
      void this.showLevelInfoPanel();
    } else if (target === CityClick.Secret) scene.showSecretPanel();
    else if (target === CityClick.Site) scene.showSiteCityPanel();
    else if (target === CityClick.Boss) scene.showBossInfoPanel();
  }

  // ---- the next level

  /** A boss is looked at before the fight; with others it begins at once. */
  showLevelInfoPanel(): void {
    const { scene } = this;
    if (isRoadOver()) return showToast(getServerErrorCodeMsg(RET_ERRNOTOPENMAP));
    if (!this.canChallenge) {
      this.wish = () => this.showLevelInfoPanel();
      return showToast(getServerErrorCodeMsg(RET_PVE_CD_TIME));
    }
    const { chapter, level } = scene.challengeData;
    const kind = getNumberValue('pvelevel', 1000 * chapter + level, 'lvl_type');
    if (kind !== LevelKind.Boss || getIsFastChallenge()) return reqFight(scene);
    this.openLevel();
  }
  /** Who waits there, and in which order one's own people go. */
  lookAtLevel(): void {
    this.heed(() => this.openLevel());
  }
  protected openLevel(): void {
    const drops = Object.entries(getDropItem() ?? {}).map(([id, count]) => makeCommAward(Number(id), count));
    void openPanel<pvelevelinfonewpanel>(this.scene, LEVEL_PANEL, drops, this.canChallenge, this.wakeguidetonext);
  }

  /** What shows a level before its fight. */
  protected readonly sheets: readonly string[] = [LEVEL_PANEL];
  /** Nobody looks at a level that is won. */
  closeLevel(): void {
    for (const path of this.sheets) {
      const panel = panelOf<panelbase>(this.scene, path);
      if (panel?.isShowing()) panel.hide();
    }
  }

  /** Seconds until the next fight; the player rests a little after each. */
  private get wait(): number {
    const interval = getCommConfInt(COMMCONF_PVE_CD_INTERVAL);
    if (interval <= 0 || isFree(this.scene.challengeData)) return 0;
    const ready = (Number(getLocalUserData('lastpvewintime')) || 0) + interval;
    return Math.min(Math.max(0, ready - getServerTime()), LONGEST_WAIT);
  }
  /** Opens the way to the next level when the rest is over, and points at it. */
  getIsCanChallenge(): void {
    this.recover(() => this.pointOut());
  }
  private recover(then = () => {}): void {
    const { wait } = this;
    this.canChallenge = wait === 0;
    const stand = () => {
      this.canChallenge = true;
      then();
    };
    if (wait) this.scheduleOnce(stand, wait);
    else stand();
  }
  private pointOut(): void {
    const { guide, progress, challengeData } = this.scene;
    const isLed = guide.isLeading || guide.isShowing() || guide.offlineguide || guide.forceguide || guide.hasPlaceToOffer;
    if (this.wakeguide || isLed || hasErrand()) return;
    commonprefabmanager.removeClickGuide(progress.marker());
    if (isRoadOver() || (!mirror.guidepve && !isPointedOut(challengeData))) return;
    const { chapter, level } = challengeData;
    if (getNumberValue('pvelevel', 1000 * chapter + level, 'open_lv') > getCurrentLv()) return;
    this.wakeguide = true;
    this.wakeguidetonext = !(chapter === 3 || chapter === 4 || (chapter === 2 && level >= 5));
    commonprefabmanager.createClickGuide(progress.marker(), 0, 0, 1, !this.wakeguidetonext);
    mirror.guidepve = false;
  }
  /** Shows the rest as a veil that runs down over the level's marker. */
  resetChallengeAni(): void {
    this.scene.progress.showWait(this.wait, getCommConfInt(COMMCONF_PVE_CD_INTERVAL));
    this.recover();
  }

  // ---- what stands on the land

  /** Names of all cities that the player has reached. */
  buildList(): void {
    const { land, curPassChapter } = this.scene;
    for (const chapter of chapters()) if (chapter <= curPassChapter) land.showName(chapter);
    if (curPassChapter >= TOWN.chapter && getCurrentLv() >= getCommConfInt(TOWN.level)) land.showName(1001);
  }
  /** The next two beauties who can be won wait above their cities. */
  setBeautyCanGetItem(): void {
    const { land, curPassChapter } = this.scene;
    land.clearBeauties();
    if (isRoadOver()) return;
    const beauties = chapters()
      .filter((chapter) => chapter >= curPassChapter)
      .map((chapter) => {
        const level = chapter === 1 ? BEAUTY_LEVELS.first : BEAUTY_LEVELS.other;
        return { chapter, id: getNumberValue('pvelevel', 1000 * chapter + level, 'beauty') };
      })
      .filter(({ id }) => id > 0)
      .slice(0, BEAUTY_LEVELS.shown);
    for (const { chapter, id } of beauties) land.showBeauty(chapter, id);
  }
  private isPointing = false;
  /** A finger on the waiting events, for who has a career and has never opened them. */
  pointToEvents(button: Node, count: number): void {
    const hasCareer = (getProfileDb()?.stcareerdb?.icareerlv ?? 0) > 0;
    const isDue = count > 0 && button.active && hasCareer && wantsEventHint() && !this.scene.guide.isLeading;
    if (isDue === this.isPointing) return;
    this.isPointing = isDue;
    if (isDue) commonprefabmanager.createClickGuide(button, 0, 0, 0.5, true);
    else commonprefabmanager.removeClickGuide(button);
  }
}
