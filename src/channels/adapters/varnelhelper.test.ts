// Has the modules for itself.
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { PlainServer } from '../../../gateway/doors/plain';
import { payOrder } from '../../../gateway/rules/payments';
import { records } from '../../../gateway/store/records';
import { play } from '../../../tests/game';
import { getTips } from '../../data/configdata';
import { registeNotificationCenter, removeNotificationCenterEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { type HttpRequest, reporter, services } from '../../engine';
import { ITEMID_SHELL_MONEY } from '../../proto';
import { doCharge } from '../../shell/charge';
import { clearGameCache } from '../../shell/gamecache';
import type { ChargeOrder } from '../contract';
import { varnelhelper, wallet } from './varnelhelper';
import { ALIPAY, INSIDE_WECHAT } from './varneltopups';

/** Sixty pieces of shell money for six yuan; the first purchase brings as many again. */
const SMALL = 1;
let game: Awaited<ReturnType<typeof play>>;

beforeEach(async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  game = await play({ level: 20 });
  // The wallet belongs to the module and would carry its balance over into the next test.
  // Undefined stands for a balance that isn't known.
  wallet.iBalance = undefined;
  await game.open('charge/chargecode');
  await game.tap('btnclose');
});

describe('the wallet', () => {
  beforeEach(async () => {
    varnelhelper.doLogin('lampbearer', 'lantern', 'lantern');
    await game.run(0.3);
  });

  test('what it lacks comes by a code that is scanned; then the goods come, and the code goes', async () => {
    const before = game.item(ITEMID_SHELL_MONEY);
    doCharge(SMALL);
    await game.run(3);
    expect(game.node('qrCode')).not.toBeNull();
    expect(game.item(ITEMID_SHELL_MONEY)).toBe(before);
    game.later(10);
    await game.run(8);
    expect(game.node('qrCode')).toBeNull();
    // A loose bound: 60 is the pack itself, while a first purchase brings 120.
    expect(game.item(ITEMID_SHELL_MONEY)).toBeGreaterThanOrEqual(before + 60);
    expect(wallet.iBalance).toBe(0);
  });

  test('coins that are just enough pay at once; if they have gone elsewhere, the next try fills the wallet', async () => {
    // Only the game's idea of the balance is set, not the account's coins, so the platform will
    // refuse the payment.
    wallet.iBalance = 6;
    const sent = vi.spyOn(services, 'http');
    doCharge(SMALL);
    await game.run(1);
    // A getorder among these addresses would mean that the game had gone to fill the wallet before
    // trying to pay.
    expect(sent.mock.calls.map(([{ url }]) => url).filter((url) => /getorder|varnelh5pay/.test(url))).toEqual([
      expect.stringMatching(/varnelh5pay$/),
    ]);
    expect(game.toast()).toBe('余额不足');
    // The refusal must have corrected the game's idea of the balance, or this try would run into
    // it again instead of showing the code.
    doCharge(SMALL);
    await game.run(1);
    expect(game.node('qrCode')).not.toBeNull();
  });

  // What the account really holds, as opposed to wallet.iBalance, which is what the game believes.
  // Tests write to the record they get, so it has to be the stored one and not a copy.
  const coinsOf = (name: string) => records<{ coins: number }>('members').get(game.gateway, name)!;

  test.each([undefined, 0])(
    'money that came unseen, where the wallet was thought to hold %s, pays without a code',
    async (known) => {
      coinsOf('lampbearer').coins = 6;
      wallet.iBalance = known;
      const sent = vi.spyOn(services, 'http');
      doCharge(SMALL);
      await game.run(5);
      expect(sent.mock.calls.some(([{ url }]) => url.endsWith('getorder'))).toBe(false);
      // The six coins are spent, and they bring 60 pieces twice over.
      expect([coinsOf('lampbearer').coins, game.item(ITEMID_SHELL_MONEY)]).toEqual([0, 120]);
    },
  );

  test('an order that is open at log-out is paid by nobody else, whose own are paid with what he has', async () => {
    doCharge(SMALL);
    await game.run(3);
    expect(game.node('qrCode')).not.toBeNull();
    clearGameCache();
    varnelhelper.doLogin('nextdoor', 'lantern', 'lantern');
    await game.run(0.3);
    // The money comes only after the second player has logged in. An order left over from the
    // first would now find enough to be paid with.
    coinsOf('nextdoor').coins = 100;
    await game.run(20);
    expect([coinsOf('nextdoor').coins, game.item(ITEMID_SHELL_MONEY)]).toEqual([100, 0]);
    doCharge(SMALL);
    await game.run(8);
    // 100 less the 6 of his own purchase; the first player's order would have taken another 6.
    expect(coinsOf('nextdoor').coins).toBe(94);
    expect(game.gateway.everyone(1)[0].count(ITEMID_SHELL_MONEY)).toBe(120);
  });

  test.each(['onTimeout', 'onError'] as const)(
    'when the answer to a payment gets lost (%s) the goods are seen all the same, and coins are taken once',
    async (loss) => {
      coinsOf('lampbearer').coins = 6;
      const { http } = services;
      const lost: string[] = [];
      services.http = (request) => {
        if (!request.url.endsWith('varnelh5pay')) return http(request);
        lost.push(request.url);
        // The request does reach the gateway, so the coins are really taken; only the answer is
        // turned into a loss.
        return http({ ...request, onDone: () => request[loss]?.() });
      };
      doCharge(SMALL);
      await game.run(2);
      // Something else, for which the wallet has to be filled.
      doCharge(2);
      await game.run(15);
      // Each payment request is counted in `lost`, so 1 shows that the second purchase hasn't made
      // the game send the first one again.
      expect([lost.length, coinsOf('lampbearer').coins, game.item(ITEMID_SHELL_MONEY)]).toEqual([1, 0, 120]);
    },
  );

  /** The first payment gets lost: on its way to the platform, or on the way back, and then the game hears of it later. */
  function losePayment(way: 'there' | 'back', loss: 'onTimeout' | 'onError', isBalanceLost = false) {
    const { http } = services;
    const orders: string[] = [];
    // Tests hold on to this object: setting isBalanceLost to false works from the next request on,
    // and `orders` grows with each payment. `deliver` reports the first order as paid with 600,
    // which is six yuan in hundredths.
    const line = { isBalanceLost, orders, deliver: () => game.gateway.ledger.run(() => payOrder(game.gateway, orders[0], 600)) };
    services.http = (request) => {
      const body = String(request.body);
      const isPayment = request.url.endsWith('varnelh5pay');
      if (isPayment) orders.push(new URLSearchParams(body).get('cporder')!);
      // Only the first payment gets lost, later ones go through. Balance queries are lost for as
      // long as the flag stands.
      const isLost = isPayment ? orders.length === 1 : line.isBalanceLost && body.startsWith('cmd=queryBalance');
      if (!isLost) return http(request);
      // The request isn't passed on in either case. For a loss on the way back the six coins are
      // therefore taken by hand, as if the platform had handled it.
      if (isPayment && way === 'back') coinsOf('lampbearer').coins -= 6;
      request[loss]?.();
      return { abort() {} };
    };
    return line;
  }

  test.each([
    ['onError', false],
    ['onTimeout', false],
    ['onError', true],
  ] as const)(
    'coins that have gone without an answer (%s; the balance unknown, too: %s) aren’t asked for again before their goods come',
    async (loss, isBalanceLost) => {
      await game.open('mainscene/settingspanel');
      coinsOf('lampbearer').coins = 100;
      wallet.iBalance = 100;
      const line = losePayment('back', loss, isBalanceLost);
      doCharge(SMALL);
      await game.run(2);
      line.isBalanceLost = false;
      // The taps come 2, 3 and 13 seconds after the purchase, and none of them may send a payment.
      // The toast is looked at only after the short waits.
      for (const seconds of [1, 10, 1]) {
        doCharge(SMALL);
        await game.run(seconds);
        if (seconds === 1) expect(game.toast()).toBe(getTips('payonitsway'));
      }
      line.deliver();
      await game.run(5);
      expect([line.orders.length, coinsOf('lampbearer').coins, game.item(ITEMID_SHELL_MONEY)]).toEqual([1, 94, 120]);
      doCharge(SMALL);
      await game.run(5);
      // Once the goods are there, the same purchase is a new one: a second order, and 94 less 6 is
      // 88.
      expect([line.orders.length, coinsOf('lampbearer').coins]).toEqual([2, 88]);
    },
  );

  test('a payment that never arrives can be made again on whatever scene, once no answer can come any more', async () => {
    coinsOf('lampbearer').coins = 100;
    // Lost on the way there, the payment takes no coins, so the account still holds all 100.
    const line = losePayment('there', 'onTimeout');
    doCharge(SMALL);
    await game.run(3);
    doCharge(SMALL);
    await game.run(1);
    expect([line.orders.length, game.toast()]).toEqual([1, getTips('payonitsway')]);
    doCharge(2);
    await game.run(1);
    // Another product is held back as well while the first payment is open, with a text of its
    // own, and still only one order has gone out.
    expect([line.orders.length, game.toast()]).toEqual([1, expect.stringContaining('再买这个')]);
    // The scene changes in the middle of the wait, which has to end in its message all the same.
    await game.go('MainScene');
    await game.run(5);
    expect([line.orders.length, game.toast()]).toEqual([1, getTips('networkerror')]);
    doCharge(SMALL);
    await game.run(5);
    // The second order is the first to take coins, hence 94 and not 88.
    expect([line.orders.length, coinsOf('lampbearer').coins, game.item(ITEMID_SHELL_MONEY)]).toEqual([2, 94, 120]);
  });

  test('two purchases whose answers get lost are paid once each, also when money comes meanwhile', async () => {
    // The game's idea and the account agree on 100, enough for both purchases without filling the
    // wallet.
    coinsOf('lampbearer').coins = wallet.iBalance = 100;
    const { http } = services;
    const paid: string[] = [];
    services.http = (request) => {
      if (!request.url.endsWith('varnelh5pay')) return http(request);
      const payment = new URLSearchParams(String(request.body));
      paid.push(payment.get('amount')!);
      // The coins go first and the answer is lost afterwards, so the game hears of an error
      // although it has been charged.
      coinsOf('lampbearer').coins -= Number(payment.get('amount'));
      request.onError?.();
      return { abort() {} };
    };
    for (const product of [SMALL, 2, SMALL, 2]) {
      doCharge(product);
      await game.run(2);
      expect(game.toast()).toBe(getTips('payonitsway'));
      // After payments of 6 and 30 the account holds 64. Putting it back to 100 hides that coins
      // have gone, so the balance alone can't tell the game that both were paid.
      if (paid.length === 2) coinsOf('lampbearer').coins = 100;
    }
    // The amounts of the two products, once each, out of four taps.
    expect(paid).toEqual(['6', '30']);
  });

  test('at somebody else’s server, too, the same can be bought again as soon as it has come', async () => {
    // Replaces the game made by beforeEach, so the login has to be done again; coinsOf reads from
    // the new gateway from here on.
    game = await play({ level: 20 }, PlainServer);
    varnelhelper.doLogin('lampbearer', 'lantern', 'lantern');
    await game.run(0.3);
    coinsOf('lampbearer').coins = wallet.iBalance = 100;
    const line = losePayment('back', 'onError');
    // The first tap pays and loses its answer, the second mustn't pay again. The second order
    // counted below is thus the one made after the delivery.
    for (let taps = 0; taps < 2; taps++) {
      doCharge(SMALL);
      await game.run(2);
    }
    line.deliver();
    await game.run(15);
    doCharge(SMALL);
    await game.run(5);
    expect([line.orders.length, coinsOf('lampbearer').coins]).toEqual([2, 88]);
  });

  test('after a minute without money the code goes, and nothing is bought', async () => {
    const gateway = services.http;
    const asked: string[] = [];
    services.http = (request) => {
      asked.push(String(request.body));
      if (!String(request.body).startsWith('cmd=queryBalance')) return gateway(request);
      // Each look at the balance finds 3 coins where 6 are needed, so the wait can't end in a
      // purchase.
      request.onDone(200, '{"iRet":0,"iBalance":3}');
      return { abort() {} };
    };
    doCharge(SMALL);
    // The code still stands after 59 seconds and is gone after 64, which puts the limit between
    // the two.
    await game.run(59);
    expect(game.node('qrCode')).not.toBeNull();
    await game.run(5);
    expect(game.node('qrCode')).toBeNull();
    expect(asked.some((body) => body.includes('cporder='))).toBe(false);
    // Ten more seconds may add no query: the looking has to stop together with the code.
    const looks = asked.filter((body) => body.startsWith('cmd=queryBalance')).length;
    await game.run(10);
    expect(asked.filter((body) => body.startsWith('cmd=queryBalance'))).toHaveLength(looks);
  });
});

