/*
 * Loads the channel's script, reads the player from it and pays through it. The script has to have
 * run before sign-in or payment: both look up the object it leaves on the page and are told as
 * failed without it. A charge reads account and session afresh, has the platform server sign the
 * order, and passes the signed order to the script.
 */
import { type ChannelAdapter, loadFixedScript, paymentStarted, runtime, setting, signedIn } from '../contract';
import { logFailure, signOrder, toPay, toSignIn } from './channelsoftware';

interface Order {
  readonly appId: string;
  readonly appAccountId: string | number;
  readonly session: string;
  readonly cpOrderId: string;
  readonly cpUserInfo: string;
  readonly displayName: string;
  readonly feeValue: number;
  readonly sign: string;
}
interface XiaomiSdk {
  ready(options: { zIndex: number; pin: number }, done: () => void): void;
  getBaseData(): { appAccountId: string | number; session: string };
  pay(order: Order): void;
  payResult(listener: (result: { code?: number; msg?: string }) => void): void;
}
/** Comes with the channel's script. */
const SDK = 'hy_wy_sdk';
let is_inited = false;

function pay(order: Order): void {
  const sdk = toPay<XiaomiSdk>(SDK);
  // toPay has already told the player, so returning is enough.
  if (!sdk) return;
  sdk.pay(order);
  sdk.payResult(({ code, msg }) => console.info('xiaomi pay', code, msg));
  paymentStarted(order.cpOrderId);
}

/** Games on Xiaomi's pages. */
export const mihelper: ChannelAdapter = {
  doInit() {
    if (is_inited) return;
    // Set before the script has loaded, so that a second doInit in the meantime doesn't load it
    // again.
    is_inited = true;
    loadFixedScript(setting('VITE_XIAOMI_SDK_URL'), setting('VITE_XIAOMI_SDK_DIGEST'), () => {
      const sdk = runtime<XiaomiSdk>(SDK);
      if (sdk) sdk.ready({ zIndex: 9999, pin: 1 }, () => console.info('xiaomi sdk ready'));
      else logFailure('xiaomi sdk: ')();
    });
  },

  doLogin() {
    const player = toSignIn<XiaomiSdk>(SDK)?.getBaseData();
    if (player) signedIn({ uid: String(player.appAccountId), accesstoken: String(player.session) });
  },

  doCharge(price, orderId, goodsName, extra) {
    const player = toPay<XiaomiSdk>(SDK)?.getBaseData();
    // Without the script it ends here, before the server is asked to sign anything.
    if (!player) return;
    const order: Order = {
      appId: setting('VITE_XIAOMI_APP_ID'),
      appAccountId: player.appAccountId,
      session: player.session,
      cpOrderId: orderId,
      cpUserInfo: extra,
      displayName: goodsName,
      feeValue: price,
      sign: '',
    };
    signOrder('/sorpplatform/mih5sign', order, pay);
  },
};
