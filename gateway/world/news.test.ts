/*
 * Plays a game through its commands while the tests move the clock, and checks the announcements
 * where a player meets them: in heartbeat notifications, in the loaded message list and in the
 * chat channels.
 */
import { expect, test } from 'vitest';
import {
  CHAT_SYSTEM,
  CHAT_WORLD,
  decodeText,
  NotifyType_WolrdMsgZone,
  TWorldMsgZoneDbSchema,
  WORLD_MSG_ALL,
} from '../../src/proto';
import { tournament } from '../conf/tournament';
import { play } from '../doors/client';
import { HOUR } from '../store/clock';
import { GENERAL_CAME, tellZone } from './news';

test('the zone has news now and then, told in full and once', () => {
  const game = play();
  const start = Date.UTC(2026, 1, 17) / 1000;
  // An hour of heartbeats, 20 seconds apart: three fall into each minute, and only the first of
  // them may bring that minute's news.
  const heard = Array.from({ length: 180 }, (_, third) => {
    game.gateway.now = () => start + 20 * third;
    const notify = game.do('CMD_HEARTBEAT').stdatanotify?.mdata[NotifyType_WolrdMsgZone];
    return Object.values(notify?.msubdata ?? {}).flatMap((text) => decodeText(TWorldMsgZoneDbSchema, text).vworldmsg);
  }).flat();
  // With a chance of 0.35 a minute, 60 minutes give about 21; news repeated at every heartbeat
  // would come to some 63 and break the upper bound.
  expect(heard.length).toBeGreaterThan(8);
  expect(heard.length).toBeLessThan(35);
  const templates = game.gateway.configuration.whole(start).mtitletemplate;
  for (const { ntemplateid, mparam } of heard) {
    const places = [...templates[ntemplateid].smsgcont.matchAll(/\{(\w+)\}/g)].map(([, key]) => key);
    for (const place of places) expect(mparam[place!]).toBeTruthy();
  }
});

test('guests are called to the wedding when its red packets begin, and never before', () => {
  const game = play({ date: '2026-03-02T12:00' });
  const called = () =>
    game
      .do('CMD_LOAD_WORLD_MSG', { itype: WORLD_MSG_ALL, igetnum: 999 })
      .vworldmsg.filter(({ ntemplateid }) => ntemplateid === 113)
      .map(({ mparam }) => mparam.nick);
  const begins = tournament(game.player.now).iredpagbegintime;
  // Stops at most 12 hours before the beginning: from 30 hours ahead it looks at 30 and 18, and
  // the last wait covers the remaining 6 and a minute more.
  while (game.player.now < begins - 12 * HOUR) {
    expect(called()).toEqual([]);
    game.wait(12 * HOUR);
  }
  game.wait(begins - game.player.now + 60);
  expect(called()).toEqual([expect.any(String)]);
});

test('the town and the world call out between the talk of their channels, with all names in place', () => {
  // The date matters: neighbours' news is drawn from a seed of zone and minute, so a fixed time
  // gives the same finds at every run.
  const game = play({ level: 20, date: '2026-03-02T14:00' });
  tellZone(game.player, GENERAL_CAME, { general: '熊小满' });
  const calls = (command: 'CMD_RECV_CHAT_MSG' | 'CMD_RECV_CROSS_CHAT_MSG', key: number) =>
    game
      .do(command)
      .vcontlist.filter(({ mextend }) => mextend[key])
      .map(({ cont }) => cont);
  const town = calls('CMD_RECV_CHAT_MSG', CHAT_SYSTEM);
  expect(town[0]).toContain(`${game.player.profile.snick}请来刺客熊小满`);
  expect(town.length).toBeGreaterThan(1);
  expect(town.join('')).not.toMatch(/[{}]|undefined/);
  for (const command of ['CMD_RECV_CHAT_MSG', 'CMD_RECV_CROSS_CHAT_MSG'] as const)
    expect(calls(command, CHAT_WORLD)).toEqual([expect.stringContaining('巨影')]);
});
