/*
 * Handles the commands for the array of generals: seating and removing them, shortening a seat's
 * rest, opening seats and raising the array's level. Each command first fetches the array, which
 * refuses players who are too young, then checks its request, pays where something is due and
 * changes the record in place. All of them end in the same answer, which spreads the new state to
 * the generals before the client gets it.
 */
import {
  COMMCONF_SACRIFICEMATRIX_POOL_GRID_CD_MONEY,
  COMMCONF_SACRIFICEMATRIX_POOL_GRID_CDTIME,
  COMMCONF_SACRIFICEMATRIX_POOL_GRID_UNLOCK_ITEMS,
  COMMCONF_SACRIFICEMATRIX_POOL_GRID_UNLOCK_MONEY,
  GENERAL_GOLD_LVL,
  ITEMID_SACRIFICEMATRIX,
  ITEMID_SHELL_MONEY,
  type TResonanceGridDb,
  type TSacrificeMatrixDb,
} from '../../src/proto';
import { commands, fail } from '../commands';
import { commonNumber } from '../conf/common';
import { arrayOf, resonate, standUp } from '../player/array';
import { Deed, did } from '../player/deeds';
import type { Player } from '../player/player';
import { strengthenAll } from '../player/roster';
import { HOUR } from '../store/clock';
import { num, pairs, rowsWith } from '../store/tables';

/** Steps from one level of the array to the next. */
const STEPS = 10;

const enter = (player: Player): TSacrificeMatrixDb => arrayOf(player) ?? fail('LEVEL_TOO_LOW');
/**
 * Seats are numbered from 1, so 1 reads index 0; 0 or a number past the end finds nothing and is
 * refused.
 */
const gridAt = ({ vresonancegrid }: TSacrificeMatrixDb, index: number): TResonanceGridDb =>
  vresonancegrid[index - 1] ?? fail('RET_INVALIDPARAM');

/** What has changed goes to the client whole, and whoever is part of the array feels it. */
function answer(player: Player): { stsacrificematrixdb: TSacrificeMatrixDb } {
  const stsacrificematrixdb = player.touch('stsacrificematrixdb');
  // Lent levels are settled first, so that the strengths worked out next already count with them.
  resonate(player);
  strengthenAll(player);
  return { stsacrificematrixdb };
}

commands({
  CMD_SACRIFICEMATRIX_ADD_GENERAL(player, { igrididx, igeneralinsid }) {
    const array = enter(player);
    const [grid, general] = [gridAt(array, igrididx), player.general(igeneralinsid)];
    // A seat must be open, empty and rested; a rest that ends right now no longer counts.
    if (grid.block || grid.igeneralinsid || grid.ilocktime > player.now) fail('RET_INVALIDPARAM');
    // Lamps and seats are both searched, so no general can hold two places in the array.
    const stands = [...array.vsacrificegrid, ...array.vresonancegrid].some((place) => place.igeneralinsid === igeneralinsid);
    if (stands || general.shqualitylvl < GENERAL_GOLD_LVL) fail('GENERAL_BUSY');
    Object.assign(grid, { igeneralinsid, igeneralid: general.iid, ilocktime: 0 });
    return answer(player);
  },

  CMD_SACRIFICEMATRIX_DEL_GENERAL(player, { igrididx }) {
    const grid = gridAt(enter(player), igrididx);
    if (!grid.igeneralinsid) fail('RET_INVALIDPARAM');
    // The general may be gone from the roster; the seat is then still emptied and starts its rest.
    const general = player.login.mallgeneral[grid.igeneralinsid];
    const ilocktime = player.now + commonNumber(COMMCONF_SACRIFICEMATRIX_POOL_GRID_CDTIME) * HOUR;
    Object.assign(grid, { igeneralinsid: 0, igeneralid: 0, ilocktime });
    if (general) standUp(player, general);
    return answer(player);
  },

  CMD_SACRIFICEMATRIX_GRID_DELCD(player, { igrididx }) {
    const grid = gridAt(enter(player), igrididx);
    // Nobody pays for a seat that has no rest left, which includes one that is taken, as sitting
    // down sets the lock to 0.
    if (grid.ilocktime <= player.now) fail('RET_INVALIDPARAM');
    player.charge(ITEMID_SHELL_MONEY, commonNumber(COMMCONF_SACRIFICEMATRIX_POOL_GRID_CD_MONEY));
    grid.ilocktime = 0;
    return answer(player);
  },

  /** One after the other, for wicks; whoever has too few keeps them and pays in jade. */
  CMD_SACRIFICEMATRIX_UNLOCK_GRID(player, { igrididx }) {
    const array = enter(player);
    // Only the first locked seat can be opened. When none is locked, `findIndex` gives -1, which a
    // request for seat 0 would match (0 - 1), so numbers below 1 are refused separately.
    if (array.vresonancegrid.findIndex(({ block }) => block) !== igrididx - 1 || igrididx < 1) fail('RET_INVALIDPARAM');
    const wicks = commonNumber(COMMCONF_SACRIFICEMATRIX_POOL_GRID_UNLOCK_ITEMS);
    if (player.count(ITEMID_SACRIFICEMATRIX) >= wicks) player.charge(ITEMID_SACRIFICEMATRIX, wicks);
    else player.charge(ITEMID_SHELL_MONEY, commonNumber(COMMCONF_SACRIFICEMATRIX_POOL_GRID_UNLOCK_MONEY));
    gridAt(array, igrididx).block = false;
    return answer(player);
  },

  CMD_SACRIFICEMATRIX_LV_UP(player, { iupsublvl }) {
    const array = enter(player);
    // This is the record itself and not a copy, so the steps below are written straight into the
    // array.
    const level = array.stfamatrixdb!;
    if (iupsublvl < 1 || iupsublvl > STEPS) fail('RET_INVALIDPARAM');
    for (let step = 0; step < iupsublvl; step++) {
      const next = level.icursublvl + 1;
      // The row is found by the present level and the step to be reached; where there is none, the
      // table ends and so does the rise.
      const row = rowsWith('t_sacrifice_matrix', 'lvl', level.icurlvl).find(({ sub_lvl }) => num(sub_lvl) === next);
      if (!row) fail('HIGHEST');
      if (level.icurlvl >= level.icanmaxlvl) fail('ARRAY_CAPPED');
      // Each step is paid by its own row, so several steps in one command cost the same as taking
      // them singly.
      for (const [item, count] of pairs(row.cost_item)) player.charge(item, count);
      if (next < STEPS) level.icursublvl = next;
      else {
        // A tenth step is never stored: from level 1 with 9 steps, `next` is 10 and the array
        // becomes level 2 with 0. The deed therefore counts levels, not steps.
        Object.assign(level, { icurlvl: level.icurlvl + 1, icursublvl: 0 });
        did(player, Deed.array);
      }
    }
    return answer(player);
  },
});
