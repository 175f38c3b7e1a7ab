/*
 * Plays whole battles in the game itself and checks what a player would see: scenes, life,
 * buttons, messages and the way back. enter leaves the city with a report in the user data, and
 * fight also waits four seconds for the first round. Time moves only as far as game.run carries
 * it, so loops step forward until something appears or a limit is reached. Several cases run
 * twice, once in FightScene and once in MutiFightScene, chosen by the stored 'mutifight' value.
 */
import { afterEach, expect, onTestFinished, test } from 'vitest';
import { battle } from '../../../gateway/battle/battle';
import { teamOfNeighbour } from '../../../gateway/battle/fighter';
import { neighbours } from '../../../gateway/world/people';
import { play } from '../../../tests/game';
import { FightType } from '../../data/constants';
import { getFightSpeed, setFightSpeed, setGuideValue } from '../../data/datamanager';
import { WAKE_GUIDE_KEY } from '../../data/guidekeys';
import { saveLocalUserData } from '../../data/localrecords';
import { setUserDb } from '../../data/userdata';
import { DESIGN, input, services, stage } from '../../engine';
import { AO_GENERAL, clone, create, PK_RET_FAIL, PK_RET_WIN, type TPKReport, TPKReportSchema } from '../../proto';
import { makeCommAward } from '../../shell/factories';
import { showScene } from '../../shell/navigation';
import { shell } from '../../shell/shell';
import { cameractrl } from '../widgets/cameractrl';
import { hero } from '../widgets/hero';
import type { battlestage } from './battlestage';
import { fightmanager } from './fightmanager';
import { fightround } from './fightround';
import type { fightscene } from './fightscene';
import { fightskipnode } from './fightskipnode';
import { State } from './state';

/**
 * Both teams come from fixed places among the neighbours and are shared by the tests, so a test
 * that needs another career spreads them into a new object.
 */
const [ours, theirs] = [teamOfNeighbour(neighbours(1)[2]), teamOfNeighbour(neighbours(1)[9])];

/** Leaves the city for a battle. */
async function enter(report: TPKReport | undefined, fighttype: number = FightType.PvpFriend) {
  const game = await play({ level: 40, chapter: 5 });
  await game.go('MainScene');
  // An undefined report stands for one that never arrived; the damaged reports at the end make use
  // of this.
  setUserDb('pkReport', report);
  showScene('FightScene', { fromscene: 'MainScene', usefromscene: true, type: 3, data: { fighttype } });
  return game;
}
/** The same, until the first round is on. */
async function fight(report: TPKReport, fighttype?: number) {
  const game = await enter(report, fighttype);
  await game.run(4);
  return game;
}
/**
 * Null while no scene is on or while the scene has no battlestage, as in the city.
 */
const scene = () => stage.scene?.getComponent<battlestage>('battlestage') ?? null;

// The choice of scene lies in storage and would otherwise carry over into the next test.
afterEach(() => services.storage.remove('mutifight'));

test.each([false, true])('a battle is watched to its end, and every life adds up (all at once: %s)', async (lanes) => {
  services.storage.set('mutifight', String(lanes));
  const report = clone(TPKReportSchema, battle(ours, theirs, 5));
  // Who is newer than the tables fights like everybody else.
  for (const [stranger] of [report.vinigenerals, report.vpasgenerals]) stranger.igeneralid = 29_999;
  // Gathers the attacks of all rounds before the battle is played. The check for more than ten of
  // them below makes sure that the adding up was put to a real trial.
  const left = report.vonerounddata.flatMap(({ vpksingle }) => vpksingle.flatMap(({ vattack }) => vattack));
  const game = await fight(report);
  expect([stage.sceneName, scene()!.getRound() > 0]).toEqual([lanes ? 'MutiFightScene' : 'FightScene', true]);
  // Goes on second by second, for 400 at most, and stops as soon as the result is there.
  for (let i = 0; i < 400 && !game.node('pveresult'); i++) await game.run(1);
  expect(game.node('pveresult')).not.toBeNull();
  expect(left.length).toBeGreaterThan(10);
  const standing = (isLeft: boolean) =>
    scene()!
      .getFightHeroList(isLeft)
      .filter((unit) => unit.getComponent(hero)!.getCurrentHp() > 0);
  const won = report.shpkret === PK_RET_WIN;
  // The winner must have somebody alive and the loser nobody. If the damage played differed from
  // the damage reported, a unit would be left standing on the wrong side, or none on the right
  // one.
  expect([standing(true).length > 0, standing(false).length > 0]).toEqual([won, !won]);
  // From here back to where the player came from.
  await game.run(3);
  game.tap('clickarea');
  await game.run(3);
  // The time scale must be back at 1, or the city would run at the speed of the fight.
  expect([stage.sceneName, stage.timeScale]).toEqual(['MainScene', 1]);
});

