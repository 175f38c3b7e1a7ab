import { fetchLetters } from '../art/fonts';
import { getModuleVersion, getTips, loadConfDb } from '../data/configdata';
import { CONF_DATA_FILE_NAME, LoadingResStatus, ServerCfgStatus } from '../data/constants';
import {
  getPlatformUserName,
  getServerTime,
  getUserBirthday,
  mirror,
  setUin,
  setUserBirthday,
  setZoneID,
} from '../data/datamanager';
import { evnconf, getStoragePath } from '../data/evnconf';
import { postEvent, registeNotificationCenter } from '../data/notification';
import { setUserDb } from '../data/userdata';
import { userEvent } from '../data/userevent';
import { aside, type Label, type Node, services, stage } from '../engine';
import { ask } from '../net/ask';
import { openProtocol } from '../net/protocol';
import * as proto from '../proto';
import { commpanelmanager } from '../shell/commpanelmanager';
import { clearGameCache } from '../shell/gamecache';
import type { loading } from '../shell/loading';
import { audiomanager } from '../shell/music';
import { showScene } from '../shell/navigation';
import { setButtonString } from '../shell/nodes';
import { panelOf } from '../shell/openpanel';
import { type Prefab, resmanager } from '../shell/resmanager';
import { scenebase } from '../shell/scenebase';
import { shell } from '../shell/shell';
import type { Taps } from '../shell/taps';
import { showWaiting } from '../shell/waiting';
import type { accountform } from './accountform';
import { antiaddictionmanager, type Certification } from './antiaddictionmanager';
import type { channelsignin } from './channelsignin';
import { showConnecting } from './connecting';
import type { consentline } from './consentline';
import { insist } from './patience';
import { isOwnAccount, isVarnel, keepsButton } from './roads';

const HIDDEN_TAPS = 10;

/** Parts of the server's configuration, in the order in which they are brought up to date. */
const stages: Record<number, readonly number[]> = {
  [ServerCfgStatus.SCfgStatus_1]: [proto.MODULE_ITEM, proto.MODULE_PROFILE, proto.MODULE_KERNEL_NUMBER],
  [ServerCfgStatus.SCfgStatus_2]: [proto.MODULE_MESSAGE, proto.MODULE_PVP, proto.MODULE_MAP],
  [ServerCfgStatus.SCfgStatus_3]: [proto.MODULE_STORY, proto.MODULE_BEAUTY, proto.MODULE_ANSWER],
};
const RETRY_SECONDS = 10;

/** Where everybody comes in: sign-in or registration, then the news of the server's configuration. */
export class loginscene extends scenebase {
  /** No news ticker before the player is in the game. */
  override isShowRunHorse = false;

  account!: accountform;
  channel!: channelsignin;
  consent!: consentline;
  clearbtn!: Node;
  infotxt!: Label;
  copyrightlab!: Label;

  private bgTaps = 0;
  private infoTaps = 0;
  private servercfstatus: number = ServerCfgStatus.SCfgStatus_None;
  private waitprogress = false;
  private progressnode: Node | null = null;

  override onLoad(): void {
    super.onLoad();
    this.infotxt.node.active = false;
    setButtonString(this.clearbtn, getTips('repairbtn'));
    this.copyrightlab.text = getTips('copyrightinfo');
    // So that the device can remember things before any account is known.
    setUin('1');
    setZoneID(1);
    this.consent.recall();
    this.init();
  }

  /** Replaces the base class's start, which would add ripples to every tap. */
  override start(): void {
    this.playBackGroundSound();
    this.schedule(this.loadCommon, 0.1);
  }
  /**
   * Once the log-in can be seen, since a slow phone shows it later otherwise: what every scene may need, the common pictures, and
   * how to talk to the server.
   */
  private readonly loadCommon = (): void => {
    if (!stage.isShown) return;
    this.unschedule(this.loadCommon);
    resmanager.loadBaseResouce();
    aside(() => resmanager.getPrefabCacheAsyn('loading', 0, this.paintLoading));
    const { ResStatus_1, ResStatus_2, ResStatus_3 } = LoadingResStatus;
    for (const status of [ResStatus_1, ResStatus_2, ResStatus_3]) resmanager.loadResoucePC(status);
    void fetchLetters();
    // If that fails, the first request tries again and tells.
    openProtocol().catch(() => {});
  };

  /** Prepares the picture of the loading screen, so that it appears without delay when the city is loaded. */
  private readonly paintLoading = (build: Prefab): void => {
    const picture = build().getComponent<loading>('loading')?.backgrounds[1];
    if (picture && this.isValid) void stage.screen?.rehearse(picture, false);
  };

  private init(): void {
    clearGameCache();
    const { account, channel } = this;
    const isBack = shell.SceneData.enable && shell.SceneData.type === 1;
    // Nothing else tells a page whose files are all still there that its tables are old.
    if (isBack) void services.device.lookForUpdate();
    account.onVerified = channel.onVerified = () => this.accountVerifySuccess();
    account.onFailed = channel.tellLoginFailed;
    if (!isOwnAccount()) registeNotificationCenter(userEvent.loginnotify, channel.onSdkLoginNotify, channel);
    channel.setSdkLoginNodeActive(false);
    account.node.active = isOwnAccount() || isVarnel();
    if (!account.node.active) return channel.open(isBack);
    account.loadLocalAccount();
    account.showLoginOrRegister(true);
  }
  protected override readonly taps: Taps = {
    bg: () => this.onBackgroundTapped(),
    infotxt: () => this.onInfoTapped(),
    clearbtn: () => this.askRepair(),
  };

