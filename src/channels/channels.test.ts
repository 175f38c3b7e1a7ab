// Has the modules for itself.
import { afterEach, beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest';
import { codeOf, commands, ruleInGame } from '../../gateway/commands';
import { localHttp } from '../../gateway/doors/local';
import { lettersOf } from '../../gateway/player/letters';
import { DAY } from '../../gateway/store/clock';
import { play } from '../../tests/game';
import { getTips } from '../data/configdata';
import { getOrderInfo, getProfileDb, getServerErrorCodeMsg, setTimeDiff } from '../data/datamanager';
import { evnconf } from '../data/evnconf';
import { registeNotificationCenter, removeNotificationCenterEvent } from '../data/notification';
import { SDK_PLATFORM as P } from '../data/platforms';
import { userEvent } from '../data/userevent';
import { type HttpRequest, services, stage } from '../engine';
import { ask } from '../net/ask';
import type { skyfallingmodule } from '../offers/activities/sales/skyfallingmodule';
import { ITEMID_SHELL_MONEY, ITEMID_USER_VIP_EXP, ParamWrapper_SORP } from '../proto';
import { loadPrefab, openResources } from '../resources';
import { awaitedProducts, doCharge, takeBought } from '../shell/charge';
import { initEvnConf } from '../shell/evnconf';
import { clearGameCache } from '../shell/gamecache';
import { getCurrentSceneScript } from '../shell/navigation';
import { sdkhelper } from '../shell/sdkhelper';
import { getPersistRootComponent } from '../shell/shell';
import { waiting } from '../shell/waiting';
import { type Choice, openStandIn, type Sheet } from '../workshop/standin';
import { enterGame } from '../workshop/visitor';
import { paymentCancelled, paymentStarted, platformServer } from './contract';
import { openChannel } from './openchannel';

/** 60 shell money for 6 yuan; the first purchase doubles it. */
const PRODUCT = 1;
const GOODS = 60;
/** The paid track of the night watch. */
const TRACK = 31;
/** A box of the day. */
const BOX = 23;

type Game = Awaited<ReturnType<typeof play>>;
let game: Game;
/**
 * Set by `within`. A test that opens no channel has to give it a value itself, since `afterEach`
 * calls it whatever has happened.
 */
let leave: () => void;
/** What the player does on the next sheets of the channel, and the sheets that he has seen. */
let choices: Choice[];
let sheets: Sheet[];
/**
 * Records the sheet, then takes the next choice from the front of the list. When none is left the
 * player pays. A promise in the list is waited for, which keeps the sheet open.
 */
const choose = async (sheet: Sheet): Promise<Choice> => {
  sheets.push(sheet);
  return choices.shift() ?? 'done';
};

/** The game as it starts inside a channel. */
async function within(platform: number): Promise<void> {
  leave = await openStandIn(String(platform), choose);
  await openChannel();
  initEvnConf();
}

/**
 * Copied before a channel has been opened; `afterEach` writes these values back over what a
 * channel has put there.
 */
const unset = { ...sdkhelper };
let heard: string[];
beforeEach(async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  // Fresh lists for each test, made before the game starts. The listener below pushes into the new
  // `heard`, and its entries count the announcements.
  [choices, sheets, heard] = [[], [], []];
  game = await play({ level: 20 });
  registeNotificationCenter(userEvent.chargenotify, () => heard.push('chargenotify'), heard);
});
afterEach(() => {
  leave();
  removeNotificationCenterEvent(userEvent.chargenotify);
  Object.assign(sdkhelper, unset);
  // With 0 as its platform the next test starts outside any channel until it calls `within`.
  evnconf.platformid = evnconf.platformchannelid = 0;
  vi.restoreAllMocks();
});

test.each([P.QUICK_ANDROID, P.UC_WEB])('channel %i vouches for the player, who comes as far as the zones', async (platform) => {
  await within(platform);
  services.storage.set('togglePrivacy_ok', '1');
  await game.go('LoginScene');
  await game.run(6);
  expect(sheets.map(({ title }) => title)).toEqual(['渠道登录']);
  expect(game.scene()).toBe('SelectZoneScene');
});

