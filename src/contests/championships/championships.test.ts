/*
 * Plays the championships through the game's own screens against a gateway running in the test,
 * and compares what the player sees with what the server holds. perform sets up a strong player
 * with a given score; confirm, seeResult and closePromotion then take him through line-up, result
 * and new grade. The tests cover the grades from beginner to legend, answers that get lost or
 * refused, and the buying of tries. The order of steps matters, as the calls to `run` give panels
 * and scenes time to appear before the next tap.
 */
import { beforeEach, expect, it } from 'vitest';
import { LEGEND, LEGENDS, legendsOf, MASTER, seasonAt, takePlace } from '../../../gateway/contests/championships';
import { PlainServer } from '../../../gateway/doors/plain';
import { Gateway } from '../../../gateway/gateway';
import { DAY } from '../../../gateway/store/clock';
import { play } from '../../../tests/game';
import { pvelinepanel } from '../../battle/lineup/pvelinepanel';
import { pveresult } from '../../battle/result/pveresult';
import { BuyTimesType } from '../../common/buytimespanel';
import { dialawardpanel } from '../../common/dialawardpanel';
import { configDb } from '../../data/config/serverconfig';
import { getTips } from '../../data/configdata';
import { mirror } from '../../data/datamanager';
import { getUserDb } from '../../data/userdata';
import { stage } from '../../engine';
import { ITEMID_CHAMPIONSHIPS_PK, ITEMID_SHELL_MONEY, PK_RET_WIN, TChampionShipsRoleDbSchema } from '../../proto';
import { shell } from '../../shell/shell';
import { championshipsflag } from './championshipsflag';
import { championshipslegenditem } from './championshipslegenditem';
import type { championshipslegendscene } from './championshipslegendscene';
import { championshipsopponent } from './championshipsopponent';
import { championshipsscene } from './championshipsscene';
import { selectopponentpanelitem } from './selectopponentpanelitem';

type Game = Awaited<ReturnType<typeof play>>;

/** Somebody who beats everybody, with a score, on the fifth day of a season. */
async function perform(score: number, Server?: typeof Gateway): Promise<Game> {
  // The date is fixed because the season depends on it; the check below fails if it no longer lies
  // more than three days into one.
  const game = await play({ level: 60, chapter: 10, date: '2026-12-21T12:00:00+08:00' }, Server);
  const player = game.gateway.everyone(1)[0];
  expect(game.gateway.now() - seasonAt(game.gateway.now()).begin).toBeGreaterThan(3 * DAY);
  game.empower();
  await game.go('ChampionshipsScene');
  // Written on the server after the scene was entered, so the game doesn't know it yet. Tests that
  // need the score leave for MainScene and come back.
  player.record(TChampionShipsRoleDbSchema).itotalscore = score;
  return game;
}
/**
 * The server's own record, in contrast to getUserDb, which holds the game's copy. The two can
 * differ, and some tests rely on that.
 */
const roleOf = (game: Game) => game.gateway.everyone(1)[0].record(TChampionShipsRoleDbSchema);
/** Lines somebody up and confirms it. */
async function confirm(game: Game, skip?: boolean): Promise<void> {
  // The panel needs a moment to open before it can be searched for. Without `skip` the toggle is
  // left as it is, which matters where skipping isn't allowed yet.
  await game.run(1);
  const panel = stage.scene!.getComponentInChildren(pvelinepanel)!;
  panel.newGuideSelectPetOpe(0);
  if (skip !== undefined) panel.toggleSkipFight.checked = skip;
  await game.tap('okbtn');
  await game.run(2);
}
async function seeResult(game: Game): Promise<void> {
  await game.run(5);
  stage.scene!.getComponentInChildren(pveresult)!.hide();
  await game.run(2);
}
async function closePromotion(game: Game): Promise<void> {
  await game.run(1);
  await game.tap('championshipsresult');
  await game.run(1);
}

// `mirror` is shared by all tests of this file, so an old grade left by one would otherwise carry
// over into the next.
beforeEach(() => {
  mirror.championShipsoldgradelvl = 0;
});

