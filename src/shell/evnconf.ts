/*
 * Completes the shared `evnconf` object at start-up. The environment name picks a set of
 * addresses, the sdk helper supplies platform, channel and device, and the last step joins
 * platform and channel into one number. Later readers of `evnconf` see the result, since the
 * object is changed in place.
 */
import { evnconf, hostOf } from '../data/evnconf';
import { sdkhelper } from './sdkhelper';

interface Addresses {
  readonly gameurl: string;
  readonly platformurl: string;
  readonly serveriniturl?: string;
}

/** Addresses of one host: the game's path, the platform's, and where the client asks for both. */
const served = (address: string, game: string, platform: string, init = true): Addresses => ({
  gameurl: `${address}/${game}/GateServer`,
  platformurl: `${address}/${platform}/GateServer`,
  ...(init && { serveriniturl: `${address}/${platform}/clientInit` }),
});

/**
 * Entries are functions, so `hostOf` is asked just for the environment in use.
 */
const environments: Record<string, () => Addresses> = {
  _dev: () => ({ gameurl: `${hostOf('VITE_DEV_HOST')}/sorp/GateServer`, platformurl: '' }),
  android_ok: () => served(hostOf('VITE_MAIN_HOST', 'https'), 'sorp', 'sorpplatform'),
  android_tivu: () => served(hostOf('VITE_MAIN_HOST', 'https'), 'tivu', 'tivuplatform'),
  android_ck_cn: () => served(hostOf('VITE_FIXED_HOST'), 'sorp', 'sorpplatform'),
  // The false leaves `serveriniturl` out altogether, so a value already in `evnconf` survives the
  // assignment.
  android_ck_hk: () => served(hostOf('VITE_SECOND_HOST'), 'sorp', 'sorpplatform', false),
  ios_ok: () => served(hostOf('VITE_MAIN_HOST', 'https'), 'gxsdkIosgate', 'sorpplatform'),
  android_check: () => served(hostOf('VITE_MAIN_HOST'), 'sorpcheck', 'sorpplatformcheck', false),
  android_nalo: () => served(hostOf('VITE_MAIN_HOST'), 'nalo', 'naloplatform'),
};

/** Asks the channel's software who the client is, and chooses the addresses; called once, before the first request. */
export function initEvnConf(): void {
  // An unknown environment yields undefined, which `Object.assign` skips: the addresses stay as
  // they were.
  Object.assign(evnconf, environments[evnconf.env]?.());
  evnconf.platformid = sdkhelper.jniGetPlatformInfo();
  evnconf.channelid = sdkhelper.jniGetChannelId();
  evnconf.deviceinfo = sdkhelper.jniGetDevicesInfo();
  sdkhelper.jsInitFinished();
  // Written as a negated range so that NaN or undefined is reset to 0 too.
  if (!(evnconf.channelid >= 0 && evnconf.channelid <= 99)) {
    console.warn('[error] channelid must between [0-99] reset to default[0]', evnconf.channelid);
    evnconf.channelid = 0;
  }
  // Channels stay below 100 so that two pairs cannot collide: platform 3 with channel 7 gives 307.
  evnconf.platformchannelid = 100 * evnconf.platformid + evnconf.channelid;
  const { env, version, versionname, platformid, channelid, platformchannelid, deviceinfo } = evnconf;
  console.info('evnconf', { env, version, versionname, platformid, channelid, platformchannelid, deviceinfo });
}
