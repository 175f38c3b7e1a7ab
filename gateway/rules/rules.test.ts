/*
 * Plays whole commands against a fresh game and checks the replies, their error codes and the
 * player's state afterwards. Most tests use do where a command should succeed and send where the
 * code itself matters. Where time counts, withClock takes over the gateway's clock, and the test
 * moves it between commands. Several tests change the player's data directly to reach a state
 * quickly, so the order of set-up, command and check matters.
 */
import { describe, expect, it } from 'vitest';
import {
  BUY_ENERGY,
  BUY_SECRET_TALLY,
  create,
  ITEMID_ENERGY,
  ITEMID_GENERAL_EXP_STUFF,
  ITEMID_MONEY,
  ITEMID_SHELL_MONEY,
  LINEUP_GENERAL_TEAM_PVE,
  MSG_GIFT,
  NotifySubType_Energy,
  NotifySubType_UserLvl,
  NotifyType_Beauty,
  NotifyType_Item,
  NotifyType_Profile,
  PIC_TYPE_HEAD,
  PK_RET_WIN,
  PVE_NORMAL,
  SCORE_RANK_HEARTBEAT,
  SysGuideRecordDbSchema,
  TASK_STATUS_COMPLETED,
  TASK_STATUS_OVER,
  TASK_TYPE_DAILY,
  TASK_TYPE_MAIN,
} from '../../src/proto';
import { codeOf } from '../commands';
import { play } from '../doors/client';
import { taskRow } from '../player/tasks';
import { DAY, HOUR } from '../store/clock';
import { byKey, num, rows, rowsWith } from '../store/tables';

/** Turns the server's clock by hand. */
function withClock(game: ReturnType<typeof play>) {
  // From here on the clock stands still until the returned function moves it, so sums that depend
  // on time come out exact. Commands see the new time because the gateway's own now is replaced.
  let now = game.gateway.now();
  game.gateway.now = () => now;
  return (seconds: number) => void (now += seconds);
}

