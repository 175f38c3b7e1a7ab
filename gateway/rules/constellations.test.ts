/*
 * Sends the star commands to a level 40 game in which FIRST already shines on place 1 of
 * constellation 1. Each case builds its own game with sky(), so stars and stock never carry over.
 * The cases cover refused places, refused numbers of washes and the climb of a star to its highest
 * values.
 */
import { expect, it } from 'vitest';
import { BEAUTY_STARS_REBUILD_BEST, BEAUTY_STARS_REBUILD_NORMAL } from '../../src/proto';
import { codeOf } from '../commands';
import { play } from '../doors/client';

const [STARDUST, COINS] = [28, 1];
const [FIRST, ELSEWHERE] = [30012, 30016];

const sky = () => {
  const game = play({ level: 40, items: { [FIRST]: 1, [ELSEWHERE]: 1, [STARDUST]: 5000, [COINS]: 900_000_000 } });
  game.do('CMD_SET_BEAUTY_STARS_GRID', { istarsid: 1, igridid: 1, ibeautyid: FIRST });
  return game;
};

it.each([
  ['a constellation before its turn', { istarsid: 2, igridid: 6, ibeautyid: ELSEWHERE }],
  ['a place of another constellation', { istarsid: 1, igridid: 6, ibeautyid: ELSEWHERE }],
  ['somebody whom the place doesn’t suit', { istarsid: 1, igridid: 1, ibeautyid: ELSEWHERE }],
  ['somebody whom the player doesn’t know', { istarsid: 1, igridid: 1, ibeautyid: 30001 }],
  ['a closed constellation', { istarsid: 9, igridid: 41, ibeautyid: FIRST }],
])('no star for %s', (_case, request) => {
  const game = sky();
  expect(game.send('CMD_SET_BEAUTY_STARS_GRID', request).code).toBe(codeOf('RET_INVALIDPARAM'));
  // The star from sky() has to survive, so a refused request must not overwrite it.
  expect(game.player.login.mbeautystarsinfo[1].mbeautystarsgridinfo[1].ibeautyid).toBe(FIRST);
});

// Only 1 and 10 are accepted; 3 shows that a number between them is refused too.
it.each([-1, 0, 3, 1000])('no %i washes at once', (irebuildnums) => {
  const game = sky();
  const wash = { istarsid: 1, igridid: 1, irebuildtype: BEAUTY_STARS_REBUILD_NORMAL, irebuildnums };
  expect(game.send('CMD_REBUILD_BEAUTY_STARS_GRID', wash).code).toBe(codeOf('RET_INVALIDPARAM'));
  expect(game.player.count(STARDUST)).toBe(5000);
});

it('a star can be polished to its highest values, and no further', () => {
  const game = sky();
  game.player.award(9, 1_000_000);
  const star = { istarsid: 1, igridid: 1 };
  const wash = { ...star, irebuildtype: BEAUTY_STARS_REBUILD_BEST, irebuildnums: 10 };
  const values = () => game.player.login.mbeautystarsinfo[1].mbeautystarsgridinfo[1];
  let code = 0;
  // The loop ends at the first code other than 0; the bound of 100 keeps it finite if none comes.
  for (let i = 0; i < 100 && !code; i++) {
    ({ code } = game.send('CMD_REBUILD_BEAUTY_STARS_GRID', wash));
    // A wash only offers values. Without taking them over, the next round would start from the old
    // ones again.
    if (!code) game.do('CMD_SET_BEAUTY_STARS_ATTR', star);
  }
  expect([code, values().iattrval1, values().iattrval2]).toEqual([codeOf('HIGHEST'), 240, 1200]);
});
