/*
 * Plays a newcomer's gifts and daily tasks through a game client whose clock is moved by waiting.
 * Awards are asked for by command and judged by the reply code, 0 meaning that the gift was handed
 * out. What was left unfetched is looked for among the letters, by the name in their title, after
 * a heartbeat has followed the wait.
 */
import { expect, it } from 'vitest';
import {
  TASK_TYPE_CARNIVAL_WELFARE_DAY_1 as GIFTS,
  SCORE_RANK_HEARTBEAT,
  TASK_STATUS_COMPLETED,
  TASK_TYPE_DAILY,
  TASK_TYPE_CARNIVAL_DAY_1 as TASKS,
} from '../../src/proto';
import { play } from '../doors/client';
import { did } from '../player/deeds';
import { A_DAY } from '../player/endings';
import { lettersOf } from '../player/letters';
import { taskRow, tasksOf } from '../player/tasks';
import { DAY } from '../store/clock';
import { num } from '../store/tables';

it('whoever comes on each of the first fourteen days finds all gifts of the day', () => {
  const game = play({ level: 10, date: '2026-03-02T12:00+08:00' });
  const found: boolean[][] = [];
  for (let day = 1; day <= 14; day++) {
    game.do('CMD_HEARTBEAT');
    const taken = (code: number) => code === 0;
    // The login gifts run in rounds of seven: day 7 asks for 7, day 8 for 1 again, day 14 for 7.
    const logIn = { idayidx: 1 + ((day - 1) % 7) };
    // Three minutes a day add up to 39 by the fourteenth, so the clock stays near noon and far
    // from a change of day.
    for (let minute = 0; minute < 3; minute++) {
      game.wait(60);
      game.do('CMD_HEARTBEAT');
    }
    // The third and the last entry are turned round: the next day's gift must be refused, and true
    // means that all is well in each place.
    found.push([
      taken(game.send('CMD_GET_DAY_SIGN_ACTIVE_AWARD', { idayidx: day }).code),
      taken(game.send('CMD_GET_SEVEN_DAY_LOGIN_ACTIVE_AWARD', logIn).code),
      !taken(game.send('CMD_GET_SEVEN_DAY_LOGIN_ACTIVE_AWARD', { idayidx: logIn.idayidx + 1 }).code),
      taken(game.send('CMD_GET_SCORE_AWARD', { itype: SCORE_RANK_HEARTBEAT, iscore: 1 }).code),
      taken(game.send('CMD_GET_TASK_AWARD', { itasktype: GIFTS + day - 1, itaskid: 1 }).code),
      !taken(game.send('CMD_GET_TASK_AWARD', { itasktype: GIFTS + day, itaskid: 1 }).code),
    ]);
    game.wait(DAY);
  }
  // Comparing all fourteen days at once shows in the failure which of them went wrong.
  expect(found.map((day) => day.every(Boolean))).toEqual(Array(14).fill(true));
});

it('what nobody has fetched comes by letter when the carnival is over', () => {
  const game = play({ level: 10 });
  game.do('CMD_HEARTBEAT');
  // The gift is ready but is left unclaimed on purpose.
  expect(tasksOf(game.player, GIFTS)!.mtasklist[2].istatus).toBe(TASK_STATUS_COMPLETED);
  game.wait(18 * DAY);
  game.do('CMD_HEARTBEAT');
  const letters = () => lettersOf(game.player).filter(({ stmsgtitle }) => stmsgtitle!.mparam.name === '庆典');
  expect(letters()).toHaveLength(1);
  expect(letters()[0].vaward).not.toEqual([]);
  // What went out by letter can't be fetched as well.
  expect(game.send('CMD_GET_TASK_AWARD', { itasktype: GIFTS, itaskid: 2 }).code).not.toBe(0);
  game.wait(DAY);
  game.do('CMD_HEARTBEAT');
  // Another day must not bring the same letter again.
  expect(letters()).toHaveLength(1);
});

