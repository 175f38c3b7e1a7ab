/*
 * Takes a purchase's money at Alipay or WeChat. Alipay is paid for the order itself: the request
 * goes to the platform server for a signature and then to the gateway. WeChat fills the wallet
 * instead: `orderTopUp` fetches an order, which the caller shows as a code or hands to the pay
 * sheet of the page. That sheet builds on `enterWechat`, which loads WeChat's script and brings
 * the `openId` kept here, so it has to have run first.
 */
import { getPlatformNick, getPlatformToken, getServerTime } from '../../data/datamanager';
import { dateToString } from '../../data/times';
import { reporter } from '../../engine';
import { APP_ID } from '../../login/antiaddictionmanager';
import { getUrlParms } from '../../shell/webpage';
import {
  accountServer,
  form,
  loadFixedScript,
  paymentCancelled,
  paymentFailed,
  paymentStarted,
  platformServer,
  runtime,
  setting,
} from '../contract';
import { askPlatform, type Reply, showErrorMsg } from './varnelaccount';

/** The purchase under way. */
export interface PendingCharge {
  /** In fen. */
  readonly count: number;
  readonly order: string;
  readonly skuname: string;
  readonly extrainfo: string;
  readonly url: string;
  readonly productID: number | string;
  readonly chargetype: number;
}
/**
 * Fen to yuan without rounding: 600 gives 6, and 650 gives 6.5. Alipay's total is padded to two
 * decimals by its caller.
 */
export const yuanOf = ({ count }: PendingCharge): number => count / 100;

/** Ways to put money into the wallet. */
export const ALIPAY = 5;
export const INSIDE_WECHAT = 7;
/**
 * The number also travels to the server as the order's `type`, so it can't be changed on this side
 * alone.
 */
export const WECHAT_CODE = 8;

/** An order for as much money as the purchase costs; `onOrder` gets what WeChat needs for it. */
export function orderTopUp(charge: PendingCharge, orderass: string, onOrder: (order: Reply) => void): void {
  // The order is JSON inside a single form field, with numbers written as strings: 600 fen go out
  // as "6".
  const orderinfo = JSON.stringify({
    appid: APP_ID,
    openid: String(getPlatformNick()),
    token: encodeURIComponent(getPlatformToken()),
    amount: String(yuanOf(charge)),
    type: String(charge.chargetype),
  });
  const read = ({ ret, orderinfo: order }: Reply) => {
    // A missing `ret` becomes NaN, which isn't 0 either, so such an answer counts as failed.
    if (Number(ret) !== 0) return paymentFailed();
    // A missing order reads as the text "undefined", which JSON.parse refuses. The block spans
    // `onOrder` too, so what that throws at once also ends as a failed payment.
    try {
      onOrder(JSON.parse(String(order)));
    } catch (error) {
      reporter.error('the order for the wallet is unreadable:', error);
      paymentFailed();
    }
  };
  const request = form({ orderinfo, ordertype: '1', orderass });
  askPlatform(accountServer('/gxsdk/getorder'), request, read, { onFail: paymentFailed, asForm: true });
}

// ---- Alipay

/** Pays the game's own order at Alipay; nothing goes through the wallet. */
export function doChargeAli(charge: PendingCharge): void {
  const request = {
    app_id: setting('VITE_ALIPAY_APP_ID'),
    method: 'alipay.trade.wap.pay',
    format: 'JSON',
    charset: 'utf-8',
    sign_type: 'RSA2',
    sign: '',
    timestamp: dateToString(getServerTime()),
    version: '1.0',
    biz_content: JSON.stringify({
      subject: charge.skuname,
      out_trade_no: charge.order,
      total_amount: yuanOf(charge).toFixed(2),
      goods_type: '0',
      passback_params: encodeURIComponent(charge.extrainfo),
    }),
  };
  // The signature replaces the empty one. The other values, the timestamp among them, come from
  // the same object that the server was shown.
  const pay = ({ sign }: Reply) => doAliPay({ ...request, sign: String(sign) }, charge.order);
  askPlatform(platformServer('/sorpplatform/varnelh5SignAli'), JSON.stringify(request), pay, { onFail: paymentFailed });
}

/**
 * Compared strictly, so the code has to come as a string.
 */
