import { getTips } from '../../data/configdata';
import {
  getPlatformNick,
  getPlatformToken,
  getPlatformUserName,
  getServerTime,
  sessionState,
  setPlatformNick,
  setPlatformToken,
  setPlatformUserName,
  setUserBirthday,
} from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { Component, stage } from '../../engine';
import { APP_ID, antiaddictionmanager } from '../../login/antiaddictionmanager';
import { SILENCE_SECONDS } from '../../login/patience';
import { dropPayment, isOnItsWay, lookForPayment } from '../../shell/charge';
import { getPersistRootComponent } from '../../shell/shell';
import { showToast } from '../../shell/toasts';
import { accountServer, type ChargeOrder, form, type LoginNotice, paymentStarted, platformServer, signedIn } from '../contract';
import { ios } from '../nativeshell';
import { askPlatform, packageName, type Reply, showErrorMsg } from './varnelaccount';
import {
  ALIPAY,
  doChargeAli,
  doChargeWeixinJsApi,
  enterWechat,
  INSIDE_WECHAT,
  isWeiXin,
  orderTopUp,
  type PendingCharge,
  WECHAT_CODE,
  yuanOf,
} from './varneltopups';

interface SignedIn {
  readonly openid?: string;
  readonly token?: string;
  readonly username?: string;
  readonly birthday?: string;
}

const server = () => accountServer('/gxsdkgate/UserServer');
const LOOK_SECONDS = 2;
const LOOKS = 30;

/** Seconds after which a payment without an answer may have brought its goods all the same. */
const SILENCE = 12;

/** A payment that the server hasn't answered. */
interface Unanswered extends PendingCharge {
  readonly since: number;
  /** Coins that were there before it. */
  readonly before: number;
  /** The answer may still come. */
  isAwaited: boolean;
  /** Its coins have gone, so its goods are on their way. */
  isTaken?: boolean;
}

/** Keeps time for the wallet, whatever scene the player goes to meanwhile. */
class walletwatch extends Component {}
const watch = (): Component | undefined => {
  const root = getPersistRootComponent()?.node;
  return root && (root.getComponent(walletwatch) ?? root.addComponent(walletwatch));
};

/** The wallet of who has signed in, and what he is about to pay. */
export const wallet = sessionState(() => ({
  /** Coins, in yuan; unknown until the server has been asked. */
  iBalance: undefined as number | undefined,
  pending: null as PendingCharge | null,
  /** The latest first. */
  unanswered: [] as readonly Unanswered[],
}));
const canPay = (charge: PendingCharge): boolean => wallet.iBalance !== undefined && wallet.iBalance >= yuanOf(charge);

/** The balance tells it until something else is paid. */
const isTaken = (payment: Unanswered): boolean => (payment.isTaken ||= Number(wallet.iBalance) < payment.before);
function tellTaken({ order, since }: Unanswered): void {
  paymentStarted(order);
  if (isOnItsWay(order, since)) showToast(getTips('payonitsway'));
}

/**
 * Accounts and wallet of the maker's own platform. Name and password go to its account server, which vouches for the
 * player; goods are paid with the coins of the wallet, and what is missing there by scanning a code.
 */
