/*
 * Plays the travel events of the campaign map from the outside: a simulated game is started
 * against a server, buttons are tapped by node name, game time is run on, and then the scene tree
 * and the profile are compared with what was expected. The usual path is travel, then meet, then
 * waiting with see until a panel or button turns up. Some tests skip the button and call the
 * encounters component of the current scene directly, to reach moments that taps can't hit
 * exactly. Since the profile is state shared with the game, counts are taken before the action and
 * compared as differences.
 */
import { expect, test, vi } from 'vitest';
import { PlainServer } from '../../../gateway/doors/plain';
import { Gateway } from '../../../gateway/gateway';
import { play } from '../../../tests/game';
import { getProfileDb, getTravelGridEventList, getUin, setGuideValue } from '../../data/datamanager';
import { WAKE_GUIDE_KEY } from '../../data/guidekeys';
import { HOUR } from '../../data/times';
import { input, stage } from '../../engine';
import * as proto from '../../proto';
import { getCurrentSceneScript } from '../../shell/navigation';
import type { pvebuilding } from './pvebuilding';
import type { pvemainscene } from './pvemainscene';
import { roadsigns } from './roadsigns';

type Game = Awaited<ReturnType<typeof play>>;
const RICH = { [proto.ITEMID_SHELL_MONEY]: 1000, [proto.ITEMID_MONEY]: 50_000 };
/**
 * A number of rounds and not a time: each loop multiplies it by its own step. That makes 60 × 0.5
 * = 30 of game time in see, 60 in watch, and 60 × 0.1 = 6 where a test waits for the walk to be
 * prepared.
 */
const PATIENCE = 60;

/** Lets the game go on until the player sees something of that name. */
async function see(game: Game, name: string): Promise<void> {
  // The check comes before the step, so a node that is there already costs no round. The half step
  // after the loop runs in either case, and gives a panel that has just appeared time to settle
  // before it is tapped.
  for (let i = 0; i < PATIENCE && !game.node(name); i++) await game.run(0.5);
  await game.run(0.5);
  if (!game.node(name)) throw new Error(`${name} never came; the scene is ${game.scene()}`);
}
/** Somebody on the map, who has met the same kind of thing all day. */
async function travel(kind: number, settings: Parameters<typeof play>[0] = {}, Server = Gateway): Promise<Game> {
  // The settings are spread last, so a test can replace a default such as the level. The single
  // entry in events is what lets the tests reason about a list of equal kinds.
  const game = await play({ level: 60, chapter: 9, stage: 2, items: RICH, events: [kind], ...settings }, Server);
  await game.go('PveMainScene');
  await game.run(2);
  return game;
}
/** Takes up what was met last, and doesn't leave all of it to others. */
async function meet(game: Game): Promise<void> {
  await game.tap('btnRemainEvent');
  // With several events waiting, the button may first ask whether to settle them all at once.
  // Declining runs the same play step that a single event gets directly, so both ways end with the
  // latest event on show.
  if (game.node('yesnocommonpanel')) await game.tap('cancelbtn');
}
/** Watches a fight to its end, and comes back. */
async function watch(game: Game): Promise<void> {
  for (let i = 0; i < PATIENCE && game.scene() === 'FightScene'; i++) {
    // The buttons are looked for afresh in each round, as they come and go during a fight, and
    // clickarea wins if both are there. Running out of rounds throws nothing; the callers notice
    // it by checking the scene afterwards.
    const name = ['clickarea', 'skipbtn'].find((button) => game.node(button));
    if (name) game.tap(name);
    await game.run(1);
  }
}
/**
 * Counts what the button offers, which can be less than the raw vevent list: a boss met on the way
 * stands in vevent but not here.
 */
const waiting = () => getTravelGridEventList().length;

