import { getTips } from '../data/configdata';
import { getOrderInfo, getUin, getZoneID } from '../data/datamanager';
import { evnconf } from '../data/evnconf';
import { services } from '../engine';
import { networkhelper } from '../login/networkhelper';
import { showToast } from '../shell/toasts';
import { form, paymentStarted, platformServer } from './contract';
import { ios } from './nativeshell';

interface Pending {
  /** In tenths of a fen, as the platform server counts here. */
  readonly amount: number;
  readonly order: string;
  readonly since: number;
}
/** The store's answer doesn't say what it is about, so there is one purchase at a time. */
let pending: Pending | null = null;
/** Seconds after which no answer is to be expected any more. */
const PATIENCE = 60;
const WAIT = '请稍后...';

/** Opens the payment sheet of the iOS store. */
export function IOSPay(product: string, price: number): void {
  if (!product) return showToast(getTips('wrongpaymentid'));
  const since = services.now();
  if (pending && since - pending.since < PATIENCE) return showToast(WAIT);
  pending = { amount: 10 * price, order: getOrderInfo().orderid, since };
  ios('iospay', 'makePurchase:', product);
}

const BOUGHT = '1';
const UNDER_WAY = '2';

/** Purchases at the iOS store: the platform server looks at the receipt and tells the game's server. */
const selfhelper = {
  IOSPay,
  OnIOSIAP(status: string, text: string, receipt: string): void {
    if (status === BOUGHT) {
      this.checkReceipt(receipt);
      if (text) showToast(text);
    } else if (status === UNDER_WAY) return showToast(text || WAIT);
    else showToast(text || '支付失败，请稍后重试！');
    pending = null;
  },
  /** One that the store brings up from an earlier run belongs to no order of this one. */
  checkReceipt(receipt: string): void {
    const request = form({
      zoneid: getZoneID(),
      uin: getUin(),
      amount: pending?.amount ?? 0,
      sOrder: pending?.order ?? getOrderInfo().orderid,
      platformChannel: 100 * evnconf.platformid,
      receipt_data: receipt,
    });
    networkhelper.sendRequest(platformServer('/sorpplatform/varnelIospay'), request, ({ result }) => {
      if (result === 'OK' || result === 'success') paymentStarted();
      else showToast(getTips('payfail'));
    });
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
