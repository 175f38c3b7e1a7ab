import { paymentCancelled, paymentFailed, paymentStarted, platformServer } from '../channels/contract';
import { findWebChannel } from '../channels/detection';
import type { NativeShell } from '../channels/nativeshell';
import { getPlatformToken, setPlatformToken } from '../data/datamanager';
import { SDK_PLATFORM } from '../data/platforms';
import { services } from '../engine';
import { currencySign } from '../offers/payments/prices';
import { sdkhelper } from '../shell/sdkhelper';
import { askOnSheet } from './sheet';

/**
 * Stands in for the software of a channel, so that signing in and paying can be tried from end to end. `?standin=2031` names
 * the channel by its platform number: those from 2020 come in an Android application, those from 5020 in one for iOS, 3031 is a
 * page. Without a number the game runs without a channel, and only payments are simulated.
 */

/** What the player does on a sheet of the channel. */
export type Choice = 'done' | 'cancelled' | 'failed' | 'late';
export interface Sheet {
  readonly title: string;
  readonly text: string;
  readonly choices: Readonly<Partial<Record<Choice, string>>>;
}
type Ask = (sheet: Sheet) => Promise<Choice>;

/** Seconds until the game's server hears of a late payment. */
const LATE = 10;
const NAME = 'standin';

type Reply = Readonly<Record<string, string>>;
const post = (path: string, fields: Record<string, string | number>): Promise<Reply> =>
  new Promise((resolve, reject) => {
    const body = new URLSearchParams(Object.entries(fields).map(([name, value]) => [name, String(value)]));
    const fail = () => reject(new Error(`${path} gives no answer`));
    const read = (status: number, reply: string) => (status === 200 ? resolve(JSON.parse(reply)) : fail());
    services.http({ method: 'POST', url: platformServer(path), body: String(body), onDone: read, onError: fail });
  });

const call = (entrypoint: string, ...values: readonly unknown[]): void =>
  (globalThis as unknown as Record<string, (...values: readonly unknown[]) => void>)[entrypoint](...values);

/** The name of the player on this device; nobody else can guess it. Pages without https know no `randomUUID`. */
function player(): string {
  const name = services.storage.get(NAME) ?? [...crypto.getRandomValues(new Uint32Array(4))].join('-');
  services.storage.set(NAME, name);
  return name;
}

const signInSheet: Sheet = {
  title: '渠道登录',
  text: '以本机的账户进入游戏',
  choices: { done: '登录', failed: '以失效的凭证登录', cancelled: '取消' },
};
const paySheet = (goods: string, fen: number): Sheet => ({
  title: '渠道支付',
  text: `${goods}　${currencySign()}${fen / 100}`,
  choices: { done: '支付', late: `支付，${LATE} 秒后到账`, failed: '支付失败', cancelled: '取消' },
});

/** The player's token at the channel; '' when he has changed his mind. */
async function signIn(platform: number, ask: Ask): Promise<string> {
  const choice = await ask(signInSheet);
  if (choice !== 'done') return choice === 'failed' ? 'expired' : '';
  return (await post('/channel/signin', { platform: 100 * platform, name: player() })).token;
}

/** Lets the player pay an order, which the game's server hears from the channel. */
async function pay(order: string, goods: string, fen: number, ask: Ask): Promise<Choice> {
  const choice = await ask(paySheet(goods, fen));
  if (choice === 'done' || choice === 'late') await post('/channel/pay', { order, fen, late: choice === 'late' ? LATE : 0 });
  return choice;
}
const codes: Readonly<Record<Choice, number>> = { done: 0, late: 0, cancelled: 1, failed: 2 };

const results: Readonly<Record<Choice, (order: string) => void>> = {
  done: paymentStarted,
  late: paymentStarted,
  cancelled: paymentCancelled,
  failed: paymentFailed,
};

type Calls = Readonly<Record<string, (...values: never[]) => unknown>>;

