import { evnconf } from '../data/evnconf';
import { SDK_PLATFORM } from '../data/platforms';
import { guard, reporter, track } from '../engine';
import { tellUnloaded } from '../shell/pageupdate';
import { sdkhelper } from '../shell/sdkhelper';
import { getUrlParms } from '../shell/webpage';
import {
  type ChannelAdapter,
  type ChargeOrder,
  paymentFailed,
  paymentStarted,
  type RoleReport,
  runtime,
  signedIn,
} from './contract';
import { findWebChannel } from './detection';
import './entrypoints';

const P = SDK_PLATFORM;

/** Each comes when its channel is there. */
const adapters: Readonly<Record<number, () => Promise<ChannelAdapter>>> = {
  [P.VIVO_WEB]: async () => (await import('./pagehelpers')).vivohelper,
  [P.OPPO_WEB]: async () => (await import('./adapters/oppohelper')).oppohelper,
  [P.QQ_WEB]: async () => (await import('./adapters/qqhelper')).qqhelper,
  [P.HUAWEI_WEB]: async () => (await import('./adapters/huaweihelper')).huaweihelper,
  [P.CRAZY_WEB]: async () => (await import('./pagehelpers')).crazyhelper,
  [P.XIAOMI_WEB]: async () => (await import('./adapters/mihelper')).mihelper,
  [P.MEIZU_WEB]: async () => (await import('./adapters/meizuhelper')).meizuhelper,
  [P.UC_WEB]: async () => (await import('./adapters/uchelper')).uchelper,
  [P.BILIBILI_WEB]: async () => (await import('./adapters/bilibilihelper')).bilibilihelper,
  [P.QUNHEI_WEB]: async () => (await import('./pagehelpers')).qunheihelper,
  [P.SDW_WEB]: async () => (await import('./pagehelpers')).sdwhelper,
  [P.M360_WEB]: async () => (await import('./pagehelpers')).m360helper,
  [P.SOGO_WEB]: async () => (await import('./adapters/sogohelper')).sogohelper,
  [P.KUAI_SHOU_WEB]: async () => (await import('./adapters/kuaishouhelper')).kuaishouhelper,
};
const wallet = async (): Promise<ChannelAdapter> => (await import('./adapters/varnelhelper')).varnelhelper;

function unreachable(error: unknown): void {
  reporter.error(`channel ${evnconf.platformid}:`, error);
  void tellUnloaded();
}
/** Calls one after the other, also while the adapter is still on its way. */
function withAdapter(load: () => Promise<ChannelAdapter>, use: (adapter: ChannelAdapter) => void): void {
  track(load()).then((adapter) => guard(`channel ${evnconf.platformid}`, () => use(adapter)), unreachable);
}

/** Channels whose page offers everything by itself. */
interface PageApi {
  roleLogin(...role: unknown[]): void;
  openPay(yuan: number, orderId: string, count: string, about: string): void;
  logout?(): void;
}
const pages: Readonly<Record<number, string>> = {
  [P.M4399_WEB]: 'H5API',
  [P.M3TANG_WEB]: 'M3TANGH5API',
  [P.LUDASHI_WEB]: 'LUDASHIH5',
};
const page = (): PageApi | undefined => runtime<PageApi>(pages[evnconf.platformid] ?? '');

/** With the player's identity in the page's address. */
const identities: Readonly<Record<number, () => { uid: string; sid?: string }>> = {
  [P.M4399_WEB]: () => ({ uid: getUrlParms('userId') ?? '' }),
  [P.M3TANG_WEB]: () => ({ uid: getUrlParms('userId') ?? '', sid: getUrlParms('sid') ?? '1' }),
  [P.LUDASHI_WEB]: () => ({ uid: getUrlParms('uid') ?? '' }),
};

interface Wechat {
  login(answers: { success(result: { code?: string; errMsg?: string }): void }): void;
}
interface Kuaishou {
  loadSubpackage(request: { name: string; success(): void; fail(reason: unknown): void }): {
    onProgressUpdate?(listener: (progress: unknown) => void): void;
  };
}

const readsQuery: readonly number[] = [P.CRAZY_WEB, P.QUNHEI_WEB, P.M360_WEB, P.SDW_WEB, P.SOGO_WEB];
const nothingToDo = (what: string): void => console.info(`${what} unknown[or nothing todo] platformid`, evnconf.platformid);

