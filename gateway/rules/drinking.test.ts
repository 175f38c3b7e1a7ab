/*
 * Drinks with a beauty turn by turn and follows cups, favour and energy. The hostess lets the
 * player win, so her turns can be foretold; the singer's are random, so her test accepts any
 * outcome until one of the two has had enough, and then waits for the new date.
 */
import { expect, it } from 'vitest';
import { BEAUTY_WINE_CON_WIN, BEAUTY_WINE_FAIL, BEAUTY_WINE_WIN } from '../../src/proto';
import { codeOf } from '../commands';
import { play } from '../doors/client';
import { HOUR } from '../store/clock';

const [HOSTESS, SINGER] = [30_005, 30_008];

const table = (ibeautyid: number) => {
  const game = play({ level: 20, items: { [ibeautyid]: 1 } });
  return { game, drink: () => game.send('CMD_DRINK_WITH_BEAUTY', { ibeautyid }), energy: () => game.player.profile.ienergy };
};

it('three lost rounds fill her cups and her heart', () => {
  const { drink, energy } = table(HOSTESS);
  const before = energy();
  const turns = [drink(), drink(), drink()].map(({ reply }) => reply);
  expect(turns.map(({ shwineresult }) => shwineresult)).toEqual([BEAUTY_WINE_WIN, BEAUTY_WINE_CON_WIN, BEAUTY_WINE_CON_WIN]);
  expect(turns[2].stdrinkinfo!.mdrink[HOSTESS].icurbeautywine).toBe(3);
  // With 300 asked for her first level, the turns bring 100, 110 and 120, more for each
  // repetition, and favour stops at 300.
  expect(turns[2].ifavor).toBe(300);
  expect(before - energy()).toBe(3);
  // Her three cups are full as well, but favour is checked first and decides the code.
  expect(drink().code).toBe(codeOf('RET_MAX_FAVOR_EXP'));
});

it('who has had enough is asked no more, which costs nothing, and is sober the next day', () => {
  const { game, drink, energy } = table(SINGER);
  // Without this a full heart would end the evening before the cups do.
  const estrange = () => {
    game.player.login.mbeauty[SINGER].ifavor = 0;
  };
  // Two cups for her and three for him are the most that leave both able to go on, so the sixth
  // turn at the latest fills somebody up.
  for (let turn = 0; turn < 6; turn++) {
    estrange();
    const { code, reply } = drink();
    const { icurwine, icurbeautywine } = reply.stdrinkinfo!.mdrink[SINGER];
    if (code) break;
    const lost = reply.shwineresult % 3 === BEAUTY_WINE_FAIL;
    expect(lost ? icurwine : icurbeautywine).toBeGreaterThan(0);
  }
  estrange();
  const before = energy();
  const refused = drink();
  expect([codeOf('RET_BEAUTY_HAS_DRUNK'), codeOf('RET_GENERAL_HAS_DRUNK')]).toContain(refused.code);
  expect(refused.reply.stdrinkinfo!.mdrink[SINGER]).toBeDefined();
  expect(energy()).toBe(before);
  // Soon after midnight.
  game.wait(9 * HOUR);
  const { stlogindataout } = game.do('CMD_ENTER_GAME', { suin: game.uin });
  expect(stlogindataout!.stprofiledb!.stdrinkinfo!.mdrink[SINGER]).toMatchObject({ icurwine: 0, icurbeautywine: 0 });
  expect(drink().code).toBe(0);
});
