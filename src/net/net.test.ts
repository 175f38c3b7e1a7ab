/*
 * Drives the request queue, the reply handlers and the player's data with the gateway replaced by
 * an array: `services.http` stores what is sent, and a test answers, fails or times out a stored
 * request by hand. A request leaves the queue on a frame, so the usual order is send, `frame`,
 * check or `answer`, `frame`. Data, screens, request numbers and mocks are shared by the whole
 * module, which is why the setup resets them before each test. The groups cover sending, failures,
 * the recovery after lost answers, the waiting indicator and what replies do to the data.
 */
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest';
import { configDb } from '../data/config/serverconfig';
import {
  getLeagueHotData,
  getServerTime,
  getUin,
  mirror,
  screens,
  setCurSearchUin,
  setTimeDiff,
  setUin,
} from '../data/datamanager';
import { postEvent, registeNotificationCenter } from '../data/notification';
import { MINUTE } from '../data/times';
import { clearUserDb, getUserDb, setUserDb } from '../data/userdata';
import { userEvent } from '../data/userevent';
import { type HttpRequest, input, Node, reporter, services, settled, stage } from '../engine';
import {
  base64ToBytes,
  bytesToBase64,
  type Command,
  commandInfo,
  create,
  decodeText,
  encodeText,
  has,
  ITEMID_FIVE_ELE_STONE,
  LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND,
  type MessageInitShape,
  ParamWrapper_SORP,
  PK_RET_FAIL,
  RET_INVALIDPARAM,
  RET_LEAGUE_APPLYER_IN_OTHER,
  RET_OK,
  RET_PARSE_ERR,
  RET_SESSION_EXPIRE,
  RET_TRAVEL_GRID_NO_MOVE_TIMES,
  RET_USER_NOT_IN_LEAGUE,
  type ReplyOf,
  type RequestOf,
  SHARE_TYPE_GENEAL,
  SORT_LIST_FRIEND_RECOMMEND,
  SORT_LIST_LEAGUE_LVL_DESC,
  type TClientPack,
  TClientPackSchema,
  TCommAwardSchema,
  TLeagueDataDbSchema,
  TLeagueSelfDataDbSchema,
  TLoginDataOutSchema,
  type TServerPack,
  TServerPackSchema,
  zip,
} from '../proto';
import { viewLineUpTeam } from '../shell/gamerules';
import { base64encode, REQUESTID } from './envelope';
import { overtaken } from './overtaken';
import { gatherHandlers } from './parseprotocol';
import { openProtocol, protocol } from './protocol';
import { prototransmanager } from './prototransmanager';
import { reqFriendGetList, reqGetSortList, reqItemVipBuy, reqUseItem } from './requestprotocol';
import { showErrMsg } from './resultcodes';
import { sendmessageEx } from './sendmessage';

const cmd = ParamWrapper_SORP;
/** What the player sees, and whether the scene is about to change under him. */
const [showToast, showWaiting, hideWaiting] = [vi.fn(), vi.fn(), vi.fn()];
/**
 * Read through `isChangingScene`, so a test can switch it in the middle.
 */
const shell = { ChangeScene: false };
const posted: [name: string, data: unknown][] = [];

/** The gateway's end of the wire: what has arrived, and how it is answered. */
const wire = { requests: [] as HttpRequest[], aborted: 0 };
const frame = (seconds = 0.02) => stage.frame(seconds);
/**
 * Opens the envelope of the newest request unless another one is given.
 */
const arrived = (request = wire.requests.at(-1)!): TClientPack => decodeText(TClientPackSchema, request.body as string);

/**
 * Answers the newest request under its own number, as a reply with another number would be
 * discarded. `envelope` is spread last, so a test can replace the result code or the whole
 * payload.
 */
function answer<C extends Command>(
  command: C,
  reply: Partial<ReplyOf<C>> | Record<string, unknown> = {},
  envelope: MessageInitShape<typeof TServerPackSchema> = {},
): void {
  const request = wire.requests.at(-1)!;
  const { reply: schema } = commandInfo(command)!;
  const pack = { imsgseq: arrived(request).imsgseq, shcmd: command, scmdparam: encodeText(schema, reply), ...envelope };
  request.onDone(200, encodeText(TServerPackSchema, pack));
}

let queue: prototransmanager;
/**
 * The real functions, copied before the mocks are written into the shared object and put back at
 * the end.
 */
const answers = { ...screens };

