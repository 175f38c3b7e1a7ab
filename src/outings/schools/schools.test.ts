/*
 * Plays the school screens in a running game, from the map of the gates through gifts, stories,
 * books and lessons to the guides that lead a newcomer. A test starts a game of its own, taps
 * nodes by name, lets time pass with run, and then reads both the screen and the player's data.
 * The steps inside a test build on each other: the gift pays for the book and the lesson that
 * follow, so their order matters. Some tests also reach into the gateway to prepare what taps
 * alone would not bring about.
 */
import { expect, it, test } from 'vitest';
import { tasksOf } from '../../../gateway/player/tasks';
import { play } from '../../../tests/game';
import { keepSheet } from '../../campaign/map/sheets';
import { getProfileDb, getSchoolData, getSchoolEvent } from '../../data/datamanager';
import { GuideSceneType } from '../../data/guidekeys';
import { stage } from '../../engine';
import { pethead } from '../../generals/pethead';
import { ask } from '../../net/ask';
import {
  ParamWrapper_SORP as cmd,
  create,
  ITEMID_PRESTIGE,
  ITEMID_SHELL_MONEY,
  ITEMID_WENMO_VALUE,
  TASK_STATUS_OVER,
  TASK_TYPE_PVE_PK,
  TRankPkDbSchema,
} from '../../proto';
import { getCurrentSceneScript } from '../../shell/navigation';
import { panelOf } from '../../shell/openpanel';
import { shell } from '../../shell/shell';
import { esotericastudyitem } from './esotericastudyitem';
import { schooldispatchscene } from './schooldispatchscene';

const items = { [ITEMID_PRESTIGE]: 100, [ITEMID_SHELL_MONEY]: 1000, 20003: 1, 20006: 1 };

/** At home in a school, with gifts. */
async function visit(school = 1) {
  const game = await play({ level: 40, chapter: 5, stage: 3, items });
  await game.go('SchoolDispatchScene', { result: school, fromscene: 'SchoolScene' });
  await game.run(1);
  return game;
}

test('the map leads into open schools, and tells of the next one only when it opens', async () => {
  const game = await play({ level: 40, chapter: 5, stage: 3, items });
  await game.go('SchoolScene');
  // The gates answer only when the clouds have parted, 0.1 + 0.6 seconds after the start.
  await game.run(1);
  await game.tap('school5');
  expect(game.toast()).toContain('通过第5章第8关');
  await game.run(3);
  await game.tap('school6');
  // Four schools are open here, so the fifth says what it waits for, while the sixth is silent and
  // leads nowhere.
  expect([game.toast(), stage.sceneName]).toEqual(['', 'SchoolScene']);
  await game.tap('school2');
  await game.run(3);
  expect([stage.sceneName, shell.SceneData.result, game.node('schoolnameitem')!.text]).toEqual([
    'SchoolDispatchScene',
    2,
    expect.stringContaining('沉'),
  ]);
  await game.tap('closebtn');
  await game.run(3);
  expect(stage.sceneName).toBe('SchoolScene');
});