it('gifts of a newcomer’s week wait until the eighth day is over, then come by letter as far as he was there', () => {
  const [GENERAL, BEAUTY] = [20043, 30018];
  const game = play({ level: 10, date: '2026-03-02T12:00' });
  const lazy = game.another('阿月');
  const fetch = (idayidx: number) => game.send('CMD_GET_SEVEN_DAY_LOGIN_ACTIVE_AWARD', { idayidx }).code === 0;
  const letters = (of = game) => lettersOf(of.player).filter(({ stmsgtitle }) => stmsgtitle!.mparam.name === '七日有礼');
  // Seven waits for eight heartbeats, so the loop ends on the eighth day itself. The other
  // player's last heartbeat in it is on day 3.
  for (let day = 1; day <= 8; day++) {
    game.do('CMD_HEARTBEAT');
    if (day === 3) lazy.do('CMD_HEARTBEAT');
    if (day < 8) game.wait(DAY);
  }
  // On the eighth day a gift can still be fetched, though only once, and no letter has come.
  expect([fetch(1), fetch(1), fetch(8), letters()]).toEqual([true, false, false, []]);
  game.wait(DAY);
  for (const client of [game, lazy]) client.do('CMD_HEARTBEAT');
  // Day 1 can be fetched anew although it was taken before, and day 2 can't: a new round has
  // begun.
  expect([letters().length, letters(lazy).length, fetch(1), fetch(2)]).toEqual([1, 1, true, false]);
  // Accepts the gifts from the letters, then looks for the two prizes among what the player owns.
  const owns = (of: typeof game) => {
    of.do('CMD_HANDLE_GIFT_MSG', { imsgid: 0 });
    const { mallgeneral, mbeauty } = of.player.login;
    return [Object.values(mallgeneral).some(({ iid }) => iid === GENERAL), BEAUTY in mbeauty];
  };
  // Both get the general, but only the one who came every day gets the beauty.
  expect([owns(game), owns(lazy)]).toEqual([
    [true, true],
    [true, false],
  ]);
});

it('a day’s tasks add up to its great one, for as long as that waits', () => {
  const game = play({ level: 30, date: '2026-03-02T12:00+08:00' });
  // Does each task of a day except number 1, the great one, by reporting its deed as often as it
  // asks. The look-up by itaskid - 1 needs ids that run from 1 without gaps.
  const doAll = (day: number) => {
    const tasks = Object.values(tasksOf(game.player, TASKS + day - 1)!.mtasklist);
    for (const { itaskid, itotalcount } of tasks.filter(({ itaskid }) => itaskid > 1))
      game.gateway.ledger.run(() => did(game.player, num(taskRow(TASKS + day - 1, tasks[itaskid - 1])!.icategory), itotalcount));
  };
  const claim = (day: number) => game.send('CMD_GET_TASK_AWARD', { itasktype: TASKS + day - 1, itaskid: 1 }).code === 0;
  const early = claim(1);
  doAll(1);
  // Refused before the tasks are done, given once, then refused again.
  expect([early, claim(1), claim(1)]).toEqual([false, true, false]);
  // A day's tasks that are claimed leave what is in their boxes.
  const { mtasklist, sttaskscore } = tasksOf(game.player, TASK_TYPE_DAILY)!;
  for (const { itaskid } of Object.values(mtasklist)) game.send('CMD_GET_TASK_AWARD', { itasktype: TASK_TYPE_DAILY, itaskid });
  game.wait(5 * DAY);
  game.do('CMD_HEARTBEAT');
  // This is read from the day's score fetched before the wait, to be compared with what the letter
  // brings.
  const { iawardid: iid, iawardnums: ivalue } = sttaskscore!.mscoregift[30].stcommaward!;
  expect(lettersOf(game.player).find(({ stmsgtitle }) => stmsgtitle!.mparam.name === A_DAY)!.vaward).toContainEqual(
    expect.objectContaining({ iid, ivalue }),
  );
  // The second day's has expired, the fifth day's hasn't.
  doAll(2);
  doAll(5);
  expect([claim(2), claim(5)]).toEqual([false, true]);
});
