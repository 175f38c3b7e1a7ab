import { getSkuCF } from '../configdata';
import { evnconf } from '../evnconf';
import { CENT_PLATFORMS, SDK_PLATFORM } from '../platforms';
import { getUin, getZoneID } from './identity';
import { sessionState } from './session';

export { getSkuCF };

// The build

export const getPlatformID = (): number => evnconf.platformid;
export const getPlatformChannelID = (): number => 100 * evnconf.platformid + evnconf.channelid;
export const getClientVersion = (): number => evnconf.version;
/** A build is delivered whole: there is no patch over it. */
export const getPatchVersion = (): number => 0;

/** The channel counts in hundredths of a dollar, not in whole yuan. */
export const isSdkUnitPriceFen = (): boolean => CENT_PLATFORMS.includes(evnconf.platformid);

export const isTestAndroidPlatform = (): boolean => evnconf.env === 'android_check';

// The channel's account

const account = { nick: '', token: '', userName: '', birthday: '' };

/** The account's open id. */
export const getPlatformNick = (): string => account.nick;
export function setPlatformNick(nick: string): void {
  account.nick = nick;
}

export const getPlatformToken = (): string => account.token;
export function setPlatformToken(token: string): void {
  account.token = token;
}

export const getPlatformUserName = (): string => account.userName;
export function setPlatformUserName(userName: string): void {
  account.userName = userName;
}

/** '' while unknown. */
export const getUserBirthday = (): string => account.birthday;
export function setUserBirthday(birthday: string): void {
  account.birthday = birthday;
}

// Payments

const orderInfo = sessionState(() => ({ orderid: '', url: '', skuid: 0 as number | string }));

/** The order about to be paid: always the same object, which the order's reply fills. */
export const getOrderInfo = () => orderInfo;

const {
  CHUANG_KU_ANDROID,
  CHUANG_KU_ANDROID_MAINLAND,
  CHUANG_KU_IOS,
  CHUANG_KU_ANDROID_MAINLAND_IOS,
  HUAWEI_WEB,
  M360_WEB,
  QUNHEI_WEB,
  SOGO_WEB,
  VARNEL_ANDROID,
} = SDK_PLATFORM;

/** What the channel hands back with its notice of payment, each in its own form. */
export function getSdkExtraInfo(channelSkuId: number | string, skuId: number | string, orderId: string): string {
  const [zone, uin, channel] = [getZoneID(), getUin(), getPlatformChannelID()];
  switch (getPlatformID()) {
    case CHUANG_KU_ANDROID:
    case CHUANG_KU_ANDROID_MAINLAND:
    case CHUANG_KU_IOS:
    case CHUANG_KU_ANDROID_MAINLAND_IOS:
      return [zone, uin, channelSkuId, channel].join('|');
    case VARNEL_ANDROID:
      return `zoneid=${zone}&uin=${uin}&platformChannel=${channel}`;
    case HUAWEI_WEB:
      return [zone, uin, skuId, channel].join('_');
    case QUNHEI_WEB:
    case M360_WEB:
    case SOGO_WEB:
      return [zone, uin, skuId, channel, orderId].join('|');
    default:
      return [zone, uin, skuId, channel].join('|');
  }
}
