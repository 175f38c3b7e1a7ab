/*
 * Plays the real scenes against a gateway in the same process, by taps, typing and keys, from the
 * logo through log-in and zones to the main scene. Commands for the game server pass through
 * answer, which notes them in asked and then either plays the refusal set for them or hands them
 * to the current gateway. Each test begins with new storage, a new gateway and a freshly opened
 * game. Game time moves with run, so a test must let enough of it pass before it looks at the
 * screen.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { localHttp } from '../../gateway/doors/local';
import { PlainServer } from '../../gateway/doors/plain';
import { Gateway } from '../../gateway/gateway';
import { parseDate } from '../../gateway/store/clock';
import { configCSV, configDb, getTips, loadAllTables } from '../data/configdata';
import { shared } from '../data/constants';
import {
  getPlatformChannelID,
  getProfileDb,
  getServerErrorCodeMsg,
  getServerTime,
  mirror,
  setTimeDiff,
} from '../data/datamanager';
import { evnconf } from '../data/evnconf';
import { SDK_PLATFORM } from '../data/platforms';
import { getUserDb, setUserDb } from '../data/userdata';
import { Button, type HttpRequest, Node, reporter, services, stage, track } from '../engine';
import { driver } from '../engine/driver';
import { getProtoTransManager } from '../net/prototransmanager';
import {
  ParamWrapper_SORP as cmd,
  create,
  decodeText,
  encodeText,
  HOT_DATA_NICK,
  HOT_DATA_VIP_LEVEL,
  RET_INVALIDPARAM,
  RET_OK,
  RET_PARSE_ERR,
  RET_SESSION_EXPIRE,
  TClientPackSchema,
  THotDataInfoSchema,
  TServerPackSchema,
} from '../proto';
import { openResources } from '../resources';
import { showScene } from '../shell/navigation';
import { scenebase } from '../shell/scenebase';
import { sdkhelper } from '../shell/sdkhelper';
import { shell } from '../shell/shell';
import { toasts } from '../shell/toasts';
import { waiting } from '../shell/waiting';
import { antiaddictionmanager } from './antiaddictionmanager';

/**
 * An empty main scene is enough, as the tests ask only whether the player gets there.
 */
class mainscene extends scenebase {}

const { run, tap, type, press, write, scene, node } = driver;
/**
 * A toast that has been taken off has no parent; its old text must not pass for a new message.
 */
const toast = () => (toasts.ToastError?.parent ? driver.node('toastItem')?.text : '');
let gateway: Gateway;
/** What the server says to a command instead of obeying it: a bare result code, or nothing at all. */
const refusals = new Map<number, number | 'silence'>();
/**
 * Commands are noted before a refusal is looked up, so those that get silence or an error count,
 * too.
 */
const asked: number[] = [];

/**
 * The gateway is looked up anew for each request, so a test may change servers after the game has
 * opened. Accounts and clock settings belong to the one gateway and must be made after the change.
 */
function serve(Server: typeof Gateway): void {
  gateway = new Server({ folder: null });
  gateway.seed = 1;
}
/**
 * Plays the network for the game. Only commands to the game server can be refused; other requests
 * go straight to the gateway.
 */
function answer(request: HttpRequest) {
  if (request.url.endsWith('GateServer')) {
    const { shcmd, imsgseq } = decodeText(TClientPackSchema, String(request.body));
    asked.push(shcmd);
    const refusal = refusals.get(shcmd);
    if (refusal === 'silence') {
      // The timeout comes on the game's schedule, which counts in seconds while the request counts
      // in milliseconds. Nothing else ever answers this request.
      getProtoTransManager()!.scheduleOnce(() => request.onTimeout?.(), request.timeout! / 1000);
      return { abort() {} };
    }
    if (refusal !== undefined) {
      // Command and sequence number are those of the question, and there is no content besides the
      // code. With RET_OK this makes a success that lacks its data.
      request.onDone(200, encodeText(TServerPackSchema, { shcmd, imsgseq, shresultid: refusal }));
      return { abort() {} };
    }
  }
  return localHttp(gateway)(request);
}