// The last column tells how many events have left the list by the time the end node is seen. A
// letter is settled when it is shown, so it gives 1 without a tap. A question, a puzzle or a hunt
// that has merely been opened still waits, so it gives 0, while declining the hunter sends a
// request and gives 1.
test.each<[string, number, string[], string, number]>([
  ['a gift is taken', proto.TRAVEL_GRID_RAND_AWARD, ['btnConfirm'], 'pvegiftgotpanel', 1],
  ['a box by the road is opened', proto.TRAVEL_GRID_RAND_BOX, ['baoxiang'], 'pvegiftgotpanel', 1],
  ['a letter is there to be read', proto.TRAVEL_GRID_NORMAL_GEN, [], 'pveintelligencegetpanel', 1],
  ['a beauty asks a question', proto.TRAVEL_GRID_ACROSS_BEAUTY, ['btnSelectionA'], 'abtn', 0],
  ['a chest holds a puzzle', proto.TRAVEL_GRID_MYSTERY_BOX, ['baozang'], 'button_Drop', 0],
  ['somebody is looked for', proto.TRAVEL_GRID_BOUNTY_HUNTER, ['btnSelectionA'], 'pveeventpanel6', 0],
  ['somebody is looked for, and left alone', proto.TRAVEL_GRID_BOUNTY_HUNTER, ['btnSelectionB'], 'btnRemainEvent', 1],
])('from the announcement on: %s', async (_, kind, taps, end, settled) => {
  const game = await travel(kind);
  // Has to be read before meet, because a letter sends its settling request before it is even
  // announced.
  const before = waiting();
  await meet(game);
  await game.run(2);
  for (const name of taps) {
    await see(game, name);
    // The avatar looks at it first.
    await game.run(1);
    await game.tap(name);
  }
  await see(game, end);
  expect(before - waiting()).toBe(settled);
});

test.each([
  [1, false],
  [2, true],
])('whoever has met %i is asked whether to do all at once: %s', async (count, isAsked) => {
  const game = await travel(proto.TRAVEL_GRID_RAND_AWARD);
  // Keeps the first count entries and drops the rest. Gifts can be settled without the player, so
  // the length alone decides here: 1 is played at once, 2 brings the question.
  getProfileDb()!.sttravelgriddb!.vevent.splice(count);
  await game.tap('btnRemainEvent');
  await game.run(1);
  expect(game.node('yesnocommonpanel') !== null).toBe(isAsked);
});

test('a fight on the road is watched, and what it has brought is seen on the map', async () => {
  const game = await travel(proto.TRAVEL_GRID_BRAVE, { level: 99 });
  const before = waiting();
  await meet(game);
  await see(game, 'btnSelectionA');
  await game.tap('btnSelectionA');
  await game.run(2);
  expect(game.scene()).toBe('FightScene');
  await watch(game);
  await see(game, 'pvegiftgotpanel');
  expect([game.scene(), before - waiting()]).toEqual(['PveMainScene', 1]);
});

// The answer is matched to the row on the panel and not to the end of the list. Declining removes
// one hunter and leaves the new gift; accepting removes nobody and opens the hunter's panel.
test.each([
  ['btnSelectionB', 0],
  ['btnSelectionA', 1],
])('an answer is for whom the player sees, and not for what is met meanwhile: %s', async (answer, isMet) => {
  const game = await travel(proto.TRAVEL_GRID_BOUNTY_HUNTER);
  const kinds = () => getTravelGridEventList().map(({ iactualtype }) => iactualtype);
  const before = kinds();
  await meet(game);
  await see(game, answer);
  const { profile } = game.gateway.player(1, getUin())!;
  // From here on the server deals gifts, so the next step adds an event that can be told from the
  // hunters.
  Object.assign(game.gateway.settings, { events: [proto.TRAVEL_GRID_RAND_AWARD] });
  // Both sides need the step: the client sends no request when its own count is 0, and the server
  // keeps its own profile.
  profile.sttravelgriddb!.istilltravelnums = getProfileDb()!.sttravelgriddb!.istilltravelnums = 1;
  (getCurrentSceneScript() as pvemainscene).encounters.reqTravelGrid(proto.TRAVEL_GRID_ONE);
  await game.run(1);
  await game.tap(answer);
  await game.run(1);
  // The earlier kinds are all alike, so dropping the first entry stands for dropping whichever
  // hunter was answered. Had the newest event been taken instead, the gift would be missing at the
  // end.
  expect(kinds()).toEqual([...before.slice(isMet ? 0 : 1), proto.TRAVEL_GRID_RAND_AWARD]);
  expect(Boolean(game.node('pveeventpanel6/toggle1'))).toBe(Boolean(isMet));
});