// The second tells nobody that a payment was called off; with 0 the player comes through no channel.
describe.each([P.QUICK_ANDROID, P.UC_WEB, 0])('at channel %i', (platform) => {
  // Choice, goods and tip. A first purchase is doubled, so 'done' brings 2 * 60 = 120, and the
  // other two bring nothing.
  test.each<[Choice, number, string]>([
    ['done', 2 * GOODS, ''],
    ['cancelled', 0, 'paycancel'],
    ['failed', 0, 'payfail'],
  ])('a payment that is %s brings %i', async (choice, goods, tip) => {
    await within(platform);
    await game.open('mainscene/settingspanel');
    choices = [choice];
    doCharge(PRODUCT);
    await game.run(1);
    if (tip) expect(game.toast()).toBe(platform === P.UC_WEB ? '' : getTips(tip));
    await game.run(4);
    expect(game.item(ITEMID_SHELL_MONEY)).toBe(goods);
    // One announcement for a payment that came, and none for one that didn't.
    expect(heard).toHaveLength(goods ? 1 : 0);
    // Entering anew with an empty cache shows whether an order is still waited for: neither a
    // finished payment nor one called off may leave anything behind.
    clearGameCache();
    ask(ParamWrapper_SORP.CMD_ENTER_GAME, {});
    await game.run(1);
    expect(awaitedProducts()).toEqual([]);
  });
});

test('who turns back at the channel, comes with a stale token or gets no answer stays outside and can try again', async () => {
  await within(P.QUICK_ANDROID);
  services.storage.set('togglePrivacy_ok', '1');
  // The first two sheets end badly. After them the list is empty, so `choose` answers 'done' and
  // the later tries fail for other reasons or succeed.
  choices = ['cancelled', 'failed'];
  await game.go('LoginScene');
  expect(game.toast()).toBe(getTips('loginfailed'));
  await game.tap('sdkloginbtn');
  expect(game.toast()).toBe(getServerErrorCodeMsg(codeOf('SIGN_IN_STALE')));
  await game.run(2);
  expect(game.scene()).toBe('LoginScene');
  const { platformurl } = evnconf;
  // Nothing answers there, so this try fails on the line and not at the channel. The address is
  // put back before the last one.
  evnconf.platformurl = 'http://nobody';
  await game.tap('sdkloginbtn');
  expect(game.toast()).toBe(getTips('networkerror'));
  evnconf.platformurl = platformurl;
  await game.tap('sdkloginbtn');
  await game.run(6);
  expect(game.scene()).toBe('SelectZoneScene');
});

test('everybody who listens hears that the game pauses, also when the logo has gone', async () => {
  await within(P.QUICK_ANDROID);
  const pause = vi.fn();
  registeNotificationCenter(userEvent.onPause, pause, heard);
  // The listener was registered before the logo scene, and has to outlast that scene's coming and
  // going.
  await game.go('LogoScene');
  await game.go('LoginScene');
  (globalThis as unknown as { onPlatformPause(): void }).onPlatformPause();
  expect(pause).toHaveBeenCalledOnce();
  removeNotificationCenterEvent(userEvent.onPause);
});

test('what was paid late comes also to who has gone elsewhere, and he sees it there, once nothing lies over the scene', async () => {
  await within(P.UC_WEB);
  await game.open('mainscene/settingspanel');
  choices = ['late'];
  doCharge(PRODUCT);
  await game.run(1);
  await game.go('BagScene');
  game.later(12);
  // While the root is blocked the goods are counted at once, but the toast that names them waits
  // for `endBlock`.
  getPersistRootComponent()!.beginBlock();
  // The test doesn't wait for the client's next look here: the heartbeat is asked for by hand and
  // brings the news.
  ask(ParamWrapper_SORP.CMD_HEARTBEAT, {});
  await game.run(3);
  expect([game.item(ITEMID_SHELL_MONEY), game.toast()]).toEqual([2 * GOODS, '']);
  getPersistRootComponent()!.endBlock();
  await game.run(1.5);
  expect(game.toast()).toBe('玉贝x120');
});

