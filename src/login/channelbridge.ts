import { sdkhelper } from '../shell/sdkhelper';

/** The log-in of the channel through which the player got the game; the answer comes as the event `loginnotify`. */
export const channelbridge = Object.assign(sdkhelper, {
  /** Kinds of the channel that has two roads: "0" the last one again, "1" QQ, "2" WeChat. */
  jniSdkLogin(_kind?: string): void {},
  jniSdkLogout(): void {},
});

/** What a channel knows of somebody who has signed in; fields that it has no use for are empty. */
export interface LoginInfo {
  readonly uid: string;
  readonly accesstoken: string;
  readonly token: string;
  readonly sid: string;
}
export interface LoginNotice {
  /** 0 for success. */
  readonly ret: number;
  readonly logininfo: LoginInfo;
}
