/*
 * Plays the careers against the gateway: the tests tap nodes by name, let the game run, and
 * compare the screen, the client's data and the gateway's records. Deeds are written straight into
 * the gateway's records, and the careers are entered after that, so that the client comes to know
 * them. Some tests also tamper with the clock, lose answers or send requests without a button, to
 * see that the gateway and the screen still agree.
 */
import { expect, test } from 'vitest';
import { zoneIds } from '../../gateway/conf/zones';
import { tasksOf } from '../../gateway/player/tasks';
import { DAY, season } from '../../gateway/store/clock';
import { enterCity } from '../../tests/city';
import { play } from '../../tests/game';
import { TIME_LIMIT_ACTIVITY_TYPE } from '../data/activitykinds';
import { getTips } from '../data/configdata';
import { getProfileDb, getTaskInfoByType, getUin, setZoneID } from '../data/datamanager';
import { GuideSceneType } from '../data/guidekeys';
import { postEvent } from '../data/notification';
import { userEvent } from '../data/userevent';
import { stage } from '../engine';
import { selectzonescene } from '../login/selectzonescene';
import { reqGetCareerAward } from '../net/requestprotocol';
import type { mainactivitypanel } from '../offers/activities/hub/mainactivitypanel';
import {
  CAREER_DAY_AWARD,
  CAREER_LV_AWARD,
  create,
  ITEMID_CAREER_VALUE,
  ITEMID_MONEY,
  TASK_STATUS_COMPLETED,
  TASK_TYPE_DAILY,
  TASK_TYPE_HONOR,
  TGetScoreRankParamOutSchema,
  type TTaskDetail,
} from '../proto';
import { createHonorCompleteActive, isHonorShown } from '../shell/factories';
import { backScene, getCurrentSceneScript } from '../shell/navigation';
import { panelOf } from '../shell/openpanel';
import { shell } from '../shell/shell';
import { returnToGame } from '../workshop/visitor';
import { checkTaskRedPoint } from './achievements';
import type { careerdragontigerlistpanel } from './careerdragontigerlistpanel';
import type { careerscene } from './careerscene';
import { Piece } from './careertypes';

type Game = Awaited<ReturnType<typeof play>>;

/**
 * Looked up anew on each call, since tests enter the scene more than once and an older component
 * would be out of date.
 */
const scene = () => stage.scene!.getComponent<careerscene>('careerscene')!;
/** Deeds that would take days to do. */
function complete(game: Game, type: number, ...ids: number[]): void {
  // These are the gateway's records, not the client's, so a call changes nothing on the screen by
  // itself.
  const tasks = tasksOf(game.gateway.everyone(1)[0], type)!.mtasklist;
  // Count and status change together, so the record looks like that of a task really done.
  for (const id of ids) Object.assign(tasks[id], { icurcount: tasks[id].itotalcount, istatus: TASK_STATUS_COMPLETED });
}
/**
 * With focuscareer the scene begins with the classes, otherwise with the daily tasks.
 */
const enter = (game: Game, focuscareer = false) => game.go('CareerScene', { fromscene: 'MainScene', data: { focuscareer } });

test('tasks bring score, the score opens a box, and both pay once', async () => {
  const game = await play({ level: 30 });
  complete(game, TASK_TYPE_DAILY, 2, 3, 4);
  await enter(game);
  const merits = game.item(ITEMID_CAREER_VALUE);
  // The same name is tapped three times, as a task whose award has been taken no longer offers its
  // button.
  for (let i = 0; i < 3; i++) await game.tap('btn');
  // The three tasks bring 9 merits together, and their score reaches 30, which is just what the
  // first box asks.
  expect([game.item(ITEMID_CAREER_VALUE) - merits, game.node('lblMarker')!.text]).toEqual([9, '30']);
  // One tap too many doesn't lead to another scene.
  expect(scene().daily.list.getListItem(0)!.node.find('btnGo')!.active).toBe(false);
  const money = game.item(16);
  await game.tap('boxbtn1');
  expect(game.item(16) - money).toBe(500);
  // A status beyond completed means that the award was taken; a box still at completed could be
  // opened again.
  expect(getTaskInfoByType(TASK_TYPE_DAILY)!.sttaskscore!.mscoregift[30].istatus).toBeGreaterThan(TASK_STATUS_COMPLETED);
  expect(game.node('btn')).toBeNull();
});