test('one thing at a time: an impatient finger finds one box', async () => {
  const game = await travel(proto.TRAVEL_GRID_RAND_BOX);
  await meet(game);
  // Not awaited, and sent while the first event is still being announced, when the map is blocked.
  // If the tap got through, a second box would be put on the map.
  game.tap('btnRemainEvent');
  await game.run(5);
  expect(stage.scene!.find('mapnode')!.children.filter(({ name }) => name === 'baoxiang')).toHaveLength(1);
  await game.tap('btnRemainEvent');
  expect(game.toast()).toContain('先把地图上的宝箱处理好');
  // Taken with the box already lying there, since losing the box must remove its node without
  // settling an event.
  const before = waiting();
  game.later(61);
  await game.run(2);
  expect([game.node('baoxiang'), waiting()], 'the tide takes the box, and what was met goes on waiting').toEqual([null, before]);
});

test('whoever travels on leaves the box by the road to the tide, unless it may stay', async () => {
  const game = await travel(proto.TRAVEL_GRID_RAND_BOX);
  await meet(game);
  await see(game, 'baoxiang');
  const { encounters } = getCurrentSceneScript() as pvemainscene;
  // The spy still runs the real method and records a call even if that returns early for want of
  // steps. Both calls ask for a single step, because chapter 9 is past the level at which all
  // steps are taken at once.
  const [before, steps] = [waiting(), vi.spyOn(encounters, 'reqTravelGrid')];
  encounters.travelGridCallBack(true);
  expect(game.node('baoxiang')).not.toBeNull();
  encounters.travelGridCallBack();
  await game.run(0.5);
  expect([game.node('baoxiang'), waiting(), steps.mock.calls]).toEqual([
    null,
    before,
    [[proto.TRAVEL_GRID_ONE], [proto.TRAVEL_GRID_ONE]],
  ]);
});

test('the boss at the edge of the map is a walk away, and keeps his wounds', async () => {
  const game = await travel(proto.TRAVEL_GRID_BOSS, { level: 45 });
  await game.tap('bossitem');
  await see(game, 'pvebossinfopanel');
  await game.tap('confirmbtn_right');
  await game.run(2);
  expect(game.scene()).toBe('FightScene');
  await watch(game);
  await game.run(3);
  const { ipknums, stbossinfo: boss } = getProfileDb()!.sttravelbossdb!;
  expect([game.scene(), ipknums, boss!.icurhp < boss!.ifullhp]).toEqual(['PveMainScene', 2, true]);
  // The fight may end either way, so the marker is tied to the boss's remaining health: it stays
  // above 0 and goes at 0.
  expect(game.node('bossitem') !== null).toBe(boss!.icurhp > 0);
});

test('a boss whom nobody fights goes after some hours, and the board with his name', async () => {
  const game = await travel(proto.TRAVEL_GRID_BOSS);
  const boards = () => stage.scene!.getComponentsInChildren<pvebuilding>('pvebuilding').map(({ mapid }) => mapid);
  expect(boards()).toContain(1002);
  game.later(5 * HOUR);
  await game.run(2);
  expect([game.node('bossitem'), boards().includes(1002)]).toEqual([null, false]);
  // Leaving and coming back builds the map anew, which shows that the board is not put up again
  // from the profile.
  await game.go('MainScene');
  await game.go('PveMainScene');
  await game.run(2);
  expect(boards()).not.toContain(1002);
});

