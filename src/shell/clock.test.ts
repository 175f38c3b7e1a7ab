/*
 * Sets the clocks of game and server against each other and checks that the time shown, the
 * morning event and the day's configuration come right again. The tests replace functions of the
 * shared services and of the gateway, then let the game run so that it can notice. A device's
 * sleep is played by a changed drift, a server's by a date that jumps while its count of passed
 * time doesn't.
 */
import { expect, test, vi } from 'vitest';
import { PlainServer } from '../../gateway/doors/plain';
import { clockFrom, DAY, HOUR } from '../../gateway/store/clock';
import { play } from '../../tests/game';
import { getConfDb } from '../data/configdata';
import { getServerTime } from '../data/datamanager';
import { registeNotificationCenter, removeNotificationCenterEvent } from '../data/notification';
import { userEvent } from '../data/userevent';
import { services, stage } from '../engine';
import { decodeText, ParamWrapper_SORP, TClientPackSchema } from '../proto';

test('a device that has slept, or whose clock is put right, shows the server’s time', async () => {
  const game = await play({ level: 20, chapter: 3 });
  await game.go('MainScene');
  // The constant distance between the date and the stage's time. With it both clocks move as the
  // game runs: at a distance of 1000, stage time 5.7 gives 1005. Rounding down is why a difference
  // of 1 still counts as right.
  const ahead = services.now() - stage.time;
  game.gateway.now = services.now = () => Math.floor(ahead + stage.time);
  const isRight = () => Math.abs(getServerTime() - game.gateway.now()) <= 1;
  // Its own seconds stood still meanwhile.
  game.gateway.wait(7200);
  services.drift = () => 7200;
  // Nothing has run since the jump, so the time shown must still be wrong; otherwise the later
  // checks would prove nothing.
  expect(isRight()).toBe(false);
  const { http } = services;
  let lost = 0;
  // Each request times out at once. The count below 15 keeps the game from flooding a server it
  // can't reach.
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
  // The drift falls by 25200 while the server's clock stays as it was, so the time shown must not
  // follow the device.
  services.drift = () => -18_000;
  await game.run(3);
  expect(isRight()).toBe(true);
});

test('where the server doesn’t tell the time, the device’s own clock is believed, and the server left in peace', async () => {
  const game = await play({ level: 20, chapter: 3 }, PlainServer);
  await game.go('MainScene');
  const [before, drift] = [getServerTime(), services.drift()];
  // Added to the drift there was, so that the change is exactly 7200.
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

test('who plays on gets the activities of the new day, also when they are lost on their way at first', async () => {
  const game = await play({ level: 20, chapter: 3 });
  await game.go('MainScene');
  const { http } = services;
  let lost = 0;
  services.http = (request) => {
    const { shcmd } = decodeText(TClientPackSchema, String(request.body));
    // Other commands leave before the count. Of the configuration requests the first two are lost
    // and the third gets through.
    if (shcmd !== ParamWrapper_SORP.CMD_GET_MODULE_CONF || ++lost > 2) return http(request);
    request.onTimeout?.();
    return { abort() {} };
  };
  game.later(DAY);
  await game.run(70);
  const { configuration, now } = game.gateway;
  expect(configuration.newerThan(getConfDb('mmoduleversionMap')!, now()).versions).toEqual({});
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
  // A sleeping device misses the 13 hours in its own clock and learns of them through the drift;
  // one that stayed awake has them in its clock already.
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
  // A morning told by the old time lies before this bound and doesn't count; with no morning at
  // all the check fails, too.
  expect(mornings.at(-1)).toBeGreaterThan(begun + slept);
});
