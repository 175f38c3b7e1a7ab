/*
 * Lets the game run past four in the morning while the player stays where he is, and checks that
 * he gets the new day without going anywhere. Most tests start at 03:50, use something up, move
 * the clock 20 minutes and compare what a node says before and after. Others check that a
 * selection or scroll position survives, that longer stays bring fights, letters and events, and
 * that the client's records still agree with the gateway's after a month. Each case enters a city
 * of its own, so nothing used up in one reaches the next.
 */
import { expect, test } from 'vitest';
import { Deed, did } from '../gateway/player/deeds';
import { friendsOf } from '../gateway/player/friends';
import { lettersOf, send } from '../gateway/player/letters';
import type { Player } from '../gateway/player/player';
import { neighboursOf } from '../gateway/world/people';
import { getProfileDb } from '../src/data/datamanager';
import { DAY, MINUTE } from '../src/data/times';
import { getUserDb } from '../src/data/userdata';
import { input, ScrollView, stage } from '../src/engine';
import {
  AWARD_GET_STATUS_OVER,
  DAILY_GIFT_DRAGON_PASS,
  ITEMID_SHELL_MONEY,
  ITEMID_TREASURE_MAP,
  LOTTERY_WISHCALL_WANTED,
  MYSTERY_SHOP_TYPE_FAIR,
  MYSTERY_SHOP_TYPE_MAIN,
  TNightPeakRoleInfoSchema,
  type TProfileDb,
} from '../src/proto';
import type { panelbase } from '../src/shell/panelbase';
import { checkFriendPointRedPoint } from '../src/social/friends/friends';
import { readMail, receivedLetters } from '../src/social/mail/letters';
import { enterCity } from './city';

/**
 * Twenty item ids, 20001 to 20020, one of each.
 */
const people = Object.fromEntries(Array.from({ length: 20 }, (_, i) => [20001 + i, 1]));
const veteran = { level: 60, chapter: 20, vip: 5, league: '慢慢来', items: { ...people, [ITEMID_SHELL_MONEY]: 5000 } };
/**
 * Ten minutes before four. The step of 20 minutes used below ends at 04:10, so the change of day
 * lies between the two readings.
 */
const NIGHT = '2026-03-05T03:50:00+08:00';
/**
 * Arguments for mainactivitypanel, which choose what it opens with.
 */
const [RANKINGS, WISHES] = [3, 4];

/**
 * Called twice, first with the gateway's profile and then with the client's; player is the
 * gateway's in both calls. A case that changes a record outside the profile therefore sets both
 * sides itself and ignores the first argument. The result is unused, which lets a bare assignment
 * serve as the body.
 */
type Spend = (profile: TProfileDb, player: Player) => unknown;