afterAll(() => void Object.assign(screens, answers));
beforeAll(async () => {
  for (const name of [userEvent.connecttimeout, userEvent.sessionerror])
    registeNotificationCenter(name, ({ data }) => posted.push([name, data]));
  // With the protocol loaded beforehand a request can be encoded at once. One test below takes it
  // away again.
  await openProtocol();
});
beforeEach(() => {
  vi.clearAllMocks();
  // Counts how often waiting was asked for in this test and doesn't go down, so code under test
  // can compare two readings to see whether a new wait has begun.
  let asked = 0;
  Object.assign(screens, {
    showToast,
    showWaiting: showWaiting.mockImplementation(() => asked++),
    hideWaiting,
    countWaiting: () => asked,
    isChangingScene: () => shell.ChangeScene,
  } satisfies Partial<typeof screens>);
  posted.length = 0;
  vi.spyOn(console, 'info').mockImplementation(() => {});
  reporter.error = vi.fn();
  Object.assign(wire, { requests: [], aborted: 0 });
  // Nothing is answered by itself: a request stays open until a test calls one of its handlers.
  // Aborts are merely counted.
  services.http = (request) => {
    wire.requests.push(request);
    return { abort: () => void wire.aborted++ };
  };
  clearUserDb();
  shell.ChangeScene = false;
  // Numbers start at 1 again, which the expected `imsgseq` values depend on.
  REQUESTID.clear();
  // Goes through a copy, because `drop` takes nodes out of the list that is being read. The old
  // queue goes with its node, and a fresh one takes its place.
  for (const node of [...stage.persistent]) stage.drop(node);
  const root = new Node('PersistRootNode');
  queue = root.addComponent(prototransmanager);
  stage.keep(root);
});

