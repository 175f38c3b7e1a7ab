// Has the modules for itself.
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { evnconf } from '../data/evnconf';
import { registeNotificationCenter, removeNotificationCenterEvent } from '../data/notification';
import { SDK_PLATFORM as P } from '../data/platforms';
import { userEvent } from '../data/userevent';
import { services } from '../engine';
import type { RoleReport } from './contract';
import { nativebridge } from './nativebridge';

/** Calls into the shell, and events in the game. */
const calls: unknown[][] = [];
const events: unknown[][] = [];
/**
 * The events that the entry points post; each is registered before a test and removed after it, so
 * that none is recorded twice.
 */
const heard = [userEvent.loginnotify, userEvent.limitnotify, userEvent.onPause, userEvent.onResume];
/** What the shell does: calls a global function by its name. */
const enter = (name: string, ...values: unknown[]) =>
  (globalThis as unknown as Record<string, (...values: unknown[]) => void>)[name](...values);

const role: RoleReport = { roleId: '7', roleName: '阿盏', roleLevel: 9, zoneId: 1, zoneName: '灯下', regTime: 5 };
/**
 * Kept from before the tests, because those for Android overwrite it on the shared
 * `services.device`.
 */
const { os } = services.device;

beforeEach(() => {
  // Empties both arrays in place, as the recorders hold on to these same arrays.
  calls.length = events.length = 0;
  // Answers by method name; a method not listed here gets undefined. The channel id is a text on
  // purpose: the bridge has to turn '4' into 4.
  const answers: Record<string, unknown> = { getPlatformInfo: 2031, getChannelId: '4', getDeviceInfo: 'lamp phone' };
  const record = (...call: unknown[]) => {
    calls.push(call);
    return answers[String(call[0])];
  };
  // Both ways into the shell share one recorder, so the tests see the method, signature and
  // values, but not which of the two was taken.
  vi.stubGlobal('nativeshell', { callActivity: record, callClass: record });
  for (const name of heard) registeNotificationCenter(name, ({ data }) => events.push([name, data]), events);
});
afterEach(() => {
  for (const name of heard) removeNotificationCenterEvent(name);
  vi.unstubAllGlobals();
  services.device.os = os;
  evnconf.platformid = 0;
});

describe('on Android', () => {
  beforeEach(() => {
    services.device.os = 'Android';
  });

  test('the activity tells who the client is, and hears of payments and roles', () => {
    expect([nativebridge.jniGetPlatformInfo(), nativebridge.jniGetChannelId(), nativebridge.jniGetDevicesInfo()]).toEqual([
      2031,
      4,
      'lamp phone',
    ]);
    // Drops the three questions above, so that the list compared below starts with the first
    // login.
    calls.length = 0;
    evnconf.platformid = P.QUICK_ANDROID;
    nativebridge.jniSdkLogin();
    nativebridge.jniSdkLogin('2');
    // Seven values go in and five come out: the two product numbers at the end, 0 and 1, don't
    // reach the shell, whose signature has one int and four texts.
    nativebridge.jniSdkCharge(600, 'o1', '60玉贝', '1|7', 'https://pay', 0, 1);
    nativebridge.jniSdkDoCustomAction(1, role);
    expect(calls).toEqual([
      ['sdkDoLogin', '()V'],
      ['sdkDoLogin', '(Ljava/lang/String;)V', '2'],
      [
        'sdkCharge',
        '(ILjava/lang/String;Ljava/lang/String;Ljava/lang/String;Ljava/lang/String;)V',
        600,
        'o1',
        '60玉贝',
        '1|7',
        'https://pay',
      ],
      ['sdkCustomAction', '(ILjava/lang/String;)V', 1, JSON.stringify(role)],
    ]);
  });

  // The last column tells whether the shell should be called, and `Number` makes it the expected
  // count: true is 1, false is 0. The pairs ask the same thing of a channel on the list and of one
  // that isn't; the role has its positive case in the test above.
  test.each<[string, number, () => void, boolean]>([
    ['a role', P.OPPO_ANDROID, () => nativebridge.jniSdkDoCustomAction(0, role), false],
    ['the store', P.CHUANG_KU_ANDROID, () => nativebridge.jniSdkOpenStore(), true],
    ['the store', P.QUICK_ANDROID, () => nativebridge.jniSdkOpenStore(), false],
    ['a milestone', P.CHUANG_KU_ANDROID_MAINLAND, () => nativebridge.jniSdkPostUserDefinedEvent('LV3'), true],
    ['a milestone', P.YYB_ANDROID, () => nativebridge.jniSdkPostUserDefinedEvent('LV3'), false],
    ['a notice', P.YYB_ANDROID, () => nativebridge.jniSdkLimitNotifyEnd(0, 'succ'), true],
    ['a notice', P.XIAOMI_ANDROID, () => nativebridge.jniSdkLimitNotifyEnd(0, 'succ'), false],
  ])('%s concerns only some channels: %i', (_what, platform, report, concerned) => {
    // Set before `report` runs, since the bridge compares the platform at the moment of the call.
    evnconf.platformid = platform;
    report();
    expect(calls).toHaveLength(Number(concerned));
  });
});

test('the shell’s texts become events, unless they are damaged', () => {
  // Three fields where four are due: the text is dropped whole and no event follows, so the first
  // one expected below comes from the next line.
  enter('onLoginNotify', 0, 'a|b|c');
  enter('onLoginNotify', 0, 'a|b|c|d');
  // With a code other than 0 the text isn't read at all. The event carries the code 5 and four
  // empty fields, although the text is well formed.
  enter('onLoginNotify', 5, 'a|b|c|d');
  // A notice needs five fields, and this one has four. The next call has all five, and its first
  // two arrive as the numbers 1 and 1.
  enter('onLimitNotify', 0, '1|1|title|content');
  enter('onLimitNotify', 0, '1|1|title|content|url');
  enter('onPlatformPause');
  enter('onPlatformResume');
  const nobody = { uid: '', accesstoken: '', token: '', sid: '' };
  expect(events).toEqual([
    [userEvent.loginnotify, { ret: 0, logininfo: { uid: 'a', accesstoken: 'b', token: 'c', sid: 'd' } }],
    [userEvent.loginnotify, { ret: 5, logininfo: nobody }],
    [userEvent.limitnotify, { type: 1, modal: 1, title: 'title', content: 'content', url: 'url' }],
    [userEvent.onPause, undefined],
    [userEvent.onResume, undefined],
  ]);
});
