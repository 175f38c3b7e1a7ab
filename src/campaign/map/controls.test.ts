/*
 * Plays whole stretches of the game through play() and checks how the map answers taps, drags and
 * waiting. A test sets up a level and sometimes local records, enters PveMainScene, lets game time
 * pass so that walks and animations can end, and then looks at the scene, the nodes or the camera.
 * Where no tap leads to a situation, the test reaches into the scene's own concerns and the mirror
 * to stage it. Marker poses are gathered across the rows of one test, so those rows depend on
 * their order.
 */
import { afterEach, expect, onTestFinished, test, vi } from 'vitest';
import { neighbours } from '../../../gateway/world/people';
import { play } from '../../../tests/game';
import { pvelinepanel } from '../../battle/lineup/pvelinepanel';
import { getPveCurrentLevelData, getServerTime, mirror, setIsFastChallenge } from '../../data/datamanager';
import { saveLocalUserData } from '../../data/localrecords';
import { setUserDb } from '../../data/userdata';
import { input, type Point, stage } from '../../engine';
import { selectzonescene } from '../../login/selectzonescene';
import { PK_RET_WIN, type TPKReport } from '../../proto';
import { findFlaws } from '../../workshop/flaws';
import { levelmark } from './levelmark';
import type { pvemainscene } from './pvemainscene';

// Some tests pin Math.random; without this the fixed draw would leak into the tests after them.
afterEach(() => vi.restoreAllMocks());
/** How the markers have come until now. */
const manners: string[] = [];
/**
 * Looked up anew at each call, because going to another scene replaces the one on stage.
 */
const map = () => stage.scene!.getComponent<pvemainscene>('pvemainscene')!;

// The early tap leaves a wish in controls, which update() carries out once canChallenge is true.
// Opening something else has to drop that wish, or the fight would start over the open panel.
test.each([
  ['fights as soon as the rest is over', '', 'FightScene'],
  ['is left in peace once he has opened something else', 'maintaskbg', 'PveMainScene'],
])('whoever taps the city while he rests from the last fight %s', async (_, other, scene) => {
  // 4-6 lies beyond the levels that isFree() exempts (chapter 1 and 2-1 to 2-4), so a rest applies
  // here.
  const game = await play({ level: 30, chapter: 4, stage: 6 });
  saveLocalUserData('lastpvewintime', getServerTime());
  await game.go('PveMainScene');
  await game.tap('commTip');
  expect([game.scene(), game.toast()]).toEqual(['PveMainScene', expect.stringContaining('喘口气')]);
  if (other) await game.tap(other);
  await game.run(5);
  expect(game.scene()).toBe(scene);
});

test('whoever ticks it on the sheet fights his bosses at once, also on another day; 对阵 takes him back to the sheet', async () => {
  const game = await play({ level: 45, chapter: 4, stage: 7 });
  // With a last win at 0, the end of the rest is long past, the wait is clamped to 0 and
  // canChallenge holds at once.
  saveLocalUserData('lastpvewintime', 0);
  const meetBoss = async () => {
    await game.go('PveMainScene');
    await game.run(2);
    await game.tap('bossTip');
    await game.run(3);
    return [game.scene(), game.node('pvelevelinfonewpanel') !== null];
  };
  expect(await meetBoss()).toEqual(['PveMainScene', true]);
  await game.tap('toggleFast');
  // Clears the flag in memory and then reads the local records as a login does, so the fight below
  // shows that the tick was stored.
  setIsFastChallenge(false);
  new selectzonescene().getLocalDatas();
  expect(await meetBoss()).toEqual(['FightScene', false]);
  await game.go('PveMainScene');
  await game.run(2);
  // The boss marker now goes straight to the fight, so the sheet has to be reached by this button
  // to take the tick away.
  await game.tap('lookbtn');
  await game.tap('toggleFast');
  expect(await meetBoss()).toEqual(['PveMainScene', true]);
});

