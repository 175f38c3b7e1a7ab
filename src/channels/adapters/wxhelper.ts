/*
 * Signs players in through the shared messenger helpers, and opens WeChat's own payment once a
 * pre-order has brought an id.
 */
import { getTips } from '../../data/configdata';
import { reporter } from '../../engine';
import { showToast } from '../../shell/toasts';
import { type ChannelAdapter, setting } from '../contract';
import { type Answers, preOrderAtMessenger, signInAtMessenger, toldOf, toPay } from './channelsoftware';

interface MidasPayment {
  readonly mode: string;
  readonly env: number;
  readonly offerid: string;
  readonly currencyType: string;
  readonly buyQuantity: number;
}
interface Wx {
  requestMidasPayment?(payment: Answers & MidasPayment): void;
}

function pay(prepayId: string, price: number, orderId: string): void {
  const wx = toPay<Wx>('wx');
  if (!wx) return;
  console.info('wx pay', prepayId, setting('VITE_MESSENGER_MERCHANT_ID'), price);
  // Older or foreign versions of `wx` may lack the method, hence the optional member.
  if (!wx.requestMidasPayment) return reporter.error("wx web can't find any pay function...");
  const offerid = setting('VITE_WX_OFFER_ID');
  const payment = { mode: 'game', env: 1, offerid, currencyType: 'CNY', buyQuantity: 10 };
  // The answers are spread last, so they would win over a payment field of the same name.
  wx.requestMidasPayment({ ...payment, ...toldOf('wx', orderId) });
}

/** WeChat mini-games. */
export const wxhelper: ChannelAdapter = {
  doLogin: () => signInAtMessenger('wx'),
  // The order's first entry is handed on as the price, its second as the order's id.
  preOrder(...order) {
    const refused = () => showToast(getTips('payfail'));
    preOrderAtMessenger('wx', order, (prepayId) => pay(prepayId, order[0], order[1]), refused);
  },
};