test('whoever has done and taken everything is left in peace', async () => {
  const game = await play({ level: 30 });
  const ids = Object.keys(tasksOf(game.gateway.everyone(1)[0], TASK_TYPE_DAILY)!.mtasklist).map(Number);
  complete(game, TASK_TYPE_DAILY, ...ids);
  await enter(game);
  for (let i = 0; i < ids.length; i++) await game.tap('btn', 0);
  for (const box of ['boxbtn1', 'boxbtn2', 'boxbtn3']) {
    await game.tap(box);
    await game.run(0.5);
    // The second tap closes the panel of awards.
    await game.tap(box);
    await game.run(0.5);
  }
  expect(checkTaskRedPoint(TASK_TYPE_DAILY)).toBe(false);
});

test('the great hall of the city leads to the tasks, and out again', async () => {
  // The shell outlives a single test, so scenes remembered from earlier ones are dropped before
  // the way back is tried.
  shell.OldSceneData = [];
  const game = await enterCity();
  await game.tap('btnCareer');
  // A change of scene takes time, so the game has to run before the new scene can be asked for.
  await game.run(2);
  expect([game.scene(), game.node('careerdailytask')]).toEqual(['CareerScene', expect.anything()]);
  await game.tap('toggle2');
  expect([game.node('careerdailytask'), game.node('careerclasslevel')]).toEqual([null, expect.anything()]);
  await game.tap('toggle1');
  await game.tap('btnGo');
  await game.run(2);
  // Where the task leads is left open here. What counts is that backScene finds the careers again,
  // with the tasks in front.
  expect(game.scene()).not.toBe('CareerScene');
  backScene();
  await game.run(2);
  expect([game.scene(), game.node('careerdailytask')]).toEqual(['CareerScene', expect.anything()]);
  await game.tap('btnClose');
  await game.run(2);
  expect(game.scene()).toBe('MainScene');
});

test('a box that is still closed shows what is in it', async () => {
  const game = await play({ level: 30 });
  await enter(game);
  // Nothing has been done yet, so the score is short of the third box and the tap only opens the
  // view of its contents.
  await game.tap('boxbtn3');
  expect(game.node('commonawardpanel')!.text).toContain('金榜');
});

test('whoever has the merits rises a class, and gets its salary once a day', async () => {
  // A hundred merits are enough for two promotions but not for a third, so btnGet is gone after
  // two taps.
  const game = await play({ level: 30, items: { [ITEMID_CAREER_VALUE]: 100 } });
  await enter(game, true);
  await game.tap('btnGet');
  await game.run(5);
  await game.tap('btnGet');
  await game.run(5);
  // The third class takes more merits.
  expect([scene().classes.lblNext.text, game.node('btnGet')]).toEqual(['提灯使I', null]);
  const money = game.item(ITEMID_MONEY);
  // Several cells have a button of this name. The one of the wanted class is renamed for the tap
  // and gets its old name back, or later lookups would miss it.
  const takeSalary = async (rank: number) => {
    const button = scene()
      .classes.list.getListItem(rank - 1)!
      .node.find('btnGetGold')!;
    button.name = 'wanted';
    await game.tap('wanted');
    button.name = 'btnGetGold';
  };
  // The second class is asked twice, yet the sum below holds 3500 and 5000 only once each, so the
  // repeat must pay nothing.
  for (const rank of [1, 2, 2]) await takeSalary(rank);
  expect(game.item(ITEMID_MONEY) - money).toBe(3500 + 5000);
  // These requests go out without a button: a class for which the merits are lacking, and a salary
  // that was already taken today. Neither may change the record, which stays at class 2 with its
  // salary marked 1.
  for (const [rank, type] of [
    [3, CAREER_LV_AWARD],
    [2, CAREER_DAY_AWARD],
  ] as const) {
    reqGetCareerAward(rank, type);
    await game.run(1);
  }
  const { stcareerdb } = game.gateway.everyone(1)[0].profile;
  expect([stcareerdb!.icareerlv, stcareerdb!.mdayaward[2]]).toEqual([2, 1]);
  game.later(86_400);
  await enter(game, true);
  // A day later only the salary of the present class waits again, marked 0; that of the first
  // class stays at 1.
  expect([stcareerdb!.mdayaward[1], stcareerdb!.mdayaward[2]]).toEqual([1, 0]);
});

