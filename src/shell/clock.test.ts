import { expect, test, vi } from 'vitest';
import { PlainServer } from '../../gateway/doors/plain';
import { clockFrom, HOUR } from '../../gateway/store/clock';
import { play } from '../../tests/game';
import { getServerTime } from '../data/datamanager';
import { registeNotificationCenter, removeNotificationCenterEvent } from '../data/notification';
import { userEvent } from '../data/userevent';
import { services, stage } from '../engine';
import { decodeText, ParamWrapper_SORP, TClientPackSchema } from '../proto';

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

test('where the server doesn’t tell the time, the device’s own clock is believed, and the server left in peace', async () => {
  const game = await play({ level: 20, chapter: 3 }, PlainServer);
  await game.go('MainScene');
  const [before, drift] = [getServerTime(), services.drift()];
  services.drift = () => drift + 7200;
  await game.run(10);
  expect(getServerTime()).toBe(before + 7200);
  const sent = vi.spyOn(services, 'http');
  await game.run(30);
  const { CMD_GET_MODULE_CONF } = ParamWrapper_SORP;
  const commands = sent.mock.calls.map(([{ body }]) => decodeText(TClientPackSchema, String(body)).shcmd);
  expect(commands).not.toContain(CMD_GET_MODULE_CONF);
  expect(game.toast()).toBe('');
  // The morning comes there, too.
  const hear = vi.fn();
  registeNotificationCenter(userEvent.morning, hear);
  game.later(13 * HOUR);
  await game.run(5);
  removeNotificationCenterEvent(userEvent.morning, hear);
  expect(hear).toHaveBeenCalledOnce();
});

test.each([
  ['game and server', true],
  ['the server alone', false],
])('the new day comes within some minutes after the machine of %s has slept over the morning', async (_, isDeviceAsleep) => {
  const game = await play({ level: 20, chapter: 3 });
  await game.go('MainScene');
  const begun = services.now() - stage.time;
  let slept = 0;
  const passed = () => 1000 * stage.time;
  game.gateway.now = clockFrom('', { date: () => 1000 * (begun + stage.time + slept), passed });
  services.now = () => begun + stage.time + (isDeviceAsleep ? 0 : slept);
  await game.run(3);
  const mornings: number[] = [];
  const hear = () => void mornings.push(getServerTime());
  registeNotificationCenter(userEvent.morning, hear);
  slept = 13 * HOUR;
  if (isDeviceAsleep) services.drift = () => slept;
  await game.run(200);
  removeNotificationCenterEvent(userEvent.morning, hear);
  expect(Math.abs(getServerTime() - (begun + stage.time + slept))).toBeLessThan(2);
  expect(mornings.at(-1)).toBeGreaterThan(begun + slept);
});
