import { create, GENERAL_GOLD_LVL, TFateInfoSchema, type TGeneralDb } from '../../src/proto';
import { byKey, list, num, type Row, rows } from '../store/tables';
import type { Player } from './player';
import type { Bonus } from './strength';

/** Bonds between generals: whoever has all of a bond's people in his troupe makes each of them stronger. */

const HIGHEST = 5;

/** A bond grows with the stars of the weakest of its people. */
function levelOf(qualities: readonly number[]): number {
  return Math.max(0, Math.min(HIGHEST, Math.min(...qualities) - GENERAL_GOLD_LVL));
}

const isComplete = (player: Player, row: Row | undefined): boolean =>
  row !== undefined &&
  list(row.general_id).every((member) => member in (player.login.mfate[num(row.fate_id)]?.mfategeneralinfo ?? {}));

/** Brings the bonds up to date, and gives back those who feel a difference. */
export function tie(player: Player): TGeneralDb[] {
  const { mallgeneral, mfate } = player.login;
  const generals = Object.values(mallgeneral);
  const best = new Map<number, number>();
  for (const { iid, shqualitylvl } of generals) best.set(iid, Math.max(best.get(iid) ?? 0, shqualitylvl));
  const changed = new Set<number>();
  for (const row of rows('t_fate_conf')) {
    const [id, members] = [num(row.fate_id), list(row.general_id)];
    const here = members.filter((member) => best.has(member));
    const known = mfate[id];
    if (!known && !here.length) continue;
    const shlvl = here.length === members.length ? levelOf(here.map((member) => best.get(member)!)) : 0;
    const before = Object.keys(known?.mfategeneralinfo ?? {});
    if (known?.shlvl === shlvl && before.join() === [...here].sort((a, b) => a - b).join()) continue;
    const info = { ifateid: id, shlvl, mfategeneralinfo: Object.fromEntries(here.map((member) => [member, 1])) };
    Object.assign(player.touch('mfate', id), create(TFateInfoSchema, info));
    changed.add(id);
  }
  if (!changed.size) return [];
  const felt = generals.filter((general) => ownFates(general).some((id) => changed.has(id)));
  for (const general of felt) bind(player, general);
  return felt;
}

const ownFates = ({ iid }: TGeneralDb): number[] => list(byKey('t_general_base').get(iid)?.fate).filter(Boolean);

/** Notes which of his bonds are in force. */
export function bind(player: Player, general: TGeneralDb): void {
  general.vfate = ownFates(general).filter((id) => isComplete(player, byKey('t_fate_conf').get(id)));
}

export const lentByFates = ({ login }: Player, { vfate }: TGeneralDb): Bonus[] =>
  vfate.map((id): Bonus => {
    const row = byKey('t_fate_conf').get(id);
    return [num(row?.attr_type), num(row?.[`addratio_${login.mfate[id]?.shlvl ?? 0}`])];
  });

/** Bonds in force. */
export const fatesOf = (player: Player): number => rows('t_fate_conf').filter((row) => isComplete(player, row)).length;
