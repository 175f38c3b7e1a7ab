/*
 * Plays through the activity centre and checks what a player would see there: tabs, texts, red
 * points and lists. Before each test a game is started with a player of level 60 in a league, and
 * open stores the panel in a shared variable through which the tests steer it. Taps and jumps are
 * followed by game.run where the result needs time to appear.
 */
import { beforeEach, expect, test } from 'vitest';
import { play } from '../../../../tests/game';
import { GOOD_CHARGE_TYPE, TIME_LIMIT_ACTIVITY_TYPE } from '../../../data/activitykinds';
import { postEvent } from '../../../data/notification';
import { userEvent } from '../../../data/userevent';
import { Button, Label, stage } from '../../../engine';
import { ITEMID_MONEY } from '../../../proto';
import { openStandIn } from '../../../workshop/standin';
import { mainactivitytypeitem } from '../mainactivitytypeitem';
import type { mainactivitypanel } from './mainactivitypanel';

let game: Awaited<ReturnType<typeof play>>;
let panel: mainactivitypanel;
beforeEach(async () => {
  game = await play({ level: 60, league: '灯下社' });
});
/**
 * The values are passed on to the panel; the tests below use 3 to reach the rankings.
 */
const open = async (...values: unknown[]) => {
  panel = (await game.open('mainactivity/mainactivitypanel', ...values)) as mainactivitypanel;
  await game.run(1);
};
const titleOf = ({ node }: mainactivitytypeitem) => node.find('lblTitle')?.getComponent(Label)?.text;
/** Taps the tab of this name. */
async function choose(title: string) {
  // Searches the tabs present at this moment. A title that is not among them makes the click below
  // throw, which is why tests for tabs near the end scroll there first.
  const tab = [...stage.scene!.getComponentsInChildren(mainactivitytypeitem)].find((cell) => titleOf(cell) === title);
  tab!.getComponent(Button)!.click();
  await game.run(1);
}
const titles = () => [...stage.scene!.getComponentsInChildren(mainactivitytypeitem)].map(titleOf);

test('a day of logging in is paid on its page, once, before the player’s eyes', async () => {
  // The red point in the city means its tab, which stands far down in the list.
  await open();
  expect(titles()).toContain('连日点灯');
  // A function, so that the text is read anew after the claim.
  const page = () => game.node('activityflyingkitemodule')!.text;
  expect([page().includes('连续登录1天'), page().includes('已领取')]).toEqual([true, false]);
  const before = game.item(ITEMID_MONEY);
  await game.tap('btnGet');
  await game.run(1);
  // Once the award is taken, the button to claim it is no longer found, so it can't be tapped a
  // second time.
  expect([page().includes('已领取'), game.node('btnGet')]).toEqual([true, null]);
  expect(game.item(ITEMID_MONEY)).toBeGreaterThan(before);
});

test('groups keep their pages apart, and a way from elsewhere leads to its tab', async () => {
  await open();
  const first = titles();
  await game.tap('toggle2');
  await game.run(1);
  expect([titles().includes('月卡'), first.includes('月卡')]).toEqual([true, false]);
  panel.shiftMode(0);
  // The event carries the activity's number raised by 10_000, and the panel has to find the tab
  // from that.
  postEvent(userEvent.mainactivitypanel, 10_000 + TIME_LIMIT_ACTIVITY_TYPE.FLY_GLEDE_MISSION);
  await game.run(1);
  expect(titles()).not.toContain('月卡');
  expect(game.node('activityflyingkitemodule')!.text).toContain('乘纸鸢');
});

test('a ranking lists who leads, and what the places are worth', async () => {
  await open(3);
  // Opened this way, the panel offers no groups to switch between.
  expect(game.node('toggle0')).toBeNull();
  panel.jumpSubMode(TIME_LIMIT_ACTIVITY_TYPE.SCORE_RANK_DOT_MORE_HAND);
  await game.run(1);
  expect(game.node('activityrankplayeritem')).not.toBeNull();
  expect(game.node('scrollViewGhostValleyGift')!.text).toContain('排名：2~3');
  const hasGift = () => panel.node.find('activityghostvalleyrankmodule')!.find('redpoint')!.active;
  // Read before the tap, because the claim puts the red point out.
  const seen = [hasGift()];
  await game.tap('btnDailyGift');
  await game.run(1);
  expect([...seen, hasGift()]).toEqual([true, false]);
});

