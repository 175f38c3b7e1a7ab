import { getConfigStruct } from '../data/configdata';
import { extractIDnum, getItemsByType, isListed } from '../data/datamanager';
import { ITEMSUBTYPE_DIRECT, ITEMSUBTYPE_MULITSELECT_ONE, ITEMSUBTYPE_MULITSELECT_ONE_NO_SHOW, ITEMTYPE_PACKET } from '../proto';

/** Chests that let the player choose one item. He may be saving them on purpose. */
const CHOICES: readonly number[] = [ITEMSUBTYPE_MULITSELECT_ONE, ITEMSUBTYPE_MULITSELECT_ONE_NO_SHOW];

/** Chests in the bag that only want to be opened, and how many of each there are. */
export const closedChests = (): { readonly id: number; readonly kind: number; readonly count: number }[] =>
  Object.values(getItemsByType(ITEMTYPE_PACKET) ?? {}).flatMap(({ iitemid: id, iitemcount: count }) => {
    const chest = getConfigStruct('mitemcfMap', id);
    const waits = count > 0 && chest && isListed(chest) && !CHOICES.includes(chest.shsubitemtype);
    return waits ? [{ id, kind: chest.shsubitemtype, count }] : [];
  });

/** The chests to open first for things of which so many are missing; 0 when all chests together don't hold enough. */
export function chestWith(missing: readonly (readonly [item: number, count: number])[]): number {
  // Only chests with fixed contents: what is in the others is left to chance.
  const chests = closedChests().filter(({ kind }) => kind === ITEMSUBTYPE_DIRECT);
  const holds = ({ id, count }: (typeof chests)[number], wanted: number) =>
    extractIDnum(id, count).reduce((sum, thing) => sum + (thing.id === wanted ? thing.num : 0), 0);
  const isEnough = missing.every(([item, count]) => chests.reduce((sum, chest) => sum + holds(chest, item), 0) >= count);
  if (!missing.length || !isEnough) return 0;
  const [[first]] = missing;
  const [fullest] = chests.toSorted((a, b) => holds(b, first) - holds(a, first));
  return fullest?.id ?? 0;
}
