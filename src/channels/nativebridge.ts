/*
 * Passes the game's requests on to the application shell: on Android by method name and JNI
 * signature, elsewhere by class and selector. `openNativeBridge` copies these methods onto
 * `sdkhelper`, so its callers reach the shell without a change; none of the methods uses `this`,
 * which lets them be copied. Logins and payments return nothing here, and their outcome comes back
 * through the globals that the import of `entrypoints` installs. Several calls depend on
 * `evnconf.platformid`, which has to be set before them.
 */
import { evnconf } from '../data/evnconf';
import { SDK_PLATFORM } from '../data/platforms';
import { services } from '../engine';
import { sdkhelper } from '../shell/sdkhelper';
import type { ChargeOrder, RoleReport } from './contract';
import { android, ios } from './nativeshell';
import { IOSPay } from './selfhelper';
import './entrypoints';
import './yayswanhelper';

const P = SDK_PLATFORM;

/**
 * A function and not a constant, so that the system is looked up at each call.
 */
const isAndroid = (): boolean => services.device.os === 'Android';

const TEXT = 'Ljava/lang/String;';
/**
 * JNI notation for one int, four strings and no result. The values passed with it must keep this
 * number and order: price, order, goods name, extra, callback address.
 */
const CHARGE = `(I${TEXT.repeat(4)})V`;

/**
 * On Android, role reports for a platform that isn't listed are dropped silently; `OPPO_ANDROID`
 * is one of those.
 */
const hearsOfRole: readonly number[] = [
  P.CHUANG_KU_ANDROID,
  P.CHUANG_KU_ANDROID_MAINLAND,
  P.XIAOMI_ANDROID,
  P.QIHOO_ANDROID,
  P.QUICK_ANDROID,
  P.QIANGUO_ANDROID,
  P.YAYAWAN_ANDROID,
];
/**
 * Decides about the milestone events too, not just about opening the store.
 */
const hasStore: readonly number[] = [P.CHUANG_KU_ANDROID, P.CHUANG_KU_ANDROID_MAINLAND];

/** The product of the iOS store that costs so much. */
const productOf = (price: number): string => `com.pelm.${price / 100}yuansp`;

/** Calls into the application shell; its answers come through the entry points. */
export const nativebridge = {
  jsInitFinished(): void {
    if (isAndroid()) android('jsInitFinished', '()V');
  },
  // `|| 0` catches an answer that is no number: undefined becomes NaN and then 0.
  jniGetPlatformInfo: (): number => (isAndroid() ? Number(android('getPlatformInfo', '()I')) || 0 : P.VARNEL_IOS),
  jniGetChannelId: (): number => (isAndroid() ? Number(android('getChannelId', '()I')) || 0 : 0),
  jniGetDevicesInfo: () =>
    (isAndroid() ? android('getDeviceInfo', `()${TEXT}`) : ios('AppController', 'getTotalMemory')) as string | number,

  jniSdkLogin(kind?: string): void {
    // The signature picks between two Java methods of the same name. Only undefined leads to the
    // one without a parameter; an empty text still goes to the other.
    if (!isAndroid()) ios('AppController', 'SDKLogin');
    else if (kind === undefined) android('sdkDoLogin', '()V');
    else android('sdkDoLogin', `(${TEXT})V`, kind);
  },
  jniSdkLogout(): void {
    if (isAndroid()) android('sdkLoginOut', '()V');
    else ios('AppController', 'SDKLogout');
  },
  jniSdkChangeAccount(): void {
    if (isAndroid()) android('sdkDoChangeAccount', '()V');
  },

  // Takes the first five of the order's seven values; `channelSku` and `skuId` are not used here.
  jniSdkCharge(...[price, orderId, goodsName, extra, callbackUrl]: ChargeOrder): void {
    // Needed on iOS, where the product is named by its price: 600 fen gives `com.pelm.6yuansp`.
    const product = productOf(price);
    if (isAndroid()) android('sdkCharge', CHARGE, price, orderId, goodsName, extra, callbackUrl);
    else if (evnconf.platformid !== P.YAYAWAN_IOS) IOSPay(product, price);
    else ios('AppController', 'SDKCharge:goodsId:goodsName:price:extInfo:', orderId, product, goodsName, price, extra);
  },
  jniSdkSubscribe(price: number, ...[orderId, goodsName, extra, callbackUrl, product]: readonly string[]): void {
    // Uses the same Java method as a single payment, so `product` is left out; the iOS selector
    // below takes it as its sixth value, and the price as a text.
    if (isAndroid()) return void android('sdkCharge', CHARGE, price, orderId, goodsName, extra, callbackUrl);
    const selector = 'sdkCharge:withOrder:withSkuName:withExtraInfo:withUrl:withProductID:';
    ios('RootViewController', selector, String(price), orderId, goodsName, extra, callbackUrl, product);
  },

  jniSdkDoCustomAction(kind: number, role: RoleReport): void {
    if (isAndroid()) {
      // Android gets the whole role as one JSON text, including fields that single channels add.
      if (hearsOfRole.includes(evnconf.platformid)) android('sdkCustomAction', `(I${TEXT})V`, kind, JSON.stringify(role));
      return;
    }
    if (evnconf.platformid !== P.YAYAWAN_IOS) return;
    const { roleId, roleName, roleLevel, zoneId, zoneName } = role;
    // One colon for each argument, as Objective-C selectors have it: five colons, five values.
    // `kind` isn't among them.
    const selector = 'SDKCustomAction:roleName:roleLevel:zoneId:zoneName:';
    ios('AppController', selector, String(roleId), roleName, Number(roleLevel), zoneId, zoneName);
  },
  jniSdkOpenStore(): void {
    if (isAndroid() && hasStore.includes(evnconf.platformid)) android('sdkToOLStore', '()V');
  },
  jniSdkPostUserDefinedEvent(event: string): void {
    if (isAndroid() && hasStore.includes(evnconf.platformid)) android('sdkPostUserDefinedEvent', `(${TEXT})V`, event);
  },
  jniSdkLimitNotifyEnd(code: number, message: string): void {
    if (isAndroid() && evnconf.platformid === P.YYB_ANDROID) android('sdkLimitNotifyEnd', `(I${TEXT})V`, code, message);
  },
} satisfies Partial<typeof sdkhelper> & Record<string, unknown>;

/** From now on the game speaks to the application shell in place of the page. */
export const openNativeBridge = (): void => void Object.assign(sdkhelper, nativebridge);

/** A shell may ask the game to call it back with this. */
Object.assign(globalThis, { jsSdkGetAgree: () => void android('sdkGetAgree', '()V') });