describe('a new player', () => {
  it('gets a name, the scripted fight, the first levels and the first beauty', () => {
    const game = play({ nick: '' });
    expect(game.do('CMD_GET_RAND_NAME_LIST').vrandomnamelist.length).toBe(10);
    expect(game.send('CMD_CREATE_ROLE', { snickname: '<b>灯</b>' }).code).toBe(codeOf('NAME_INVALID'));
    game.do('CMD_CREATE_ROLE', { snickname: '阿灯', iselectbeautyid: 30_022 });
    expect(game.player.profile).toMatchObject({ snick: '阿灯', iselectbeautyid: 30_022, iheadpic: 1 });
    game.do('CMD_SET_GUID_ID', { iguideid: 1 });

    // Level 2 is fought right after the role was created and is won without training, but the
    // progress reported is level 1.
    const scripted = game.do('CMD_PK_PVE_LVL', { imapid: 1, ilvl: 2 });
    expect([scripted.stpkreport!.shpkret, scripted.stpvelvlout!.imaxlvl]).toEqual([PK_RET_WIN, 1]);
    // The refusal still carries the progress, unchanged at map 1, level 1: the skipped map hasn't
    // been opened by the attempt.
    expect(game.send('CMD_PK_PVE_LVL', { imapid: 2, ilvl: 1 })).toMatchObject({
      code: codeOf('RET_INVALIDPARAM'),
      reply: { stpvelvlout: { imapid: 1, imaxlvl: 1 } },
    });
    // From the third level on nobody wins who hasn't trained.
    for (const { stpkattr } of Object.values(game.player.login.mallgeneral)) Object.assign(stpkattr!, { ihp: 1e8, iattack: 1e7 });
    // Fought in order from level 1 to 6. The first victory has to bring awards, and the reply to
    // the sixth has to tell of beauty 30005.
    const told = Array.from({ length: 6 }, (_, i) => game.do('CMD_PK_PVE_LVL', { imapid: 1, ilvl: i + 1 }));
    expect(told.map(({ stpkreport }) => stpkreport!.shpkret)).toEqual(Array(6).fill(PK_RET_WIN));
    expect(told[5].stdatanotify!.mdata[NotifyType_Beauty].msubdata).toHaveProperty('30005');
    expect(told[0].stpvelvlout!.vawardlist.length).toBeGreaterThan(0);
    expect(game.player.level).toBeGreaterThan(1);
  });

  it('signs until an answer has come, and reads the welcome letter once', () => {
    const game = play({ nick: '' });
    expect(game.send('CMD_CREATE_ROLE', { snickname: '' }).code).toBe(codeOf('NAME_INVALID'));
    // Before the guide has moved on, the name may be sent again, whether changed or the same; the
    // last one counts. After CMD_SET_GUID_ID the same command is refused.
    for (const snickname of ['小灯', '阿灯', '阿灯']) game.do('CMD_CREATE_ROLE', { snickname });
    game.do('CMD_SET_GUID_ID', { iguideid: 1 });
    expect(game.send('CMD_CREATE_ROLE', { snickname: '小灯' }).code).toBe(codeOf('RET_INVALIDPARAM'));
    // Three successful signings must leave a single letter, so the rest of the list has to be
    // empty.
    const [letter, ...others] = game.do('CMD_READ_MSG', { nmsgtype: MSG_GIFT, igetnum: 50 }).vnewmsg;
    expect([game.player.profile.snick, others]).toEqual(['阿灯', []]);
    const before = game.player.count(ITEMID_SHELL_MONEY);
    game.do('CMD_HANDLE_GIFT_MSG', { imsgid: letter!.ititleid });
    // What lies in its packet, as the letter shows it.
    expect(game.player.count(ITEMID_SHELL_MONEY)).toBe(before + 100);
    // The gift is gone but the letter is still there until it is cleared; a second attempt must
    // not pay again.
    expect(game.send('CMD_HANDLE_GIFT_MSG', { imsgid: letter!.ititleid }).code).toBe(codeOf('RET_ERRHANDLEGIFTMSG'));
    game.do('CMD_CLEAR_MSG', { nmsgtype: MSG_GIFT, imsgid: letter!.ititleid });
    // Looks at both lists, as a letter that has been read could otherwise linger among the old
    // ones.
    expect(game.do('CMD_READ_MSG', { nmsgtype: MSG_GIFT, igetnum: 50 })).toMatchObject({ vnewmsg: [], voldmsg: [] });
  });

  // Each row gives the guides to record and those recorded beforehand. Guide 12 and guide 13 can
  // each bring the companion, so the rows with both of them, in either order, make sure that there
  // is one and not two. In the second row 12 is on record already without anybody having come, and
  // 13 alone has to bring him.
  it.each([
    ['at the market', [12, 13], {}],
    ['at the posters, if nobody was at the market yet', [13], { 12: 1 }],
    ['at the posters and then at the market', [13, 12], {}],
  ])('finds a companion %s, once', (_, guides, msysguiderecord) => {
    const game = play({ level: 9 });
    game.player.profile.stsysguiderecorddb = create(SysGuideRecordDbSchema, { msysguiderecord });
    const people = () => Object.values(game.player.login.mallgeneral).length;
    const before = people();
    for (const isysguideid of guides) game.do('CMD_SYS_GUIDE_RECORD', { isysguideid });
    expect(people()).toBe(before + 1);
  });

  it('hears from home once he has come far enough', () => {
    const game = play({ level: 17, chapter: 3, stage: 9 });
    for (const { stpkattr } of Object.values(game.player.login.mallgeneral)) Object.assign(stpkattr!, { ihp: 1e8, iattack: 1e7 });
    const letters = () => game.do('CMD_READ_MSG', { nmsgtype: MSG_GIFT, igetnum: 50 }).vnewmsg.length;
    const before = letters();
    // The same level is won twice. The first victory brings the letter, the second must not, hence
    // a difference of 1 and not 2.
    for (let i = 0; i < 2; i++) game.do('CMD_PK_PVE_LVL', { imapid: 3, ilvl: 9 });
    expect(letters() - before).toBe(1);
  });

  it.each([
    [{ stage: 10 }, 10],
    [{ stage: 11 }, 11],
  ])('comes back to the last level only until it is won: %o', (won, next) => {
    const game = play({ level: 99, chapter: 12, ...won });
    // Both rows set the progress back to level 10 by hand. With stage 10 entering the game leaves
    // it there; with stage 11 it has to be raised to 11 again, as that level was won.
    game.player.profile.mstpvestatdb[PVE_NORMAL].mpvemapdb[12].imaxlvl = 10;
    const { stprofiledb } = game.do('CMD_ENTER_GAME', { suin: game.uin }).stlogindataout!;
    expect(stprofiledb!.mstpvestatdb[PVE_NORMAL].mpvemapdb[12].imaxlvl).toBe(next);
  });
});

