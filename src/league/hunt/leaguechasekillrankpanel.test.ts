/*
 * Opens the ranking over the championships and changes tabs: scores are named among the masters
 * and missing among the legends, while the stored ranking still has players.
 */
import { expect, it } from 'vitest';
import { play } from '../../../tests/game';
import { getUserDb } from '../../data/userdata';

it('the ranking of the hunt is also that of the championships, whose legends keep their scores to themselves', async () => {
  const game = await play({ level: 60, chapter: 8, league: '慢慢来' });
  await game.go('ChampionshipsScene');
  await game.open('league/leaguechasekillrankpanel');
  await game.run(1);
  const panel = () => game.node('leaguechasekillrankpanel')!.text;
  expect(panel()).toContain('名角榜');
  expect(panel()).toContain('积分');
  // Over the championships this toggle leads to the legends.
  await game.tap('toggle_RankAward');
  await game.run(1);
  expect(panel()).not.toContain('积分');
  expect(getUserDb('TGetScoreRankParamOut')!.vplayers.length).toBeGreaterThan(0);
});
