import type { pveleveluppanel } from '../campaign/level/pveleveluppanel';
import { guideOn, openGuide } from '../common/innerguide';
import type { GuideOptions } from '../common/newguide';
import { getAllData, getDataBy1Key, getNumberValue } from '../data/configdata';
import { getBeautyDb, getCurrentLv, getSceneByID, mirror } from '../data/datamanager';
import { GuideSceneType, INTRODUCED } from '../data/guidekeys';
import { getLocalUserData } from '../data/localrecords';
import { postEvent, registeNotificationCenter } from '../data/notification';
import { userEvent } from '../data/userevent';
import { Component, type Node, stage } from '../engine';
import { tryOpenLeagueScene } from '../league/leagueentrance';
import type { onlinegiftlistpanel } from '../offers/activities/onlinegiftlistpanel';
import { SHOP_PRICETYPE_DIVINE, SHOP_PRICETYPE_LUCKY_TURNTABLE } from '../proto';
import { hasPrefab } from '../resources';
import { commpanelmanager } from '../shell/commpanelmanager';
import { sceneOfEdition } from '../shell/edition';
import { beginLesson, hasJustLearned, isChapterEnding, isCutOff, isLearned, Lesson } from '../shell/lessons';
import { showScene } from '../shell/navigation';
import { openPanel, panelOf } from '../shell/openpanel';
import { scenebase } from '../shell/scenebase';
import { shell } from '../shell/shell';
import { lowerShield, raiseShield } from '../shell/shield';
import { entrance } from './entrance';
import { showMainRankActivityPanel } from './offers';
import {
  BEAUTY_STEP,
  isDue,
  isLost,
  LEAGUE_STEP,
  leadsToHouse,
  lessonOf,
  MARKET_STEP,
  POSTER_STEP,
  PROGRAMME_STEP,
  SHOP_STEP,
  waitsForLevel,
} from './steps';

/** The first beauty, who shows the player around. */
const FIRST_BEAUTY = 30005;
/** Of the steps that have piled up, these come first. */
const URGENT = [SHOP_STEP, LEAGUE_STEP];
/** A night's income lifts a newcomer by up to so many levels. What lies further back he has found by himself. */
const NIGHT = 10;
const ONLINE_GIFT_STEP = 22;
/** Between a step and the next. */
const PAUSE = 0.2;

const GIFTS = 'mainscene/onlinegiftlistpanel';

const column = (step: number, name: string): number => getNumberValue('newguide', step, name) || 0;
const guideOfLevel = (level: number): number => getNumberValue('userLevel', level, 'guide_id') || 0;

/** She introduces herself, and then leads to her house: without either the city would stay bare for ever. */
const canBeMet = () => stage.hasScene('BeautyOwnScene') && hasPrefab('effect/scene/petals');

/** Whoever only comes back from a house is in the middle of something. */
function isArriving(): boolean {
  const { isbackscene, leftscene } = shell.SceneData;
  return !isbackscene || leftscene === sceneOfEdition('PveMainScene');
}

/** The way back into lessons that were cut off, and what the last levels have opened, the player's own and the campaign's. */
function nextStep(): number {
  if (!isArriving() || hasJustLearned() || isChapterEnding()) return 0;
  const now = getCurrentLv();
  // The step of level 1 is only for players who are still there.
  const from = Math.min(now, Math.max(2, now - NIGHT));
  const steps = Array.from({ length: now - from + 1 }, (_, i) => guideOfLevel(from + i));
  const lost = Object.keys(getAllData('newguide'))
    .map(Number)
    .filter((step) => isLearned(step) && isLost(step));
  const due = [...lost, PROGRAMME_STEP, ...steps].filter((step) => step && isDue(step));
  return due.find((step) => URGENT.includes(step)) ?? due[0] ?? 0;
}

type Way = readonly [scene: string, type: number, noPush?: boolean];
const { BeautyFirstGuide, DarkNightBattleFieldFirstGuide, FlyGledeFirstGuide, PetFirstGuide } = GuideSceneType;

/** Where a step leads, by the column scene_id. */
const ways: Readonly<Record<number, Way>> = {
  1: ['PveMainScene', GuideSceneType.PveFirstGuide],
  2: ['PetMainScene', PetFirstGuide],
  3: ['SchoolScene', GuideSceneType.SchoolFirstGuide],
  6: ['BeautyOwnScene', BeautyFirstGuide, true],
  8: ['BagScene', GuideSceneType.BagFirstGuide],
  9: ['DarkNightBattleFieldScene', DarkNightBattleFieldFirstGuide],
  15: ['MysteryShopScene', GuideSceneType.MysteryShopFirstGuide],
  16: ['PetMainScene', PetFirstGuide],
  18: ['WantedScene', GuideSceneType.WantedFirstGuide],
  23: ['CareerScene', GuideSceneType.CareerFirstGuide],
  25: ['PetSamsaraScene', GuideSceneType.PetSamsaraFirstGuide],
};
/** Inner guides that begin on the second map. */
const secondMap: Readonly<Record<number, number>> = {
  25: DarkNightBattleFieldFirstGuide,
  26: FlyGledeFirstGuide,
  53: FlyGledeFirstGuide,
};