test.each([
  { chapter: 4, stage: 6, name: 'commTip' },
  { chapter: 4, stage: 5, name: 'beautyTip' },
  { chapter: 4, stage: 7, name: 'bossTip' },
  { chapter: 4, stage: 10, name: 'bossTip' },
])('the marker of $chapter-$stage comes in a way of its own, and lives on', async ({ name, ...place }) => {
  const game = await play({ level: 45, ...place });
  await game.go('PveMainScene');
  const { face } = map().progress.marker().getComponent(levelmark)!;
  const pose = () => [face.y, face.angle, face.scaleX, face.scaleY].map((value) => value.toFixed(1)).join();
  const poses: string[] = [];
  for (let i = 0; i < 40; i++) {
    await game.run(0.1);
    poses.push(pose());
  }
  expect(map().progress.marker().name).toBe(name);
  // Of four seconds of samples only the last two count, so a marker that moves on arrival and then
  // stands still fails.
  expect(new Set(poses.slice(20)).size).toBeGreaterThan(3);
  // However long that goes on, it stays at its place.
  await game.run(20);
  // One bound holds offset and tilt together: 12 up with a tilt of 9 gives 15 and passes, 16 with
  // 12 gives 20 and fails.
  expect(Math.hypot(face.x, face.y, face.angle)).toBeLessThan(20);
  // Compares the whole course of poses with those of earlier rows, so the two boss markers must
  // differ from each other as well.
  expect(manners).not.toContain(poses.join());
  manners.push(poses.join());
});

test('the light over the lands changes, and is found so after a battle', async () => {
  const game = await play({ level: 30, chapter: 4, stage: 6 });
  await game.go('PveMainScene');
  const light = () => stage.scene!.find('map4')!.color;
  const day = light();
  await game.tap('btnMapColor');
  const evening = light();
  await game.go('PveMainScene');
  await game.run(2);
  expect([evening === day, light()]).toEqual([false, evening]);
  // Together with the first tap this makes four, which lead back to the light of the beginning.
  for (let i = 0; i < 3; i++) await game.tap('btnMapColor');
  expect(light()).toBe(day);
});

test('friends wait on the map until the city knows them, and new players have no light to choose', async () => {
  const game = await play({ level: 9, chapter: 2, stage: 1 });
  const shown = () => ['pai_2', 'btnMapColor'].map((name) => game.node(name) !== null);
  await game.go('PveMainScene');
  const before = shown();
  await game.go('MainScene');
  await game.go('PveMainScene');
  expect([before, shown()]).toEqual([
    [false, false],
    [true, false],
  ]);
});

test('whoever meets his friends on the way fights one of them for fun, and is back on the map', async () => {
  const game = await play({ level: 30, chapter: 4, stage: 6 });
  const friend = neighbours(1, game.gateway.day).at(-1)!;
  // The friends' sign appears on the map only after a visit to the city, as the test above shows.
  await game.go('MainScene');
  await game.go('PveMainScene');
  await game.run(2);
  await game.tap('pai_2');
  game.type('searchinput', friend.uin);
  for (const button of ['btnSearch', 'btnAdd', 'toggleFriends', 'btnpk']) await game.tap(button);
  await game.run(1);
  stage.scene!.getComponentInChildren(pvelinepanel)!.generals.getListItem(0)!.onClickEvent();
  await game.tap('okbtn');
  await game.run(2);
  expect(game.scene()).toBe('FightScene');
  // Taps whatever lets the battle go on, and gives up after 60 rounds so that a stuck fight fails
  // instead of hanging.
  for (let i = 0; i < 60 && game.scene() === 'FightScene'; i++) {
    const button = ['clickarea', 'skipbtn'].find((name) => game.node(name));
    if (button) await game.tap(button);
    await game.run(1);
  }
  await game.run(4);
  expect([game.scene(), game.node('commTip') !== null, getPveCurrentLevelData()]).toEqual([
    'PveMainScene',
    true,
    { chapter: 4, level: 6 },
  ]);
});

test('the lamp of the next level leads there as its city does', async () => {
  // Otherwise somebody may stand before it.
  vi.spyOn(Math, 'random').mockReturnValue(0.1);
  const game = await play({ level: 30, chapter: 4, stage: 6 });
  saveLocalUserData('lastpvewintime', 0);
  await game.go('PveMainScene');
  await game.run(2);
  game.tap('nextlamp');
  await game.run(8);
  expect(game.scene()).toBe('FightScene');
});

test.each([
  [11, false],
  [12, true],
])('on level %i a finger points at 3-1, which opens at 12: %s', async (level, points) => {
  // Chapter 3 is among the lands that isPointedOut() names, so only the level required by 3-1
  // decides between the rows.
  const game = await play({ level, chapter: 3, stage: 1 });
  await game.go('PveMainScene');
  await game.run(3);
  expect(map().progress.marker().getChild('click') !== null).toBe(points);
});