test('a finger that has rested on the land holds nobody up when it is lifted', async () => {
  const game = await travel(proto.TRAVEL_GRID_RAND_AWARD);
  const { encounters, player } = getCurrentSceneScript() as pvemainscene;
  const arrival = vi.spyOn(player, 'setNeedCallBack');
  input.touch('touchstart', 0, -300, 150);
  encounters.doEvent(getTravelGridEventList().at(-1)!);
  // Waits in small steps for the moment when the arrival callback has been armed but the avatar,
  // who looks around for 0.8 first, has not set out. Lifting the finger then must not cancel the
  // callback, as it is what unblocks the map and opens the question.
  for (let i = 0; i < PATIENCE && !arrival.mock.calls.length; i++) await game.run(0.1);
  input.touch('touchend', 0, -300, 150);
  await see(game, 'pvetraveleventpanel');
});

test.each([
  ['a gift', proto.TRAVEL_GRID_RAND_AWARD],
  ['a letter', proto.TRAVEL_GRID_NORMAL_GEN],
])('after a victory %s waits, and the next tap on the city fights on', async (_, kind) => {
  const game = await travel(kind);
  game.empower();
  const before = waiting();
  const fight = async () => {
    await game.tap('commTip');
    await game.run(3);
    expect(game.scene()).toBe('FightScene');
  };
  await fight();
  await watch(game);
  // The light has moved on.
  await game.run(3);
  // One more event waits, yet no veil is open. An event that opened by itself would cover the city
  // and swallow the tap of the second fight.
  expect([game.scene(), waiting() - before, stage.veils.length]).toEqual(['PveMainScene', 1, 0]);
  await fight();
});

test.each([Gateway, PlainServer])('a boss whom the next step meets is announced, and wants no answer (%o)', async (Server) => {
  const game = await travel(proto.TRAVEL_GRID_BOSS, {}, Server);
  game.empower();
  // The one whom the morning has brought has gone.
  game.later(5 * HOUR);
  // Spied on the prototype, because the map adds a new roadsigns component when it loads again
  // after the fight. The calls are cleared since both runs of this test share that prototype.
  const announced = vi.spyOn(roadsigns.prototype, 'announce').mockClear();
  await game.tap('commTip');
  await game.run(3);
  expect(game.scene()).toBe('FightScene');
  await watch(game);
  await game.run(6);
  expect(announced.mock.calls).toEqual([[proto.TRAVEL_GRID_BOSS]]);
  // The boss is in the raw list but not among the waiting events, so the button has nothing to
  // offer for him.
  expect([waiting(), getProfileDb()!.sttravelgriddb!.vevent.length, game.toast()]).toEqual([0, 1, '']);
});

test('everything can be left to others at once', async () => {
  const game = await travel(proto.TRAVEL_GRID_RAND_AWARD);
  await game.tap('btnRemainEvent');
  await game.tap('okbtn');
  await see(game, 'dialawardpanel');
  expect(waiting()).toBe(0);
});

test.each([Gateway, PlainServer])('a bounty hunter takes one extra award for its price, and rises (%o)', async (Server) => {
  const game = await travel(proto.TRAVEL_GRID_BOUNTY_HUNTER, {}, Server);
  const hunter = async () => {
    await meet(game);
    await see(game, 'btnSelectionA');
    await game.tap('btnSelectionA');
    await see(game, 'pveeventpanel6');
  };
  await hunter();
  const jade = game.item(proto.ITEMID_SHELL_MONEY);
  await game.tap('toggle1');
  expect([game.node('feebtn')?.text, game.node('freebtn')]).toEqual(['出手 20', null]);
  await game.tap('toggle1');
  expect([game.node('feebtn'), game.node('freebtn')?.text]).toEqual([null, '出手']);
  // The picture of the award belongs to the card.
  await game.tap('toggle1/icon');
  await game.tap('feebtn');
  await see(game, 'dialawardpanel');
  // Read before the toggles were touched, so switching the extra award on and off costs nothing;
  // the one hunt takes 20.
  expect(game.item(proto.ITEMID_SHELL_MONEY)).toBe(jade - 20);
  // Beside the awards, where the panel below has its cross.
  await game.tap('closebtn');
  // Closing the awards also hides the hunter's panel below, through onPanelClosed, so one tap
  // clears both.
  await game.run(1);
  expect([game.node('dialawardpanel'), game.node('pveeventpanel6')]).toEqual([null, null]);

  await hunter();
  await game.tap('uplvbtn');
  await see(game, 'bountyhunterupgradepanel');
  expect(getProfileDb()!.sttravelgriddb!.stbountyhunterupgradedb).toMatchObject({ ilvl: 1, icurval: 10 });
  await game.tap('closebtn');
  await game.tap('uplvbtn');
  expect([game.node('bountyhunterupgradepanel'), game.toast()]).toEqual([null, expect.stringContaining('火候')]);
});

