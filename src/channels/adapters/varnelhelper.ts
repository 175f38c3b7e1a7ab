import {
  getPlatformNick,
  getPlatformToken,
  getPlatformUserName,
  setPlatformNick,
  setPlatformToken,
  setPlatformUserName,
  setUserBirthday,
} from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { Component } from '../../engine';
import { APP_ID, antiaddictionmanager } from '../../login/antiaddictionmanager';
import { getPersistRootComponent } from '../../shell/shell';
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

/** Looks into the wallet now and then, whatever scene the player goes to meanwhile. */
class walletwatch extends Component {}
const watch = (): Component | undefined => {
  const root = getPersistRootComponent()?.node;
  return root && (root.getComponent(walletwatch) ?? root.addComponent(walletwatch));
};

/**
 * Accounts and wallet of the maker's own platform. Name and password go to its account server, which vouches for the
 * player; goods are paid with the coins of the wallet, and what is missing there by scanning a code.
 */
export const varnelhelper = {
  iCertifiSwitch: 0,
  iIndulgeSwitch: 0,
  /** Coins in the wallet, in yuan; unknown until the server has been asked. */
  iBalance: undefined as number | undefined,
  pending: null as PendingCharge | null,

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
    this.pending = pending;
    if (this.iBalance !== undefined && this.iBalance >= yuanOf(pending)) this.doBuyGoods();
    else this.topUp(pending);
  },

  topUp(charge: PendingCharge): void {
    const ways: Record<number, () => void> = {
      [ALIPAY]: () => doChargeAli(charge),
      [INSIDE_WECHAT]: () => doChargeWeixinJsApi(charge, () => this.doBuyGoods()),
      [WECHAT_CODE]: () => this.doChargeWeixinNative(charge),
    };
    ways[charge.chargetype]?.();
  },

  /** Pays the pending purchase with coins. */
  doBuyGoods(): void {
    const { pending } = this;
    if (!pending) return;
    const request = form({
      appid: APP_ID,
      cporder: pending.order,
      amount: yuanOf(pending),
      openid: getPlatformNick(),
      skuname: pending.skuname,
      accesstoken: encodeURIComponent(getPlatformToken()),
      extrainfo: pending.extrainfo,
    });
    askPlatform(platformServer('/sorpplatform/varnelh5pay'), request, ({ ret, iRet }) => {
      if (ret === undefined || Number(ret) !== 0) {
        // The wallet may hold less than was thought: the next purchase fills it.
        this.iBalance = undefined;
        return showErrorMsg(iRet, ret);
      }
      this.getVarnelCurrency();
      paymentStarted();
    });
    postEvent(userEvent.hidechargecodepanel);
  },

  getVarnelCurrency(): void {
    const account = { sUserName: getPlatformUserName(), token: encodeURIComponent(getPlatformToken()) };
    const request = form({ cmd: 'queryBalance', iAppId: APP_ID, ...account });
    const read = ({ iRet, ret, iBalance }: Reply) => {
      if (iRet === undefined || Number(iRet) !== 0) return showErrorMsg(ret, iRet);
      this.iBalance = Number(iBalance);
    };
    askPlatform(server(), request, read, { patient: false });
  },

  /** Shows the code with which another device fills the wallet. */
  doChargeWeixinNative(charge: PendingCharge): void {
    orderTopUp(charge, '0', ({ code_url: codeUrl }) => {
      postEvent(userEvent.qrcodepanel, { type: charge.chargetype, codeUrl });
      this.isChargeSuccess();
    });
  },

  /** Waits for money to come into the wallet, and spends it. */
  isChargeSuccess(): void {
    let [before, looks] = [this.iBalance, 0];
    // The first answer comes long before anybody has scanned the code.
    if (before === undefined) this.getVarnelCurrency();
    const timer = watch();
    timer?.unscheduleAll();
    timer?.schedule(() => {
      this.getVarnelCurrency();
      before ??= this.iBalance;
      const paid = before !== undefined && this.iBalance! > before;
      if (paid || ++looks === LOOKS) timer.unscheduleAll();
      if (paid) this.doBuyGoods();
      // Nobody would notice a payment from now on.
      else if (looks === LOOKS) postEvent(userEvent.hidechargecodepanel);
    }, LOOK_SECONDS);
  },
};