describe('items', () => {
  it('tell the client what is left and what was won', () => {
    const game = play({ items: { 1011: 2 } });
    const reply = game.do('CMD_OPEN_GIFT', { igiftid: 1011, igiftnum: 2 });
    const [won] = reply.vawardlist;
    // The changes hold new totals as strings, not differences. What is used up must be told as
    // '0': if it were left out, the client would go on showing the 2 packets.
    expect(reply.stdatanotify!.mdata[NotifyType_Item].msubdata).toMatchObject({
      1011: '0',
      [won!.iawardid]: String(game.player.count(won!.iawardid)),
    });
  });

  it.each([
    ['more than there is', 'CMD_OPEN_GIFT', { igiftid: 1011, igiftnum: 3 }, 'RET_NOTENOUGHITEM'],
    ['less than nothing', 'CMD_OPEN_GIFT', { igiftid: 1011, igiftnum: -5 }, 'RET_INVALIDPARAM'],
    ['what is not for sale', 'CMD_SELL_ITEM', { isellid: ITEMID_SHELL_MONEY, isellnum: 1 }, 'RET_INVALIDPARAM'],
    ['what a packet doesn’t hold', 'CMD_GIFT_MULTISELECT_ONE', { igiftid: 1102, iitemid: 9, igiftnum: 1 }, 'RET_INVALIDPARAM'],
    ['a general whose keepsakes are missing', 'CMD_COMPOSE_ITEM', { isrcid: 80_005, igoalnum: 1 }, 'RET_NOTENOUGHITEM'],
  ] as const)('refuse %s and stay as they were', (_what, command, request, reason) => {
    // One stock serves every row: 2 packets against a request for 3, or a single keepsake where a
    // general needs more. So each refusal comes from the request and not from an empty bag.
    const game = play({ items: { 1011: 2, 1102: 1, [ITEMID_SHELL_MONEY]: 10, 80005: 1 } });
    // A deep copy, as the live object would change along with the player and the comparison could
    // not fail.
    const before = structuredClone(game.player.login.mitemcategory);
    expect(game.send(command, request as never).code).toBe(codeOf(reason));
    expect(game.player.login.mitemcategory).toEqual(before);
  });

  it('stay in their packets where there is no room for them', () => {
    const game = play({ items: { 1501: 1 } });
    // Without a single normal grid no general fits in. Opening has to be all or nothing: the
    // packet remains, and the counts of all that it could hold are as before.
    game.player.login.stgeneralgridinfo!.inormalgridnums = 0;
    const inside = rowsWith('t_item_packet', 'packet_id', 1501).map(({ item_id }) => num(item_id));
    const before = inside.map((id) => game.player.count(id));
    const { code } = game.send('CMD_OPEN_GIFT', { igiftid: 1501, igiftnum: 1 });
    expect([code, game.player.count(1501)]).toEqual([codeOf('ROSTER_FULL'), 1]);
    expect(inside.map((id) => game.player.count(id))).toEqual(before);
  });

  it('of equipment are not sold off somebody’s back', () => {
    const game = play({ items: { 40212: 2 } });
    const [worn, locked] = game.player.equipment();
    // Two pieces of the same kind, told apart by iuniqid: one is put on a general, the other
    // locked. Each has its own reason for refusal, and both must still be there at the end.
    Object.assign(worn!, { igeneralinsid: 1, igeneral: 20_001 });
    locked!.blockup = true;
    const sell = ({ iuniqid }: { iuniqid: number }) => game.send('CMD_SELL_EQUIPMENT', { ipos: 2, iuniqid }).code;
    expect([sell(worn!), sell(locked!)]).toEqual([codeOf('EQUIP_WORN'), codeOf('RET_EQUIP_LOCK')]);
    expect(game.player.equipment()).toHaveLength(2);
  });

  it('make a general of his keepsakes', () => {
    const needed = num(byKey('t_general_base').get(20_005)!.chip_need);
    // Exactly as many keepsakes as the table asks for, so a count of 0 afterwards proves that the
    // full price was taken.
    const game = play({ items: { 80005: needed } });
    game.do('CMD_COMPOSE_ITEM', { isrcid: 80_005, igoalnum: 1 });
    expect(Object.values(game.player.login.mallgeneral).find(({ iid }) => iid === 20_005)).toMatchObject({ shlvl: 1 });
    expect(game.player.count(80_005)).toBe(0);
  });
});

