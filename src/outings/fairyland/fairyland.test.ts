/*
 * Plays the isles and the intruders' waters from end to end: a test starts a game with a chosen
 * player, taps nodes by name, lets time pass, and compares node texts, item counts and the state
 * behind isles(). Time moves in two ways. game.later makes the clock leap, and a run or a touch
 * has to follow before the game can react to it. The sums expected depend on the starting items of
 * the two players below.
 */
import { expect, test, vi } from 'vitest';
import { PlainServer } from '../../../gateway/doors/plain';
import { play } from '../../../tests/game';
import { getLoginDataOut, getMagicHerb, getServerTime, setGuideValue } from '../../data/datamanager';
import { WAKE_GUIDE_KEY } from '../../data/guidekeys';
import { services, stage } from '../../engine';
import {
  ITEMID_MONEY as COINS,
  create,
  ITEMID_SHELL_MONEY as JADE,
  LINEUP_GENERAL_TEAM_FAIRYLAND,
  TLineUpTeamGeneralDbSchema,
  ITEMID_FAIRYLAND_BUILDING_UP as WOOD,
} from '../../proto';
import { getCurrentSceneScript } from '../../shell/navigation';
import type { fairylandIntruderscene } from './fairylandIntruderscene';
import { houseAt, isles } from './isles';

/**
 * The offset is part of the date, so the games start at the same moment in whatever time zone the
 * tests run.
 */
const date = '2026-02-17T10:00:00+08:00';
/**
 * The 20,000 coins are the base of later sums: the house on place 10 costs 5,000, which leaves the
 * 15,000 that two tests expect.
 */
const newcomer = { level: 22, chapter: 4, stage: 6, date, items: { [COINS]: 20_000 } };
const owner = { level: 30, chapter: 6, date, items: { [COINS]: 2_000_000, [JADE]: 3_000, [WOOD]: 900 } };

type Game = Awaited<ReturnType<typeof play>>;

/**
 * The scene gets one run before it is handed back, so that a test can tap its nodes straight away.
 */
async function visit(scene: string, settings: Parameters<typeof play>[0], Server?: typeof PlainServer) {
  const game = await play(settings, Server);
  await game.go(scene);
  await game.run(1);
  return game;
}
/** Touches something, and waits for what comes of it. */
async function touch(game: Game, ...names: string[]): Promise<void> {
  // The names are taken strictly in turn, with a run between them, because a later one may sit on
  // a panel that an earlier one opens: 'build_10/touch' brings up the panel that holds
  // 'deletebtn', and that one leads to 'okbtn'.
  for (const name of names) {
    await game.tap(name);
    await game.run(1);
  }
}

test('a finger in the city leads there, once', async () => {
  const game = await play(newcomer);
  setGuideValue(WAKE_GUIDE_KEY.GUIDE_GHOST_VALLEY_FIRST, true);
  await game.go('MainScene');
  await game.run(6);
  // More than one panel may greet the player, so they are closed until no close button is left;
  // otherwise one could cover the finger.
  while (game.node('btnclose')) await touch(game, 'btnclose');
  expect(game.node('btnFairyland/click')).not.toBe(null);
  await touch(game, 'btnFairyland');
  await game.run(2);
  expect(stage.sceneName).toBe('FairylandScene');
  await touch(game, 'backbtn');
  await game.run(4);
  // The missing finger on the way back is what proves the "once" of the title.
  expect([stage.sceneName, game.node('btnFairyland/click')]).toEqual(['MainScene', null]);
});

test('a newcomer builds, waits a minute and collects', async () => {
  const game = await visit('FairylandScene', newcomer);
  expect(game.node('build_10/arrownode')).not.toBe(null);
  // A plain tap without the wait of touch, because the toast is read at once. Place 12 is refused
  // here; the owner's test opens it by raising the main house.
  await game.tap('build_12/touch');
  expect(game.toast()).not.toBe('');
  await game.run(4);

  await touch(game, 'build_10/touch');
  expect(game.node('fairylandselectpanel')!.text).toContain('铜铃坊(0/3)');
  await touch(game, 'buildbtn');
  // 20,000 less 5,000 for the house, and the panel has closed by itself.
  expect([game.item(COINS), game.node('fairylandselectpanel')]).toEqual([15_000, null]);
  // Just the front of the time is compared, since the rest runs on while the test does.
  expect(game.node('build_10/timelabel')!.text).toMatch(/^00:0/);
  // The clock may leap over the end.
  game.later(90);
  await game.run(2);
  // Status 2 is a house that stands. The tests below also meet 3, a house still being built, and
  // 1, a place with nothing on it.
  expect(houseAt(10)).toMatchObject({ icurrlevel: 1, istatus: 2 });

  game.later(3600);
  await game.run(1);
  await touch(game, 'build_10/harvestnode');
  expect(game.toast()).toContain('铜钱');
  // One hour has to bring more than 800 coins on top of the 15,000 left after building.
  expect(game.item(COINS)).toBeGreaterThan(15_800);
  await touch(game, 'backbtn');
  await game.run(2);
  expect(stage.sceneName).not.toBe('FairylandScene');
});