test('the leagues of the battlefield and their members each have a list, asked for once', async () => {
  await open(3);
  panel.nodeTypeList.scrollToEnd();
  await game.run(1);
  await choose('联盟听风榜');
  const column = () => game.node('lblNameTitle')!.text;
  // Kept step by step, as one label serves both lists and changes with the tab.
  const seen = [column()];
  await game.tap('toggle2');
  seen.push(column());
  await game.tap('toggle1');
  expect([...seen, column()]).toEqual(['联盟', '盟友', '联盟']);
  // Rank and league stand in separate labels, so the s flag lets the dot match line breaks between
  // them. The league is the one given to the player in beforeEach.
  expect(game.node('activitydarknightbattlerankmodule')!.text).toMatch(/排名：1 .*联盟:灯下社/s);
});

test('a payment counts on every page, also on those that were looked at before', async () => {
  const leave = await openStandIn(null, async () => 'done');
  const { ADD_UP_RECHARGE } = TIME_LIMIT_ACTIVITY_TYPE;
  const { SALE_GIFT_WEEK, MONTH_CARD_SMALL } = GOOD_CHARGE_TYPE;
  const look = async (group: number, kind: number) => {
    await game.tap(`toggle${group}`);
    panel.jumpSubMode(kind);
    await game.run(1);
    return game.node('nodeRight')!.text;
  };
  await open(undefined);
  const before = [await look(0, ADD_UP_RECHARGE), await look(2, MONTH_CARD_SMALL)];
  // The space before 0/30 matters, as 10/30 would match without it. Both pages are visited before
  // the purchase, so that the later looks return to pages already seen.
  expect(before).toEqual([expect.stringContaining(' 0/30'), expect.stringContaining(' 0/30')]);
  await look(2, SALE_GIFT_WEEK);
  // The two purchases together must reach the 30 that is expected below.
  for (const place of [0, 1]) {
    await game.tap('btnBuy', place);
    await game.run(4);
  }
  expect(await look(2, MONTH_CARD_SMALL)).not.toContain(' 0/30');
  // The row caps its count at the goal, so 30/30 means that at least 30 was counted.
  expect(await look(0, ADD_UP_RECHARGE)).toContain('30/30');
  leave();
});

test.each(['走马灯榜', '联盟听风榜'])('%s, when it couldn’t be asked for, is asked for at the next tap', async (title) => {
  await open(3);
  // The first tab before scrolling is remembered so that the detour below avoids it as well as the
  // tested one.
  const [other] = titles();
  panel.nodeTypeList.scrollToEnd();
  await game.run(1);
  const rows = () => game.node('activityrankplayeritem');
  // The tap alone happens offline; the run after it gives the request time to fail before the rows
  // are read.
  await game.offline(() => choose(title));
  await game.run(15);
  const before = rows();
  // The detour makes the next tap a new choice of the tested tab.
  await choose(titles().find((each) => each !== title && each !== other)!);
  await choose(title);
  // No row while offline, and rows after the second tap, show that the failed request was
  // repeated.
  expect([before, rows()]).toEqual([null, expect.anything()]);
});

test('what is bought on a page is there at once, and the page counts it', async () => {
  const leave = await openStandIn(null, async () => 'done');
  await open(undefined);
  await game.tap('toggle2');
  await game.run(1);
  expect(game.node('salegiftbagitem')!.text).toContain('限购：1');
  await game.tap('btnBuy');
  await game.run(4);
  // The limit is 1, so a single purchase must switch the button off without the page being opened
  // again.
  expect(game.node('btnBuy')!.enabled).toBe(false);
  leave();
});
