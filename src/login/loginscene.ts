import { getModuleVersion, getTips, loadConfDb } from '../data/configdata';
import { CONF_DATA_FILE_NAME, LoadingResStatus, ServerCfgStatus } from '../data/constants';
import {
  getGuideValue,
  getPlatformChannelID,
  getPlatformUserName,
  getServerTime,
  getUserBirthday,
  mirror,
  setGuideValue,
  setUin,
  setUserBirthday,
  setZoneID,
} from '../data/datamanager';
import { WAKE_GUIDE_KEY } from '../data/guidekeys';
import { PRIVACY_URL, USER_AGREEMENT_URL } from '../data/links';
import { SDK_PLATFORM } from '../data/platforms';
import { setUserDb } from '../data/userdata';
import { userEvent } from '../data/userevent';
import {
  type ClickEvent,
  type EditBox,
  type Label,
  type Node,
  repeat,
  reporter,
  scaleTo,
  sequence,
  services,
  type Toggle,
  type TouchEvent,
} from '../engine';
import { sendmessageEx } from '../net/sendmessage';
import * as proto from '../proto';
import {
  clearGameCache,
  getStoragePath,
  postEvent,
  registeNotificationCenter,
  removeNotificationCenterEvent,
  setButtonString,
  shell,
  showScene,
  showToast,
  showWaiting,
} from '../shell/commonutils';
import { commpanelmanager } from '../shell/commpanelmanager';
import { evnconf } from '../shell/evnconf';
import { audiomanager } from '../shell/music';
import type { BusEvent } from '../shell/notification';
import { resmanager } from '../shell/resmanager';
import { scenebase } from '../shell/scenebase';
import { antiaddictionmanager, type Certification } from './antiaddictionmanager';
import { channelbridge, type LoginInfo, type LoginNotice } from './channelbridge';
import { showConnecting } from './connecting';
import { offerPassword, recallPassword } from './keychain';
import { varnelhelper } from './varnelhelper';

const { CMD_DO_LOGIN, CMD_DO_PLATFORM_LOGIN, CMD_DO_REGISTRY, CMD_GET_MODULE_CONF } = proto.ParamWrapper_SORP;
const { HUAWEI_ANDROID, VARNEL_IOS, VARNEL_WEB, VIVO_ANDROID, YAYAWAN_ANDROID, YYB_ANDROID } = SDK_PLATFORM;

/** The player's consent outlives the run under this key, as 1 or 0. */
const CONSENT = 'togglePrivacy_ok';
const ACCOUNT = 'account';
/** One lower-case letter, then 3 to 15 letters or digits. */
const nameRule = /^[a-z][a-z0-9]{3,15}$/;
const HIDDEN_TAPS = 10;

/** Parts of the server's configuration, in the order in which they are brought up to date. */
const stages: Record<number, readonly number[]> = {
  [ServerCfgStatus.SCfgStatus_1]: [proto.MODULE_ITEM, proto.MODULE_PROFILE, proto.MODULE_KERNEL_NUMBER],
  [ServerCfgStatus.SCfgStatus_2]: [proto.MODULE_MESSAGE, proto.MODULE_PVP, proto.MODULE_MAP],
  [ServerCfgStatus.SCfgStatus_3]: [proto.MODULE_STORY, proto.MODULE_BEAUTY, proto.MODULE_ANSWER],
};
const RETRY_SECONDS = 10;
/** The transport gives a request up after 10 seconds, without a word to the scene. */
const SILENCE_SECONDS = 11;

/** The two documents that the player agrees to. */
const documents = import.meta.glob<string>('/assets/csv/*_pelm.txt', { query: '?raw', import: 'default' });

const isOneOf = (...platforms: number[]): boolean => platforms.includes(evnconf.platformid);
const isOwnAccount = () => evnconf.platformid === 0;
const isVarnel = () => isOneOf(VARNEL_WEB, VARNEL_IOS);
/** These channels want their button in sight all the time. */
const keepsButton = () => isOneOf(HUAWEI_ANDROID, YAYAWAN_ANDROID);
const isWebPlatform = () => evnconf.platformid >= 3000 && evnconf.platformid <= 3999;

