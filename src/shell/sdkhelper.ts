import { services } from '../engine';

/** A role report for the channel's software. */
export type RoleReport = Record<string, string | number>;

/**
 * The software of the channel through which the player got the game. In a browser there is none: who the client is comes
 * from the page's address, and reports go nowhere. A channel replaces the functions that it offers.
 */
export const sdkhelper = {
  jniGetPlatformInfo: (): number => Number(pageValue('platform')) || 0,
  jniGetChannelId: (): number => Number(pageValue('channel')) || 0,
  jniGetDevicesInfo: (): string | number => services.device.model,
  /** The scripts are running. */
  jsInitFinished(): void {},
  jsInitSDK(_checkEnv: string): void {},

  /** Starts a payment; `refreshChargeInfo` hears how it ended. */
  jniSdkCharge(
    _price: number,
    _orderId: string,
    _itemName: string,
    _extra: string,
    _callbackUrl: string,
    _channelItem: number | string,
    _skuId: number | string,
  ): void {},
  jniSdkDoCustomAction(_kind: number, _report: RoleReport): void {},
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

const pageValue = (name: string): string | null => new URLSearchParams(globalThis.location?.search ?? '').get(name);