/** Opens the game as a player does; the logo leads to the log-in. */
async function open(): Promise<void> {
  stage.reset();
  shell.PersistRootNode = null;
  // These objects are shared by all openings, and the first test opens the game twice, so what the
  // last one left is cleared by hand.
  Object.assign(shell, { ChangeScene: false, OldSceneData: [] });
  shell.SceneData.enable = false;
  openResources();
  const find = stage.findScene;
  // Only the main scene is replaced; any other name goes to the lookup that was there before.
  stage.findScene = async (name) => (name === 'MainScene' ? () => new Node('Canvas').with(mainscene, {}) : find(name));
  await stage.loadScene('LogoScene');
  // Ten seconds of game time at most. The outcome isn't checked here, so a log-in that never
  // appears shows in the first step of the test itself.
  for (let i = 0; i < 20 && scene() !== 'LoginScene'; i++) await run(0.5);
  await run(1);
}
/**
 * Fills in the registration form and sends it, going there first if another form is open. The
 * consent is given on the way where it is asked for.
 */
async function register(name: string, password = 'lantern', repeated = password): Promise<void> {
  if (!node('useredit')) tap('goregisterbtn');
  await run(0.1);
  for (const [box, text] of [
    ['useredit', name],
    ['pwdedit', password],
    ['pwdagainedit', repeated],
  ])
    type(box, text);
  tap('rigesterbtn');
  await run(0.3);
  // Who has agreed before isn't asked again, and the form went off with the tap. Where the
  // question does come, nothing may have been sent ahead of the answer.
  if (!node('yinsi_okbtn')) return;
  expect(asked).toEqual([]);
  tap('yinsi_okbtn');
  await run(0.3);
}
/**
 * Looks every half second, so the usual 15 seconds make up to 30 looks. The scene must still be
 * there a second later: one that is merely passed through fails.
 */
async function until(name: string, seconds = 15): Promise<void> {
  for (let i = 0; i < 2 * seconds && scene() !== name; i++) await run(0.5);
  await run(1);
  expect(scene()).toBe(name);
}

beforeEach(async () => {
  vi.spyOn(reporter, 'error').mockImplementation(() => {});
  vi.spyOn(console, 'info').mockImplementation(() => {});
  await loadAllTables();
  shared.LOCAL_RES_INIT_FINISH = true;
  // Each test has a device of its own, which remembers nobody.
  const kept = new Map([['playedcg', 'true']]);
  const [get, remove] = [(key: string) => kept.get(key) ?? null, (key: string) => void kept.delete(key)];
  services.storage = { get, remove, set: (key, value) => void kept.set(key, value) };
  // The object is emptied and not replaced, because the modules that import it hold this very one.
  // The tables loaded above are kept elsewhere and stay.
  for (const key of Object.keys(configDb)) Reflect.deleteProperty(configDb, key);
  serve(Gateway);
  services.http = answer;
  refusals.clear();
  // Emptied in place as well, since answer goes on writing to the same list.
  asked.length = 0;
  await open();
});

