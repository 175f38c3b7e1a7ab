// Has the modules for itself.
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { evnconf } from '../data/evnconf';
import { registeNotificationCenter, removeNotificationCenterEvent } from '../data/notification';
import { SDK_PLATFORM as P } from '../data/platforms';
import { userEvent } from '../data/userevent';
import { reporter, services, settled } from '../engine';
import type { ChargeOrder, LoginNotice, RoleReport } from './contract';
import { websdkhelper } from './websdkhelper';

const order: ChargeOrder = [650, 'o1', '60玉贝', '1|7|1|302000', 'https://pay', 0, 1];
const role: RoleReport = {
  roleId: '7',
  roleName: '阿盏',
  roleLevel: 9,
  zoneId: 1,
  zoneName: '灯下',
  regTime: 5,
  isVip: 1,
  isNew: 0,
};

const notices: LoginNotice[] = [];
/** `begin` for a payment that has begun, else the code with which it ended. */
const payments: (string | number)[] = [];

const { http } = services;
beforeEach(() => {
  services.http = ({ onError }) => {
    onError?.();
    return { abort() {} };
  };
  notices.length = payments.length = 0;
  vi.spyOn(console, 'info').mockImplementation(() => {});
  vi.spyOn(reporter, 'error').mockImplementation(() => {});
  vi.stubGlobal('onChargeNotify', (code: number) => payments.push(code));
  vi.stubGlobal('location', { search: '?userId=31&uid=32&token=lamp', origin: 'http://host' });
  registeNotificationCenter(userEvent.loginnotify, ({ data }) => notices.push(data), notices);
  registeNotificationCenter(userEvent.begincharge, () => payments.push('begin'), notices);
});
afterEach(() => {
  for (const name of [userEvent.loginnotify, userEvent.begincharge]) removeNotificationCenterEvent(name);
  evnconf.platformid = 0;
  services.http = http;
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

describe.each([
  [P.M4399_WEB, 'H5API', { uid: '31', sid: '' }, [1, '7', 0, '阿盏', 9, 1], '1|7|1|302000'],
  [P.M3TANG_WEB, 'M3TANGH5API', { uid: '31', sid: '1' }, [role], '60玉贝'],
  [P.LUDASHI_WEB, 'LUDASHIH5', { uid: '32', sid: '' }, [role], '60玉贝'],
])('channel %i', (platform, api, identity, told, about) => {
  test('has all in its page: who the player is, what his role does, and whole yuan to pay', () => {
    evnconf.platformid = platform;
    const page = { roleLogin: vi.fn(), openPay: vi.fn() };
    vi.stubGlobal(api, page);
    websdkhelper.webSdkLogin();
    expect(notices).toEqual([{ ret: 0, logininfo: { ...identity, accesstoken: '?userId=31&uid=32&token=lamp', token: '' } }]);
    websdkhelper.webSdkDoCustomAction(0, role);
    expect(page.roleLogin).toHaveBeenCalledWith(...told);
    websdkhelper.webSdkCharge(...order);
    expect(page.openPay).toHaveBeenCalledWith(6, 'o1', '1', about);
    expect(payments).toEqual(['begin']);
  });
});

const adapted = [
  P.VIVO_WEB,
  P.OPPO_WEB,
  P.QQ_WEB,
  P.HUAWEI_WEB,
  P.XIAOMI_WEB,
  P.MEIZU_WEB,
  P.UC_WEB,
  P.BILIBILI_WEB,
  P.KUAI_SHOU_WEB,
];
const inPages = [P.CRAZY_WEB, P.QUNHEI_WEB, P.SDW_WEB, P.M360_WEB, P.SOGO_WEB];

test.each([...adapted, ...inPages])(
  'a player of channel %i hears of it when neither the channel’s software nor a server is there',
  async (platform) => {
    evnconf.platformid = platform;
    websdkhelper.webSdkLogin();
    await settled();
    const [notice] = notices;
    if (inPages.includes(platform as never)) expect(notice.logininfo.accesstoken).toBe('?userId=31&uid=32&token=lamp');
    else expect(notice.ret).toBe(-1);
    websdkhelper.webSdkCharge(...order);
    await settled();
    expect(payments).toEqual([2]);
  },
);

test('WeChat’s page signs in, and sells nothing', async () => {
  evnconf.platformid = P.WX_WEB;
  const answers: object[] = [{ errMsg: 'denied' }, { code: 'lamp' }];
  vi.stubGlobal('wx', { login: ({ success }: { success(result: object): void }) => success(answers.shift()!) });
  websdkhelper.webSdkLogin();
  expect(notices).toEqual([]);
  websdkhelper.webSdkLogin();
  expect(notices[0].logininfo.accesstoken).toBe('lamp');
  websdkhelper.webSdkCharge(...order);
  await settled();
  expect(payments).toEqual([]);
});