test('whoever answers before the question has quite opened can answer again', async () => {
  const game = await travel(proto.TRAVEL_GRID_ACROSS_BEAUTY);
  await meet(game);
  // Steps of 0.05 catch the button as soon as it exists; see would run on for another 0.5 and miss
  // the opening.
  for (let i = 0; i < 200 && !game.node('btnSelectionA'); i++) await game.run(0.05);
  game.tap('btnSelectionA');
  await game.run(1);
  // The early tap may have counted or not. If the button is still there, a second tap has to work.
  if (game.node('btnSelectionA')) await game.tap('btnSelectionA');
  await see(game, 'abtn');
});

test('whoever has opened something meets nobody until he has closed it', async () => {
  const game = await travel(proto.TRAVEL_GRID_RAND_AWARD);
  await game.tap('maintaskbg');
  // The open task panel is a veil, so doEvent only notes that something waits and tries again with
  // the latest event once the map is free.
  (getCurrentSceneScript() as pvemainscene).encounters.doEvent(getTravelGridEventList().at(-1)!);
  await game.run(6);
  expect(game.node('pvetraveleventpanel')).toBeNull();
  await game.tap('btnclose');
  await see(game, 'pvetraveleventpanel');
});

test('whoever meets somebody on his way to a city forgets the city', async () => {
  const game = await travel(proto.TRAVEL_GRID_RAND_AWARD);
  const { cpntCamera, controls, encounters } = getCurrentSceneScript() as pvemainscene;
  cpntCamera.setStopFollow(true);
  cpntCamera.moveOffset({ x: -1500, y: 0 });
  controls.goTo(1);
  encounters.doEvent(getTravelGridEventList().at(-1)!);
  await see(game, 'pvetraveleventpanel');
  await game.run(5);
  // The camera is back on the avatar, and the one veil is the question, so the walk to the city
  // has opened nothing on top.
  expect([cpntCamera.isFollow(), stage.veils.length]).toEqual([true, 1]);
});

test('a finger points at what waits on the way until it has been opened once', async () => {
  const isPointing = () => stage.scene!.find('btnRemainEvent')!.getChild('click') !== null;
  const game = await travel(proto.TRAVEL_GRID_RAND_AWARD, { level: 30 });
  // As on a device that nobody has played on.
  setGuideValue(WAKE_GUIDE_KEY.GUIDE_EVENT_FIRST, '');
  expect(isPointing()).toBe(false);
  getProfileDb()!.stcareerdb = proto.create(proto.CareerDbSchema, { icareerlv: 1 });
  // The finger is reconsidered when the button is refreshed, so changing the profile alone would
  // not bring it up.
  (getCurrentSceneScript() as pvemainscene).encounters.refreshBtnRemainEvent();
  await see(game, 'btnRemainEvent/click');
  await meet(game);
  await see(game, 'btnConfirm');
  await game.tap('btnConfirm');
  await game.run(1);
  // Opening the event has refreshed the button again, with events still waiting, so the finger
  // stays away because of the stored guide value and not for want of a refresh.
  expect([waiting() > 0, isPointing()]).toEqual([true, false]);
});