/** Where everybody comes in: consent, sign-in or registration, then the news of the server's configuration. */
export class loginscene extends scenebase {
  loginnode!: Node;
  loginuseredit!: EditBox;
  loginpwdedit!: EditBox;
  registernode!: Node;
  useredit!: EditBox;
  pwdedit!: EditBox;
  pwdagainedit!: EditBox;
  sdkloginnode!: Node;
  yybloginnode!: Node;
  yybselecttitle!: Label;
  qqlogin!: Label;
  wxlogin!: Label;
  togglePrivacy!: Toggle;
  lblreadprivacy!: Label;
  lbluseragreement!: Label;
  lbland!: Label;
  lblprivacy!: Label;
  nodeYinSiPanel!: Node;
  clearbtn!: Node;
  infotxt!: Label;
  copyrightlab!: Label;

  private bLogin = true;
  /** The channel was asked without the player's doing; its refusal is no news then. */
  private autologin = false;
  private webSdkInitOK = false;
  private onConsent: ((agreed: boolean) => void) | null = null;
  private bgTaps = 0;
  private infoTaps = 0;
  private readonly texts = { agreement: '', privacy: '' };

  private servercfstatus: number = ServerCfgStatus.SCfgStatus_None;
  private loadbase = false;
  private waitprogress = false;
  private progressnode: Node | null = null;

  override onLoad(): void {
    super.onLoad();
    const swallow = (event: TouchEvent) => event.stopPropagation();
    for (const node of [this.nodeYinSiPanel, this.loginnode, this.registernode])
      for (const touch of ['touchmove', 'touchend']) node.listen(touch, swallow);
    this.nodeYinSiPanel.active = false;
    this.infotxt.node.active = false;
    setButtonString(this.clearbtn, getTips('repairbtn'));
    // So that the device can remember things before any account is known.
    setUin('1');
    setZoneID(1);
    const { GUIDE_PRIVACY_FIRST } = WAKE_GUIDE_KEY;
    const tapped = !isOneOf(VIVO_ANDROID) || getGuideValue(GUIDE_PRIVACY_FIRST) === 'true';
    this.togglePrivacy.checked = services.storage.get(CONSENT) === '1' && tapped;
    this.togglePrivacy.onChange = ({ checked }) => setGuideValue(GUIDE_PRIVACY_FIRST, checked);
    this.init();
  }

  /** Neither ripples nor music here; the rest of the common pictures loads meanwhile. */
  override start(): void {
    this.scheduleOnce(() => resmanager.loadResoucePC(LoadingResStatus.ResStatus_3), 0.1);
  }

  override onDestroy(): void {
    super.onDestroy();
    if (!isOwnAccount()) removeNotificationCenterEvent(userEvent.loginnotify);
    if (isVarnel()) removeNotificationCenterEvent(userEvent.websdkinitnotify);
  }

  private init(): void {
    clearGameCache();
    this.setSdkLoginNodeActive(false);
    if (!isOwnAccount()) registeNotificationCenter(userEvent.loginnotify, this.onSdkLoginNotify, this);
    if (isVarnel()) registeNotificationCenter(userEvent.websdkinitnotify, this.onWebSdkInitNotify, this);
    if (isOwnAccount() || isVarnel()) {
      this.loadLocalAccount();
      this.showLoginOrRegister(true);
    } else this.openChannelRoad();
    this.copyrightlab.text = getTips('copyrightinfo').replaceAll('\\n', '\n');
    this.lblreadprivacy.text = getTips('readprivacy');
    this.lbluseragreement.text = getTips('useragreement');
    this.lbland.text = getTips('and');
    this.lblprivacy.text = getTips('privacy');
    this.loadPrivacyFile();
  }

  private openChannelRoad(): void {
    this.loginnode.active = false;
    this.registernode.active = false;
    if (shell.SceneData.enable && shell.SceneData.type === 1) {
      channelbridge.jniSdkLogout();
      return this.setSdkLoginNodeActive(true);
    }
    // With neither consent nor a button the player would look at an empty river.
    this.setSdkLoginNodeActive(keepsButton() || !this.togglePrivacy.checked);
    if (this.togglePrivacy.checked) this.doSdkLogin();
  }

  // ---- taps

