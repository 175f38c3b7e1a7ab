/*
 * Signs in with what the page's address holds, reports what happens to the role, and pays through
 * an object made from the channel's script. The script loads in the background; until it has run,
 * reports wait in a list, whereas a payment fails at once. The uid from the address is stored as
 * the platform token, which later reports and payments carry.
 */
import { getNick, getPlatformToken, getZoneID, getZoneName, setPlatformToken } from '../../data/datamanager';
import { reporter } from '../../engine';
import { getUrlParms, loadScript } from '../../shell/webpage';
import { type ChannelAdapter, paymentFailed, paymentStarted, runtime, setting, signedIn } from '../contract';

interface SogouSdk {
  _log(record: object): void;
  pay(order: object): void;
}
let is_inited = false;
/** There once the channel's script has run. */
let sg_sdk: SogouSdk | null = null;
/** What has happened to the role until then. */
const unheard: object[] = [];

const gid = () => Number(setting('VITE_SOGOU_GAME_ID'));

const acts: Record<number, (level: number) => string> = {
  0: () => 'login',
  1: (level) => `lvup:${level}`,
  2: () => 'completeguide',
  3: () => 'create',
};

/** Games on Sogou's pages. */
export const sogohelper: ChannelAdapter = {
  doInit() {
    if (is_inited) return;
    is_inited = true;
    const start = () => {
      const Sdk = runtime<new () => SogouSdk>('SGGAMESDK');
      if (!Sdk) return reporter.error('the sogou script has no SGGAMESDK');
      sg_sdk = new Sdk();
      // `splice(0)` empties the list as it hands the records over, oldest first, so none is sent
      // twice.
      for (const record of unheard.splice(0)) sg_sdk._log(record);
    };
    // The channel renews its script as it likes; a build may still hold it to one version.
    loadScript(setting('VITE_SOGOU_SDK_URL'), start, undefined, setting('VITE_SOGOU_SDK_DIGEST'));
  },

  doLogin(query = '') {
    const uid = getUrlParms('uid') ?? '';
    signedIn({ uid, accesstoken: query });
    setPlatformToken(uid);
  },

  doCustomAction(kind, { zoneId, zoneName, roleName, roleLevel }) {
    // Kind 1 at level 20 gives `lvup:20`. A kind that isn't in the table, such as 9, gives
    // `datatype:9`.
    const act = acts[kind]?.(roleLevel) ?? `datatype:${kind}`;
    const record = { gid: gid(), sid: zoneId, uid: getPlatformToken(), role: roleName, sname: zoneName, act };
    if (sg_sdk) sg_sdk._log(record);
    else unheard.push(record);
  },

  doCharge(price, orderId, goodsName, extra) {
    if (!sg_sdk) {
      reporter.error('the sogou script is not there');
      return paymentFailed();
    }
    const sid = getZoneID();
    // The coins are a tenth of the price, rounded down: 600 gives 60, and so does 605.
    sg_sdk.pay({
      gid: gid(),
      sid,
      money: price,
      product_name: goodsName,
      coin: Math.floor(price / 10),
      uid: getPlatformToken(),
      role: getNick(),
      sname: getZoneName(sid),
      extra: encodeURIComponent(extra),
    });
    paymentStarted(orderId);
  },
};
