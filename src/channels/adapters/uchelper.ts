/*
 * Signs in and pays through the `uc` runtime. Start-up asks for landscape and for the platform
 * name, which is kept in the module and sent with later orders. When sign-in fails, a dialog lets
 * the player try again or leave. For a payment the platform server makes an order, and three
 * fields of its reply go to the runtime.
 */
import { type ChannelAdapter, form, runtime, signedIn } from '../contract';
import { type Answers, asValue, logFailure, preOrder, toldOf, toPay, toSignIn } from './channelsoftware';

interface Order {
  readonly order_id: string;
  readonly biz_id: string;
  readonly token: string;
}
interface Uc {
  requestScreenOrientation(options: Answers & { orientaiton: number }): void;
  getSystemInfo(answers: Answers<{ platform: string }>): void;
  getSystemInfoSync(): object;
  login(answers: Answers<{ code: string }>): void;
  showModal(dialog: Answers<{ confirm?: boolean; cancel?: boolean }> & Record<'title' | 'content' | 'cancelText', string>): void;
  exit(): void;
  requestPayment(payment: Answers & Order): void;
}
const LANDSCAPE = 2;
const FORM = { 'Content-Type': 'application/x-www-form-urlencoded' };
/**
 * Comes by callback; an order made before then carries the initial value.
 */
let platform = '';

function pay({ biz_id, token, order_id }: Order, orderId: string): void {
  toPay<Uc>('uc')?.requestPayment({ biz_id, token, order_id, ...toldOf('uc', orderId) });
}

/** UC mini-games. */
export const uchelper: ChannelAdapter = {
  doInit() {
    const uc = runtime<Uc>('uc');
    // The runtime spells it so.
    uc?.requestScreenOrientation({ orientaiton: LANDSCAPE, fail: logFailure('uc orientation: ') });
    uc?.getSystemInfo({
      success(info) {
        platform = info.platform;
      },
    });
  },

  doLogin() {
    const uc = toSignIn<Uc>('uc');
    // Confirming runs doLogin from the start, so a further failure asks again, as often as it
    // takes.
    const askAgain = () =>
      uc?.showModal({
        title: '登录失败',
        content: '是否重新登录？',
        cancelText: '退出游戏',
        success({ confirm, cancel }) {
          if (confirm) uchelper.doLogin();
          else if (cancel) uc.exit();
        },
      });
    uc?.login({ success: ({ code }) => signedIn({ token: code }), fail: askAgain });
  },

  preOrder(price, orderId, goodsName, extra) {
    const uc = toPay<Uc>('uc');
    if (!uc) return;
    // The JSON may hold `&`, `%` or `+`, which would break up the form: `a&b` goes in as `a%26b`.
    const sys_info = asValue(JSON.stringify(uc.getSystemInfoSync()));
    const order = form({ platform, title: goodsName, total_amount: price, ext: extra, sys_info });
    const payIt = (made: Order) => pay(made, orderId);
    // A reply without an order_id ends in paymentFailed.
    preOrder<Order>('/sorpplatform/uch5order', `&${order}`, ({ order_id }) => order_id, payIt, FORM);
  },
};
