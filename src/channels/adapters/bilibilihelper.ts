/*
 * Signs players in and takes payments through the page's `bl` runtime. Start-up reports the launch
 * and keeps the screen on; a login code is handed on as the token. For a payment the platform
 * server is first asked for an order, and its reply goes to the runtime together with callbacks
 * that settle the game's own order id.
 */
import { getNick } from '../../data/datamanager';
import { type ChannelAdapter, form, runtime, signedIn } from '../contract';
import { type Answers, asValue, preOrder, toldOf, toPay, toSignIn } from './channelsoftware';

const ORDER = [
  'customerId',
  'merchantCode',
  'coinType',
  'customerUserType',
  'customerUserId',
  'platformType',
  'transAmount',
  'customerSeq',
  'smallGameName',
  'sign',
] as const;
type Order = Record<(typeof ORDER)[number], string | number>;

interface Bilibili {
  launchSuccess(answers: Answers): void;
  setKeepScreenOn(options: { keepScreenOn: boolean }): void;
  login(answers: Answers<{ code?: string }>): void;
  requestRecharge(payment: Answers & Order & { orientation: number }): void;
}
const LANDSCAPE = 2;

function pay(order: Order, orderId: string): void {
  // Copies just the listed fields, so whatever else the reply holds stays out of the payment
  // request.
  const fields = Object.fromEntries(ORDER.map((field) => [field, order[field]])) as Order;
  toPay<Bilibili>('bl')?.requestRecharge({ ...fields, orientation: LANDSCAPE, ...toldOf('bilibili', orderId) });
}

/** Bilibili mini-games. */
export const bilibilihelper: ChannelAdapter = {
  doInit() {
    const bl = runtime<Bilibili>('bl');
    bl?.launchSuccess({ success: () => {}, fail: () => {} });
    bl?.setKeepScreenOn({ keepScreenOn: true });
  },

  doLogin() {
    toSignIn<Bilibili>('bl')?.login({ success: ({ code }) => code && signedIn({ token: code }) });
  },

  preOrder(price, orderId, goodsName, extra) {
    // A nick such as `A&B` goes in as `A%26B`, so that it can't begin another field. A price of
    // 600 gives a game_money of 6.
    const order = form({
      timestamp: Date.now(),
      username: asValue(getNick() || ' '),
      item_name: goodsName,
      item_desc: goodsName,
      game_money: price / 100,
      extension_info: extra,
    });
    const payIt = (made: Order) => pay(made, orderId);
    // A reply without a customerId ends in paymentFailed, and payIt isn't called.
    preOrder<Order>('/sorpplatform/bilih5order', `&${order}`, ({ customerId }) => customerId, payIt);
  },
};