describe('the way out', () => {
  it('wraps a request with its number and the account', () => {
    setUin('7');
    sendmessageEx(cmd.CMD_USE_ITEM, { suin: getUin(), iitemid: 5, inums: 1 });
    frame();
    const pack = arrived();
    expect(pack).toMatchObject({ suid: '7', shcmd: cmd.CMD_USE_ITEM, imsgseq: 1 });
    expect(decodeText(commandInfo(cmd.CMD_USE_ITEM)!.request, pack.scmdparam)).toMatchObject({ suin: '7', iitemid: 5, inums: 1 });
  });

  it('goes out from a device whose clock is beyond what an envelope can name', () => {
    onTestFinished(() => setTimeDiff(0));
    // Puts the clock past the limit, so the envelope has to carry the cap 2 ** 31 - 1 =
    // 2147483647. The shift is shared state and is taken back when the test ends.
    setTimeDiff(2 ** 31);
    sendmessageEx(cmd.CMD_DO_LOGIN, { suid: 'lamp' });
    frame();
    expect(arrived()).toMatchObject({ shcmd: cmd.CMD_DO_LOGIN, itimestamp: 2 ** 31 - 1 });
  });

  it('sends one request at a time, in order, and none twice', () => {
    const replies: string[] = [];
    reqUseItem(5, 1, () => replies.push('use'));
    // The same command with the same fields as the one before it, so it is dropped together with
    // its callback. Item 6 differs in a field and is kept.
    reqUseItem(5, 1, () => replies.push('never'));
    reqUseItem(6, 1, () => replies.push('use another'));
    reqFriendGetList(() => replies.push('friends'));
    frame();
    frame();
    expect(wire.requests).toHaveLength(1);
    // Numbers run per command: the two uses get 1 and 2, the list of friends starts at 1. The use
    // sent after the loop gets 3.
    for (const [command, imsgseq] of [
      [cmd.CMD_USE_ITEM, 1],
      [cmd.CMD_USE_ITEM, 2],
      [cmd.CMD_FRIEND_GET_LIST, 1],
    ] as const) {
      expect(arrived()).toMatchObject({ shcmd: command, imsgseq });
      answer(command);
      frame();
    }
    reqUseItem(5, 1);
    frame();
    expect(arrived()).toMatchObject({ shcmd: cmd.CMD_USE_ITEM, imsgseq: 3 });
    expect(replies).toEqual(['use', 'use another', 'friends']);
  });

  it('lets nobody wait in vain because somebody else has asked the same, or a scene that has gone', () => {
    const heard: string[] = [];
    // `waiting` tells a player who looks at the indicator from a question in the background.
    const look = (who: string, waiting: boolean) => sendmessageEx(cmd.CMD_QUERY_MY_LEAGUE, {}, () => heard.push(who), waiting);
    look('city', false);
    frame();
    look('city again', false);
    look('player', true);
    look('player again', true);
    for (let i = 0; i < 2; i++) {
      answer(cmd.CMD_QUERY_MY_LEAGUE);
      frame();
    }
    // Four questions make two requests and three calls. 'player again' repeats a waiting question
    // that is already queued and isn't called.
    expect(heard).toEqual(['city', 'city again', 'player']);
    expect(wire.requests).toHaveLength(2);

    look('old scene', true);
    frame();
    // The request of the old scene is still on its way. Its callback dies with the scene, yet the
    // same question from the new scene must not be dropped as a double of it.
    queue.onChangeScene({ name: userEvent.changescene, data: { sceneName: 'BagScene' } });
    look('new scene', false);
    for (let i = 0; i < 2; i++) {
      answer(cmd.CMD_QUERY_MY_LEAGUE);
      frame();
    }
    expect(heard.slice(3)).toEqual(['new scene']);
  });

  it('answers one of two taps, and everybody who only looks; all of them hear that no answer comes', () => {
    const heard: string[] = [];
    // Goes without the indicator and records both outcomes, an answer and the news that none
    // comes.
    const draw = (who: string) => {
      const tell = () => heard.push(who);
      sendmessageEx(cmd.CMD_LOTTERY, {}, tell, false, undefined, () => heard.push(`${who}, in vain`));
    };
    // A touch marks what follows as done by the player. Two draws after two touches are two taps
    // on the same thing, and the second stays unanswered.
    const byHand = () => input.touch('touchend', 0, 0, 0);
    frame();
    byHand();
    draw('a tap');
    frame();
    byHand();
    draw('a second tap');
    frame();
    draw('a clock');
    answer(cmd.CMD_LOTTERY);
    expect(heard).toEqual(['a tap', 'a clock']);
    draw('the city');
    draw('the chat');
    frame();
    // Request 0 has been answered. Request 1 is the one shared by city and chat, and its timeout
    // brings request 2, the second try. After that both hear of it, without a toast, since nobody
    // was seen to wait.
    for (let i = 1; i < 3; i++) wire.requests[i].onTimeout!();
    expect([heard.slice(2), showToast.mock.calls.length]).toEqual([['the city, in vain', 'the chat, in vain'], 0]);
  });

  it('lets a callback send the same command again', () => {
    reqUseItem(5, 2, () => reqUseItem(5, 1));
    frame();
    answer(cmd.CMD_USE_ITEM);
    // The request sent from inside the callback leaves with the next frame; it isn't taken for a
    // double of the one just answered.
    frame();
    expect(wire.requests).toHaveLength(2);
  });

  it('leaves out what a request doesn’t say', () => {
    reqItemVipBuy(1, 2);
    frame();
    const request = decodeText(commandInfo(cmd.CMD_ITEM_EXCHANGE)!.request, arrived().scmdparam) as RequestOf<165>;
    // An optional field that nobody set has to be absent, not 0, and `has` tells the two apart.
    expect([has(request, 'iidx'), has(request, 'icopies')]).toEqual([true, false]);
  });

  it('calls nobody back after a scene change, but takes in what the server did; a log-out ends it all', () => {
    const callback = vi.fn();
    // Plays a scene change in its order: the flag goes up, the queue is cleared, the event
    // arrives. A request sent while the flag is up must be dropped, which the counts below
    // confirm.
    const change = (sceneName: string) => {
      shell.ChangeScene = true;
      queue.clearTask();
      queue.onChangeScene({ name: userEvent.changescene, data: { sceneName } });
      sendmessageEx(cmd.CMD_USE_ITEM, {}, callback);
      shell.ChangeScene = false;
    };
    setUserDb('commawardList', null);
    sendmessageEx(cmd.CMD_DOTMORE_HAND, {}, callback);
    sendmessageEx(cmd.CMD_SHARE, {}, callback);
    frame();
    change('BagScene');
    frame();
    // The request on its way is neither aborted nor replaced: the server may have acted already,
    // and its reply still has to reach the data. The share that was waiting behind it is gone.
    expect(wire).toMatchObject({ aborted: 0, requests: { length: 1 } });
    answer(cmd.CMD_DOTMORE_HAND, { vawardlist: [create(TCommAwardSchema, { iawardid: 39, iawardnums: 1 })] });
    expect(getUserDb('commawardList')).toHaveLength(1);
    frame();
    expect(wire.requests).toHaveLength(1);
    sendmessageEx(cmd.CMD_SHARE, {}, callback);
    frame();
    change('LoginScene');
    // Going to the log-in ends the session, so here the open request is aborted.
    expect(wire).toMatchObject({ aborted: 1, requests: { length: 2 } });
    expect(callback).not.toHaveBeenCalled();
  });

  it.each([
    ['nothing that is a number', Number.NaN],
    ['a fraction', 1.5],
    ['more than a field can hold', 2 ** 31],
  ])('never throws: %s is told to the player, and the next request goes out', (_, inums) => {
    const callback = vi.fn();
    sendmessageEx(cmd.CMD_USE_ITEM, { iitemid: 5, inums }, callback);
    // The fields are encoded at the call, so the player is told at once and not a frame later.
    expect(showToast).toHaveBeenCalledOnce();
    sendmessageEx(cmd.CMD_USE_ITEM, { iitemid: 5, inums: 1 });
    frame();
    // Number 1 is still unused, because the message that couldn't be encoded failed before it was
    // given a number.
    expect(arrived()).toMatchObject({ shcmd: cmd.CMD_USE_ITEM, imsgseq: 1 });
    expect(callback).not.toHaveBeenCalled();
  });

  it('keeps what is asked for before the protocol has been loaded', async () => {
    const { exchange } = protocol;
    // Puts the module back into the state before loading. The two equal requests then wait
    // together, and loading must keep the first and drop the second.
    protocol.exchange = null;
    sendmessageEx(cmd.CMD_DO_LOGIN, { suid: 'lamp' }, () => {}, true);
    sendmessageEx(cmd.CMD_DO_LOGIN, { suid: 'lamp' });
    expect(showWaiting).toHaveBeenCalledOnce();
    await settled();
    frame();
    expect(decodeText(commandInfo(cmd.CMD_DO_LOGIN)!.request, arrived().scmdparam)).toMatchObject({ suid: 'lamp' });
    // Loading again yields the same module object, so the numbers and handlers it holds are still
    // the old ones.
    expect(protocol.exchange).toBe(exchange);
    answer(cmd.CMD_DO_LOGIN);
    frame();
    expect(wire.requests).toHaveLength(1);
  });

  it('encodes in pieces as in one', () => {
    // 6144 bytes are 2048 groups of three and make 8192 characters without padding. The last byte
    // adds 4, which gives 8196. A cut at a multiple of three is what lets the pieces be joined.
    const bytes = Uint8Array.from({ length: 6145 }, (_, i) => i);
    expect(base64encode(bytes)).toHaveLength(8196);
    expect(base64encode(bytes).slice(0, 8192)).toBe(base64encode(bytes, 0, 6144));
    expect([0, 1, 2].map((end) => base64encode(new Uint8Array([1, 2]), 0, end))).toEqual(['', 'AQ==', 'AQI=']);
  });
});