test('the first fight, for which everything is there before, begins when it can be seen', async () => {
  const game = await play({ level: 40, chapter: 5 });
  await game.go('MainScene');
  setUserDb('pkReport', battle(ours, theirs, 5));
  shell.FirstFightLoaded = true;
  // Replaced by the resolver of the promise as soon as the game asks whether the screen is ready.
  let rise = () => {};
  const ready = () => new Promise<void>((resolve) => (rise = resolve));
  // A screen that isn't ready until rise is called. Both ready and rehearse wait on it, so the
  // fight is held back whichever of them the game asks.
  stage.screen = { follow() {}, draw() {}, ready, rehearse: ready };
  showScene('FightScene', { fromscene: 'MainScene', type: 3, data: { fighttype: FightType.PvpFriend } });
  await game.run(10);
  // Ten seconds have gone by and the round is still 0: the battle waits for the picture and not
  // for the clock.
  expect([stage.sceneName, scene()!.getRound()]).toEqual(['FightScene', 0]);
  stage.screen = null;
  rise();
  await game.run(4);
  expect(scene()!.getRound()).toBeGreaterThan(0);
});

/** On the player's watch, with pictures that are painted ahead; a skill tells its name before it strikes. */
test.each([
  ['who comes for the first time hears', [], true],
  ['who tries again needn’t hear', [104], false],
])('%s the tale before the fight', async (_, read, told) => {
  const game = await play({ level: 1, chapter: 1, stage: 4 });
  // The entry 104 goes with chapter 1 and stage 4, just as 207 goes with chapter 2 and stage 7
  // further down.
  saveLocalUserData('plotreadrecord', read);
  await game.go('PveMainScene');
  await game.run(2);
  await game.tap('commTip');
  await game.run(4);
  expect([game.scene(), game.node('conversation') !== null]).toEqual(['FightScene', told]);
});

test.each([1, 2])('the first plain blow falls within two seconds at speed %i', async (speed) => {
  const report = battle(ours, theirs, 5);
  const [first] = report.vonerounddata[0].vpksingle[0].vattack;
  const [hit] = first.vpasobj;
  // Turns the first attack into a plain one: no skill, and a single target that loses 9 life. What
  // is measured is then the way to the blow, without the show that a skill brings.
  Object.assign(first, { shinitype: AO_GENERAL, shacttype: 0, iskillid: 0, isupgeneral: 0, vpasobj: [{ ...hit, imodhp: -9 }] });
  const game = await enter(report);
  setFightSpeed(speed);
  // Somebody on either side has less than full life. Before the scene is there the answer is
  // undefined, which counts as no.
  const wounded = () =>
    [true, false].some((side) =>
      scene()
        ?.getFightHeroList(side)
        .some((unit) => unit.getComponent(hero)!.getCurrentHp() < unit.getComponent(hero)!.getMaxHp()),
    );
  let seconds = 0;
  // Steps of 0.05 seconds of game time. If no blow falls, the loop ends at 5 and the test fails
  // instead of running on.
  for (; seconds < 5 && !wounded(); seconds += 0.05) await game.run(0.05);
  expect(seconds).toBeLessThan(2);
});

