import { getTips } from '../data/configdata';
import { getOrderInfo, getServerTime, getUin, getZoneID } from '../data/datamanager';
import { evnconf } from '../data/evnconf';
import { entriesOf, parseKept } from '../data/localrecords';
import { registeNotificationCenter } from '../data/notification';
import { userEvent } from '../data/userevent';
import { services, stage } from '../engine';
import { networkhelper } from '../login/networkhelper';
import { dropPayment } from '../shell/charge';
import { showToast } from '../shell/toasts';
import { form, paymentStarted, platformServer } from './contract';
import { ios } from './nativeshell';

/** An order that the store has been asked to sell, whoever plays by the time it answers. */
interface Order {
  readonly zoneid: number;
  readonly uin: string;
  /** In tenths of a fen, as the platform server counts here. */
  readonly amount: number;
  readonly sOrder: string;
}
/** A payment sheet without an answer, and when it was opened. */
interface Sheet extends Order {
  readonly since: number;
}
interface Kept {
  /** The latest first. Some have come to nothing: which one, the store doesn't say. */
  readonly orders: readonly Order[];
  /** Those about which the platform server hasn't said anything yet, each with the orders that it may belong to. */
  readonly receipts: Readonly<Record<string, readonly Order[]>>;
  readonly sheets: readonly Sheet[];
  /** How many of them have come to nothing; which ones, the store doesn't say. */
  readonly failures: number;
}
/** Outlives the program: money has been paid for it. */
const PLACE = 'storepurchases';
const MOST = 10;
function kept(): Kept {
  const { orders, receipts, sheets, failures } = Object(parseKept(services.storage.get(PLACE))) as Partial<Kept>;
  const claims = Object.entries(receipts ?? {}).map(([receipt, those]) => [receipt, entriesOf<Order>(those)]);
  return { orders: entriesOf(orders), receipts: Object.fromEntries(claims), sheets: entriesOf(sheets), failures: failures ?? 0 };
}
const keep = (changes: Partial<Kept>): void => services.storage.set(PLACE, JSON.stringify({ ...kept(), ...changes }));

/**
 * The store's answer doesn't say what it is about, so there is one purchase at a time. A sheet may stay open for longer than
 * anybody waits, than its player stays, and than the program runs: until its answer there is no other of its price, which is
 * all that a receipt tells.
 */
let since: number | null = null;
/** Seconds after which no answer is expected any more. */
const ANSWERS_WITHIN = 30 * 60;
const openSheets = (): readonly Sheet[] => kept().sheets.filter((sheet) => getServerTime() - sheet.since < ANSWERS_WITHIN);
/** Seconds after which something else can be bought. */
const PATIENCE = 60;
const WAIT = '请稍候…';

/** Without the order that was paid, one sheet has come to nothing. Once that holds for all that are left, none is open. */
function answered(sOrder?: string): void {
  const sheets = openSheets().filter((sheet) => sheet.sOrder !== sOrder);
  const failures = kept().failures + Number(!sOrder);
  if (failures < sheets.length) return keep({ sheets, failures });
  for (const sheet of sheets) dropPayment(sheet.sOrder);
  keep({ sheets: [], failures: 0 });
}

/** Opens the payment sheet of the iOS store. */
export function IOSPay(product: string, price: number): void {
  if (!product) return showToast(getTips('wrongpaymentid'));
  if (since !== null && getServerTime() - since < PATIENCE) return showToast(WAIT);
  const sOrder = getOrderInfo().orderid;
  const { orders, receipts } = kept();
  const isPaid = Object.values(receipts).some(([latest]) => latest?.sOrder === sOrder);
  if (isPaid) return showToast(getTips('payonitsway'));
  const order = { zoneid: getZoneID(), uin: getUin(), amount: 10 * price, sOrder };
  const sheets = openSheets();
  if (sheets.some(({ amount }) => amount === order.amount)) return showToast(getTips('paysheetopen'));
  const others = orders.filter((other) => other.sOrder !== sOrder);
  since = getServerTime();
  keep({ orders: [order, ...others].slice(0, MOST), sheets: [{ ...order, since }, ...sheets] });
  ios('iospay', 'makePurchase:', product);
}

// ---- receipts

/** Seconds until a receipt is shown once more; by then the request before it has been given up. */
const AGAIN = 15;
let shown = 0;

/** Shows a receipt with the latest order, and unless it belongs to that one, with those before it. */
function show(receipt: string, [order, ...others] = kept().receipts[receipt]): void {
  shown = stage.time;
  const { zoneid, uin, amount, sOrder } = order ?? {
    zoneid: getZoneID(),
    uin: getUin(),
    amount: 0,
    sOrder: getOrderInfo().orderid,
  };
  const platformChannel = 100 * evnconf.platformid;
  const request = form({ zoneid, uin, amount, sOrder, platformChannel, receipt_data: receipt });
  networkhelper.sendRequest(platformServer('/sorpplatform/varnelIospay'), request, ({ result }) => {
    const isGood = result === 'OK' || result === 'success';
    if (!isGood && others.length) return show(receipt, others);
    const { [receipt]: _, ...receipts } = kept().receipts;
    keep({ receipts });
    if (isGood) {
      keep({ orders: kept().orders.filter((other) => other.sOrder !== sOrder) });
      answered(sOrder);
      paymentStarted(sOrder);
      return;
    }
    answered();
    // One that the store brings up again, long after its goods have come, is no failure.
    if (order && uin === getUin()) showToast(getTips('payfail'));
  });
}

/** While somebody plays, what has got lost is shown again. */
registeNotificationCenter(userEvent.pulse, () => {
  if (stage.time - shown < AGAIN) return;
  shown = stage.time;
  for (const receipt of Object.keys(kept().receipts)) show(receipt);
});

const BOUGHT = '1';
const UNDER_WAY = '2';

/** Purchases at the iOS store: the platform server looks at the receipt and tells the game's server. */
const selfhelper = {
  IOSPay,
  OnIOSIAP(status: string, text: string, receipt: string): void {
    if (status === UNDER_WAY) return showToast(text || WAIT);
    if (status === BOUGHT) {
      this.checkReceipt(receipt);
      if (text) showToast(text);
    } else {
      answered();
      showToast(text || '支付失败，请稍后重试！');
    }
    since = null;
  },
  checkReceipt(receipt: string): void {
    const { orders, receipts } = kept();
    keep({ receipts: { [receipt]: orders, ...receipts } });
    show(receipt);
  },
};

/** What the shell tells of a purchase. */
interface Purchase {
  readonly status: string;
  readonly code: string;
  readonly receipt: string;
}
Object.assign(globalThis, {
  IOSPay,
  extension_callback: ({ status, code, receipt }: Purchase) => selfhelper.OnIOSIAP(String(status), code, receipt),
});
