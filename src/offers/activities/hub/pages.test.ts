/*
 * Plays through the activity centre in a simulated city, with the real panel, pages and
 * configuration. One test opens every listed activity at several moments and looks for missing
 * tabs, empty pages and visual flaws. The others follow a player across the end of a round, check
 * that progress made elsewhere reaches the open page, and check which daily ranking is chosen.
 * Clock, stage and configuration are shared state, so a test sets them before it opens or looks up
 * what depends on them.
 */
import { afterEach, expect, onTestFinished, test } from 'vitest';
import buildRanking from '../../../../assets/prefabs/mainactivity/activityghostvalleyrankmodule';
import { DAY, season } from '../../../../gateway/store/clock';
import { enterCity } from '../../../../tests/city';
import * as lists from '../../../data/activitykinds';
import { configDb, getConfigStruct } from '../../../data/configdata';
import { getProfileDb, getServerTime, getZoneID } from '../../../data/datamanager';
import { ScrollView, stage } from '../../../engine';
import {
  create,
  ITEMID_LUCKY_TURNTABLE_HIGH,
  ITEMID_SANDERS_FAN,
  ITEMID_SHELL_MONEY,
  SCORE_RANK_BEAUTY_ALL_GLAMOUR_FIRST,
  TRankActiveCFSchema,
  TypeRankActiveCFSchema,
} from '../../../proto';
import { findFlaws } from '../../../workshop/flaws';
import { activityghostvalleyrankmodule } from './activityghostvalleyrankmodule';
import type { mainactivitypanel } from './mainactivitypanel';
import { findModule } from './modules';

/** How the city's buttons open the centre, and the activities that they lead to. */
const ways: readonly (readonly [group: number | undefined, mode: number | undefined, activities: readonly number[]])[] = [
  [undefined, 0, lists.NICE_NOVICE_ACTIVITY_LIST],
  [undefined, 1, lists.MONTHLY_ACTIVITY_LIST],
  [undefined, 2, lists.GOOD_CHARGE_ACTIVITY_LIST],
  [3, undefined, lists.RANK_ACTIVITY_LIST],
  [4, undefined, lists.WISH_ACTIVITY_LIST],
];
/** The zone that opens with the server. */
const NEWEST = 5;
/**
 * In seconds, like the server's time: hence the division here and the factor 1000 wherever a Date
 * is made.
 */
const { begin, end } = season(Date.parse('2026-06-10') / 1000, 7);

// The first test shrinks the stage to 844 by 390; the next one must not inherit that, even after a
// failure.
afterEach(() => stage.resize(1280, 720));

const { SALE_GIFT_MONTH, SALE_GIFT_WEEK } = lists.GOOD_CHARGE_TYPE;
const { SEVEN_DAY_CHARGE, DARK_NIGHT_BATTLEFIELD_LEAGUE } = lists.TIME_LIMIT_ACTIVITY_TYPE;
const VETERAN = { level: 60, chapter: 12, league: '灯下社' };
/** The month's bags wait until a zone is a week old. */
const LATER = [SALE_GIFT_MONTH];
/** What newcomers can't do yet is listed all the same, but for two sales with a level of their own, and leagues. */
const NOT_FOR_NEWCOMERS = [SEVEN_DAY_CHARGE, SALE_GIFT_WEEK, SALE_GIFT_MONTH, DARK_NIGHT_BATTLEFIELD_LEAGUE];

// Each row holds a title, a moment, a player and the activities expected to have no tab. Those
// must stand in the order in which `ways` reaches them, since the arrays are compared in order.
test.each([
  ['on the first day of a round', begin + 60, VETERAN, LATER],
  ['on the middle day of a round', begin + 3.5 * DAY, VETERAN, LATER],
  ['on the last day of a round', end - 600, VETERAN, LATER],
  ['for a newcomer', begin + 3.5 * DAY, { level: 9, chapter: 2 }, NOT_FOR_NEWCOMERS],
])('%s every activity has a page with something on it', async (_, moment, who, without) => {
  const game = await enterCity({ ...who, date: new Date(moment * 1000).toISOString() });
  // Makes the player's zone as young as the newest one. It has to happen before the centre opens,
  // because the panel looks up its entries then and keeps them.
  getConfigStruct('mserverinfoMap', getZoneID())!.iopentime = getConfigStruct('mserverinfoMap', NEWEST)!.iopentime;
  stage.resize(844, 390);
  const [missing, empty]: [number[], string[]] = [[], []];
  const unreadable = new Set<string>();
  for (const [group, mode, activities] of ways) {
    const path = 'mainactivity/mainactivitypanel';
    const centre = (await game.open(path, ...(group === undefined ? [] : [group]))) as mainactivitypanel;
    // Does nothing for rankings and wishes: their mode is undefined, and the group was already
    // given on opening.
    centre.shiftMode(mode);
    for (const activity of activities) {
      const module = findModule(activity);
      if (!module) missing.push(activity);
      if (!module) continue;
      centre.jumpSubMode(activity);
      // A page is loaded only when its tab is first chosen, so it needs some time before it can be
      // looked at.
      await game.run(0.7);
      // The panel hides all other pages, so at most one is active. If none is, the page didn't
      // load, and it's counted as empty below.
      const page = centre.nodeRight.children.find(({ active }) => active);
      const views = page?.getComponentsInChildren(ScrollView) ?? [];
      // A page without a scroll view passes as it is. Of several views, one with something visible
      // in it is enough.
      if (!page || (views.length && !views.some(({ content }) => content?.children.some(({ active }) => active))))
        empty.push(module.name);
      for (const flaw of findFlaws()) if (!flaw.startsWith('sprite without')) unreadable.add(flaw);
    }
    centre.hide();
    await game.run(0.5);
  }
  // Compared together, so that a failure shows both the missing and the empty ones.
  expect([missing, empty]).toEqual([without, []]);
  expect([...unreadable]).toEqual([]);
});

