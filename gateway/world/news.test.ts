import { expect, test } from 'vitest';
import { decodeText, NotifyType_WolrdMsgZone, TWorldMsgZoneDbSchema } from '../../src/proto';
import { play } from '../doors/client';

test('the zone has news now and then, told in full and once', () => {
  const game = play();
  const start = Date.UTC(2026, 1, 17) / 1000;
  const heard = Array.from({ length: 180 }, (_, third) => {
    game.gateway.now = () => start + 20 * third;
    const notify = game.do('CMD_HEARTBEAT').stdatanotify?.mdata[NotifyType_WolrdMsgZone];
    return Object.values(notify?.msubdata ?? {}).flatMap((text) => decodeText(TWorldMsgZoneDbSchema, text).vworldmsg);
  }).flat();
  expect(heard.length).toBeGreaterThan(8);
  expect(heard.length).toBeLessThan(35);
  const templates = game.gateway.configuration.whole(start).mtitletemplate;
  for (const { ntemplateid, mparam } of heard) {
    const places = [...templates[ntemplateid].smsgcont.matchAll(/\{(\w+)\}/g)].map(([, key]) => key);
    for (const place of places) expect(mparam[place!]).toBeTruthy();
  }
});
