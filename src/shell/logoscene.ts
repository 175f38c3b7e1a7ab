import { getTips, loadTipsString, tablesLoaded } from '../data/configdata';
import { evnconf, reachable } from '../data/evnconf';
import { type BusEvent, registeNotificationCenter } from '../data/notification';
import { SDK_PLATFORM } from '../data/platforms';
import { userEvent } from '../data/userevent';
import {
  aside,
  call,
  delay,
  type Figure,
  fadeIn,
  fadeOut,
  fetchFile,
  type HttpHandle,
  type Label,
  legiblePixels,
  type Node,
  reporter,
  type Sprite,
  sequence,
  services,
  stage,
} from '../engine';
import { loadPrefab } from '../resources';
import { initEvnConf } from './evnconf';
import { type HotUpdateMessage, hotupdatemanager } from './hotupdatemanager';
import type { introfilm } from './introfilm';
import { audiomanager } from './music';
import { getFitViewInfo, showScene } from './navigation';
import { resmanager } from './resmanager';
import { scenebase } from './scenebase';
import { sdkhelper } from './sdkhelper';
import { shell } from './shell';
import { showToast } from './toasts';
import type { progressbar } from './widgets/progressbar';

const TIMEOUT_MS = 10_000;
const RETRY_SECONDS = 1;
/** After how many failures in a row the player is told. */
const TELL_EVERY = 5;
/** Growth of the bar in a second. */
const GROWTH = 1.8;
/** The smallest letters of a phone, for which the foot has room. */
const LETTERS = 17;
/** Two taps within so many milliseconds end the film. */
const DOUBLE_TAP_MS = 600;
const SEEN = 'playedcg';
const FILM = 'prefabs/common/introfilm';

/** The start of every run: the logo, the way to the server, updates, and once the film. */
export class logoscene extends scenebase {
  /** Becomes the persistent root. */
  persistrootnode!: Node;
  bg!: Node;
  /** Passes by while there is nothing else to do. */
  walker!: Figure;
  aninode!: Node;
  /** Covers the screen with the channel's sign. */
  fadeBG!: Sprite;
  /** The bar, and what is written there. */
  foot!: Node;
  progress!: progressbar;
  versionlab!: Label;
  hottipslab!: Label;
  tipslab!: Label;
  noticelab!: Label;
  /** The film, where it is played. */
  videoplayer: introfilm | null = null;
  /** The list of files that the package was delivered with. */
  manifestUrl = 'project.manifest';

  private networkerrortimes = 0;
  private lastclicktime = 0;
  private current = 0;
  private readonly max = 100;
  private progressPercent = 0;
  private loadend = false;
  private request: HttpHandle | null = null;

  override onLoad(): void {
    super.onLoad();
    this.fitView();
    registeNotificationCenter(userEvent.hotupdatemsg, this.onHotUpdateEvent, this);
    loadTipsString();
    this.createPersistRoot();
    initEvnConf();
    for (const part of [this.progress, this.noticelab, this.versionlab, this.tipslab]) part.node.active = false;
    this.bg.active = false;
    this.fadeBG.node.opacity = 0;
    this.versionlab.text = `${evnconf.versionname}(${evnconf.version})`;
    audiomanager.initStatus();
    this.showLogo();
    registeNotificationCenter(userEvent.onPause, this.onPause, this);
    registeNotificationCenter(userEvent.onResume, this.onResume, this);
  }

  /** Neither music nor online time yet. */
  override start(): void {
    // The log-in scene opens without a curtain: what it shows is painted while the player looks at the logo.
    void stage.rehearse('LoginScene', true).then(() => aside(() => this.sendWalker()));
    if (services.storage.get(SEEN) === null) this.schedule(this.fetchFilm, 0.1);
  }
  /** While the bar fills: the logo's own pictures come first. If that fails, it is asked for once more when it is due. */
  private readonly fetchFilm = (): void => {
    if (!stage.isShown) return;
    this.unschedule(this.fetchFilm);
    void aside(() => this.prepareFilm());
  };
  /** It is painted unseen, before the logo. */
  private async prepareFilm(): Promise<void> {
    const film = await loadPrefab(FILM, 1).catch(() => null);
    if (!film || !this.isValid || this.videoplayer) return;
    this.videoplayer = film().getComponent<introfilm>('introfilm')!;
    this.videoplayer.node.opacity = 0;
    this.node.addChild(this.videoplayer.node);
  }
  /** A phone that paints the log-in until the bar fills gets there sooner without her. */
  private async sendWalker(): Promise<void> {
    const isLate = () => !this.isValid || (services.device.mobile && this.current > 0);
    if (isLate()) return;
    const { generalFigure } = await fetchFile(() => import('../art/puppet'));
    if (isLate()) return;
    this.walker.data = generalFigure(20012, 0, 'battle');
    this.walker.play('walk', true);
  }

  override onDestroy(): void {
    super.onDestroy();
    this.request?.abort();
    hotupdatemanager.stopAll();
  }

  /** The foot grows with letters that can't be as small as everything else. */
  override onResize(): void {
    this.foot.scale = Math.max(1, legiblePixels() / stage.pixels / LETTERS);
  }
  private fitView(): void {
    const { isneedfit, otherfitscale } = getFitViewInfo();
    if (this.isfitView && isneedfit) this.fadeBG.node.scale = otherfitscale;
  }

  private createPersistRoot(): void {
    if (shell.PersistRootNode?.isValid) return this.persistrootnode.destroy();
    const root = this.persistrootnode;
    shell.PersistRootNode = root;
    root.zIndex = 20000;
    root.setPosition(0, 0);
    stage.keep(root);
  }

  // ---- the way to the server

