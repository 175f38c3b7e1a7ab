/*
 * Plays the king's peak through a game client: commands go in, and reply codes, the player's
 * record and his letters are checked. The tests cover the rise to a title, its single and daily
 * awards, the letter for a day left unfetched, and tasks held back by title. The last one plays no
 * game and weighs the task table against the title table.
 */
import { expect, it } from 'vitest';
import {
  ITEMID_KINGS_JUE_EXP,
  ITEMID_MONEY,
  ITEMID_SHELL_MONEY,
  KINGS_PEAK_DAY_AWARD,
  KINGS_PEAK_LV_AWARD,
  TASK_STATUS_COMPLETED,
  TASK_TYPE_KINGS_PEAK,
} from '../../src/proto';
import { codeOf } from '../commands';
import { play } from '../doors/client';
import { lettersOf } from '../player/letters';
import { DAY } from '../store/clock';
import { rowsWith } from '../store/tables';

it('raises a title when all four conditions are met, and pays it once and every day', () => {
  const game = play({ level: 40, chapter: 9 });
  const peak = () => game.player.profile.stkingspeakdb!;
  const rise = () => game.send('CMD_KINGS_PEAK_JUE_UPGRADE', {}).code;
  const take = (igetkingsjuelv: number, itype: number) => game.send('CMD_KINGS_PEAK_JUE_AWARD_GET', { igetkingsjuelv, itype });
  for (const beauty of Object.values(game.player.login.mbeauty)) for (const charm of beauty.vglamourdb) charm.shlvl = 5;
  // Without merit the rise is refused. Title 1 has no state in the award map yet, and a missing
  // state answers just like a taken one.
  expect([rise(), take(1, KINGS_PEAK_LV_AWARD).code]).toEqual([codeOf('RET_KINGS_PEAK_NO_UPGRADE'), codeOf('ALREADY_TAKEN')]);
  game.player.award(ITEMID_KINGS_JUE_EXP, 300);
  // Merit is a threshold and is not spent: the 300 are still on record after the rise.
  expect([rise(), peak().ikingsjuelv, peak().ikingsjueexp]).toEqual([0, 1, 300]);
  expect(rise()).toBe(codeOf('RET_KINGS_PEAK_NO_UPGRADE'));

  // The box of the title comes unpacked.
  expect(take(1, KINGS_PEAK_LV_AWARD).reply.vawardlist.map(({ iawardid }) => iawardid)).toContain(ITEMID_MONEY);
  const jade = game.player.count(ITEMID_SHELL_MONEY);
  expect([take(1, KINGS_PEAK_DAY_AWARD).code, take(1, KINGS_PEAK_DAY_AWARD).code]).toEqual([0, codeOf('ALREADY_TAKEN')]);
  // The next morning sets the day award of the held title back to waiting. Two takings of 10 make
  // the 20 checked below.
  game.wait(DAY);
  expect(take(1, KINGS_PEAK_DAY_AWARD).code).toBe(0);
  expect(game.player.count(ITEMID_SHELL_MONEY)).toBe(jade + 20);
  expect([take(1, KINGS_PEAK_LV_AWARD).code, take(2, KINGS_PEAK_DAY_AWARD).code]).toEqual(Array(2).fill(codeOf('ALREADY_TAKEN')));
});

it('sends what the last title has paid for the day to whoever rises before he fetches it', () => {
  const game = play({ level: 80, chapter: 14 });
  const { player } = game;
  for (const beauty of Object.values(player.login.mbeauty)) for (const charm of beauty.vglamourdb) charm.shlvl = 50;
  for (const general of Object.values(player.login.mallgeneral)) Object.assign(general, { iscore: 50_000, shqualitylvl: 6 });
  player.award(ITEMID_KINGS_JUE_EXP, 1200);
  // Title 1 still has its day award waiting when title 2 comes. The first rise has no earlier
  // title to settle, hence exactly one letter.
  for (let title = 1; title <= 2; title++) game.do('CMD_KINGS_PEAK_JUE_UPGRADE');
  const letters = lettersOf(player).filter(({ stmsgtitle }) => stmsgtitle!.mparam.name === '做萤士的日子');
  expect(letters.map(({ vaward }) => vaward.map(({ iid, ivalue }) => [iid, ivalue]))).toEqual([[[ITEMID_SHELL_MONEY, 10]]]);
});

it('pays its tasks to those who hold the title for them', () => {
  const game = play({ level: 40, chapter: 9 });
  const { mtasklist } = game.do('CMD_GET_TASK_LIST', { itasktype: TASK_TYPE_KINGS_PEAK }).sttasklist!;
  const won = Object.values(mtasklist).filter(
    ({ istatus, itotalcount }) => istatus === TASK_STATUS_COMPLETED && itotalcount > 500,
  );
  // The fifth to the eighth land lie behind the player.
  expect(won.map(({ itotalcount }) => itotalcount)).toEqual([510, 610, 710, 810]);
  const [first, second] = won.map(
    ({ itaskid }) =>
      () =>
        game.send('CMD_GET_TASK_AWARD', { itasktype: TASK_TYPE_KINGS_PEAK, itaskid }),
  );
  // The first task pays its 100 merit even without a title; the second has a higher igrade and is
  // refused.
  expect([first!().code, second!().code]).toEqual([0, codeOf('RET_INVALIDPARAM')]);
  expect(game.player.profile.stkingspeakdb!.ikingsjueexp).toBe(100);
});

it('has tasks enough at every title to reach the next one without doing all of them', () => {
  const tasks = rowsWith('t_task', 'type', TASK_TYPE_KINGS_PEAK);
  for (const { ijuelvl, ijueexp } of rowsWith('t_kings_jue', 'idayawardid', ITEMID_SHELL_MONEY)) {
    // Only tasks graded below a title can help to reach it. If it asks 1000 merit, they must offer
    // more than 1150 together.
    const open = tasks.filter(({ igrade }) => Number(igrade) < Number(ijuelvl));
    const merits = open.reduce((sum, { iawardnums }) => sum + Number(iawardnums), 0);
    expect(merits, ijuelvl).toBeGreaterThan(1.15 * Number(ijueexp));
  }
});
