// Has the modules for itself.
import { afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { play } from '../../../tests/game';
import { getTips, loadAllTables } from '../../data/configdata';
import { getProfileDb, setPlatformToken } from '../../data/datamanager';
import { registeNotificationCenter, removeNotificationCenterEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { type HttpRequest, reporter, services } from '../../engine';
import type { ChannelAdapter, ChargeOrder, LoginNotice } from '../contract';
import { bilibilihelper } from './bilibilihelper';
import { huaweihelper } from './huaweihelper';
import { kuaishouhelper } from './kuaishouhelper';
import { meizuhelper } from './meizuhelper';
import { mihelper } from './mihelper';
import { oppohelper } from './oppohelper';
import { qqhelper } from './qqhelper';
import { sogohelper } from './sogohelper';
import { uchelper } from './uchelper';
import { wxhelper } from './wxhelper';

/**
 * The channels' own functions take one object that holds both handlers along with the other
 * options.
 */
type Callbacks = Record<'success' | 'fail', (result?: unknown) => void>;
type Call = (options: Callbacks & Record<string, unknown>) => void;
/**
 * Answers at once, within the call itself, so a test can look at what was heard right after it,
 * without waiting.
 */
const succeeds =
  (result?: unknown): Call =>
  (options) =>
    options.success(result);
const fails =
  (result?: unknown): Call =>
  (options) =>
    options.fail(result);

/**
 * The price is 650 in hundredths of a yuan, and each channel wants it differently: Bilibili's form
 * says 6.5, UC's 650, Huawei's order 6.00, and Sogou gets 650 as money and 65 as coin. The fourth
 * field is passed through as extra information.
 */
const order: ChargeOrder = [650, 'order7', '60玉贝', '1|10001|1|302200', 'https://pay.example/back', 1, 1];
/** What the game hears: of log-ins their fields, of payments how they began or ended. */
let heard: unknown[] = [];
/**
 * In the order they were sent; the tests pick them by index.
 */
let sent: HttpRequest[] = [];
/** What the platform server replies: a status, or an object. */
let reply: number | object = {};

/**
 * Stands in for the HTTP service and replies before it returns. A number becomes that status with
 * an empty body, an object becomes status 200 with its JSON.
 */
const answer: typeof services.http = (request) => {
  sent.push(request);
  if (typeof reply === 'number') request.onDone(reply, '');
  else request.onDone(200, JSON.stringify(reply));
  // The caller gets a handle as from a real request, but the reply has been given already, so
  // there is nothing to abort.
  return { abort() {} };
};

/**
 * Flattened to result, uid, access token, token and sid. So a code from Bilibili reads [0, '', '',
 * 'c', ''], while a token from OPPO stands one place earlier.
 */
const onLogin = ({ data }: { data: LoginNotice }) => {
  const { uid, accesstoken, token, sid } = data.logininfo;
  heard.push([data.ret, uid, accesstoken, token, sid]);
};
const onCharge = () => heard.push('started');

beforeAll(loadAllTables);
beforeEach(() => {
  // Must come before the registrations below: the new array is also the target they are registered
  // with.
  [heard, sent, reply] = [[], [], {}];
  vi.spyOn(reporter, 'error').mockImplementation(() => {});
  vi.spyOn(console, 'info').mockImplementation(() => {});
  // The page-wide function that hears how a payment ended. In the tables below, 1 stands for a
  // cancelled payment and 2 for a failed one.
  vi.stubGlobal('onChargeNotify', (code: number) => heard.push(code));
  registeNotificationCenter(userEvent.loginnotify, onLogin, heard);
  registeNotificationCenter(userEvent.begincharge, onCharge, heard);
  services.http = answer;
});
// The stubbed globals have to go after each case, or the rows for a page without the channel's
// software would still find some. The listeners go too, or one log-in would be heard several
// times.
afterEach(() => {
  removeNotificationCenterEvent(userEvent.loginnotify);
  removeNotificationCenterEvent(userEvent.begincharge);
  vi.unstubAllGlobals();
});

const put = (globals: Record<string, unknown>) => {
  for (const [name, value] of Object.entries(globals)) vi.stubGlobal(name, value);
};
/**
 * Takes preOrder where an adapter has it, and doCharge otherwise. The function is called by
 * itself, without the adapter as its this, so neither method may rely on it.
 */
const pay = (adapter: ChannelAdapter) => (adapter.preOrder ?? adapter.doCharge)!(...order);

/** The quick app of Huawei answers through handlers that the game hangs on it. */
const quickApp = (code: number) => ({
  // The handler is looked up on the object at the moment of the call, so the adapter has to hang
  // it there before it asks for the log-in.
  gameLoginWithReal() {
    (this as unknown as Record<string, (result: object) => void>).onGameLoginWithRealResult({ code, GameUserData: { id: 7 } });
  },
  pay() {
    (this as unknown as Record<string, (result: object) => void>).onPayResult({ code });
  },
});
/**
 * One number steers both calls. Zero refuses the log-in; any other lets it through and is handed
 * back as the payment's status: 5 counts as started, 2 is passed over in silence.
 */
const mz = (paid: number) => ({
  getToken: (done: (player: object) => void, failed: () => void) => (paid ? done({ uid: 'u', token: 't' }) : failed()),
  pay: (_: object, status: (code: number) => void) => status(paid),
});
/**
 * Its pay calls nobody back, so the started payment expected below can't depend on an answer from
 * the channel.
 */
const mi = { getBaseData: () => ({ appAccountId: 7, session: 's' }), pay() {}, payResult() {} };

describe('signing in through a channel', () => {
  // The first log-in fails and later ones succeed, as the counter is read before it rises.
  // Confirming the dialog therefore leads to a second try with a code, and cancelling it to exit.
  // Each row calls this for itself and so has its own counter.
  const modal = (answer: object) => {
    let tries = 0;
    return {
      login: (options: Callbacks) => (tries++ ? options.success({ code: 'c' }) : options.fail()),
      showModal: succeeds(answer),
      exit: () => heard.push('left'),
    };
  };
  // Each row gives a name, the adapter, the globals its channel would provide and all that the
  // game should hear. A refusal is a notice with -1, whereas an empty list means that no notice
  // came at all, as when a log-in succeeds without a code.
  test.each<[string, ChannelAdapter, Record<string, unknown>, unknown[]]>([
    ['Bilibili', bilibilihelper, { bl: { login: succeeds({ code: 'c' }) } }, [[0, '', '', 'c', '']]],
    ['Bilibili, without a code', bilibilihelper, { bl: { login: succeeds({}) } }, []],
    ['OPPO', oppohelper, { qg: { login: succeeds({ data: { token: 't' } }) } }, [[0, '', 't', '', '']]],
    ['QQ', qqhelper, { qq: { login: succeeds({ code: 'c' }) } }, [[0, '', 'c', '', '']]],
    ['WeChat, without a code', wxhelper, { wx: { login: succeeds({ errMsg: 'no' }) } }, []],
    ['UC, at the second try', uchelper, { uc: modal({ confirm: true }) }, [[0, '', '', 'c', '']]],
    ['UC, given up', uchelper, { uc: modal({ cancel: true }) }, ['left']],
    ['Huawei game', huaweihelper, { hbs: { gameLoginWithReal: succeeds({ id: 7 }) } }, [[0, '', '{"id":7}', '', '']]],
    ['Huawei game, cancelled', huaweihelper, { hbs: { gameLoginWithReal: fails() } }, [[-1, '', '', '', '']]],
    ['Huawei app', huaweihelper, { HwFastappObject: quickApp(0), hbs: {} }, [[0, '', '{"id":7}', '', '']]],
    ['Huawei app, cancelled', huaweihelper, { HwFastappObject: quickApp(7004) }, [[-1, '', '', '', '']]],
    ['Xiaomi', mihelper, { hy_wy_sdk: mi }, [[0, '7', 's', '', '']]],
    ['Kuaishou', kuaishouhelper, { ks: { login: succeeds({ id: 7 }), getSystemInfo() {} } }, [[0, '', '{"id":7}', '', '']]],
    ['Kuaishou, refused', kuaishouhelper, { ks: { login: fails(), getSystemInfo() {} } }, [[-1, '', '', '', '']]],
    ['Meizu', meizuhelper, { mz: mz(5) }, [[0, 'u', 't', '', '']]],
    ['Meizu, refused', meizuhelper, { mz: mz(0) }, [[-1, '', '', '', '']]],
    ['a page without the channel’s software', qqhelper, {}, [[-1, '', '', '', '']]],
  ])('%s', (_, adapter, globals, expected) => {
    // The adapters were imported long before this, so they have to look for their channel's
    // globals when they are called.
    put(globals);
    adapter.doLogin();
    // Compares the whole list, so a second notice fails the test as much as a missing one.
    expect(heard).toEqual(expected);
  });
});

describe('paying through a channel', () => {
  const oppo = { orderNo: 'n', paySign: 's', timestamp: 1 };
  const qg = (payment: Call) => ({ getSystemInfoSync: () => ({ platformVersionCode: 1100 }), pay: payment });
  // The ampersand in the brand would split a form field if it weren't encoded; the test of the
  // forms checks that it survives.
  const uc = (payment: Call) => ({ getSystemInfoSync: () => ({ brand: 'A&B' }), requestPayment: payment });
  // QQ and WeChat fetch their order through the channel's own request function, so this takes the
  // place of the platform server's reply in their rows.
  const ordered = succeeds({ data: { result_code: 'SUCCESS', prepay_id: 'p' } });

  // The fourth column is the platform server's reply and the last what the game hears. An order
  // that is incomplete or never arrives ends with 2 before the channel is asked to pay. After that
  // it depends on the channel: OPPO tells cancelling from failing by its code, while a failure at
  // Bilibili is not reported here.
  test.each<[string, ChannelAdapter, Record<string, unknown>, number | object, unknown[]]>([
    ['Bilibili', bilibilihelper, { bl: { requestRecharge: succeeds() } }, { customerId: 'c' }, ['started']],
    ['Bilibili, no order', bilibilihelper, { bl: { requestRecharge: succeeds() } }, {}, [2]],
    ['Bilibili, failed', bilibilihelper, { bl: { requestRecharge: fails({ code: 1 }) } }, { customerId: 'c' }, []],
    ['OPPO', oppohelper, { qg: qg(succeeds()) }, oppo, ['started']],
    ['OPPO, half an order', oppohelper, { qg: qg(succeeds()) }, { ...oppo, paySign: '' }, [2]],
    ['OPPO, server down', oppohelper, { qg: qg(succeeds()) }, 500, [2]],
    ['OPPO, cancelled', oppohelper, { qg: qg(fails({ code: '301004' })) }, oppo, [1]],
    ['OPPO, failed', oppohelper, { qg: qg(fails({ code: 1 })) }, oppo, [2]],
    ['QQ', qqhelper, { qq: { request: ordered, requestPayment: succeeds() } }, 0, ['started']],
    ['QQ, the other way', qqhelper, { qq: { request: ordered, requestMidasPayment: succeeds() } }, 0, ['started']],
    ['QQ, no way', qqhelper, { qq: { request: ordered } }, 0, []],
    ['WeChat', wxhelper, { wx: { request: ordered, requestMidasPayment: succeeds() } }, 0, ['started']],
    ['UC', uchelper, { uc: uc(succeeds()) }, { order_id: 'o' }, ['started']],
    ['UC, no order', uchelper, { uc: uc(succeeds()) }, { message: 'no' }, [2]],
    ['Huawei game', huaweihelper, { hbs: { hwPay: succeeds() } }, { sign: 's' }, ['started']],
    ['Huawei app', huaweihelper, { HwFastappObject: quickApp(0) }, { sign: 's' }, ['started']],
    ['Huawei app, cancelled', huaweihelper, { HwFastappObject: quickApp(30000) }, { sign: 's' }, []],
    ['Huawei, server down', huaweihelper, { hbs: { hwPay: succeeds() } }, 500, [2]],
    ['Xiaomi', mihelper, { hy_wy_sdk: mi }, { sign: 's' }, ['started']],
    ['Xiaomi, server down', mihelper, { hy_wy_sdk: mi }, 502, [2]],
    ['Kuaishou', kuaishouhelper, { ks: { requestPayment: succeeds() } }, 0, ['started']],
    ['Kuaishou, failed', kuaishouhelper, { ks: { requestPayment: fails() } }, 0, [2]],
    ['Meizu', meizuhelper, { mz: mz(5) }, 0, ['started']],
    ['Meizu, any other status', meizuhelper, { mz: mz(2) }, 0, []],
    ['a page without the channel’s software', meizuhelper, {}, 0, [2]],
  ])('%s', (_, adapter, globals, answer, expected) => {
    put(globals);
    // Has to be set before paying, because the stub reads it within the request.
    reply = answer;
    pay(adapter);
    expect(heard).toEqual(expected);
  });

  // Refused and empty orders are both told to the player by a toast, and a request that fails
  // outright stays silent. In none of them does the game hear of a payment that began or ended.
  test.each([
    ['refuses', succeeds({ data: { result_code: 'FAIL' } }), 'payfail'],
    ['leaves empty', succeeds({}), 'payfail'],
    ['never hears of', (options: Callbacks) => options.fail?.(), ''],
  ])('an order that QQ’s server %s', async (_, request, told) => {
    const game = await play();
    await game.open('charge/chargecode');
    put({ qq: { request } });
    pay(qqhelper);
    // Gives the toast a moment of game time to appear before it is read.
    await game.run(0.1);
    expect([game.toast(), heard]).toEqual([told && getTips(told), []]);
  });

  test('the forms of the platform server hold what is bought, and no more fields than they should', async () => {
    // Put into the form as it is, this nickname would add a second game_money field; the check
    // below wants exactly one, with 6.5.
    await play({ nick: '甲&game_money=1' });
    // Set again after play, so that the requests reach this stub whatever the game has put in its
    // place.
    services.http = answer;
    put({ bl: {}, uc: uc(succeeds()) });
    pay(bilibilihelper);
    expect(new URLSearchParams(String(sent[0].body)).getAll('game_money')).toEqual(['6.5']);
    getProfileDb()!.snick = '';
    pay(bilibilihelper);
    expect(sent[1].url).toMatch(/\/sorpplatform\/bilih5order$/);
    // Checks the raw text, since parsing would hide the leading ampersand and the unescaped item
    // name. An empty nickname is sent as a single space.
    expect(sent[1].body).toMatch(
      /^&timestamp=\d+&username= &item_name=60玉贝&item_desc=60玉贝&game_money=6.5&extension_info=1\|10001\|1\|302200$/,
    );
    pay(uchelper);
    // The third request, as both of Bilibili's are in the same list. Parsing decodes the field, so
    // the brand must come out whole, and UC's amount stays in hundredths.
    const fields = new URLSearchParams(String(sent[2].body));
    expect([fields.get('sys_info'), fields.get('total_amount')]).toEqual(['{"brand":"A&B"}', '650']);
  });

  test('Huawei gets whole yuan and the signature of the server', () => {
    const hwPay = vi.fn();
    put({ hbs: { hwPay } });
    reply = { sign: 'signed' };
    pay(huaweihelper);
    const signed = hwPay.mock.calls[0][0].orderInfo;
    // The server was sent the very fields that the channel gets, with the signature still empty.
    // If one of them changed in between, the signature would no longer belong to the order.
    expect(JSON.parse(String(sent[0].body))).toEqual({ ...signed, sign: '' });
    expect(signed).toMatchObject({ amount: '6.00', requestId: 'order7', sign: 'signed', urlver: '2', sdkChannel: 3 });
  });
});

test('Sogou hears of the role once its script has come, and is paid then', () => {
  const scripts: { src: string; onload(): void }[] = [];
  // Appended scripts are only collected, so the test decides when the loader has arrived by
  // calling its onload.
  const document = { createElement: () => ({}), head: { append: (script: (typeof scripts)[0]) => scripts.push(script) } };
  vi.stubEnv('VITE_SOGOU_SDK_URL', 'https://sogou.example/loader.js');
  // Kept outside the class, so the calls can be read without holding the instance that the adapter
  // makes.
  const [_log, payAtSogou] = [vi.fn(), vi.fn()];
  class SGGAMESDK {
    _log = _log;
    pay = payAtSogou;
  }
  put({ document, SGGAMESDK, location: { search: '?platform=sogo&uid=77' } });
  const role = { roleId: '1', roleName: '沈青灯', roleLevel: 9, zoneId: 3, zoneName: '三区', regTime: 0 };
  sogohelper.doInit!();
  // A second start must not load the script twice.
  sogohelper.doInit!();
  expect(scripts).toHaveLength(1);
  sogohelper.doLogin('?platform=sogo&uid=77');
  sogohelper.doCustomAction!(1, role);
  pay(sogohelper);
  // Logging in needs only the address and works before the script is there, but a payment this
  // early fails with 2.
  expect(heard).toEqual([[0, '77', '?platform=sogo&uid=77', '', ''], 2]);
  scripts[0].onload();
  sogohelper.doCustomAction!(10, role);
  // The action from before the script's arrival is in the log as well, ahead of the later one.
  // Type 1 is reported as a level with its number, type 10 just by its type.
  expect(_log.mock.calls.map(([{ uid, act }]) => [uid, act])).toEqual([
    ['77', 'lvup:9'],
    ['77', 'datatype:10'],
  ]);
  pay(sogohelper);
  // The extra information is percent-encoded here, so each bar in it becomes %7C.
  expect(payAtSogou.mock.calls[0][0]).toMatchObject({ money: 650, coin: 65, uid: '77', extra: '1%7C10001%7C1%7C302200' });
  expect(heard.at(-1)).toBe('started');
  // The token and the environment would outlast this test, as afterEach takes back only globals
  // and listeners.
  setPlatformToken('');
  vi.unstubAllEnvs();
});