test('money that comes late shows what it was for, whatever has been looked at since', async () => {
  await within(P.QUICK_ANDROID);
  await game.open('mainscene/settingspanel');
  // The late payment lies between two for the track that are called off. What was asked for last
  // is therefore not what arrives: the toast must name 120 shell money, and the track must stay
  // unpaid.
  choices = ['cancelled', 'late', 'cancelled'];
  doCharge(TRACK);
  await game.run(3);
  doCharge(PRODUCT);
  await game.run(3);
  doCharge(TRACK);
  await game.run(3);
  game.later(12);
  ask(ParamWrapper_SORP.CMD_HEARTBEAT, {});
  await game.run(1.5);
  expect([game.toast(), getProfileDb()!.stdragonpassdb!.bpremium]).toEqual(['玉贝x120', false]);
});

// Of the first one nobody knows whether the player has paid yet.
test.each([
  [P.UC_WEB, ''],
  [P.QUICK_ANDROID, 'payonitsway'],
])('at channel %i a payment that comes late is seen when it comes', async (platform, tip) => {
  await within(platform);
  await game.open('mainscene/settingspanel');
  choices = ['late'];
  doCharge(PRODUCT);
  await game.run(1);
  expect(game.toast()).toBe(tip && getTips(tip));
  await game.run(4);
  expect([game.item(ITEMID_SHELL_MONEY), heard]).toEqual([0, []]);
  // Nobody is kept waiting by each look.
  const signs = waiting.WaitingIndex;
  await game.run(5);
  expect(waiting.WaitingIndex).toBe(signs);
  game.later(12);
  // The test asks for nothing here, so the client has to find the goods by itself, and to announce
  // them once.
  await game.run(5);
  expect([game.item(ITEMID_SHELL_MONEY), heard]).toEqual([2 * GOODS, ['chargenotify']]);
});

test('without a channel a price says that nothing is sold, before anything is chosen for it', async () => {
  leave = () => {};
  await game.open('mainscene/settingspanel');
  await game.tap('btnclose');
  const page = (await loadPrefab('prefabs/goodcharge/skyfallingmodule'))();
  getCurrentSceneScript()!.node.addChild(page);
  page.getComponent<skyfallingmodule>('skyfallingmodule')!.show();
  await game.run(1);
  // Watched from here on, so the requests that loaded the scene and the page don't count.
  const asked = vi.spyOn(services, 'http');
  await game.tap('btnBuy');
  expect(game.toast()).toBe(getTips('notsoldhere'));
  // Leaves the first toast time to go, so that the next check speaks for `doCharge` itself.
  await game.run(4);
  doCharge(PRODUCT);
  await game.run(0.1);
  expect([game.toast(), asked.mock.calls.length]).toEqual([getTips('notsoldhere'), 0]);
});

test('when one payment arrives, the next one is still waited for', async () => {
  await within(P.QUICK_ANDROID);
  await game.open('mainscene/settingspanel');
  choices = ['late', 'late'];
  for (const product of [PRODUCT, PRODUCT + 1]) {
    doCharge(product);
    await game.run(1);
    game.later(6);
  }
  // By now the first payment has had two jumps of 6 and the second just one, so a single
  // announcement is due. The other comes after a third jump.
  await game.run(2);
  expect([heard, game.toast()]).toEqual([['chargenotify'], '玉贝x120']);
  game.later(6);
  await game.run(5);
  expect(heard).toEqual(['chargenotify', 'chargenotify']);
});

test('what was called off and has been paid all the same is told when it comes, and nobody asks for it before', async () => {
  await within(P.UC_WEB);
  await game.open('mainscene/settingspanel');
  choices = ['cancelled'];
  doCharge(PRODUCT);
  await game.run(1);
  const { orderid } = getOrderInfo();
  // This channel says nothing of a payment that was called off, so the test speaks for it: first
  // that the payment has begun, which makes the client wait, then that it is called off.
  paymentStarted(orderid);
  await game.run(3);
  paymentCancelled();
  const asked = vi.spyOn(services, 'http');
  await game.run(10);
  // Ten seconds without a request: an order that was called off isn't looked for.
  expect([asked.mock.calls.length, awaitedProducts()]).toEqual([0, []]);
  // Pays the same order straight at the platform, past the client. 600 fen are the 6 yuan of
  // `PRODUCT`.
  services.http({ method: 'POST', url: platformServer('/channel/pay'), body: `order=${orderid}&fen=600&late=0`, onDone() {} });
  ask(ParamWrapper_SORP.CMD_HEARTBEAT, {});
  await game.run(1.5);
  expect([heard, game.toast()]).toEqual([['chargenotify'], '玉贝x120']);
  expect(getProfileDb()!.mfirstchargelvl).toHaveProperty('6');
});