test('the speed that a player chooses stands on its button, also while the higher one is being offered', async () => {
  const game = await enter(battle(ours, theirs, 5));
  // He has never chosen one.
  saveLocalUserData('fightspeed', null);
  // Waits up to ten seconds for the game to raise the speed to 2 by itself, which is the offer
  // that the tap then turns down.
  for (let i = 0; i < 100 && getFightSpeed() < 2; i++) await game.run(0.1);
  await game.run(0.2);
  game.tap('speedbtn');
  await game.run(4);
  // Speed and label are checked together, since the label could still show the offered 2 after the
  // speed has gone back to 1.
  expect([getFightSpeed(), game.node('speedbtn')?.text]).toEqual([1, '1']);
});

test.each([false, true])('a tap raises or lowers the speeds wherever thumbs rest (all at once: %s)', async (lanes) => {
  services.storage.set('mutifight', String(lanes));
  // The stage is shared with the tests that follow, so its size is put back even if this one
  // fails.
  onTestFinished(() => stage.resize(DESIGN.width, DESIGN.height));
  const moved: boolean[] = [];
  // Width and height of the window, then the edge to touch: 1 and 0 mean the right edge at half
  // height, 0 and 1 the edge at the positive end of y.
  for (const [width, height, ...at] of [
    [844, 390, 1, 0],
    [820, 1180, 0, 1],
    // On the page's curtains.
    [800, 280, -1, 0],
  ]) {
    stage.resize(width, height);
    await fight(battle(ours, theirs, 5));
    const speeds = stage.scene!.getComponentInChildren(fightskipnode)!;
    const { popcount } = speeds;
    // Half the window in stage units, less one, is a point just inside the edge. At 844 pixels and
    // side 1, x is 844 / stage.pixels / 2 - 1; side 0 gives the middle.
    const [x, y] = at.map((side, i) => side * ([width, height][i] / stage.pixels / 2 - 1));
    // Sent as bare touches at a point, because the place matters here and not the node that lies
    // there.
    for (const kind of ['touchstart', 'touchend'] as const) input.touch(kind, 1, x, y);
    // A tap may raise the speeds or lower them, so any change of popcount will do.
    moved.push(speeds.popcount !== popcount);
  }
  expect(moved).toEqual([true, true, true]);
});

test('only who holds an official rank has its flag shown, and it is gone before the first blow', async () => {
  const game = await enter(battle({ ...ours, career: 5 }, { ...theirs, career: 0 }, 5));
  // Running is set by prepareOver, after the opening and the flags that belong to it have
  // finished. That is the last moment before the first turn.
  const hasBegun = () => stage.scene?.getComponent(fightround)?.roundStatus === State.Running;
  let shown = 0;
  for (let i = 0; i < 200 && !hasBegun(); i++) {
    await game.run(0.05);
    // Keeps the highest opacity seen, as the flag comes and goes between two looks at it.
    shown = Math.max(shown, (scene() as fightscene | null)?.left?.careerboard.flag.node.opacity ?? 0);
  }
  const { left, right } = scene() as fightscene;
  // The flag was fully visible at some time and is gone once the round runs.
  expect([hasBegun(), shown, left.careerboard.flag.node.opacity]).toEqual([true, 255, 0]);
  expect([left, right].map(({ careerboard }) => careerboard.node.active && careerboard.node.parent !== null)).toEqual([
    true,
    false,
  ]);
});