it('a beginner collects his first award, picks an opponent and has to watch the fight', async () => {
  const game = await perform(0);
  // Read before the tap, since the award is only proved by the difference. Collecting it also
  // takes the node away.
  const tickets = game.item(9);
  await game.tap('clicknode');
  expect([game.item(9) > tickets, game.node('clicknode')]).toEqual([true, null]);
  await game.run(3);
  stage.scene!.getComponentInChildren(dialawardpanel)!.hide();
  await game.run(1);
  await game.tap('rankbtn');
  expect(game.toast()).toContain(getTips('diamondrankcanlook'));
  await game.tap('challengebtn');
  await game.run(1);
  expect(stage.scene!.getComponentsInChildren(selectopponentpanelitem)).toHaveLength(3);
  await game.tap('btnBattle');
  await game.run(1);
  const panel = stage.scene!.getComponentInChildren(pvelinepanel)!;
  expect(panel.foe.heads.filter(({ node }) => node.active)).toHaveLength(5);
  await game.tap('toggleSkipFight');
  // The tap is refused: the toggle stays off and a message says why. confirm is therefore called
  // without `skip`.
  expect([panel.toggleSkipFight.checked, game.toast()]).toEqual([false, expect.stringContaining(getTips('openskiptip'))]);
  await confirm(game);
  expect([stage.sceneName, shell.SceneData]).toMatchObject([
    'FightScene',
    { fromscene: 'ChampionshipsScene', data: { hideSkip: true } },
  ]);
  // One fight has been used up. The count goes on in the same way in a later test: 3 after the
  // second fight, 2 after the third.
  expect(roleOf(game)).toMatchObject({ ifreetimes: 4 });
});

it('a fight that was skipped shows its result, then the new grade', async () => {
  // 795 still belongs to grade 4, and the win carries the player into grade 5, as the expectations
  // below show.
  const game = await perform(795);
  await game.go('MainScene');
  await game.go('ChampionshipsScene');
  await closePromotion(game);
  await game.tap('challengebtn');
  await game.run(1);
  await game.tap('btnBattle');
  await confirm(game, true);
  expect([stage.sceneName, getUserDb('pkReport')?.shpkret]).toEqual(['ChampionshipsScene', PK_RET_WIN]);
  await seeResult(game);
  // The old grade is kept until the promotion has been closed. Then it falls back to 0, while the
  // server holds 5.
  expect([game.node('selectopponentpanel'), mirror.championShipsoldgradelvl]).toEqual([null, 4]);
  await closePromotion(game);
  expect([mirror.championShipsoldgradelvl, roleOf(game).igradelvl]).toEqual([0, 5]);
  // Only the beginning of a visit leads to a city: the one before the player's stands at the left end.
  expect(stage.scene!.getComponentInChildren(championshipsscene)!.cities.getCurStartIdx()).toBe(2);
});

it('when the answer to a fight gets lost, what it has brought is there before the next one', async () => {
  const game = await perform(810);
  await game.go('MainScene');
  await game.go('ChampionshipsScene');
  await closePromotion(game);
  await game.tap('challengebtn');
  await game.run(1);
  await game.tap('btnBattle');
  await confirm(game, true);
  await seeResult(game);
  // A function, because the label has to be read anew each time.
  const flag = () => stage.scene!.getComponentInChildren(championshipsflag)!.lblScore.text;
  const before = flag();
  await game.tap('btnBattle');
  await game.deaf(() => confirm(game, true));
  // The server has counted the fight, so 3 are left, but the flag still shows the old score.
  expect([roleOf(game).ifreetimes, flag()]).toEqual([3, before]);
  const { itotalscore } = roleOf(game);
  await game.tap('btnBattle');
  await game.run(1);
  // The second attempt costs nothing: still 3 tries, and the flag has caught up with the server's
  // score. Only the fight confirmed after that brings them down to 2.
  expect([roleOf(game).ifreetimes, flag()]).toEqual([3, String(itotalscore)]);
  await confirm(game, true);
  expect([roleOf(game).ifreetimes, game.node('pveresult') !== null]).toEqual([2, true]);
});

it('a master who beats a legend is one', async () => {
  const game = await perform(2500);
  await game.go('MainScene');
  await game.go('ChampionshipsScene');
  await closePromotion(game);
  await game.tap('challengebtn');
  await game.run(4);
  // With this score the challenge leads to a scene of its own instead of the panel with three
  // opponents.
  expect(stage.sceneName).toBe('ChampionshipsMasterScene');
  const [legend] = stage.scene!.getComponentsInChildren(championshipsopponent);
  legend!.onBtnClick();
  await confirm(game, true);
  await seeResult(game);
  await game.run(3);
  expect([stage.sceneName, roleOf(game).igradelvl]).toEqual(['ChampionshipsScene', LEGEND]);
  await closePromotion(game);
  await game.tap('btnRecord');
  await game.run(1);
  // The records appear in the same panel that the dark battlefield uses, here with the name of the
  // new grade.
  expect(game.node('darknightbattlefieldrecordpanel')!.text).toContain(getTips('rank6'));
  await game.tap('toggle_EnemyRecord');
  expect(game.node('lblNoRecord')).toBeTruthy();
});