describe('a server that fails', () => {
  const good = (pack: MessageInitShape<typeof TServerPackSchema>) => encodeText(TServerPackSchema, pack);
  // Two of these fail on the way, the others come back with something unusable. The last two can
  // be read but don't answer the request, which has number 1.
  const failures: [string, (request: HttpRequest) => void][] = [
    ['no answer in time', (request) => request.onTimeout!()],
    ['a broken line', (request) => request.onError!()],
    ['status 500', (request) => request.onDone(500, '')],
    ['a web page', (request) => request.onDone(200, '<html>Bad gateway</html>')],
    ['half an envelope', (request) => request.onDone(200, bytesToBase64(new Uint8Array([34, 200, 1, 65])))],
    ['nothing', (request) => request.onDone(200, '')],
    ['an old number', (request) => request.onDone(200, good({ shcmd: cmd.CMD_USE_ITEM, imsgseq: 0 }))],
    ['another command', (request) => request.onDone(200, good({ shcmd: cmd.CMD_SHARE, imsgseq: 1 }))],
  ];

  it.each(failures)('%s: whoever has waited is told once, and the next request goes out', (_, fail) => {
    const callback = vi.fn();
    sendmessageEx(cmd.CMD_USE_ITEM, {}, callback, true);
    frame();
    // What got lost on the way is tried once more.
    for (const request of wire.requests) fail(request);
    reqFriendGetList();
    frame();
    expect(arrived().shcmd).toBe(cmd.CMD_FRIEND_GET_LIST);
    expect(callback).not.toHaveBeenCalled();
    // One toast and one event, no matter whether one request failed or two.
    expect(showToast.mock.calls).toHaveLength(1);
    expect(posted).toEqual([[userEvent.connecttimeout, undefined]]);
    expect(hideWaiting).toHaveBeenCalled();
  });

  it('tells the caller of a refusal after the player', () => {
    const callback = vi.fn((reply: TServerPack) => expect(showToast).toHaveBeenCalledOnce() ?? reply);
    sendmessageEx(cmd.CMD_USE_ITEM, {}, callback);
    frame();
    answer(cmd.CMD_USE_ITEM, {}, { shresultid: RET_INVALIDPARAM });
    expect(callback.mock.calls[0][0].shresultid).toBe(RET_INVALIDPARAM);
  });

  // The command counts as well as the code: the same refusal is told after a share but stays
  // silent when the game merely looks up the player's league.
  it.each([
    [RET_INVALIDPARAM, undefined, true],
    [0, undefined, true],
    [RET_USER_NOT_IN_LEAGUE, cmd.CMD_SHARE, true],
    [RET_USER_NOT_IN_LEAGUE, cmd.CMD_QUERY_MY_LEAGUE, false],
    [RET_TRAVEL_GRID_NO_MOVE_TIMES, cmd.CMD_TRAVEL_GRID, false],
    [RET_SESSION_EXPIRE, undefined, false],
  ])('code %i of command %s gets a toast: %s', (code, command, toast) => {
    showErrMsg(code, command);
    expect(showToast.mock.calls).toHaveLength(toast ? 1 : 0);
    expect(hideWaiting).toHaveBeenCalledOnce();
    // While the scene changes the second call leaves the indicator alone, so its count stays at
    // one. Otherwise it goes also where no toast is shown.
    shell.ChangeScene = true;
    showErrMsg(code, command);
    expect(hideWaiting).toHaveBeenCalledOnce();
  });

  it('leaves an expired session to the scene', () => {
    sendmessageEx(cmd.CMD_USE_ITEM, {});
    frame();
    answer(cmd.CMD_USE_ITEM, {}, { shresultid: RET_SESSION_EXPIRE });
    // The event carries the message, and whoever listens decides how to show it.
    expect(posted).toEqual([[userEvent.sessionerror, { msg: expect.any(String) }]]);
    expect(showToast).not.toHaveBeenCalled();
  });

  it('reports a payload that can’t be read as a refusal', () => {
    const callback = vi.fn();
    sendmessageEx(cmd.CMD_GET_MODULE_CONF, {}, callback);
    frame();
    // The envelope and the reply can be read; what fails is the data packed inside one field. The
    // success code sent with it is replaced before the caller sees it.
    answer(cmd.CMD_GET_MODULE_CONF, { sconfdata: bytesToBase64(new TextEncoder().encode('no block')) });
    expect(callback.mock.calls[0][0].shresultid).toBe(RET_PARSE_ERR);
  });

  it.each([
    [cmd.CMD_SHARE, RET_OK],
    [cmd.CMD_USE_ITEM, RET_PARSE_ERR],
  ])('needs to read a reply only if more than its result code counts: %i', (command, result) => {
    const callback = vi.fn();
    sendmessageEx(command, {}, callback);
    frame();
    // A payload that isn't a readable message. Sharing succeeds all the same, while using an item
    // turns into a parse error with one toast.
    answer(command, {}, { scmdparam: bytesToBase64(Uint8Array.of(0x0f)) });
    expect([callback.mock.calls[0][0].shresultid, showToast.mock.calls.length]).toEqual([result, Number(result !== RET_OK)]);
  });

  it('survives a callback that throws', () => {
    sendmessageEx(cmd.CMD_USE_ITEM, {}, () => {
      throw new Error('of the caller');
    });
    frame();
    answer(cmd.CMD_USE_ITEM);
    // The indicator goes with a delay, so a longer frame is needed to see that the error didn't
    // leave it standing.
    frame(0.1);
    expect(hideWaiting).toHaveBeenCalledOnce();
  });
});

