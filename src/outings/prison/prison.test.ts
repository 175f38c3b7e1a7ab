/*
 * Plays the prison tower from the outside: taps nodes, lets time run, and then checks scenes,
 * texts and stored data. The helpers carry a player from a fresh game into the tower, through a
 * fight and past its result. Most tests chain them in that order, since each step expects the
 * scene that the one before has left. Some also change the server's records through the gateway,
 * or move its clock, to reach floors and seasons that would take long to play.
 */
import { expect, it } from 'vitest';
import { play } from '../../../tests/game';
import { pvelinepanel } from '../../battle/lineup/pvelinepanel';
import { getOwnPet } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import { ScrollView, stage } from '../../engine';
import { ITEMID_PRISON_COIN, ITEMID_PRISON_CURE_BADGE, ITEMID_SHELL_MONEY, PK_RET_WIN, TPrisonRoleInfoSchema } from '../../proto';
import { shell } from '../../shell/shell';
import type { prisonscene } from './prisonscene';

/**
 * In seconds, the unit in which the tests move the clock.
 */
const [HOUR, DAY] = [3600, 86_400];
/** On the second day of a season. */
const TUESDAY = '2026-03-03T12:00:00+08:00';
type Game = Awaited<ReturnType<typeof play>>;

/**
 * Starts a game just good enough for the tower, as level 27 is turned away further down. Whatever
 * is passed in `more` wins over these defaults, because it is spread last.
 */
function newcomer(more = {}): Promise<Game> {
  // Forgets the scenes in which the last test has been.
  Object.assign(shell, { OldSceneData: [], SceneData: { ...shell.SceneData, scene: 'MainScene' } });
  return play({ level: 28, chapter: 11, date: TUESDAY, ...more });
}
/**
 * The floor to be fought next, not the last one won: 1 for a newcomer and 2 after his first
 * victory.
 */
const floor = () => getUserDb('prisonRoleInfo')!.imaxlvl;
/**
 * Goes by way of the entrance scene, then leaves time for the change into the tower.
 */
async function enter(game: Game): Promise<void> {
  await game.go('PrisonEnterScene');
  await game.tap('enterbtn');
  await game.run(4);
}
/** Up to the result; `skip` stays in the tower. Gives back what a refusal says. */
async function fight(game: Game, skip = true): Promise<string> {
  // Fifteen floors share one set of positions: floor 15 is at pos15, floor 16 at pos1 again and
  // floor 17 at pos2.
  await game.tap(`pos${((floor() - 1) % 15) + 1}/curpos`);
  await game.run(1);
  await game.tap('confirmbtn2');
  await game.run(1);
  const panel = stage.scene!.getComponentInChildren(pvelinepanel)!;
  expect(panel.foe.heads[0].node.activeInHierarchy).toBe(true);
  // Even the weakest foe must show a strength above 0, so none of them may lack its data.
  expect(Math.min(...panel.foe.order.map(({ strength }) => strength))).toBeGreaterThan(0);
  // Puts the first five generals into the line-up.
  for (let i = 0; i < 5; i++) panel.newGuideSelectPetAgainOpe(i);
  // The box is a toggle, so it is tapped only if it doesn't already stand as wanted.
  if (panel.toggleSkipFight.checked !== skip) await game.tap('toggleSkipFight');
  await game.tap('okbtn');
  await game.run(0.5);
  // Read soon after the tap, since a refusal may have faded by the end of the longer wait below.
  const told = game.toast();
  await game.run(5);
  return told;
}
/**
 * Leaves the result of a fight that was skipped.
 */
async function goOn(game: Game): Promise<void> {
  await game.tap('clickarea');
  await game.run(2);
}

it('leads from the map to the first lamp, through a fight, and back to the next one', async () => {
  const game = await newcomer();
  await game.go('SecondScene');
  await game.run(2);
  const tower = stage.scene!.find('jianyubtn')!;
  expect(tower.find('redpoint')?.active).toBe(true);
  // Scrolls the tower into view, so that it can be tapped.
  stage.scene!.getComponentInChildren(ScrollView)!.scrollToOffset({ x: tower.x - 640 });
  await game.tap('jianyubtn');
  await game.run(3);
  // Two taps in a row must still lead to a single entry, on floor 1.
  await game.tap('enterbtn');
  await game.tap('enterbtn');
  await game.run(4);
  expect([stage.sceneName, floor()]).toEqual(['PrisonScene', 1]);
  await game.tap('penetraliumbtn');
  // The heart is still closed on floor 1; the message names the floor from which it opens.
  expect(game.toast()).toContain('第4层');

  // This fight isn't skipped, so it leads into the fight scene. The test ends the scene by calling
  // fightOver and doesn't sit through the battle.
  await fight(game, false);
  expect([stage.sceneName, getUserDb('pkRet')]).toEqual(['FightScene', PK_RET_WIN]);
  stage.scene!.getComponent<{ fightOver(): void } & prisonscene>('fightscene')!.fightOver();
  await game.run(4);
  expect([stage.sceneName, floor()]).toEqual(['PrisonScene', 2]);
  await fight(game);
  await goOn(game);
  await fight(game);
  await goOn(game);
  // The third lamp has a gift beside it.
  expect([game.node('pvetrophypanel')?.text, game.item(ITEMID_PRISON_CURE_BADGE)]).toEqual([
    expect.stringContaining('灯芯草'),
    3,
  ]);
  await game.tap('pvetrophypanel/confirmbtn');
  await game.run(1);
  // With three lamps won, the fourth position carries the next floor's number.
  expect(game.node('pos4/prisonitem/num')?.text).toBe('4');
  // The way back takes two closings, one for the tower and one for its entrance.
  await game.tap('closebtn');
  await game.run(3);
  await game.tap('closebtn');
  await game.run(3);
  expect(stage.sceneName).toBe('SecondScene');
});

