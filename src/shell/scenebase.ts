import type { fightskipnode } from '../battle/playback/fightskipnode';
import './datascreens';
import type { Mood } from '../art/sound/tunes';
import { getBeautySkinCfg, getStringValue, getTips } from '../data/configdata';
import * as countdownmanager from '../data/countdownmanager';
import {
  type AwardEntry,
  accumulateItemArray,
  clearNewFaceImageGainData,
  forgetLeague,
  gainsOf,
  gc,
  getBeautySkinAnimName,
  isInLeague,
  mirror,
  type PlayTimeNotice,
  setSceneName,
} from '../data/datamanager';
import { INTRODUCED, UNTOLD, WAKE_GUIDE_KEY } from '../data/guidekeys';
import { GXMusic } from '../data/gxmusic';
import { saveLocalUserData } from '../data/localrecords';
import {
  type BusEvent,
  type BusHandler,
  forgetTheDead,
  postEvent,
  registeNotificationCenter,
  removeNotificationCenterEvent,
} from '../data/notification';
import { userEvent } from '../data/userevent';
import {
  Button,
  type ClickEvent,
  Component,
  call,
  delay,
  holdWhile,
  Node,
  NodePool,
  reporter,
  sequence,
  stage,
  type TouchEvent,
} from '../engine';
import { EVERYWHERE } from '../kit/base';
import type { TAwardCF, TCommAward } from '../proto';
import { isAnythingToTouch, isSceneCovered } from './blacklayer';
import { awaitPayment, isPaymentAwaited, lookForPayment } from './charge';
import { commpanelmanager } from './commpanelmanager';
import { sceneOfEdition } from './edition';
import { createHonorCompleteActive, createRunHorseNode, isHonorShown, makeCommAward } from './factories';
import { learnHouse } from './lessons';
import { audiomanager, playMood } from './music';
import { getCurrentSceneScript, logoutGame, showScene } from './navigation';
import { makeStringVertical } from './nodes';
import { openShared, panelOf } from './openpanel';
import type { panelbase } from './panelbase';
import { destroyPanel } from './release';
import { resmanager } from './resmanager';
import { sdkhelper } from './sdkhelper';
import { getPersistRootComponent, sceneData, shell } from './shell';
import { raiseShield } from './shield';
import { createClickEffect, missHearer, type Taps } from './taps';
import { showGetAwardToast, showToast } from './toasts';
import type { simpleani } from './widgets/simpleani';

/** A beauty who presents herself. */
interface Reveal extends Component {
  setInfo(beautyId: number): void;
  setSkin(animation: string): void;
  setBeautyName(name: string): void;
}
const fights = ['FightScene', 'MutiFightScene', 'FightBeautyScene', 'FightPlotScene'];
/** What happens there wants all eyes; achievements are told afterwards. */
const absorbing = [...fights, 'BeautyHouseScene', 'CreateRoleScene'];
/** They reveal a new beauty themselves, after the battle. */
const revealLater = ['', 'PveMainScene', 'CreateRoleScene'];
/** Ids between these are costumes of beauties. */
const SKINS = [3_000_000, 4_000_000] as const;
/** Seconds between two looks whether the player is free for an achievement, and how many in a row must say so. */
const [LOOK, CALM] = [0.5, 2];
const CHARGE_POLL = 2;
/** Seconds without anything to touch after which a scene has lost its way. */
const LOST = 20;
const CHARGE_CODE = 'charge/chargecode';
const AWARD_EVENTS = ['showCommAwardArray', 'showAwardCFarray', 'showIDnumAward'] as const;

/** Music and volume by the scene's own name; all others have the city's. */
const sceneMusic: Record<string, readonly [string, number]> = {
  fightbeautyscene: [GXMusic.PveBgMusic, 0.8],
  createrolescene: [GXMusic.GuideBgMusic, 0.8],
  ghostvalleyscene: [GXMusic.GuideBgMusic, 1],
  beautylingeringscene: [GXMusic.PveBgMusic, 0.5],
};
/** The city's guide that leads to the creation of the role once more. */
const RANDOM_GENERAL_GUIDE = 12;