/** What was used up yesterday, and what the node says before and after the morning: undefined if it isn't shown. */
test.each<[place: string, node: string, spend: Spend, before: string | undefined, after: string | undefined]>([
  [
    'HighLadderScene',
    'lblChallengeNum',
    (of) => Object.assign(of.stcrossladderroledb ?? {}, { ifreetimes: 0 }),
    '挑战次数：0',
    '挑战次数：5',
  ],
  [
    'NightPeakScene',
    'timestext',
    (_, player) => (player.record(TNightPeakRoleInfoSchema).ifreetimes = getUserDb('nightPeakRoleInfo')!.ifreetimes = 0),
    '剩余挑战：0',
    '剩余挑战：8',
  ],
  [
    'NightPeakScene',
    'levelpassawardfloatbox',
    (_, player) =>
      (player.record(TNightPeakRoleInfoSchema).mdayawardstatus = getUserDb('nightPeakRoleInfo')!.mdayawardstatus =
        { 1: 1, 2: 1, 3: 1 }),
    '20 获胜5次',
    '20 获胜1次',
  ],
  ['DarkNightBattleFieldScene', 'lblItemCost', (of) => (of.stcavespringdb!.ifreepknums = 0), '1', '0'],
  [
    'KingPeakScene',
    'btnDailyGift',
    (of) => Object.assign(of.stkingspeakdb!, { ikingsjuelv: 1, mdayaward: { 1: 1 } }),
    undefined,
    '领取',
  ],
  ['FlyGledePlatformScene', 'lblTravelTimes', (of) => (of.stflyingkitedb!.ijourneynums = 2), '今日出游：2/6', '今日出游：0/6'],
  ['LeagueMainScene', 'signinbtn', (of) => (of.stleagueselfdatadb!.isignnum = 1), undefined, ''],
  ['worldboss/worldbosspanel', 'btnChallenge', (of) => (of.stbossintrusiondb!.ifreepktimes = 0), undefined, '挑 战'],
  ['pve/pvequickkillpanel', 'lblFree', (of) => (of.stquickkilldb!.ifreetime = 0), '0次', '1次'],
  ['pve/sitecitypanel', 'costlab', (of) => Object.values(of.minstancedb).map((it) => (it.istillfreetimes = 0)), '0/3', '3/3'],
  ['pve/pverewardsyspanel', 'freerefreshbtn', (of) => (of.strewardsystemdb!.ifreetime = 0), undefined, '免费刷新'],
  ['beauty/beautyenergyexchangepanel', 'lblTips', (of) => (of.idayenergynums = 3), '（今日还可购买7次）', '（今日还可购买10次）'],
  [
    'notice/noticecontentmysterymarket',
    'lblTimes',
    (of) => Object.assign(of.mstmysteryshopdb[MYSTERY_SHOP_TYPE_FAIR], { ifreerefreshnums: 0, idayrefreshremainnum: 1 }),
    '今日剩余刷新：1',
    '今日剩余刷新：20',
  ],
  [
    'mainactivity/mainactivitypanel',
    'lblYubeiNum',
    (of) => (of.mlotterydb[LOTTERY_WISHCALL_WANTED].ifreetimes = 3),
    '今日玉贝许愿：3/50',
    '今日玉贝许愿：0/50',
  ],
])('whoever stays in %s until the morning reads of the new day', async (place, node, spend, before, after) => {
  const game = await enterCity({ ...veteran, date: NIGHT });
  const isPanel = place.includes('/');
  // A slash in the place marks a panel, which is opened; a name without one is a scene to go to.
  const visit = async () => {
    const panel = isPanel ? await game.open(place, ...(place.startsWith('mainact') ? [WISHES] : [])) : await game.go(place);
    await game.run(1);
    return panel as panelbase | undefined;
  };
  // Some records are made only by the first visit.
  const panel = await visit();
  const player = game.gateway.everyone(1)[0];
  // No request is sent for what is used up here, so both sides have to be changed by hand. If only
  // one were, client and gateway would disagree before the morning came.
  spend(player.profile, player);
  spend(getProfileDb()!, player);
  // Leaving and coming back makes the place show the figures just changed; otherwise the reading
  // at night could still be that of the first visit.
  if (panel) panel.hide();
  else await game.go('MainScene');
  await game.run(1);
  await visit();
  // Undefined when the node isn't there, which is what the cases with an undefined before expect.
  const night = game.node(node)?.text;
  game.later(20 * MINUTE);
  await game.run(3);
  // Compared whole and not in part: '挑战次数：0' has to become exactly '挑战次数：5'.
  expect([night, game.node(node)?.text]).toEqual([before, after]);
});

type Game = Awaited<ReturnType<typeof enterCity>>;

