/*
 * Checks which costumes can be worn, what they do to the caps of a beauty's charms, and that each
 * costume in the table can be obtained. Each test plays games of its own.
 */
import { expect, it } from 'vitest';
import { codeOf } from '../commands';
import { play } from '../doors/client';
import { costumeId, dressAfterDates } from '../player/wardrobe';
import { byKey, num, rows } from '../store/tables';

/**
 * Made up of 100 * 30005 + 1, which is why it is worn as shape 1.
 */
const LAMPS = 3_000_501;
const capsOf = ({ player }: ReturnType<typeof play>) =>
  player.login.mbeauty[30_005].vglamourdb.map((charm) => charm.iskinupmaxlvl);

it('a costume widens her charms whether it came before her or after, and is worn only by whom it fits', () => {
  const game = play({ items: { 30005: 1 } });
  const wear = (shshape: number) => game.send('CMD_SET_BEAUTY_SHAPE', { ibeautyid: 30_005, shshape }).code;
  expect(wear(1)).toBe(codeOf('RET_INVALIDPARAM'));
  game.player.award(LAMPS);
  expect([wear(1), game.player.login.mbeauty[30_005].shskinid, capsOf(game)]).toEqual([0, 1, [3, 2, 0, 0]]);
  expect(capsOf(play({ items: { [LAMPS]: 1, 30005: 1 } }))).toEqual([3, 2, 0, 0]);
});

it('every costume can be had: after her dates, or in a shop', () => {
  const game = play({ items: Object.fromEntries(rows('t_beauty_base').map((row) => [num(row.beauty_id), 1])) });
  for (const beauty of Object.values(game.player.login.mbeauty)) {
    // Sets the number of finished dates to its limit directly instead of playing them.
    beauty.shlvup = 3;
    dressAfterDates(game.player, beauty);
  }
  const sold = rows('t_sale_item').map((row) => num(row.iitemid));
  const had = (id: number) => game.player.login.mbeautyskin[id] !== undefined || sold.includes(id);
  // Collects the ids that can't be had or have no item row, so a failure names the costumes
  // concerned.
  expect(
    rows('t_beauty_skin')
      .map(costumeId)
      .filter((id) => !had(id) || !byKey('t_item').has(id)),
  ).toEqual([]);
});
