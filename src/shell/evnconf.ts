import { services } from '../engine';
import { sdkhelper } from './sdkhelper';

interface Addresses {
  readonly gameurl: string;
  readonly platformurl: string;
  readonly serveriniturl?: string;
}

type Setting = 'VITE_MAIN_HOST' | 'VITE_SECOND_HOST' | 'VITE_FIXED_HOST' | 'VITE_DEV_HOST';

/** Hosts are settings of the build; without one the game talks to the gateway that served the page. */
function host(setting: Setting, scheme = 'http'): string {
  const name = import.meta.env[setting] as string | undefined;
  if (name) return `${scheme}://${name}`;
  return `${globalThis.location?.origin ?? 'http://127.0.0.1'}/gateway`;
}

const DEFAULT_INIT = '/sorpplatform/clientInit';

/** Addresses of one host: the game's path, the platform's, and where the client asks for both. */
const served = (address: string, game: string, platform: string, init = true): Addresses => ({
  gameurl: `${address}/${game}/GateServer`,
  platformurl: `${address}/${platform}/GateServer`,
  ...(init && { serveriniturl: `${address}/${platform}/clientInit` }),
});

const environments: Record<string, () => Addresses> = {
  _dev: () => ({ gameurl: `${host('VITE_DEV_HOST')}/sorp/GateServer`, platformurl: '' }),
  android_ok: () => served(host('VITE_MAIN_HOST', 'https'), 'sorp', 'sorpplatform'),
  android_tivu: () => served(host('VITE_MAIN_HOST', 'https'), 'tivu', 'tivuplatform'),
  android_ck_cn: () => served(host('VITE_FIXED_HOST'), 'sorp', 'sorpplatform'),
  android_ck_hk: () => served(host('VITE_SECOND_HOST'), 'sorp', 'sorpplatform', false),
  ios_ok: () => served(host('VITE_MAIN_HOST', 'https'), 'gxsdkIosgate', 'sorpplatform'),
  android_check: () => served(host('VITE_MAIN_HOST'), 'sorpcheck', 'sorpplatformcheck', false),
  android_nalo: () => served(host('VITE_MAIN_HOST'), 'nalo', 'naloplatform'),
};

/** Where the client talks to, and who it is. */
export const evnconf = {
  /** Name of the build; it selects the addresses. */
  env: 'android_ok',
  version: 1349,
  versionname: 'v1.0.349',
  platformid: 0,
  /** 0 to 99. */
  channelid: 0,
  platformchannelid: 0,
  platformname: 'self',
  gameurl: '',
  platformurl: '',
  serveriniturl: host('VITE_SECOND_HOST') + DEFAULT_INIT,
  deviceinfo: undefined as string | number | undefined,
};

/** Completes the table; called once, before the first request. */
export function initEvnConf(): void {
  Object.assign(evnconf, environments[evnconf.env]?.());
  evnconf.platformid = sdkhelper.jniGetPlatformInfo();
  evnconf.channelid = sdkhelper.jniGetChannelId();
  evnconf.deviceinfo = sdkhelper.jniGetDevicesInfo();
  sdkhelper.jsInitFinished();
  if (!(evnconf.channelid >= 0 && evnconf.channelid <= 99)) {
    console.warn('[error] channelid must between [0-99] reset to default[0]', evnconf.channelid);
    evnconf.channelid = 0;
  }
  evnconf.platformchannelid = 100 * evnconf.platformid + evnconf.channelid;
  const { env, version, versionname, platformid, channelid, platformchannelid, deviceinfo } = evnconf;
  console.info('evnconf', { env, version, versionname, platformid, channelid, platformchannelid, deviceinfo });
}

/** The folder of everything that the client writes. */
export const getStoragePath = (): string => (services.device.native ? `${services.files.root}sorp` : '/sorp');