export const varnelhelper = {
  iCertifiSwitch: 0,
  iIndulgeSwitch: 0,

  // ---- the account

  /** Introduces the game to the account server; `websdkinitnotify` tells that it may be asked. */
  doInitWebSdk(): void {
    antiaddictionmanager.setRequestUrl(server());
    const request = { cmd: 'CMD_INIT_SDK', iAppId: APP_ID, sPackName: packageName() };
    askPlatform(server(), JSON.stringify(request), ({ iCertifiSwitch, iIndulgeSwitch }) => {
      antiaddictionmanager.setCertifiSwitchIsOpen(Boolean(Number(iCertifiSwitch)));
      antiaddictionmanager.setIndulgeSwitch(Boolean(Number(iIndulgeSwitch)));
      const notice: LoginNotice = { ret: 0, logininfo: { uid: '', accesstoken: '', token: '', sid: '' } };
      postEvent(userEvent.websdkinitnotify, notice);
    });
  },

  /** Signs in, or registers when the password is given twice; `loginnotify` tells of success. */
  doLogin(name = '', password = '', repeated?: string): void {
    // A new account is asked for the player's real name next, without ever having been introduced.
    antiaddictionmanager.setRequestUrl(server());
    const account = { iAppId: APP_ID, uid: name, pwd: password };
    const request = repeated
      ? { cmd: 'CMD_DO_REGISTRY', pwdconfirm: repeated, iAccountType: 1, ...account }
      : { cmd: 'CMD_DO_LOGIN', iRoleIndex: 0, ...account };
    askPlatform(server(), JSON.stringify(request), ({ loginData, ret }) => {
      const { openid = '', token = '', username = '', birthday = '' } = (loginData ?? {}) as SignedIn;
      const tellShell = (answer: string) => void ios('AppController', repeated ? 'sendRegister:' : 'sendLogin:', answer);
      if (!token) {
        tellShell('NO');
        return showErrorMsg(ret);
      }
      setPlatformNick(openid);
      setPlatformToken(token);
      setPlatformUserName(username);
      setUserBirthday(birthday);
      wallet.iBalance = undefined;
      signedIn({ accesstoken: token });
      tellShell('YES');
    });
  },

  /** The start inside WeChat's browser, whose players pay there. */
  doInit(): void {
    if (isWeiXin()) enterWechat();
    const request = form({ cmd: 'doInitSDK', iAppId: APP_ID, sPackName: packageName() });
    askPlatform(server(), request, ({ iRet, ret, iCertifiSwitch, iIndulgeSwitch }) => {
      if (Number(iRet) !== 0) return showErrorMsg(ret, iRet);
      Object.assign(this, { iCertifiSwitch, iIndulgeSwitch });
    });
  },

  // ---- the wallet

  doCharge(...[count, order, skuname, extrainfo, url, productID]: ChargeOrder): void {
    const pending = { count, order, skuname, extrainfo, url, productID, chargetype: WECHAT_CODE };
    wallet.pending = pending;
    const open = wallet.unanswered.filter((payment) => isOnItsWay(payment.order, payment.since));
    wallet.unanswered = open;
    // Goods that come would be taken for those of the new order.
    const giveUp = () => open.some((payment) => payment.order === order) || dropPayment(order);
    const awaited = open.find(({ isAwaited }) => isAwaited);
    if (awaited) {
      giveUp();
      return showToast(awaited.extrainfo === extrainfo ? getTips('payonitsway') : '上一笔还在路上，稍等片刻再买这个');
    }
    if (!open.length && canPay(pending)) return this.doBuyGoods(pending);
    // Money may have reached the wallet unseen, after a reload or later than anybody looked: it isn't asked for twice.
    this.getVarnelCurrency(() => {
      if (wallet.pending !== pending) return;
      const paid = open.filter(isTaken).find((payment) => payment.extrainfo === extrainfo);
      if (paid) {
        giveUp();
        tellTaken(paid);
      } else if (canPay(pending)) this.doBuyGoods(pending);
      else this.topUp(pending);
    });
  },

  topUp(charge: PendingCharge): void {
    const ways: Record<number, () => void> = {
      [ALIPAY]: () => doChargeAli(charge),
      [INSIDE_WECHAT]: () => doChargeWeixinJsApi(charge, () => this.doBuyGoods(charge)),
      [WECHAT_CODE]: () => this.doChargeWeixinNative(charge),
    };
    ways[charge.chargetype]?.();
  },

  /**
   * Pays a purchase with coins, unless somebody else has signed in or something else is being bought. It is asked for once: a
   * server may take the coins each time.
   */
  doBuyGoods(pending: PendingCharge): void {
    if (wallet.pending !== pending) return;
    const request = form({
      appid: APP_ID,
      cporder: pending.order,
      amount: yuanOf(pending),
      openid: getPlatformNick(),
      skuname: pending.skuname,
      accesstoken: encodeURIComponent(getPlatformToken()),
      extrainfo: pending.extrainfo,
    });
    const unanswered: Unanswered = { ...pending, since: getServerTime(), before: Number(wallet.iBalance), isAwaited: true };
    wallet.unanswered = [unanswered, ...wallet.unanswered.filter(isTaken)];
    // Until the server has answered, nobody knows what is left.
    Object.assign(wallet, { pending: null, iBalance: undefined });
    const look = () => lookForPayment(undefined, undefined, false);
    // The line may have broken on the way back: whoever has paid sees his goods, or hears of them, before he taps again.
    const check = () => {
      if (!wallet.unanswered.includes(unanswered) || !unanswered.isAwaited) return;
      unanswered.isAwaited = false;
      look();
      void stage.after(SILENCE).then(look);
      this.getVarnelCurrency(() => (isTaken(unanswered) ? tellTaken(unanswered) : showToast(getTips('networkerror'))));
    };
    // A moment later the player would be told to try again.
    void stage.after(SILENCE_SECONDS - 0.5).then(check);
    const read = ({ ret, iRet }: Reply) => {
      wallet.unanswered = wallet.unanswered.filter((payment) => payment !== unanswered);
      if (ret === undefined || Number(ret) !== 0) return showErrorMsg(iRet, ret);
      this.getVarnelCurrency();
      paymentStarted(pending.order);
    };
    askPlatform(platformServer('/sorpplatform/varnelh5pay'), request, read, { onFail: check });
    postEvent(userEvent.hidechargecodepanel);
  },

  /** With `onKnown` the player waits for the answer. */
  getVarnelCurrency(onKnown?: () => void): void {
    const sUserName = getPlatformUserName();
    const account = { sUserName, token: encodeURIComponent(getPlatformToken()) };
    const request = form({ cmd: 'queryBalance', iAppId: APP_ID, ...account });
    const read = ({ iRet, ret, iBalance }: Reply) => {
      if (sUserName !== getPlatformUserName()) return;
      if (Number(iRet) !== 0 || iBalance === undefined) return showErrorMsg(ret, iRet);
      wallet.iBalance = Number(iBalance);
      onKnown?.();
    };
    askPlatform(server(), request, read, { patient: Boolean(onKnown) });
  },

  /** Shows the code with which another device fills the wallet. */
  doChargeWeixinNative(charge: PendingCharge): void {
    orderTopUp(charge, '0', ({ code_url: codeUrl }) => {
      if (wallet.pending !== charge) return;
      postEvent(userEvent.qrcodepanel, { type: charge.chargetype, codeUrl });
      this.isChargeSuccess(charge);
    });
  },

  /** Waits until the wallet holds enough for a purchase, and spends it. */
  isChargeSuccess(charge: PendingCharge): void {
    let looks = 0;
    const timer = watch();
    timer?.unscheduleAll();
    timer?.schedule(() => {
      if (wallet.pending !== charge) return timer.unscheduleAll();
      this.getVarnelCurrency();
      const paid = canPay(charge);
      if (paid || ++looks === LOOKS) timer.unscheduleAll();
      if (paid) this.doBuyGoods(charge);
      // The last look: nobody would notice a payment from now on, so the code is taken away.
      else if (looks === LOOKS) postEvent(userEvent.hidechargecodepanel);
    }, LOOK_SECONDS);
  },
};
