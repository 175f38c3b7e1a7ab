/*
 * Plays the ranking screens through a simulated city: nodes are tapped by name, time is run on so
 * that answers and scene changes arrive, and texts or list data are read back. Most cases build
 * their own city, whose level, chapter and league decide what is open and what the player's own
 * row says. Requests made inside game.offline get no answer, which shows what a screen displays
 * while it waits. One case needs no city and checks the conversions of scores and figures
 * directly.
 */
import { expect, it } from 'vitest';
import { enterCity } from '../../../tests/city';
import { getProfileDb } from '../../data/datamanager';
import { stage } from '../../engine';
import {
  ITEMID_MONEY,
  SCORE_RANK_BEAUTY_GENTLE,
  SCORE_RANK_CAREER,
  SCORE_RANK_CROSS_LEAGUE,
  SCORE_RANK_FIGHT,
  SCORE_RANK_FIVE_ELE_FIRE,
  SCORE_RANK_HEARTBEAT,
  SCORE_RANK_PVE_PK,
} from '../../proto';
import { baseIdOf } from './figures';
import { scoreText } from './kinds';
import type { newrankinglistscene } from './newrankinglistscene';
import type { RankingEntry } from './rankinglistitem';
import type { rankinglistscene } from './rankinglistscene';

/**
 * Looked up anew at each call, since the component belongs to whichever scene is on stage at that
 * moment.
 */
const scene = () => stage.scene!.getComponent<newrankinglistscene>('newrankinglistscene')!;
/** Names the part of a row so that it can be tapped among its like. */
function mark(row: number, part: string, name: string): void {
  // Rows carry parts with the same names, so a tap by name could not tell them apart. The row must
  // be on show when it is marked.
  scene().board.list.getListItem(row)!.node.find(part)!.name = name;
}

// The steps build on one another: each panel has to be closed again before the next tap can reach
// the list behind it.
it('from the city to the place of honour: like, look at somebody, look into another league, enter one’s own', async () => {
  const game = await enterCity({ level: 40, chapter: 5, league: '慢慢来' });
  await game.tap('pai_1');
  await game.run(3);
  expect(stage.sceneName).toBe('NewRankingListScene');
  expect(game.node('mynode')?.text).toContain('阿试');

  // Six hands wait for praise; this one pays, and then rests.
  const money = game.item(ITEMID_MONEY);
  // Read before the tap, so that the check is for one more than before and not for a fixed number.
  const likes = Number(game.node('givelikenum')?.text);
  await game.tap('givelikenode');
  const paid = game.item(ITEMID_MONEY);
  expect([paid > money, Number(game.node('givelikenum')?.text)]).toEqual([true, likes + 1]);
  // The second tap on the same board must neither pay nor count again, so the money stays at what
  // the first one left.
  await game.tap('givelikenode');
  expect(game.item(ITEMID_MONEY)).toBe(paid);

  mark(0, 'playerhead', 'firsthead');
  await game.tap('firsthead');
  await game.run(1);
  // The top name and the first row belong to the same player, so the panel opened from that row
  // has to contain it.
  expect(game.node('rankinglistpersonalinfopanel')?.text).toContain(game.node('lblTop1')?.text);
  await game.tap('btnclose');
  await game.run(1);

  await game.tap('toggle_world');
  await game.run(1);
  // The two tabs exclude each other: choosing the second has to clear the first.
  expect(scene().toggles.map(({ checked }) => checked)).toEqual([false, true]);
  await game.tap('rankbg7');
  await game.run(1);
  // On the league board the player's own row names his league, 慢慢来, where the first board named
  // him.
  expect(game.node('mynode')?.text).toContain('慢慢来');
  await game.tap('rankbg7');
  const league = game.node('lblTop1') && scene().board.list.getListData<{ info: { sleaguename: string } }>(0)!.info.sleaguename;
  mark(0, 'btngoto', 'firstgoto');
  await game.tap('firstgoto');
  await game.run(1);
  expect(game.node('leagueaffairspanel')?.text).toContain(league);
  // Kept to prove further down that members of this league don't linger in the panel of the next
  // one.
  const member = game.node('leaguememberitem/lblName')!.text;
  await game.tap('btnclose');
  await game.run(1);
  // Of the next one only what the ranking tells is known before the answer comes.
  const next = scene().board.list.getListData<{ info: { sleaguename: string } }>(1)!.info.sleaguename;
  mark(1, 'btngoto', 'secondgoto');
  // With no answer coming, the hall can be filled from nothing but the row that was tapped.
  await game.offline(() => game.tap('secondgoto'));
  const hall = game.node('leagueaffairspanel')!.text;
  // In order: the new league's name is there, the former league's name and its member are gone,
  // and no button is offered yet.
  expect([hall.includes(next), hall.includes(league!), hall.includes(member), game.node('btn')]).toEqual([
    true,
    false,
    false,
    null,
  ]);
  await game.tap('btnclose');
  await game.run(1);
  // The first two rows had their buttons renamed, so this plain name no longer means them; the tap
  // leads into the player's own league.
  await game.tap('btngoto');
  await game.run(3);
  expect(stage.sceneName).toBe('LeagueMainScene');
  await game.tap('backbtn');
  await game.run(3);
  await game.tap('btnClose');
  await game.run(3);
  expect(stage.sceneName).toBe('MainScene');
  // Two taps on the hand and a tour of other boards leave exactly one praise on record, that of
  // the first board.
  expect(Object.keys(getProfileDb()!.strankrecorddb!.mlikeinfo)).toHaveLength(1);
});