const PAID = '10000';
function doAliPay({ format: _, ...signed }: Record<string, string>, order: string): void {
  // The gateway wraps its answer in a field named after the method. Where that is missing, the
  // code is undefined and the payment counts as failed.
  const read = ({ alipay_trade_wap_pay_response: response }: Reply) =>
    (response as { code?: string } | undefined)?.code === PAID ? paymentStarted(order) : paymentFailed();
  askPlatform(setting('VITE_ALIPAY_GATEWAY'), form(signed), read, { onFail: paymentFailed });
}

// ---- WeChat's own browser

interface WechatOrder {
  readonly appid: string;
  readonly timestamp: string;
  readonly noncestr: string;
  readonly prepayid: string;
  readonly sign: string;
}
interface WechatPage {
  config(options: object): void;
  ready(run: () => void): void;
  error(run: (reason: { errMsg?: string }) => void): void;
  chooseWXPay(payment: object): void;
}

/** The page as it was opened: WeChat sends the player back there. */
const opened = globalThis.location?.href ?? '';
/** Who the player is at WeChat; known in its browser only. */
let openId = '';

export const isWeiXin = (): boolean => /micromessenger/i.test(globalThis.navigator?.userAgent ?? '');

/** Learns who the player is at WeChat, which takes a detour over a page of its own. */
export function enterWechat(): void {
  loadFixedScript(setting('VITE_WECHAT_SDK_URL'), setting('VITE_WECHAT_SDK_DIGEST'), () => {
    // This runs twice on the way in: without a code the page gives way to WeChat's, and when
    // WeChat opens it again with a code, that is exchanged for the player's id.
    const code = getUrlParms('code');
    if (code) return getOpenId(code);
    const appid = setting('VITE_WECHAT_ACCOUNT_ID');
    const redirect_uri = encodeURIComponent(opened);
    const query = form({ appid, redirect_uri, response_type: 'code', scope: 'snsapi_base' });
    // `replace` keeps this page out of the history, so going back doesn't start the detour again.
    globalThis.location.replace(`${setting('VITE_WECHAT_AUTHORIZE_URL')}?${query}#wechat_redirect`);
  });
}
function getOpenId(code: string): void {
  const read = ({ ret, openid }: Reply) => {
    if (Number(ret) !== 0) return showErrorMsg(ret);
    openId = String(openid);
  };
  askPlatform(accountServer('/gxsdk/weixingetopenid'), form({ code }), read);
}

/** Opens WeChat's pay sheet; `onPaid` is told when the money is in the wallet. */
export function doChargeWeixinJsApi(charge: PendingCharge, onPaid: () => void): void {
  orderTopUp(charge, openId, (order) => doGetWxConfig(order as unknown as WechatOrder, onPaid));
}
function doGetWxConfig(order: WechatOrder, onPaid: () => void): void {
  // The order has been made by now, but without the script's global there is no sheet to pay it
  // with.
  const wx = runtime<WechatPage>('wx');
  if (!wx) return paymentFailed();
  wx.config({
    debug: false,
    appId: setting('VITE_WECHAT_ACCOUNT_ID'),
    timestamp: order.timestamp,
    nonceStr: order.noncestr,
    signature: order.sign,
    jsApiList: ['chooseWXPay', 'scanQRCode'],
  });
  wx.error(({ errMsg }) => reporter.error(`wechat config: ${errMsg}`));
  // WeChat accepts the call for its sheet once the configuration has been checked, which `ready`
  // tells.
  wx.ready(() => doWeixinJsApi(wx, order, onPaid));
}
function doWeixinJsApi(wx: WechatPage, order: WechatOrder, onPaid: () => void): void {
  wx.chooseWXPay({
    timestamp: order.timestamp,
    nonceStr: order.noncestr,
    package: `prepay_id=${order.prepayid}`,
    signType: 'MD5',
    paySign: order.sign,
    appId: order.appid,
    // The goods aren't bought yet at this point: `onPaid` goes on to spend the coins.
    success: ({ errMsg }: { errMsg: string }) => (errMsg === 'chooseWXPay:ok' ? onPaid() : paymentFailed()),
    cancel: paymentCancelled,
  });
}