test('whoever stands in an activity when it ends hears of it, loses nothing, and stands in the next one', async () => {
  const items = { [ITEMID_SANDERS_FAN]: 100 };
  const game = await enterCity({ level: 40, chapter: 6, date: new Date((end - 60) * 1000).toISOString(), items });
  const centre = (await game.open('mainactivity/mainactivitypanel')) as mainactivitypanel;
  centre.jumpSubMode(lists.TIME_LIMIT_ACTIVITY_TYPE.ITEM_EXCHANGE);
  await game.run(1);
  // The visit began 60 seconds before the end, so 120 more lead about a minute into the next
  // round.
  game.later(120);
  // The panel looks at the clock every 100 / 60, about 1.67 seconds; four steps of 0.5 make 2 and
  // so cover one look.
  for (let i = 0; i < 4 && !game.toast(); i++) await game.run(0.5);
  expect(game.toast()).toContain('活动已结束');
  await game.tap('btnExchange', 1);
  await game.tap('buybtn');
  await game.run(1);
  // The exchange takes 20 of the 100, and it's made after the round has changed: the page must
  // work in the new one.
  expect(game.item(ITEMID_SANDERS_FAN)).toBe(80);
  // A tab whose end has passed shows no time left, so this text proves that the list was made
  // anew.
  expect(game.node('nodeTypeList')!.text).toContain('以物易物 剩余');
});

test('what is done elsewhere counts on the page of its target', async () => {
  const { CONSUME_REACH, DIVINE_VIP_BUY_ITEM, LUCKY_TURNTABLE_HIGH } = lists.TIME_LIMIT_ACTIVITY_TYPE;
  const items = { [ITEMID_SHELL_MONEY]: 900, [ITEMID_LUCKY_TURNTABLE_HIGH]: 10 };
  const game = await enterCity({ level: 60, chapter: 12, items });
  const centre = (await game.open('mainactivity/mainactivitypanel')) as mainactivitypanel;
  // Gives the text of the page with targets, or an empty string if there is none. For the shop
  // below only the jump matters.
  const page = async (kind: number) => {
    centre.jumpSubMode(kind);
    await game.run(1);
    return game.node('activityflyingkitemodule')?.text ?? '';
  };
  expect(await page(CONSUME_REACH)).toContain('0/200');
  await page(DIVINE_VIP_BUY_ITEM);
  await game.tap('btnBuy', 0);
  await game.tap('okbtn');
  await game.run(1);
  // Beside the awards.
  await game.tap('mainactivitypanel/btnclose');
  // This page was loaded before the purchase and kept, so the new count shows that choosing its
  // tab again brings it up to date.
  expect(await page(CONSUME_REACH)).toContain('200/200');
  // A wheel opens over the page.
  expect(await page(LUCKY_TURNTABLE_HIGH)).toContain('0/10');
  await game.tap('btnGoto', 0);
  await game.run(1);
  await game.tap('btn_ten');
  // Something may lie over the wheel and take a tap, so it's tried up to three times.
  for (let i = 0; i < 3 && game.node('luckdialpanel'); i++) await game.tap('luckdialpanel/closebtn');
  // Read without choosing the tab again: the page under the wheel has to follow by itself.
  expect(game.node('activityflyingkitemodule')!.text).toContain('10/10');
});

test('in the first week of a zone each day has a ranking for its beauty, which is the same when it has ended', async () => {
  const game = await enterCity(VETERAN);
  const now = getServerTime();
  const { SINGLE_DAY_BEAUTY_CHARM_RANK: TODAY } = lists.TIME_LIMIT_ACTIVITY_TYPE;
  const [opening, editions] = [getConfigStruct('mserverinfoMap', getZoneID())!, { ...configDb.mTypeRankActiveCF }];
  // The configuration outlives the test, so the table is put back even if an expectation fails.
  onTestFinished(() => void (configDb.mTypeRankActiveCF = editions));
  // The first and the last of the seven days, and the first day after them.
  const asked = [0, 6, 7].map((day) => {
    opening.iopentime = now - day * DAY;
    const type = SCORE_RANK_BEAUTY_ALL_GLAMOUR_FIRST + day;
    // It runs from yesterday until tomorrow in each case, so only the zone's age can make the last
    // lookup give null.
    const edition = create(TRankActiveCFSchema, { iactiveid: 1, iputontime: now - DAY, iputofftime: now + DAY });
    configDb.mTypeRankActiveCF = { [type]: create(TypeRankActiveCFSchema, { mrankactivecf: { 1: edition } }) };
    getProfileDb()!.strankactivedb!.mrankacive[type] = 1;
    const module = findModule(TODAY);
    if (!module) return null;
    const page = buildRanking().getComponent(activityghostvalleyrankmodule)!;
    page.show(module.params);
    return [page.getScoreRankType(false), page.getScoreRankType(true)];
  });
  await game.run(0.5);
  // The types count up from 36: day 0 gives 36, day 6 gives 36 + 6 = 42, and day 7 has no ranking
  // although one was put on for it.
  expect(asked).toEqual([[36, 36], [42, 42], null]);
});
