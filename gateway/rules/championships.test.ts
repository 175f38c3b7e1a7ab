import { expect, it } from 'vitest';
import { play } from '../client';
import { DAY } from '../clock';
import { CHAMPIONSHIP_DAYS } from '../conf/contests';

it('seasons follow each other without a gap, each with the next number', () => {
  const game = play({ level: 40 });
  const first = game.do('CMD_CHAMPION_GET_SEASON', {});
  expect(first.istarttime).toBeLessThanOrEqual(game.player.now);
  expect(first.iendtime).toBeGreaterThanOrEqual(game.player.now);
  expect(first.iseasonno).toBeGreaterThan(0);
  expect([first.igamers > 0, first.slasttop.length > 0]).toEqual([true, true]);
  game.wait(first.inextstarttime - game.player.now);
  const next = game.do('CMD_CHAMPION_GET_SEASON', {});
  expect([next.iseasonno, next.istarttime]).toEqual([first.iseasonno + 1, first.inextstarttime]);
  expect(next.inextstarttime - next.istarttime).toBe(CHAMPIONSHIP_DAYS * DAY);
});