test('a house whose answer is lost is paid once, and stands', async () => {
  const game = await visit('FairylandScene', newcomer);
  await touch(game, 'build_10/touch');
  const { http } = services;
  let sent = 0;
  // The first request does go out, so the server carries it out and takes the coins, but its
  // answer reaches the client as an error. From the second on, sent is above 0 and requests pass
  // unchanged.
  services.http = (request) => http(sent++ ? request : { ...request, onDone: () => request.onError?.() });
  await touch(game, 'buildbtn');
  await game.run(12);
  // Whether the panel stays open after the failure is left open here; both ways are accepted.
  if (game.node('fairylandselectpanel')) await touch(game, 'btnclose');
  await touch(game, 'backbtn');
  await game.run(3);
  await game.go('FairylandScene');
  await game.run(2);
  // Paying twice would leave 10,000. The scene was left and entered again, so the house under
  // construction comes from what the server knows.
  expect([houseAt(10)!.istatus, game.item(COINS), game.node('build_10/buildingnode') !== null]).toEqual([3, 15_000, true]);
});

test('houses grow with wood, workmen hurry for jade, and everything is collected at once', async () => {
  const game = await visit('FairylandScene', owner);
  // The last of five kinds, and what it is good for.
  await touch(game, 'build_1/touch');
  // The second argument picks among nodes of the same name and counts from 0, so 4 is the fifth.
  await game.tap('btnHelp', 4);
  await game.run(1);
  expect(game.node('fairylandpreviewpanel')!.text).toContain('+0.6%');
  await touch(game, 'btnclose');
  await game.tap('itembg', 1);
  await touch(game, 'buildbtn');
  expect(houseAt(1)!.ibuildingtype).toBe(5);
  await touch(game, 'build_3/touch');
  await game.tap('itembg', 2);
  await touch(game, 'buildbtn');
  // No kind is picked for these places; the panel's own choice is built.
  for (const place of [2, 10, 11, 13]) await touch(game, `build_${place}/touch`, 'buildbtn');
  game.later(70);
  await game.run(2);

  // Place 10 can't grow before the main house, which is place 0 behind build1btn, has reached
  // level 2. The tap on the button must therefore change nothing.
  await touch(game, 'build_10/touch');
  expect(game.node('fairylandbuildpanel')!.text).toContain('灯母台达到2级');
  await touch(game, 'fairylandbuildpanel/buildbtn');
  // Refused: the panel stays.
  expect([game.node('fairylandbuildpanel') !== null, houseAt(10)!.icurrlevel]).toEqual([true, 1]);
  await touch(game, 'btnclose', 'build1btn', 'fairylandmainpanel/buildbtn');
  // 900 less 876: 24 wood are gone once the main house is being raised.
  expect([game.item(WOOD), game.node('build1btn/timelabel')!.text.slice(0, 3)]).toEqual([876, '00:']);
  await touch(game, 'build1btn', 'quickenbtn', 'okbtn');
  // With the main house at level 2, place 12 is free to build on.
  expect([houseAt(0)!.icurrlevel, houseAt(12)!.istatus]).toEqual([2, 1]);

  game.later(4 * 3600);
  const coins = game.item(COINS);
  await touch(game, 'onekeygetbtn');
  expect(game.item(COINS)).toBeGreaterThan(coins + 3_000);
  await touch(game, 'build_10/touch', 'deletebtn', 'okbtn');
  expect(houseAt(10)!.istatus).toBe(1);
});

test('a server that leaves out what is known anyway has a main house, and intruders about whom nobody asks all the time', async () => {
  const game = await visit('FairylandScene', owner, PlainServer);
  await touch(game, 'build1btn');
  expect(game.node('fairylandmainpanel')!.text).toContain('建筑上限');

  await game.go('FairylandIntruderScene');
  await game.run(1);
  // The spy comes after the scene's own first request, so it counts just those that follow.
  const asked = vi.spyOn(getCurrentSceneScript() as fairylandIntruderscene, 'reqSendBossInfo');
  // Twenty seconds pass one by one, with a short run after each, so that a request repeated by the
  // second would show up.
  for (let second = 0; second < 20; second++) {
    game.later(1);
    await game.run(0.1);
  }
  expect(asked).not.toHaveBeenCalled();
  // A line-up without anybody is none.
  getLoginDataOut('mtypegeneralteam')![LINEUP_GENERAL_TEAM_FAIRYLAND] = create(TLineUpTeamGeneralDbSchema);
  // The emptied line-up must not count as manned, so the right button has to open the line-up
  // panel instead of starting a fight.
  await touch(game, 'boat_0', 'confirmbtn_right');
  expect(game.node('pvelinepanel')).not.toBe(null);
});