test('no bandit holds up whoever is on his way into a new land', async () => {
  const game = await play({ level: 30, chapter: 4, stage: 1 });
  await game.go('PveMainScene');
  await game.run(2);
  const { aftermath, controls, land, player, progress, rivals } = map();
  // The mirror still holds 3-10 while the player is at 4-1, as if the last level of the old land
  // had just been won.
  Object.assign(mirror, { oldPassChapter: 3, oldPassLevel: 10 });
  player.setCurChapterPosition(land.cityOf(3));
  aftermath.isEnteringLand = true;
  progress.playCloudUnlockAni();
  for (let i = 0; i < 100 && controls.mapautomove; i++) await game.run(0.1);
  // Pinned only after the map has stopped moving by itself, right before the bandit's chance is
  // drawn.
  vi.spyOn(Math, 'random').mockReturnValue(0.1);
  rivals.createNormalPKAction_2();
  await game.run(4);
  expect(aftermath.isEnteringLand).toBe(false);
});

test('a tap while the way into a new land opens counts when the avatar is there', async () => {
  const game = await play({ level: 45, chapter: 4, stage: 1 });
  await game.go('PveMainScene');
  await game.run(2);
  map().isFromeFight = true;
  Object.assign(mirror, { oldPassChapter: 3, oldPassLevel: 10 });
  setUserDb('pkReport', { shpkret: PK_RET_WIN } as TPKReport);
  map().aftermath.begin();
  await game.run(1);
  await game.tap('lookbtn');
  // While aftermath is telling, heed() only keeps the wish; the sheet opens later, when update()
  // finds the telling over.
  expect(game.node('pvelevelinfonewpanel')).toBeNull();
  await game.run(3);
  expect(game.node('pvelevelinfonewpanel')).not.toBeNull();
});

test('two fingers measure the map; one that taps, a third, or one on a button moves nothing, and the last one drags on', async () => {
  const game = await play({ level: 30, chapter: 4, stage: 6 });
  await game.go('PveMainScene');
  await game.run(2);
  const { cpntCamera: camera, progress } = map();
  const city = progress.marker().toWorld({ x: 0, y: 0 });
  const free: Point = { x: city.x, y: city.y - 160 };
  const touch = (kind: 'start' | 'move' | 'end', id: number, { x, y }: Point, by = 0) =>
    input.touch(`touch${kind}`, id, x + by, y);

  const button = stage.scene!.find('btnPet')!.toWorld({ x: 0, y: 0 });
  // This finger rests on a button, so the fingers getter leaves it out and finger 1 still drags
  // alone.
  touch('start', 9, button);
  touch('start', 1, city);
  touch('move', 1, city, 50);
  expect([camera.zoomRatio, camera.isFollow()]).toEqual([1, false]);
  touch('start', 2, free);
  // Nine units still count as a tap, and drag() returns before it measures anything.
  touch('move', 2, free, 9);
  expect(camera.zoomRatio).toBe(1);
  // The fingers draw together from about 165 to 160 apart, which gives a zoom near 0.97. Parting
  // them would show nothing, since the zoom is already at its upper limit of 1.
  touch('move', 1, city, 0);
  const zoom = camera.zoomRatio;
  expect(zoom).toBeLessThan(1);
  touch('start', 3, free, 200);
  touch('move', 3, free, 20);
  expect(camera.zoomRatio).toBe(zoom);
  // Leaves finger 1 alone on the land, so its next move drags the map instead of measuring it.
  for (const id of [9, 2, 3]) input.touch('touchcancel', id, 0, 0);
  const { x } = camera.getPos();
  touch('move', 1, city, -30);
  expect(camera.getPos().x).toBeGreaterThan(x);
  touch('end', 1, city, -30);
  await game.run(4);
  // The finger came down on the city, but drag() captured it for the scene's node; otherwise
  // lifting it would send the avatar into the fight.
  expect(game.scene(), 'the city below the first finger was never meant').toBe('PveMainScene');
});

test('no name on the map is read through those of the buttons before it', async () => {
  stage.resize(820, 1180);
  // The stage is shared by all tests, so its size is restored even if this one fails.
  onTestFinished(() => stage.resize(1280, 720));
  const game = await play({ level: 40, chapter: 6 });
  await game.go('PveMainScene');
  expect(findFlaws().filter((flaw) => flaw.includes('过关礼'))).toEqual([]);
});
