/*
 * Plays the bar of news against the stage's clock and checks how long each message stays, when the
 * bar hides and where it stands. Two tests run on a bare canvas, two in a city with real scenes.
 * Messages go in as an array under `vWorldRunHorseMsg`. The bar takes told ones out of that same
 * array, so its length tells how far the news have come.
 */
import { beforeEach, expect, test } from 'vitest';
import { enterCity } from '../../tests/city';
import { play } from '../../tests/game';
import { registeNotificationCenter } from '../data/notification';
import { setUserDb } from '../data/userdata';
import { userEvent } from '../data/userevent';
import { Button, Label, Mask, Node, Sprite, stage } from '../engine';
import { topmost } from '../engine/driver';
import { create, type TMsgTitleDb, TMsgTitleDbSchema } from '../proto';
import { createRunHorseNode, hideRunHorseNode } from '../shell/factories';
import { resmanager } from '../shell/resmanager';
import { shell } from '../shell/shell';

/**
 * Seconds of one crossing: the bar's `rate` of 25 is halved for each move. Three crossings make
 * 37.5 seconds a message.
 */
const PASS = 12.5;
let game: Awaited<ReturnType<typeof play>>;
const news = (ntemplateid: number, mparam: Record<string, string> = {}): TMsgTitleDb =>
  create(TMsgTitleDbSchema, { ntemplateid, mparam });

beforeEach(async () => {
  game = await play({ level: 40, chapter: 5 });
  stage.findScene = async () => () => new Node('Canvas').setSize(1280, 720);
  await stage.loadScene('Square');
});

// Template 9999 stands for a message without text. 'begin' is posted whenever waiting messages are
// shown, so just the last entry of `told` is checked.
test('news cross the screen three times each, then the bar goes; a hidden bar waits', async () => {
  const told: string[] = [];
  registeNotificationCenter(userEvent.beginStateWorldrunhorse, () => told.push('begin'));
  registeNotificationCenter(userEvent.endStateWorldrunhorse, () => told.push('end'));
  const queue = [news(103, { nick: '阿盏', level: '40' }), news(9999), news(101)];
  setUserDb('vWorldRunHorseMsg', queue);
  createRunHorseNode(true);
  await game.run(1);
  expect(game.node('runhorsenode')?.text).toBe('阿盏升到40级，灯又添了一盏！');
  // A new message doesn't disturb the one on its way, and a loading curtain only holds it up.
  queue.push(news(102));
  // The bar has started by now, so this call takes up the queue again without setting the text
  // back to the right edge.
  createRunHorseNode(true);
  hideRunHorseNode();
  await game.run(20);
  createRunHorseNode(true);
  // Neither does it cover an open panel.
  const veil = resmanager.instantiate('blacklayer')!;
  stage.scene!.addChild(veil);
  await game.run(20);
  expect(game.node('runhorsenode')).toBeNull();
  veil.destroy();
  // Nor whoever introduces himself, nor a message of the whole game.
  for (const [cover, tree] of [
    [resmanager.instantiate('toast', 3)!, stage.scene!],
    [resmanager.instantiate('blacklayer')!, shell.PersistRootNode!],
  ]) {
    tree.addChild(cover);
    await game.run(0.25);
    expect(game.node('runhorsenode')).toBeNull();
    cover.destroy();
  }
  // The 20 seconds behind the curtain and the 20 behind the veil must not count. The first message
  // has had 1 + 35.5 seconds, half a second more if the two short covers count, which is below
  // 37.5. So all four are still queued.
  await game.run(PASS * 3 - 2);
  expect(queue).toHaveLength(4);
  // The second has no text and takes no time.
  await game.run(2);
  expect(game.node('runhorsenode')?.text).toContain('城东新灯亮了');
  // Two messages are left, 2 × 37.5 = 75 seconds, and the first of them already has a start of at
  // least one second.
  await game.run(PASS * 6);
  expect(queue).toEqual([]);
  expect(game.node('runhorsenode')).toBeNull();
  expect(told.at(-1)).toBe('end');
});

