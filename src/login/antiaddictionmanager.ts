import { getTips } from '../data/configdata';
import { getPlatformToken } from '../data/datamanager';
import { reporter } from '../engine';
import type { PanelOwner } from '../shell/panelbase';
import { type Prefab, resmanager } from '../shell/resmanager';
import { sdkhelper } from '../shell/sdkhelper';
import { showToast } from '../shell/toasts';
import { accountErrors } from './accounterrors';
import type { antiaddictionview } from './antiaddictionview';
import { mustWaitForEvening } from './minors';
import { networkhelper } from './networkhelper';

/** Number of the game at the account platform. */
export const APP_ID: string = import.meta.env?.VITE_ACCOUNT_APP_ID ?? '';
const PLAY_TIME_OVER = 39;

/** How the certification ended: `ret` 0 with the account server's reply, or 1 when the player left. */
export interface Certification {
  readonly ret: number;
  readonly response?: { readonly sBirthDay?: string | number };
}
type Reply = Record<string, unknown>;

/** Real names and the play time of minors, for accounts of the platform's own. */
export const antiaddictionmanager = {
  REQUEST_URL: '',
  /** Play time is reported for this player. */
  isEnableChannel: false,
  /** The server has the rules for minors switched on. */
  iIndulgeSwitch: false,
  iCertifiSwitchIsOpen: false,
  platformUserName: '',
  prefabs: new Map<string, Prefab>(),
  view: null as antiaddictionview | null,

  setRequestUrl(url: string): void {
    this.REQUEST_URL = url;
  },
  getRequestUrl(): string {
    return this.REQUEST_URL;
  },
  setIsEnableChannel(enable: boolean): void {
    this.isEnableChannel = enable;
  },
  getIsEnableChannel(): boolean {
    return this.isEnableChannel;
  },
  setIndulgeSwitch(on: boolean): void {
    this.iIndulgeSwitch = on;
  },
  getIndulgeSwitch(): boolean {
    return this.iIndulgeSwitch;
  },
  setCertifiSwitchIsOpen(on: boolean): void {
    this.iCertifiSwitchIsOpen = on;
  },
  getCertifiSwitchIsOpen(): boolean {
    return this.iCertifiSwitchIsOpen;
  },
  setPlatformUserName(name: string): void {
    this.platformUserName = name;
  },
  getPlatformUserName(): string {
    return this.platformUserName;
  },

  getErrorStr: (code: number): string | undefined => accountErrors[code],

  /** The prefab, or null while it loads; `onLoaded` tells when asking again helps. */
  loadPrefab(path: string, onLoaded?: () => void): Prefab | null {
    const known = this.prefabs.get(path);
    if (known) return known;
    resmanager.loadPrefabAsyn(path, (prefab) => {
      this.prefabs.set(path, prefab);
      onLoaded?.();
    });
    return null;
  },

  showAntiaddictionPanel(owner: PanelOwner, done: (result: Certification) => void, userName: string): void {
    if (!this.view?.isValid) {
      const again = () => this.showAntiaddictionPanel(owner, done, userName);
      const prefab = this.loadPrefab('antiaddiction/antiaddictionview', again);
      if (!prefab) return;
      this.view = prefab().getComponent<antiaddictionview>('antiaddictionview');
    }
    this.view?.show(owner, done, userName);
  },

  /** Sends one request; false without an address to send it to. */
  sendMsg(body: string, onReply?: (reply: Reply) => void, onError?: (reason: string) => void): boolean {
    if (!this.REQUEST_URL) {
      reporter.error('the account server has no address');
      return false;
    }
    networkhelper.sendRequest(this.REQUEST_URL, body, onReply, (reason) => {
      // A lost connection is no answer, and none is shown.
      if (reason !== 'no connection') onError?.(reason);
    });
    return true;
  },

  /** Reports a minute of play; `onLimit` gets the message for a player whose time is over. */
  doUpdateOnlineStatus(onLimit: (text: string) => void): void {
    const report = { cmd: 'CMD_REPORT_TIME', iAppId: APP_ID, uid: this.platformUserName, token: getPlatformToken() };
    const read = ({ iTotalTime, ret }: Reply) => {
      if (!Number(iTotalTime) && Number(ret) === PLAY_TIME_OVER) onLimit(accountErrors[PLAY_TIME_OVER]);
    };
    this.sendMsg(JSON.stringify(report), read, () => showToast(getTips('networkerror')));
  },

  checkUserOutOfLegalLoginTime: mustWaitForEvening,
};

// The clock of the whole run reports through the channel's bridge.
Object.assign(sdkhelper, {
  getIsEnableChannel: () => antiaddictionmanager.getIsEnableChannel(),
  getIndulgeSwitch: () => antiaddictionmanager.getIndulgeSwitch(),
  doUpdateOnlineStatus: (onLimit: (text: string) => void) => antiaddictionmanager.doUpdateOnlineStatus(onLimit),
});