/** Every scene: it greets the player with music and what he has just won, and lets go of everything at its end. */
export class scenebase extends Component {
  /** Battles have no music of their own scene, and a tap moves the bar that skips them. */
  isfightscene = false;
  /** What its buttons do. */
  protected readonly taps: Taps = {};
  /** What it does when the game day turns while somebody is here: counts begin anew. */
  protected readonly eachMorning: () => void = () => {};
  /** Only members of a league may be here. */
  readonly isOfLeague: boolean = false;
  /** Panels take the device's scale. */
  isfitView = true;
  isShowRunHorse = true;
  /** Which chapters of the city's music are heard here. */
  readonly mood: Mood = 'home';

  readonly nodepool = new NodePool();
  private blocknode: Node | null = null;
  private releaselist: string[] = [];
  private scenename = '';
  private awardList: AwardEntry[] | null = null;
  private toastAwardCountDown = 0;
  private readonly toastAwardInterval = 0.5;
  private callFunc: (() => void) | undefined;
  private dorestarting = false;
  beautyskinawardview: Reveal | null = null;

  // ---- life

  override onEnable(): void {
    playMood(this, this.mood);
  }
  override onDisable(): void {
    playMood(this, null);
  }

  override onLoad(): void {
    // Battles need all of the design's height, also on low screens.
    stage.showsWhole = this.isfightscene || !this.isfitView;
    stage.isLively = this.isfightscene;
    getPersistRootComponent()?.endCommLoading();
    countdownmanager.reset();
    setSceneName(this.name);
    this.createBlockNode();
    this.scenename = stage.sceneName;
    forgetTheDead();
    for (const [name, handler] of this.handlers) registeNotificationCenter(name, handler, this);
    // Scenes with a line of news of their own are told by this, too.
    createRunHorseNode(this.isShowRunHorse);
    this.checkAndPlayHonorAction();
    learnHouse(this.scenename);
  }

  override start(): void {
    this.addTouchEvent();
    // A lesson that has led here begins in a moment.
    if (sceneData<{ indeguideid?: number | null }>()?.indeguideid) raiseShield(this.node);
    this.playBackGroundSound();
    this.schedule(this.lookForWays, 1);
    getPersistRootComponent()?.requireCountOnlineTime();
  }

  override onDestroy(): void {
    this.unschedule(this.autoRefreshChargeInfo);
    this.nodepool.clear();
    this.stopUseToastAward();
    this.releaseAll();
    resmanager.releaseScenePrefabs();
    gc();
  }

  isFitView(): boolean {
    return this.isfitView;
  }
  /** Back to the log-in. */
  restartGame(): void {
    logoutGame();
  }

  /** Panels kept in these fields go with the scene. */
  autoRelease(field: string): void {
    this.releaselist.push(field);
  }
  releaseAll(): void {
    for (const field of this.releaselist) destroyPanel(this, field);
  }

  // ---- what may happen on any scene

  private readonly handlers: readonly (readonly [string, BusHandler])[] = [
    [userEvent.gotbeauty, this.onGotBeauty],
    [userEvent.gotbeautyskin, this.onGotBeautySkin],
    [userEvent.honorComplete, this.onHonorComplete],
    [userEvent.onlinegift, () => this.scenename === sceneOfEdition('MainScene') && postEvent(userEvent.mainsceneonlinegift)],
    [userEvent.worldrunhorse, () => this.isShowRunHorse && createRunHorseNode(true)],
    [userEvent.beginStateWorldrunhorse, () => this.noteMarquee(true)],
    [userEvent.endStateWorldrunhorse, () => this.noteMarquee(false)],
    [userEvent.lvuppopfirstcharge, this.onLevelUp],
    [userEvent.begincharge, this.onBeginCharge],
    [userEvent.endcharge, () => isPaymentAwaited() || this.unschedule(this.autoRefreshChargeInfo)],
    [userEvent.sessionerror, this.onSessionError],
    [userEvent.leaguelost, this.onLeagueLost],
    [userEvent.limitnotify, this.onLimitNotify],
    [userEvent.qrcodepanel, ({ data }: BusEvent) => this.createChargeCode(data)],
    [userEvent.hidechargecodepanel, () => this.hideChargeCode()],
    [userEvent.clickedHeadImage, this.onHead],
    [userEvent.morning, () => this.eachMorning()],
  ];

