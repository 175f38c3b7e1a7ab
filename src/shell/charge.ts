import { getChannelSkuid, getSkuCF, getTips } from '../data/configdata';
import * as datamanager from '../data/datamanager';
import { evnconf } from '../data/evnconf';
import { WAKE_GUIDE_KEY } from '../data/guidekeys';
import { postEvent } from '../data/notification';
import { CK_SDK_USER_EVENT, SDK_PLATFORM } from '../data/platforms';
import { userEvent } from '../data/userevent';
import { ask } from '../net/ask';
import { ITEMID_SHELL_MONEY, ParamWrapper_SORP } from '../proto';
import { getSceneSkipIsOpen, isChargeOpen } from './gates';
import { sdkhelper } from './sdkhelper';
import { showErrorToast } from './toasts';
import { hideWaiting } from './waiting';

/** Buying for money through the channel, and what the channel is told about the player. */

const { CMD_REFRESH_CHARGE_INFO, CMD_REQUEST_ORDER_ID, CMD_SKU_FREE } = ParamWrapper_SORP;
const DIVINATION = 32;

export const doFreeCharge = (skuId: number): void =>
  ask(CMD_SKU_FREE, { iskuid: skuId }, () => postEvent(userEvent.chargenotify));

/** Buys an item of the store: an order from the server, then the channel's payment. */
export function doCharge(skuId: number): void {
  if (!isChargeOpen()) return showErrorToast(getTips('temporarynotopen'));
  const sku = getSkuCF(skuId);
  if (!sku) return;
  if (sku.ipaymoney === 0) return doFreeCharge(skuId);
  ask(CMD_REQUEST_ORDER_ID, { iskuid: skuId, channel: String(datamanager.getPlatformChannelID()) }, () => {
    const info = datamanager.getOrderInfo();
    info.skuid = skuId;
    const price = datamanager.isTestAndroidPlatform() ? Math.ceil(sku.ipaymoney) : sku.ipaymoney;
    const item = getChannelSkuid(skuId) ?? 0;
    const extra = datamanager.getSdkExtraInfo(item, skuId, info.orderid);
    // The money has arrived once this has grown.
    datamanager.mirror.vipShellMoney = vipMoney();
    sdkhelper.jniSdkCharge(price, info.orderid, sku.sskuname, extra, info.url, item, skuId);
    const guided = datamanager.getGuideValue(WAKE_GUIDE_KEY.GUIDE_FIRST_DIVINATION);
    if (!guided && getSceneSkipIsOpen(DIVINATION)) postEvent(userEvent.refreshDivinationEnter);
  });
}

const vipMoney = () => datamanager.getProfileDb()?.stvipdb?.ishellmoney ?? 0;

/** After a payment: 0 paid, 1 called off, anything else failed. Asked again until the money has arrived. */
export function refreshChargeInfo(result: number, onDone?: () => void): void {
  if (result !== 0) {
    showErrorToast(getTips(result === 1 ? 'paycancel' : 'payfail'));
    return hideWaiting();
  }
  const { skuid } = datamanager.getOrderInfo();
  if (!skuid) return;
  ask(CMD_REFRESH_CHARGE_INFO, { iskuid: Number(skuid) }, () => {
    const { orderid } = datamanager.getOrderInfo();
    if (datamanager.isChargeIDSuccess(orderid) || vipMoney() <= datamanager.mirror.vipShellMoney) return;
    postEvent(userEvent.endcharge);
    postEvent(userEvent.chargenotify);
    datamanager.mirror.vipShellMoney = vipMoney();
    datamanager.recordChargeSuccessID(orderid);
    onDone?.();
  });
}

// ---- reports

const P = SDK_PLATFORM;
/** `ext` by the kind of the report. */
const EXT: Record<number, number> = { 0: 1, 1: 3, 3: 2 };

/** What single channels want to know beside the role itself. */
function channelFields(kind: number, isNew: boolean): Record<string, string | number> {
  const platform = evnconf.platformid;
  const [vip, fresh] = [datamanager.getVip(), isNew ? 1 : 0];
  if ((platform === P.XIAOMI_ANDROID && kind === 0) || platform === P.QIHOO_ANDROID || platform === P.QUICK_ANDROID) {
    return {
      userVipLevel: vip,
      leagueName: datamanager.getLeagueSelfDataDB()?.stleaguedata?.ileagueid ?? 0,
      userMoney: datamanager.getItemCount(ITEMID_SHELL_MONEY),
    };
  }
  if (platform === P.M4399_WEB && kind === 0) return { isVip: vip > 0 ? 1 : 0, isNew: fresh };
  if ((platform === P.QIANGUO_ANDROID || platform === P.YAYAWAN_ANDROID) && kind in EXT) return { ext: EXT[kind] };
  const power = () => datamanager.getTotalBattlePower();
  if (platform === P.SDW_WEB) return { new: fresh, gameType: '角色扮演', vip, power: power() };
  if (platform === P.M3TANG_WEB) return { fightvalue: power(), isNew: fresh };
  return {};
}

/** Kinds: 0 entered the game, 1 level up, 2 guide finished, 3 role created, 10 level 10, 20 or 30 reached. */
export function uploadPlayInfo(kind: number, isNew = false): void {
  const zone = datamanager.getZoneID();
  sdkhelper.jniSdkDoCustomAction(kind, {
    roleId: datamanager.getUin(),
    roleName: datamanager.getNick() || ' ',
    roleLevel: datamanager.getCurrentLv(),
    zoneId: zone,
    zoneName: datamanager.getZoneName(zone),
    regTime: datamanager.getProfileDb()?.icreateroletime ?? 0,
    ...channelFields(kind, isNew),
  });
}

/** Milestones of the campaign that the channel counts. */
export function pvePassLevelEvent(mapId: number, level: number): void {
  const event = level === 1 && (CK_SDK_USER_EVENT as Record<string, string>)[`P${mapId}_1`];
  if (event) sdkhelper.jniSdkPostUserDefinedEvent(event);
}
export const openStoreEvent = (): void => sdkhelper.jniSdkOpenStore();
