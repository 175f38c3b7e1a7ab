import type { ChargeOrder, RoleReport } from '../channels/contract';
import { reporter, services, track } from '../engine';
import { tellUnloaded } from './pageupdate';

/**
 * The software of the channel through which the player got the game; `src/channels` puts a channel's functions in place of
 * these. Who comes without one has nobody to report to, and pays with the wallet of the maker's own platform.
 */
export const sdkhelper = {
  jniGetPlatformInfo: (): number => 0,
  jniGetChannelId: (): number => 0,
  jniGetDevicesInfo: (): string | number => services.device.model,
  /** The scripts are running. */
  jsInitFinished(): void {},
  jsInitSDK(_checkEnv: string): void {},

  /** Kinds of the channel that has two roads: "0" the last one again, "1" QQ, "2" WeChat. `loginnotify` brings the answer. */
  jniSdkLogin(_kind?: string): void {},
  jniSdkLogout(): void {},

  /** Starts a payment; `refreshChargeInfo` hears how it ended. */
  jniSdkCharge(...order: ChargeOrder): void {
    track(import('../channels/websdkhelper')).then(
      ({ websdkhelper }) => websdkhelper.webSdkCharge(...order),
      (error) => {
        reporter.error('no way to pay:', error);
        void tellUnloaded();
      },
    );
  },
  jniSdkDoCustomAction(_kind: number, _role: RoleReport): void {},
  jniSdkPostUserDefinedEvent(_event: string): void {},
  jniSdkOpenStore(): void {},
  /** The player has come to the city for the first time in this run. */
  notifyFocusPlatform(): void {},
  /** The player has read the notice about his play time. */
  jniSdkLimitNotifyEnd(_code: number, _message: string): void {},

  // Play time of minors, where the channel asks for it
  getIsEnableChannel: (): boolean => false,
  getIndulgeSwitch: (): boolean => false,
  /** Reports the minutes played; `onLimit` gets the message for a player whose time is over. */
  doUpdateOnlineStatus(_onLimit: (text: string) => void): void {},
};
