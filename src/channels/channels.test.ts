// Has the modules for itself.
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { Refusal } from '../../gateway/commands';
import { localHttp } from '../../gateway/doors/local';
import { play } from '../../tests/game';
import { getTips } from '../data/configdata';
import { getProfileDb, getServerErrorCodeMsg } from '../data/datamanager';
import { evnconf } from '../data/evnconf';
import { registeNotificationCenter, removeNotificationCenterEvent } from '../data/notification';
import { SDK_PLATFORM as P } from '../data/platforms';
import { userEvent } from '../data/userevent';
import { services } from '../engine';
import { ask } from '../net/ask';
import { ITEMID_SHELL_MONEY, ParamWrapper_SORP } from '../proto';
import { doCharge } from '../shell/charge';
import { initEvnConf } from '../shell/evnconf';
import { sdkhelper } from '../shell/sdkhelper';
import { type Choice, openStandIn, type Sheet } from '../workshop/standin';
import { openChannel } from './openchannel';

/** 60 shell money for 6 yuan; the first purchase doubles it. */
const PRODUCT = 1;
const GOODS = 60;
/** The paid track of the night watch. */
const TRACK = 31;

type Game = Awaited<ReturnType<typeof play>>;
let game: Game;
let leave: () => void;
/** What the player does on the next sheets of the channel, and the sheets that he has seen. */
let choices: Choice[];
let sheets: Sheet[];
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

const unset = { ...sdkhelper };
let heard: string[];
beforeEach(async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  [choices, sheets, heard] = [[], [], []];
  game = await play({ level: 20 });
  registeNotificationCenter(userEvent.chargenotify, () => heard.push('chargenotify'), heard);
});
afterEach(() => {
  leave();
  removeNotificationCenterEvent(userEvent.chargenotify);
  Object.assign(sdkhelper, unset);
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
    expect(heard).toHaveLength(goods ? 1 : 0);
  });
});

test('who turns back at the channel, or comes with a stale token, stays outside and can try again', async () => {
  await within(P.QUICK_ANDROID);
  services.storage.set('togglePrivacy_ok', '1');
  choices = ['cancelled', 'failed'];
  await game.go('LoginScene');
  expect(game.toast()).toBe(getTips('loginfailed'));
  await game.tap('sdkloginbtn');
  expect(game.toast()).toBe(getServerErrorCodeMsg(new Refusal('WRONG_PASSWORD').code));
  await game.run(2);
  expect(game.scene()).toBe('LoginScene');
  await game.tap('sdkloginbtn');
  await game.run(6);
  expect(game.scene()).toBe('SelectZoneScene');
});

test('everybody who listens hears that the game pauses, also when the logo has gone', async () => {
  await within(P.QUICK_ANDROID);
  const pause = vi.fn();
  registeNotificationCenter(userEvent.onPause, pause, heard);
  await game.go('LogoScene');
  await game.go('LoginScene');
  (globalThis as unknown as { onPlatformPause(): void }).onPlatformPause();
  expect(pause).toHaveBeenCalledOnce();
  removeNotificationCenterEvent(userEvent.onPause);
});

test('what was paid late comes also to who has gone elsewhere, and he sees it there', async () => {
  await within(P.UC_WEB);
  await game.open('mainscene/settingspanel');
  choices = ['late'];
  doCharge(PRODUCT, { giftNum: GOODS });
  await game.run(1);
  await game.go('BagScene');
  game.later(12);
  ask(ParamWrapper_SORP.CMD_HEARTBEAT, {});
  await game.run(1.5);
  expect([game.item(ITEMID_SHELL_MONEY), game.toast()]).toEqual([2 * GOODS, '玉贝x120']);
});

test('money that comes late shows what it was for, whatever has been looked at since', async () => {
  await within(P.QUICK_ANDROID);
  await game.open('mainscene/settingspanel');
  choices = ['cancelled', 'late', 'cancelled'];
  doCharge(TRACK);
  await game.run(3);
  doCharge(PRODUCT, { giftNum: GOODS });
  await game.run(3);
  doCharge(TRACK);
  await game.run(3);
  game.later(12);
  ask(ParamWrapper_SORP.CMD_HEARTBEAT, {});
  await game.run(1.5);
  expect([game.toast(), getProfileDb()!.stdragonpassdb!.bpremium]).toEqual(['玉贝x120', false]);
});

test('a payment that comes late is seen when it comes', async () => {
  await within(P.UC_WEB);
  await game.open('mainscene/settingspanel');
  choices = ['late'];
  doCharge(PRODUCT);
  await game.run(5);
  expect([game.item(ITEMID_SHELL_MONEY), heard]).toEqual([0, []]);
  game.later(12);
  await game.run(5);
  expect([game.item(ITEMID_SHELL_MONEY), heard]).toEqual([2 * GOODS, ['chargenotify']]);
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
    expect(sent[0]).toMatch(/^zoneid=1&uin=\d+&amount=6000&sOrder=1_\d+_1_\w+&platformChannel=502200&receipt_data=receipt-1$/);
    expect(game.item(ITEMID_SHELL_MONEY)).toBe(2 * GOODS);
    const again = new Promise<string>((resolve) => {
      const onDone = (_status: number, body: string) => resolve(body);
      send({ method: 'POST', url: 'http://host/sorpplatform/varnelIospay', body: sent[0], onDone });
    });
    expect(await again).toContain('FAIL');
  });

  test('the store sells one thing at a time, so that no receipt is taken for another’s', async () => {
    let answer = (_choice: Choice) => {};
    choices = new Proxy([], {
      get: (list, key) => (key === 'shift' ? () => new Promise((to) => (answer = to)) : list[key as never]),
    });
    doCharge(PRODUCT);
    await game.run(0.5);
    doCharge(2);
    await game.run(0.5);
    expect([sheets.length, game.toast()]).toEqual([1, '请稍后...']);
    answer('done');
    await game.run(5);
    expect(game.item(ITEMID_SHELL_MONEY)).toBe(2 * GOODS);
  });

  test.each<[string, object, string]>([
    ['extension_callback', { status: '2', code: '', receipt: '' }, '请稍后...'],
    ['extension_callback', { status: '0', code: '', receipt: '' }, '支付失败，请稍后重试！'],
    ['extension_callback', { status: '0', code: '余额不足', receipt: '' }, '余额不足'],
    ['yywIosCallback', { ret: 1 }, 'paycancel'],
    ['yywIosCallback', { ret: 2 }, 'payfail'],
  ])('%s of %j tells the player', async (name, value, text) => {
    call(name, value);
    await game.run(0.1);
    expect(game.toast()).toBe(getTips(text) || text);
  });
});
