// Has the modules for itself.
import { afterEach, expect, test, vi } from 'vitest';
import { SDK_PLATFORM as P } from '../data/platforms';
import { findWebChannel } from './detection';

// Globals stay stubbed until they are taken back, and a `qg` left over from one row would decide
// nearly all the rows after it.
afterEach(() => {
  vi.unstubAllGlobals();
  vi.unstubAllEnvs();
});

const provider = (name: string) => ({ qg: { getProvider: () => name } });

// The columns are the expected platform, the query, the globals and the origin around the page.
// Several rows carry a second mark to pin the order of the checks: `gameId=44` wins over `uc` and
// `qg`, and `qid=3` wins over `pf=3tang`.
test.each<[number, string, object?, string?]>([
  [0, ''],
  [0, '?gameId=&appid=&qid='],
  [P.M4399_WEB, '?gameId=44', { uc: {}, qg: {} }],
  [P.MEIZU_WEB, '?gameId=45', { mz_jsb: {}, qg: {} }],
  [P.HUAWEI_WEB, '', provider('huawei')],
  [P.VIVO_WEB, '', provider('vivo')],
  [P.OPPO_WEB, '', provider('oppo')],
  [P.OPPO_WEB, '', { qg: {} }],
  [P.KUAI_SHOU_WEB, '', { KSGameGlobal: {} }],
  [P.QQ_WEB, '', { qq: { login() {} } }],
  [0, '', { qq: {} }],
  [P.HUAWEI_WEB, '', { HwFastappObject: {} }],
  [P.CRAZY_WEB, '?originalChannel=hortor_'],
  [P.CRAZY_WEB, '?gxgame_channel=hortor'],
  [0, '?channel=hortor_'],
  [P.XIAOMI_WEB, '?qid=3', undefined, 'https://game.mi.example'],
  [0, '', undefined, 'mi.example'],
  [P.VARNEL_WEB, '?gxgame_channel=varnel', { uc: {} }],
  [P.UC_WEB, '', { uc: {} }],
  [P.BILIBILI_WEB, '?serverid=1', { bl: {} }],
  [P.QUNHEI_WEB, '?serverid=1'],
  [P.SDW_WEB, '?appid=55'],
  [P.M360_WEB, '?qid=3&pf=3tang'],
  [P.M3TANG_WEB, '?pf=3tang'],
  [P.LUDASHI_WEB, '?platfrom=ludashi'],
  [P.SOGO_WEB, '?platform=sogo'],
  [P.SOGO_WEB, '', undefined, 'https://wan.sogou.example'],
])('%i runs at %j with %j within %j', (platform, search, globals = {}, origin = undefined) => {
  vi.spyOn(console, 'info').mockImplementation(() => {});
  const settings = { M4399_GAME_ID: '44', SDW_APP_ID: '55', XIAOMI_DOMAIN: 'mi.example', SOGOU_DOMAIN: 'sogou.example' };
  // Has to happen before the call, as the detection reads its settings while it runs.
  for (const [name, value] of Object.entries(settings)) vi.stubEnv(`VITE_${name}`, value);
  vi.stubGlobal('location', { search, ancestorOrigins: origin ? [origin] : undefined });
  for (const [name, value] of Object.entries(globals)) vi.stubGlobal(name, value);
  expect(findWebChannel()).toBe(platform);
});