// Two cities in a row: level 20 fails the gate of level 30, level 40 passes it but has no league.
it('whoever is too young for all zones stays where he is; who has no league is sent to find one', async () => {
  const young = await enterCity({ level: 20 });
  await young.go('NewRankingListScene');
  await young.tap('toggle_world');
  // The refused tap must also leave the first tab checked, or the tabs would disagree with the
  // list below them.
  expect([young.toast(), scene().toggles[0].checked]).toEqual([expect.stringContaining('30级开启'), true]);

  const free = await enterCity({ level: 40 });
  await free.go('NewRankingListScene');
  await free.tap('toggle_world');
  await free.run(1);
  // Two banners in a row: the second one's list is shown, though it could not be asked for at once.
  free.tap('rankbg3');
  await free.tap('rankbg7');
  await free.run(1);
  expect(free.node('mynode')?.text).toContain('尚未加入联盟');
  // The row's own type proves whose answer is on show: one for the third banner must not replace
  // that of the seventh.
  expect(scene().board.list.getListData<{ ranktype: number }>(0)!.ranktype).toBe(SCORE_RANK_CROSS_LEAGUE);
  await free.tap('btngoto');
  await free.run(1);
  // The same button that enters the hall for a member opens the list of leagues for a player
  // without one.
  expect(free.node('leaguelistpanel')).toBeTruthy();
});

it('what got lost comes with the next tap', async () => {
  const game = await enterCity({ level: 20 });
  // Gives undefined while the list has no first row, which is how an unanswered request shows
  // itself here.
  const listed = () => scene().board.list.getListData<{ ranktype: number } | undefined>(0)?.ranktype;
  // Two ways to ask again after a lost answer: another banner, or the tab of the player's own
  // zone.
  for (const next of ['rankbg2', 'toggle_local']) {
    await game.offline(() => game.go('NewRankingListScene'));
    expect(listed()).toBeUndefined();
    await game.tap(next);
    await game.run(1);
    expect(listed()).toBeDefined();
  }
  // The type left by the last round, against which the third banner's is compared at the end.
  const first = listed();
  await game.offline(() => game.tap('rankbg3'));
  // The old rows must go as soon as another board is chosen, even if the new ones don't come;
  // otherwise they would pass for its ranking.
  expect(listed()).toBeUndefined();
  // Tapping the banner that is already chosen has to ask again, since its first request was lost.
  await game.tap('rankbg3');
  await game.run(1);
  expect(listed()).not.toBe(first);
});

