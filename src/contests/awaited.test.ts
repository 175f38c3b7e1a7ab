/*
 * Checks that screens which depend on a server reply leave those parts blank until it has come.
 * Each row gives the steps that lead to a screen, the step that asks, and the nodes to read; their
 * joined text must be empty inside game.slow and no longer empty after it. A second test loses the
 * reply altogether and then opens the same panel again.
 */
import { expect, it } from 'vitest';
import { play } from '../../tests/game';

type Game = Awaited<ReturnType<typeof play>>;
type Way = (game: Game) => PromiseLike<unknown>;

const LEAGUES = 'darknightbattlefield/darknightbattlefieldalliancerankinglistpanel';
const enter = (scene: string) => (game: Game) => game.go(scene);
const open = (path: string) => (game: Game) => game.open(path, 1);
const tap = (name: string) => (game: Game) => game.tap(name);

it.each<[what: string, before: readonly Way[], way: Way, ...parts: string[]]>([
  ['the leaders of the rankings', [], enter('NewRankingListScene'), 'kinds'],
  ['the rankings of all zones', [enter('NewRankingListScene')], tap('toggle_world'), 'kinds', 'podium', 'ranks'],
  ['another ranking', [enter('NewRankingListScene')], tap('rankbg3'), 'podium', 'ranks', 'mynode/ghostvalleyrankitem'],
  ['the leagues in the dark', [], open(LEAGUES), 'leagues', 'lblNoRankData'],
  ['their members', [open(LEAGUES)], tap('toggleAllianceInnerRank'), 'leagues', 'members', 'lblNoRankData'],
  ['fights', [enter('HighLadderScene')], tap('btnRecord'), 'fights', 'lblNoRecord'],
  ['foes', [enter('HighLadderScene'), tap('btnRecord')], tap('toggle_EnemyRecord'), 'foes', 'lblNoRecord'],
  ['legends', [enter('ChampionshipsScene'), open('league/leaguechasekillrankpanel')], tap('toggle_RankAward'), 'podium', 'ranks'],
  ['the best of the ladder', [enter('HighLadderScene')], tap('btnHerotemple'), 'btnWorship', 'stand1/plate'],
  [
    'the next opponents',
    [enter('ChampionshipsScene'), tap('challengebtn'), tap('selectopponentpanel/btnclose')],
    tap('challengebtn'),
    'opponents',
  ],
  ['the altar', [enter('NightPeakEnterScene')], tap('btnaltar'), 'ranks', 'nobody', 'lblMyRank'],
  ['who has hurt the shadow', [], enter('WorldBossScene'), 'ranking/ghostvalleyrankitem', 'lblNoRankData'],
  ['who has given the bride most', [], enter('BattleMarryGiftScene'), 'ranks', 'ranklab', 'scorelab'],
])('nothing is said of %s before the answer has come', async (_what, before, way, ...parts) => {
  const game = await play({ level: 60, chapter: 12, league: '慢慢来', date: '2026-03-04T13:00:00+08:00' });
  // These steps run outside game.slow, with a second for each to settle, so that only the last
  // step is tested while its answer is pending.
  for (const step of before) {
    await step(game);
    await game.run(1);
  }
  // A node that isn't there counts as empty text. As the texts are joined, the first check binds
  // every part, while one filled part is enough for the second.
  const says = () => parts.map((part) => game.node(part)?.text ?? '').join('');
  await game.slow(async () => {
    await way(game);
    await game.run(0.5);
    expect(says()).toBe('');
  });
  expect(says()).not.toBe('');
});

it('no place on the wall of fame is called vacant while nobody knows, and a lost answer is told', async () => {
  const game = await play({ level: 40 });
  await game.go('NightPeakEnterScene');
  await game.offline(() => game.tap('btnfame'));
  // With the answer lost, the stand keeps its heading alone, no placeholder appears, and a toast
  // tells of the failure.
  expect([game.node('stand1')?.text, game.node('placeholder'), game.toast()]).toEqual(['上届灯坛', null, expect.anything()]);
  await game.tap('closebtn');
  await game.tap('btnfame');
  await game.run(1);
  expect(game.node('stand1')?.text).toContain('区');
});
