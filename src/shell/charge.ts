import { getChannelSkuid, getCommConfInt, getSkuCF, getTips } from '../data/configdata';
import * as datamanager from '../data/datamanager';
import { evnconf } from '../data/evnconf';
import { WAKE_GUIDE_KEY } from '../data/guidekeys';
import { postEvent } from '../data/notification';
import { CK_SDK_USER_EVENT, SDK_PLATFORM } from '../data/platforms';
import { userEvent } from '../data/userevent';
import { ask } from '../net/ask';
import { COMMCONF_BLACK_DRAGON_SKU, ITEMID_SHELL_MONEY, ParamWrapper_SORP, type TCommAward, type TSkuCF } from '../proto';
import { makeCommAward } from './factories';
import { getSceneSkipIsOpen, isChargeOpen } from './gates';
import { sdkhelper } from './sdkhelper';
import { showAwardAction, showToast, toasts } from './toasts';
import { hideWaiting } from './waiting';

/** Buying for money through the channel, and what the channel is told about the player. */

const { CMD_REFRESH_CHARGE_INFO, CMD_REQUEST_ORDER_ID, CMD_SKU_FREE } = ParamWrapper_SORP;
const DIVINATION = 32;

/** What the buyer gets, where it isn't the product's goods alone: a bonus on top, or things that he has put together. */
interface Extras {
  readonly giftNum?: number;
  readonly itemList?: readonly datamanager.AwardEntry[];
  /** Whether the player really has it, where he can pay for several things and have one. */
  readonly hasCome?: () => boolean;
}
interface Purchase {
  readonly sku: TSkuCF;
  readonly awards: readonly TCommAward[];
  readonly hasCome: () => boolean;
  readonly order: string;
}
/** Orders of this session, the latest first, and the purchase that is being announced. */
const state = datamanager.sessionState(() => ({ orders: [] as Purchase[], bought: null as Purchase | null }));
/** When channels have taken the money for an order. It may be on its way to the server for longer than its player stays. */
const taken = new Map<string, number>();
/** Seconds in which nobody pays for an order again. Some channels tell of a payment that the player has then called off. */
const ON_ITS_WAY = 120;
/** What brings no VIP experience is never seen to arrive. */
const awaited = () =>
  state.orders.filter(({ order, sku }) => taken.has(order) && sku.ivipshellmoney > 0 && !datamanager.isChargeIDSuccess(order));
/** Whether money is still on its way; while one payment arrives, another may be. */
export const isPaymentAwaited = (): boolean => awaited().length > 0;

/** Buys an item of the store: an order from the server, then the channel's payment. All that costs money comes this way. */
export function doCharge(skuId: number, extras: Extras = {}): void {
  if (!isChargeOpen()) return showToast(getTips('temporarynotopen'));
  const sku = getSkuCF(skuId);
  if (!sku) return;
  const { giftNum = 0, itemList = [{ id: sku.isendid, num: sku.isendnum + giftNum }], hasCome = () => true } = extras;
  const purchase = { sku, awards: itemList.map(({ id, num }) => makeCommAward(id, num)), hasCome, order: '' };
  postEvent(userEvent.rememberSkuCfg, { skuCF: sku, ...extras });
  if (sku.ipaymoney === 0) return doFreeCharge(purchase);
  ask(CMD_REQUEST_ORDER_ID, { iskuid: skuId, channel: String(datamanager.getPlatformChannelID()) }, () => {
    const info = datamanager.getOrderInfo();
    info.skuid = skuId;
    const price = datamanager.isTestAndroidPlatform() ? Math.ceil(sku.ipaymoney) : sku.ipaymoney;
    const item = getChannelSkuid(skuId) ?? 0;
    const extra = datamanager.getSdkExtraInfo(item, skuId, info.orderid);
    if (!isPaymentAwaited()) datamanager.mirror.vipShellMoney = vipMoney();
    // What is sold once has one order until its money has arrived.
    if (!state.orders.some(({ order }) => order === info.orderid)) state.orders.unshift({ ...purchase, order: info.orderid });
    if (datamanager.getServerTime() - (taken.get(info.orderid) ?? 0) < ON_ITS_WAY) {
      showToast(getTips('payonitsway'));
      return lookForPayment();
    }
    sdkhelper.jniSdkCharge(price, info.orderid, sku.sskuname, extra, info.url, item, skuId);
    const guided = datamanager.getGuideValue(WAKE_GUIDE_KEY.GUIDE_FIRST_DIVINATION);
    if (!guided && getSceneSkipIsOpen(DIVINATION)) postEvent(userEvent.refreshDivinationEnter);
  });
}