test('gifts, a story, a book, and a general who studies', async () => {
  const game = await visit();
  await game.tap('givebtn');
  await game.tap('maxbtn');
  await game.tap('sendbtn');
  await game.run(1);
  // The largest gift stops at the next level: five pieces at 20 points each make 100, so 95 of the
  // 100 pieces are left.
  expect(getSchoolData(1)).toMatchObject({ iprestige: 100, isp: 100 });
  // A first gift has consequences.
  expect([game.item(ITEMID_PRESTIGE), getSchoolEvent()?.length]).toEqual([95, 1]);
  await game.tap('selectbtn1');
  await game.run(1);
  expect([game.node('schooleventpanel'), getSchoolEvent()?.length]).toEqual([null, 0]);
  // What the story has paid is on the sheet of gifts below it.
  expect(game.node('schoolsenditempanel/wenmolab')?.text).toBe(String(getSchoolData(1)!.isp));
  await game.tap('btnclose');
  await game.run(1);

  // Kept before the lesson, because the points spent on it are measured against this balance
  // further down.
  const { isp } = getSchoolData(1)!;
  await game.tap('esotericabtn');
  await game.run(1);
  const [first, second] = stage.scene!.getComponentsInChildren(esotericastudyitem);
  await game.tap('esotericastudy/namelab', 0);
  await game.tap('commoniteminfopanel/btnclose');
  // The button gets a name of its own, so that the tap below finds the one in the first row and no
  // other.
  first!.studybtn.node.name = 'first';
  await game.tap('first');
  await game.run(0.5);
  expect(game.node('trial02')!.text).toContain('对坐');
  expect([first!.studybtn.interactable, second!.studybtn.interactable, second!.tipframe.node.active]).toEqual([
    false,
    false,
    true,
  ]);
  await game.tap('btnclose');
  await game.run(1);

  await game.tap('dispatchbtn');
  await game.run(1);
  // A second tap changes nothing, nor does one on his large head.
  const [, student] = stage.scene!.find('listpet')!.getComponentsInChildren(pethead);
  for (const place of [1, 1]) await game.tap('listpet/pethead', place);
  await game.tap('headpos');
  await game.tap('actionbtn');
  await game.run(1);
  await game.tap('plusbtn');
  await game.tap('dispatchbtn');
  await game.run(1);
  const standing = getSchoolData(1)!;
  // The school stores the general's instance id, and the lesson has taken 20 points from its
  // balance.
  expect([standing.icurgeneral, standing.isp]).toEqual([student.getPetInsId(), isp - 20]);
  // The clock may have ticked since the lesson began, so both 00:10:00 and 00:09:59 will do.
  expect(game.node('countdownlab')!.text).toMatch(/^00:(10|09):\d\d$/);
  // The lesson lasts ten minutes, 600 seconds, so 620 carry the clock safely past its end.
  game.later(620);
  await game.run(1);
  expect([game.node('lblFinish')!.text, game.node('giveupbtn')]).toEqual(['完成', null]);
  await game.tap('completebtn');
  await game.run(1);
  expect(getSchoolData(1)!.icurgeneral).toBe(0);
  expect(game.node('petnode')).toBe(null);
});

it('asks before jade is spent, and before a study is given up', async () => {
  const game = await visit();
  const player = game.gateway.everyone(1)[0];
  player.award(ITEMID_WENMO_VALUE, 500);
  const [general] = Object.keys(player.login.mallgeneral).map(Number);
  // Sends the general without the panels. The game has to run on while the promise waits, since it
  // is resolved only by the answer.
  const send = (points: number) =>
    new Promise<void>((done) => {
      ask(cmd.CMD_SEND_GENERAL_SECT, { isect: 1, igeneralinsid: general, iaddsp: points }, () => done());
      void game.run(0.5);
    });
  await send(12);
  // No panel has sent this request, so the screen is told by hand to read the school's data again.
  stage.scene!.getComponent(schooldispatchscene)!.loadInfo();
  await game.run(1);
  // An hour to go, for half a piece of jade a minute.
  expect(game.node('lblSpeedUpCoinNum')!.text).toBe('30');
  await game.tap('completebtn');
  await game.run(1);
  expect(game.node('yesnocommonpanel')!.text).toContain('x30');
  // Refusing leaves the lesson running, which is why it can still be given up in the next step.
  await game.tap('cancelbtn');
  await game.run(1);
  await game.tap('giveupbtn');
  await game.run(1);
  expect(game.node('yesnocommonpanel')!.text).toContain('x120');
  await game.tap('okbtn');
  expect(game.toast()).toContain('120');
  await game.run(1);
  // Once the study is given up, the school holds all 500 awarded points again and is free for
  // another general.
  expect(getSchoolData(1)).toMatchObject({ isp: 500, icurgeneral: 0 });
  expect(game.node('dispatchbtn')).not.toBe(null);
});