/** The button that a step is about, by the same column. */
const targets: Readonly<Record<number, string>> = {
  [-1]: 'onlinegiftitem',
  [-2]: 'leaguebtn',
  1: 'pvebtn',
  2: 'petbtn',
  3: 'schoolbtn',
  6: 'beautybtn',
  8: 'bagbtn',
  9: 'btnDarkNightBattleField',
  12: 'mysterymarketbtn',
  15: 'shopbtn',
  16: 'petbtn',
  18: 'randompetbtn',
  23: 'btnCareer',
  25: 'altarbtn',
  30: 'flygledebtn',
  32: 'btnDivination',
  33: 'beautybtn',
};

/** The new player's guide: each step leads from the city to a feature, and names the step of the next visit. */
export class cityguide extends Component {
  /** A step has begun in this visit: nothing else may come up by itself. */
  isNewGuiding = false;
  /** The step that waits for the first beauty's introduction to end. */
  private guideid = 0;
  private guideStep = 0;
  private onlinenewguide = false;

  private get city(): scenebase {
    return this.getComponent(scenebase)!;
  }
  /** Where the finger points. */
  targetOf(step: number): Node | null {
    return this.buttonOf(targets[column(step, 'scene_id')] ?? '');
  }
  /** The same for the steps of the only guide that goes on here: a gift, the way out of its list, and the way on. */
  insideTargetOf(step: number): Node | null {
    const gifts = panelOf<onlinegiftlistpanel>(this.city, GIFTS);
    return [gifts?.nextGift, gifts?.node.find('btnclose'), this.buttonOf('pvebtn')][step - 1] ?? null;
  }
  protected buttonOf(name: string): Node | null {
    return this.node.find(name);
  }
  /** The city is bare until the player has been kind to the first beauty, or has at least sat down with her. */
  isNeedHideSomeUi(): boolean {
    const beauty = getBeautyDb(FIRST_BEAUTY);
    return canBeMet() && beauty !== null && beauty.ifavor <= 0 && beauty.shfavorlvl <= 0 && !isLearned(Lesson.evening);
  }

  override onLoad(): void {
    registeNotificationCenter(userEvent.gotbeautyhide, this.onRevealClosed, this);
  }

  /** Decides which step the visit starts with. */
  begin(): void {
    const { SceneData: record } = shell;
    const data = record.data as Partial<Record<string, unknown>> | number | null | undefined;
    const cameFromPrologue = () => typeof data === 'object' && data?.plotid === 0 && data.mapid === 1 && data.levelid === 1;
    // A step that was done in another way would hold up all later ones.
    if (mirror.nextguideid && !isDue(mirror.nextguideid)) mirror.nextguideid = 0;
    if (mirror.nextguideid && !waitsForLevel(mirror.nextguideid)) this.manageNewGuide(mirror.nextguideid);
    else if (record.enable) {
      if (record.type === GuideSceneType.PveOpenLvGuide || record.type === GuideSceneType.PveBackMainSceneAfterFight)
        this.beginWith(Number(data) || 0);
      else if (record.type === SHOP_PRICETYPE_LUCKY_TURNTABLE) commpanelmanager.showLuckDialCirclePanel(this.city);
      else if (record.type === SHOP_PRICETYPE_DIVINE) commpanelmanager.showDivinationPanel(this.city);
      else if (typeof data === 'object' && data?.showrankactivitypanel) showMainRankActivityPanel(this.city, false);
    } else if (cameFromPrologue() && !waitsForLevel(MARKET_STEP)) this.manageNewGuide(MARKET_STEP);
    else this.beginWith(nextStep());

    if (!this.isNewGuiding) this.beginOwn();
  }
  /** Begins the city's own guide, if no other step is due. */
  protected beginOwn(): void {
    if (!this.isNeedHideSomeUi()) return;
    this.isNewGuiding = true;
    this.guideid = BEAUTY_STEP;
    // If she has introduced herself on the map already, only the rest follows.
    if (getLocalUserData(INTRODUCED) === String(FIRST_BEAUTY)) this.onRevealClosed();
    else postEvent(userEvent.gotbeauty, FIRST_BEAUTY);
  }

