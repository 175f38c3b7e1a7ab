/*
 * Plays the campaign map in a running game, from the tap on a level through its story and battle
 * back to the map and what is told there. The tests start with play, move time on with game.run,
 * tap nodes by name and then read scene, texts and stored data. winNext builds on watch to carry a
 * level as far as the tap that closes its result, and win goes on to tap away the news that
 * follows. What a tap brings needs time to appear, so the waits between taps and looks matter.
 */
import { expect, test, vi } from 'vitest';
import { play } from '../../../tests/game';
import { configDb, getMaxExp } from '../../data/configdata';
import { getBeautyDb, getPveCurrentLevelData, getTaskInfoByType, isRoadOver } from '../../data/datamanager';
import { saveLocalUserData } from '../../data/localrecords';
import { postEvent } from '../../data/notification';
import { getUserDb, setUserDb } from '../../data/userdata';
import { userEvent } from '../../data/userevent';
import { stage } from '../../engine';
import { ask } from '../../net/ask';
import * as proto from '../../proto';
import { backScene, getCurrentSceneScript, showScene } from '../../shell/navigation';
import { chapterplotitem } from '../idle/chapterplotitem';
import { reqFight } from '../level/fightlaunch';
import { oweRise } from '../tidings';
import { levelmark } from './levelmark';
import type { pvemainscene } from './pvemainscene';
import { nextSheet } from './sheets';

/** Taps away whatever is told, and fights until the result stands or the story is over. */
async function watch(game: Awaited<ReturnType<typeof play>>): Promise<string> {
  // A conversation that stands for several rounds is added again in each of them, so callers can
  // look for a part of the text or for none at all, but not for the exact wording.
  let told = '';
  // A replayed story ends by leaving FightScene without a result, so both ends are watched for.
  // After 200 rounds the loop gives up without an error, and it is left to the caller's
  // expectations to notice.
  for (let i = 0; i < 200 && !game.node('pveresult') && stage.sceneName === 'FightScene'; i++) {
    await game.run(1);
    told += game.node('conversation')?.text ?? '';
    // The words are read before this tap, so even a story that is skipped at once leaves its first
    // lines in the returned text.
    if (game.node('skipbtn')) game.tap('skipbtn');
    else if (game.node('conversation')) game.tap('conversation');
  }
  return told;
}

/** Whether the light moves from lamp to lamp in the next seconds. */
async function seesLight(game: Awaited<ReturnType<typeof play>>): Promise<boolean> {
  let seen = false;
  // Thirty looks a tenth apart make three seconds, close enough together to catch a light that
  // soon goes out. The loop doesn't stop at the first sight, so the full time has passed when the
  // caller reads the map.
  for (let i = 0; i < 30; i++) {
    await game.run(0.1);
    seen ||= Boolean(game.node('pve_light_1'));
  }
  return seen;
}

test('from the city to a level, through its story and battle, and on to the next; the story is told once', async () => {
  const game = await play({ level: 25, chapter: 2, stage: 2 });
  await game.go('MainScene');
  await game.go('PveMainScene');
  await game.run(2);
  expect(game.node('curlevel')!.text).toContain('2-2');
  // An old story that was left before its end doesn't take the next fight along.
  setUserDb('reviewStoryMode', true);
  game.tap('commTip');
  await game.run(3);
  expect(stage.sceneName).toBe('FightScene');
  expect(await watch(game)).toContain('石桥');
  await game.run(4);
  const entry = structuredClone({
    fromscene: 'PveMainScene',
    type: 0,
    result: 2,
    data: { mapid: 2, levelid: 2, plottype: 1, plotpreid: 3202 },
  });
  // The battle's record is taken while the result still stands and put back before the second
  // entry, so that entry doesn't depend on what closing the first one leaves in the user data.
  const report = getUserDb('pkReport');
  game.tap('clickarea');
  await game.run(4);
  expect(stage.sceneName).toBe('PveMainScene');
  expect(getPveCurrentLevelData()).toEqual({ chapter: 2, level: 3 });
  expect(game.node('curlevel')!.text).toContain('2-3');

  setUserDb('pkReport', report);
  // The same 2-2 is entered again although the player already stands at 2-3, so its story has been
  // told by now.
  showScene('FightScene', entry);
  await game.run(2);
  expect(await watch(game)).toBe('');
});