describe('the log-in', () => {
  // Runs through the whole prologue and then comes back as a known player, once with each kind of
  // server.
  test.each([Gateway, PlainServer])('a new player gets a name; later he only needs his password (%o)', async (Server) => {
    serve(Server);
    await register('lampbearer');
    await until('SelectZoneScene');
    tap('entergamebtn');
    await until('CreateRoleScene');

    tap('beautypos');
    await run(0.3);
    tap('okbtn');
    // Nobody wipes the dust off: after a while the dream ends by itself.
    await run(14);
    tap('skipbtn');
    await run(25);
    tap('blacknode');
    await run(6.5);

    expect(node('contentlab')?.text).toContain('麻袋');
    tap('skipbtn');
    await run(1.5);
    // The box comes with a name already in it, so it has to be emptied to see that no name is
    // refused.
    expect(node('editBox')?.text).not.toBe('');
    type('editBox', '');
    tap('btnCreateRole');
    await run(0.2);
    expect(toast()).toBe(getTips('pleaseinputnickname'));
    type('editBox', '沈青灯');
    tap('btnCreateRole');
    await run(3);
    expect(node('contentlab')?.text).toContain('“沈青灯”');
    // The choice made by the first tap has to arrive in the record at the gateway, not just on the
    // screen.
    expect(gateway.everyone(5)[0].profile.iselectbeautyid).toBe(30_012);
    tap('skipbtn');
    await until('FightScene');
    // The battle is left to run its course without a tap, hence the longer wait.
    await until('MainScene', 120);
    expect(getProfileDb()).toMatchObject({ snick: '沈青灯', iguideid: 1 });

    // The same gateway and storage serve the second opening, as when a player returns on his own
    // device. The name is remembered, the password is not, and the way to the main scene no longer
    // leads through the making of a role.
    await open();
    expect(node('loginuseredit')?.text).toBe('lampbearer');
    expect(services.storage.get('account')).toBe('{"username":"lampbearer"}');
    type('loginpwdedit', 'lantern');
    tap('loginbtn');
    await until('SelectZoneScene');
    tap('entergamebtn');
    await until('MainScene');
    expect(mirror).toMatchObject({ needToShowPanelArray: true, autoShowNoticePanel: true, isFirstTimeLoginToday: false });
  });

  // This server registers the account without a token, so the game has to log in with a second
  // command, which is refused here. The last tap comes without any typing: the log-in form must be
  // open by then, with name and password in it.
  test('where a new account isn’t signed in with its registration and the log-in fails, one more tap does it', async () => {
    serve(PlainServer);
    refusals.set(cmd.CMD_DO_LOGIN, 23);
    await register('lampbearer');
    refusals.clear();
    tap('loginbtn');
    await until('SelectZoneScene');
  });

  test('what a form lacks is said, and nothing is sent', async () => {
    const cases: [name: string, password: string, repeated: string, tip: string][] = [
      ['', 'a', 'a', 'accountempty'],
      ['lampbearer', 'a', 'b', 'pwddifferent'],
      ['abc', 'a', 'a', 'accounterror'],
      ['1abc', 'a', 'a', 'accounterror'],
      ['Abcd', 'a', 'a', 'accounterror'],
    ];
    // The last three names fail for different reasons: one has three letters, one starts with a
    // digit, one has a capital. The passwords of those rows agree, so only the name can be at
    // fault.
    for (const [name, password, repeated, tip] of cases) {
      await register(name, password, repeated);
      expect(toast(), `${name} ${password} ${repeated}`).toBe(getTips(tip));
      // Time for the toast to go, as the last three cases have the same text and an old one would
      // pass for the new.
      await run(2);
    }
    expect(asked).toEqual([]);
  });

  test('the keyboard alone fills a form in, sends it, agrees and gets in', async () => {
    tap('goregisterbtn');
    // Enter puts the cursor into the first empty box, so the writing that follows needs no tap.
    press('Enter');
    write('lampbeare');
    press('Tab');
    write('lantern');
    press('Tab');
    // One letter off on purpose, to be found out only after the consent.
    write('lanterm');
    // Twice back from the third box leads to the first. Writing there replaces the text: appended,
    // it would read “lampbearelampbearer”.
    press('Tab', true);
    press('Tab', true);
    write('lampbearer');
    expect(node('useredit')?.text).toBe('lampbearer');
    // Nothing is left to fill in behind the name: the form is sent, and the question comes.
    press('Enter');
    await run(0.3);
    // Escape counts as a refusal, which is stored as 0, and the form can be sent again.
    press('Escape');
    await run(0.3);
    expect([node('yinsi_okbtn'), services.storage.get('togglePrivacy_ok')]).toEqual([null, '0']);
    // The first Enter brings the question back, the second agrees to it. Only then are the two
    // passwords compared.
    press('Enter');
    await run(0.3);
    press('Enter');
    await run(0.3);
    expect(toast()).toBe(getTips('pwddifferent'));
    // Escape leaves for the log-in form, but the registration keeps its texts: back there, only
    // the repeated password needs correcting.
    press('Escape');
    await run(0.3);
    expect(node('loginbtn')).not.toBeNull();
    tap('goregisterbtn');
    await run(0.3);
    type('pwdagainedit', 'lantern');
    press('Enter');
    await until('SelectZoneScene');
  });

  test('a server that keeps silent is told of, and the next try counts', async () => {
    // Made at the gateway itself, so that the log-in can fail for no other reason than the
    // silence.
    gateway.accounts.register('lampbearer', 'lantern', 'lantern');
    // Who agrees to a document has ticked the box.
    tap('lbluseragreement');
    await run(1);
    tap('okbtn');
    await run(1);
    type('loginuseredit', 'lampbearer');
    type('loginpwdedit', 'lantern');
    refusals.set(cmd.CMD_DO_LOGIN, 'silence');
    tap('loginbtn');
    // Just long enough for the request to give up.
    await run(20.5);
    expect(toast()).toBe(getTips('networkerror'));
    refusals.clear();
    tap('loginbtn');
    await until('SelectZoneScene');
    await run(1);
    refusals.set(cmd.CMD_ENTER_GAME, 'silence');
    tap('entergamebtn');
    await run(20.5);
    // The sign of waiting is null here, not undefined: it has been shown and was taken off again,
    // which leaves the gate free for another tap.
    expect([toast(), waiting.Waiting?.parent]).toEqual([getTips('networkerror'), null]);
  });

  // Both refusals come from the gateway, whose codes are turned into the text of the toast.
  test('a taken name and a wrong password leave the form as it was', async () => {
    gateway.accounts.register('lampbearer', 'lantern', 'lantern');
    await register('lampbearer', 'other');
    expect(toast()).toBe(getServerErrorCodeMsg(102));
    await run(2);
    tap('backbtn');
    await run(0.2);
    type('loginuseredit', 'lampbearer');
    type('loginpwdedit', 'other');
    tap('loginbtn');
    await run(0.3);
    expect(toast()).toBe(getServerErrorCodeMsg(101));
    expect(node('loginuseredit')?.text).toBe('lampbearer');
    expect(scene()).toBe('LoginScene');
  });

  // The second value is the way to the agreement: straight by the button of the question, or by
  // opening the document from there and accepting it.
  test.each([
    ['', ['yinsi_okbtn']],
    [', also in the document itself', ['lblXieYi', 'okbtn']],
  ])('without consent nobody signs in; a refusal is remembered, an agreement signs in at once%s', async (_, way) => {
    gateway.accounts.register('lampbearer', 'lantern', 'lantern');
    type('loginuseredit', 'lampbearer');
    type('loginpwdedit', 'lantern');
    tap('loginbtn');
    await run(0.3);
    tap('yinsi_cancelbtn');
    await run(0.3);
    expect(services.storage.get('togglePrivacy_ok')).toBe('0');
    // The refused log-in has not reached the server, though name and password were complete.
    expect(asked).toEqual([]);
    tap('loginbtn');
    for (const button of way) {
      await run(1);
      tap(button);
    }
    // There is no further tap on the log-in button: the agreement itself sends what was held back.
    await until('SelectZoneScene');
    expect(services.storage.get('togglePrivacy_ok')).toBe('1');
  });

  test('a stage of the configuration that fails or gets no answer is asked for again, and only that one', async () => {
    const stages = () => asked.filter((command) => command === cmd.CMD_GET_MODULE_CONF).length;
    refusals.set(cmd.CMD_GET_MODULE_CONF, RET_INVALIDPARAM);
    await register('lampbearer');
    await run(1);
    // The first request is refused and not repeated at once; a moment later there is still one.
    expect([stages(), toast()]).toEqual([1, getServerErrorCodeMsg(RET_INVALIDPARAM)]);
    refusals.set(cmd.CMD_GET_MODULE_CONF, 'silence');
    // In this time the refused stage is asked for a second time, gets no answer, and is asked for
    // a third time. A stage that went ahead without it would raise the count further.
    await run(22);
    // The second one may have got lost on the way, and is sent again.
    expect(stages()).toBe(3);
    expect(node('lblProgress')?.text).toBe(getTips('connectingserver'));
  });

  test('a lamp burns until the configuration comes, and doesn’t follow the player to another scene', async () => {
    refusals.set(cmd.CMD_GET_MODULE_CONF, 'silence');
    await register('lampbearer');
    await run(1);
    expect(waiting.Waiting?.parent).toBeTruthy();
    // The scene is left while the request is still open, so no answer can have taken the lamp
    // away.
    showScene('LoginScene');
    await run(1);
    expect(waiting.Waiting?.parent).toBeNull();
  });
});