  /** What a level has opened, or what the player should see before. */
  private beginWith(step: number): void {
    if (!step || !isDue(step)) return;
    this.manageNewGuide(step === POSTER_STEP && isDue(MARKET_STEP) ? MARKET_STEP : step);
  }
  /** Starts a step unless the player has done it: its story first, when it has one. */
  manageNewGuide(step: number): void {
    if (!isDue(step)) return;
    this.isNewGuiding = true;
    const plotid = column(step, 'plot_id');
    if (plotid && !isCutOff(lessonOf(step))) {
      const story = { plotid, mapid: -1, levelid: -1, pass: true, guideid: step, isNewguide: true };
      // Nobody walks out before it begins.
      raiseShield(this.city.node);
      void openPanel(this.city, 'common/conversation', story).then(() => lowerShield(this.city.node));
    } else this.showNewGuiPanel(step);
    mirror.nextguideid = column(step, 'next_id');
  }
  showNewGuiPanel(step: number, how?: GuideOptions): void {
    this.targetOf(step)?.getComponent(entrance)?.light();
    raiseShield(this.city.node);
    if (!how && lessonOf(step) && leadsToHouse(step)) beginLesson(lessonOf(step));
    void openGuide(this.city, step, how);
  }

  // ---- what follows

  onPanelClosed(name: string): void {
    if (name === 'newguide') this.onGuideClosed();
    else if (name === 'pveleveluppanel') this.onLevelUpClosed();
  }

  /** The guide panel has closed: the player is led on, and sees the next inner step. */
  private onGuideClosed(): void {
    const panel = guideOn(this.city);
    if (!panel) return;
    const { guideid: step, insideGuideId } = panel;
    this.guideStep = panel.insideStep;
    const goesOn = this.follow(step, insideGuideId);
    if (step === ONLINE_GIFT_STEP) this.onOnlineGiftStep();
    if (!this.guideStep) return;
    const next = ++this.guideStep;
    if (goesOn && next <= getDataBy1Key('insidenewguide', step).length)
      this.scheduleOnce(() => this.showNewGuiPanel(step, { insideStep: next }), PAUSE);
  }

  /** Leads the player on; false when the next inner step waits for a panel. */
  private follow(step: number, innerGuide: number): boolean {
    const target = column(step, 'scene_id');
    const data = { indeguideid: innerGuide || null };
    const go = ([scene, type, noPush]: Way) => showScene(scene, { type, data }, noPush);
    if (ways[target]) go(ways[target]);
    else if (target === -1) {
      if (this.guideStep) return true;
      this.onlinenewguide = true;
      this.showOnlineGifts();
      return false;
    } else if (target === -2) tryOpenLeagueScene(this.city);
    else if (target === MARKET_STEP) showScene('CreateRoleScene', { data: step });
    else if (target === 30) {
      if (secondMap[innerGuide] !== undefined) go(['SecondScene', secondMap[innerGuide]]);
    } else if (target) showScene(getSceneByID(target));
    return true;
  }

  /** All gifts for time in the game; the guide takes the first of them. */
  async showOnlineGifts(): Promise<void> {
    const panel = await openPanel(this.city, GIFTS);
    if (!panel || !this.onlinenewguide) return;
    this.guideStep = 1;
    this.showNewGuiPanel(ONLINE_GIFT_STEP, { insideStep: 1 });
  }
  private onOnlineGiftStep(): void {
    const gifts = panelOf<onlinegiftlistpanel>(this.city, GIFTS);
    if (this.guideStep === 1) gifts?.setIsNewguide();
    else if (this.guideStep === 2) {
      gifts?.hide();
      this.onlinenewguide = false;
    } else if (this.guideStep === 3) showScene('PveMainScene', { type: GuideSceneType.PveFirstGuide, data: { indeguideid: 23 } });
  }

  /** The first beauty has introduced herself. */
  private onRevealClosed(): void {
    const step = this.guideid;
    if (!step) return;
    this.guideid = 0;
    this.scheduleOnce(() => this.manageNewGuide(step), PAUSE);
  }

  /** A new level may have opened a feature with a guide of its own. */
  private onLevelUpClosed(): void {
    const panel = panelOf<pveleveluppanel>(this.city, 'pve/pveleveluppanel');
    const guide = panel?.curOpenSysLv ? guideOfLevel(panel.curOpenSysLv) : 0;
    if (guide) showScene('MainScene', { type: GuideSceneType.PveOpenLvGuide, data: guide }, true);
  }
}