describe('a player whose answers got lost', () => {
  // One tap of the player: the touch comes before the request, which then counts as his wish. The
  // mock is made anew for each call unless one is passed in, and it is returned for checking.
  const spend = (iitemid: number, onReply = vi.fn()) => {
    input.touch('touchend', 0, 0, 0);
    sendmessageEx(cmd.CMD_USE_ITEM, { iitemid }, onReply, true);
    frame();
    return onReply;
  };
  const lose = () => {
    // Two timeouts, since a request is tried twice. The newest request is looked up each time, so
    // the second round hits the repetition.
    for (let i = 0; i < 2; i++) wire.requests.at(-1)!.onTimeout!();
  };
  const enter = (snick: string) => {
    // Answers the request for the player's state, which the queue puts before anything else once
    // an answer has been lost. The nick tells the tests which state has arrived.
    answer(cmd.CMD_ENTER_GAME, { stlogindataout: { stprofiledb: { snick } }, iservertime: 5 });
    frame();
  };
  beforeEach(() => {
    // The server's promise that it recognises a repeated envelope. It is set for this group and
    // taken back afterwards, as is the mark that the player has entered.
    configDb.mzonecommcfMap = { repeats_known: '1' };
    mirror.isEnterGame = true;
    setUserDb('loginDataOut', create(TLoginDataOutSchema, { stprofiledb: { snick: 'before' } }));
  });
  afterEach(() => {
    configDb.mzonecommcfMap = undefined;
    mirror.isEnterGame = false;
  });

  it('repeats his wish in its old envelope, also when the game has asked for something meanwhile', () => {
    spend(5);
    const { body } = wire.requests[0];
    lose();
    sendmessageEx(cmd.CMD_USE_ITEM, { iitemid: 7 });
    frame();
    enter('now');
    answer(cmd.CMD_USE_ITEM);
    const onReply = spend(5);
    // The same text to the last character, thus also the same number: by that the server can tell
    // the repetition from a new wish.
    expect(wire.requests.at(-1)!.body).toBe(body);
    answer(cmd.CMD_USE_ITEM);
    expect(onReply).toHaveBeenCalledOnce();
    // That answer was an old one, so the game looks how things stand by now.
    frame();
    expect(arrived().shcmd).toBe(cmd.CMD_ENTER_GAME);
    enter('still now');
    spend(5);
    enter('and now');
    // The lost wish had number 1 and item 7 number 2. The repetition kept its 1, so the new wish
    // gets 3.
    expect(arrived().imsgseq).toBe(3);
  });

  it('means something new by the same tap some minutes after he has seen what came of it', () => {
    spend(5);
    lose();
    sendmessageEx(cmd.CMD_HEARTBEAT, {});
    frame();
    // The state comes back with the current time, so the clock isn't moved by it and the shift
    // below is the time that passes.
    answer(cmd.CMD_ENTER_GAME, { stlogindataout: {}, iservertime: getServerTime() });
    frame();
    answer(cmd.CMD_HEARTBEAT);
    onTestFinished(() => setTimeDiff(0));
    setTimeDiff(3 * MINUTE);
    spend(5);
    // Number 2 instead of the old envelope: after 3 minutes with the result in view, the tap is
    // taken as a new wish.
    expect(arrived()).toMatchObject({ shcmd: cmd.CMD_USE_ITEM, imsgseq: 2 });
  });

  it('repeats any part of a tap that has asked for several things', () => {
    input.touch('touchend', 0, 0, 0);
    // One touch, two requests. The first gets lost while the second still waits behind it, and the
    // later success of item 6 must not make the client forget what became of item 5.
    for (const iitemid of [5, 6]) sendmessageEx(cmd.CMD_USE_ITEM, { iitemid }, vi.fn(), true);
    frame();
    const { body } = wire.requests[0];
    lose();
    frame();
    enter('now');
    answer(cmd.CMD_USE_ITEM);
    spend(5);
    expect(wire.requests.at(-1)!.body).toBe(body);
  });

  it('hears how things stand before he gets anything else', () => {
    // Held from before the loss: the new state has to be written into this very object, because
    // screens may keep a reference to it.
    const profile = getUserDb('loginDataOut')!.stprofiledb!;
    spend(5);
    lose();
    // Nobody can tell him yet: nothing else is done.
    const onReply = spend(6);
    expect(arrived().shcmd).toBe(cmd.CMD_ENTER_GAME);
    lose();
    // Four requests: the use and its second try, then the question for the state and its second
    // try. Item 6 hasn't left, and each of the two losses was told once.
    expect([showToast.mock.calls.length, wire.requests.length]).toEqual([2, 4]);
    spend(6, onReply);
    enter('now');
    // Number 2 shows that item 6 goes out for the first time here, after the state has arrived.
    expect([profile.snick, arrived()]).toEqual(['now', expect.objectContaining({ shcmd: cmd.CMD_USE_ITEM, imsgseq: 2 })]);
    answer(cmd.CMD_USE_ITEM);
    expect(onReply).toHaveBeenCalledOnce();
    // What he wanted before is a new wish by now.
    spend(5);
    // A success with something else has closed the old matter, so item 5 doesn't go out in its
    // first envelope again.
    expect(arrived().imsgseq).toBe(3);
  });

  it('finds his wish granted after a screen has drawn itself anew, and after he has been elsewhere', () => {
    spend(5);
    const { body } = wire.requests[0];
    lose();
    // A redraw asks by itself and with the indicator, but without a touch. It must not pass for a
    // new wish that replaces the lost one.
    const refreshed = vi.fn(() => sendmessageEx(cmd.CMD_GET_TASK_LIST, {}, vi.fn(), true));
    registeNotificationCenter(userEvent.refresh, refreshed);
    stage.frame(1);
    sendmessageEx(cmd.CMD_HEARTBEAT, {});
    frame();
    // The state comes to a scene that nobody had drawn when it was asked for.
    postEvent(userEvent.changescene, { sceneName: 'ShopScene' });
    enter('now');
    // Once, although the scene changed between the question for the state and its answer.
    expect(refreshed).toHaveBeenCalledOnce();
    for (const command of [cmd.CMD_HEARTBEAT, cmd.CMD_GET_TASK_LIST]) {
      answer(command);
      frame();
    }
    spend(5);
    expect(wire.requests.at(-1)!.body).toBe(body);
    // He leaves while it is on its way, and it gets lost once more.
    postEvent(userEvent.changescene, { sceneName: 'MainScene' });
    wire.requests.at(-1)!.onTimeout!();
    spend(5);
    expect(wire.requests.at(-1)!.body).toBe(body);
  });

  it('is refused together with what he wanted when his session has ended', () => {
    spend(5);
    lose();
    const onReply = spend(6);
    answer(cmd.CMD_ENTER_GAME, {}, { shresultid: RET_SESSION_EXPIRE });
    frame();
    // Three requests: the use, its second try and the question for the state. The end of the
    // session refuses item 6 before it is sent, and its caller hears so.
    expect([onReply.mock.calls.length, wire.requests.length]).toEqual([1, 3]);
  });
});

