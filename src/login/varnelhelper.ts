import { getTips } from '../data/configdata';
import {
  getServerErrorCodeMsg,
  setPlatformNick,
  setPlatformToken,
  setPlatformUserName,
  setUserBirthday,
} from '../data/datamanager';
import { userEvent } from '../data/userevent';
import { postEvent, showErrorToast, showToast } from '../shell/commonutils';
import { accountErrors } from './accounterrors';
import { APP_ID, antiaddictionmanager } from './antiaddictionmanager';
import type { LoginNotice } from './channelbridge';
import { networkhelper } from './networkhelper';
import { awaitAnswer } from './patience';

/** Address of the account server, and the name under which it knows this build. */
const HOST: string = import.meta.env?.VITE_ACCOUNT_HOST ?? '';
const PACKAGE: string = import.meta.env?.VITE_PACKAGE_NAME ?? '';
const accountServer = () => `${HOST ? `https://${HOST}` : (globalThis.location?.origin ?? '')}/gxsdkgate/UserServer`;
const UNKNOWN_ERROR = -2;

interface SignedIn {
  readonly openid?: string;
  readonly token?: string;
  readonly username?: string;
  readonly birthday?: string;
}

const notice = (accesstoken = ''): LoginNotice => ({ ret: 0, logininfo: { uid: '', accesstoken, token: '', sid: '' } });

/** Accounts of the platform's own: name and password go to its account server, which vouches for the player. */
export const varnelhelper = {
  /** Introduces the game to the account server; `websdkinitnotify` tells that it may be asked. */
  doInitWebSdk(): void {
    antiaddictionmanager.setRequestUrl(accountServer());
    this.ask({ cmd: 'CMD_INIT_SDK', iAppId: APP_ID, sPackName: PACKAGE }, ({ iCertifiSwitch, iIndulgeSwitch }) => {
      antiaddictionmanager.setCertifiSwitchIsOpen(Boolean(Number(iCertifiSwitch)));
      antiaddictionmanager.setIndulgeSwitch(Boolean(Number(iIndulgeSwitch)));
      postEvent(userEvent.websdkinitnotify, notice());
    });
  },

  /** Signs in, or registers when the password is given twice; `loginnotify` tells of success. */
  doLogin(name: string, password: string, repeated?: string): void {
    // A new account is asked for the player's real name next, without ever having been introduced.
    antiaddictionmanager.setRequestUrl(accountServer());
    const account = { iAppId: APP_ID, uid: name, pwd: password };
    const request = repeated
      ? { cmd: 'CMD_DO_REGISTRY', pwdconfirm: repeated, iAccountType: 1, ...account }
      : { cmd: 'CMD_DO_LOGIN', iRoleIndex: 0, ...account };
    this.ask(request, ({ loginData, ret }) => {
      const { openid = '', token = '', username = '', birthday = '' } = (loginData ?? {}) as SignedIn;
      if (!token) return this.showErrorMsg(Number(ret));
      setPlatformNick(openid);
      setPlatformToken(token);
      setPlatformUserName(username);
      setUserBirthday(birthday);
      postEvent(userEvent.loginnotify, notice(token));
    });
  },

  ask(request: object, onReply: (reply: Record<string, unknown>) => void): void {
    const answered = awaitAnswer();
    const read = (reply: Record<string, unknown>) => {
      answered();
      onReply(reply);
    };
    const fail = () => {
      answered();
      showToast(getTips('networkerror'));
    };
    networkhelper.sendRequest(accountServer(), JSON.stringify(request), read, fail);
  },

  showErrorMsg(code: number): void {
    showErrorToast(accountErrors[code] ?? getServerErrorCodeMsg(UNKNOWN_ERROR));
  },
};