test('news of another log-in, which come while an old one is on its way, are all told', async () => {
  setUserDb('vWorldRunHorseMsg', [news(101)]);
  createRunHorseNode(true);
  await game.run(1);
  setUserDb('vWorldRunHorseMsg', [news(102)]);
  createRunHorseNode(true);
  // The old message ends after 37.5 of these 38.5 seconds. It is no longer the head of the queue,
  // so nothing may be taken out then, or the new message would be lost unread.
  await game.run(PASS * 3);
  expect(game.node('runhorsenode')?.text).toContain('巨影出没');
});

type Box = ReturnType<Node['worldBox']>;
/**
 * The overlap of two boxes. Where they lie apart a side comes out negative: 0 to 100 and 150 to
 * 250 give x 150 and width -50.
 */
const shared = (a: Box, b: Box): Box => {
  const [x, y] = [Math.max(a.x, b.x), Math.max(a.y, b.y)];
  return { x, y, width: Math.min(a.x + a.width, b.x + b.width) - x, height: Math.min(a.y + a.height, b.y + b.height) - y };
};
/** What is read, known by its sign or tapped on a scene, below the bar. */
function* covered(node: Node, bar: Box): Generator<string> {
  const part = shared(node.worldBox(), bar);
  // Boxes that merely touch, or overlap by a rounding error, don't count.
  const isBelow = part.width > 1 && part.height > 1;
  const isWindow = node.getComponent(Mask) !== null;
  if (!node.active || (isWindow && !isBelow)) return;
  const says = node.getComponent(Label)?.text || node.getComponent(Sprite)?.picture?.key.startsWith('emblem/');
  // A button as wide as the bar or wider doesn't count by itself, but words on it do.
  if (isBelow && (says || (node.getComponent(Button) && node.width < bar.width))) yield node.name;
  // A window clips its children, so below it they are held against the part of the bar inside the
  // window.
  for (const child of node.children) yield* covered(child, isWindow ? part : bar);
}

// The bar looks its place over again once 0.4 seconds have passed since a touch, without waiting
// for the round of three seconds.
test('the news step aside for what a tap has opened', async () => {
  const hall = await enterCity({ level: 60, chapter: 10 });
  setUserDb('vWorldRunHorseMsg', [news(103, { nick: '阿盏', level: '40' })]);
  await hall.go('PetMainScene');
  // The next look at the whole scene is some seconds away.
  await hall.run(2.2);
  await hall.tap('trainbtn');
  await hall.run(0.3);
  expect([...covered(stage.scene!, topmost('runhorsenode')!.worldBox())]).toEqual([]);
});

test.each([
  [1280, 720],
  [844, 390],
])('in a window of %i × %i the news cover nothing that is read or tapped', async (width, height) => {
  const hall = await enterCity({ level: 60, chapter: 10, league: '慢慢来', date: '2026-12-21T12:00:00+08:00' });
  stage.resize(width, height);
  const contests = ['KingPeakScene', 'WarTempleScene', 'ChampionshipsScene', 'BattleMarryMainScene'];
  for (const scene of ['MainScene', 'PveMainScene', 'LeagueMainScene', 'SecondScene', 'BeautyOwnScene', ...contests]) {
    // Another scene gets another array, so there is a message waiting wherever the bar is looked
    // at.
    setUserDb('vWorldRunHorseMsg', [news(103, { nick: '阿盏', level: '40' })]);
    await hall.go(scene);
    await hall.run(1);
    expect(hall.node('runhorsenode'), scene).toBeTruthy();
    const bar = topmost('runhorsenode')!.worldBox();
    expect([...covered(stage.scene!, bar)], scene).toEqual([]);
    // A scenery that is painted in leaves doesn't drive them into its middle.
    if (scene === 'SecondScene') expect(bar.y).toBeGreaterThan(stage.size.height / 4);
  }
  // The stage is shared, and other tests count on this size.
  stage.resize(1280, 720);
});
