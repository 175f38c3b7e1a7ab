import { getChannelSkuid, getCommConfInt, getSkuCF, getTips } from '../data/configdata';
import * as datamanager from '../data/datamanager';
import { WAKE_GUIDE_KEY } from '../data/guidekeys';
import { getLocalUserData, saveLocalUserData } from '../data/localrecords';
import { postEvent } from '../data/notification';
import { userEvent } from '../data/userevent';
import { ask } from '../net/ask';
import { COMMCONF_BLACK_DRAGON_SKU, ParamWrapper_SORP, type TCommAward, type TSkuCF } from '../proto';
import { makeCommAward } from './factories';
import { getSceneSkipIsOpen, isChargeOpen } from './gates';
import { sdkhelper } from './sdkhelper';
import { showAwardAction, showToast, toasts } from './toasts';
import { hideWaiting } from './waiting';

/** Buying for money through the channel. */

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
/** Orders of this session, the latest first, and the purchases that are being announced. */
const state = datamanager.sessionState(() => ({
  orders: [] as Purchase[],
  bought: [] as readonly Purchase[],
  isRecalled: false,
}));
/** When channels have taken the money for an order. It may be on its way to the server for longer than its player stays. */
const taken = new Map<string, number>();
/** Seconds in which nobody pays for an order again. Some channels tell of a payment that the player has then called off. */
const ON_ITS_WAY = 120;
/** What brings no VIP experience is never seen to arrive. */
const awaited = () => {
  recall();
  return state.orders.filter(
    ({ order, sku }) => taken.has(order) && sku.ivipshellmoney > 0 && !datamanager.isChargeIDSuccess(order),
  );
};

/** Under this name the device keeps what is on its way: its player may reload the page or sign in anew meanwhile. */
const KEPT = 'awaited';
/** Seconds after which a payment that hasn't come has probably been called off. */
const KEPT_FOR = 600;
const isYoung = (since = 0): boolean => datamanager.getServerTime() - since < KEPT_FOR;
interface Kept {
  /** What the player had paid in all before. */
  readonly paid: number;
  readonly orders: readonly (Purchase & { readonly since: number })[];
}
function keep(): void {
  const orders = awaited().map((purchase) => ({ ...purchase, since: taken.get(purchase.order) }));
  if (state.isRecalled) saveLocalUserData(KEPT, { paid: datamanager.mirror.vipShellMoney, orders });
}
function recall(): void {
  if (state.isRecalled || !datamanager.mirror.isEnterGame) return;
  state.isRecalled = true;
  const { paid, orders }: Kept = JSON.parse(getLocalUserData(KEPT) ?? '{"orders":[]}');
  for (const { since, ...purchase } of orders) {
    if (!isYoung(since)) continue;
    taken.set(purchase.order, since);
    state.orders.push({ ...purchase, hasCome: () => true });
    datamanager.getOrderInfo().skuid = purchase.sku.iskuid;
    datamanager.mirror.vipShellMoney = paid;
  }
}
/** Whether money is still on its way; while one payment arrives, another may be. */
export const isPaymentAwaited = (): boolean => awaited().length > 0;
/** What will probably have been bought. */
export const awaitedProducts = (): TSkuCF[] => awaited().flatMap(({ order, sku }) => (isYoung(taken.get(order)) ? [sku] : []));

/**
 * Whether anything is sold for money here, or else a word about it. Without a channel only the wallet pays, and only who has
 * signed in at the maker's platform has one.
 */
export function isSoldHere(): boolean {
  if (datamanager.getPlatformID() || datamanager.getPlatformToken()) return true;
  showToast(getTips('notsoldhere'));
  return false;
}

