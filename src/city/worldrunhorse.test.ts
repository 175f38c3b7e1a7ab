import { beforeEach, expect, test } from 'vitest';
import { play } from '../../tests/game';
import { setUserDb } from '../data/userdata';
import { userEvent } from '../data/userevent';
import { Node, stage } from '../engine';
import { create, type TMsgTitleDb, TMsgTitleDbSchema } from '../proto';
import { createRunHorseNode, hideRunHorseNode, registeNotificationCenter } from '../shell/commonutils';
import { resmanager } from '../shell/resmanager';

const PASS = 12.5;
let game: Awaited<ReturnType<typeof play>>;
const news = (ntemplateid: number, mparam: Record<string, string> = {}): TMsgTitleDb =>
  create(TMsgTitleDbSchema, { ntemplateid, mparam });

beforeEach(async () => {
  game = await play({ level: 40, chapter: 5 });
  stage.findScene = async () => () => new Node('Canvas').setSize(1280, 720);
  await stage.loadScene('Square');
});

test('news cross the screen three times each, then the bar goes; a hidden bar waits', async () => {
  const told: string[] = [];
  registeNotificationCenter(userEvent.beginStateWorldrunhorse, () => told.push('begin'));
  registeNotificationCenter(userEvent.endStateWorldrunhorse, () => told.push('end'));
  const queue = [news(103, { nick: '阿盏', level: '40' }), news(9999), news(101)];
  setUserDb('vWorldRunHorseMsg', queue);
  createRunHorseNode(true);
  await game.run(1);
  expect(game.node('runhorsenode')?.text).toBe('阿盏升到40级，椅子又高了一截！');
  // A new message doesn't disturb the one on its way, and a loading curtain only holds it up.
  queue.push(news(102));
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
  await game.run(PASS * 3 - 2);
  expect(queue).toHaveLength(4);
  // The second has no text and takes no time.
  await game.run(2);
  expect(game.node('runhorsenode')?.text).toContain('城东新灯亮了');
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
  await game.run(PASS * 3);
  expect(game.node('runhorsenode')?.text).toContain('巨影出没');
});
