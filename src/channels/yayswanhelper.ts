import { getTips } from '../data/configdata';
import { logoutGame } from '../shell/navigation';
import { showToast } from '../shell/toasts';
import { paymentStarted, signedIn } from './contract';

/** The channel has one way of telling for everything. */
interface Result {
  readonly ret?: number | string;
  readonly token?: number | string;
  readonly userId?: number | string;
}

/** Log-ins and payments of the Yayawan channel on iOS. */
const yayswanhelper = {
  doCharge({ ret }: Result): void {
    if (Number(ret) === 0) paymentStarted();
    else showToast(getTips(Number(ret) === 1 ? 'paycancel' : 'payfail'));
  },
  /** The token 0 stands for somebody who has signed out. */
  doLogin({ token, userId }: Result): void {
    if (Number(token) === 0) return logoutGame();
    const player = String(userId ?? '');
    signedIn({ uid: player, accesstoken: String(token), sid: player });
  },
};

/** Who signs in brings a token; a payment doesn't. */
const isPayment = ({ ret, token }: Result): boolean => Number(ret ?? 0) !== 0 || token === undefined;

Object.assign(globalThis, {
  yywIosCallback: (result: Result) => (isPayment(result) ? yayswanhelper.doCharge(result) : yayswanhelper.doLogin(result)),
});