  private onBackgroundTapped(): void {
    if (++this.bgTaps >= HIDDEN_TAPS) {
      this.infotxt.node.active = true;
      this.infotxt.text = `${evnconf.versionname}(${evnconf.version})`;
    }
    // While the configuration is on its way there is nothing to sign in to.
    if (this.servercfstatus || this.consent.showPrivacyIfNeed()) return;
    this.channel.setSdkLoginNodeActive(true);
  }
  private onInfoTapped(): void {
    if (++this.infoTaps < HIDDEN_TAPS) return;
    const { env, version, versionname, platformid, channelid, platformchannelid, platformname } = evnconf;
    const { gameurl, platformurl, serveriniturl, deviceinfo } = evnconf;
    const identity = [env, version, versionname, platformid, channelid, platformchannelid, platformname];
    this.infotxt.text = [...identity, gameurl, platformurl, serveriniturl, deviceinfo].map((line) => `${line} \n`).join('');
  }

  // ---- signed in

  accountVerifySuccess(): void {
    if (mirror.timelimit) {
      if (!panelOf(this, 'common/yesnocommonpanel')?.isShowing()) postEvent(userEvent.limitnotify, mirror.timelimitdata);
      return this.channel.setSdkLoginNodeActive(true);
    }
    this.account.saveAccount();
    if (this.progressnode?.isValid) this.progressnode.active = false;
    if (!isVarnel()) return this.startReqServerConf();
    const [name, birthday] = [getPlatformUserName(), getUserBirthday()];
    antiaddictionmanager.setPlatformUserName(name);
    if (!birthday) {
      antiaddictionmanager.showAntiaddictionPanel(this, (result) => this.realNameAuthenticationFinish(result), name);
    } else this.admitByHour(birthday);
  }
  /** Minors play in the evening, by the server's clock, or by the device's where the server doesn't tell the time. */
  private admitByHour(birthday: string): void {
    const admit = () => {
      if (!antiaddictionmanager.checkUserOutOfLegalLoginTime(birthday, getServerTime())) return this.startReqServerConf();
      commpanelmanager.showOkCancelPanel(this, getTips('nonagepreventlogin'), null);
    };
    // Any module will do, but not every server answers who asks for none.
    const mmoduleinfo = { [proto.MODULE_ANSWER]: getModuleVersion(proto.MODULE_ANSWER) };
    ask(proto.ParamWrapper_SORP.CMD_GET_MODULE_CONF, { mmoduleinfo }, admit, { onFail: admit });
  }
  realNameAuthenticationFinish({ ret, response }: Certification): void {
    if (ret !== 0 || !(Number(response?.sBirthDay) > 0)) return;
    setUserBirthday(String(response!.sBirthDay));
    this.startReqServerConf();
  }

  // ---- the server's configuration

  startReqServerConf(): void {
    showWaiting(true);
    this.account.node.active = false;
    this.account.aninode.active = true;
    if (!keepsButton()) this.channel.setSdkLoginNodeActive(false);
    this.servercfstatus = ServerCfgStatus.SCfgStatus_1;
    // The page may have waited here for days.
    void services.device.lookForUpdate();
    void loadConfDb().then(() => {
      if (!this.isValid) return;
      setUserDb('receivenewconfig', false);
      this.reqConf();
    });
  }

  getModuleByStatus(status: number, modules: Record<number, string>): void {
    for (const module of stages[status] ?? []) modules[module] = isOwnAccount() ? '' : getModuleVersion(module);
  }

  /** Asks for the parts of the present stage. */
  reqConf(): void {
    insist(this, (onDone, again) => {
      const mmoduleinfo: Record<number, string> = {};
      this.getModuleByStatus(this.servercfstatus, mmoduleinfo);
      const onReply = (goOn: () => void) => () => {
        this.checkAndShowProgress();
        goOn();
      };
      if (again) this.checkAndShowProgress();
      const retry = () => this.scheduleOnce(() => this.reqConf(), RETRY_SECONDS);
      const options = { waiting: false, onFail: onReply(retry), onDone };
      ask(
        proto.ParamWrapper_SORP.CMD_GET_MODULE_CONF,
        { mmoduleinfo },
        onReply(() => this.endStage()),
        options,
      );
    });
  }
  private endStage(): void {
    this.servercfstatus++;
    if (this.servercfstatus < ServerCfgStatus.SCfgStatus_ALL) this.reqConf();
    else this.enterNextScene();
  }

  /** The common pictures of the game begin to load with it. */
  checkAndShowProgress(): void {
    if (this.waitprogress) return;
    this.waitprogress = true;
    resmanager.loadBaseResouce(true);
    showConnecting(this, (node) => {
      this.progressnode = node;
    });
  }

  enterNextScene(): void {
    this.consent.keep();
    this.scheduleOnce(() => showScene('SelectZoneScene', null, true), 0.1);
  }

  // ---- repair

  private askRepair(): void {
    commpanelmanager.showOkCancelPanel(this, getTips('repaircontent'), () => this.repair());
  }
  /** Forgets everything that can be fetched anew, and starts from the first scene. */
  async repair(): Promise<void> {
    const folder = getStoragePath();
    await Promise.all([folder, `${folder}/${CONF_DATA_FILE_NAME}`].map((path) => services.files.remove(path)));
    audiomanager.stopMusic();
    audiomanager.stopSoundEffect();
    services.device.restart();
  }
}