  private onGotBeauty({ data }: BusEvent<number | { gotbeatyid: number; canPveShow?: boolean }>): void {
    if (typeof data === 'object' && data.canPveShow) return this.createGotBeautyActive(data.gotbeatyid);
    if (revealLater.includes(this.scenename)) return;
    this.createGotBeautyActive(typeof data === 'object' ? data.gotbeatyid : data);
  }
  private onGotBeautySkin({ data }: BusEvent<number>): void {
    commpanelmanager.showBeautySkinAward(getCurrentSceneScript(), Math.floor(data / 100), data % 100);
  }
  /** Somebody's head was tapped, in a list or on the stage. */
  private onHead({ data }: BusEvent<{ zoneID: number; uin: string } | undefined>): void {
    if (data) commpanelmanager.showRankingListPersonalInfoPanel(this, data.zoneID, data.uin);
  }
  private onHonorComplete({ data }: BusEvent<number[]>): void {
    mirror.cachedHonorArray.push(...data);
    saveLocalUserData(UNTOLD, mirror.cachedHonorArray);
    this.scheduleOnce(() => this.checkAndPlayHonorAction(), 0.5);
  }
  private noteMarquee(running: boolean): void {
    mirror.bBeginWorldrunhorse = running;
  }
  private onLevelUp({ data }: BusEvent<{ beforeLv: number; curLv: number }>): void {
    const level = Number(WAKE_GUIDE_KEY.GUIDE_MAX_LV);
    if (data.beforeLv < level && data.curLv >= level) clearNewFaceImageGainData();
  }

  /** The server knows of no league of the player's. Whoever still believed in one is told, wherever he is. */
  private onLeagueLost(): void {
    const text = getTips('nomemberanymore');
    if (this.isOfLeague)
      void commpanelmanager.showOkCancelPanel(this, text, () => showScene('MainScene'), { okOnly: true, noTapOutside: true });
    else if (isInLeague()) showToast(text);
    forgetLeague();
  }

  /** Announces achievements, one after the other. */
  checkAndPlayHonorAction(): void {
    if (!this.scenename || absorbing.includes(this.scenename) || !mirror.cachedHonorArray.length) return;
    this.unschedule(this.announce);
    this.scheduleOnce(this.announce, this.scenename === 'PveMainScene' ? 5 : 0);
  }
  /** Panels and guides come one upon the other: the banner waits until none has followed for a while. */
  private readonly announce = (): void => {
    const { cachedHonorArray: honors } = mirror;
    this.calm = isSceneCovered() || isHonorShown() ? 0 : this.calm + 1;
    if (this.calm >= CALM) {
      createHonorCompleteActive(honors.splice(0, 1));
      saveLocalUserData(UNTOLD, honors);
    }
    if (honors.length) this.scheduleOnce(this.announce, LOOK);
  };
  private calm = 0;

  // ---- payments

  private onBeginCharge({ data }: BusEvent<{ payCallback?: () => void; order?: string } | undefined>): void {
    if (data?.payCallback) this.callFunc = data.payCallback;
    if (awaitPayment(data?.order)) this.schedule(this.autoRefreshChargeInfo, CHARGE_POLL);
  }
  readonly autoRefreshChargeInfo = (): void => lookForPayment(this.callFunc, undefined, false);

  /** The code that the player scans to pay. */
  createChargeCode(data: unknown): void {
    void openShared<panelbase>(this, CHARGE_CODE, (panel) => panel.show(this, data));
  }
  hideChargeCode(): void {
    panelOf(this, CHARGE_CODE)?.hide();
  }

  // ---- nobody stays where nothing is left to touch

  private untouchable = 0;
  protected readonly lookForWays = (): void => {
    const waits = !stage.isShown || getPersistRootComponent()?.isFightLoading;
    this.untouchable = waits || isAnythingToTouch() ? 0 : this.untouchable + 1;
    if (this.untouchable < LOST) return;
    this.untouchable = 0;
    reporter.rescue(stage.sceneName);
    this.escape();
  };
  /** Something that the scene goes on with never came: it begins anew. */
  protected escape(): void {
    showScene(stage.sceneName, shell.SceneData.enable ? { ...shell.SceneData } : null, true);
  }

