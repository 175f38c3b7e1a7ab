import { reporter } from '../../engine';
import { networkhelper } from '../../login/networkhelper';
import { dropPayment } from '../../shell/charge';
import {
  type ChargeOrder,
  form,
  paymentFailed,
  paymentStarted,
  platformServer,
  runtime,
  signedIn,
  signInFailed,
} from '../contract';

// What several adapters do in the same way.

/** How a channel's runtime answers: one of the two is called. */
export interface Answers<Result = unknown> {
  readonly success?: (result: Result) => void;
  readonly fail?: (failure?: Failure) => void;
}
/** Each runtime has names of its own for the same two things. */
interface Failure {
  readonly code?: number | string;
  readonly errCode?: number | string;
  readonly msg?: string;
  readonly message?: string;
  readonly errMsg?: string;
}

/** Logs why a channel has failed, and nothing else of its answer: tokens may stand there. */
export const logFailure =
  (what: string) =>
  (failure: Failure = {}): void => {
    const { code, errCode, msg, message, errMsg } = failure;
    reporter.error(what + (errMsg ?? message ?? msg ?? ''), code ?? errCode);
  };

/** How a runtime tells what has become of a payment. That it was called off, its player knows. */
export const toldOf = (channel: string, orderId: string): Required<Answers> => ({
  success: () => paymentStarted(orderId),
  fail(failure) {
    logFailure(`${channel} pay: `)(failure);
    dropPayment(orderId);
  },
});

/** The channel's software. Where it is missing, the player hears at once that nothing comes of his tap. */
function softwareOf<Software>(name: string, missing: () => void): Software | undefined {
  const software = runtime<Software>(name);
  if (software) return software;
  reporter.error(`${name} is missing on this page`);
  missing();
}
export const toSignIn = <Software>(name: string) => softwareOf<Software>(name, () => signInFailed());
export const toPay = <Software>(name: string) => softwareOf<Software>(name, paymentFailed);

// ---- orders of the platform server

/** A text from outside as one field of a form: none of its signs may begin another. */
export const asValue = (text: string): string => text.replace(/[&%+]/g, encodeURIComponent);

/** Has the platform server make an order at the channel. What is no order, or no answer, is a payment that failed. */
export function preOrder<Order extends object>(
  path: string,
  body: string,
  isOrder: (reply: Partial<Order>) => unknown,
  pay: (order: Order) => void,
  headers?: Record<string, string>,
): void {
  const read = (reply: object) => (isOrder(reply) ? pay(reply as Order) : paymentFailed());
  networkhelper.sendRequest(platformServer(path), body, read, paymentFailed, headers);
}

/** Has the platform server sign an order that was made here. The channel is who checks the signature. */
export function signOrder<Order extends object>(path: string, order: Order, pay: (signed: Order) => void): void {
  const signed = ({ sign }: { sign?: string }) => pay({ ...order, sign });
  preOrder(path, JSON.stringify(order), () => true, signed);
}

// ---- the two messengers, whose runtimes are alike

interface Messenger {
  login(answers: Answers<{ code?: string; errMsg?: string }>): void;
  request(request: Answers<{ data?: { result_code?: string; prepay_id?: string } }> & Record<string, unknown>): void;
}

export function signInAtMessenger(name: string): void {
  toSignIn<Messenger>(name)?.login({
    success: (result) => (result.code ? signedIn({ accesstoken: result.code }) : logFailure('登录失败！')(result)),
  });
}

/** The order travels through the runtime's own network; a request that gets lost there is told to nobody. */
export function preOrderAtMessenger(
  name: string,
  [price, orderId, goodsName, extra]: ChargeOrder,
  pay: (prepayId: string) => void,
  refused: () => void,
): void {
  toPay<Messenger>(name)?.request({
    url: platformServer('/sorpplatform/qqh5order'),
    method: 'POST',
    data: form({ out_trade_no: orderId, total_fee: price, body: goodsName, attach: extra }),
    success: ({ data }) => (data?.result_code === 'SUCCESS' ? pay(data.prepay_id ?? '') : refused()),
  });
}