it('the campaign and each tower have a board of their own, also while nobody has climbed', async () => {
  const game = await enterCity({ level: 40, chapter: 5, stage: 3 });
  await game.open('ghostvalley/ghostvalleyrankpanel', SCORE_RANK_PVE_PK);
  await game.run(1);
  // The player stands before stage 3 of chapter 5, so the last stage he has cleared is 5-2.
  expect([game.node('lblvalue')?.text, game.node('mynode')?.text]).toEqual(['通关关卡', expect.stringContaining('5-2')]);
  await game.tap('btnclose');
  await game.run(1);
  await game.open('ghostvalley/ghostvalleyrankpanel', SCORE_RANK_FIVE_ELE_FIRE);
  await game.run(1);
  // Whoever hasn't climbed this tower is shown as unranked, with a dash for the value.
  expect([game.node('lblvalue')?.text, game.node('mynode')?.text]).toEqual(['层数', expect.stringMatching(/未入榜.*-/)]);
  await game.tap('btnclose');
  await game.run(1);
  // A list on which nobody stands.
  await game.open('ghostvalley/ghostvalleyrankpanel', SCORE_RANK_HEARTBEAT);
  await game.run(1);
  // The podium keeps its three places and fills each with the same placeholder, while the rows
  // below it have no text at all.
  expect([game.node('podium')?.text, game.node('ranks')?.text]).toEqual(['虚位以待 虚位以待 虚位以待', '']);
});

// A campaign score packs chapter and stage as chapter times 1000 plus stage: 12005 reads 12-5,
// 7000 reads 7-0. As fighting power the same 12005 stays a plain number.
it('values and figures are read as they travel', () => {
  expect([scoreText(SCORE_RANK_PVE_PK, 12_005), scoreText(SCORE_RANK_PVE_PK, 7000), scoreText(SCORE_RANK_FIGHT, 12_005)]).toEqual(
    ['12-5', '7-0', '12005'],
  );
  // Five digits stay as they are, six lose the last one (200352 gives 20035), and 12, which is no
  // figure, falls back to 20003.
  expect([20_035, 200_352, 300_071, 12].map(baseIdOf)).toEqual([20_035, 20_035, 30_007, 20_003]);
});

it('the older list shows one ranking at a time, with whoever is chosen in full height', async () => {
  const game = await enterCity({ level: 40 });
  await game.go('RankingListScene');
  const old = () => stage.scene!.getComponent<rankinglistscene>('rankinglistscene')!;
  const first = game.node('lblName')!.text;
  old().ranks.getListItem(1)!.node.name = 'second';
  await game.tap('second');
  // The name beside the full figure has to follow the chosen row and leave that of the first.
  expect(old().lblName.text).not.toBe(first);

  // Five likes a day; whoever gets one is thankful.
  old().ranks.getListItem(1)!.node.find('btnGiveLike')!.name = 'praise';
  // Taken out as a number before the tap, so that a later change to the row's data can't move the
  // value compared with.
  const { ilikenums } = old().ranks.getListData<RankingEntry>(1)!.player;
  await game.tap('praise');
  await game.run(0.5);
  expect([old().lblRemainGiveLikeNum.text, old().ranks.getListData<RankingEntry>(1)!.player.ilikenums]).toEqual([
    '4',
    ilikenums + 1,
  ]);
  expect(game.node('nodeDialog')?.text).toBeTruthy();

  await game.tap('btnBeautyList');
  await game.tap('btnListGentle');
  // Inside the beauty lists the career button is gone, and the first row's type tells which list
  // has been loaded.
  expect([game.node('btnCareerList'), old().ranks.getListData<RankingEntry>(0)!.type]).toEqual([null, SCORE_RANK_BEAUTY_GENTLE]);
  // Here the button only leads back from the beauty lists to the career list; tapped again from
  // there, at the end, it leaves the scene.
  await game.tap('btnClose');
  expect(old().ranks.getListData<RankingEntry>(0)!.type).toBe(SCORE_RANK_CAREER);
  await game.tap('btnHelp');
  await game.run(1);
  expect(game.node('rankinglistrewardexplainpanel')?.text).toContain('4～5名');
  await game.tap('btnclose');
  await game.run(1);
  await game.tap('btnClose');
  await game.run(3);
  expect(stage.sceneName).toBe('MainScene');
});
