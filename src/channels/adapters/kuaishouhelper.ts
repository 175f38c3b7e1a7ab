/*
 * Signs in and pays through the `ks` runtime. Sign-in also asks for the system info, whose
 * platform name is kept in the module and sent with later payments. A payment goes straight to the
 * runtime, with no order made at the platform server first.
 */
import { reporter } from '../../engine';
import { type ChannelAdapter, paymentFailed, paymentStarted, setting, signedIn, signInFailed } from '../contract';
import { type Answers, toPay, toSignIn } from './channelsoftware';

interface Kuaishou {
  login(answers: Answers): void;
  getSystemInfo(answers: Answers<{ platform: string }>): void;
  requestPayment(payment: Answers & Record<string, unknown>): void;
}
/**
 * Keeps its initial value until the runtime has answered; a payment made before then is sent with
 * that.
 */
let system = { platform: '' };

/** Kuaishou mini-games. */
export const kuaishouhelper: ChannelAdapter = {
  doLogin() {
    const ks = toSignIn<Kuaishou>('ks');
    ks?.login({
      success: (result) => signedIn({ accesstoken: JSON.stringify(result) }),
      fail: () => signInFailed(),
    });
    ks?.getSystemInfo({
      success(info) {
        system = info;
      },
    });
  },

  doCharge(price, orderId, _goodsName, extra, _callbackUrl, _channelSku, skuId) {
    // The price goes out undivided as buy_quantity, so 600 is sent as 600.
    toPay<Kuaishou>('ks')?.requestPayment({
      game_user_id: skuId,
      app_id: setting('VITE_KUAISHOU_APP_ID'),
      zone_id: 1,
      os: system.platform,
      currency_type: 'CNY',
      buy_quantity: price,
      user_ip: setting('VITE_KUAISHOU_USER_IP'),
      third_party_trade_no: orderId,
      extension: extra,
      sign: '',
      success(result) {
        console.info(`支付结果: ${JSON.stringify(result)}`);
        paymentStarted(orderId);
      },
      fail(failure) {
        reporter.error(`支付失败: ${JSON.stringify(failure)}`);
        paymentFailed();
      },
    });
  },
};
