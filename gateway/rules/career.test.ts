/*
 * Plays through the career commands with a test client and checks what a class brings.
 * `minister()` climbs the whole table, and each test then looks at one consequence: larger daily
 * allowances, head frames, or salary and town news. Expected values come from `t_career` or from a
 * comparison with another player or class where possible, so few numbers are fixed here.
 */
import { expect, it } from 'vitest';
import {
  CAREER_DAY_AWARD,
  CAREER_LV_AWARD,
  decodeText,
  ITEMID_CAREER_VALUE,
  ITEMID_MONEY,
  NotifyType_WolrdMsgZone,
  TASK_TYPE_REWARD_SYSTEM,
  TWorldMsgZoneDbSchema,
} from '../../src/proto';
import { play } from '../doors/client';
import { DAY } from '../store/clock';
import { num, rows } from '../store/tables';

/** Somebody who has risen as far as one can. */
function minister() {
  const classes = rows('t_career');
  // Merits are compared with a class's threshold and never deducted, so the last row's number is
  // enough for the whole climb.
  const merits = num(classes.at(-1)!.icareernums);
  const game = play({ level: 60, chapter: 8, items: { [ITEMID_CAREER_VALUE]: merits } });
  // A rise is granted only from the class directly below, so the classes must be asked for in
  // ascending order, counting from 1.
  for (const [i] of classes.entries()) game.do('CMD_GET_CAREER_AWARD', { icareerlv: i + 1, itype: CAREER_LV_AWARD });
  return game;
}

it('keeps what the classes promise, from the next morning on', () => {
  const beginner = play({ level: 60, chapter: 8 });
  const game = minister();
  for (const each of [beginner, game]) each.wait(DAY);
  const dayOf = (each: typeof game) => {
    each.do('CMD_HEARTBEAT');
    const board = each.do('CMD_GET_TASK_LIST', { itasktype: TASK_TYPE_REWARD_SYSTEM }).sttasklist!;
    const { strewardsystemdb: bounties, stquickkilldb: kills } = each.player.profile;
    return [Object.keys(board.mtasklist).length, bounties!.ifreetime, kills!.ifreetime, kills!.ibuytime];
  };
  const usual = dayOf(beginner);
  expect(dayOf(game)).toEqual(usual.map((count) => count + 1));
});

it('gives each class its head frame, once', () => {
  const frames = rows('t_career').map((row) => num(row.frame));
  const { player } = minister();
  // Rows without a frame give 0 and drop out; the ten others must be owned exactly once, although
  // every rise goes through all earlier frames again.
  expect(frames.filter(Boolean).map((id) => player.count(id))).toEqual(Array(10).fill(1));
  // A zone that has just opened gives more for the rise itself.
  const { iopenzoneawardid, iopenzoneawardnums } = rows('t_career')[0];
  const newcomer = Object.assign(play({ level: 60 }), { zone: 5 });
  newcomer.do('CMD_ENTER_GAME', { suin: newcomer.uin });
  const { vawardlist } = newcomer.do('CMD_GET_CAREER_AWARD', { icareerlv: 1, itype: CAREER_LV_AWARD });
  expect(vawardlist).toMatchObject([{ iawardid: num(iopenzoneawardid), iawardnums: num(iopenzoneawardnums) }]);
});

it('doubles the salary, and has the town see the lamps that the highest one lights', () => {
  const game = minister();
  const salary = (icareerlv: number) => {
    const before = game.player.count(ITEMID_MONEY);
    game.do('CMD_GET_CAREER_AWARD', { icareerlv, itype: CAREER_DAY_AWARD });
    return game.player.count(ITEMID_MONEY) - before;
  };
  expect(salary(6)).toBeGreaterThanOrEqual(2 * salary(5));
  game.wait(60);
  // Only the salary of the last class is announced, so 20 has to equal the number of rows in
  // `t_career`.
  salary(20);
  game.wait(60);
  const heard = Object.values(game.do('CMD_HEARTBEAT').stdatanotify!.mdata[NotifyType_WolrdMsgZone].msubdata);
  const news = heard.flatMap((text) => decodeText(TWorldMsgZoneDbSchema, text).vworldmsg);
  expect(news.map(({ ntemplateid }) => ntemplateid)).toContain(122);
});