describe('time', () => {
  it('brings strength back up to its limit, and a new day new purchases', () => {
    const game = play({ items: { [ITEMID_SHELL_MONEY]: 10_000, [ITEMID_ENERGY]: 1 } });
    const pass = withClock(game);
    // Gives the shell money that a purchase really took, measured from the player's count before
    // and after.
    const buy = (ibuytype: number) => {
      const jade = game.player.count(ITEMID_SHELL_MONEY);
      game.do('CMD_BUY_PROFILE_INFO', { ibuytype, ibuynums: 1 });
      return jade - game.player.count(ITEMID_SHELL_MONEY);
    };
    game.player.profile.isecrettally = 0;
    // One secret tally and ten times energy, at 20 each: 220 of the 10,000 in hand. The refusal
    // that follows is therefore due to the daily limit and not to an empty purse.
    expect([buy(BUY_SECRET_TALLY), ...Array.from({ length: 10 }, () => buy(BUY_ENERGY))]).toEqual(Array(11).fill(20));
    expect(game.send('CMD_BUY_PROFILE_INFO', { ibuytype: BUY_ENERGY, ibuynums: 1 }).code).toBe(codeOf('LIMIT_REACHED'));
    // Two short of 30, so that an hour's recovery reaches the limit and must stop there.
    game.player.profile.ienergy = 28;
    pass(HOUR);
    game.do('CMD_HEARTBEAT');
    expect(game.player.profile.ienergy).toBe(30);
    pass(DAY);
    game.do('CMD_BUY_PROFILE_INFO', { ibuytype: BUY_ENERGY, ibuynums: 1 });
    // The new day's purchase counts as the first; without the reset it would have been refused as
    // the eleventh.
    expect(game.player.profile.idayenergynums).toBe(1);
  });

  it('tells of regained strength in a reply whose changes the client applies', () => {
    const game = play();
    const pass = withClock(game);
    game.player.profile.ienergy = 20;
    pass(DAY);
    // Another command comes first after the day has passed. The strength regained must not get
    // lost with its reply: the heartbeat that follows has to tell of it.
    game.do('CMD_GET_TASK_LIST', { itasktype: TASK_TYPE_DAILY });
    const { mdata } = game.do('CMD_HEARTBEAT').stdatanotify!;
    expect(mdata[NotifyType_Profile].msubdata[NotifySubType_Energy]).toBe(String(game.player.profile.ienergy));
  });

  it('earns gifts for being there, not for being away', () => {
    const game = play();
    const pass = withClock(game);
    const gift = () => game.send('CMD_GET_SCORE_AWARD', { itype: SCORE_RANK_HEARTBEAT, iscore: 1 }).code;
    pass(HOUR);
    // An hour without any command counts as absence. The request itself is a sign of life, so the
    // 60 seconds after it do count and earn the first gift.
    expect(gift()).not.toBe(0);
    pass(60);
    expect([gift(), gift()]).toEqual([0, codeOf('ALREADY_TAKEN')]);
  });

  it('fills the idle store up to its limit', () => {
    const game = play({ chapter: 2, level: 5 });
    const pass = withClock(game);
    game.do('CMD_SET_PVE_IDLE_MAP', { imapid: 1 });
    const collect = (seconds: number) => {
      pass(seconds);
      const before = game.player.count(ITEMID_MONEY);
      game.do('CMD_GET_PVE_IDLE_AWARD');
      return game.player.count(ITEMID_MONEY) - before;
    };
    // The yield of one hour: 12 * 3600 / 5 = 8640. Twenty hours bring no more than twelve,
    // 103,680, and collecting again at the same moment brings nothing, as the store was emptied.
    const hour = (12 * HOUR) / 5;
    expect([collect(HOUR), collect(20 * HOUR), collect(0)]).toEqual([hour, 12 * hour, 0]);
  });

  it('can be hurried: once for nothing, then at rising prices, so many times a day', () => {
    const game = play({ chapter: 3, level: 1, items: { [ITEMID_SHELL_MONEY]: 1000 } });
    const pass = withClock(game);
    game.do('CMD_SET_PVE_IDLE_MAP', { imapid: 1 });
    const paid = () => {
      const before = game.player.count(ITEMID_SHELL_MONEY);
      const { code } = game.send('CMD_QUICK_KILL', {});
      // A refusal gives its code, a success the price paid. Code 0 means success, so the first,
      // free run shows as 0 as well.
      return code || before - game.player.count(ITEMID_SHELL_MONEY);
    };
    const before = game.player.count(ITEMID_MONEY);
    expect([paid(), paid(), paid(), paid(), paid()]).toEqual([0, 50, 80, 110, codeOf('LIMIT_REACHED')]);
    // Four runs succeeded, each worth two hours of the idle map: 4 * 17,280 = 69,120. The refused
    // fifth must not add anything.
    expect(game.player.count(ITEMID_MONEY) - before).toBe((4 * 12 * 2 * HOUR) / 5);
    pass(DAY);
    expect(paid()).toBe(0);
  });
});

