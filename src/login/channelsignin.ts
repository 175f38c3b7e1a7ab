/*
 * Signs the player in through the channel's own SDK and then has the game's server verify the
 * identity that the SDK returned. A sign-in starts from `open` or from a tap, and consent is
 * checked before either reaches the SDK. The SDK's answer arrives later as an event, whose log-in
 * data goes to the server, and success ends in `onVerified`. Failures and silence bring the
 * buttons back, so that the player can try again.
 */
import type { LoginInfo, LoginNotice } from '../channels/contract';
import { getTips } from '../data/configdata';
import { getPlatformChannelID } from '../data/datamanager';
import { evnconf } from '../data/evnconf';
import type { BusEvent } from '../data/notification';
import { SDK_PLATFORM } from '../data/platforms';
import { Component, type Label, type Node, repeat, scaleTo, sequence } from '../engine';
import { ask } from '../net/ask';
import { ParamWrapper_SORP } from '../proto';
import { sdkhelper } from '../shell/sdkhelper';
import type { Taps } from '../shell/taps';
import { showToast } from '../shell/toasts';
import type { consentline } from './consentline';
import { SILENCE_SECONDS } from './patience';
import { isOneOf, isOwnAccount, isVarnel, keepsButton } from './roads';

const { CMD_DO_PLATFORM_LOGIN } = ParamWrapper_SORP;
const { YYB_ANDROID } = SDK_PLATFORM;

/** The sign-in of the channel that the game came from: one button, or the choice between QQ and WeChat. */
export class channelsignin extends Component {
  sdkloginnode!: Node;
  yybloginnode!: Node;
  yybselecttitle!: Label;
  qqlogin!: Label;
  wxlogin!: Label;
  consent!: consentline;
  /** Called when the account has been verified. */
  onVerified?: () => void;
  /** The sign-in was started automatically, so a refusal isn't reported to the player. */
  private autologin = false;

  override onLoad(): void {
    this.yybselecttitle.text = getTips('yybselecttitle');
    this.qqlogin.text = getTips('qqlogin');
    this.wxlogin.text = getTips('wxlogin');
  }

  /** Who has just logged out signs in by hand, everybody else at once if he may. */
  open(afterLogout: boolean): void {
    // Returning here matters: consent is usually still given, and going on would sign the player
    // straight in again.
    if (afterLogout) {
      sdkhelper.jniSdkLogout();
      return this.setSdkLoginNodeActive(true);
    }
    // Without consent there must be a button, or nothing on the screen would lead on.
    this.setSdkLoginNodeActive(keepsButton() || !this.consent.given);
    // This comes after the buttons are set, because `doSdkLogin` hides them itself where they
    // mustn't stay.
    if (this.consent.given) this.doSdkLogin();
  }

  /**
   * `active` is only a wish: with an own account or on Varnel both nodes stay hidden. Otherwise at
   * most one of them shows, the choice for YYB_ANDROID and the single button elsewhere.
   */
  setSdkLoginNodeActive(active: boolean): void {
    const shown = active && !isOwnAccount() && !isVarnel();
    const choice = isOneOf(YYB_ANDROID);
    this.yybloginnode.active = shown && choice;
    const button = this.sdkloginnode;
    button.active = shown && !choice;
    // Stopped first, or each call would add another pulse to the one still running.
    button.stopAllActions();
    if (button.active) button.runAction(repeat(sequence(scaleTo(1, 1.1), scaleTo(1, 0.9))));
  }

  readonly taps: Taps = {
    sdkloginbtn: () => this.consent.require(() => this.doSdkLogin()),
    btnqq: () => this.loginByYYB('1'),
    btnwx: () => this.loginByYYB('2'),
  };

  doSdkLogin(): void {
    if (isOneOf(YYB_ANDROID)) {
      this.yybloginnode.active = false;
      this.autologin = true;
      return sdkhelper.jniSdkLogin('0');
    }
    this.sdkloginnode.stopAllActions();
    sdkhelper.jniSdkLogin();
    this.setSdkLoginNodeActive(keepsButton());
  }
  private loginByYYB(kind: string): void {
    // Unlike `sdkloginbtn`, this doesn't go on after the player agrees: the tap only opens the
    // question, and QQ or WeChat must be tapped again.
    if (this.consent.showPrivacyIfNeed()) return;
    sdkhelper.jniSdkLogin(kind);
    this.yybloginnode.active = false;
  }

  onSdkLoginNotify({ data }: BusEvent<LoginNotice | undefined>): void {
    if (!data) return;
    if (data.ret !== 0) return this.tellLoginFailed();
    if (!keepsButton()) this.setSdkLoginNodeActive(false);
    this.reqSdkLogin(data.logininfo);
  }
  /**
   * An arrow function in a field keeps `this` and stays the same object, which `unschedule` needs
   * to find the timer that `scheduleOnce` started.
   */
  readonly tellLoginFailed = (): void => {
    this.setSdkLoginNodeActive(true);
    if (!this.autologin) showToast(getTips('loginfailed'));
  };

  reqSdkLogin({ uid, accesstoken, token, sid }: LoginInfo): void {
    const identity = { suid: uid, saccesstoken: accesstoken, stokensecret: token, ssid: sid };
    const request = { ...identity, iplatformid: getPlatformChannelID() };
    // Started before the request, so that `onDone` can cancel it however early it comes. Running
    // out only brings the button back; it doesn't withdraw the request.
    this.scheduleOnce(this.tellLoginFailed, SILENCE_SECONDS);
    ask(CMD_DO_PLATFORM_LOGIN, request, () => this.onVerified?.(), {
      url: evnconf.platformurl,
      onFail: () => this.setSdkLoginNodeActive(true),
      onDone: (isAnswered) => {
        this.unschedule(this.tellLoginFailed);
        if (!isAnswered) this.setSdkLoginNodeActive(true);
      },
    });
  }
}