  // ---- messages with only one way on

  private onSessionError({ data }: BusEvent<{ msg: string }>): void {
    if (this.dorestarting) return;
    this.dorestarting = true;
    getPersistRootComponent()?.tell(data.msg, () => this.restartGame());
  }
  private onLimitNotify({ data }: BusEvent<PlayTimeNotice>): void {
    mirror.timelimitdata = data;
    if (![1, 2, 3].includes(Number(data.type))) return;
    mirror.timelimit = true;
    if (this.scenename === 'LogoScene') return;
    const text = data.content || (Number(data.type) === 3 ? data.url : '');
    getPersistRootComponent()?.tell(text, () => this.limitNotifyEnd(), data.title);
  }
  limitNotifyEnd(): void {
    if (Number(mirror.timelimitdata?.modal) === 1) this.restartGame();
    sdkhelper.jniSdkLimitNotifyEnd(0, 'succ');
    mirror.timelimit = false;
  }

  // ---- beauties who present themselves

  private introduce(reveal: Reveal | null, beautyId: number, skin?: number): void {
    if (!reveal) return;
    this.node.addChild(reveal.node, 999);
    reveal.node.setPosition(0, 0);
    reveal.getComponent<simpleani>('simpleani')?.playAni('leaf_01');
    reveal.setInfo(beautyId);
    if (!skin) return;
    const animation = getBeautySkinAnimName(beautyId, skin);
    if (animation) reveal.setSkin(animation);
    const row = getBeautySkinCfg(beautyId, skin);
    if (row) reveal.setBeautyName(makeStringVertical(`${row.skin_name}|${row.theme_name}`));
  }
  private speak(beautyId: number): void {
    const voice = getStringValue('beautybase', beautyId, 'quote_sound');
    if (voice) audiomanager.playSound(`beautysound_${voice}`, false, 1);
  }

  createGotBeautyActive(beautyId: number, skin?: number): void {
    mirror.beautyGotId = 0;
    saveLocalUserData(INTRODUCED, beautyId);
    const appear = call(() =>
      this.introduce(resmanager.instantiate('toast', 3)?.getComponent<Reveal>('petals') ?? null, beautyId, skin),
    );
    this.node.runAction(
      sequence(
        holdWhile(() => !stage.isShown),
        delay(0.2),
        appear,
        delay(1),
        call(() => this.speak(beautyId)),
      ),
    );
  }
  createGotBeautySkinActive(beautyId: number, skin: number): void {
    const again = () => this.isValid && this.createGotBeautySkinActive(beautyId, skin);
    const prefab = resmanager.loadPrefab('effect/scene/petskinaward', again);
    if (!prefab) return;
    const view = prefab().getComponent<Reveal>('petskinaward');
    this.beautyskinawardview = view;
    this.autoRelease('beautyskinawardview');
    mirror.beautyGotId = 0;
    const appear = call(() => {
      this.introduce(view, beautyId, skin);
      this.speak(beautyId);
    });
    this.node.runAction(
      sequence(
        holdWhile(() => !stage.isShown),
        delay(2),
        appear,
      ),
    );
  }

  // ---- touches

  createBlockNode(): void {
    const node = new Node('blocknode').setSize(EVERYWHERE.width, EVERYWHERE.height);
    const swallow = (event: TouchEvent) => event.stopPropagation();
    node.listen('touchend', swallow);
    node.listen('touchmove', swallow);
    node.active = false;
    this.node.addChild(node, 10000);
    this.blocknode = node;
  }
  /** Nothing on the scene answers a touch until `endBlock`. */
  beginBlock(): void {
    if (this.blocknode) this.blocknode.active = true;
  }
  endBlock(): void {
    if (this.blocknode) this.blocknode.active = false;
  }
  isBlocking(): boolean {
    return this.blocknode?.active ?? false;
  }

