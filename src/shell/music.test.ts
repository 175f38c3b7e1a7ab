/*
 * Drives the shared audiomanager, partly through a running game, and watches services.sound with
 * spies. The switches and the current piece live in that one object, so they carry over from test
 * to test.
 */
import { expect, test, vi } from 'vitest';
import { play } from '../../tests/game';
import { services, settled } from '../engine';
import { audiomanager } from './music';

test('music follows the place, and a panel for as long as it shows', async () => {
  const game = await play({ level: 40, chapter: 5 });
  const turned = vi.spyOn(services.sound, 'mood');
  const mood = () => turned.mock.lastCall?.[0];
  const heard: unknown[] = [];
  for (const scene of ['MainScene', 'KingPeakScene', 'PrisonEnterScene']) {
    await game.go(scene);
    heard.push(mood(), audiomanager.name);
  }
  const panel = await game.open('luckdial/luckdialpanel');
  heard.push(mood());
  // Hiding takes the panel's mood away, so the scene's own is told again: 'fair' gives way to
  // 'cell'.
  (panel as unknown as { hide(): void }).hide();
  heard.push(mood());
  expect(heard).toEqual(['home', 'mainmusic', 'contest', 'mainmusic', 'cell', 'mainmusic', 'fair', 'cell']);
});

test('two effects from the same silence are not heard both', async () => {
  const [started, stopped] = [vi.spyOn(services.sound, 'play'), vi.spyOn(services.sound, 'stop')];
  // Handles start at 1 because stopSoundEffect passes over any that is not above 0.
  let next = 1;
  started.mockImplementation(() => next++);
  // With no clip cached, both calls wait for loading, and the second cuts the first only when its
  // own clip arrives.
  audiomanager.soundcache.clear();
  audiomanager.playSound('pet_on');
  audiomanager.playSound('pet_on');
  await settled();
  expect(started).toHaveBeenCalledTimes(2);
  expect(stopped).toHaveBeenCalledWith(1);
});

test('music that was off at the start begins as soon as it is switched on', async () => {
  services.storage.set('musicIsEnable', 'false');
  audiomanager.initStatus();
  const game = await play();
  await game.go('BagScene');
  // While music is off, playMusic only notes the piece in lastMusic, from which enableMusic(true)
  // starts it.
  expect(audiomanager.name).toBe('');
  audiomanager.enableMusic(true);
  expect(audiomanager.name).toBe('mainmusic');
});
