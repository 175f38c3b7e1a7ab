import { create, GENERAL_GOLD_LVL, type TFateInfo, TFateInfoSchema, type TGeneralDb } from '../../src/proto';
import { byKey, list, num, type Row, rows } from '../store/tables';
import type { Player } from './player';
import type { Bonus } from './strength';

/** Bonds between generals: whoever has all of a bond's people in his troupe makes each of them stronger. */

const HIGHEST = 5;

/** A bond grows with the stars of the weakest of its people. */
function levelOf(qualities: readonly number[]): number {
  return Math.max(0, Math.min(HIGHEST, Math.min(...qualities) - GENERAL_GOLD_LVL));
}

/** All of its people have come together. */
export function isWhole({ ifateid, mfategeneralinfo }: TFateInfo): boolean {
  const members = list(byKey('t_fate_conf').get(ifateid)?.general_id);
  return members.length > 0 && members.every((member) => member in mfategeneralinfo);
}

type Qualities = ReadonlyMap<number, number>;
/** Who is there, each with the best quality in which he is. */
function qualitiesOf(generals: readonly TGeneralDb[]): Qualities {
  const best = new Map<number, number>();
  for (const { iid, shqualitylvl } of generals) best.set(iid, Math.max(best.get(iid) ?? 0, shqualitylvl));
  return best;
}
/** A bond as far as its people are there. */
function bondAmong(people: Qualities, row: Row): TFateInfo {
  const members = list(row.general_id);
  const here = members.filter((member) => people.has(member));
  const shlvl = here.length === members.length ? levelOf(here.map((member) => people.get(member)!)) : 0;
  const mfategeneralinfo = Object.fromEntries(here.map((member) => [member, 1]));
  return create(TFateInfoSchema, { ifateid: num(row.fate_id), shlvl, mfategeneralinfo });
}

/** Brings the bonds up to date, and gives back those who feel a difference. */
export function tie(player: Player): TGeneralDb[] {
  const { mallgeneral, mfate } = player.login;
  const generals = Object.values(mallgeneral);
  const people = qualitiesOf(generals);
  const changed = new Set<number>();
  for (const row of rows('t_fate_conf')) {
    const bond = bondAmong(people, row);
    const id = bond.ifateid;
    const known = mfate[id];
    const here = Object.keys(bond.mfategeneralinfo).join();
    if (!known && !here) continue;
    if (known?.shlvl === bond.shlvl && Object.keys(known.mfategeneralinfo).join() === here) continue;
    Object.assign(player.touch('mfate', id), bond);
    changed.add(id);
  }
  if (!changed.size) return [];
  const felt = generals.filter((general) => ownFates(general).some((id) => changed.has(id)));
  for (const general of felt) bind(player, general);
  return felt;
}

const ownFates = ({ iid }: TGeneralDb): number[] => list(byKey('t_general_base').get(iid)?.fate).filter(Boolean);

/** Notes which of his bonds are in force. */
export function bind({ login }: Player, general: TGeneralDb): void {
  general.vfate = ownFates(general).filter((id) => login.mfate[id] && isWhole(login.mfate[id]));
}

/** All of his bonds in this company, in the order of the tables, as others are shown them. */
export function bondsOf(general: TGeneralDb, company: readonly TGeneralDb[]): TFateInfo[] {
  const people = qualitiesOf(company);
  return ownFates(general).map((id) => bondAmong(people, byKey('t_fate_conf').get(id)!));
}

export const lentByFates = ({ login }: Player, { vfate }: TGeneralDb): Bonus[] =>
  vfate.map((id): Bonus => {
    const row = byKey('t_fate_conf').get(id);
    return [num(row?.attr_type), num(row?.[`addratio_${login.mfate[id]?.shlvl ?? 0}`])];
  });

/** Bonds in force. */
export const fatesOf = ({ login }: Player): number => Object.values(login.mfate).filter(isWhole).length;