describe('with an account of the platform', () => {
  // Hides the outer list within this block: here stand the questions to the platform's user
  // server, while answer goes on noting commands in the other one.
  const asked: Record<string, unknown>[] = [];
  let certified: Record<string, unknown>;
  let birthday: string;
  // The outer preparation has opened the game already, without a platform. It is opened again at
  // the end, once platform and user server are in place.
  beforeEach(async () => {
    asked.length = 0;
    certified = { ret: 30 };
    birthday = '';
    evnconf.platformid = SDK_PLATFORM.VARNEL_WEB;
    sdkhelper.jniGetPlatformInfo = () => SDK_PLATFORM.VARNEL_WEB;
    services.http = (request) => {
      if (!request.url.endsWith('UserServer')) return answer(request);
      const question = JSON.parse(String(request.body));
      asked.push(question);
      // The gateway issues the token itself, so it can recognise the player when the game passes
      // the token on.
      const token = gateway.accounts.channelToken(getPlatformChannelID(), 'lampbearer');
      const vouched = { loginData: { token, username: question.uid, birthday } };
      // The replies are put together for each question, so a test may change birthday and
      // certificate while the game runs. A command that isn't in the table gets an empty object.
      const replies: Record<string, unknown> = {
        CMD_DO_LOGIN: question.pwd === 'lantern' ? vouched : { ret: 8 },
        CMD_DO_REGISTRY: vouched,
        CMD_CERTIFICATION: certified,
      };
      // The reply comes only after this function has returned, as from a real network: the caller
      // has its handle by then.
      void track(Promise.resolve().then(() => request.onDone(200, JSON.stringify(replies[question.cmd] ?? {}))));
      return { abort() {} };
    };
    await open();
  });
  // The outer preparation doesn't touch this method, so the tests that follow would still find the
  // platform.
  afterEach(() => {
    sdkhelper.jniGetPlatformInfo = () => 0;
  });

  test('who has not told a real name is asked for it, and gets in with it', async () => {
    const signIn = async (password: string) => {
      type('loginuseredit', 'lampbearer');
      type('loginpwdedit', password);
      tap('loginbtn');
      await run(0.5);
    };
    tap('togglePrivacy');
    await run(0.3);
    await signIn('wrong');
    expect(toast()).toBe('登录身份验证失败，请重新登录');
    await signIn('lantern');
    // The platform is started with the first log-in and not again with the second, though the
    // first one failed.
    expect(asked.map(({ cmd: name }) => name)).toEqual(['CMD_INIT_SDK', 'CMD_DO_LOGIN', 'CMD_DO_LOGIN']);
    type('ebName', '沈青灯');
    type('ebIDCode', '1');
    tap('btnOK');
    await run(0.3);
    expect(node('lblTips')?.text).toBe('身份证号非法');
    tap('btnCloseTips');
    // The next certificate is accepted. Born in 2000, the player is of age, so the hour of the day
    // doesn't matter.
    certified = { ret: 0, sBirthDay: '20000101' };
    tap('btnOK');
    await until('SelectZoneScene');
  });

  // The first time is the server's, the second the device's. A server that tells its time decides:
  // at 15:00 there the child stays out, though the device shows 20:30. With one that doesn't, the
  // same pair lets the child in, because the device's 20:30 is all the game knows.
  test.each([
    ['15:00', '20:30', 'LoginScene', Gateway],
    ['20:30', '15:00', 'SelectZoneScene', Gateway],
    // It doesn't tell the time.
    ['15:00', '20:30', 'SelectZoneScene', PlainServer],
    ['20:30', '15:00', 'LoginScene', PlainServer],
  ])('a child that comes at %s, by its own clock at %s, is let in by the hour: %s', async (hour, shown, place, Server) => {
    serve(Server);
    // The difference found in an earlier test would otherwise still be added to the device's
    // clock.
    setTimeDiff(0);
    birthday = '20150315';
    gateway.now = () => parseDate(`2026-05-04T${hour}`) / 1000;
    services.now = () => parseDate(`2026-05-03T${shown}`) / 1000;
    tap('togglePrivacy');
    type('loginuseredit', 'lampbearer');
    type('loginpwdedit', 'lantern');
    tap('loginbtn');
    await run(6);
    // The refusal comes as a panel with an explanation, not as a toast.
    expect([scene(), Boolean(node('yesnocommonpanel'))]).toEqual([place, place === 'LoginScene']);
    expect(toast()).toBe('');
    expect(getServerTime()).toBe(Server === Gateway ? gateway.now() : services.now());
  });

  test('who has just registered can tell his name, too; whoever comes next finds nothing of it', async () => {
    tap('togglePrivacy');
    await register('lampbearer');
    await run(0.5);
    type('ebName', '沈青灯');
    tap('btnOK');
    await run(0.3);
    expect(asked.map(({ cmd: name }) => name)).toEqual(['CMD_DO_REGISTRY', 'CMD_CERTIFICATION']);
    tap('btnCloseTips');
    tap('btnClose');
    await run(0.3);
    // The registration form is still filled in, so one tap brings up the question for the name
    // again. The box must show its invitation instead of the name typed before, and the message
    // about the failed attempt must be gone.
    tap('rigesterbtn');
    await run(0.5);
    expect([node('ebName')?.text, node('nodeTipsPanel')]).toEqual(['请输入真实姓名', null]);
  });
});

