/*
 * Checks that the button on a ranking page of the activity centre opens the matching whole list.
 * Each row enters the city on its own date, jumps to one activity's page, taps the button and
 * looks for a text in the list.
 */
import { expect, test } from 'vitest';
import { enterCity } from '../../tests/city';
import { TIME_LIMIT_ACTIVITY_TYPE } from '../data/activitykinds';
import type { mainactivitypanel } from '../offers/activities/hub/mainactivitypanel';

/** The group of rankings in the activity centre. */
const RANKINGS = 3;
const { CAREER_DRAGON_TIGER_LIST: CAREERS, DARK_NIGHT_BATTLEFIELD_LEAGUE: LEAGUES } = TIME_LIMIT_ACTIVITY_TYPE;

// The two rows for careers lie one day apart: on the later day 官阶 is gone from between the name
// and 政绩.
test.each([
  ['leagues', LEAGUES, '2026-12-15', 'darknightbattlefieldalliancerankinglistpanel', '慢慢来'],
  ['careers', CAREERS, '2026-12-15', 'careerdragontigerlistpanel', '昵称 官阶 政绩'],
  ['careers, once their contest is over,', CAREERS, '2026-12-16', 'careerdragontigerlistpanel', '昵称 政绩'],
])('the page that ranks %s leads to the whole list', async (_whom, activity, date, list, text) => {
  const game = await enterCity({ level: 60, chapter: 12, league: '慢慢来', date });
  const centre = (await game.open('mainactivity/mainactivitypanel', RANKINGS)) as mainactivitypanel;
  centre.jumpSubMode(activity);
  await game.run(1);
  await game.tap('btnRankingList');
  await game.run(1);
  expect(game.node(list)?.text).toContain(text);
});