/** What the player does until the morning, and the words by which he sees that it has come. */
test.each<[place: string, spend: (game: Game) => PromiseLike<unknown>, node: string, before: string, after: string]>([
  [
    'PveMainScene',
    async (game) => {
      // The gift has to be ready to take before the night's reading, so its minute is waited out
      // first. After the morning the full minute is expected again.
      game.later(MINUTE);
      await game.run(MINUTE + 1);
    },
    'onlinegiftitem',
    '20 可领取',
    '20 00:01:00',
  ],
  ['SchoolBattleScene', (game) => game.tap('awardbtn'), 'battleawardpanel', '200 30000 100', '51~200'],
  [
    'LeagueMainScene',
    async (game) => {
      // The order matters: each tap needs the button that the one before has brought up.
      for (const button of ['affairsbtn', 'lucklybtn', 'btnopen']) await game.tap(button);
      await game.run(6);
    },
    'btnopen',
    '舀过了',
    '舀一勺',
  ],
  [
    'NightPeakEnterScene',
    async (game) => {
      await game.open('nightpeak/nightpeakfamepanel');
      await game.tap('btnWorship');
    },
    'btnWorship',
    '已致敬',
    '致敬',
  ],
  [
    'MainScene',
    (game) => game.open('mainactivity/mainactivitypanel', RANKINGS),
    'activityfatepetmoudle',
    '战斗获胜10场',
    '撕下5张榜文',
  ],
  [
    'MainScene',
    async (game) => {
      // Two visits are entered at the gateway before the panel opens, so it starts at 2/2 without
      // anybody being visited. The morning has to bring it back to 0/2.
      did(game.gateway.everyone(1)[0], Deed.visit, 2);
      await game.open('mainscene/wartokenpanel');
      await game.tap('toggle2');
    },
    'wartokenpanel',
    '拜访美人2次 2/2 领取',
    '拜访美人2次 0/2',
  ],
  [
    'MainScene',
    async (game) => {
      did(game.gateway.everyone(1)[0], Deed.visit, 5);
      await game.open('goodcharge/treasureaccesspanel', ITEMID_TREASURE_MAP);
    },
    'treasureaccesspanel',
    '拜访美人5次 5/5 1 领取',
    '拜访美人5次 0/5',
  ],
])('in %s the morning comes to what lies over it, too', async (place, spend, node, before, after) => {
  const game = await enterCity({ ...veteran, date: '2026-03-05T03:50' });
  await game.go(place);
  await game.run(1);
  // Has to be finished before the reading at night, since some cases open the very panel that is
  // read.
  await spend(game);
  await game.run(1);
  const night = game.node(node)?.text;
  game.later(20 * MINUTE);
  await game.run(4);
  const morning = game.node(node)?.text;
  // Only a part of the text is compared, because a whole panel says much more than the words that
  // matter.
  expect([night, morning]).toEqual([expect.stringContaining(before), expect.stringContaining(after)]);
  // Needed because one text can contain the other: '已致敬' contains '致敬', so a button that never
  // changed would pass the line above.
  expect(morning).not.toBe(night);
});

/**
 * Pulls a list 500 to the left in three moves, with frames between them so that the list follows
 * the finger. The two seconds at the end let it come to rest before its place is read.
 */
const drag = async (game: Game, list: string) => {
  const { x, y } = stage.scene!.find(list)!.toWorld({ x: 0, y: 0 });
  input.touch('touchstart', 0, x, y);
  for (const way of [100, 300, 500]) {
    input.touch('touchmove', 0, x - way, y);
    await game.run(0.1);
  }
  input.touch('touchend', 0, x - 500, y);
  await game.run(2);
};
/**
 * Rounded, so that a tiny remainder of the movement doesn't count as a change of place.
 */
const placeOf = (list: string) => Math.round(stage.scene!.find(list)!.getComponent(ScrollView)!.getScrollOffset().x);

/** Where the player is, before and after he has chosen or scrolled; the morning changes nothing about it. */
test.each<[place: string, go: (game: Game) => PromiseLike<unknown>, where: (game: Game) => unknown]>([
  ['mail/mailpanel', (game) => game.tap('mailitem', 1), (game) => game.node('lblMailTitle')?.text],
  ['mainscene/wartokenpanel', (game) => drag(game, 'street/strip'), () => placeOf('street/strip')],
  ['NewRankingListScene', (game) => game.tap('newrankinglistitem', 2), (game) => game.node('lblvalue')?.text],
  ['SchoolBattleScene', (game) => game.tap('schoolbattlerankitem', 0), (game) => game.node('namebgnode/namelab')?.text],
  ['HighLadderScene', (game) => drag(game, 'listContent'), () => placeOf('listContent')],
])('in %s nobody loses his place in the morning', async (place, go, where) => {
  const game = await enterCity({ ...veteran, date: NIGHT });
  const [player] = game.gateway.everyone(1);
  // Four letters give the mail panel something to choose from: the case taps the one at index 1,
  // which has to change the title shown.
  for (const gift of Object.keys(player.conf.mgiftmsginfo).slice(0, 4)) send(player, Number(gift));
  readMail();
  await game.run(1);
  if (place.includes('/')) await game.open(place);
  else await game.go(place);
  await game.run(1);
  const first = where(game);
  await go(game);
  const chosen = where(game);
  // Guards the last check. If the tap or drag had done nothing, the place would be the same after
  // the morning without proving anything.
  expect(chosen).not.toBe(first);
  game.later(20 * MINUTE);
  await game.run(4);
  expect(where(game)).toBe(chosen);
});