describe('the waiting indicator', () => {
  it('goes shortly after the callback, unless that sends the next request', () => {
    sendmessageEx(cmd.CMD_USE_ITEM, {}, () => sendmessageEx(cmd.CMD_SHARE, {}, () => {}, true), true);
    frame();
    answer(cmd.CMD_USE_ITEM);
    // 0.2 s in all, longer than the indicator outlives an answer. It stays because the callback
    // has started another wait.
    for (let i = 0; i < 10; i++) frame();
    expect(showWaiting).toHaveBeenCalledTimes(2);
    expect(hideWaiting).not.toHaveBeenCalled();
    answer(cmd.CMD_SHARE);
    // Still there after 0.05 s and gone after 0.1 s. The gap keeps it from flickering between two
    // requests in a row.
    frame(0.05);
    expect(hideWaiting).not.toHaveBeenCalled();
    frame(0.05);
    expect(hideWaiting).toHaveBeenCalledOnce();
  });
});

it('tells of a command that two handlers want', () => {
  const handled = (...commands: Command[]) => ({ one: { commands, accepted: [], run: () => {} } });
  gatherHandlers({ 'a.replies.ts': handled(cmd.CMD_SHARE, cmd.CMD_LOTTERY), 'b.replies.ts': handled(cmd.CMD_LOTTERY) });
  // The report names the second file and the command they share.
  expect(reporter.error).toHaveBeenCalledExactlyOnceWith(expect.stringMatching(/b\.replies.*CMD_LOTTERY/));
  gatherHandlers(import.meta.glob('../**/*.replies.ts', { eager: true }));
  // The count is still one, so the real handlers of the program bring no such clash.
  expect(reporter.error).toHaveBeenCalledOnce();
});

