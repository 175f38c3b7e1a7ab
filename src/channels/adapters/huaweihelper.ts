/*
 * Serves two runtimes of one channel: `HwFastappObject`, which takes JSON texts and answers
 * through handler properties, and `hbs`, which takes objects with callbacks. Sign-in and payment
 * both look for the first and fall back to the second. A charge builds its order here, has the
 * platform server sign it, and only then hands it to whichever runtime is there.
 */
import { type ChannelAdapter, runtime, setting, signedIn, signInFailed } from '../contract';
import { type Answers, signOrder, toldOf, toPay, toSignIn } from './channelsoftware';

interface Order {
  readonly amount: string;
  readonly extReserved: string;
  readonly url: string;
  readonly applicationID: string;
  readonly productDesc: string;
  readonly productName: string;
  readonly requestId: string;
  readonly serviceCatalog: string;
  readonly merchantId: string;
  readonly merchantName: string;
  readonly sign: string;
  readonly urlver: string;
  readonly sdkChannel: number;
  readonly publicKey: string;
}
/** Quick games. */
interface QuickGame {
  gameLoginWithReal(login: Answers & { forceLogin: number; appid: string }): void;
  hwPay(payment: Answers & { orderInfo: Order }): void;
}
/** Quick apps: what goes in is JSON, and each answer comes to the one handler of its kind. */
interface QuickApp {
  gameLoginWithReal(login: string): void;
  onGameLoginWithRealResult?: (result: { code: number; GameUserData?: object }) => void;
  pay(payment: string): void;
  onPayResult?: (result: { code: number }) => void;
}
const quickApp = () => runtime<QuickApp>('HwFastappObject');
const appId = () => setting('VITE_HUAWEI_APP_ID');

function signInAtApp(app: QuickApp): void {
  // Whatever isn't 0 is a failure, or a player who has changed his mind.
  app.onGameLoginWithRealResult = ({ code, GameUserData }) =>
    code === 0 ? signedIn({ accesstoken: JSON.stringify(GameUserData) }) : signInFailed();
  // Called only once the handler is in place, so that an answer that comes at once isn't missed.
  app.gameLoginWithReal(JSON.stringify({ appid: appId(), forceLogin: 1 }));
}

function payAtApp(app: QuickApp, order: Order): void {
  const { success, fail } = toldOf('huawei', order.requestId);
  // Each payment puts its own handler in place of the last. A result other than 0 goes to `fail`
  // whole, which logs its code and drops the order.
  app.onPayResult = (result) => (result.code === 0 ? success : fail)(result);
  // JSON within JSON: the order is already a text when the outer object is made into one.
  app.pay(JSON.stringify({ orderInfo: JSON.stringify(order) }));
}

function pay(orderInfo: Order): void {
  const app = quickApp();
  if (app) return payAtApp(app, orderInfo);
  toPay<QuickGame>('hbs')?.hwPay({ orderInfo, ...toldOf('huawei', orderInfo.requestId) });
}

/** Huawei's quick games and quick apps. */
export const huaweihelper: ChannelAdapter = {
  doLogin() {
    const app = quickApp();
    if (app) return signInAtApp(app);
    toSignIn<QuickGame>('hbs')?.gameLoginWithReal({
      forceLogin: 1,
      appid: appId(),
      success: (result) => signedIn({ accesstoken: JSON.stringify(result) }),
      fail: () => signInFailed(),
    });
  },

  doCharge(price, orderId, goodsName, extra, callbackUrl) {
    // A price of 600 gives the amount "6.00". The division is rounded down before the decimals are
    // added, so these are zeros whatever the price.
    const order: Order = {
      amount: `${Math.floor(price / 100)}.00`,
      extReserved: extra,
      url: callbackUrl,
      applicationID: appId(),
      productDesc: goodsName,
      productName: goodsName,
      requestId: orderId,
      serviceCatalog: 'X6',
      merchantId: setting('VITE_HUAWEI_MERCHANT_ID'),
      merchantName: setting('VITE_HUAWEI_MERCHANT_NAME'),
      sign: '',
      urlver: '2',
      sdkChannel: 3,
      publicKey: setting('VITE_HUAWEI_PUBLIC_KEY'),
    };
    // The server's sign takes the place of the one set here, in a copy of the order; `pay` gets
    // that copy.
    signOrder('/sorpplatform/huaweih5Sign', order, pay);
  },
};