it('legends challenge up to ten who stand above them, and take their places', async () => {
  const game = await perform(2500);
  const { gateway } = game;
  // Puts the player on place 20, from which the places 10 to 19 are within reach.
  takePlace(legendsOf(gateway), gateway.everyone(1)[0].key, 20);
  await game.go('MainScene');
  await game.go('ChampionshipsScene');
  // As if nothing had been asked since the server told of the new grade.
  getUserDb('championShipsRoleDb')!.igradelvlold = MASTER;
  await closePromotion(game);
  await game.tap('challengebtn');
  await game.run(4);
  expect(stage.sceneName).toBe('ChampionshipsLegendScene');
  const { ranks } = stage.scene!.getComponent<championshipslegendscene>('championshipslegendscene')!;
  // Place 8 is the first on the list, and the player's own the thirteenth.
  expect([ranks.getListDataNum(), ranks.getListOffset().y]).toEqual([LEGENDS - 7, 136 + 331 * 11]);
  await game.tap('body2');
  await game.run(1);
  await game.tap('rankinglistpersonalinfopanel/btnclose');
  // Back to the head of the list, which had opened further down near the player's own place.
  ranks.setListStartIndex(0);
  await game.run(1);
  // Sorted from top to bottom, so that the indices below stand for places: 8, 9 and 10. The first
  // two are in fog and have no button, and place 10 is the highest that can be challenged.
  const cards = stage.scene!.getComponentsInChildren(championshipslegenditem).sort((a, b) => b.node.y - a.node.y);
  expect(cards.slice(0, 3).map(({ fog, challengebtn }) => [fog.active, challengebtn.node.active])).toEqual([
    [true, false],
    [true, false],
    [false, true],
  ]);
  cards[2].onBtnClick();
  await confirm(game, true);
  await seeResult(game);
  // The third card stood for place 8 + 2 = 10, and the winner now holds it.
  expect(roleOf(game).irankidx).toBe(10);
  // A list that is refused leaves the last one, also on the next visit.
  await game.go('ChampionshipsScene');
  await game.offline(async () => {
    await game.go('ChampionshipsLegendScene');
    await game.run(60);
  });
  expect(stage.scene!.getComponentsInChildren(championshipslegenditem)).not.toHaveLength(0);
});

// Runs once with each kind of server.
it.each([Gateway, PlainServer])('without a fight or a ticket left more can be bought (%o)', async (Server) => {
  const game = await perform(0, Server);
  await game.tap('challengebtn');
  await game.run(1);
  // Changed in the game's copy alone, which is enough to make the button offer tries for sale.
  getUserDb('championShipsRoleDb')!.ifreetimes = 0;
  expect(game.item(ITEMID_CHAMPIONSHIPS_PK)).toBe(0);
  await game.tap('btnBattle');
  await game.run(1);
  expect(game.node('buytimespanel/button_Confirm')!.enabled).toBe(true);
});

it('nobody buys more tries than he may hold', async () => {
  // With 20 in hand the button to confirm is disabled from the start.
  const game = await play({ level: 40, chapter: 5, items: { [ITEMID_CHAMPIONSHIPS_PK]: 20 } });
  await game.open('duelmarry/buytimespanel', BuyTimesType.BuyTimes_Championships);
  expect(game.node('button_Confirm')!.enabled).toBe(false);
});

it('whoever comes back for more while his purchase is on its way pays no price that he hasn’t read', async () => {
  const game = await play({ level: 40, chapter: 5, items: { [ITEMID_SHELL_MONEY]: 500 } });
  const buy = async (more: number) => {
    await game.open('duelmarry/buytimespanel', BuyTimesType.BuyTimes_Championships);
    for (let i = 0; i < more; i++) await game.tap('button_Add');
    await game.tap('button_Confirm');
  };
  await game.slow(async () => {
    await buy(0);
    await buy(2);
  });
  // One ticket for 20 of the 500 coins. The second order, raised twice while the first was still
  // on its way, has neither brought nor cost anything.
  expect([game.item(ITEMID_CHAMPIONSHIPS_PK), game.item(ITEMID_SHELL_MONEY)]).toEqual([1, 480]);
});

it('cities of a season that nobody knows promise nothing', async () => {
  const game = await perform(0);
  // The scene has to be entered again, as it was first built with a known season. The score is
  // still shown, but neither an award nor a hint about unlocking.
  configDb.mChampionShipsServerCF = {};
  await game.go('ChampionshipsScene');
  await game.run(1);
  expect(['lblScore', 'clicknode', 'unlocktip'].map((name) => game.node(name) !== null)).toEqual([true, false, false]);
});