  addTouchEvent(): void {
    // Beside what a fight needs of the window thumbs rest, and are heard.
    if (this.isfightscene) this.node.setSize(EVERYWHERE.width, EVERYWHERE.height);
    this.node.listen('touchend', ({ point }: TouchEvent) => {
      createClickEffect(point.x, point.y);
      if (this.isfightscene) this.node.getChild('skipnode')?.getComponent<fightskipnode>('fightskipnode')?.playMoveAction();
    });
    this.node.listen(userEvent.clickother, ({ data }: BusEvent<TouchEvent | undefined>) => {
      if (data?.point) createClickEffect(data.point.x, data.point.y);
    });
  }

  /** The ripple, the sound, a short rest for the button, and its deed. Overridden only for buttons without a name of their own. */
  onBtnClick(event: ClickEvent, skipGuard = false): void {
    const { target } = event;
    if (!skipGuard) target.getComponent(Button)?.rest(0.2);
    if (Object.hasOwn(this.taps, target.name)) this.taps[target.name](event);
    else if (this.onBtnClick === scenebase.prototype.onBtnClick) missHearer(event);
  }

  // ---- music

  playBackGroundSound(music?: string): void {
    if (music) return audiomanager.playSound(music, true, 1, true);
    if (this.isfightscene) return audiomanager.stopMusic();
    const again = this.name === 'createrolescene' && sceneData<number>() === RANDOM_GENERAL_GUIDE;
    const [track, volume] = again ? [GXMusic.RandompetBgMusic, 1] : (sceneMusic[this.name] ?? [GXMusic.MainBgMusic, 0.2]);
    audiomanager.playSound(track, true, volume, true);
  }
  playFightBgMusic(beautyFight = false): void {
    if (beautyFight) audiomanager.playSound(GXMusic.PveBgMusic, true, 0.8, true);
    else audiomanager.playSound(GXMusic.FightBgMusic, true, 0.2, true);
  }

  // ---- awards, one toast every half second

  /** The scene shows what is won; its own `update` then calls `updateToastAward`. */
  useToastAward(): void {
    this.awardList = [];
    this.toastAwardCountDown = 0;
    for (const name of AWARD_EVENTS) registeNotificationCenter(name, this[name], this);
  }
  stopUseToastAward(): void {
    for (const name of AWARD_EVENTS) removeNotificationCenterEvent(name, this[name], this);
  }
  private queueAwards(entries: AwardEntry[]): void {
    this.awardList?.push(...entries);
    if (this.awardList) accumulateItemArray(this.awardList);
  }
  showCommAwardArray({ data }: BusEvent<TCommAward[]>): void {
    this.queueAwards(data.flatMap(({ iawardid, iawardnums }) => gainsOf(iawardid, iawardnums)));
  }
  showAwardCFarray({ data }: BusEvent<TAwardCF[]>): void {
    this.queueAwards(data.flatMap(({ iid, ivalue }) => gainsOf(iid, ivalue)));
  }
  showIDnumAward({ data }: BusEvent<AwardEntry>): void {
    const queue = [...(this.awardList ?? []), ...gainsOf(data.id, data.num)];
    const isSkin = ({ id }: AwardEntry) => id > SKINS[0] && id < SKINS[1];
    for (const { id } of queue.filter(isSkin).reverse()) this.createGotBeautySkinActive(Math.floor(id / 100), id % 100);
    this.awardList = [];
    this.queueAwards(queue.filter((entry) => !isSkin(entry)));
  }
  /** From where they rise; 0 is the middle of the screen. */
  protected get toastHeight(): number {
    return 0;
  }
  updateToastAward(dt: number): void {
    this.toastAwardCountDown -= dt;
    if (!this.awardList?.length) {
      this.toastAwardCountDown = 0;
      return;
    }
    if (this.toastAwardCountDown > 0) return;
    const { id, num } = this.awardList.shift()!;
    showGetAwardToast(id, num, true, undefined, undefined, undefined, this.toastHeight);
    if (this.awardList.length) this.toastAwardCountDown += this.toastAwardInterval;
  }
  showCommAwardItem(awardId: number, count: number): void {
    postEvent(userEvent.showCommAwardArray, [makeCommAward(awardId, count)]);
  }
}
