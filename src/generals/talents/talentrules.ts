import { getConfigAllTableData, getKingPeakLevelCF, getNumberValue, getRowObject, getTips } from '../../data/configdata';
import { getAttName, getLoginDataOut, getProfileDb } from '../../data/datamanager';
import { getUserDb, setUserDb } from '../../data/userdata';
import { NUM_TYPE_PERCENT, type TalentDb } from '../../proto';

/** What the tables and the player's record say of talents. */

/** A row of the table of talents. */
export interface Talent {
  readonly talent_id: string;
  readonly talent_type: string;
  readonly talent_name: string;
  readonly max_lvl: string;
  readonly unlock_kings_need: string;
  readonly talent_pic: string;
  readonly unlock_need: string;
  readonly talent_desc: string;
}

const talentDb = (): TalentDb | null => getLoginDataOut('sttalentdb') ?? null;
export const freePoints = (): number => talentDb()?.italentnums ?? 0;
export const pointsIn = (type: number): number => talentDb()?.mtalenttypedb[type]?.ipointnums ?? 0;

export const talentsOf = (type: number): Talent[] =>
  Object.keys(getConfigAllTableData('talentbase') ?? {})
    .map((key) => getRowObject('talentbase', key) as unknown as Talent)
    .filter((talent) => Number(talent.talent_type) === type);

/** "12:2|15:4" */
const pairsOf = (text: string): (readonly [number, number])[] =>
  text && text !== '0'
    ? text
        .split('|')
        .map((pair) => pair.split(':').map(Number))
        .filter((pair) => pair.length > 1)
        .map(([first, second]) => [first, second] as const)
    : [];

interface Cap {
  /** The highest level for now. */
  readonly level: number;
  /** The one that the next title brings, and that title; 0 when none does. */
  readonly next: number;
  readonly title: number;
}
export function capOf({ max_lvl, unlock_kings_need }: Talent): Cap {
  const title = getProfileDb()?.stkingspeakdb?.ikingsjuelv ?? 0;
  let cap: Cap = { level: Number(max_lvl) || 0, next: 0, title: 0 };
  for (const [next, needed] of pairsOf(unlock_kings_need)) {
    cap = { ...cap, next, title: needed };
    if (title < needed) break;
    cap = { ...cap, level: next };
  }
  return cap;
}

/** Points that other types must have had first. */
export const needsOf = ({ unlock_need }: Talent): (readonly [type: number, points: number])[] => pairsOf(unlock_need);
export const lackOf = (talent: Talent): readonly [type: number, points: number] | null =>
  needsOf(talent).find(([type, points]) => {
    const { ipointnums = 0, ipointmax = 0 } = talentDb()?.mtalenttypedb[type] ?? {};
    return Math.max(ipointnums, ipointmax) < points;
  }) ?? null;

export const levelOf = ({ talent_id, talent_type }: Talent): number =>
  talentDb()?.mtalenttypedb[Number(talent_type)]?.mtalentinfo[Number(talent_id)]?.italentlvl ?? 0;

/** What a talent strengthens. */
export const attributeOf = ({ talent_id }: Talent): string => getAttName(getNumberValue('talentlv', talent_id, 'effect_type'));

/** What so many levels add, as players read it. */
export function effectOf({ talent_id }: Talent, levels: number): string {
  const value = (getNumberValue('talentlv', talent_id, 'effect_val') || 0) * levels;
  const isShare = getNumberValue('talentlv', talent_id, 'effect_val_type') === NUM_TYPE_PERCENT;
  return isShare ? `${(value / 100).toFixed(2)}%` : String(value);
}

export const titleName = (title: number): string => getKingPeakLevelCF(title)?.ijuename ?? '';
export const typeName = (type: number): string => getTips(`talenttype${type}`);

// ---- levels that are chosen, but not yet saved

export const pending = (): Record<number, number> => getUserDb('pettalentupmap') ?? {};
export const clearPending = (): void => setUserDb('pettalentupmap', {});
export const pendingOf = ({ talent_id }: Talent): number => pending()[Number(talent_id)] ?? 0;
export const pendingLevels = (): number => Object.values(pending()).reduce((total, each) => total + each, 0);
/** The most levels that a talent can take of what the others leave. */
export const roomFor = (talent: Talent): number =>
  Math.max(0, Math.min(capOf(talent).level - levelOf(talent), freePoints() - (pendingLevels() - pendingOf(talent))));
export const setPending = (talent: Talent, levels: number): void =>
  setUserDb('pettalentupmap', { ...pending(), [Number(talent.talent_id)]: Math.min(levels, roomFor(talent)) });
