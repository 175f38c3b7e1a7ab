import { reporter } from '../engine';
import { getUrlParms } from '../shell/webpage';
import { type Answers, logFailure, toPay, toSignIn } from './adapters/channelsoftware';
import {
  type ChannelAdapter,
  type ChargeOrder,
  paymentCancelled,
  paymentFailed,
  paymentStarted,
  signedIn,
  signInFailed,
} from './contract';

/** Where the page around the game comes from; '' when there is none. */
function around(): string {
  if (globalThis.parent === globalThis.window) return '';
  const address = globalThis.location?.ancestorOrigins?.[0] ?? globalThis.document?.referrer;
  return address ? new URL(address).origin : '';
}

function tell(message: object): boolean {
  const origin = around();
  if (origin) globalThis.parent.postMessage(message, origin);
  else reporter.error('there is no page around the game');
  return Boolean(origin);
}

const results: Readonly<Record<string, () => void>> = {
  started: paymentStarted,
  cancelled: paymentCancelled,
  failed: paymentFailed,
};
function hear({ source, origin, data }: MessageEvent<{ payment?: string } | null>): void {
  if (source === globalThis.parent && origin === around()) results[data?.payment ?? '']?.();
}

const order = (...[price, orderId, goodsName, extra, callbackUrl, channelSku]: ChargeOrder): void => {
  if (!tell({ order: { price, orderId, goodsName, extra, callbackUrl, channelSku } })) paymentFailed();
};

/** A channel that puts the game into a page of its own: the player's identity stands in the address, the page takes orders. */
const inPage = (identity: string) => ({
  doInit: () => globalThis.addEventListener?.('message', hear),
  doLogin: (query = '') => signedIn({ uid: getUrlParms(identity) ?? '', accesstoken: query }),
});
/** Three of them want to know what becomes of the role. */
const doCustomAction = (kind: number, role: object): void => void tell({ role: { kind, ...role } });

export const crazyhelper = {
  ...inPage('uid'),
  doCustomAction,
  preOrder: order,
  /** The player has come to the city: the page can give the game all the room. */
  notifyFocusPlatform: () => void tell({ focus: true }),
} satisfies ChannelAdapter & Record<string, unknown>;
export const sdwhelper: ChannelAdapter = { ...inPage('uid'), doCustomAction, preOrder: order };
export const qunheihelper: ChannelAdapter = { ...inPage('uid'), doCustomAction, doCharge: order };
export const m360helper: ChannelAdapter = { ...inPage('qid'), doCharge: order };

interface VivoGame {
  login(answers: Answers<{ data: { token: string } }>): void;
  pay(payment: Answers & { orderInfo: string }): void;
}

/** Vivo quick games. */
export const vivohelper: ChannelAdapter = {
  doLogin() {
    const success = ({ data }: { data: { token: string } }) => signedIn({ accesstoken: data.token });
    toSignIn<VivoGame>('qg')?.login({ success, fail: () => signInFailed() });
  },
  doCharge(price, orderId, goodsName, extra, callbackUrl) {
    const orderInfo = JSON.stringify({ price, orderId, goodsName, extra, callbackUrl });
    const failed = logFailure('vivo pay: ');
    toPay<VivoGame>('qg')?.pay({
      orderInfo,
      success: () => paymentStarted(orderId),
      fail(failure) {
        failed(failure);
        paymentFailed();
      },
    });
  },
};