describe('with a server of our own', () => {
  // In the order of doCharge's parameters: price, order id, goods name, extra, callback address,
  // the channel's sku and the sku id.
  const order: ChargeOrder = [600, 'order7', '60玉贝', '1|2', '', 1, 1];
  // Collects what the game is told, in order: 'started' for a payment under way, 2 for one that
  // failed, 1 for one that was called off.
  let heard: unknown[];
  let sent: HttpRequest[];
  let replies: Record<string, object | number>;

  beforeEach(() => {
    [heard, sent] = [[], []];
    vi.spyOn(reporter, 'error').mockImplementation(() => {});
    vi.stubGlobal('onChargeNotify', (code: number) => heard.push(code));
    registeNotificationCenter(userEvent.begincharge, () => heard.push('started'), heard);
    services.http = (request) => {
      sent.push(request);
      // The first key that ends the address decides. A number is sent as a bare HTTP status, an
      // object as JSON with 200, and an address without an entry gets 404. The answer comes within
      // the call itself, so some tests can check without running the game.
      const reply = Object.entries(replies).find(([path]) => request.url.endsWith(path))?.[1] ?? 404;
      if (typeof reply === 'number') request.onDone(reply, '');
      else request.onDone(200, JSON.stringify(reply));
      return { abort() {} };
    };
  });
  afterEach(() => {
    removeNotificationCenterEvent(userEvent.begincharge);
    vi.unstubAllGlobals();
    vi.unstubAllEnvs();
  });

  test.each([
    ['names the fault', { ret: 1, iRet: 21 }, '余额不足'],
    ['says 0 in one place', { ret: 21, iRet: 0 }, '余额不足'],
  ])('a refusal that %s is no success', async (_, refusal, told) => {
    // Enough for the 600 of the order, so the payment itself is sent and meets the refusal.
    wallet.iBalance = 100;
    replies = { varnelh5pay: refusal };
    varnelhelper.doCharge(...order);
    await game.run(0.3);
    // Both refusals carry 21, once in iRet and once in ret beside an iRet of 0. Each has to show
    // the same text, with no payment started.
    expect([game.toast(), heard]).toEqual([told, []]);
  });

  test('without an order for the wallet the payment has failed', () => {
    // A refusal, a server error and an order that isn't JSON: three ways to get no order, each of
    // which must be told once as 2.
    for (const reply of [{ ret: 8 }, 500, { ret: 0, orderinfo: '?' }]) {
      replies = { UserServer: { iRet: 0, iBalance: 0 }, getorder: reply };
      varnelhelper.doCharge(...order);
    }
    expect(heard).toEqual([2, 2, 2]);
  });

  const pending = (chargetype: number) => ({
    count: 600,
    order: 'order7',
    skuname: '60玉贝',
    extrainfo: '1|2',
    url: '',
    productID: 1,
    chargetype,
  });

  test.each([
    ['pays', { code: '10000' }, 'started'],
    ['fails', { code: '40004' }, 2],
  ])('Alipay %s', (_, response, expected) => {
    vi.stubEnv('VITE_ALIPAY_GATEWAY', 'https://alipay.example/gateway.do');
    replies = { varnelh5SignAli: { sign: 'signed' }, 'gateway.do': { alipay_trade_wap_pay_response: response } };
    varnelhelper.topUp(pending(ALIPAY));
    expect(heard).toEqual([expected]);
    // The first request goes to be signed and the second to the gateway. `format` belongs to the
    // first alone, as the last check makes sure.
    expect(JSON.parse(String(sent[0].body))).toMatchObject({ format: 'JSON', sign: '' });
    expect(String(sent[1].body)).toMatch(
      /^app_id=.*&sign=signed&timestamp=\d{4}-\d\d-\d\d \d\d:\d\d:\d\d&.*"total_amount":"6.00"/,
    );
    expect(String(sent[1].body)).not.toContain('format=');
  });

  test.each([
    ['pays', 'success', 'chooseWXPay:ok', []],
    ['says something else', 'success', 'chooseWXPay:hm', [2]],
    ['is left', 'cancel', '', [1]],
  ])('a pay sheet that %s', (_, outcome, errMsg, expected) => {
    // `ready` runs its callback at once, and the sheet calls just the handler that `outcome`
    // names, so the whole course is over when topUp returns.
    const wx = {
      config() {},
      error() {},
      ready: (run: () => void) => run(),
      chooseWXPay: (sheet: Record<string, (result: object) => void>) => sheet[outcome]({ errMsg }),
    };
    vi.stubGlobal('wx', wx);
    replies = { getorder: { ret: 0, orderinfo: '{"prepayid":"p"}' }, varnelh5pay: { ret: 0 } };
    wallet.pending = pending(INSIDE_WECHAT);
    varnelhelper.topUp(wallet.pending);
    const bought = sent.some(({ url }) => url.endsWith('varnelh5pay'));
    // Only a success whose message ends in `ok` goes on to buy the goods. Another message is told
    // as 2, leaving the sheet as 1, and neither sends varnelh5pay.
    expect([bought, heard]).toEqual([outcome === 'success' && errMsg.endsWith('ok'), bought ? ['started'] : expected]);
  });
});
