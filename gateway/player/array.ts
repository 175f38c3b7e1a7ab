import {
  COMMCONF_SACRIFICEMATRIX_OPEN_LVL,
  create,
  FaMatrixDbSchema,
  type TGeneralDb,
  TResonanceGridDbSchema,
  TSacrificeGridDbSchema,
  type TSacrificeMatrixDb,
} from '../../src/proto';
import { commonNumber } from '../conf/common';
import { num, rows } from '../store/tables';
import { asTimePasses } from './daily';
import type { Player } from './player';
import { ownLevel } from './resonance';
import { strengthen, strengthenAll } from './roster';

/**
 * The sacrifice array: five lamps lend their strength to whoever sits among them. Who sits there has the level of the
 * weakest lamp, and keeps his own for later.
 */

const LAMPS = 5;
const GRIDS = 20;
const FIRST_GRIDS = 5;
/** The highest level of the array at first, and how much each general in his last form adds. */
const CAP = { first: 10, general: 2 };
/** Player levels for one more. */
const LEVELS = 2;
/** Generals come in three forms. */
const LAST_FORM = 3;

/** The array of somebody who has come far enough. */
export function arrayOf(player: Player): TSacrificeMatrixDb | undefined {
  const { login, level } = player;
  if (login.stsacrificematrixdb || level < commonNumber(COMMCONF_SACRIFICEMATRIX_OPEN_LVL)) return login.stsacrificematrixdb;
  return Object.assign(player.touch('stsacrificematrixdb'), {
    vresonancegrid: Array.from({ length: GRIDS }, (_, i) => create(TResonanceGridDbSchema, { block: i >= FIRST_GRIDS })),
    stfamatrixdb: create(FaMatrixDbSchema, { icurlvl: 1 }),
  });
}

/** Everybody's forms that let the array rise, and how far. */
function capOf({ login, level }: Player): { forms: number[]; cap: number } {
  const forms = Object.keys(login.mcollectgeneral)
    .map(Number)
    .filter((form) => form % 10 === LAST_FORM);
  const grown = Math.max(0, Math.floor((level - commonNumber(COMMCONF_SACRIFICEMATRIX_OPEN_LVL)) / LEVELS));
  const highest = num(rows('t_sacrifice_matrix').at(-1)?.lvl);
  return { forms, cap: Math.min(highest, CAP.first + grown + CAP.general * forms.length) };
}

/** The best trained of those who have no seat. */
function lampsOf({ login }: Player, { vresonancegrid }: TSacrificeMatrixDb): TGeneralDb[] {
  const seated = new Set(vresonancegrid.map(({ igeneralinsid }) => igeneralinsid));
  return Object.values(login.mallgeneral)
    .filter(({ igeneralinsid }) => !seated.has(igeneralinsid))
    .sort((a, b) => b.shlvl - a.shlvl || b.shqualitylvl - a.shqualitylvl || a.igeneralinsid - b.igeneralinsid)
    .slice(0, LAMPS);
}

/** Brings lamps, cap and all who sit there up to date. Call it after anything that they follow from. */
export function resonate(player: Player): void {
  const array = arrayOf(player);
  if (!array) return;
  const [lamps, { forms, cap }] = [lampsOf(player, array), capOf(player)];
  const level = array.stfamatrixdb!;
  const known = array.vsacrificegrid.map(({ igeneralinsid, igeneralid }) => `${igeneralinsid}/${igeneralid}`).join();
  const areNew = lamps.map(({ igeneralinsid, iid }) => `${igeneralinsid}/${iid}`).join() !== known;
  if (areNew || level.icanmaxlvl !== cap || forms.length !== Object.keys(array.mcollectredgeneral).length) {
    player.touch('stsacrificematrixdb');
    level.icanmaxlvl = cap;
    array.mcollectredgeneral = Object.fromEntries(forms.map((form) => [form, 1]));
    array.vsacrificegrid = lamps.map(({ igeneralinsid, iid }) =>
      create(TSacrificeGridDbSchema, { igeneralinsid, igeneralid: iid }),
    );
  }
  if (areNew) strengthenAll(player);

  const shared = lamps.at(-1)?.shlvl ?? 0;
  for (const { igeneralinsid } of array.vresonancegrid) {
    const general = player.login.mallgeneral[igeneralinsid];
    if (!general) continue;
    if (!general.iresonancelvl) {
      general.iresonancelvl = general.shlvl;
      player.touch('mallgeneral', igeneralinsid);
    }
    takeLevel(player, general, Math.max(general.iresonancelvl, shared));
  }
}

function takeLevel(player: Player, general: TGeneralDb, level: number): void {
  if (general.shlvl === level) return;
  general.shlvl = level;
  strengthen(player, general);
  player.touch('mallgeneral', general.igeneralinsid);
}

/** Takes a general out of the array and gives him back the values that he had before. */
export function standUp(player: Player, general: TGeneralDb): void {
  const own = ownLevel(general);
  general.iresonancelvl = 0;
  takeLevel(player, general, own);
  player.touch('mallgeneral', general.igeneralinsid);
}

asTimePasses(resonate);