test('before any level one looks at the foes and chooses the order against them; the city still fights at once', async () => {
  const game = await play({ level: 30, chapter: 4, stage: 6, items: { 20001: 1, 20002: 1, 20003: 1 } });
  await game.go('PveMainScene');
  await game.run(2);
  await game.tap('lookbtn');
  await game.tap('pvelevelinfonewpanel/linebtn');
  await game.run(1);
  // The foes' line shows only inside the panel that linebtn opens, which is why both panels have
  // to be closed again before the map can be tapped.
  expect(game.node('foeline')).not.toBeNull();
  await game.tap('pvelinepanel/okbtn');
  await game.run(1);
  await game.tap('pvelevelinfonewpanel/btnclose');
  await game.run(1);
  // No confirmbtn is tapped after this: the marker alone has to lead into the fight.
  game.tap('commTip');
  await game.run(8);
  expect(stage.sceneName).toBe('FightScene');
});

// The rows stand on both sides of two borders: stage 2 against stage 3 for a beginner, and 12-10,
// the last level, against 12-11, which is where a player stands once that one is won.
test.each([
  ['alone', { level: 2, stage: 2 }, false],
  ['with somebody', { level: 2, stage: 3 }, true],
  ['to the last level', { level: 115, chapter: 12, stage: 10 }, true],
  ['home after it', { level: 115, chapter: 12, stage: 11 }, false],
])('an order can be chosen by whoever goes %s: %s', async (_, settings, hasOrder) => {
  const game = await play(settings);
  await game.go('PveMainScene');
  await game.run(2);
  expect(game.node('lookbtn') !== null).toBe(hasOrder);
});

test('a won level moves the light on to the next; an old story seen again moves nothing', async () => {
  const game = await play({ level: 40, chapter: 3, stage: 4 });
  // Looked up anew at each call, because the fight in between replaces the scene, and a mark kept
  // from before would belong to the old one.
  const mark = () => stage.scene!.getComponentsInChildren(levelmark).find(({ node }) => node.active)!;
  // The rest after the last fight is over.
  saveLocalUserData('lastpvewintime', 0);
  await game.go('PveMainScene');
  await game.run(2);
  game.tap('commTip');
  await game.run(4);
  expect(stage.sceneName).toBe('FightScene');
  await watch(game);
  await game.run(4);
  game.tap('clickarea');
  expect(await seesLight(game)).toBe(true);
  // Winning 3-4 leads to 3-5, which has a boss, so the active mark is now bossTip and no longer
  // the commTip that was tapped.
  expect([mark().node.name, mark().face.scale]).toEqual(['bossTip', 1]);

  const { node } = await game.open('pve/pvechapterpanel');
  const story = node.getComponentsInChildren(chapterplotitem).find(({ lblLevel }) => lblLevel.text === '3-1');
  // He has heard it before its battle.
  saveLocalUserData('plotreadrecord', [301]);
  story!.onClickEvent();
  await game.run(3);
  // No clickarea is tapped after this story: the replay has no result to close and comes back to
  // the map by itself.
  expect(await watch(game)).toContain('代城主');
  await game.run(4);
  expect(stage.sceneName).toBe('PveMainScene');
  // The boss still waits.
  expect([mark().node.name, mark().face.scale]).toEqual(['bossTip', 1]);
});