describe('replies in the player’s data', () => {
  // A whole round trip with an empty request, for tests in which just the reply matters.
  const reply = <C extends Command>(command: C, fields: Record<string, unknown>, envelope = {}) => {
    sendmessageEx(command, {} as never);
    frame();
    answer(command, fields, envelope);
  };
  const login = () => getUserDb('loginDataOut')!;
  // Looked up at each call, so a test sees what stands in the data after the reply.
  const chapters = () => login().stprofiledb!.mstpvestatdb[0].mpvemapdb;

  beforeEach(() => {
    // Esoterica 5001 lies in two places at once, which the test for taking it off needs. The
    // chapter below has one level with three stars.
    const general = { iid: 20001, igeneralinsid: 100_000_001, iscore: 10, mesoterica: { 1: 5001, 2: 5001, 3: 5002 } };
    const chapter = { imaxlvl: 1, vpvelvldb: [{ shlvl: 1, istarlvl: 3 }] };
    setUserDb(
      'loginDataOut',
      create(TLoginDataOutSchema, {
        mallgeneral: { 100000001: general },
        stprofiledb: { mstpvestatdb: { 0: { mpvemapdb: { 1: chapter } } }, vsectevent: [1], stpktournamentdb: {} },
      }),
    );
    mirror.pvetype = 0;
    mirror.bOpenNewmap = false;
  });

  it('bring the player himself, or he has not entered', () => {
    const [held, callback] = [login(), vi.fn()];
    mirror.isEnterGame = false;
    sendmessageEx(cmd.CMD_ENTER_GAME, {}, ({ shresultid }) => callback(shresultid));
    frame();
    answer(cmd.CMD_ENTER_GAME, { iservertime: 5 });
    // A success without the player's data is turned into a parse error. The old data and the mark
    // for having entered stay as they were.
    expect(callback).toHaveBeenCalledWith(RET_PARSE_ERR);
    expect([login(), mirror.isEnterGame]).toEqual([held, false]);
  });

  it('are the same compressed and plain', () => {
    const fields = {
      vmsg: [{ izoneid: 1, suin: 'a', itimestamp: 5 }],
      mvmsg: [
        { izoneid: 1, suin: 'a', itimestamp: 2 },
        { izoneid: 2, suin: 'b' },
      ],
    };
    reply(cmd.CMD_PRIVATE_CHAT_RECV, { vcontlist: fields });
    const plain = getUserDb('chatRecords')!;
    const schema = commandInfo(cmd.CMD_PRIVATE_CHAT_RECV)!.reply;
    // The same bytes as before, now packed; `bcompress` in the envelope tells the client to unpack
    // them.
    const scmdparam = bytesToBase64(zip(base64ToBytes(encodeText(schema, { vcontlist: fields } as never))));
    reply(cmd.CMD_PRIVATE_CHAT_RECV, {}, { bcompress: true, scmdparam });
    expect(getUserDb('chatRecords')).toEqual(plain);
    // Messages are kept under zone and player, '1_a' here, and both lists of the reply are joined
    // in order of time. Receiving them a second time adds no doubles.
    expect(plain['1_a'].map((message) => message.itimestamp)).toEqual([2, 5]);
  });

  it('add a level, and never take stars back', () => {
    const level = (ilvl: number, istarlvl: number) => ({
      stpvelvlout: { imapid: 1, ilvl, imaxlvl: ilvl, stpvelvldb: { shlvl: ilvl, istarlvl, itimes: 2 } },
    });
    reply(cmd.CMD_PK_PVE_LVL, level(2, 1));
    reply(cmd.CMD_PK_PVE_LVL, level(1, 2));
    const held = chapters()[1].vpvelvldb;
    // Level 1 keeps its 3 stars though the later fight brought 2, but takes over the count of
    // fights. Level 2 is new and has the 1 star it came with.
    expect(held.map(({ istarlvl, itimes }) => [istarlvl, itimes])).toEqual([
      [3, 2],
      [1, 2],
    ]);
  });

  it.each([
    [{ imapid: 2, imaxlvl: 4 }, true],
    [{ imapid: 0, imaxlvl: 4 }, false],
  ])('open a chapter that a refused fight shows: %j', (stpvelvlout, opened) => {
    // A refusal normally changes nothing; here it shows a chapter the client doesn't know yet, and
    // that is added. Map 0 stands for none and adds nothing.
    reply(cmd.CMD_PK_PVE_LVL, { stpvelvlout }, { shresultid: RET_INVALIDPARAM });
    expect([mirror.bOpenNewmap, Object.keys(chapters()).length]).toEqual([opened, opened ? 2 : 1]);
  });

  it('take an esoterica off every place that holds it', () => {
    reply(cmd.CMD_CANCEL_ESOTERICA, { igeneralinsid: 100_000_001, stesotericadb: { iesotericaid: 5001 } });
    // The request names the esoterica and not its place, so places 1 and 2 are both emptied. Place
    // 3 holds another one and keeps it.
    expect(login().mallgeneral[100_000_001].mesoterica).toEqual({ 1: 0, 2: 0, 3: 5002 });
  });

  it('keep the stones of a draw apart', () => {
    reply(cmd.CMD_LOTTERY, { vawardlist: [{ iawardid: 20001 }, { iawardid: ITEMID_FIVE_ELE_STONE }, { iawardid: 9 }] });
    const ids = (slot: 'commawardList' | 'pkSectFirstAwardList') => getUserDb(slot)!.map(({ iawardid }) => iawardid);
    // The stone goes to a list of its own; the rest keep their order.
    expect([ids('commawardList'), ids('pkSectFirstAwardList')]).toEqual([[20001, 9], [ITEMID_FIVE_ELE_STONE]]);
  });

  it('don’t wipe a record that they leave out', () => {
    reply(cmd.CMD_GET_SCORE_AWARD, {});
    reply(cmd.CMD_GET_DAY_SIGN_ACTIVE_AWARD, { stdaysignactivedb: { iactiveid: 3 } });
    reply(cmd.CMD_GET_DAY_SIGN_ACTIVE_AWARD, {});
    // A missing record means "not told", so the one received before stays.
    expect(login().stprofiledb!.stdaysignactivedb).toMatchObject({ iactiveid: 3 });
  });

  it('say 0 by leaving a number out', () => {
    login().stprofiledb!.stleagueselfdatadb = create(TLeagueSelfDataDbSchema, { ilastquittime: 99 });
    reply(cmd.CMD_REMOVE_APPLY_LEAGUE_LIMIT, {});
    // A number is different: on the wire 0 is the same as a field left out, so the reply has to
    // set the 99 to 0.
    expect(login().stprofiledb!.stleagueselfdatadb!.ilastquittime).toBe(0);
  });

  it('leave no earlier awards to a lost fight for a temple', () => {
    setUserDb('commawardList', [create(TCommAwardSchema, { iawardid: 9 })]);
    reply(cmd.CMD_TEMPLE_PK, { stpkinfo: { stpkreport: { shpkret: PK_RET_FAIL } } });
    // The list is emptied even though the reply names no awards; otherwise the award from before
    // would seem to come from this fight.
    expect(getUserDb('commawardList')).toEqual([]);
  });

  it('bring a league’s list to the league, though friends were asked for meanwhile', () => {
    reqGetSortList(SORT_LIST_LEAGUE_LVL_DESC, 1, 6);
    frame();
    // Both lists use the same command, and this request is made while the first is on its way.
    // Each reply has to be filed by the list its own request asked for, not by the one asked for
    // last.
    reqGetSortList(SORT_LIST_FRIEND_RECOMMEND, 1, 10);
    answer(cmd.CMD_GET_SORT_LIST, { vhotdata: [{ suin: 'league' }] });
    frame();
    answer(cmd.CMD_GET_SORT_LIST, { vhotdata: [{ suin: 'friend' }] });
    const held = [getUserDb('leaguehotData'), getUserDb('recommendfriendhotData')];
    expect(held.map((cards) => cards?.map(({ suin }) => suin))).toEqual([['league'], ['friend']]);
  });

  it('keep the cards of players asked for earlier', () => {
    reply(cmd.CMD_GET_HOT_DATA, { vhotdata: [{ izoneid: 1, suin: '7' }] });
    reply(cmd.CMD_GET_HOT_DATA, { vhotdata: [{ izoneid: 1, suin: '8' }] });
    // The second reply adds to the first. A player is found by number or by text, and the same
    // number in another zone is somebody else.
    expect([getLeagueHotData(1, 7)?.suin, getLeagueHotData(1, '8')?.suin, getLeagueHotData(2, 7)]).toEqual(['7', '8', null]);
  });

  it.each([
    ['has shown one thing', cmd.CMD_LOOK_SHARE_INFO, { isharetype: SHARE_TYPE_GENEAL, stshareinfo: { stgeneraldbinfo: {} } }],
    ['had nobody to show', cmd.CMD_GET_LINEUP_TEAM, { stlineupteaminfo: {} }],
  ])('don’t stand for the line-up of a player who %s', (_, command, fields) => {
    setCurSearchUin('1_8');
    reply(command, fields);
    viewLineUpTeam(LINEUP_GENERAL_TEAM_CAVE_SPRING_DEFEND, 1, '8');
    frame();
    // The second request proves that the earlier reply wasn't taken for this player's line-up,
    // although he was the one being searched for.
    expect([wire.requests.length, arrived().shcmd]).toEqual([2, cmd.CMD_GET_LINEUP_TEAM]);
  });

  it('take the last applicant off the list when he has found another league', () => {
    setUserDb('leagueDataDB', create(TLeagueDataDbSchema, { vapplyplayers: [{ suin: '7' }], vplayers: [{ suin: '8' }] }));
    reply(cmd.CMD_ADDPLAYER_LEAGUE, {}, { shresultid: RET_LEAGUE_APPLYER_IN_OTHER });
    const { vapplyplayers, vplayers } = getUserDb('leagueDataDB')!;
    // This refusal changes the data as well: the applicant can't be accepted any more and leaves
    // the list. The members are untouched.
    expect([vapplyplayers.length, vplayers.length]).toEqual([0, 1]);
  });

  it('change nothing when refused', () => {
    setUserDb('leagueDataDB', create(TLeagueDataDbSchema, { vplayers: [{ suin: '7' }] }));
    reply(cmd.CMD_KICKPLAYER_LEAGUE, {}, { shresultid: overtaken.MEMBER_GONE, scmdparam: '' });
    expect(getUserDb('leagueDataDB')!.vplayers).toHaveLength(1);
    setUserDb('commawardList', []);
    reply(cmd.CMD_LOTTERY, { vawardlist: [{ iawardid: 9 }] }, { shresultid: RET_INVALIDPARAM });
    expect(getUserDb('commawardList')).toEqual([]);
    // The same reply as above apart from its code, so it is the code that kept the award out
    // before.
    reply(cmd.CMD_LOTTERY, { vawardlist: [{ iawardid: 9 }] }, { shresultid: RET_OK });
    expect(getUserDb('commawardList')).toHaveLength(1);
  });
});