it('opens at the level that its sign names', async () => {
  // One level short: the tap on the tower must leave the player on the map, with a message that
  // names level 28.
  const game = await newcomer({ level: 27 });
  await game.go('SecondScene');
  await game.run(2);
  const tower = stage.scene!.find('jianyubtn')!;
  stage.scene!.getComponentInChildren(ScrollView)!.scrollToOffset({ x: tower.x - 640 });
  await game.tap('jianyubtn');
  expect([stage.sceneName, game.toast()]).toEqual(['SecondScene', expect.stringContaining('28')]);
});

it('says which level a general needs', async () => {
  const game = await newcomer();
  const [player] = game.gateway.everyone(1);
  // Lowers the levels in the server's records and in the client's own, so that both sides see
  // generals of level 17, below the 20 that the message asks for.
  for (const general of [...Object.values(player!.login.mallgeneral), ...Object.values(getOwnPet()!)]) general.shlvl = 17;
  await enter(game);
  await game.tap('pos1/curpos');
  await game.run(1);
  await game.tap('confirmbtn2');
  expect(game.toast()).toContain('20级');
});

it('heals, revives and blesses at its heart, and opens boxes', async () => {
  const game = await newcomer({
    level: 60,
    items: { [ITEMID_PRISON_CURE_BADGE]: 10, [ITEMID_PRISON_COIN]: 500, [ITEMID_SHELL_MONEY]: 500 },
  });
  await enter(game);
  // Three victories bring the floor to 4, from which the heart is open. The trophy panel doesn't
  // follow every fight, so it is closed only when it is there.
  for (let i = 0; i < 3; i++) {
    await fight(game);
    await goOn(game);
    if (game.node('pvetrophypanel')) await game.tap('pvetrophypanel/confirmbtn');
    await game.run(1);
  }
  const [player] = game.gateway.everyone(1);
  const [first] = Object.values(player!.login.mallgeneral);
  // The general has to have fallen for the server as well as for the client: one decides on the
  // revival, the other fills the list.
  for (const general of [first!, getOwnPet()![first!.igeneralinsid]]) general.iprisoncurhp = 0;

  await game.tap('penetraliumbtn');
  await game.tap('choicebtn1');
  await game.run(1);
  // The hint for an empty list is hidden, so the fallen general must be listed.
  expect(game.node('emptytip')).toBe(null);
  await game.tap('resurrectionbtn');
  // Without a choice the button only tells the player to choose first.
  expect(game.toast()).toContain('请先选');
  await game.tap('pvelinehead');
  await game.tap('resurrectionbtn');
  await game.run(1);
  // Fetched again after the request, so that the check sees the stored state and not an object
  // from before. With him healed, nobody is left to revive and the hint appears.
  const healed = getOwnPet()![first!.igeneralinsid];
  expect([healed.iprisoncurhp === healed.iprisonfullhp, game.node('emptytip')?.text]).toEqual([true, '没有倒下的刺客']);
  await game.tap('btnclose');
  await game.run(1);
  await game.tap('choicebtn3');
  await game.run(1);
  await game.tap('resurrectionbtn');
  await game.run(1);
  // Chance decides which of the three blessings comes, so only their sum is certain.
  expect([75, 76, 77].reduce((sum, id) => sum + game.item(id), 0)).toBe(1);
  await game.tap('btnclose');
  await game.run(1);
  await game.tap('btnclose');
  await game.run(1);

  await game.tap('boxbtn');
  await game.run(1);
  await game.tap('choicebtn2');
  await game.run(1);
  // Taken before the box is opened. Its length is still 1 at the end although the panel then
  // counts 0, which shows that the reply brings a new list and leaves the old one untouched.
  const { vbox } = getUserDb('prisonRoleInfo')!.mboxlist[2];
  expect(game.node('boxdescpanel')?.text).toContain('共1只宝箱');
  await game.tap('btnopen');
  await game.run(1);
  expect(game.node('yesnocommonpanel')?.text).toMatch(/打开这只宝箱？$/);
  await game.tap('okbtn');
  await game.run(1);
  expect([vbox.length, game.node('boxdescpanel')?.text]).toEqual([1, expect.stringContaining('共0只宝箱')]);
});