test.each(['commTip', 'btnRemainEvent'])(
  'whoever taps %s while the way into a new land opens still hears what has come with it',
  async (button) => {
    const game = await play({ level: 11, chapter: 2, stage: 10, events: [proto.TRAVEL_GRID_RAND_AWARD] });
    game.empower();
    // Experience is set on the gateway's player, high enough that this one victory lifts him from
    // level 11 to the 12 expected at the end.
    game.gateway.everyone(1)[0].profile.iexp = 13_000;
    saveLocalUserData('lastpvewintime', 0);
    await game.go('PveMainScene');
    await game.run(2);
    game.tap('bossTip');
    await game.run(4);
    await game.tap('pvelevelinfonewpanel/confirmbtn');
    await game.run(4);
    await watch(game);
    await game.run(4);
    game.tap('clickarea');
    for (let i = 0; i < 40 && !game.node('pveleveluppanel'); i++) {
      await game.run(0.5);
      // The order of the names matters: petals and cancelbtn are tapped away first, and the button
      // gets its tap in any round in which neither of them is there.
      const seen = ['petals', 'cancelbtn', button].find((name) => game.node(name));
      if (seen) game.tap(seen);
    }
    expect(game.node('pveleveluppanel')!.text).toContain('12');
  },
);

/** Wins the next level, and closes its result. */
async function winNext(game: Awaited<ReturnType<typeof play>>): Promise<void> {
  saveLocalUserData('lastpvewintime', 0);
  game.empower();
  await game.go('PveMainScene');
  await game.run(2);
  // A boss is marked by bossTip and asks for a confirmation before the fight, while commTip leads
  // straight into it; hence the check for confirmbtn below.
  game.tap(game.node('bossTip') ? 'bossTip' : 'commTip');
  await game.run(4);
  if (game.node('confirmbtn')) await game.tap('confirmbtn');
  await game.run(4);
  await watch(game);
  await game.run(4);
  // It returns right after this tap without letting time run, so the caller sees the news from its
  // very beginning and decides what to tap.
  game.tap('clickarea');
}
/** Wins it, and sees the news on the map. */
async function win(game: Awaited<ReturnType<typeof play>>): Promise<void> {
  await winNext(game);
  // All 15 seconds pass even when nothing is told, so late news is caught as well. Only petals and
  // the level panel are tapped away; whatever else opens stays for the caller.
  for (let i = 0; i < 30; i++) {
    await game.run(0.5);
    const news = ['petals', 'pveleveluppanel'].find((name) => game.node(name));
    if (news) game.tap(news);
  }
}

test('a new land lies open once the new level is told; what the beauties can play waits for the next visit to the city', async () => {
  const game = await play({ level: 11, chapter: 2, stage: 10, items: { 30005: 1 } });
  const [player] = game.gateway.everyone(1);
  player.profile.iexp = 13_000;
  // The value is set in the client's data and in the gateway's player alike, so that the two don't
  // contradict each other.
  getBeautyDb(30005)!.shfavorlvl = player.login.mbeauty[30005].shfavorlvl = 1;
  await win(game);
  expect([stage.sceneName, game.node('pveleveluppanel')]).toEqual(['PveMainScene', null]);
  expect(game.node('curlevel')!.text).toContain('3-1');
  await game.tap('closebtn');
  await game.run(3);
  expect([stage.sceneName, game.node('newguide')?.text]).toEqual(['MainScene', expect.stringContaining('新节目')]);
});

test('a level that the last victory of all has brought is celebrated, too', async () => {
  const game = await play({ level: 60, chapter: 12, stage: 10 });
  // One point short of the limit, any experience from the victory is enough to turn 60 into 61.
  game.gateway.everyone(1)[0].profile.iexp = getMaxExp(60) - 1;
  await winNext(game);
  // This loop stops at the level panel and leaves it open to be read; win would have tapped it
  // away, so winNext is used.
  for (let i = 0; i < 30 && !game.node('pveleveluppanel'); i++) {
    await game.run(0.5);
    if (game.node('petals')) game.tap('petals');
  }
  await game.run(1);
  expect([isRoadOver(), game.node('curlvLab')?.text]).toEqual([true, '61']);
});

