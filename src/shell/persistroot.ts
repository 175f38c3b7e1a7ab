import { getConfDb, getTips, zoneModules } from '../data/configdata';
import { shared } from '../data/constants';
import { getServerTime, isTimeDoubtful, mirror, trustDevice } from '../data/datamanager';
import { postEvent } from '../data/notification';
import { Reminder } from '../data/reminder';
import { serverDayOf } from '../data/times';
import { getUserDb, setUserDb } from '../data/userdata';
import { userEvent } from '../data/userevent';
import {
  Component,
  call,
  fadeTo,
  moveTo,
  Node,
  sequence,
  services,
  stage,
  type TouchEvent,
  track,
  delay as wait,
} from '../engine';
import { EVERYWHERE } from '../kit/base';
import { ask } from '../net/ask';
import { ParamWrapper_SORP, type TGetVersionByModuleInfoParamOut } from '../proto';
import { noticePayment } from './charge';
import { commpanelmanager } from './commpanelmanager';
import { dots } from './dots';
import { hideRunHorseNode } from './factories';
import { loading } from './loading';
import { logoutGame } from './navigation';
import { panelOf } from './openpanel';
import { watchForUpdate } from './pageupdate';
import { resmanager } from './resmanager';
import { sdkhelper } from './sdkhelper';

const FADE = 0.5;
/** Seconds by which the server's clock may be behind. */
const PATIENCE = 2;
/** Seconds between two questions for the time, at most, while nobody answers. */
const RETRY = 8;
/** Seconds for which the time is asked for after a doubt: a server whose machine has slept, too, believes its date late. */
const WATCH = 180;
/** Draw order of the curtain and of what is shown before it; it covers the marquee, too. */
export const CURTAIN = 10002;
const CLOUD_AWAY = 860;
const CLOUD_MET = 30;

/** Lives above every scene from the logo on: the curtain, the clouds, the loading pictures, and the clock of the whole run. */
export class persistroot extends Component {
  scenebg!: Node;
  leftcloud!: Node;
  rightcloud!: Node;
  /** Takes every touch while it is active. */
  private blocknode = new Node('blocknode').setSize(EVERYWHERE.width, EVERYWHERE.height);
  /** The curtain is down, or on its way. */
  private isdark = false;
  /** Somebody has begun to block touches. */
  private isblocked = false;
  private issecond = false;
  private loading: loading | null = null;
  private isnotifyloadingfinished = false;
  private iscount = false;
  /** How much of a second has gone by. */
  private second = 0;
  /** The time at the last count, and whether a morning has come that nobody has heard of yet. */
  private counted = 0;
  private isMorning = false;
  /** Seconds for which the server's time may still change. */
  private unsure = 0;
  private readonly timeCheck = new Reminder(() => {
    const untold = () => {
      trustDevice();
      this.unsure = 0;
    };
    const heard = ({ iservertime }: TGetVersionByModuleInfoParamOut) => iservertime || untold();
    ask(ParamWrapper_SORP.CMD_GET_MODULE_CONF, {}, heard, { waiting: false, onFail: untold });
  }, RETRY);

  override onLoad(): void {
    const { blocknode } = this;
    const swallow = (event: TouchEvent) => event.stopPropagation();
    blocknode.listen('touchmove', swallow);
    blocknode.listen('touchend', swallow);
    blocknode.active = false;
    this.node.addChild(blocknode, 10000);
    this.node.addComponent(dots);
    watchForUpdate();
  }
  override onResize(): void {
    const { width, height } = stage.size;
    for (const node of [this.node, this.scenebg, this.loading?.node]) node?.setSize(width, height);
    for (const cloud of [this.leftcloud, this.rightcloud]) cloud.scale = Math.max(1, height / (cloud.height || height));
  }

  // ---- curtain and clouds

  sceneFadeOut(done?: () => void): void {
    this.isdark = true;
    this.block();
    this.fade(0, 255, done);
  }
  sceneFadeIn(instant = false): void {
    this.isdark = false;
    this.block();
    // Nobody aims at what is still dark.
    if (stage.scene) stage.scene.shownAt = stage.time + (instant ? 0 : FADE / 2);
    this.endCommLoading();
    const clear = () => {
      this.scenebg.active = false;
    };
    if (!instant) return this.fade(255, 0, clear);
    this.scenebg.stopAllActions();
    this.scenebg.opacity = 0;
    clear();
  }
  private fade(from: number, to: number, done: () => void = () => {}): void {
    this.scenebg.stopAllActions();
    this.scenebg.active = true;
    this.scenebg.opacity = from;
    this.scenebg.runAction(sequence(fadeTo(FADE, to), call(done)));
  }

