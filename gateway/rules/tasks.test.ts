/*
 * Plays the task commands through a test client and checks replies together with the saved state
 * behind them. The first half is about bounties: sending generals out, finishing early, refreshing
 * the board and the grades it offers. The rest covers letters, confidantes, honours shared by a
 * zone, and the daily and weekly restart. Tests often change the profile directly to reach a state
 * quickly, and move the clock with wait instead of real time.
 */
import { expect, it } from 'vitest';
import {
  create,
  GenTypeDbSchema,
  ITEMID_REWARD_POINTS,
  ITEMID_REWARD_REFRESH_VOLUME,
  ITEMID_SHELL_MONEY,
  RED_DOT_ALREADY_LOOK,
  RED_DOT_NO_LOOK,
  RED_DOT_TYPE_GEN,
  REWARD_SYSTEM_TASK_GRADE_EPIC,
  REWARD_SYSTEM_TASK_GRADE_LEGEND,
  TASK_STATUS_COMPLETED,
  TASK_STATUS_EMPTY,
  TASK_STATUS_OVER,
  TASK_STATUS_UNCOMPLETED,
  TASK_TYPE_CONFIDANTE,
  TASK_TYPE_DAILY,
  TASK_TYPE_GEN,
  TASK_TYPE_HONOR,
  TASK_TYPE_REWARD_SYSTEM,
  TASK_TYPE_REWARD_SYSTEM_ONE_KEY,
  TASK_TYPE_WEEK,
  type TTaskDetail,
} from '../../src/proto';
import { codeOf } from '../commands';
import { play } from '../doors/client';
import { Deed, did } from '../player/deeds';
import { taskRow, tasksOf } from '../player/tasks';
import { DAY, HOUR } from '../store/clock';
import { byKey, num } from '../store/tables';

type Game = ReturnType<typeof play>;
const bounty = { itasktype: TASK_TYPE_REWARD_SYSTEM };
/** The first of the zone to reach that level. */
const LEVEL_FIFTY = 10_006;

/**
 * Asks the server anew on each call, so a test sees the board as it stands after the latest wait
 * or command.
 */
const board = (game: Game) => Object.values(game.do('CMD_GET_TASK_LIST', bounty).sttasklist!.mtasklist);
/** A general of the element that the first company lacks. */
const OF_WOOD = 20_010;
/** Somebody who can do whatever the board asks: a general of each element, beyond gold. */
function prepare(items: Record<number, number> = {}): Game & { team: number[] } {
  // The caller's items come last and can replace the 500 points given here.
  const game = play({ level: 30, chapter: 6, items: { [ITEMID_REWARD_POINTS]: 500, [OF_WOOD]: 1, ...items } });
  const generals = Object.values(game.player.login.mallgeneral);
  for (const general of generals) general.shqualitylvl = 6;
  // The map keeps one general for each element, so the three taken below can't share one.
  const elements = new Map(generals.map((general) => [taskElement(general.iid), general.igeneralinsid]));
  return Object.assign(game, { team: [...elements.values()].slice(0, 3) });
}
const taskElement = (id: number): number => num(byKey('t_general_base').get(id)!.attr_category);

