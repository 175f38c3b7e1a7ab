import { getChannelSkuid, getCommConfInt, getSkuCF, getTips } from '../data/configdata';
import * as datamanager from '../data/datamanager';
import { WAKE_GUIDE_KEY } from '../data/guidekeys';
import { getLocalUserList, saveLocalUserData } from '../data/localrecords';
import { postEvent } from '../data/notification';
import { Reminder } from '../data/reminder';
import { userEvent } from '../data/userevent';
import { ask } from '../net/ask';
import {
  COMMCONF_BLACK_DRAGON_SKU,
  ParamWrapper_SORP,
  type TCommAward,
  type TOrderState,
  type TRefreshChargeInfoParamOut,
  type TSkuCF,
} from '../proto';
import { makeCommAward } from './factories';
import { getSceneSkipIsOpen, isChargeOpen } from './gates';
import { sdkhelper } from './sdkhelper';
import { getPersistRootComponent } from './shell';
import { showAwardAction, showToast, toasts } from './toasts';
import { hideWaiting } from './waiting';

/** Buying for money through the channel. */

const { CMD_REFRESH_CHARGE_INFO, CMD_REQUEST_ORDER_ID, CMD_SKU_FREE } = ParamWrapper_SORP;
const DIVINATION = 32;

/** An order whose goods haven't come. */
interface Order {
  readonly id: string;
  readonly product: number;
  /** What was promised on top of its goods. */
  readonly bonus: number;
  /** The player's VIP experience when it was last looked for. */
  readonly paid: number;
  /** When the channel's sheet was opened for it; 0 once nothing is expected of it. */
  readonly since: number;
  /** When the channel has taken the money. It may be on its way to the server for longer than its player stays. */
  readonly taken?: number;
}
interface Purchase {
  readonly product: number;
  /** What it has brought. What came by letter isn't among it. */
  readonly awards: readonly TCommAward[];
}

/** Under this name the device keeps orders, the latest first: their player may reload the page or sign in anew meanwhile. */
const KEPT = 'orders';
const MOST = 10;
const orders = (): readonly Order[] => getLocalUserList<Order>(KEPT).filter(({ id }) => id);
/** Something may still come of it, as far as anybody has heard. */
const isOpen = ({ since, taken }: Order): boolean => Boolean(since || taken);
/** What has been called off comes last, and goes first when there are too many. */
const keep = (list: readonly Order[]): void =>
  saveLocalUserData(KEPT, [...list.filter(isOpen), ...list.filter((order) => !isOpen(order))].slice(0, MOST));

/** Seconds in which nobody pays for an order again. Some channels tell of a payment that the player has then called off. */
const ON_ITS_WAY = 120;
/** Seconds after which a payment that hasn't come has probably been called off. */
const PATIENCE = 600;
const isWithin = (seconds: number, since = 0): boolean => datamanager.getServerTime() - since < seconds;

/** Whether the goods of an order are still to come so soon after its payment that nobody pays for them again. */
export const isOnItsWay = (order: string, paid: number): boolean =>
  isWithin(ON_ITS_WAY, paid) && orders().some(({ id }) => id === order);

/** Whether money is still on its way; while one payment arrives, another may be. */
export const isPaymentAwaited = (): boolean => orders().some(({ taken }) => isWithin(PATIENCE, taken));

const state = datamanager.sessionState(() => ({
  /** Orders whose sheets were opened in this session. What has become of earlier ones, nobody may have heard. */
  opened: new Set<string>(),
  /** The purchases that are being announced. */
  bought: [] as readonly Purchase[],
  /** For a payment that some other reply has brought. */
  arrival: new Reminder(() => lookForPayment(undefined, undefined, false)),
}));

/** What will probably have been bought. */
export const awaitedProducts = (): TSkuCF[] =>
  orders()
    .filter(({ id, since, taken }) => isWithin(PATIENCE, taken ?? (state.opened.has(id) ? 0 : since)))
    .flatMap(({ product }) => getSkuCF(product) ?? []);

/** Without a channel only the wallet pays, and only who has signed in at the maker's platform has one. */
export const canPay = (): boolean => Boolean(datamanager.getPlatformID() || datamanager.getPlatformToken());

