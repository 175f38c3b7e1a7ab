/*
 * Signs in through the code shared by the messengers and pays with a prepay id made by the
 * platform server. Both the order request and the payment go through the `qq` runtime.
 */
import { getTips } from '../../data/configdata';
import { reporter } from '../../engine';
import { showToast } from '../../shell/toasts';
import { type ChannelAdapter, setting } from '../contract';
import { type Answers, preOrderAtMessenger, signInAtMessenger, toldOf, toPay } from './channelsoftware';

interface Qq {
  requestPayment?(payment: Answers & { package: string; bargainor_id: string }): void;
  requestMidasPayment?(payment: Answers & { prepayId: string; starCurrency: number; setEnv: number }): void;
}

function pay(prepayId: string, price: number, orderId: string): void {
  const qq = toPay<Qq>('qq');
  if (!qq) return;
  const told = toldOf('qq', orderId);
  // Where both functions exist, requestPayment is taken. The other one gets the price as well, as
  // starCurrency.
  if (qq.requestPayment) {
    const bargainor_id = setting('VITE_MESSENGER_MERCHANT_ID');
    qq.requestPayment({ package: `prepay_id=${prepayId}`, bargainor_id, ...told });
  } else if (qq.requestMidasPayment) qq.requestMidasPayment({ prepayId, starCurrency: price, setEnv: 0, ...told });
  else reporter.error("qq web can't find any pay function...");
}

/** QQ mini-games. */
export const qqhelper: ChannelAdapter = {
  doLogin: () => signInAtMessenger('qq'),
  preOrder(...order) {
    const refused = () => showToast(getTips('payfail'));
    // A ChargeOrder begins with the price and the order id, which is what `order[0]` and
    // `order[1]` pass on.
    preOrderAtMessenger('qq', order, (prepayId) => pay(prepayId, order[0], order[1]), refused);
  },
};