test('whoever has taken his awards for levels hears that a new land pays more', async () => {
  const game = await play({ level: 40, chapter: 3, stage: 10 });
  await win(game);
  const told: boolean[] = [];
  while (game.node('btnGet')) {
    // Noted while an award still waits: the panel about the higher pay must not be there yet.
    told.push(game.node('pveprofitpanel') !== null);
    await game.tap('btnGet');
    await game.run(1);
    await game.tap('curlevel');
    await game.run(2);
  }
  expect(told.length).toBeGreaterThan(1);
  // The set folds the notes of all rounds into one value, so [false, false] becomes {false}, and a
  // single true would add a second member. Only after the last award may the panel stand.
  expect([new Set(told), game.node('pveprofitpanel')?.text]).toEqual([new Set([false]), expect.stringContaining('/m')]);
});

test('that a new land pays more is no news once its first level is won', async () => {
  const game = await play({ level: 40, chapter: 3, stage: 10 });
  // An award for levels waits, and takes the next tap.
  await win(game);
  game.empower();
  // The level is won by a direct request, without scene or result, so the map gets no chance to
  // show the sheet before it grows old.
  ask(proto.ParamWrapper_SORP.CMD_PK_PVE_LVL, { imaptype: proto.PVE_NORMAL, imapid: 4, ilvl: 1 });
  await game.run(1);
  expect(getPveCurrentLevelData()).toEqual({ chapter: 4, level: 2 });
  for (const task of Object.values(getTaskInfoByType(proto.TASK_TYPE_PVE_PK)!.mtasklist)) task.istatus = proto.TASK_STATUS_OVER;
  // A sheet kept for land 4 counts as old once isPast holds for 4-1. nextSheet passes over such a
  // sheet without removing it, so the kept list itself may still contain it.
  expect(nextSheet()?.path).not.toBe('pve/pveprofitpanel');
});

test('whoever has hurried on to his generals hears of his new level when he is back', async () => {
  const game = await play({ level: 11, chapter: 3 });
  await game.go('PveMainScene');
  // The level before the rise is noted first, so that 11 can later be told apart from the new 12.
  oweRise(11);
  const [player] = game.gateway.everyone(1);
  // A whole level's worth of experience is given, so the rise doesn't depend on how much he had
  // before.
  game.gateway.ledger.run(() => player!.award(proto.ITEMID_USER_EXP, getMaxExp(11)));
  ask(proto.ParamWrapper_SORP.CMD_HEARTBEAT, {});
  await game.go('PetMainScene');
  backScene();
  await game.run(5);
  expect(game.node('pveleveluppanel')?.text).toContain('12');
});

test('a boss whose level is listed without a rate is always watched falling', async () => {
  const game = await play({ level: 99, chapter: 3, stage: 5 });
  // The entry 3005 is 3-5, as 1000 × 3 + 5, and nothing follows the level where a rate could
  // stand.
  Object.assign(configDb.mzonecommcfMap!, {
    [proto.COMMCONF_PVE_QUICK_SKIP_RAND]: '3005',
    [proto.COMMCONF_PVE_QUICK_SKIP_COMM_RAND]: '10000',
  });
  await game.go('PveMainScene');
  reqFight(getCurrentSceneScript() as pvemainscene);
  await game.run(3);
  expect(stage.sceneName).toBe('FightScene');
});

test('a boss who falls at once is told of on the map, which goes on as after any victory', async () => {
  const game = await play({ level: 99, chapter: 3, stage: 5 });
  saveLocalUserData('lastpvewintime', 0);
  await game.go('PveMainScene');
  await game.run(2);
  // From here to mockRestore each draw gives 0.01, low enough for the boss to fall at once. It
  // begins after the map has opened and ends before the first expectation, so a failure there
  // can't leave the fixed luck to later tests.
  const luck = vi.spyOn(Math, 'random').mockReturnValue(0.01);
  game.tap('bossTip');
  await game.run(3);
  game.tap('confirmbtn');
  await game.run(3);
  luck.mockRestore();
  expect([stage.sceneName, game.node('pvelevelinfonewpanel')]).toEqual(['PveMainScene', null]);
  // Nobody has read it before.
  await game.run(1);
  game.tap('clickarea');
  expect(await seesLight(game)).toBe(true);
  expect(game.node('curlevel')!.text).toContain('3-6');
});