test('the camera comes close to a side for its great moment, and goes back', async () => {
  const game = await fight(battle(ours, theirs, 5));
  const battlefield = scene() as fightscene;
  // Stops the course of the battle, and the next lines stop the camera's own movement, so that
  // nothing but the zooms below changes the view.
  battlefield.getComponent(fightmanager)!.fightStop();
  const { root } = battlefield.getComponent(cameractrl)!;
  root.stopAllActions();
  // Rounds to tenths. Adding 0 turns a negative zero into a plain one, which toEqual would
  // otherwise tell apart.
  const view = () => [root.scale, root.x, root.y].map((value) => Math.round(value * 10) / 10 + 0);
  battlefield.node.runAction(battlefield.createCameraZoomInAction(false, { first: 20_001, skill: 111 }));
  await game.run(0.5);
  // The right side lies at 0.75 across and 0.6 up, so the root grows to 1.6 and moves towards
  // negative x and y to bring that point nearer the middle.
  expect([view(), game.node('bigskill_03') !== null]).toEqual([[1.6, -192, -43.2], true]);
  battlefield.node.runAction(battlefield.createCameraZoomOutAction());
  await game.run(0.5);
  expect(view()).toEqual([1, 0, 0]);
});

test('a sheet that explains the fight closes with it', async () => {
  const game = await fight(battle(ours, theirs, 5));
  await game.tap('help');
  expect(game.node('fightattrinfopanel')).not.toBeNull();
  // Asks for the result directly, while the sheet is still open, instead of waiting for the battle
  // to end.
  scene()!.showFightResult();
  await game.run(2);
  expect([game.node('pveresult') !== null, game.node('fightattrinfopanel')]).toEqual([true, null]);
});

test('a battle can be skipped, and watched again; what it has brought is shown once', async () => {
  const game = await fight(battle(ours, theirs, 6), FightType.Pvp);
  // Set once the fight is on, so that the first result has an award to show. The second result,
  // after the replay, must come without it.
  setUserDb('commawardList', [makeCommAward(5, 2)]);
  game.tap('skipbtn');
  await game.run(4);
  expect(game.node('awardlist/item')).not.toBeNull();
  game.tap('fightagainbtn');
  await game.run(5);
  expect(game.node('pveresult')).toBeNull();
  expect(scene()?.isFightAgain()).toBe(true);
  game.tap('skipbtn');
  await game.run(4);
  // The result is there again, but the award list has been used up by the first one.
  expect([game.node('pveresult') !== null, game.node('awardlist/item')]).toEqual([true, null]);
  // The way on is the great button.
  game.tap('goonbtn');
  await game.run(3);
  expect(stage.sceneName).toBe('MainScene');
});

test('an early level is watched until it has been won', async () => {
  const game = await play({ level: 8, chapter: 2, stage: 2 });
  const [tries, signs]: [boolean[], boolean[]] = [[], []];
  for (const [i, pass] of [false, false, true].entries()) {
    await game.go('PveMainScene');
    // Every try is a lost battle, so that the right to skip depends on pass and not on the outcome
    // of this report.
    setUserDb('pkReport', Object.assign(battle(ours, theirs, 6), { shpkret: PK_RET_FAIL }));
    showScene('FightScene', { fromscene: 'PveMainScene', data: { fighttype: FightType.Pve, mapid: 2, levelid: 2, pass } });
    await game.run(4);
    // Noted before the tap, while the button is still there. At the end the signs must equal the
    // tries: the button invites exactly when it works.
    signs.push(stage.scene!.getComponentInChildren(fightskipnode)!.skipbtn.inviting);
    game.tap('skipnode/skipbtn');
    await game.run(2);
    tries.push(game.node('pveresult') !== null);
    // Where the tap had no effect, the fight is ended from here, so that the next try starts from
    // a finished one.
    if (!tries[i]) scene()!.skipFight();
    await game.run(2);
  }
  expect(tries).toEqual([false, false, true]);
  expect(signs).toEqual(tries);
});