it.each([
  ['as now', ({ muniqinfo }: TTaskDetail) => muniqinfo],
  ['in older saves', ({ muniqinfo }: TTaskDetail) => Object.fromEntries(Object.values(muniqinfo).map((general) => [general, 1]))],
])('sends generals on a bounty for points, and pays when they are back, written down %s', (_, written) => {
  const game = prepare();
  const [task] = board(game);
  const row = taskRow(TASK_TYPE_REWARD_SYSTEM, task!)!;
  const request = { ...bounty, itaskid: task!.itaskid, iupdatetype: 1, icount: 1 };
  // Without vupbeauty nobody is sent, and the bounty must refuse to start.
  expect(game.send('CMD_DO_TASK_COUNT', request).code).toBe(codeOf('RET_REWARD_SYSTEM_NO_CONDITION'));
  const { sttaskdetail } = game.do('CMD_DO_TASK_COUNT', { ...request, vupbeauty: game.team });
  // For a bounty, itotalcount holds the moment when the generals are back, and muniqinfo numbers
  // them from 1: a team of a, b, c is stored as 1: a, 2: b, 3: c.
  expect(sttaskdetail).toMatchObject({
    istatus: TASK_STATUS_UNCOMPLETED,
    itotalcount: game.gateway.now() + num(row.icount),
    muniqinfo: Object.fromEntries(game.team.map((general, i) => [i + 1, general])),
  });
  const kept = tasksOf(game.player, TASK_TYPE_REWARD_SYSTEM)!.mtasklist[task!.itaskid];
  // Rewrites the saved task before anything else reads it. The older form has the general as key
  // and 1 as value, so the busy check and the payment below have to understand both.
  kept.muniqinfo = written(kept);
  expect(game.player.count(ITEMID_REWARD_POINTS)).toBe(500 - num(row.iscore));
  const other = board(game).find(({ istatus }) => istatus === TASK_STATUS_EMPTY)!;
  // The same team on a second bounty: its generals are still away.
  const again = { ...request, itaskid: other.itaskid, vupbeauty: game.team };
  expect(game.send('CMD_DO_TASK_COUNT', again).code).toBe(codeOf('GENERAL_BUSY'));

  game.wait(DAY);
  expect(board(game).filter(({ istatus }) => istatus === TASK_STATUS_COMPLETED)).toMatchObject([{ itaskid: task!.itaskid }]);
  // The one-key type doesn't list anything; it claims all finished bounties in one go, and the
  // awards arrive beside the reply.
  const all = game.do('CMD_GET_TASK_LIST', { itasktype: TASK_TYPE_REWARD_SYSTEM_ONE_KEY });
  expect(all.vawardlist).toMatchObject([{ iawardid: num(row.iawardid), iawardnums: num(row.iawardnums) }]);
  // A general whose flag stayed set after the payment could not be sent again.
  expect(game.team.filter((general) => game.player.general(general).brewardsystem)).toEqual([]);
});

it('finishes a bounty at once for jade', () => {
  const game = prepare({ [ITEMID_SHELL_MONEY]: 100 });
  const before = game.player.count(ITEMID_SHELL_MONEY);
  const [{ itaskid } = { itaskid: 0 }] = board(game);
  // The same claim is made twice. Before anybody is sent it is refused; once the bounty is under
  // way it ends it early and takes jade.
  expect(game.send('CMD_GET_TASK_AWARD', { ...bounty, itaskid }).code).toBe(codeOf('RET_INVALIDPARAM'));
  game.do('CMD_DO_TASK_COUNT', { ...bounty, itaskid, vupbeauty: game.team });
  expect(game.do('CMD_GET_TASK_AWARD', { ...bounty, itaskid }).sttaskdetail).toMatchObject({ istatus: TASK_STATUS_OVER });
  expect(game.player.count(ITEMID_SHELL_MONEY)).toBeLessThan(before);
});

it('refreshes the board free, then for a ticket, then for jade, and leaves what is under way', () => {
  const game = prepare({ [ITEMID_SHELL_MONEY]: 20, [ITEMID_REWARD_REFRESH_VOLUME]: 1 });
  const [{ itaskid } = { itaskid: 0 }] = board(game);
  game.do('CMD_DO_TASK_COUNT', { ...bounty, itaskid, vupbeauty: game.team });
  // Measured after the generals have left, so that the differences below contain the refreshes
  // alone.
  const jade = game.player.count(ITEMID_SHELL_MONEY);
  // In the order in which they are used up: free refreshes, tickets, and jade spent so far.
  const left = () => [
    game.player.profile.strewardsystemdb!.ifreetime,
    game.player.count(ITEMID_REWARD_REFRESH_VOLUME),
    jade - game.player.count(ITEMID_SHELL_MONEY),
  ];
  const spent = Array.from({ length: 4 }, () => {
    const tasks = Object.values(game.do('CMD_REFRESH_TASK_LIST', bounty).sttasklist!.mtasklist);
    // Five open offers besides the bounty under way, which a refresh must neither replace nor
    // count.
    expect(tasks.filter(({ istatus }) => istatus === TASK_STATUS_EMPTY).length).toBe(5);
    expect(tasks.find((task) => task.itaskid === itaskid)!.istatus).toBe(TASK_STATUS_UNCOMPLETED);
    return left();
  });
  // Two refreshes are free, the third takes the ticket, and only the fourth costs 20 jade.
  expect(spent).toEqual([
    [1, 1, 0],
    [0, 1, 0],
    [0, 0, 0],
    [0, 0, 20],
  ]);
});

