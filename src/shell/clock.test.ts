import { expect, test } from 'vitest';
import { play } from '../../tests/game';
import { getServerTime } from '../data/datamanager';
import { services, stage } from '../engine';

test('a device that has slept, or whose clock is put right, shows the server’s time', async () => {
  const game = await play({ level: 20, chapter: 3 });
  await game.go('MainScene');
  const ahead = services.now() - stage.time;
  game.gateway.now = services.now = () => Math.floor(ahead + stage.time);
  const isRight = () => Math.abs(getServerTime() - game.gateway.now()) <= 1;
  // Its own seconds stood still meanwhile.
  game.gateway.wait(7200);
  services.drift = () => 7200;
  expect(isRight()).toBe(false);
  const { http } = services;
  let lost = 0;
  services.http = ({ onTimeout }) => {
    lost++;
    onTimeout?.();
    return { abort() {} };
  };
  await game.run(25);
  expect(lost).toBeLessThan(15);
  services.http = http;
  await game.run(10);
  expect(isRight()).toBe(true);
  services.drift = () => -18_000;
  await game.run(3);
  expect(isRight()).toBe(true);
});