function androidShell(platform: number, ask: Ask): NativeShell {
  const calls: Calls = {
    getPlatformInfo: () => platform,
    getChannelId: () => 0,
    getDeviceInfo: () => services.device.model,
    async sdkDoLogin(kind?: string) {
      // "0" asks for the last log-in again, and there is none.
      const token = kind === '0' ? '' : await signIn(platform, ask);
      call('onLoginNotify', token ? 0 : 1, token ? `${player()}|${token}||` : '');
    },
    async sdkCharge(price: number, order: string, goods: string) {
      call('onChargeNotify', codes[await pay(order, goods, price, ask)]);
    },
  };
  return { callActivity: (method, _signature, ...values) => calls[method]?.(...(values as never[])) };
}

function iosShell(ask: Ask): NativeShell {
  const calls: Calls = {
    getTotalMemory: () => 4096,
    async 'makePurchase:'(product: string) {
      const price = Number.parseFloat(product.slice('com.pelm.'.length));
      const { late: _, ...choices } = paySheet('', 0).choices;
      const choice = await ask({ ...paySheet(product, 100 * price), choices });
      if (choice !== 'done') return call('extension_callback', { status: '0', code: '', receipt: '' });
      const { receipt } = await post('/channel/buy', { product });
      call('extension_callback', { status: '1', code: '购买成功', receipt });
    },
  };
  return { callClass: (_owner, selector, ...values) => calls[selector]?.(...(values as never[])) };
}

interface Answers {
  success?(result: object): void;
  fail?(reason: object): void;
}

function ucRuntime(ask: Ask) {
  const system = { platform: 'android' };
  return {
    requestScreenOrientation() {},
    getSystemInfo: ({ success }: Answers) => success?.(system),
    getSystemInfoSync: () => system,
    async login({ success, fail }: Answers) {
      const code = await signIn(SDK_PLATFORM.UC_WEB, ask);
      if (code) success?.({ code });
      else fail?.({ code: -1 });
    },
    async showModal({ title, content, cancelText, success }: Answers & Record<'title' | 'content' | 'cancelText', string>) {
      const choice = await ask({ title, text: content, choices: { done: '确定', cancelled: cancelText } });
      success?.({ confirm: choice === 'done', cancel: choice !== 'done' });
    },
    exit: () => services.device.exit(),
    async requestPayment({ order_id, biz_id, success, fail }: Answers & { order_id: string; biz_id: string }) {
      const choice = await pay(order_id, '灯城商号', Number(biz_id), ask);
      if (codes[choice] === 0) success?.({});
      else fail?.({ code: codes[choice] });
    },
  };
}

/** Puts a channel's software around the game; the result takes it away again. */
export async function openStandIn(channel: string | null, ask: Ask = askOnSheet): Promise<() => void> {
  const platform = Number(channel);
  const { os } = services.device;
  const { jniSdkCharge } = sdkhelper;
  const token = getPlatformToken();
  const put = (name: string, value: object) => Object.assign(globalThis, { [name]: value });
  if (platform === SDK_PLATFORM.UC_WEB) put('uc', ucRuntime(ask));
  else if (platform >= 5000) {
    services.device.os = 'iOS';
    put('nativeshell', iosShell(ask));
  } else if (platform >= 2000 && platform < 3000) {
    services.device.os = 'Android';
    put('nativeshell', androidShell(platform, ask));
  } else if (!findWebChannel()) {
    await import('../channels/entrypoints');
    // The wallet that pays.
    setPlatformToken(NAME);
    sdkhelper.jniSdkCharge = async (price, order, goods) => results[await pay(order, goods, price, ask)](order);
  }
  return () => {
    for (const name of ['uc', 'nativeshell']) delete (globalThis as Record<string, unknown>)[name];
    services.device.os = os;
    sdkhelper.jniSdkCharge = jniSdkCharge;
    setPlatformToken(token);
  };
}
