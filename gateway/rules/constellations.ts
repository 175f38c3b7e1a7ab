/*
 * Puts beauties on the places of constellations, washes the two values of a place and chooses the
 * beauties' stage in battle. The stars lie in the player's login data by constellation and place,
 * and the handlers change those records directly. A wash only stores a pair of offered values
 * beside the valid ones; a second command takes them over. Placing a beauty and taking over values
 * both end in a new sum and a stronger roster, which a mere wash doesn't touch.
 */
import {
  BEAUTY_STARS_REBUILD_BEST,
  BEAUTY_STARS_REBUILD_NORMAL,
  COMMCONF_BEAUTY_STARS_OPEN_LVL,
  create,
  type TBeautyStarsGridInfo,
  TBeautyStarsGridInfoSchema,
  type TBeautyStarsInfo,
  TBeautyStarsInfoSchema,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { commonNumber } from '../conf/common';
import { placesOf, sumStars } from '../player/constellations';
import type { Player } from '../player/player';
import { strengthenAll } from '../player/roster';
import type { Random } from '../store/random';
import { byKey, num, pairs } from '../store/tables';

/** How far one wash moves a value, in shares of its highest: at worst and at best. */
const washes: Readonly<Record<number, { costs: 'items' | 'best_items'; reach: readonly [number, number] }>> = {
  [BEAUTY_STARS_REBUILD_NORMAL]: { costs: 'items', reach: [-0.04, 0.08] },
  [BEAUTY_STARS_REBUILD_BEST]: { costs: 'best_items', reach: [-0.02, 0.14] },
};
const TIMES = [1, 10];

const starsOf = (player: Player, id: number): TBeautyStarsInfo | undefined => player.login.mbeautystarsinfo[id];

/**
 * The places come from the table and not from the player's records, so a place that was never
 * filled counts as empty.
 */
function isFull(player: Player, id: number): boolean {
  const grids = starsOf(player, id)?.mbeautystarsgridinfo ?? {};
  return placesOf(byKey('t_beauty_stars').get(id)).every(({ place }) => grids[place]?.ibeautyid);
}

/** A place with somebody on it; without her there is nothing to wash. */
function shining(player: Player, id: number, place: number): { stars: TBeautyStarsInfo; grid: TBeautyStarsGridInfo } {
  const stars = starsOf(player, id);
  const grid = stars?.mbeautystarsgridinfo[place];
  return stars && grid?.ibeautyid ? { stars, grid } : fail('STAR_DARK');
}

/**
 * Call this last: it sums up the record as the caller has left it.
 */
function stronger(player: Player, stars: TBeautyStarsInfo): { stbeautystarsinfo: TBeautyStarsInfo } {
  sumStars(stars);
  strengthenAll(player);
  return { stbeautystarsinfo: stars };
}

/** Several washes at once go on from the best so far; without a gain the last one is offered. */
function wash(values: readonly number[], most: readonly number[], times: number, [low, high]: readonly number[], random: Random) {
  // Adds up the shares of the highest values, so that both count alike. With highest values of 240
  // and 1200, the values 120 and 600 are worth 0.5 + 0.5 = 1, and 24 more of the first weigh as
  // much as 120 more of the second.
  const worth = (all: readonly number[]) => all.reduce((sum, value, i) => sum + value / most[i], 0);
  let [best, last] = [values, values];
  for (let i = 0; i < times; i++) {
    // Starts from the best and not from the last result, so a bad wash within a batch is dropped.
    last = best.map((value, slot) => {
      // For a normal wash with a highest value of 240, a draw of 0.5 gives (-0.04 + 0.12 * 0.5) *
      // 240 = 4.8, which turns 100 into 105.
      const step = (low! + (high! - low!) * random()) * most[slot];
      // The lower bound of 1 matters, because 0 stands for no offer when values are taken over.
      return Math.max(1, Math.min(most[slot], Math.round(value + step)));
    });
    if (worth(last) > worth(best)) best = last;
  }
  // Compares the arrays themselves: best is still the one passed in only if no wash gained
  // anything. The offer can then be worse than the present values.
  return best === values ? last : best;
}

commands({
  /** Her place in the sky; the values of the place stay, whoever shines there. */
  CMD_SET_BEAUTY_STARS_GRID(player, { istarsid, igridid, ibeautyid }) {
    if (player.level < commonNumber(COMMCONF_BEAUTY_STARS_OPEN_LVL)) fail('LEVEL_TOO_LOW');
    const row = byKey('t_beauty_stars').get(istarsid);
    const place = placesOf(row).find((entry) => entry.place === igridid);
    if (!num(row?.usable) || !place?.beauties.includes(ibeautyid)) fail('RET_INVALIDPARAM');
    // The first constellation has none before it; each later one waits until its predecessor is
    // full.
    if (istarsid > 1 && !isFull(player, istarsid - 1)) fail('RET_INVALIDPARAM');
    // Stands before the records are created, so that a refusal here leaves no empty constellation
    // behind.
    player.beauty(ibeautyid);
    const stars = (player.login.mbeautystarsinfo[istarsid] ??= create(TBeautyStarsInfoSchema, { istarsid }));
    const grid = (stars.mbeautystarsgridinfo[igridid] ??= create(TBeautyStarsGridInfoSchema, { igridid }));
    grid.ibeautyid = ibeautyid;
    return stronger(player, stars);
  },

  CMD_REBUILD_BEAUTY_STARS_GRID(player, { istarsid, igridid, irebuildtype, irebuildnums }) {
    const { grid } = shining(player, istarsid, igridid);
    const way = washes[irebuildtype];
    const row = byKey('t_beauty_stars_grid').get(igridid);
    if (!row || !way || !TIMES.includes(irebuildnums)) return fail('RET_INVALIDPARAM');
    const [values, most] = [
      [grid.iattrval1, grid.iattrval2],
      [num(row.attr1_val), num(row.attr2_val)],
    ];
    // Refuses only when both values are at their highest. With one of them there, washing goes on
    // and may lower that one again.
    if (values.every((value, i) => value >= most[i])) fail('HIGHEST');
    for (const [item, count] of pairs(row[way.costs])) player.charge(item, count * irebuildnums);
    // Replaces an earlier offer that wasn't taken over.
    [grid.iattrnewval1, grid.iattrnewval2] = wash(values, most, irebuildnums, way.reach, player.random) as [number, number];
    return { istarsid, stbeautystarsgridinfo: grid };
  },

  CMD_SET_BEAUTY_STARS_ATTR(player, { istarsid, igridid }) {
    const { stars, grid } = shining(player, istarsid, igridid);
    if (!grid.iattrnewval1 && !grid.iattrnewval2) fail('RET_INVALIDPARAM');
    grid.iattrval1 = grid.iattrnewval1 || grid.iattrval1;
    grid.iattrval2 = grid.iattrnewval2 || grid.iattrval2;
    // Clears the offer, so that it can't be taken over twice.
    grid.iattrnewval1 = grid.iattrnewval2 = 0;
    return stronger(player, stars);
  },

  /** The beauties' own stage in battle. */
  CMD_SET_BEAUTY_BATTLE_FIELD(player, { ibattleid }) {
    const row = byKey('t_beauty_battlefield').get(ibattleid);
    if (!row || num(row.not_in_use)) return fail('RET_INVALIDPARAM');
    const courted = Object.values(player.login.mbeauty).filter(({ shfavorlvl }) => shfavorlvl > 0).length;
    if (courted < num(row.study_condition)) fail('TOO_FEW_FRIENDS');
    player.set('ibeautybattlefield', ibattleid);
    return {};
  },
});