test.each([
  { chapter: 2, stage: 5, panel: 'pvequickkillpanel', lesson: '冉捷' },
  { chapter: 5, stage: 9, panel: 'slayergodpanel', lesson: '' },
])('what $chapter-$stage has opened can be visited at once; a lesson waits until it is closed', async (opening) => {
  // The level is renamed because stage is already the engine's stage in these tests.
  const { chapter, stage: level, panel, lesson } = opening;
  const game = await play({ level: 45, chapter, stage: level });
  await winNext(game);
  for (let i = 0; i < 30 && !game.node('unlockentericon'); i++) await game.run(0.5);
  await game.run(3);
  await game.tap('unlockentericon/btnbg');
  await game.run(2);
  // While the opened panel stands there must be no lesson over it; the lesson is looked for only
  // after btnclose.
  expect([game.node(panel) !== null, game.node('newguide')]).toEqual([true, null]);
  await game.tap(`${panel}/btnclose`);
  await game.run(2);
  expect(game.node('newguide')?.text ?? '').toContain(lesson);
});

test('a milestone is taken by its word as well as by its awards', async () => {
  const game = await play({ level: 30, chapter: 4, stage: 3 });
  await game.go('PveMainScene');
  await game.run(2);
  // The title names the milestone that is next, so a changed title shows that the tap on the word
  // alone has taken the award.
  const first = game.node('levelpassawardfloatbox/lblTitle')!.text;
  await game.tap('lblGet');
  expect(game.node('levelpassawardfloatbox/lblTitle')!.text).not.toBe(first);
});

test('whoever has won the last level is promised nothing more for it, and the road ends there', async () => {
  const game = await play({ level: 99, chapter: 12, stage: 10 });
  game.empower();
  const panel = await game.open('pve/pvelevelinfonewpanel');
  expect(game.node('btnwinaward')).not.toBeNull();
  panel.hide();
  // The last level is won by request while the panel is hidden, so opening it again has to reflect
  // the new state.
  ask(proto.ParamWrapper_SORP.CMD_PK_PVE_LVL, { imaptype: proto.PVE_NORMAL, imapid: 12, ilvl: 10 });
  await game.run(1);
  await game.open('pve/pvelevelinfonewpanel');
  expect(game.node('btnwinaward')).toBeNull();
  await game.go('PveMainScene');
  await game.run(2);
  expect(game.node('chapterinfoitem')!.text).not.toContain('通关可得');
  // A node that is gone gives undefined here, so the two last entries say that neither a boss nor
  // a title is left on the map.
  expect(['curlevel', 'bossTip', 'titlepos'].map((name) => game.node(name)?.text)).toEqual(['已通关12-10', undefined, undefined]);
  // Going on to the next level is asked for by event, since no mark is left to tap; the answer is
  // a toast instead of a panel or a fight.
  postEvent(userEvent.startnextlevel);
  for (let i = 0; i < 20 && !game.toast(); i++) await game.run(0.5);
  expect([game.scene(), game.node('pvelevelinfonewpanel'), game.toast()]).toEqual([
    'PveMainScene',
    null,
    expect.stringContaining('走完了'),
  ]);
  // Whoever is sent to win fights finds some all the same.
  await game.go('CareerScene', { fromscene: 'MainScene', data: { focuscareer: false } });
  await game.tap('btnGo', 0);
  // The way to fights opens the challenge panel right there and doesn't lead to the finished road.
  expect([game.scene(), game.node('pvechallengepanel') !== null]).toEqual(['CareerScene', true]);
});