test('intruders are swept, fought before our eyes, and come again', async () => {
  const game = await visit('FairylandIntruderScene', owner);
  // A function, so that each check reads the present state and not the one from before a fight.
  const guests = () => isles()!.stfairylandbossdb!.mbossinfo;
  const boat = Object.keys(guests()).find((place) => guests()[Number(place)].ibosstype === 1)!;
  await touch(game, `boat_${boat}`, 'confirmbtn_left', 'btnMaxmun', 'btnConfirm');
  // Nobody stands in the line-up of the isles yet.
  for (const place of [0, 1, 2]) await game.tap('pethead', place);
  await game.run(1);
  // Confirming the line-up closes its panel, and with that the sweep that was waiting for it is
  // sent.
  await touch(game, 'okbtn');
  await game.run(2);
  expect([guests()[Number(boat)].icurhp, getMagicHerb() < 25]).toEqual([0, true]);
  expect(game.node('pveresult')).not.toBe(null);
  await game.run(3);
  await touch(game, 'clickarea');
  expect(game.node('fairylandbossinfopanel')!.text).toContain('0%');
  // The line-up stands by now, so this time the right button leads straight into the fight.
  await touch(game, 'btnclose', 'boat_0', 'confirmbtn_right');
  await game.run(2);
  expect(stage.sceneName).toMatch(/FightScene/);
  // The length of a fight isn't known beforehand: it runs in steps of 3 until the result can be
  // clicked away, and gives up after 60 steps.
  for (let tries = 0; !game.node('clickarea') && tries < 60; tries++) await game.run(3);
  await game.run(5);
  await touch(game, 'clickarea');
  await game.run(3);
  // The great ship has to keep its damage, while the player is back where he came from.
  expect([stage.sceneName, guests()[0].icurhp < guests()[0].ifullhp]).toEqual(['FairylandIntruderScene', true]);
});

test('who looks at the great ship sees its time run on when a boat beside it leaves', async () => {
  const game = await visit('FairylandIntruderScene', owner);
  await touch(game, 'boat_0');
  const left = () => /\d\d:\d\d:\d\d/.exec(game.node('fairylandbossinfopanel')!.text)![0];
  const ends = Object.values(isles()!.stfairylandbossdb!.mbossinfo).map(({ ibosslifetime }) => ibosslifetime);
  // Five seconds past the earliest departure: if that boat leaves in 3,600 seconds, the clock
  // leaps 3,605. The scene then loads anew and drops all countdowns, among them the one of the
  // open panel.
  game.later(Math.min(...ends) - getServerTime() + 5);
  await game.run(3);
  const before = left();
  game.later(60);
  await game.run(2);
  // A countdown that was lost would leave the old text standing.
  expect(left()).not.toBe(before);
});

test('who looks at a boat isn’t shown the next one in its place, and herbs grow from when they were last full', async () => {
  const game = await visit('FairylandIntruderScene', owner);
  // Taken from the gateway's record instead of isles(), because the test changes the guest there
  // and lets the client find out by asking.
  const guests = () => game.gateway.everyone(1)[0].profile.stfairylanddb!.stfairylandbossdb!.mbossinfo;
  const boat = Number(Object.keys(guests()).find((place) => guests()[Number(place)].ibosstype === 1));
  await touch(game, `boat_${boat}`, 'confirmbtn_left');
  expect(game.node('leaguechallengetimespanel')).not.toBe(null);
  // Another time of departure makes him another guest in the eyes of the panel, although his place
  // and kind are the same.
  guests()[boat].ibosslifetime += 8 * 3600;
  (getCurrentSceneScript() as fairylandIntruderscene).reqSendBossInfo();
  await game.run(1);
  expect([game.node('fairylandbossinfopanel'), game.node('leaguechallengetimespanel')]).toEqual([null, null]);
  await touch(game, 'boat_0', 'confirmbtn_center');
  expect(game.node('pveassistpanel')).not.toBe(null);
  // Exactly to the end, without a second to spare: the panel and the dialog above it must go at
  // that very moment.
  game.later(guests()[0].ibosslifetime - getServerTime());
  await game.run(1);
  expect([game.node('fairylandbossinfopanel'), game.node('pveassistpanel')]).toEqual([null, null]);

  // Not every server tells when it has written them down.
  const record = isles()!;
  // The stamp goes back two hours before three herbs are taken. If those two hours counted as
  // growing time, the herbs would be back at once and the last check would fail.
  record.ilastwritemagicherbtime -= 7200;
  await game.run(2);
  record.iimagicherb -= 3;
  const left = getMagicHerb();
  await game.run(3);
  expect(getMagicHerb()).toBe(left);
});