test('in the first seven days of a realm promotions give more, and say so', async () => {
  const game = await play({ level: 30 });
  setZoneID(zoneIds.at(-1)!);
  await returnToGame();
  await game.run(2);
  // The scene is entered again for each look, so that the text is made for the clock as it stands
  // then.
  const award = async () => {
    await enter(game, true);
    return game.node('careerclasslevel')!.text;
  };
  // Six days on, the realm is in its seventh day and the text still offers 55. One day more ends
  // the offer, and the text falls back to 30.
  game.later(6 * DAY);
  expect(await award()).toMatch(/限时晋升可得\s+55/);
  game.later(DAY);
  expect(await award()).toMatch(/III\s+晋升可得\s+30/);
});

test('what was taken while the answers got lost is shown as taken by the next tap', async () => {
  const game = await enterCity({ level: 40, chapter: 5 });
  const player = game.gateway.player(1, getUin())!;
  // Any daily task will do, so the first one is finished in the gateway's records.
  const [task] = Object.values(tasksOf(player, TASK_TYPE_DAILY)!.mtasklist);
  Object.assign(task, { icurcount: task.itotalcount, istatus: TASK_STATUS_COMPLETED });
  player.award(ITEMID_CAREER_VALUE, 100);
  // While the game is deaf the gateway carries out the request, but its answer never arrives and
  // the button stays. The second tap then asks for something already taken, and its answer has to
  // put the screen right.
  const twice = async (button: string) => {
    await game.deaf(() => game.tap(button));
    await game.tap(button);
    await game.run(5);
  };
  await enter(game);
  await twice('btn');
  expect(game.node('btn')).toBeNull();
  await game.tap('toggle2');
  await twice('btnGet');
  await twice('btnGetGold');
  // Class and salary each count once, although both were asked for twice.
  expect(getProfileDb()!.stcareerdb).toMatchObject({ icareerlv: 1, mdayaward: { 1: 1 } });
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
  // Taking the award swaps the button for the one that shares, and must leave the text of the
  // drawer as it was.
  expect([game.node('achievementbtn'), game.node('sharebtn'), kind()]).toEqual([null, expect.anything(), before]);
  await game.tap('sharebtn');
  await game.tap('btnLocalChannel');
  expect([game.toast(), game.node('selectsharechannelpanel')]).toEqual([expect.stringContaining(getTips('sharesuccess')), null]);
  // A second tap on the open kind folds its drawers away, while the list beside them keeps showing
  // the achievement.
  await game.tap('type_great_1');
  expect([game.node('type_small_102'), game.node('sharebtn')]).toEqual([null, expect.anything()]);
});

test('nobody sees a secret achievement before it has happened', async () => {
  const game = await play({ level: 30 });
  await enter(game, true);
  // Reads the data of the list and not its cells, so achievements outside the visible part are
  // counted too.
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
  // A finished achievement that waits for its award stands at the top, hence index 0.
  expect(names()[0]).toBe(9003);
});

test('young players find the tasks locked', async () => {
  const game = await play({ level: 3 });
  await enter(game);
  await game.tap(`type_head_${Piece.weekly}`);
  expect(game.toast()).toContain('7');
});

test('the first visit leads from a task to the first salary and back', async () => {
  const game = await play({ level: 12 });
  complete(game, TASK_TYPE_DAILY, 1, 2);
  shell.OldSceneData = [];
  await game.go('MainScene');
  const money = game.item(ITEMID_MONEY);
  await game.go('CareerScene', { type: GuideSceneType.CareerFirstGuide, data: { indeguideid: 9 } });
  // Collects what the guide says at each of the six steps. A step without a tip adds 'nothing', so
  // a gap can't pass unnoticed.
  const words = new Set<string>();
  for (let tap = 0; tap < 6; tap++) {
    await game.run(5);
    words.add(game.node('tiplab')?.text ?? 'nothing');
    if (game.node('tochArea')) await game.tap('tochArea');
  }
  await game.run(3);
  // Six different texts and no 'nothing' mean that each tap led to a new step; after the last one
  // the guide has gone back to the main scene.
  expect([words.size, words.has('nothing'), game.scene()]).toEqual([6, false, 'MainScene']);
  // The guide has really taken the salary of the first class, 3500, as in the test of the
  // salaries.
  expect(game.item(ITEMID_MONEY) - money).toBe(3500);
});