  beginBlock(): void {
    this.block(true);
  }
  endBlock(): void {
    this.block(false);
  }
  /** The curtain takes them, too: nobody means what it hides. */
  private block(wanted = this.isblocked): void {
    this.isblocked = wanted;
    this.blocknode.active = wanted || this.isdark;
  }

  /** Clouds close over the way to the campaign; the first time they take twice as long. */
  playCloudAniIn(): void {
    const hold = this.issecond ? 0.8 : 1.6;
    const begun = stage.time;
    this.issecond = true;
    this.beginBlock();
    void track(import('./cloudwalk')).then(
      ({ crossClouds }) => {
        // If the figure who crosses the clouds comes late, or not at all, they part without him.
        const left = hold - (stage.time - begun);
        if (this.isValid && left > hold / 2) crossClouds(this.node, left);
      },
      () => {},
    );
    for (const [cloud, side] of [
      [this.leftcloud, -1],
      [this.rightcloud, 1],
    ] as const) {
      cloud.stopAllActions();
      cloud.setPosition(side * CLOUD_AWAY, cloud.y);
      cloud.active = true;
      const gone = call(() => {
        cloud.active = false;
        this.endBlock();
      });
      const meet = moveTo(0.2, side * CLOUD_MET, cloud.y, 'sineOut');
      cloud.runAction(sequence(meet, wait(hold), moveTo(0.5, side * CLOUD_AWAY, cloud.y, 'sineIn'), gone));
    }
  }

  /** The curtain, the clouds or a loading picture lie over the scene. */
  get isCovering(): boolean {
    return this.isdark || this.blocknode.active;
  }

  // ---- loading pictures

  /** Hands over the loading picture, in full size; nothing when its prefab can't be loaded. */
  private withLoading(run: (overlay: loading) => void, failed?: () => void): void {
    const place = () => {
      const node = this.loading?.isValid ? this.loading.node : resmanager.instantiate('loading');
      this.loading = node?.getComponent(loading) ?? null;
      if (!node || !this.loading) return failed?.();
      if (!node.parent) this.node.addChild(node, CURTAIN + 1);
      node.setPosition(0, 0);
      this.onResize();
      run(this.loading);
    };
    if (this.loading?.isValid || resmanager.prefabCache.has('loading')) place();
    else resmanager.getPrefabCacheAsyn('loading', 0, place, failed);
  }

  /** A fight is on its way over the line. */
  get isFightLoading(): boolean {
    return this.loading?.dofightloading ?? false;
  }

  /** Before a battle: its resources load behind the picture, then the fight starts. */
  doFightLoading(): void {
    hideRunHorseNode();
    shared.FIGHT_SCENE_RES_LOAD_FINISH = false;
    this.beginBlock();
    this.withLoading(
      (overlay) => overlay.startLoading(() => this.endBlock()),
      // Without the picture the fight must start all the same.
      () => loading.loadFight(() => this.endBlock()),
    );
  }

  /** A scene that takes its time. */
  doCommLoading(again = false): void {
    if (!again) this.isnotifyloadingfinished = false;
    hideRunHorseNode();
    this.withLoading((overlay) => {
      if (this.isnotifyloadingfinished) overlay.endCommLoading(true);
      else overlay.startCommLoading();
    });
  }
  updateLoadingStatus(done: number, total: number): void {
    this.isnotifyloadingfinished = done >= total;
    this.loading?.updateLoadingStatus(done, total);
  }
  /** Behind the curtain, the new scene is still being painted: the picture goes when that rises. */
  endCommLoading(): void {
    if (this.isdark) return;
    this.isnotifyloadingfinished = true;
    this.loading?.endCommLoading();
  }
  /** The scene that was to come can't be had. */
  abandonLoading(): void {
    this.loading?.abandon();
    this.endCommLoading();
    this.endBlock();
  }

  // ---- time in the game