/** The web channel inside which the game runs: its adapter, or what its page offers. */
export const websdkhelper = {
  /** Finds the channel, and lets its adapter prepare itself. */
  webGetPlatformInfo(): number {
    const platform = findWebChannel();
    const load = adapters[platform];
    if (load) withAdapter(load, (adapter) => adapter.doInit?.());
    return platform;
  },

  webGetChannelId: (): number => 0,
  /** The query of the page's address, in which some channels put who the player is. */
  webGetDevicesInfo: (): string => globalThis.location?.search ?? '',

  webSdkLogin(): void {
    const { platformid } = evnconf;
    const identity = identities[platformid];
    if (identity) return signedIn({ accesstoken: this.webGetDevicesInfo(), ...identity() });
    if (platformid === P.WX_WEB) return this.signInAtWechat();
    if (platformid === P.VARNEL_WEB) return withAdapter(wallet, (adapter) => adapter.doLogin());
    const load = adapters[platformid];
    if (!load) return nothingToDo('webSdkLogin');
    const query = readsQuery.includes(platformid) ? [this.webGetDevicesInfo()] : [];
    withAdapter(load, (adapter) => adapter.doLogin(...query));
  },
  signInAtWechat(): void {
    runtime<Wechat>('wx')?.login({
      success: ({ code, errMsg }) => (code ? signedIn({ accesstoken: code }) : reporter.error(`登录失败！${errMsg}`)),
    });
  },

  webSdkDoCustomAction(kind: number, role: RoleReport): void {
    const { platformid } = evnconf;
    if (platformid === P.M4399_WEB) {
      if (kind !== 0) return;
      const { zoneId, roleId, isNew, roleName, roleLevel, isVip } = role;
      const values = [zoneId || 0, roleId || 0, isNew || 0, roleName || '', roleLevel || 1, isVip || 0];
      console.info('webSdkDoCustomAction roleLogin', ...values);
      return page()?.roleLogin(...values);
    }
    if (pages[platformid]) return page()?.roleLogin(role);
    const load = adapters[platformid];
    if (!load) return nothingToDo('webSdkDoCustomAction');
    withAdapter(load, (adapter) =>
      adapter.doCustomAction ? adapter.doCustomAction(kind, role) : nothingToDo('webSdkDoCustomAction'),
    );
  },

  /** The player has come to the city; one channel waits for it. */
  notifyFocusPlatform(): void {
    track(import('./pagehelpers')).then(({ crazyhelper }) => crazyhelper.notifyFocusPlatform(), unreachable);
  },

  webSdkLogout(): void {
    if (evnconf.platformid === P.M4399_WEB) page()?.logout?.();
    else nothingToDo('webSdkLogout');
  },

  webSdkCharge(...order: ChargeOrder): void {
    const { platformid } = evnconf;
    if (pages[platformid]) return this.payAtPage(order);
    if (platformid === P.WX_WEB) return;
    withAdapter(adapters[platformid] ?? wallet, (adapter) => (adapter.preOrder ?? adapter.doCharge)!.apply(adapter, order));
    if (!adapters[platformid]) nothingToDo('webSdkCharge');
  },
  payAtPage([price, orderId, goodsName, extra]: ChargeOrder): void {
    const api = page();
    if (!api) return paymentFailed();
    api.openPay(Math.floor(price / 100), orderId, '1', evnconf.platformid === P.M4399_WEB ? extra : goodsName);
    paymentStarted(orderId);
  },

  /** One channel keeps part of the game in a package of its own. */
  loadSubpackages(): void {
    if (evnconf.platformid !== P.KUAI_SHOU_WEB) return;
    const loading = runtime<Kuaishou>('ks')?.loadSubpackage({
      name: 'scene',
      success: () => console.info('loadSubpackage scene ok'),
      fail: (reason) => reporter.error('loadSubpackage scene:', reason),
    });
    loading?.onProgressUpdate?.((progress) => console.info('loadSubpackage scene', progress));
  },
};

/** From now on the game speaks to the page's channel, if there is one. */
export function openWebChannel(): void {
  const platform = websdkhelper.webGetPlatformInfo();
  if (!platform) return;
  const functions: Partial<typeof sdkhelper> = {
    jniGetPlatformInfo: () => platform,
    jniGetChannelId: () => websdkhelper.webGetChannelId(),
    jniSdkLogin: () => websdkhelper.webSdkLogin(),
    jniSdkLogout: () => websdkhelper.webSdkLogout(),
    jniSdkDoCustomAction: (kind, role) => websdkhelper.webSdkDoCustomAction(kind, role),
    notifyFocusPlatform: () => websdkhelper.notifyFocusPlatform(),
  };
  Object.assign(sdkhelper, functions);
}