describe('tasks', () => {
  it('count what is done, pay once and begin anew the next day', () => {
    const game = play({ level: 10 });
    const pass = withClock(game);
    const daily = () => Object.values(game.do('CMD_GET_TASK_LIST', { itasktype: TASK_TYPE_DAILY }).sttasklist!.mtasklist);
    // Looked up anew at each call, by the category in the task's table row, since the list in a
    // reply shows the state at that moment.
    const wins = () => daily().find((task) => taskRow(TASK_TYPE_DAILY, task)!.icategory === '2')!;
    for (const ilvl of [1, 1, 2, 3]) game.do('CMD_PK_PVE_LVL', { imapid: 1, ilvl });
    const { itaskid, istatus } = wins();
    expect(istatus).toBe(TASK_STATUS_COMPLETED);
    const before = game.player.count(ITEMID_GENERAL_EXP_STUFF);
    game.do('CMD_GET_TASK_AWARD', { itasktype: TASK_TYPE_DAILY, itaskid });
    expect(game.player.count(ITEMID_GENERAL_EXP_STUFF)).toBeGreaterThan(before);
    // The award is paid once; the task stays in the list as over until the next day sets its count
    // back to 0.
    expect(game.send('CMD_GET_TASK_AWARD', { itasktype: TASK_TYPE_DAILY, itaskid }).code).not.toBe(0);
    expect(wins().istatus).toBe(TASK_STATUS_OVER);
    pass(DAY);
    expect(wins().icurcount).toBe(0);
  });

  it('show one step of the main line at a time', () => {
    const game = play({ chapter: 1, stage: 3 });
    const shown = () => Object.values(game.do('CMD_GET_TASK_LIST', { itasktype: TASK_TYPE_MAIN }).sttasklist!.mtasklist);
    // Matching against an array checks its length, too, so a second task shown beside the first
    // would fail here. Taking the award brings the next step in the same reply.
    expect(shown()).toMatchObject([{ itaskid: 1, istatus: TASK_STATUS_COMPLETED }]);
    const { sttaskdetail } = game.do('CMD_GET_TASK_AWARD', { itasktype: TASK_TYPE_MAIN, itaskid: 1 });
    expect(sttaskdetail!.itaskid).toBe(2);
  });
});

