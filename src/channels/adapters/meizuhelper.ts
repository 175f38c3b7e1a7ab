/*
 * Signs in and pays through the `mz` runtime, which takes separate functions instead of one object
 * of callbacks. A payment reports back by status numbers, one of which counts as paid.
 */
import { type ChannelAdapter, paymentStarted, signedIn, signInFailed } from '../contract';
import { toPay, toSignIn } from './channelsoftware';

interface Payment {
  readonly cpNumber: string;
  readonly subject: string;
  readonly desc: string;
  readonly payPrice: number;
}
interface Meizu {
  getToken(success: (player: { uid: string; token: string }) => void, fail: () => void): void;
  pay(payment: Payment, onStatus: (status: number) => void, onMessage: (message: unknown) => void): void;
}
const PAID = 5;

/** Meizu quick games. */
export const meizuhelper: ChannelAdapter = {
  doLogin() {
    const success = ({ uid, token }: { uid: string; token: string }) => signedIn({ uid, accesstoken: token });
    toSignIn<Meizu>('mz')?.getToken(success, () => signInFailed());
  },

  doCharge(price, orderId, goodsName) {
    // A price of 600 becomes a payPrice of 6.
    const payment = { cpNumber: orderId, subject: goodsName, desc: goodsName, payPrice: price / 100 };
    // Other statuses are only logged and end nothing, so a 5 that follows them still counts as
    // paid.
    const onStatus = (status: number) => (status === PAID ? paymentStarted(orderId) : console.info('meizu pay: status', status));
    toPay<Meizu>('mz')?.pay(payment, onStatus, (message) => console.info('meizu pay:', message));
  },
};
