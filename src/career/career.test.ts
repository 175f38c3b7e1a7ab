import { expect, test } from 'vitest';
import { tasksOf } from '../../gateway/tasks';
import { play } from '../../tests/game';
import { getTaskInfoByType } from '../data/datamanager';
import { stage } from '../engine';
import {
  ITEMID_CAREER_VALUE,
  ITEMID_MONEY,
  TASK_STATUS_COMPLETED,
  TASK_TYPE_DAILY,
  TASK_TYPE_HONOR,
  type TTaskDetail,
} from '../proto';
import type { careerscene } from './careerscene';
import { Piece } from './careertypes';

type Game = Awaited<ReturnType<typeof play>>;

const scene = () => stage.scene!.getComponent<careerscene>('careerscene')!;
/** Deeds that would take days to do. */
function complete(game: Game, type: number, ...ids: number[]): void {
  const tasks = tasksOf(game.gateway.everyone(1)[0]!, type)!.mtasklist;
  for (const id of ids) Object.assign(tasks[id]!, { icurcount: tasks[id]!.itotalcount, istatus: TASK_STATUS_COMPLETED });
}
const enter = (game: Game, focuscareer = false) => game.go('CareerScene', { fromscene: 'MainScene', data: { focuscareer } });

test('tasks bring score, the score opens a box, and both pay once', async () => {
  const game = await play({ level: 30 });
  complete(game, TASK_TYPE_DAILY, 2, 3, 4);
  await enter(game);
  const merits = game.item(ITEMID_CAREER_VALUE);
  for (let i = 0; i < 3; i++) await game.tap('btn');
  expect([game.item(ITEMID_CAREER_VALUE) - merits, game.node('lblMarker')!.text]).toEqual([9, '30']);
  const money = game.item(16);
  await game.tap('boxbtn1');
  expect(game.item(16) - money).toBe(500);
  expect(getTaskInfoByType(TASK_TYPE_DAILY)!.sttaskscore!.mscoregift[30]!.istatus).toBeGreaterThan(TASK_STATUS_COMPLETED);
  expect(game.node('btn')).toBeNull();
});

test('a box that is still closed shows what is in it', async () => {
  const game = await play({ level: 30 });
  await enter(game);
  await game.tap('boxbtn3');
  expect(game.node('commonawardpanel')!.text).toContain('20');
});

test('whoever has the merits rises a class, and gets its salary once a day', async () => {
  const game = await play({ level: 30, items: { [ITEMID_CAREER_VALUE]: 100 } });
  await enter(game, true);
  await game.tap('btnGet');
  await game.run(5);
  await game.tap('btnGet');
  await game.run(5);
  // The third class takes more merits.
  expect([scene().classes.lblNext.text, game.node('btnGet')]).toEqual(['提灯使I', null]);
  const money = game.item(ITEMID_MONEY);
  const takeSalary = async (rank: number) => {
    const button = scene()
      .classes.list.getListItem(rank - 1)!
      .node.find('btnGetGold')!;
    button.name = 'wanted';
    await game.tap('wanted');
    button.name = 'btnGetGold';
  };
  for (const rank of [1, 2, 2]) await takeSalary(rank);
  expect(game.item(ITEMID_MONEY) - money).toBe(3500 + 5000);
});

test('achievements lie in the drawers of their kind; a taken one can be shared', async () => {
  const game = await play({ level: 30, chapter: 2 });
  complete(game, TASK_TYPE_HONOR, 8);
  await enter(game, true);
  await game.tap('type_great_1');
  await game.tap('type_small_102');
  const kind = () => game.node('type_small_102')!.text;
  const before = kind();
  await game.tap('achievementbtn');
  expect([game.node('achievementbtn'), game.node('sharebtn'), kind()]).toEqual([null, expect.anything(), before]);
  await game.tap('type_great_1');
  expect([game.node('type_small_102'), game.node('sharebtn')]).toEqual([null, expect.anything()]);
});

test('nobody sees a secret achievement before it has happened', async () => {
  const game = await play({ level: 30 });
  await enter(game, true);
  const names = () => {
    const { list } = scene().honours;
    return Array.from(
      { length: list.getListDataNum() },
      (_, i) => list.getListData<{ detailinfo: TTaskDetail }>(i)!.detailinfo.itaskid,
    );
  };
  await game.tap('type_great_3');
  expect(names()).not.toContain(9003);
  complete(game, TASK_TYPE_HONOR, 9003);
  await enter(game, true);
  await game.tap('type_great_3');
  expect(names()[0]).toBe(9003);
});

test('young players find the tasks locked', async () => {
  const game = await play({ level: 3 });
  await enter(game);
  await game.tap(`type_head_${Piece.weekly}`);
  expect(game.toast()).toContain('8');
});