// The same eleven steps must work for each purse and any waiting news. Five pieces are just enough
// for the first level, 5 x 20 = 100, and leave nothing to pay for a story with.
test.each([
  ['with a full purse', items, []],
  ['who can pay for no story', { [ITEMID_PRESTIGE]: 5 }, []],
  ['for whom other news wait', items, [101, 201]],
])('the first visit of somebody %s leads from the map to a gift, a story, a book and a student', async (_, purse, news) => {
  const game = await play({ level: 40, chapter: 5, stage: 3, items: purse });
  // The news goes into the gateway's profile and into the game's own list, so that both sides
  // agree before the scene opens.
  for (const events of [game.gateway.everyone(1)[0].profile.vsectevent, getSchoolEvent()!]) events.push(...news);
  await game.go('SchoolScene', { type: GuideSceneType.SchoolFirstGuide, data: { indeguideid: 11 } });
  /** Touches what the finger points at. */
  const follow = async () => {
    await game.run(1);
    await game.tap('tochArea');
    await game.run(1.5);
  };
  await game.run(1);
  await follow();
  await game.run(3);
  expect(stage.sceneName).toBe('SchoolDispatchScene');
  const seen: (string | null)[] = [];
  for (let step = 1; step <= 11; step++) {
    await follow();
    // Panels can lie on top of each other, and find takes the first name that is open. The sheet
    // of gifts stays open below the story, so it must come last here, or it would hide the story
    // from the record.
    const open = ['dispatchcommitpanel', 'schooldispatchpanel', 'schooleventpanel', 'esotericastudypanel', 'schoolsenditempanel'];
    seen.push(open.find((name) => game.node(name)) ?? null);
  }
  const gift = 'schoolsenditempanel';
  // The gift is chosen and sent, the story is answered, and the gifts close; then come the book
  // and the lesson. A null marks a step after which none of these panels is open.
  expect(seen).toEqual([
    gift,
    gift,
    'schooleventpanel',
    gift,
    null,
    ...Array(2).fill('esotericastudypanel'),
    null,
    'schooldispatchpanel',
    'dispatchcommitpanel',
    null,
  ]);
  expect(getSchoolData(1)!.iprestige).toBeGreaterThanOrEqual(100);
  expect([getSchoolData(1)!.icurgeneral > 0, game.node('newguide')]).toEqual([true, null]);
});

test('a victory tells of one thing at a time, after its awards: news lead to the schools at the next visit', async () => {
  const game = await play({ level: 40, chapter: 5, items });
  getSchoolEvent()!.push(101);
  keepSheet('pve/pveprofitpanel', 5);
  keepSheet('schools/schooleventtipspanel');
  const visit = async () => {
    await game.go('PveMainScene', { type: 0 });
    await game.run(4);
    return ['pveprofitpanel', 'schooleventtipspanel'].filter((name) => game.node(name));
  };
  // Neither sheet appears while the tasks are still unfinished, and both remain kept for a later
  // visit.
  expect(await visit()).toEqual([]);
  const { gateway } = game;
  gateway.ledger.run(() => {
    for (const task of Object.values(tasksOf(gateway.everyone(1)[0], TASK_TYPE_PVE_PK)!.mtasklist))
      task.istatus = TASK_STATUS_OVER;
  });
  // The tasks were changed on the gateway only, so the game has to fetch the list before it knows
  // that they are over.
  await ask(cmd.CMD_GET_TASK_LIST, { itasktype: TASK_TYPE_PVE_PK });
  await game.run(1);
  expect(await visit()).toEqual(['pveprofitpanel']);
  // Closing the first sheet doesn't call up the second, even after three seconds: that one waits
  // until the map is entered again.
  panelOf(getCurrentSceneScript(), 'pve/pveprofitpanel')!.hide();
  await game.run(3);
  expect(game.node('schooleventtipspanel')).toBeNull();
  expect(await visit()).toEqual(['schooleventtipspanel']);
  await game.tap('goawaybtn');
  await game.run(3);
  expect([stage.sceneName, game.node('eventnumlab')!.text]).toEqual(['SchoolScene', '1']);
});

// The guide to the debate needs a player who has not seen the platform and still has a try today;
// the second and third rows each break one of these conditions.
test.each([
  ['has never debated', [], 0, true],
  ['has been on the platform', ['SchoolBattleScene'], 0, false],
  ['has debated as often as today allows', [], 99, false],
])('whoever comes back from a school is led to the debate unless he %s', async (_, been, debates, led) => {
  const game = await play({ level: 40, chapter: 5, stage: 3, items });
  for (const scene of been) await game.go(scene);
  if (debates) getProfileDb()!.strankpkdb = create(TRankPkDbSchema, { iplaytimes: debates });
  // The origin must be this very name, since the scene offers the debate only to those who arrive
  // with it.
  await game.go('SchoolScene', { fromscene: 'SchoolScene' });
  await game.run(2);
  expect(game.node('newguide') !== null).toBe(led);
});
