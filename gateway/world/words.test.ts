/*
 * Checks how players' words and names are cleaned and refused. The first table calls cleanWords
 * directly; the later tests send commands to a game started by play, so they show that creating a
 * role or a league applies the same rules.
 */
import { expect, it } from 'vitest';
import { ITEMID_SHELL_MONEY } from '../../src/proto';
import { codeOf } from '../commands';
import { play } from '../doors/client';
import { cleanWords } from './words';

it.each([
  ['invisible letters', '灯\u200b亮\u2066着\u00ad\u3164', '灯亮着'],
  ['the colours of the system', '<color=#F0C878>公告：</color>', '＜color=#F0C878＞公告：＜/color＞'],
  ['piles of accents', `a${'\u0301'.repeat(40)}`, 'a\u0301\u0301'],
  ['lines and gaps', ' 一\n\n\t二 ', '一 二'],
  ['signs that show as something else', '&nbsp;&lt;', '＆nbsp;＆lt;'],
  ['nothing from ordinary words', '今晚8点，A&B招贤馆见 :) é 한글', '今晚8点，A&B招贤馆见 :) é 한글'],
  ['nothing from emoji', '👨‍👩‍👧❤️👩🏽‍🚀🏳️‍🌈1️⃣', '👨‍👩‍👧❤️👩🏽‍🚀🏳️‍🌈1️⃣'],
  ['joiners that join no emoji', '灯\u200d亮1\u200d2\ufe0f👩\u200d\u200d', '灯亮12👩'],
])('cleaning takes %s', (_what, words, clean) => expect(cleanWords(words)).toBe(clean));

it('nobody gets a name that can’t be seen', () => {
  const game = play({ nick: '' });
  expect(game.send('CMD_CREATE_ROLE', { snickname: '\u3164\u3164' }).code).toBeGreaterThan(0);
  game.do('CMD_CREATE_ROLE', { snickname: '沈青灯' });
});

// NFKD unfolds the full-width letters and splits À, dropping signs closes 客_服, and the twins table
// turns the Cyrillic letters into Latin ones.
it.each(['系统公告', 'GM', 'ＧＭ01', '客_服', 'Admin灯', 'GМ01', 'аdmin', 'Àdmin'])(
  'neither a player nor a league is called %s',
  (name) => {
    const game = play({ nick: '', level: 40, items: { [ITEMID_SHELL_MONEY]: 10_000 } });
    const refused = codeOf('NAME_RESERVED');
    expect(game.send('CMD_CREATE_ROLE', { snickname: name }).code).toBe(refused);
    game.do('CMD_CREATE_ROLE', { snickname: '沈青灯' });
    expect(game.send('CMD_CREATE_LEAGUE', { sleaguename: name }).code).toBe(refused);
  },
);

// cleanWords keeps the selector behind ❤, but cleanName drops it, so both names come out as ❤灯.
it('an emoji that only looks the same makes no other name of a league', () => {
  const game = play({ level: 40, items: { [ITEMID_SHELL_MONEY]: 10_000 } });
  game.do('CMD_CREATE_LEAGUE', { sleaguename: '❤\ufe0f灯' });
  expect(game.another('阿月').send('CMD_CREATE_LEAGUE', { sleaguename: '❤灯' }).code).toBe(codeOf('NAME_TAKEN'));
});