/** Whether anything is sold for money here, or else a word about it. */
export function isSoldHere(): boolean {
  if (canPay()) return true;
  showToast(getTips('notsoldhere'));
  return false;
}

/**
 * Buys an item of the store: an order from the server, then the channel's payment. All that costs money comes this way; `bonus`
 * is what its buyer sees on top of it.
 */
export function doCharge(skuId: number, bonus = 0): void {
  if (!isChargeOpen()) return showToast(getTips('temporarynotopen'));
  const sku = getSkuCF(skuId);
  if (!sku) return;
  postEvent(userEvent.rememberSkuCfg, { skuCF: sku, giftNum: bonus });
  if (sku.ipaymoney === 0) return doFreeCharge(skuId);
  if (!isSoldHere()) return;
  ask(CMD_REQUEST_ORDER_ID, { iskuid: skuId, channel: String(datamanager.getPlatformChannelID()) }, () => {
    const info = datamanager.getOrderInfo();
    info.skuid = skuId;
    const price = datamanager.isTestAndroidPlatform() ? Math.ceil(sku.ipaymoney) : sku.ipaymoney;
    const item = getChannelSkuid(skuId) ?? 0;
    const extra = datamanager.getSdkExtraInfo(item, skuId, info.orderid);
    // What is sold once has one order until its money has arrived.
    const known = orders().find(({ id }) => id === info.orderid);
    if (isWithin(ON_ITS_WAY, known?.taken)) {
      showToast(getTips('payonitsway'));
      return lookForPayment();
    }
    state.opened.add(info.orderid);
    const order = { paid: vipMoney(), ...known, id: info.orderid, product: skuId, bonus, since: datamanager.getServerTime() };
    keep([order, ...orders().filter(({ id }) => id !== order.id)]);
    sdkhelper.jniSdkCharge(price, info.orderid, sku.sskuname, extra, info.url, item, skuId);
    const guided = datamanager.getGuideValue(WAKE_GUIDE_KEY.GUIDE_FIRST_DIVINATION);
    if (!guided && getSceneSkipIsOpen(DIVINATION)) postEvent(userEvent.refreshDivinationEnter);
  });
}

const doFreeCharge = (iskuid: number): void =>
  ask(CMD_SKU_FREE, { iskuid }, ({ vawardlist }) => announce([{ product: iskuid, awards: vawardlist }]));

// ---- what has been bought

/** Tells everybody what has been bought, all at once: one sheet shows it. What no screen shows rises over the scene. */
function announce(purchases: readonly Purchase[]): void {
  state.bought = purchases;
  // No reply brings this change before the next log-in, so it is made here.
  const pass = datamanager.getProfileDb()?.stdragonpassdb;
  if (pass && purchases.some(({ product }) => product === getCommConfInt(COMMCONF_BLACK_DRAGON_SKU))) pass.bpremium = true;
  postEvent(userEvent.chargenotify);
  showAwardAction(takeBought().flatMap(({ iawardid, iawardnums }) => datamanager.gainsOf(iawardid, iawardnums)));
}

/** During `chargenotify`: what has been bought, for the first screen that shows it. With a product, only that. */
export function takeBought(product?: number): readonly TCommAward[] {
  const isAsked = (purchase: Purchase) => product === undefined || purchase.product === product;
  const asked = state.bought.filter(isAsked);
  state.bought = state.bought.filter((purchase) => !isAsked(purchase));
  return asked.flatMap(({ awards }) => awards);
}

// ---- the money's way

const vipMoney = () => datamanager.getProfileDb()?.stvipdb?.ishellmoney ?? 0;

/** The channel has taken the money for an order, if nothing else is said for the last one. False for no order of this player's. */
export function awaitPayment(order = datamanager.getOrderInfo().orderid): boolean {
  const known = orders();
  const isOwn = known.some(({ id }) => id === order);
  if (isOwn) keep(known.map((each) => (each.id === order ? { ...each, taken: datamanager.getServerTime() } : each)));
  return isOwn;
}

/**
 * Nothing comes of an order's last sheet; money for an earlier one may still be on its way. Nobody waits for the order any more,
 * but if it has been paid all the same, its player is told.
 */