  private showLogo(): void {
    if (evnconf.platformid === SDK_PLATFORM.QIHOO_ANDROID) {
      resmanager.loadSpriteFrameLogo(`logo_${evnconf.platformid}`, (picture) => {
        this.fadeBG.picture = picture;
      });
      const ask = call(() => this.getGameServerUrl());
      this.fadeBG.node.runAction(sequence(fadeIn(0.5), delay(1.5), fadeOut(0.5), ask));
      return;
    }
    this.bg.active = true;
    this.scheduleOnce(() => {
      if (evnconf.env === '_dev') this.checkHotUpdate();
      else this.getGameServerUrl();
    }, 1);
  }

  /** Asks the platform server which addresses to use. */
  getGameServerUrl(): void {
    const { version, platformchannelid, serveriniturl } = evnconf;
    this.sendMsg(serveriniturl, JSON.stringify({ clientVersion: String(version), platformId: String(platformchannelid) }));
  }
  private sendMsg(url: string, body: string): void {
    const failed = (reason: string) => {
      this.request = null;
      reporter.error(`client initialisation: ${reason}`);
      this.notifyNetWorkStatus(false);
    };
    this.request = services.http({
      method: 'POST',
      url,
      body,
      headers: services.device.native ? { 'Accept-Encoding': 'gzip,deflate' } : {},
      timeout: TIMEOUT_MS,
      onDone: (status, reply) => {
        if (status < 200 || status > 299) return failed(`status ${status}`);
        this.request = null;
        this.takeAddresses(reply);
        this.notifyNetWorkStatus(true);
      },
      onTimeout: () => failed('no answer'),
      onError: () => failed('no connection'),
    });
  }
  /** A reply without all three fields leaves the built-in addresses in force. */
  private takeAddresses(reply: string): void {
    try {
      const { checkEnv, webGateServer, webPlatform } = JSON.parse(reply) as Record<string, unknown>;
      if (!checkEnv || typeof webGateServer !== 'string' || typeof webPlatform !== 'string') return;
      if (!webGateServer || !webPlatform) return;
      evnconf.gameurl = reachable(webGateServer);
      evnconf.platformurl = reachable(webPlatform);
      if (services.device.os === 'iOS') sdkhelper.jsInitSDK(String(checkEnv));
    } catch (error) {
      reporter.error('client initialisation: unreadable reply', error);
    }
  }
  notifyNetWorkStatus(connected: boolean): void {
    if (connected) return this.checkHotUpdate();
    this.networkerrortimes++;
    if (this.networkerrortimes === 1) {
      resmanager.resetLoader();
      resmanager.loadBaseResouce();
      // So that nobody looks at a silent logo.
      this.tipslab.node.active = true;
      this.tipslab.text = getTips('connectingserver');
    }
    if (this.networkerrortimes % TELL_EVERY === 0) this.scheduleOnce(() => showToast(getTips('networkerror')), 1);
    this.scheduleOnce(() => this.getGameServerUrl(), RETRY_SECONDS);
  }

  // ---- update and loading

  checkHotUpdate(): void {
    for (const part of [this.versionlab, this.progress, this.noticelab, this.hottipslab]) part.node.active = true;
    this.aninode.opacity = 255;
    this.bg.active = true;
    this.tipslab.text = getTips('connectingserver');
    this.tipslab.node.active = false;
    this.noticelab.text = getTips('copyrightinfo');
    hotupdatemanager.initManager(this.manifestUrl);
  }

  onHotUpdateEvent({ data }: BusEvent<HotUpdateMessage>): void {
    if (!data.isUpdate) {
      console.info('hot update:', data.tips);
      return this.loadGameResource();
    }
    this.hottipslab.text = data.tips;
    if (data.percent) this.progress.setPercent(data.percent);
  }

  private loadGameResource(): void {
    this.tipslab.node.active = true;
    this.hottipslab.node.active = false;
    resmanager.resetLoader();
    this.current = this.max;
    this.loadend = true;
  }

  override update(dt: number): void {
    if (this.current / this.max > this.progressPercent) {
      this.progressPercent = Math.min(1, this.progressPercent + GROWTH * dt);
      this.progress.setPercent(this.progressPercent);
      this.progress.setLabString('');
    } else if (this.loadend && !stage.awaitsTurn) {
      this.loadend = false;
      if (services.storage.get(SEEN) !== null) return this.enterGame();
      services.storage.set(SEEN, 'true');
      void this.playVideo();
    }
  }

  /** The log-in says nothing before its texts are there. */
  private enterGame(): void {
    void tablesLoaded().then(() => {
      if (this.isValid) showScene('LoginScene', null, true);
    });
  }

  // ---- the film of the first run

  private async playVideo(): Promise<void> {
    audiomanager.stopMusic();
    await this.prepareFilm();
    if (!this.isValid) return;
    if (!this.videoplayer) return this.enterGame();
    this.videoplayer.onCompleted = () => this.endVideo();
    this.videoplayer.onClicked = (time) => this.onVideoClicked(time);
    stage.isLively = true;
    this.videoplayer.play();
  }
  private onVideoClicked(time: number): void {
    const since = time - this.lastclicktime;
    this.lastclicktime = time;
    if (since > 0 && since < DOUBLE_TAP_MS) this.endVideo();
  }
  private endVideo(): void {
    if (!this.videoplayer?.playing) return;
    this.videoplayer.stop();
    this.enterGame();
  }
  private onPause(): void {
    this.videoplayer?.pause();
  }
  private onResume(): void {
    if (!this.videoplayer?.playing) return;
    if (this.videoplayer.currentTime > 0) this.videoplayer.resume();
    else this.endVideo();
  }
}