it('begins anew around somebody who stands inside, and opens for who waits at the door', async () => {
  const game = await newcomer();
  await enter(game);
  await fight(game);
  await goOn(game);
  // From Tuesday noon this leads to Sunday, 05:00, when the season's fights are over. The fight is
  // refused and the floor stays at 2.
  game.later(4 * DAY + 17 * HOUR);
  expect([await fight(game), floor()]).toEqual([expect.stringContaining('开场'), 2]);
  await game.tap('closebtn');
  await game.run(3);
  expect([game.node('enterbtn'), game.node('timebtn')?.text]).toEqual([null, expect.stringMatching(/\d\d:\d\d:\d\d/)]);
  // Another day leads to Monday, 05:00, after the new season has begun. The door opens for a
  // player who has only been waiting in front of it, and he starts at floor 1.
  game.later(DAY);
  await game.run(5);
  expect(game.node('enterbtn')).toBeTruthy();
  await game.tap('enterbtn');
  await game.run(4);
  expect(floor()).toBe(1);

  await fight(game);
  await goOn(game);
  // Only the server's time passes: the client doesn't know of the new season yet.
  game.gateway.wait(7 * DAY);
  // The client still asks for a fight of the old season. The refusal has to bring the new state
  // along, so the floor falls back from 2 to 1.
  expect([await fight(game), floor()]).toEqual([expect.stringContaining('新的一季'), 1]);
  expect(game.node('pos1/prisonitem/num')?.text).toBe('1');

  await fight(game);
  await goOn(game);
  // This time the client's clock moves too, so the floor must go back to 1 without any fight being
  // tried.
  game.later(7 * DAY);
  await game.run(1);
  expect(floor()).toBe(1);
});

it('tells of double awards also before a closed door', async () => {
  // A Sunday again, so there is no button to enter, yet the hint about doubled awards must be
  // there.
  const game = await newcomer({ date: '2026-03-22T12:00:00+08:00' });
  await game.go('PrisonEnterScene');
  expect([game.node('enterbtn'), game.node('lblTips')?.text]).toEqual([null, expect.stringContaining('翻倍')]);
});

/** The lord of a floor has just fallen. */
async function beatLord(at: number): Promise<Game> {
  // Sets the floor in the server's record and enters again, as the client goes on showing the old
  // floor until it asks anew. The huge attack is there to let a single fight decide the matter.
  const game = await newcomer({ level: 90 });
  const [player] = game.gateway.everyone(1);
  await enter(game);
  player!.record(TPrisonRoleInfoSchema).imaxlvl = at;
  for (const { stpkattr } of Object.values(player!.login.mallgeneral)) stpkattr!.iattack = 1_000_000;
  await game.go('PrisonEnterScene');
  await enter(game);
  await fight(game);
  await goOn(game);
  await game.tap('pvetrophypanel/confirmbtn');
  await game.run(5);
  return game;
}

it('darkens once the first lord has fallen, and goes on under the eclipse', async () => {
  const game = await beatLord(15);
  // Winning floor 15 leads to floor 16, and a notice covers the change. Once it is tapped away,
  // pos1 is numbered 1 again, although the floor itself counts on and stands at 17 after the next
  // fight.
  expect(game.node('switchaninode')?.text).toContain('深入塔中');
  await game.tap('blacklayer');
  await game.run(1);
  expect([game.node('switchaninode'), game.node('pos1/prisonitem/num')?.text]).toEqual([null, '1']);
  await fight(game);
  expect(floor()).toBe(17);
});

it('ends on the last floor, says when the shadows come back, and sells no light until then', async () => {
  const game = await beatLord(30);
  // Winning floor 30 leaves the count at 31, past the last floor. The text at the top then names
  // the start of the next season, on the Monday after the test's Tuesday.
  expect([floor(), game.node('toplab')?.text, game.node('climber')]).toEqual([
    31,
    expect.stringContaining('3月9日04:00'),
    expect.anything(),
  ]);
  // At the top the heart gives only a message, and its panel doesn't open.
  await game.tap('penetraliumbtn');
  expect([game.toast(), game.node('penetraliumpanel')]).toEqual([expect.stringContaining('塔顶'), null]);
});

// Follows the guide from the city to the map and on to the tower's entrance. Each tap goes to the
// guide's own touch area, so the test also proves that the guide leads there by itself.
it('calls those who are old enough from the city', async () => {
  const game = await newcomer();
  await game.go('MainScene');
  await game.run(2);
  expect(game.node('newguide')?.text).toContain('锁影塔');
  await game.tap('newguide/tochArea');
  await game.run(4);
  expect([stage.sceneName, game.node('newguide')?.text]).toEqual(['SecondScene', expect.stringContaining('铁链')]);
  await game.tap('newguide/tochArea');
  await game.run(4);
  expect(stage.sceneName).toBe('PrisonEnterScene');
});