  private readonly clicks: Record<string, () => void> = {
    yinsi_okbtn: () => this.answerConsent(true),
    yinsi_cancelbtn: () => this.answerConsent(false),
    loginbtn: () => this.withConsent(() => this.reqLogin()),
    sdkloginbtn: () => this.withConsent(() => this.doSdkLogin()),
    btnqq: () => this.loginByYYB('1'),
    btnwx: () => this.loginByYYB('2'),
    goregisterbtn: () => this.showLoginOrRegister(false),
    rigesterbtn: () => this.withConsent(() => this.reqRegister()),
    backbtn: () => this.showLoginOrRegister(true),
    bg: () => this.onBackgroundTapped(),
    infotxt: () => this.onInfoTapped(),
    lbluseragreement: () => this.showDocument('agreement'),
    lblXieYi: () => this.showDocument('agreement'),
    lblprivacy: () => this.showDocument('privacy'),
    lblYinSi: () => this.showDocument('privacy'),
    clearbtn: () => this.askRepair(),
  };
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    this.clicks[event.target.name]?.();
  }

  private onBackgroundTapped(): void {
    if (++this.bgTaps >= HIDDEN_TAPS) {
      this.infotxt.node.active = true;
      this.infotxt.text = `${evnconf.versionname}(${evnconf.version})`;
    }
    // While the configuration is on its way there is nothing to sign in to.
    if (this.servercfstatus || this.showPrivacyIfNeed()) return;
    this.setSdkLoginNodeActive(true);
  }
  private onInfoTapped(): void {
    if (++this.infoTaps < HIDDEN_TAPS) return;
    const { env, version, versionname, platformid, channelid, platformchannelid, platformname } = evnconf;
    const { gameurl, platformurl, serveriniturl, deviceinfo } = evnconf;
    const identity = [env, version, versionname, platformid, channelid, platformchannelid, platformname];
    this.infotxt.text = [...identity, gameurl, platformurl, serveriniturl, deviceinfo].map((line) => `${line} \n`).join('');
  }

  // ---- consent

  private withConsent(goOn: () => void): void {
    if (this.togglePrivacy.checked) return goOn();
    this.showPrivacyOKPanel((agreed) => {
      if (agreed) goOn();
    });
  }
  /** Asks for the player's consent, if it is missing; `onAnswer` takes the place of an earlier one. */
  showPrivacyOKPanel(onAnswer: (agreed: boolean) => void): void {
    this.onConsent = onAnswer;
    this.nodeYinSiPanel.active = true;
  }
  showPrivacyIfNeed(): boolean {
    if (this.togglePrivacy.checked) return false;
    this.showPrivacyOKPanel(() => {});
    return true;
  }
  private answerConsent(agreed: boolean): void {
    this.nodeYinSiPanel.active = false;
    this.setConsent(agreed);
    this.onConsent?.(agreed);
  }
  /** A refusal is remembered at once, an agreement when the player gets in. */
  private setConsent(agreed: boolean): void {
    this.togglePrivacy.checked = agreed;
    if (!agreed) services.storage.set(CONSENT, '0');
  }

  loadPrivacyFile(): void {
    for (const name of ['agreement', 'privacy'] as const) {
      const load = documents[`/assets/csv/${name}_pelm.txt`];
      load?.().then(
        (text) => {
          this.texts[name] = text;
        },
        (error) => reporter.error(`${name}:`, error),
      );
    }
  }
  private showDocument(name: 'agreement' | 'privacy'): void {
    const [title, url] = name === 'agreement' ? ['useragreement', USER_AGREEMENT_URL] : ['privacy', PRIVACY_URL];
    // A build without an address of its own shows what it was shipped with.
    if (isWebPlatform() || !url) {
      commpanelmanager.showCommonPrivateViewPanel(this, this.texts[name], title);
      return;
    }
    const panel = commpanelmanager.showCommonWebViewPanel(this, url, title);
    panel?.setCallBack(this, (closedBy: string) => {
      if (closedBy === 'ok' || closedBy === 'cancel') this.setConsent(closedBy === 'ok');
    });
  }

  // ---- an account of one's own

  showLoginOrRegister(login: boolean): void {
    this.bLogin = login;
    this.loginnode.active = login;
    this.registernode.active = !login;
  }

  loadLocalAccount(): void {
    let kept: { username?: unknown; pwd?: unknown } | null = null;
    try {
      kept = JSON.parse(services.storage.get(ACCOUNT) ?? 'null');
    } catch (error) {
      reporter.error('the remembered account is unreadable:', error);
    }
    if (typeof kept?.username !== 'string') return;
    const { username } = kept;
    this.loginuseredit.text = username;
    if (typeof kept.pwd === 'string') this.loginpwdedit.text = kept.pwd;
    void recallPassword(username).then((password) => {
      const untouched = this.isValid && this.loginuseredit.text === username && !this.loginpwdedit.text;
      if (password && untouched) this.loginpwdedit.text = password;
    });
  }
  /** The name only: a password is never written down. */
  saveAccount(): void {
    const [name, password] = this.bLogin ? [this.loginuseredit, this.loginpwdedit] : [this.useredit, this.pwdedit];
    services.storage.set(ACCOUNT, JSON.stringify({ username: name.text }));
    offerPassword(name.text, password.text);
  }

  reqLogin(): void {
    if (!this.bLogin) return;
    const [suid, spwd] = [this.loginuseredit.text, this.loginpwdedit.text];
    if (!suid || !spwd) return showToast(getTips('accountempty'));
    if (isVarnel()) {
      antiaddictionmanager.setIsEnableChannel(true);
      if (this.webSdkInitOK) varnelhelper.doLogin(suid, spwd);
      else varnelhelper.doInitWebSdk();
      return;
    }
    const done = ({ shresultid, shcmd }: proto.TServerPack) => {
      if (shresultid === proto.RET_OK && shcmd === CMD_DO_LOGIN) this.accountVerifySuccess();
    };
    sendmessageEx(CMD_DO_LOGIN, { suid, spwd }, done, true);
  }

  reqRegister(): void {
    if (this.bLogin) return;
    const [suid, spwd, spwdconfirm] = [this.useredit.text, this.pwdedit.text, this.pwdagainedit.text];
    if (!suid || !spwd) return showToast(getTips('accountempty'));
    if (spwd !== spwdconfirm) return showToast(getTips('pwddifferent'));
    if (!nameRule.test(suid)) return showToast(getTips('accounterror'));
    if (isVarnel()) return varnelhelper.doLogin(suid, spwd, spwdconfirm);
    const done = ({ shresultid, shcmd }: proto.TServerPack) => {
      if (shresultid === proto.RET_OK && shcmd === CMD_DO_REGISTRY) this.accountVerifySuccess();
    };
    sendmessageEx(CMD_DO_REGISTRY, { suid, spwd, spwdconfirm }, done, true);
  }

  onWebSdkInitNotify({ data }: BusEvent<LoginNotice | undefined>): void {
    if (data?.ret === 0) {
      this.webSdkInitOK = true;
      varnelhelper.doLogin(this.loginuseredit.text, this.loginpwdedit.text);
    } else this.tellLoginFailed();
  }

  // ---- the channel's account

  setSdkLoginNodeActive(active: boolean): void {
    const shown = active && !isOwnAccount() && !isVarnel();
    const choice = isOneOf(YYB_ANDROID);
    this.yybloginnode.active = shown && choice;
    if (this.yybloginnode.active) this.fillChoice();
    const button = this.sdkloginnode;
    button.active = shown && !choice;
    button.stopAllActions();
    if (button.active) button.runAction(repeat(sequence(scaleTo(1, 1.1), scaleTo(1, 0.9))));
  }
  private fillChoice(): void {
    this.yybselecttitle.text = getTips('yybselecttitle');
    this.qqlogin.text = getTips('qqlogin');
    this.wxlogin.text = getTips('wxlogin');
  }

  doSdkLogin(): void {
    if (isOneOf(YYB_ANDROID)) {
      this.yybloginnode.active = false;
      this.autologin = true;
      return channelbridge.jniSdkLogin('0');
    }
    this.sdkloginnode.stopAllActions();
    channelbridge.jniSdkLogin();
    this.setSdkLoginNodeActive(keepsButton());
  }
  private loginByYYB(kind: string): void {
    if (this.showPrivacyIfNeed()) return;
    channelbridge.jniSdkLogin(kind);
    this.yybloginnode.active = false;
  }

  onSdkLoginNotify({ data }: BusEvent<LoginNotice | undefined>): void {
    if (!data) return;
    if (data.ret !== 0) return this.tellLoginFailed();
    if (!keepsButton()) this.setSdkLoginNodeActive(false);
    this.reqSdkLogin(data.logininfo);
  }
  private tellLoginFailed(): void {
    this.setSdkLoginNodeActive(true);
    if (!this.autologin) showToast(getTips('loginfailed'));
  }

  reqSdkLogin({ uid, accesstoken, token, sid }: LoginInfo): void {
    const identity = { suid: uid, saccesstoken: accesstoken, stokensecret: token, ssid: sid };
    const done = ({ shresultid, shcmd }: proto.TServerPack) => {
      if (shresultid === proto.RET_OK && shcmd === CMD_DO_PLATFORM_LOGIN) this.accountVerifySuccess();
      else this.setSdkLoginNodeActive(true);
    };
    const request = { ...identity, iplatformid: getPlatformChannelID() };
    sendmessageEx(CMD_DO_PLATFORM_LOGIN, request, done, true, evnconf.platformurl);
  }

  // ---- signed in

  accountVerifySuccess(): void {
    if (mirror.timelimit) {
      if (!commpanelmanager.slots.OkCancelPanel?.isShowing()) postEvent(userEvent.limitnotify, mirror.timelimitdata);
      return this.setSdkLoginNodeActive(true);
    }
    this.saveAccount();
    if (this.progressnode?.isValid) this.progressnode.active = false;
    if (!isVarnel()) return this.startReqServerConf();
    const [name, birthday] = [getPlatformUserName(), getUserBirthday()];
    antiaddictionmanager.setPlatformUserName(name);
    if (!birthday) {
      antiaddictionmanager.showAntiaddictionPanel(this, (result) => this.realNameAuthenticationFinish(result), name);
    } else if (antiaddictionmanager.checkUserOutOfLegalLoginTime(birthday, getServerTime())) {
      const [title, text, ok] = ['tipstitle', 'nonagepreventlogin', 'confirm'].map((key) => getTips(key));
      commpanelmanager.showOkCancelPanel(this, title, text, this, null, ok);
    } else this.startReqServerConf();
  }
  realNameAuthenticationFinish({ ret, response }: Certification): void {
    if (ret !== 0 || !(Number(response?.sBirthDay) > 0)) return;
    setUserBirthday(String(response!.sBirthDay));
    this.startReqServerConf();
  }

  // ---- the server's configuration

  startReqServerConf(): void {
    showWaiting(true);
    this.loginnode.active = false;
    this.registernode.active = false;
    if (!keepsButton()) this.setSdkLoginNodeActive(false);
    this.servercfstatus = ServerCfgStatus.SCfgStatus_1;
    void loadConfDb().then(() => {
      if (!this.isValid) return;
      setUserDb('receivenewconfig', false);
      this.reqConf();
    });
  }

  getModuleByStatus(status: number, modules: Record<number, string>): void {
    for (const module of stages[status] ?? []) modules[module] = isOwnAccount() ? '' : getModuleVersion(module);
  }

  /** Asks for the parts of the present stage, and again for as long as no answer comes. */
  readonly reqConf = (): void => {
    const mmoduleinfo: Record<number, string> = {};
    this.getModuleByStatus(this.servercfstatus, mmoduleinfo);
    this.scheduleOnce(this.onSilence, SILENCE_SECONDS);
    sendmessageEx(CMD_GET_MODULE_CONF, { mmoduleinfo }, ({ shcmd, shresultid }) => {
      if (shcmd === CMD_GET_MODULE_CONF) this.onConf(shresultid);
    });
  };
  private readonly onSilence = (): void => {
    this.checkAndShowProgress();
    this.reqConf();
  };

  private onConf(result: number): void {
    this.unschedule(this.onSilence);
    this.checkAndShowProgress();
    if (!this.loadbase) {
      this.loadbase = true;
      resmanager.loadBaseResouce(true);
    }
    if (result !== proto.RET_OK) return this.scheduleOnce(this.reqConf, RETRY_SECONDS);
    this.servercfstatus++;
    if (this.servercfstatus < ServerCfgStatus.SCfgStatus_ALL) this.reqConf();
    else this.enterNextScene();
  }

  checkAndShowProgress(): void {
    if (this.waitprogress) return;
    this.waitprogress = true;
    showConnecting(this, (node) => {
      this.progressnode = node;
    });
  }

  enterNextScene(): void {
    services.storage.set(CONSENT, '1');
    this.scheduleOnce(() => showScene('SelectZoneScene', null, true), 0.1);
  }

  // ---- repair

  private askRepair(): void {
    const [title, text, ok] = ['tipstitle', 'repaircontent', 'confirm'].map((key) => getTips(key));
    commpanelmanager.showOkCancelPanel(this, title, text, this, this.repair, ok);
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
