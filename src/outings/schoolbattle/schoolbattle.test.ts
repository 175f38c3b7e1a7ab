/*
 * Plays the debate platform through the whole game: a test taps nodes by name, lets time run so
 * that answers and panels can arrive, and then compares what is on screen with the client's data.
 * Most tests start from debater, which enters by the school scene. Some also reach into the
 * gateway, to change what it holds about the player or to let time pass there.
 */
import { expect, test } from 'vitest';
import { DAY } from '../../../gateway/store/clock';
import { play } from '../../../tests/game';
import { getSchoolBattleData, mirror } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import { stage } from '../../engine';
import { pet } from '../../generals/pet';
import { HOT_DATA_HEAD_PIC, ITEMID_HONOR, ITEMID_SECTRANK, ITEMID_SHELL_MONEY } from '../../proto';
import { backScene } from '../../shell/navigation';
import { battleawarditem } from './battleawarditem';
import { schoolbattlerankitem } from './schoolbattlerankitem';
import { schoolbattlescene } from './schoolbattlescene';

type Game = Awaited<ReturnType<typeof play>>;

/** Somebody who has just heard of the schools, and argues well. */
async function debater(items = {}): Promise<Game> {
  const game = await play({ level: 18, chapter: 3, items });
  game.empower();
  await game.go('SchoolScene');
  await game.run(1);
  await game.tap('lundaobtn');
  // The scene asks for the ladder only 0.1 seconds after loading, so time has to pass before any
  // slip exists.
  await game.run(2);
  return game;
}
/**
 * Both helpers are functions because the chosen slip changes during a test; each call looks at the
 * scene as it is now.
 */
const slips = () => stage.scene!.getComponentsInChildren(schoolbattlerankitem);
const chosen = () => slips().find(({ clickeff }) => clickeff.active)!;

test('the next one above is chosen, and makes room for the winner, who sees what his new place brings', async () => {
  const game = await debater();
  expect(stage.sceneName).toBe('SchoolBattleScene');
  // Both places are kept before the fight, which changes them.
  const [own, rival] = [getUserDb('myschoolbattlerank')!, chosen().getRankno()];
  // A smaller number is a higher place.
  expect(rival).toBeLessThan(own);
  await game.tap('challengebtn');
  await game.run(1);
  // The fight is skipped here, so the result and the award for new places are both open at once,
  // and the award names the span from the old place to the new one.
  expect([game.node('pveresult') !== null, game.node('schoolrankfirstawardpanel')?.text]).toEqual([
    ...[true, expect.stringContaining(`第${own}至${rival}名`)],
  ]);
  await game.tap('okbtn');
  await game.run(1);
  // The winner now stands exactly where the rival stood, and the award panel has gone.
  expect([getUserDb('myschoolbattlerank'), game.node('schoolrankfirstawardpanel')]).toEqual([rival, null]);
  expect([game.node('freetimetiplab')!.text, game.item(ITEMID_HONOR)]).toEqual(['今日剩余免费9次', expect.any(Number)]);
});

test('a rival is played by the general of his choice, in his form, or by somebody', async () => {
  const game = await debater();
  const figure = () => stage.scene!.getComponentsInChildren(pet).map(({ petid }) => petid);
  const general = Number(chosen().getData()!.mhotdata[HOT_DATA_HEAD_PIC]);
  // The card holds the general with one more digit for the form: 200352 divided by ten and rounded
  // down is figure 20035.
  expect([general > 200_000, figure()]).toEqual([true, [Math.floor(general / 10)]]);
  // A longer id loses its last digit, 0 falls back to figure 20001, and a five-digit id is used as
  // it stands.
  for (const [face, seen] of [
    ['200352', 20_035],
    ['0', 20_001],
    ['20031', 20_031],
  ] as const) {
    chosen().getData()!.mhotdata[HOT_DATA_HEAD_PIC] = face;
    // The card was changed in place, which redraws nothing by itself.
    stage.scene!.getComponentInChildren(schoolbattlescene)!.loadInfo();
    await game.run(0.1);
    expect(figure()).toEqual([seen]);
  }
});

test('whoever has lost a fight that he skipped can challenge the same rival again', async () => {
  const game = await debater();
  // With 1 health and 1 attack for each general the player is bound to lose.
  for (const { login } of game.gateway.everyone(1))
    for (const { stpkattr } of Object.values(login.mallgeneral)) Object.assign(stpkattr!, { ihp: 1, iattack: 1 });
  const rival = chosen().getData()!.suin;
  // Two rounds from ten free tries leave 9, then 8; the rival must be the same person after both
  // defeats.
  for (const left of [9, 8]) {
    await game.tap('challengebtn');
    await game.run(1);
    expect([game.node('freetimetiplab')!.text, chosen().getData()!.suin]).toEqual([`今日剩余免费${left}次`, rival]);
    await game.run(3);
    await game.tap('goonbtn');
  }
});

test('without a free try or a ticket the player is offered tickets, and debates with one', async () => {
  const game = await debater({ [ITEMID_SHELL_MONEY]: 1000 });
  // Client and gateway get the same count, so that both see ten of ten free tries used.
  getSchoolBattleData()!.iplaytimes = game.gateway.everyone(1)[0].profile.strankpkdb!.iplaytimes = 10;
  // With no free try and no ticket this tap opens the purchase and sends no challenge.
  await game.tap('challengebtn');
  await game.run(1);
  await game.tap('buybtn');
  await game.run(1);
  const tickets = game.item(ITEMID_SECTRANK);
  expect(tickets).toBeGreaterThan(0);
  await game.tap('challengebtn');
  await game.run(1);
  // The second tap costs exactly one ticket, whatever number the purchase brought.
  expect(game.item(ITEMID_SECTRANK)).toBe(tickets - 1);
});

