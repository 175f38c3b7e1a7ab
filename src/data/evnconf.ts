import { services } from '../engine';

type Setting = 'VITE_MAIN_HOST' | 'VITE_SECOND_HOST' | 'VITE_FIXED_HOST' | 'VITE_DEV_HOST' | 'VITE_ACCOUNT_HOST';

/** A page that came by https may ask by nothing else. */
export const reachable = (address: string): string =>
  globalThis.location?.protocol === 'https:' ? address.replace(/^http:/, 'https:') : address;

/** Hosts are settings of the build; without one the game talks to the gateway that served the page. */
export function hostOf(setting: Setting, scheme = 'http'): string {
  const name = import.meta.env[setting] as string | undefined;
  if (name) return reachable(`${scheme}://${name}`);
  return `${globalThis.location?.origin ?? 'http://127.0.0.1'}/gateway`;
}

/** Where the client talks to, and who it is. The shell completes it before the first request. */
export const evnconf = {
  /** Name of the build; it selects the addresses and the edition. */
  env: (import.meta.env.VITE_ENVIRONMENT as string | undefined) || 'android_ok',
  version: 1349,
  versionname: 'v1.0.349',
  platformid: 0,
  /** 0 to 99. */
  channelid: 0,
  platformchannelid: 0,
  platformname: 'self',
  gameurl: '',
  platformurl: '',
  serveriniturl: `${hostOf('VITE_SECOND_HOST')}/sorpplatform/clientInit`,
  deviceinfo: undefined as string | number | undefined,
};

/** The folder of everything that the client writes. */
export const getStoragePath = (): string => (services.device.native ? `${services.files.root}sorp` : '/sorp');