const doFreeCharge = (purchase: Purchase): void => ask(CMD_SKU_FREE, { iskuid: purchase.sku.iskuid }, () => announce(purchase));

/** Tells everybody that something has been bought. What no screen shows rises over the scene. */
function announce(purchase: Purchase): void {
  state.bought = purchase;
  // No reply brings this change before the next log-in, so it is made here.
  const pass = datamanager.getProfileDb()?.stdragonpassdb;
  if (pass && purchase.sku.iskuid === getCommConfInt(COMMCONF_BLACK_DRAGON_SKU)) pass.bpremium = true;
  postEvent(userEvent.chargenotify);
  showAwardAction(takeBought().flatMap(({ iawardid, iawardnums }) => datamanager.gainsOf(iawardid, iawardnums)));
}

/** During `chargenotify`: what has been bought, for the first screen that shows it. With a product, only if it was that. */
export function takeBought(product?: number): readonly TCommAward[] {
  const { bought } = state;
  if (!bought || (product !== undefined && bought.sku.iskuid !== product)) return [];
  state.bought = null;
  // Money that has been paid back has a letter of its own.
  return bought.hasCome() ? bought.awards : [];
}

// ---- the money's way

const vipMoney = () => datamanager.getProfileDb()?.stvipdb?.ishellmoney ?? 0;

/** The channel has taken the money for an order, if nothing else is said for the last one. False for no order of this player's. */
export function awaitPayment(order = datamanager.getOrderInfo().orderid): boolean {
  taken.set(order, datamanager.getServerTime());
  return state.orders.some((each) => each.order === order);
}

/** After a payment: 0 paid, 1 called off, anything else failed. */
export function refreshChargeInfo(result: number): void {
  if (result === 0) {
    // What isn't there at once is asked for until it comes.
    postEvent(userEvent.begincharge);
    return lookForPayment(undefined, () => showToast(getTips('payonitsway')));
  }
  showToast(getTips(result === 1 ? 'paycancel' : 'payfail'));
  hideWaiting();
}

/** Asks the server whether the money has arrived. */
export function lookForPayment(onDone?: () => void, onNothing?: () => void): void {
  const { skuid } = datamanager.getOrderInfo();
  if (!skuid) return;
  ask(CMD_REFRESH_CHARGE_INFO, { iskuid: Number(skuid) }, () => {
    const arrived = takeArrived();
    if (!arrived.length) return onNothing?.();
    postEvent(userEvent.endcharge);
    // The words that it is on its way would lie over the goods.
    toasts.ToastError?.removeFromParent();
    for (const purchase of arrived) announce(purchase);
    onDone?.();
  });
}

/** Some other reply may have brought the goods, on whatever scene the player is by now. */
export function noticePayment(): void {
  if (vipMoney() > datamanager.mirror.vipShellMoney && isPaymentAwaited()) lookForPayment();
}

/** Only the growth of what the player has ever paid tells what has arrived. */
function takeArrived(): Purchase[] {
  const arrived: Purchase[] = [];
  let grown = vipMoney() - datamanager.mirror.vipShellMoney;
  while (grown > 0) {
    const left = awaited().sort((a, b) => Number(b.hasCome()) - Number(a.hasCome()));
    const next = left.find(({ sku }) => sku.ivipshellmoney === grown) ?? left.find(({ sku }) => sku.ivipshellmoney < grown);
    if (!next) break;
    grown -= next.sku.ivipshellmoney;
    datamanager.recordChargeSuccessID(next.order);
    arrived.push(next);
  }
  datamanager.mirror.vipShellMoney = vipMoney();
  return arrived;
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