describe('others', () => {
  it('hear what somebody says, once he is old enough', () => {
    const game = play({ level: 6, chapter: 2 });
    const { vcontlist } = game.do('CMD_SEND_CHAT_MSG', { scontent: ' 灯亮着 ' });
    // The text comes back without the spaces around it and stands first; more than five entries
    // mean that others have spoken as well.
    expect([vcontlist[0].cont, vcontlist.length > 5]).toEqual(['灯亮着', true]);
    expect(play({ chapter: 2 }).send('CMD_SEND_CHAT_MSG', { scontent: '喂' }).code).toBe(codeOf('LEVEL_TOO_LOW'));
  });

  it('see only pictures that one has', () => {
    const game = play();
    const face = (iheadpic: number) => game.send('CMD_CHANGE_HEAD_PIC', { iheadpic, itype: PIC_TYPE_HEAD }).code === 0;
    expect([face(3), face(200_031), face(30_005), face(7)]).toEqual([true, true, false, false]);
  });
});

it('a line-up takes only who is there, on places that are open', () => {
  const game = play({ chapter: 3, items: { 20005: 1 } });
  const [first, second] = Object.keys(game.player.login.mallgeneral).map(Number);
  // Maps places to the instance ids of generals. The four attempts are two different generals, the
  // same one on two places, a place that isn't open yet, and an id that belongs to nobody.
  const lineUp = (mindexidlist: Record<number, number>) =>
    game.send('CMD_LINEUP_GENERAL_TEAM', { itype: LINEUP_GENERAL_TEAM_PVE, mindexidlist }).code;
  expect([lineUp({ 1: first!, 2: second! }), lineUp({ 1: first!, 2: first! }), lineUp({ 6: first! }), lineUp({ 1: 5 })]).toEqual([
    0,
    codeOf('RET_INVALIDPARAM'),
    codeOf('RET_INVALIDPARAM'),
    codeOf('RET_NO_GENERAL'),
  ]);
});

it('a level gained reaches the client with the reply that brought it', () => {
  const game = play({ items: { [ITEMID_MONEY]: 1 } });
  // One point short of the first threshold, so that whatever experience the first victory brings
  // is enough for the next level.
  game.player.profile.iexp = num(rows('t_user_level')[0].exp) - 1;
  const { stdatanotify } = game.do('CMD_PK_PVE_LVL', { imapid: 1, ilvl: 1 });
  expect(stdatanotify!.mdata[NotifyType_Profile].msubdata[NotifySubType_UserLvl]).toBe(String(game.player.level));
});

it('a command without a rule is answered, and nothing breaks', () => {
  const game = play();
  expect(game.send('CMD_PK_TEST', {}).code).toBe(codeOf('NOT_BUILT'));
  // The heartbeat shows that the game goes on serving commands after the refusal.
  expect(game.send('CMD_HEARTBEAT', {}).code).toBe(0);
});