test('what has been achieved is told from the upper edge', async () => {
  const game = await play({ level: 30 });
  await enter(game);
  // There is no achievement of this number, so nothing may come down.
  createHonorCompleteActive([99_999]);
  await game.run(1.5);
  expect(isHonorShown()).toBe(false);
  // Two at once are told one after the other: the first is there after 1.5 seconds, the second
  // after 7, and after 12 both are gone.
  createHonorCompleteActive([18, 26]);
  await game.run(1.5);
  expect(game.node('titlelab')!.text).toBe('满营没闲人');
  await game.run(5.5);
  expect(game.node('titlelab')!.text).toBe('七国有人等');
  await game.run(5);
  expect(game.node('titlelab')).toBeNull();
});

test('an achievement is told once nothing else speaks to the player, and makes way for what he opens', async () => {
  const game = await enterCity({ level: 30 });
  await game.open('mail/mailpanel');
  postEvent(userEvent.honorComplete, [18]);
  // Much longer than the 1.5 seconds in which a tip is otherwise there, so it is the open panel
  // that holds it back.
  await game.run(5);
  expect(game.node('achievetip')).toBeNull();
  await game.tap('btnclose');
  await game.run(3);
  expect(game.node('titlelab')!.text).toBe('满营没闲人');
  // The tip would stay for some seconds yet; opening a panel has to remove it at once.
  await game.open('mail/mailpanel');
  await game.run(0.5);
  expect(game.node('achievetip')).toBeNull();
});

test('whoever closes the page before he has heard of an achievement hears of it when he is back', async () => {
  const game = await enterCity({ level: 30 });
  await game.open('mail/mailpanel');
  postEvent(userEvent.honorComplete, [18]);
  await game.run(1);
  // The achievement is still untold when the player leaves, so it has to outlast the new start and
  // be shown in whatever scene he enters next.
  await returnToGame();
  new selectzonescene().getLocalDatas();
  await game.run(1);
  await game.go('BagScene');
  await game.run(2);
  expect(game.node('achievetip')?.text).toContain('满营没闲人');
});

test('the list of careers knows places and classes; that of a contest hides the classes', async () => {
  const { begin } = season(Date.parse('2026-06-10') / 1000, 7);
  // The clock counts in seconds and Date in milliseconds, hence the factor of 1000 both ways. One
  // day after the beginning lies inside the season.
  const date = new Date((begin + DAY) * 1000).toISOString();
  const game = await enterCity({ level: 30, date, items: { [ITEMID_CAREER_VALUE]: 90_000 } });
  const centre = (await game.open('mainactivity/mainactivitypanel', 3)) as mainactivitypanel;
  centre.jumpSubMode(TIME_LIMIT_ACTIVITY_TYPE.CAREER_DRAGON_TIGER_LIST);
  await game.run(1);
  await game.tap('btnRankingList');
  await game.run(1);
  // Alone at the top with all 90000 merits, the player still has no class, because merits alone
  // don't promote anybody.
  expect(['myrank', 'myclassname', 'careerpoint'].map((name) => game.node(name)?.text)).toEqual([
    '1',
    getTips('nohistory'),
    '90000',
  ]);
  const city = getCurrentSceneScript();
  const panel = panelOf<careerdragontigerlistpanel>(city, 'charge/careerdragontigerlistpanel')!;
  panel.hide();
  await game.run(0.5);
  // The same panel is shown again with a made-up ranking, this time as that of a contest, and must
  // hide class nodes that it showed before.
  panel.show(city, create(TGetScoreRankParamOutSchema, { vplayers: [{ snick: '阿月' }] }), true);
  await game.run(0.5);
  expect([game.node('lblNick')?.text, game.node('myclassname'), game.node('lblClass')]).toEqual(['阿月', null, null]);
});