it('puts up what a privilege promises for somebody who has bought it before his first lesson here', () => {
  const game = prepare({ [ITEMID_SHELL_MONEY]: 500 });
  game.do('CMD_PRIVILEGE_MAIL_BY_SHELL_MONEY', { iidx: 0 });
  // The highest grade on the board is enough to see whether the promised bounty is there.
  const best = () => Math.max(...board(game).map((task) => num(taskRow(TASK_TYPE_REWARD_SYSTEM, task)!.igrade)));
  const seen = [best()];
  for (const isysguideid of [3301, 3304]) {
    game.do('CMD_SYS_GUIDE_RECORD', { isysguideid });
    seen.push(best());
  }
  // The promise shows before any lesson, gives way to a board of grade 1 after 3301, and is back
  // after 3304.
  expect(seen).toEqual([REWARD_SYSTEM_TASK_GRADE_EPIC, 1, REWARD_SYSTEM_TASK_GRADE_EPIC]);
});

it('keeps its promises to somebody who can do none of them yet, and asks him for nothing else that he can’t do', () => {
  const game = play({ level: 30, chapter: 6, items: { [ITEMID_REWARD_REFRESH_VOLUME]: 15, [ITEMID_SHELL_MONEY]: 500 } });
  // Enough for the two lowest grades.
  for (const general of Object.values(game.player.login.mallgeneral)) general.shqualitylvl = 3;
  const grades = () => board(game).map((task) => num(taskRow(TASK_TYPE_REWARD_SYSTEM, task)!.igrade));
  const boards = Array.from({ length: 15 }, () => {
    game.do('CMD_REFRESH_TASK_LIST', bounty);
    return grades();
  });
  // At least one of the 15 boards has to reach the legend grade, although these generals could not
  // do it.
  expect(Math.max(...boards.flat())).toBeGreaterThanOrEqual(REWARD_SYSTEM_TASK_GRADE_LEGEND);
  game.do('CMD_PRIVILEGE_MAIL_BY_SHELL_MONEY', { iidx: 0 });
  // The sixteenth board comes from the new day and the privilege, not from a refresh.
  game.wait(DAY);
  boards.push(grades());
  const great = boards.map((board) => board.filter((grade) => grade >= REWARD_SYSTEM_TASK_GRADE_EPIC).length);
  // Every fifth refresh brings exactly one great bounty, so boards 5, 10 and 15 have one; the last
  // 1 is the board of the next day.
  expect(great).toEqual([...[0, 0, 0, 0, 1], ...[0, 0, 0, 0, 1], ...[0, 0, 0, 0, 1], 1]);
  // Whatever isn't promised has to be of the low grades: board 5 holds one great bounty and four
  // low ones, board 4 five low ones.
  expect(boards.map((board) => board.filter((grade) => grade <= 1).length)).toEqual(great.map((count) => 5 - count));
});

it('counts the letters of each source, and a letter that is read once', () => {
  const game = play({ level: 20, chapter: 3 });
  const letter = { istatus: RED_DOT_NO_LOOK };
  game.player.profile.stgentypedb = create(GenTypeDbSchema, {
    mgendb: { 10001: { mgenevent: { 1: letter, 2: letter } }, 10002: { mgenevent: { 1: letter, 2: letter } } },
  });
  const tasks = Object.values(game.do('CMD_GET_TASK_LIST', { itasktype: TASK_TYPE_GEN }).sttasklist!.mtasklist);
  expect(tasks.filter(({ istatus }) => istatus === TASK_STATUS_COMPLETED).map(({ itaskid }) => itaskid)).toEqual([1, 2]);
  const read = (name: string) => game.send('CMD_LOOK_RED_DOT', { itype: RED_DOT_TYPE_GEN, vval: [name] }).code;
  // Reading a letter again is no error, but a source that the player doesn't have is.
  expect([read('10001:1:1'), read('10001:1:1'), read('10003:1:1')]).toEqual([0, 0, codeOf('RET_INVALIDPARAM')]);
  expect(game.player.profile.stgentypedb.mgendb[10001].mgenevent[1].istatus).toBe(RED_DOT_ALREADY_LOOK);
});

