import { getCommConf } from '../../data/configdata';
import { getCurrentLv, getGeneralDb, getOnLineList, getPveCurrentLevelData, ownGenerals } from '../../data/datamanager';
import { COMMCONF_LINE_UP_POS_UNLOCK_LV } from '../../proto';

export const PLACES = 5;
/** General instance ids by place, 0 for nobody. */
export type Line = Record<number, number>;

/** How many places are open, and what each place waits for: "chapter:level" to be won, or a level of the player. */
export function openPlaces(): { open: number; needs: readonly string[] } {
  const needs = getCommConf(COMMCONF_LINE_UP_POS_UNLOCK_LV).split('|');
  if (needs.length < PLACES) return { open: 1, needs: [] };
  const now = getPveCurrentLevelData();
  const passed = needs.map((need) => {
    const [chapter, level] = need.split(':').map(Number);
    if (level === undefined) return getCurrentLv() >= chapter;
    return now.chapter > chapter || (now.chapter === chapter && now.level > level);
  });
  return { open: Math.max(1, passed.lastIndexOf(true) + 1), needs };
}

function campOf(type: number) {
  const { open } = openPlaces();
  const line = getOnLineList(type);
  const placed = Array.from({ length: open }, (_, i) => getGeneralDb(line?.[i + 1]?.iid ?? 0)).filter(
    (general) => general !== null,
  );
  const others = ownGenerals().filter((general) => !placed.includes(general));
  return { placed, others, isFree: placed.length < open && others.length > 0 };
}
/** A place is free that somebody could take. */
export const hasFreePlace = (type: number): boolean => campOf(type).isFree;
/** Somebody who isn't in the line-up could fill a free place, or is stronger than one who is. */
export function hasBetterLine(type: number): boolean {
  const { placed, others, isFree } = campOf(type);
  const weakest = Math.min(...placed.map(({ iscore }) => iscore));
  return isFree || others.some(({ iscore }) => iscore > weakest);
}

/** "18:300|23:-200" as pairs of attribute and value. */
export const bonusesOf = (cell: string | undefined): [type: number, value: number][] =>
  (cell ?? '')
    .split('|')
    .filter(Boolean)
    .map((pair) => pair.split(':').map(Number) as [number, number]);

/** Columns of a formation's levels, by place. */
export const PLACE_COLUMNS = ['first_attr', 'second_attr', 'third_attr', 'fourth_attr', 'fifth_attr'] as const;