// Starts on a Friday at 22:00. Five steps of twelve hours lead to Monday at 10:00, past three
// mornings, and the player remains in the city throughout.
test('whoever stays in the city for days hears of free fights, and of what begins meanwhile', async () => {
  const game = await enterCity({ ...veteran, date: '2026-03-06T22:00:00+08:00' });
  const player = game.gateway.everyone(1)[0];
  // Set on both sides, so the 8 expected below can't be left over from the start.
  player.record(TNightPeakRoleInfoSchema).ifreetimes = getUserDb('nightPeakRoleInfo')!.ifreetimes = 0;
  // The friendships are written straight into the gateway's record, under zone and uin, with
  // nothing sent or taken yet.
  for (const { zone, uin } of neighboursOf(player).slice(0, 5))
    friendsOf(player).friends[`${zone}_${uin}`] = { points: 0, sent: false, given: false, taken: false };
  for (let halfDay = 0; halfDay < 5; halfDay++) {
    game.later(720 * MINUTE);
    await game.run(3);
  }
  expect(getUserDb('nightPeakRoleInfo')!.ifreetimes).toBe(8);
  // Compares the order as well as the titles, so a letter that is missing, doubled or misplaced on
  // the client shows up.
  expect(receivedLetters().map(({ ititleid }) => ititleid)).toEqual(lettersOf(player).map(({ ititleid }) => ititleid));
  expect(checkFriendPointRedPoint()).toBe(true);
  // On Mondays a tournament begins that nobody had announced on Friday.
  await game.go('MainScene');
  await game.run(1);
  expect(game.node('btn_battlemarry')).toBeTruthy();
});

// Begins two seconds before four and looks after each small step, since a row that is right before
// and after could still lose the button for a moment in between.
test('offers whose next turn begins in the morning stay in their row meanwhile', async () => {
  const game = await enterCity({ ...veteran, date: '2026-03-05T03:59:58+08:00' });
  const seen: boolean[] = [];
  for (let second = 0; second < 15; second++) {
    game.later(1);
    await game.run(0.5);
    seen.push(game.node('btn_limittimeactivity') !== null);
  }
  expect(seen).not.toContain(false);
});

// The steps of 1, 7 and 23 days add up to 31, with both sides compared after each.
test('whoever stays for a month has the gifts and calendars of everybody', async () => {
  const game = await enterCity({ ...veteran, date: NIGHT });
  await game.go('FlyGledePlatformScene');
  await game.go('MainScene');
  const player = game.gateway.everyone(1)[0];
  // Picks the same values from either profile, so that one comparison covers them and a difference
  // is reported under its name.
  const read = (of: TProfileDb) => ({
    gifts: Object.values(of.stdailygifttypedb!.mdailygiftdb).map(({ istatus }) => istatus),
    refreshes: of.mstmysteryshopdb[MYSTERY_SHOP_TYPE_MAIN].ifreerefreshnums,
    calendars: [of.stdaysignactivedb!, of.stsevendayloginactivedb!].map(({ bnewzone, iactiveid }) => [bnewzone, iactiveid]),
    rankings: of.strankactivedb!.mrankacive,
    wheel: of.stluckyturntablehighdb!.iactiveid,
    watch: of.stdragonpassdb!.ibegintime,
    journeys: of.stflyingkitedb?.ijourneynums,
    house: of.sttreasuredb!.iid,
  });
  for (const days of [1, 7, 23]) {
    const { stdailygifttypedb, mstmysteryshopdb, stflyingkitedb } = getProfileDb()!;
    // Only the client's profile is changed here. The gateway's stays as it is, so the two can
    // agree afterwards only if the client has renewed its values.
    stdailygifttypedb!.mdailygiftdb[DAILY_GIFT_DRAGON_PASS].istatus = AWARD_GET_STATUS_OVER;
    mstmysteryshopdb[MYSTERY_SHOP_TYPE_MAIN].ifreerefreshnums = 0;
    if (stflyingkitedb) stflyingkitedb.ijourneynums = 6;
    game.later(days * DAY);
    await game.run(3);
    const [mine, theirs] = [getProfileDb()!, player.profile].map(read);
    // The watch is set to 0 on both sides because its two times may differ a little; the next line
    // allows less than a minute between them.
    expect({ ...mine, watch: 0 }).toEqual({ ...theirs, watch: 0 });
    expect(Math.abs(mine!.watch - theirs!.watch)).toBeLessThan(MINUTE);
  }
});