  /** Every scene asks for it: from the entry into the game on, seconds are counted and the server hears a sign of life. */
  requireCountOnlineTime(): void {
    if (!mirror.isEnterGame) return;
    if (!this.iscount) {
      this.iscount = true;
      this.requireOnline();
    }
    this.schedule(this.countOnlineTime, 1);
  }

  readonly countOnlineTime = (): void => {
    // Fights speed up all timers, also this one, so the seconds are set right here.
    this.second += 1 / stage.timeScale;
    if (this.second < 1) return;
    this.second--;
    if (mirror.myonlinetime % 60 === 59) {
      this.scheduleOnce(() => {
        this.requireOnline();
        this.reportPlayTime();
      }, 1);
    }
    mirror.myonlinetime++;
    const isDoubtful = isTimeDoubtful();
    // It has gone back when the server has slept and the device hasn't.
    const mayChange = isDoubtful || getServerTime() < this.counted;
    this.unsure = mayChange ? WATCH : Math.max(0, this.unsure - 1);
    this.timeCheck.look(this.unsure ? 0 : null);
    if (!isDoubtful) this.watchForMorning();
    noticePayment();
    postEvent(userEvent.pulse);
  };

  /** Free tries come back and wounds have healed; the server tells it with its next sign of life. */
  private watchForMorning(): void {
    const now = getServerTime() - PATIENCE;
    const hasTurned = this.counted > 0 && serverDayOf(this.counted) !== serverDayOf(now);
    this.counted = now;
    if (!hasTurned) return;
    this.isMorning = true;
    this.requireOnline();
  }

  /** Somebody else may sign in: his time begins anew, and he doesn't hear what the last player has achieved. */
  forgetPlayer(): void {
    this.iscount = this.isMorning = false;
    this.counted = 0;
    this.unschedule(this.countOnlineTime);
    this.node.stopAllActions();
  }

  private reportPlayTime(): void {
    if (!sdkhelper.getIsEnableChannel() || !sdkhelper.getIndulgeSwitch()) return;
    sdkhelper.doUpdateOnlineStatus((text) => this.tell(text, this.returnToLogin));
  }

  requireOnline(): void {
    const heard = () => {
      if (String(getUserDb('needtorestart')) === '1') this.tell(getTips('settingschangeneedrestart'), this.restartGame);
      setUserDb('needtorestart', '0');
      if (!this.isMorning) return;
      // Much that changes with the day is only told at the log-in, so the game is entered anew.
      const mmoduleinfo = zoneModules();
      const { CMD_ENTER_GAME, CMD_GET_MODULE_CONF } = ParamWrapper_SORP;
      const others = Object.entries(getConfDb('mmoduleversionMap') ?? {}).filter(([module]) => !(module in mmoduleinfo));
      // Entering brings the zone's part of the configuration only. If the rest gets lost, the next sign of life asks again.
      const enter = (isAnswered: boolean) => {
        if (isAnswered) ask(CMD_ENTER_GAME, { mmoduleinfo }, this.beginDay, { waiting: false });
      };
      ask(CMD_GET_MODULE_CONF, { mmoduleinfo: Object.fromEntries(others) }, undefined, { waiting: false, onDone: enter });
    };
    ask(ParamWrapper_SORP.CMD_HEARTBEAT, {}, heard, { waiting: false });
  }

  private readonly beginDay = (): void => {
    if (!this.isMorning) return;
    this.isMorning = false;
    postEvent(userEvent.morning);
  };

  /** A message or a question stands there. Told anew, it would hear no tap for a moment. */
  get isTelling(): boolean {
    return panelOf(this, 'common/yesnocommonpanel')?.isShowing() ?? false;
  }
  /** A message with one way on. It lies above every scene, with all its panels and guides. */
  tell(text: string, goOn: () => void, title?: string): void {
    const oneWay = { title, okOnly: true, noTapOutside: true };
    void commpanelmanager.showOkCancelPanel(this, text, goOn, oneWay);
  }
  /** What can't be loaded any more comes with the newer build. */
  offerReload(): void {
    if (this.isTelling) return;
    const news = '新一版灯油到了，重新开场就能添上。\n手上的东西一样不少。';
    const answers = { okText: '重新开场', cancelText: getTips('disposelater'), noTapOutside: true };
    void commpanelmanager.showOkCancelPanel(this, news, () => services.device.restart(), answers);
  }
  restartGame(): void {
    logoutGame();
  }
  returnToLogin(): void {
    logoutGame();
  }
}