test('money that is on its way is waited for, however many other payments are called off meanwhile', async () => {
  await within(P.QUICK_ANDROID);
  await game.open('mainscene/settingspanel');
  // One 'late' for the first purchase and a 'cancelled' for each of the ten turns below. The newer
  // orders must not push the old one out of what is waited for.
  choices = ['late', ...Array<Choice>(10).fill('cancelled')];
  doCharge(PRODUCT);
  await game.run(1);
  for (let i = 0; i < 10; i++) {
    doCharge(PRODUCT + 1);
    await game.run(0.5);
  }
  game.later(12);
  await game.run(5);
  expect(heard).toEqual(['chargenotify']);
});

test('payments that arrive together are shown together', async () => {
  await within(P.QUICK_ANDROID);
  await game.open('vip/vippanel');
  choices = ['late', 'late'];
  for (const product of [PRODUCT, BOX]) {
    doCharge(product);
    await game.run(1);
  }
  // Both payments are due after this jump, so one look finds them together. That makes one
  // announcement, and one panel with the 1 of the box beside the 2 * 60 of the shell money.
  game.later(12);
  await game.run(5);
  expect([heard, game.node('dialawardpanel')?.text]).toEqual([['chargenotify'], expect.stringContaining('1 120')]);
});

/** Payments arrive when the test says so; `told` grows by what each announcement has named. */
function holdPayments() {
  const { http } = services;
  const sent: HttpRequest[] = [];
  services.http = (request) => {
    if (!request.url.endsWith('/channel/pay')) return http(request);
    // Keeps the payment back and answers as if it had gone through. The client believes that money
    // is on its way, while the server knows of none.
    sent.push(request);
    request.onDone(200, '{}');
    return { abort() {} };
  };
  const told: number[][] = [];
  // `takeBought` is called inside the listener, so each entry of `told` holds the amounts of one
  // announcement.
  registeNotificationCenter(userEvent.chargenotify, () => told.push(takeBought().map(({ iawardnums }) => iawardnums)), told);
  const arrive = (...payments: number[]) => {
    // Payments are named by their position in the order of paying, from 0. Their requests have
    // been answered already, so the server's real answer is dropped.
    for (const payment of payments) http({ ...sent[payment], onDone() {} });
  };
  return { arrive, told };
}

test('where the server says nothing of orders, the goods show by what has been paid in all, also to who has signed in anew', async () => {
  const rule = ruleInGame(ParamWrapper_SORP.CMD_REFRESH_CHARGE_INFO) as never;
  // The rules are shared, so the usual one comes back even when the test fails.
  onTestFinished(() => commands({ CMD_REFRESH_CHARGE_INFO: rule }));
  // Answers with the two totals alone. The client has to work out from them which of its orders
  // have been paid.
  commands({ CMD_REFRESH_CHARGE_INFO: ({ profile: { mfirstchargelvl, stchargedb } }) => ({ mfirstchargelvl, stchargedb }) });
  await within(P.UC_WEB);
  await game.open('mainscene/settingspanel');
  const { arrive, told } = holdPayments();
  const BONUS = 300;
  for (const [product, bonus] of [[2, BONUS], [15], [4], [PRODUCT]]) {
    doCharge(product, bonus);
    await game.run(3);
  }
  expect(told).toEqual([]);
  arrive(1);
  await game.run(3);
  expect(told).toEqual([[3]]);
  // The third and the first purchase: product 4 with 1980, and product 2 with its 300 and the
  // bonus of 300. The player signs in anew before the client has looked, so the goods must be
  // found without what the cache held.
  arrive(2, 0);
  clearGameCache();
  ask(ParamWrapper_SORP.CMD_ENTER_GAME, {});
  await game.run(1);
  await game.go('BagScene');
  await game.run(3);
  expect(told).toEqual([[3], [1980, 300 + BONUS]]);
  // The payment and 7 points of experience from elsewhere reach the client together. It still has
  // to name the 60 of `PRODUCT` and nothing more.
  arrive(3);
  // Other things bring VIP experience, too.
  game.gateway.ledger.run(() => game.gateway.everyone(1)[0].award(ITEMID_USER_VIP_EXP, 7));
  ask(ParamWrapper_SORP.CMD_HEARTBEAT, {});
  await game.run(3);
  expect(told).toEqual([[3], [1980, 300 + BONUS], [GOODS]]);
});

