/*
 * Lets players talk in a channel and checks what a listing shows afterwards: whose lines keep
 * their place when there are more than fit, and when a writer is refused for talking too often.
 * Listings come with the newest line first, which the expectations rely on.
 */
import { expect, it } from 'vitest';
import { CHAT_NICK, CHAT_SYSTEM } from '../../src/proto';
import { codeOf } from '../commands';
import { play } from '../doors/client';
import { DAY } from '../store/clock';
import { tellZone } from '../world/news';

const talker = { level: 60, chapter: 12 };

it('neither one writer nor announcements push the talk of others out', () => {
  const game = play({ ...talker, nick: '话多' });
  const heard = () => game.do('CMD_RECV_CHAT_MSG').vcontlist;
  const before = heard().filter(({ mextend }) => mextend[CHAT_NICK]);
  for (let i = 0; i < 40; i++) {
    game.do('CMD_SEND_CHAT_MSG', { scontent: `第${i}句` });
    game.gateway.ledger.run(() => tellZone(game.player, 112, {}));
    // At four seconds a line, three earlier ones fall within the last fifteen seconds, fewer than
    // the five that would bring a refusal.
    game.wait(4);
  }
  const writers = heard().map(({ mextend }) => mextend[CHAT_NICK]);
  expect(writers).toHaveLength(30);
  expect(heard().filter(({ mextend }) => mextend[CHAT_SYSTEM])).toHaveLength(8);
  expect(heard().find(({ mextend }) => mextend[CHAT_NICK] === '话多')!.cont).toBe('第39句');
  expect(writers.filter((nick) => nick && nick !== '话多').length).toBeGreaterThanOrEqual(before.length - 1);
});

it.each([
  ['the town', 'CMD_SEND_CHAT_MSG', 'CMD_RECV_CHAT_MSG'],
  ['the world', 'CMD_SEND_CROSS_CHAT_MSG', 'CMD_RECV_CROSS_CHAT_MSG'],
  ['the league', 'CMD_SEND_LEAGUE_CHAT_MSG', 'CMD_RECV_LEAGUE_CHAT_MSG'],
] as const)('two who talk are heard in full where dozens have said a word: %s', (_where, send, receive) => {
  const game = play({ ...talker, nick: '阿盏', league: '借伞铺' });
  const friend = game.another('阿月');
  // Twelve writers with one line each compete for the places that the long talk below needs.
  for (let i = 0; i < 12; i++) game.another(`路人${i}`).do(send, { scontent: '大家好' });
  game.wait(3 * DAY);
  const said = Array.from({ length: 14 }, (_, i) => {
    const scontent = `第${i}句`;
    (i % 2 ? friend : game).do(send, { scontent });
    game.wait(10);
    return scontent;
  });
  const heard = game.do(receive).vcontlist.map(({ cont }) => cont);
  // Reversed, because the listing starts with the newest line and `said` with the oldest.
  expect(heard.filter((cont) => said.includes(cont)).reverse()).toEqual(said);
});

it('whoever shouts has to take a breath', () => {
  const game = play(talker);
  const say = () => game.send('CMD_SEND_CHAT_MSG', { scontent: '喂' }).code;
  expect(Array.from({ length: 6 }, say)).toEqual([0, 0, 0, 0, 0, codeOf('TOO_OFTEN')]);
  // Lines exactly fifteen seconds old no longer count towards the limit.
  game.wait(15);
  expect(say()).toBe(0);
});