it('brings a confidante with the last favour done for her, and a gift with the last of the seven', () => {
  const game = play({ level: 30, chapter: 6 });
  const list = tasksOf(game.player, TASK_TYPE_CONFIDANTE)!;
  // For confidantes the grade column holds the id of the one whom the favour is for, as text.
  const hers = Object.values(list.mtasklist).filter((task) => taskRow(TASK_TYPE_CONFIDANTE, task)!.igrade === '30001');
  // With everything completed, a refusal below can only come from the order of the favours.
  for (const task of Object.values(list.mtasklist)) task.istatus = TASK_STATUS_COMPLETED;
  const later = Object.values(list.mtasklist).at(-1)!;
  const claim = (itaskid: number) => game.send('CMD_GET_TASK_AWARD', { itasktype: TASK_TYPE_CONFIDANTE, itaskid });
  expect(claim(later.itaskid).code).toBe(codeOf('RET_INVALIDPARAM'));
  // The claims run in list order, one after the other, and 30001 herself may come only with the
  // fifth.
  const won = hers.map(({ itaskid }) => claim(itaskid).reply.vawardlist.some(({ iawardid }) => iawardid === 30001));
  expect(won).toEqual([false, false, false, false, true]);
  expect(game.send('CMD_GET_SEVEN_BEAUTY_AWARD', {}).code).toBe(codeOf('RET_INVALIDPARAM'));
  // The other six of the seven; the gift was refused while there was only 30001.
  for (const id of [30002, 30003, 30013, 30015, 30016, 30017]) game.player.award(id);
  expect(game.do('CMD_GET_SEVEN_BEAUTY_AWARD').vawardlist.length).toBeGreaterThan(2);
  expect(game.send('CMD_GET_SEVEN_BEAUTY_AWARD', {}).code).toBe(codeOf('ALREADY_TAKEN'));
});

it('tells everybody who was the first, and counts no further than a task asks', () => {
  const winner = play({ level: 50, chapter: 6 });
  const honours = (game: Game) => game.do('CMD_GET_TASK_LIST', { itasktype: TASK_TYPE_HONOR }).sttasklist!.mtasklist;
  expect(honours(winner)[LEVEL_FIFTY]).toMatchObject({ istatus: TASK_STATUS_COMPLETED });
  const other = winner.another('阿月');
  // Sets his level without reaching it in play, to have a count that differs from the winner's.
  other.player.profile.shlvl = 22;
  // The count is his own level, while the name is that of the player who got there first.
  expect(honours(other)[LEVEL_FIFTY]).toMatchObject({
    ...{ istatus: TASK_STATUS_UNCOMPLETED, icurcount: 22 },
    snick: winner.player.profile.snick,
  });

  // One large deed at once must not carry any honour's count past its total.
  did(winner.player, Deed.friendPoint, 700);
  expect(Object.values(honours(winner)).filter(({ icurcount, itotalcount }) => icurcount > itotalcount)).toEqual([]);
});

it('begins the tasks of a day and a week once, also when the clock is set back over their morning', () => {
  // A Monday.
  const game = play({ level: 30, date: '2026-12-28T04:30:00+08:00' });
  const statuses = () =>
    game.gateway.ledger.run(() =>
      [TASK_TYPE_DAILY, TASK_TYPE_WEEK].map((type) => Object.values(tasksOf(game.player, type)!.mtasklist)[0]),
    );
  game.gateway.ledger.run(() => {
    for (const task of statuses()) task.istatus = TASK_STATUS_OVER;
  });
  // The waits add up: Monday 03:30, Monday 04:30 again, Tuesday 04:30, and the next Monday 04:30.
  const isOver = [-HOUR, HOUR, DAY, 6 * DAY].map((time) => {
    game.wait(time);
    game.do('CMD_HEARTBEAT');
    return statuses().map(({ istatus }) => istatus === TASK_STATUS_OVER);
  });
  // Each pair is daily, then weekly. Going back and forth on Monday restarts nothing, Tuesday
  // restarts the daily task, and the next Monday the weekly one too.
  expect(isOver).toEqual([
    [true, true],
    [true, true],
    [false, true],
    [false, false],
  ]);
});