export function dropPayment(order = datamanager.getOrderInfo().orderid): void {
  const isDropped = ({ id, since, taken = since }: Order) => id === order && taken >= since;
  keep(orders().map((each) => (isDropped(each) ? { ...each, since: 0, taken: undefined } : each)));
  postEvent(userEvent.endcharge);
}

/** After a payment: 0 paid, 1 called off, anything else failed. */
export function refreshChargeInfo(result: number): void {
  if (result === 0) {
    // What isn't there at once is asked for until it comes.
    postEvent(userEvent.begincharge);
    return lookForPayment(undefined, () => showToast(getTips('payonitsway')));
  }
  dropPayment();
  showToast(getTips(result === 1 ? 'paycancel' : 'payfail'));
  hideWaiting();
}

type Goods = ReadonlyMap<string, readonly TCommAward[]>;
/** By the server's word: the orders that have been paid, with what each has brought. */
const toldOf = (states: readonly TOrderState[]): Goods =>
  new Map(states.filter(({ bpaid }) => bpaid).map(({ sorderid, vawardlist }) => [sorderid, vawardlist]));

/**
 * A server that says nothing of any order still shows the player's VIP experience. It has grown by what has arrived; other things
 * bring some, too, and then it's the last payment that arrives.
 */
function guessAmong(open: readonly Order[]): Goods {
  const grown = vipMoney() - Math.min(...open.map(({ paid }) => paid));
  const known = open.filter(({ taken }) => taken);
  const paid = grown > 0 ? (makingUp(grown, known) ?? makingUp(grown, open) ?? known.slice(0, 1)) : [];
  return new Map(
    paid.map(({ id, product, bonus }) => {
      const sku = getSkuCF(product);
      return [id, sku ? [makeCommAward(sku.isendid, sku.isendnum + bonus)] : []];
    }),
  );
}
/** The fewest orders that bring so much VIP experience; of equal ones the latest. */
function makingUp(sum: number, [order, ...others]: readonly Order[]): readonly Order[] | null {
  if (sum === 0) return [];
  if (sum < 0 || !order) return null;
  const rest = makingUp(sum - (getSkuCF(order.product)?.ivipshellmoney ?? 0), others);
  const without = makingUp(sum, others);
  return rest && !(without && without.length <= rest.length) ? [order, ...rest] : without;
}

/** Asks the server which orders have been paid. Nobody waits for the looks that follow the first one. */
export function lookForPayment(onDone?: () => void, onNothing?: () => void, waiting = true): void {
  const known = orders();
  if (!known.length) datamanager.mirror.vipShellMoney = vipMoney();
  // Nobody would see the goods behind the curtain.
  if (!known.length || getPersistRootComponent()?.isCovering) return;
  const request = { iskuid: known[0].product, vorderid: known.map(({ id }) => id) };
  const look = ({ vorderstate }: TRefreshChargeInfoParamOut) => {
    datamanager.mirror.vipShellMoney = vipMoney();
    // Another look may have seen some before.
    const open = orders();
    const paid = vorderstate.length ? toldOf(vorderstate) : guessAmong(open.filter(isOpen));
    const arrived = open.flatMap(({ id, product }) => (paid.has(id) ? [{ product, awards: paid.get(id)! }] : []));
    if (!arrived.length) return onNothing?.();
    keep(open.filter(({ id }) => !paid.has(id)).map((order) => ({ ...order, paid: vipMoney() })));
    postEvent(userEvent.endcharge);
    // The words that it is on its way would lie over the goods.
    toasts.ToastError?.removeFromParent();
    announce(arrived);
    onDone?.();
  };
  ask(CMD_REFRESH_CHARGE_INFO, request, look, { waiting });
}

/**
 * Some other reply may have brought the goods, on whatever scene the player is by now, or before he has come back: then he has
 * paid more in all than at the last look.
 */
export function noticePayment(): void {
  const mayLook = vipMoney() > datamanager.mirror.vipShellMoney && !getPersistRootComponent()?.isCovering;
  state.arrival.look(mayLook ? 0 : null);
}