test('a day on the platform: records, the best, and awards that are taken once', async () => {
  const game = await debater();
  // This win supplies the record, the new place and the best place that the rest of the test
  // reads.
  await game.tap('challengebtn');
  await game.run(1);
  await game.tap('okbtn');
  await game.run(1);
  await game.run(3);
  await game.tap('pveresult');
  await game.run(1);
  for (const [button, panel, text] of [
    ['recordbtn', 'battlerecordpanel', '名次上升'],
    ['rankbtn', 'battlerankpanel', '第4名'],
  ] as const) {
    await game.tap(button);
    await game.run(1);
    expect(game.node(panel)?.text, button).toContain(text);
    await game.tap('btnclose');
    await game.run(1);
  }
  // The daily award is for yesterday's place, so a day has to pass before it can be taken.
  game.later(DAY);
  await game.go('SchoolBattleScene');
  await game.run(1);
  await game.tap('awardbtn');
  await game.run(1);
  const honor = game.item(ITEMID_HONOR);
  // An award that can be taken is known by its button being enabled.
  const open = () => stage.scene!.getComponentsInChildren(battleawarditem).filter(({ getawardbtn }) => getawardbtn.interactable);
  expect(open()).toHaveLength(1);
  open()[0].reqGetAward();
  await game.run(1);
  // Once taken, the row is closed again and the honour has arrived.
  expect([open().length, game.item(ITEMID_HONOR) > honor]).toEqual([0, true]);
  expect(game.node('tipslab')!.text).toContain('04:00:00');
  await game.tap('rankaward');
  await game.run(1);
  expect([open().length > 0, game.node('tipslab')!.text]).toEqual([true, '每个名次只奖励一次']);
});

test('who has looked at the ladder for too long is told that it has changed, and sees how', async () => {
  const game = await play({ level: 22, chapter: 4, date: '2026-02-17T10:00:00+08:00' });
  await game.go('SchoolBattleScene');
  await game.run(1);
  const before = getUserDb('myschoolbattlerank');
  // Only the gateway's time moves on: the ladder shifts there while the client still shows the old
  // one.
  game.gateway.wait(3 * DAY);
  await game.tap('rankbtn');
  await game.run(1);
  await game.tap('btnclose');
  await game.run(1);
  await game.tap('challengebtn');
  expect(game.toast()).toContain('名次变了');
  // The refused challenge fetched the ladder anew and cost no free try; the next tap goes through
  // and leaves 9.
  expect([getUserDb('myschoolbattlerank') === before, game.node('freetimetiplab')!.text]).toEqual([false, '今日剩余免费10次']);
  await game.tap('challengebtn');
  await game.run(1);
  expect(game.node('freetimetiplab')!.text).toBe('今日剩余免费9次');
});

test('whoever is still there in the morning has his free tries back, and an award for his place', async () => {
  const game = await debater();
  // All free tries are used up first, so that a count of 10 afterwards can only come from the new
  // day.
  getSchoolBattleData()!.iplaytimes = game.gateway.everyone(1)[0].profile.strankpkdb!.iplaytimes = 10;
  const theme = game.node('lblTheme')!.text;
  game.later(DAY);
  await game.run(3);
  expect([game.node('freetimetiplab')!.text, getSchoolBattleData()!.ilastdayrank > 0]).toEqual(['今日剩余免费10次', true]);
  // The theme goes by the day's number, so one day later it is the next of the eight.
  expect(game.node('lblTheme')!.text).not.toBe(theme);
});

// The device remembers the choice: this one comes last.
test('a fight that is watched comes back to the same rival', async () => {
  const game = await debater();
  await game.tap('toggleSkipFight');
  const rival = chosen().getRankno();
  await game.tap('challengebtn');
  await game.run(2);
  // The rival's place is remembered before the fight scene opens; the ladder picks him by it on
  // the way back.
  expect([stage.sceneName, mirror.lastschoolbattlerankno]).toEqual(['FightScene', rival]);
});

test('coming back from a school for the first time, the player is led here, and once only', async () => {
  const game = await play({ level: 18, chapter: 3 });
  // Enters the school scene as if from a school and tells whether the guide has appeared.
  const back = async () => {
    await game.go('SchoolScene', { fromscene: 'SchoolScene' });
    await game.run(2);
    return game.node('newguide') !== null;
  };
  expect(await back()).toBe(true);
  await game.tap('tochArea');
  await game.run(3);
  // The guide leads on into this scene, where it points at the challenge button.
  expect([stage.sceneName, game.node('challengebtn/click') !== null]).toEqual(['SchoolBattleScene', true]);
  await game.tap('challengebtn');
  await game.run(1);
  expect(game.node('challengebtn/click')).toBe(null);
  await game.go('ShopScene');
  backScene();
  await game.run(3);
  // The guide went with the first challenge and must not return when the scene is built again.
  expect([stage.sceneName, game.node('challengebtn/click')]).toEqual(['SchoolBattleScene', null]);
  expect(await back()).toBe(false);
});