// The last one costs as much as the others together.
const THREE = [2, 15, 3];
// Each case lists groups that arrive together, by position in `THREE`: [[0, 1], [2]] brings the
// first two at once and the third later. Since both groups cost the same, the sum paid can't tell
// them apart.
test.each([[[[0, 1], [2]]], [[[2], [1], [0]]], [[[1], [2, 0]]], [[[2, 1, 0]]]])(
  'of three payments on their way those are named that arrive: %j',
  async (arrivals) => {
    await within(P.UC_WEB);
    await game.open('mainscene/settingspanel');
    const { arrive, told } = holdPayments();
    for (const product of THREE) {
      doCharge(product);
      await game.run(1);
    }
    for (const group of arrivals) {
      arrive(...group);
      await game.run(3);
    }
    const goods = [600, 3, 1960];
    // Within a group the order doesn't matter, so both sides are sorted, as text: 600 and 3 become
    // 3, 600 on either side. The order of the groups does matter.
    expect(told.map((awards) => awards.sort())).toEqual(arrivals.map((group) => group.map((payment) => goods[payment]).sort()));
  },
);

test('whoever has paid before and left a sheet open costs one question after the log-in', async () => {
  await within(P.UC_WEB);
  await game.open('mainscene/settingspanel');
  // The second sheet gets a promise that never settles, so the channel gives no answer for the box
  // and its order stays open.
  choices = ['done', new Promise<Choice>(() => {}) as never];
  for (const product of [PRODUCT, BOX]) {
    doCharge(product);
    await game.run(4);
  }
  clearGameCache();
  ask(ParamWrapper_SORP.CMD_ENTER_GAME, {});
  await game.run(1);
  // Counts from after the log-in, so what entering the game has cost is left out.
  const asked = vi.spyOn(services, 'http');
  getPersistRootComponent()!.requireCountOnlineTime();
  await game.run(10);
  // A sign of life and the question.
  expect(asked).toHaveBeenCalledTimes(2);
});

test('while its money is on its way, a thing that is sold once can’t be paid again', async () => {
  await within(P.UC_WEB);
  await game.open('mainscene/settingspanel');
  choices = ['cancelled', 'late'];
  // The first try is called off and the second pays late, both without a word on this channel. The
  // third is turned down before a sheet opens, which is why two sheets are expected below.
  for (const told of ['', '', getTips('payonitsway')]) {
    doCharge(TRACK);
    await game.run(1);
    expect(game.toast()).toBe(told);
  }
  game.later(12);
  await game.run(5);
  expect([sheets.length, getProfileDb()!.stdragonpassdb!.bpremium]).toEqual([2, true]);
});

test('when a channel takes the money for an order twice, the second payment comes back by letter', async () => {
  await within(P.UC_WEB);
  await game.open('mainscene/settingspanel');
  const { http } = services;
  services.http = (request) => {
    // Posts the same order once more and drops that answer: the server is paid twice, while the
    // client sees one ordinary payment.
    if (request.url.endsWith('/channel/pay')) http({ ...request, onDone() {} });
    return http(request);
  };
  doCharge(TRACK);
  await game.run(5);
  // The track can be had once, so the second payment turns into 980 shell money in a letter.
  const letters = lettersOf(game.gateway.everyone(1)[0]).map(({ vaward }) => vaward.map(({ iid, ivalue }) => [iid, ivalue]));
  expect([getProfileDb()!.stdragonpassdb!.bpremium, letters]).toEqual([true, [[[ITEMID_SHELL_MONEY, 980]]]]);
});

