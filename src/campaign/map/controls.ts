import { getAllData, getCommConfInt, getNumberValue } from '../../data/configdata';
import {
  getCurrentLv,
  getDropItem,
  getIsFastChallenge,
  getProfileDb,
  getServerErrorCodeMsg,
  getServerTime,
  mirror,
} from '../../data/datamanager';
import { getLocalUserData } from '../../data/localrecords';
import { input, type Node, type Point, type TouchEvent } from '../../engine';
import { COMMCONF_JIGUANCHENG_OPEN_LV, COMMCONF_PVE_CD_INTERVAL, RET_PVE_CD_TIME } from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { makeCommAward } from '../../shell/factories';
import { openPanel, panelOf } from '../../shell/openpanel';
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
const DRAG = 2;
const TAP = 10;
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
  private dragging = false;
  private pinching = false;

  // ---- fingers

  override onLoad(): void {
    this.node.listen('touchmove', (event: TouchEvent) => this.drag(event));
    this.node.listen('touchend', (event: TouchEvent) => this.lift(event));
    this.node.listen('touchcancel', () => this.release());
  }
  private drag(event: TouchEvent): void {
    const { id, point, previous, begin } = event;
    const { cpntCamera, canTravelMove } = this.scene;
    if (this.mapautomove || !canTravelMove) return;
    const other = [...input.touches].find(([finger]) => finger !== id)?.[1].last;
    if (other) return this.pinch(other, previous, point);
    const isFar = Math.abs(point.x - begin.x) > DRAG || Math.abs(point.y - begin.y) > DRAG;
    if (this.pinching || (!this.dragging && !isFar)) return;
    this.dragging = true;
    // Once the map is dragged, the city below the finger doesn't get the tap.
    if (Math.hypot(point.x - begin.x, point.y - begin.y) > TAP) event.capture(this.node);
    cpntCamera.setStopFollow(true);
    cpntCamera.moveOffset({ x: point.x - previous.x, y: point.y - previous.y });
  }
  /** The map grows as two fingers part. */
  private pinch(other: Point, from: Point, to: Point): void {
    this.pinching = true;
    const apart = (at: Point) => Math.hypot(at.x - other.x, at.y - other.y);
    this.scaleBackground((this.scene.cpntCamera.zoomRatio * apart(to)) / Math.max(1, apart(from)));
  }
  scaleBackground(scale: number): void {
    this.scene.cpntCamera.setZoom(Math.min(SCALES[1], Math.max(SCALES[0], scale)));
  }
  /** A tap on the land lets the avatar go on, but nothing opens when he arrives. */
  private lift({ point, begin }: TouchEvent): void {
    const { player, cpntCamera, rivals, aftermath, canTravelMove } = this.scene;
    const isTap = !this.dragging && !this.pinching && Math.hypot(point.x - begin.x, point.y - begin.y) <= TAP;
    if (isTap && !this.mapautomove && canTravelMove && !aftermath.isEnteringLand && !rivals.playerPkSmokePlaying) {
      player.setNeedCallBack(false);
      this.isMoveingToDest = false;
      if (cpntCamera.isFollow()) this.target = CityClick.None;
    }
    this.release();
  }
  private release(): void {
    if (!input.touches.size) this.pinching = false;
    this.dragging = false;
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
    press(this.scene, button);
  }

  // ---- walking

  /** Sends the avatar to a city; what it has to offer opens when he arrives. */
  goTo(place: CityClickValue): void {
    const { scene } = this;
    if (scene.aftermath.isEnteringLand) return;
    this.target = place;
    const city = scene.land.placeOf(PLACES[place] ?? scene.curPassChapter);
    const at = { x: city.x + BESIDE_CITY.x, y: city.y + BESIDE_CITY.y };
    this.findPlayer(() => this.clickEvent(at));
  }
  /** The avatar has seen something, and forgets where he was going. */
  halt(): void {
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
    const { scene, target } = this;
    this.isMoveingToDest = false;
    if (target === CityClick.Level) {
      if (this.wakeguide) commonprefabmanager.removeClickGuide(scene.progress.marker());
      void this.showLevelInfoPanel();
    } else if (target === CityClick.Secret) scene.showSecretPanel();
    else if (target === CityClick.Site) scene.showSiteCityPanel();
    else if (target === CityClick.Boss) scene.showBossInfoPanel();
  };

  // ---- the next level

  /** A boss is looked at before the fight; with others it begins at once. */
  showLevelInfoPanel(): void {
    const { scene } = this;
    if (!this.canChallenge) return showToast(getServerErrorCodeMsg(RET_PVE_CD_TIME));
    const { chapter, level } = scene.challengeData;
    const kind = getNumberValue('pvelevel', 1000 * chapter + level, 'lvl_type');
    if (kind !== LevelKind.Boss || getIsFastChallenge()) return reqFight(scene);
    this.lookAtLevel();
  }
  /** Who waits there, and in which order one's own people go. */
  lookAtLevel(): void {
    if (this.scene.aftermath.isEnteringLand) return;
    const drops = Object.entries(getDropItem() ?? {}).map(([id, count]) => makeCommAward(Number(id), count));
    void openPanel<pvelevelinfonewpanel>(this.scene, LEVEL_PANEL, drops, this.canChallenge, this.wakeguidetonext);
  }

  /** Nobody looks at a level that is won. */
  closeLevel(): void {
    const panel = panelOf<pvelevelinfonewpanel>(this.scene, LEVEL_PANEL);
    if (panel?.isShowing()) panel.hide();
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
    const { wait } = this;
    this.canChallenge = wait === 0;
    const open = () => {
      this.canChallenge = true;
      this.pointOut();
    };
    if (wait) this.scheduleOnce(open, wait);
    else open();
  }
  private pointOut(): void {
    const { guide, progress, challengeData } = this.scene;
    if (this.wakeguide || guide.offlineguide || guide.forceguide || guide.hasPlaceToOffer || hasErrand()) return;
    commonprefabmanager.removeClickGuide(progress.marker());
    if (!mirror.guidepve && !isPointedOut(challengeData)) return;
    const { chapter, level } = challengeData;
    this.wakeguide = true;
    this.wakeguidetonext = !(chapter === 3 || chapter === 4 || (chapter === 2 && level >= 5));
    commonprefabmanager.createClickGuide(progress.marker(), 0, 0, 1, !this.wakeguidetonext);
    mirror.guidepve = false;
  }
  /** Shows the rest as a veil that runs down over the level's marker. */
  resetChallengeAni(): void {
    const { wait } = this;
    this.canChallenge = wait === 0;
    this.scene.progress.showWait(wait, getCommConfInt(COMMCONF_PVE_CD_INTERVAL));
    if (wait) this.scheduleOnce(() => (this.canChallenge = true), wait);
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