/** Buys an item of the store: an order from the server, then the channel's payment. All that costs money comes this way. */
export function doCharge(skuId: number, extras: Extras = {}): void {
  if (!isChargeOpen()) return showToast(getTips('temporarynotopen'));
  const sku = getSkuCF(skuId);
  if (!sku) return;
  const { giftNum = 0, itemList = [{ id: sku.isendid, num: sku.isendnum + giftNum }], hasCome = () => true } = extras;
  const purchase = { sku, awards: itemList.map(({ id, num }) => makeCommAward(id, num)), hasCome, order: '' };
  postEvent(userEvent.rememberSkuCfg, { skuCF: sku, ...extras });
  if (sku.ipaymoney === 0) return doFreeCharge(purchase);
  if (!isSoldHere()) return;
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

const doFreeCharge = (purchase: Purchase): void => ask(CMD_SKU_FREE, { iskuid: purchase.sku.iskuid }, () => announce([purchase]));

/** Tells everybody what has been bought, all at once: one sheet shows it. What no screen shows rises over the scene. */
function announce(purchases: readonly Purchase[]): void {
  state.bought = purchases;
  // No reply brings this change before the next log-in, so it is made here.
  const pass = datamanager.getProfileDb()?.stdragonpassdb;
  if (pass && purchases.some(({ sku }) => sku.iskuid === getCommConfInt(COMMCONF_BLACK_DRAGON_SKU))) pass.bpremium = true;
  postEvent(userEvent.chargenotify);
  showAwardAction(takeBought().flatMap(({ iawardid, iawardnums }) => datamanager.gainsOf(iawardid, iawardnums)));
}

/** During `chargenotify`: what has been bought, for the first screen that shows it. With a product, only that. */
export function takeBought(product?: number): readonly TCommAward[] {
  const isAsked = ({ sku }: Purchase) => product === undefined || sku.iskuid === product;
  const asked = state.bought.filter(isAsked);
  state.bought = state.bought.filter((purchase) => !isAsked(purchase));
  // Money that has been paid back has a letter of its own.
  return asked.flatMap(({ hasCome, awards }) => (hasCome() ? awards : []));
}

// ---- the money's way

const vipMoney = () => datamanager.getProfileDb()?.stvipdb?.ishellmoney ?? 0;

/** The channel has taken the money for an order, if nothing else is said for the last one. False for no order of this player's. */
export function awaitPayment(order = datamanager.getOrderInfo().orderid): boolean {
  taken.set(order, datamanager.getServerTime());
  keep();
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

/** Asks the server whether the money has arrived. Nobody waits for the looks that follow the first one. */
export function lookForPayment(onDone?: () => void, onNothing?: () => void, waiting = true): void {
  const { skuid } = datamanager.getOrderInfo();
  if (!skuid) return;
  const look = () => {
    const arrived = takeArrived();
    if (!arrived.length) return onNothing?.();
    postEvent(userEvent.endcharge);
    // The words that it is on its way would lie over the goods.
    toasts.ToastError?.removeFromParent();
    announce(arrived);
    onDone?.();
  };
  ask(CMD_REFRESH_CHARGE_INFO, { iskuid: Number(skuid) }, look, { waiting });
}

/** Some other reply may have brought the goods, on whatever scene the player is by now. */
export function noticePayment(): void {
  if (isPaymentAwaited() && vipMoney() > datamanager.mirror.vipShellMoney) lookForPayment();
}

/** Only the growth of what the player has ever paid tells what has arrived. */
function takeArrived(): Purchase[] {
  const arrived: Purchase[] = [];
  let grown = vipMoney() - datamanager.mirror.vipShellMoney;
  while (grown > 0) {
    const left = awaited().sort((a, b) => Number(b.hasCome()) - Number(a.hasCome()));
    const last = left.find(({ sku }) => sku.ivipshellmoney === grown) ?? left.find(({ sku }) => sku.ivipshellmoney < grown);
    if (!last) break;
    // Of one product the first order brings more.
    const next = left.findLast(({ sku }) => sku.iskuid === last.sku.iskuid)!;
    grown -= next.sku.ivipshellmoney;
    datamanager.recordChargeSuccessID(next.order);
    arrived.push(next);
  }
  if (datamanager.mirror.vipShellMoney !== vipMoney()) {
    datamanager.mirror.vipShellMoney = vipMoney();
    keep();
  }
  return arrived;
}