describe('on iOS', () => {
  beforeEach(async () => {
    await within(P.VARNEL_IOS);
    await game.open('mainscene/settingspanel');
  });
  const call = (name: string, value: object) => (globalThis as unknown as Record<string, (value: object) => void>)[name](value);

  test('the store’s receipt is looked at before the goods come, once', async () => {
    const sent: string[] = [];
    const send = localHttp(game.gateway);
    services.http = (request) => {
      if (request.url.endsWith('varnelIospay')) sent.push(String(request.body));
      return send(request);
    };
    doCharge(PRODUCT);
    await game.run(5);
    expect(sheets[0].text).toContain('com.pelm.6yuansp');
    // The 6 yuan travel as 6000, beside the order's number and the receipt.
    expect(sent[0]).toMatch(/^zoneid=1&uin=\d+&amount=6000&sOrder=1_\d+_1_\w+&platformChannel=502200&receipt_data=receipt-1$/);
    expect(game.item(ITEMID_SHELL_MONEY)).toBe(2 * GOODS);
    const show = (body: string) =>
      new Promise<string>((resolve) => {
        const onDone = (_status: number, text: string) => resolve(JSON.parse(text).result);
        send({ method: 'POST', url: 'http://host/sorpplatform/varnelIospay', body, onDone });
      });
    // The same receipt with the same order is accepted again, as a client that missed the first
    // answer will repeat it. Under another order number it is refused. Neither brings goods again:
    // the count stays at 120.
    expect([await show(sent[0]), await show(sent[0].replace('sOrder=', 'sOrder=x'))]).toEqual(['OK', 'FAIL']);
    expect(game.gateway.everyone(1)[0].count(ITEMID_SHELL_MONEY)).toBe(2 * GOODS);
  });

  /** The first showing of a receipt gets lost: on its way to the server, or on the way back. */
  function loseReceipt(way: string): void {
    const { http } = services;
    // One showing gets lost; those after it go through untouched.
    let isLost = false;
    services.http = (request) => {
      if (isLost || !request.url.endsWith('varnelIospay')) return http(request);
      isLost = true;
      // The server gets the receipt and books it, but the client sees a timeout in place of the
      // answer.
      if (way === 'back') return http({ ...request, onDone: () => request.onTimeout?.() });
      // The request fails before it is sent, so the server hasn't heard of the receipt.
      request.onError?.();
      return { abort() {} };
    };
  }
  const isPremium = () => getProfileDb()!.stdragonpassdb!.bpremium;

  test.each(['there', 'back'])(
    'a receipt that gets lost on its way %s is shown again, and nothing is paid twice',
    async (way) => {
      loseReceipt(way);
      doCharge(TRACK);
      await game.run(3);
      expect(isPremium()).toBe(false);
      // A second try while the first is unsettled. It must open no further sheet, so one sheet is
      // expected at the end, and no letter for money paid twice.
      doCharge(TRACK);
      await game.run(3);
      if (way === 'there') expect(game.toast()).toBe(getTips('payonitsway'));
      await game.run(15);
      expect([isPremium(), sheets.length, lettersOf(game.gateway.everyone(1)[0])]).toEqual([true, 1, []]);
    },
  );

  test('a receipt brings its goods to who has bought them, whoever plays by then', async () => {
    loseReceipt('there');
    doCharge(PRODUCT);
    await game.run(3);
    // Starts the game over for a second player, while the first one's receipt is still unshown.
    stage.reset();
    openResources();
    await enterGame();
    await game.open('mainscene/settingspanel');
    await game.run(30);
    // The first player gets the 120, though the second one's game has shown the receipt. The
    // second gets neither goods nor an announcement.
    expect(game.gateway.everyone(1).map((player) => player.count(ITEMID_SHELL_MONEY))).toEqual([2 * GOODS, 0]);
    expect([game.item(ITEMID_SHELL_MONEY), heard]).toEqual([0, []]);
  });

  /** Sheets stay open until the test answers them, in their order. */
  function waitForAnswers(): ((choice: Choice) => void)[] {
    const answers: ((choice: Choice) => void)[] = [];
    choices = new Proxy([], {
      // `choose` takes its answers with `shift`, so that alone is replaced: each call gives a
      // promise and files its resolver. `answers[0]` then settles the first sheet, `answers[1]`
      // the second.
      get: (list, key) => (key === 'shift' ? () => new Promise((to) => answers.push(to)) : list[key as never]),
    });
    return answers;
  }

  test('money for a sheet that was left open buys nothing for whoever plays next', async () => {
    const answers = waitForAnswers();
    const SAME_PRICE = 2;
    doCharge(BOX);
    await game.run(0.5);
    stage.reset();
    openResources();
    await enterGame();
    await game.open('mainscene/settingspanel');
    const { now } = services;
    // The old clock is held in `now`, otherwise the new one would call itself. Even 60 seconds
    // later the first player's sheet still stands in the way.
    services.now = () => now() + 60;
    doCharge(SAME_PRICE);
    await game.run(0.5);
    expect([sheets.length, game.toast()]).toEqual([1, getTips('paysheetopen')]);
    answers[0]('done');
    await game.run(5);
    // For each player what he holds of the box's item and of shell money. The box goes to the
    // first, who ordered it, and the second has nothing yet.
    const held = () => game.gateway.everyone(1).map((player) => [player.count(1543), player.count(ITEMID_SHELL_MONEY)]);
    expect(held()).toEqual([
      [1, 0],
      [0, 0],
    ]);
    doCharge(SAME_PRICE);
    await game.run(0.5);
    answers[1]('done');
    await game.run(5);
    expect(held()[1]).toEqual([0, 600]);
  });

  test('the store sells one thing at a time; each receipt finds its order, also when it comes late', async () => {
    const answers = waitForAnswers();
    doCharge(PRODUCT);
    await game.run(0.5);
    doCharge(2);
    await game.run(0.5);
    expect([sheets.length, game.toast()]).toEqual([1, '请稍候…']);
    const { now } = services;
    services.now = () => now() + 60;
    doCharge(2);
    await game.run(0.5);
    // The first sheet is paid after the second purchase was asked for. Its receipt must bring the
    // 120 of `PRODUCT` and not the 600 of product 2, which follow with the second answer: 720 in
    // all.
    answers[0]('done');
    await game.run(5);
    expect(game.item(ITEMID_SHELL_MONEY)).toBe(2 * GOODS);
    answers[1]('done');
    await game.run(5);
    expect(game.item(ITEMID_SHELL_MONEY)).toBe(2 * GOODS + 600);
  });

  // With status 0 the shell's own words in `code` are shown, and a general text where it gives
  // none.
  test.each<[string, object, string]>([
    ['extension_callback', { status: '2', code: '', receipt: '' }, '请稍候…'],
    ['extension_callback', { status: '0', code: '', receipt: '' }, '支付失败，请稍后重试！'],
    ['extension_callback', { status: '0', code: '余额不足', receipt: '' }, '余额不足'],
    ['yywIosCallback', { ret: 1 }, 'paycancel'],
    ['yywIosCallback', { ret: 2 }, 'payfail'],
  ])('%s of %j tells the player', async (name, value, text) => {
    call(name, value);
    await game.run(0.1);
    // The last column holds a tip's name or the text itself; where no tip has that name, the text
    // is compared as it stands.
    expect(game.toast()).toBe(getTips(text) || text);
  });

  // Broken JSON, JSON that is no object, and an object whose parts have the wrong shape: none of
  // them may stop a purchase.
  test.each(['{"lost', '7', '{"orders":null,"sheets":[null],"receipts":{"1":null}}'])(
    'sells on where the device kept %s',
    async (kept) => {
      services.storage.set('storepurchases', kept);
      doCharge(PRODUCT);
      await game.run(5);
      expect(game.item(ITEMID_SHELL_MONEY)).toBe(2 * GOODS);
    },
  );

  test('a sheet outlives the program, and counts for half an hour by the server’s clock', async () => {
    waitForAnswers();
    doCharge(2);
    await game.run(0.5);
    // The module begins anew, with nothing but what has been kept.
    const again = './selfhelper?again';
    const store = await import(/* @vite-ignore */ again);
    // The new copy of the module has opened no sheet itself. It turns the purchase down because of
    // what the first copy has stored.
    store.IOSPay('another', 3000);
    await game.run(0.5);
    expect([sheets.length, game.toast()]).toEqual([1, getTips('paysheetopen')]);
    // Meanwhile the device's own has been put right.
    const { now } = services;
    services.now = () => now() - DAY;
    // The device's clock went back by a day and the difference grew by a day and 1800 seconds.
    // Together that is half an hour later by the server, though the device shows yesterday, so the
    // old sheet no longer counts and a second one opens.
    setTimeDiff(DAY + 30 * 60);
    store.IOSPay('another', 3000);
    await game.run(0.5);
    expect(sheets).toHaveLength(2);
  });
});
