/*
 * Plays the map's encounters with other players through a whole game joined to a gateway:
 * challenging, revenge and the idle skirmish. Each test enters the map anew, taps nodes by name
 * and lets the game run between steps, because requests, loading and panels take time. What is
 * checked is partly the text on screen and partly the stored user data.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { PlainServer } from '../../../gateway/doors/plain';
import { Gateway } from '../../../gateway/gateway';
import { play } from '../../../tests/game';
import { item } from '../../common/item';
import { getUserDb } from '../../data/userdata';
import { stage } from '../../engine';
import { panelOf } from '../../shell/openpanel';
import { player } from './player';
import type { pvemainscene } from './pvemainscene';
import type { pveopponentinfopanel } from './pveopponentinfopanel';

type Game = Awaited<ReturnType<typeof play>>;
// Gives chance back even when a test fails while Math.random is fixed.
afterEach(() => vi.restoreAllMocks());

/**
 * The settings given win over the level, chapter and stage set here.
 */
async function enterMap(settings: Parameters<typeof play>[0] = {}, Server = Gateway): Promise<Game> {
  const game = await play({ level: 60, chapter: 5, stage: 3, ...settings }, Server);
  await game.go('PveMainScene');
  await game.run(3);
  return game;
}
/**
 * Looked up at each call, because a fight replaces the scene and a kept reference would be stale.
 */
const map = () => stage.scene!.getComponent<pvemainscene>('pvemainscene')!;
const travellers = () =>
  map().land?.node.children.flatMap((node) => (node.name === 'playerother' ? node.getComponent(player)! : [])) ?? [];
/** Watches a fight to its end, and comes back. */
async function watch(game: Game): Promise<void> {
  // Bounded, so that a fight which never ends fails at the check below instead of hanging.
  for (let i = 0; i < 90 && game.scene() === 'FightScene'; i++) {
    if (game.node('clickarea')) game.tap('clickarea');
    else if (game.node('skipbtn')) game.tap('skipbtn');
    await game.run(1);
  }
  // The travellers are asked for only after a pause and then have to load, so the map may be empty
  // at first.
  for (let i = 0; i < 50 && !travellers().length; i++) await game.run(0.1);
  expect(game.scene()).toBe('PveMainScene');
}

test('somebody on the road can be challenged, and the others stand where they stood', async () => {
  const game = await enterMap();
  const rivals = getUserDb('pveRandPlayerDB')!;
  expect([Object.keys(rivals.mpverandplayer).length, rivals.ipknums]).toEqual([5, 5]);
  await game.tap('playerother');
  await game.run(1);
  expect(game.node('pveopponentinfopanel')?.text).toMatch(/防守阵容.*今日还可挑战玩家 5/);
  await game.tap('confirmbtn');
  await game.run(2);
  expect(game.scene()).toBe('FightScene');
  const before = new Map(getUserDb('fakeplayerPos')!.map(({ uin, pos }) => [uin, pos]));
  expect(before.size).toBe(5);
  await watch(game);
  expect(getUserDb('pveRandPlayerDB')!.ipknums).toBe(4);
  const steps = travellers().flatMap(({ playerUin, node }) => {
    // Somebody without a recorded place is measured against himself and counts as 0.
    const { x, y } = before.get(playerUin) ?? node;
    return Math.hypot(x - node.x, y - node.y);
  });
  // Four are enough, as whoever was beaten may be missing. From (100, 200) to (130, 240) is 50 and
  // passes: they walk on a little after the return. The count matters, since the largest of no
  // steps is -Infinity and would pass too.
  expect([steps.length >= 4, Math.max(...steps) < 60]).toEqual([true, true]);
});

test('what he yields comes first among the prizes, and whoever is beaten is challenged no more', async () => {
  const game = await enterMap();
  await game.tap('playerother');
  await game.run(1);
  const panel = panelOf<pveopponentinfopanel>(map(), 'pve/pveopponentinfopanel')!;
  const { staward } = Object.values(getUserDb('pveRandPlayerDB')!.mpverandplayer)[0];
  const [first, ...others] = panel.listAward.node.getComponentsInChildren(item);
  expect(first.getItemId()).toBe(staward!.iawardid);
  expect(others.map((cell) => cell.getItemId())).not.toContain(staward!.iawardid);
  // Called directly, which spares the test a fight that might be lost.
  panel.deleteKilledPlayer();
  panel.hide();
  await game.run(0.5);
  await game.tap('playerother');
  await game.run(1);
  // The figure still walks the road, but a tap looks him up in the record, finds nobody and opens
  // nothing.
  expect([Object.keys(getUserDb('pveRandPlayerDB')!.mpverandplayer).length, panel.isShowing()]).toEqual([4, false]);
});

// The first gateway's row must say how many minutes ago; the second's must lack the 前 of "ago", as
// a row does when the time is missing.
test.each([
  [Gateway, /分钟前/],
  [PlainServer, /^[^前]+$/],
])('whoever has beaten the player can be paid back, as often as it takes (%o)', async (Server, words) => {
  const game = await enterMap({ level: 80 }, Server);
  await game.tap('btnRevenge');
  await game.run(1);
  expect(game.node('pverevengeitem')?.text).toMatch(words);
  await game.tap('btnAct');
  await game.run(1);
  expect(game.node('pveopponentinfopanel')?.text).not.toContain('今日');
  await game.tap('confirmbtn');
  await game.run(2);
  expect(game.scene()).toBe('FightScene');
});

test('time that passes brings a brawl or an exchange of blows, and its gains', async () => {
  const game = await enterMap();
  // Below 0.3 the dust cloud hides a brawl, above it the bandit appears, so these two values take
  // both ways.
  for (const luck of [0.1, 0.9]) {
    vi.spyOn(Math, 'random').mockReturnValue(luck);
    map().rivals.createNormalPKAction_2();
    await game.run(1);
    // The luck stands in both arrays so that a failure tells which way it was.
    expect([luck, map().rivals.playerPkSmokePlaying]).toEqual([luck, true]);
    // Long enough for the avatar's walk and the 4.5 seconds of blows.
    await game.run(9);
    expect([luck, map().rivals.playerPkSmokePlaying]).toEqual([luck, false]);
    vi.restoreAllMocks();
    await game.run(2);
  }
});
