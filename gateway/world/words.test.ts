import { expect, it } from 'vitest';
import { play } from '../doors/client';
import { cleanWords } from './words';

it.each([
  ['invisible letters', '灯\u200b亮\u2066着\u00ad\u3164', '灯亮着'],
  ['the colours of the system', '<color=#F0C878>公告：</color>', '＜color=#F0C878＞公告：＜/color＞'],
  ['piles of accents', `a${'\u0301'.repeat(40)}`, 'a\u0301\u0301'],
  ['lines and gaps', ' 一\n\n\t二 ', '一 二'],
  ['nothing from ordinary words', '今晚8点，招贤馆见 :) é 한글', '今晚8点，招贤馆见 :) é 한글'],
])('cleaning takes %s', (_what, words, clean) => expect(cleanWords(words)).toBe(clean));

it('nobody gets a name that can’t be seen', () => {
  const game = play({ nick: '' });
  expect(game.send('CMD_CREATE_ROLE', { snickname: '\u3164\u3164' }).code).toBeGreaterThan(0);
  game.do('CMD_CREATE_ROLE', { snickname: '沈青灯' });
});
