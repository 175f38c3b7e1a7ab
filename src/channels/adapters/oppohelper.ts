/*
 * Signs in and pays through the `qg` runtime. The token from sign-in is stored as the platform
 * token and goes into both the order asked of the platform server and the payment itself. The
 * order's number, signature and timestamp come from the server's reply.
 */
import { getPlatformToken, setPlatformToken } from '../../data/datamanager';
import { evnconf } from '../../data/evnconf';
import { type ChannelAdapter, paymentCancelled, paymentFailed, paymentStarted, setting, signedIn } from '../contract';
import { type Answers, logFailure, preOrder, toPay, toSignIn } from './channelsoftware';

interface Order {
  readonly orderNo: string;
  readonly paySign: string;
  readonly timestamp: string | number;
}
interface QuickGame {
  login(answers: Answers<{ data: { token: string } }>): void;
  pay(payment: Answers & Order & { appId: number; token: string }): void;
  getSystemInfoSync(): { platformVersionCode: number };
}
const CANCELLED = 301004;
const appId = () => Number(setting('VITE_OPPO_APP_ID'));

function pay({ orderNo, paySign, timestamp }: Order, orderId: string): void {
  toPay<QuickGame>('qg')?.pay({
    appId: appId(),
    token: getPlatformToken(),
    timestamp,
    paySign,
    orderNo,
    success: () => paymentStarted(orderId),
    // Number makes '301004' and 301004 the same cancellation. A failure without a code gives NaN,
    // which equals nothing, and so counts as failed.
    fail: (failure) => (Number(failure?.code) === CANCELLED ? paymentCancelled() : paymentFailed()),
  });
}

/** OPPO quick games. */
export const oppohelper: ChannelAdapter = {
  doLogin() {
    toSignIn<QuickGame>('qg')?.login({
      success({ data: { token } }) {
        // Stored before signedIn, so that whatever this sets off finds the token in place.
        setPlatformToken(token);
        signedIn({ accesstoken: token });
      },
      fail: logFailure('oppo login: '),
    });
  },

  preOrder(price, orderId, goodsName, extra, callBackUrl) {
    const qg = toPay<QuickGame>('qg');
    // The runtime is needed before any order is made, since the order carries its version.
    if (!qg) return;
    const order = JSON.stringify({
      appId: appId(),
      openId: getPlatformToken(),
      timestamp: Date.now(),
      sign: '',
      productName: goodsName,
      productDesc: goodsName,
      count: 1,
      price,
      currency: 'CNY',
      attach: extra,
      callBackUrl,
      cpOrderId: orderId,
      appVersion: evnconf.version,
      engineVersion: qg.getSystemInfoSync().platformVersionCode,
    });
    // The payment passes on all three, so a reply that lacks one of them is a failed payment.
    const isOrder = ({ orderNo, paySign, timestamp }: Partial<Order>) => orderNo && paySign && timestamp;
    preOrder<Order>('/sorpplatform/oppoh5order', order, isOrder, (made) => pay(made, orderId));
  },
};