describe('the zones', () => {
  // The player has an account now but no role yet, so a zone that takes him leads to the making of
  // one.
  beforeEach(async () => {
    await register('lampbearer');
    await until('SelectZoneScene');
  });

  // The second number is the server's answer, the third the error shown. A success without a
  // player in it is turned down by the reader of the reply, so RET_OK ends as RET_PARSE_ERR.
  test.each([
    ['that takes nobody', 23, 23],
    ['that lets one in as nobody', RET_OK, RET_PARSE_ERR],
  ])('a zone %s says why, and the gate stays open', async (_, answered, told) => {
    refusals.set(cmd.CMD_ENTER_GAME, answered);
    tap('entergamebtn');
    await run(0.3);
    expect([scene(), toast()]).toEqual(['SelectZoneScene', getServerErrorCodeMsg(told)]);
    refusals.clear();
    await run(0.3);
    tap('entergamebtn');
    await until('CreateRoleScene');
  });

  test('who is quicker than the tables waits for the last of them', async () => {
    shared.LOCAL_RES_INIT_FINISH = false;
    const due: (() => void)[] = [];
    // Taken before the replacement, which would otherwise call itself for each timer that isn't
    // held.
    const later = globalThis.setTimeout;
    // Timers of 500 milliseconds wait in the list until the test lets them go; all others run as
    // usual. This stops the loading of the tables at a chosen point.
    const hurry = ((run: () => void, delay?: number) => (delay === 500 ? due.push(run) : later(run, delay))) as typeof later;
    const clock = vi.spyOn(globalThis, 'setTimeout').mockImplementation(hurry);
    await stage.loadScene('SelectZoneScene');
    await run(0.5);
    for (let stages = 0; stages < 3; stages++) due.shift()!();
    // Whether this table is back at the end shows that the player was kept waiting for it.
    Reflect.deleteProperty(configCSV, 'entershop');
    tap('entergamebtn');
    await run(1);
    // The sign of waiting counts on, and never as far as the end.
    const told = () => [
      scene(),
      node('lblProgress')!.text.split(' ')[0],
      Number.parseInt(node('lblProgress')!.text.split(' ')[1], 10),
    ];
    expect(told()).toEqual(['SelectZoneScene', getTips('connectingserver'), expect.any(Number)]);
    const [, , share] = told();
    await run(1);
    expect(told()[2]).toBeGreaterThan(share as number);
    // Eleven seconds after the tap the share stands at 90 and goes no further while tables are
    // missing.
    await run(9);
    expect(told()[2]).toBe(90);
    // A loop, as each step may put the next one into the list.
    while (due.length) due.shift()!();
    clock.mockRestore();
    await until('CreateRoleScene');
    expect(configCSV.entershop?.size).toBeGreaterThan(0);
  });

  // An expired session isn't just told in a toast: a panel has to be confirmed, and that leads
  // back.
  test('whose log-in has expired is led back to it', async () => {
    refusals.set(cmd.CMD_ENTER_GAME, RET_SESSION_EXPIRE);
    tap('entergamebtn');
    await run(1);
    tap('okbtn');
    await until('LoginScene');
  });

  // The texts of a list from top to bottom. The list of pages names its label differently from the
  // lists of zones.
  const texts = (name: string) =>
    stage
      .scene!.find(name)!
      .find('content')!
      .children.map(
        (cell) => cell.find(name === 'list' ? 'namelab' : 'zonenamelab')!.getComponent<import('../engine').Label>('Label')!.text,
      );

  test('the newest open zone is offered; pages hold ten, the newest first', async () => {
    const servers = configDb.mserverinfoMap!;
    const last = servers[5];
    // Twenty copies of zone 5 make 25 zones, enough for three pages with the last one half full.
    for (let id = 6; id <= 25; id++) servers[id] = { ...last, iserverid: id, sname: `新${id}` };
    // Zone 24 is hidden and 25 opens only in 1000 seconds, so 23 is the newest that can be
    // offered.
    servers[24].shvisible = 0;
    servers[25].iopentime = gateway.now() + 1000;
    await stage.loadScene('SelectZoneScene');
    await run(0.5);
    expect(node('zonenamelab')?.text).toBe(getTips('zone', 23, '新23'));
    tap('selectzonebtn');
    await run(0.3);
    expect(texts('list')).toEqual([
      getTips('myserverlist'),
      ...[3, 2, 1].map((page) => getTips('serverzone', page * 10 - 9, page * 10)),
    ]);
    // The page from 21 to 30 shows 25 though it isn't open yet, but leaves out the hidden 24.
    expect(texts('serverlist')).toEqual([25, 23, 22, 21].map((id) => getTips('zone', id, `新${id}`)));
    // No zone has been played, so the offer above can't have come from there.
    expect(getUserDb('lastZoneInfo')).toEqual([]);
    // Another page, and a zone of it.
    tap('serverlistitem');
    expect(texts('serverlist')[0]).toBe(getTips('zone', 10, '新10'));
    // Without a number the tap lands on the last item, here the oldest zone of the page.
    tap('serveritem');
    expect(node('zonenamelab')?.text).toBe(texts('serverlist').at(-1));
  });

  test('the zones of one’s own bear one’s face; it and the last zone played lead back there', async () => {
    // One is so new that this device doesn't know it.
    const own = [2, 4, 99];
    const card = (izoneid: number) =>
      create(THotDataInfoSchema, { izoneid, mhotdata: { [HOT_DATA_NICK]: `青灯${izoneid}`, [HOT_DATA_VIP_LEVEL]: '3' } });
    // Set before the scene is loaded again, which builds its offer from them. The first of these
    // zones is the last one played.
    setUserDb('lastZoneInfo', own);
    setUserDb('loginHotDataList', own.map(card));
    await stage.loadScene('SelectZoneScene');
    await run(0.5);
    const name = (zone: number) => (zone === 99 ? '' : getTips('zone', zone, configDb.mserverinfoMap![zone].sname));
    const chosen = () => node('zonenamelab')?.text;
    const look = async () => {
      tap('selectzonebtn');
      await run(0.5);
    };
    expect(chosen()).toBe(name(2));
    await look();
    expect(node('curzonelab')?.text).toBe(name(2));
    const pages = stage.scene!.find('list')!.find('content')!.children;
    // Leaving the page and returning must neither double the cards nor lose any.
    for (const page of [0, 1, 0]) pages[page].getComponent(Button)!.click();
    await run(0.5);
    expect(texts('myserverlist')).toEqual(own.map(name));
    // Items are counted from 0, so this is the second card, zone 4.
    tap('playerhead', 1);
    expect(chosen()).toBe(name(4));
    await look();
    // The button means the last zone played, 2, and not the 4 chosen a moment ago.
    tap('lastloginbtn');
    expect(chosen()).toBe(name(2));
    await look();
    // The finger lands on the face of the last card.
    tap('playerhead');
    // Zone 99 can be chosen although there is no name to show for it.
    expect(chosen()).toBe('');
  });
});

// The first player turns eighteen on 31 December 2024 and still counts as a minor that day:
// refused at 15:00, let in at 20:30. A day later 15:00 is no obstacle. The check takes seconds,
// the parsed dates are in milliseconds.
test('minors sign in between eight and nine in the evening', () => {
  const cases: [birthday: string, now: string, refused: boolean][] = [
    ['20061231', '2024-12-31T15:00', true],
    ['20061231', '2024-12-31T20:30', false],
    ['20061231', '2025-01-01T15:00', false],
    ['20000101', '2024-06-01T03:00', false],
  ];
  for (const [birthday, now, refused] of cases)
    expect(antiaddictionmanager.checkUserOutOfLegalLoginTime(birthday, parseDate(now) / 1000), now).toBe(refused);
});