test('after the curtain call is skipped, no fight begins beneath the verdict', async () => {
  const game = await play({ level: 20, chapter: 2, stage: 7, vip: 8 });
  // Marks the tale of this stage as read, so that no conversation stands before the curtain call.
  saveLocalUserData('plotreadrecord', [207]);
  await game.go('PveMainScene');
  await game.run(2);
  await game.tap('commTip');
  // Looks every 0.05 seconds, because the skip has to fall while the banner is on the stage and
  // before the first round.
  for (let i = 0; i < 100 && !game.node('fightstart'); i++) await game.run(0.05);
  // A touch on the stage brings the buttons up.
  game.tap('fightstart');
  await game.run(0.2);
  game.tap('skipnode/skipbtn');
  await game.run(1.5);
  // The verdict is there, and the skip button has gone with the rest of the controls: no fight has
  // started underneath.
  expect([game.node('fightresult') !== null, game.node('skipnode')]).toEqual([true, null]);
});

test.each([true, false])('a lesson may follow a victory; who has lost hears what would help (won: %s)', async (won) => {
  const game = await play({ level: 20, chapter: 2, stage: 7 });
  setGuideValue(WAKE_GUIDE_KEY.GUIDE_FIRST_BEAUTY_FIELD, '');
  await game.go('PveMainScene');
  setUserDb('pkReport', Object.assign(battle(ours, theirs, 6), { shpkret: won ? PK_RET_WIN : PK_RET_FAIL }));
  showScene('FightScene', { fromscene: 'PveMainScene', data: { fighttype: FightType.Pve, mapid: 2, levelid: 7 } });
  await game.run(4);
  scene()!.skipFight();
  await game.run(2);
  // After a defeat the result comes up. After a victory it is missing two seconds later, because
  // the lesson takes its turn.
  expect(game.node('pveresult') !== null).toBe(!won);
});

type Damage = (report: TPKReport) => TPKReport | undefined;
/**
 * Both are tied to the start of the text, so the expected message has to be the first one heard.
 */
const [LOST, INCOMPLETE] = [/^网络走神了/, /^这场戏没能演全/];
/** What is wrong, what the player hears of it, and whether there is a result to show. */
const damages: [title: string, damage: Damage, told: RegExp, result: boolean][] = [
  ['that never came', () => undefined, LOST, false],
  ['of nothing', () => create(TPKReportSchema), INCOMPLETE, true],
  ['without one side', (report) => Object.assign(report, { vpasgenerals: [] }), INCOMPLETE, true],
  ['without rounds', (report) => Object.assign(report, { vonerounddata: [] }), INCOMPLETE, true],
  [
    'with places that nobody has',
    (report) => {
      for (const round of report.vonerounddata) round.shpaspos = 9;
      return report;
    },
    INCOMPLETE,
    true,
  ],
  [
    'that breaks off in the middle of a blow',
    ({ vonerounddata: [round], ...report }) => {
      // Keeps one round with one turn, and its attacks have no targets. The expected text is
      // empty: such a report is played without a message.
      const [turn] = round.vpksingle;
      for (const record of turn.vattack) record.vpasobj = [];
      return { ...report, vonerounddata: [{ ...round, vpksingle: [turn] }] };
    },
    /^$/,
    true,
  ],
];
const stages = [false, true];
// Six damages in two scenes make twelve cases.
test.each(stages.flatMap((lanes) => damages.map((damage) => [...damage, lanes] as const)))(
  'a report %s ends in the result and where the player came from',
  async (_title, damage, told, result, lanes) => {
    services.storage.set('mutifight', String(lanes));
    const game = await enter(damage(clone(TPKReportSchema, battle(ours, theirs, 7))));
    let heard = '';
    await game.run(0.6);
    // Thirty seconds at most. It also stops in the city, because a report that never came leads
    // back there without a result.
    for (let i = 0; i < 60 && stage.sceneName !== 'MainScene' && !game.node('pveresult'); i++) {
      await game.run(0.5);
      // Collects the messages of every half second, since one may be gone again before the end.
      heard += game.toast();
    }
    expect(heard).toMatch(told);
    expect(Boolean(game.node('pveresult'))).toBe(result);
    await game.run(4);
    // Without a result there is nothing to tap, and the game has to find the way back alone.
    if (result) game.tap('clickarea');
    await game.run(2);
    expect([stage.sceneName, stage.timeScale]).toEqual(['MainScene', 1]);
  },
);
