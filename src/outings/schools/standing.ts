import { getAllData, getCommConfInt, getDataBy1Key, getNumberValue, getRowObject, type RowObject } from '../../data/configdata';
import { checkLevelOpen, getEsotericaInfo, getSchoolData, getSchoolPrestigeLevel } from '../../data/datamanager';
import { COMMCONF_SEND_GENERAL_SP, PVE_NORMAL, type TGeneralDb } from '../../proto';

/** What every screen of the schools works out in the same way. */

/** How many schools are open: one for each of their levels in the campaign that the player has passed. */
export function openSchools(): number {
  let open = 0;
  for (const school of Object.keys(getAllData('schoolbase'))) {
    const [map, level] = ['map_id', 'lvl_id'].map((column) => getNumberValue('schoolbase', school, column));
    if (map && level && checkLevelOpen(PVE_NORMAL, map, level)) open++;
  }
  return open;
}

/** The school's levels of prestige, the lowest first, each with its book. */
const prestigeOf = (school: number): RowObject[] => getDataBy1Key('schoolprestige', school);
export const booksOf = (school: number): number[] =>
  prestigeOf(school).map((row) => Number.parseInt(row.esoterica_id ?? '', 10) || 0);
export const learnedBooks = (school: number): number => booksOf(school).filter((book) => getEsotericaInfo(book)).length;

/** The way from the reached level to the next. On the highest level there is none. */
interface Way {
  readonly level: number;
  readonly levels: number;
  readonly prestige: number;
  /** Prestige at which the level begins, and the next one; equal on the highest. */
  readonly from: number;
  readonly to: number;
}
export function wayOf(school: number): Way | null {
  const standing = getSchoolData(school);
  const needed = prestigeOf(school).map((row) => Number.parseInt(row.prestige_value ?? '', 10) || 0);
  if (!standing || !needed.length) return null;
  const level = getSchoolPrestigeLevel(school);
  const from = needed[level - 1] ?? 0;
  return { level, levels: needed.length, prestige: standing.iprestige, from, to: needed[level] ?? from };
}

/** What a point that is studied there adds, and to which attribute. */
export function lessonOf(school: number): { readonly attribute: number; readonly gain: number } {
  const row = getRowObject('schoolbase', school);
  return { attribute: Number(row?.attr_type) || 0, gain: Number(row?.add_attr) || 0 };
}

export const pointsIn = (general: TGeneralDb | null, school: number): number => general?.stsectstudydb?.msectsp[school] ?? 0;
export const allPoints = (general: TGeneralDb): number =>
  Object.values(general.stsectstudydb?.msectsp ?? {}).reduce((sum, points) => sum + points, 0);
/** All that he can learn; half of it in one school. */
export const giftOf = ({ iid }: TGeneralDb): number => getNumberValue('petbase', iid, 'max_sp') || 0;
/** Points that he can still learn there: half of his gift at most, and no more than all of it everywhere. */
export const roomFor = (general: TGeneralDb, school: number): number =>
  Math.max(0, Math.min(giftOf(general) / 2 - pointsIn(general, school), giftOf(general) - allPoints(general)));

/** Nobody goes to more schools. */
const MOST_SCHOOLS = 3;
/** Where he could begin a lesson at once. */
export function schoolFor(general: TGeneralDb): number | undefined {
  const { icursect = 0, msectsp = {} } = general.stsectstudydb ?? {};
  if (icursect) return undefined;
  const mayEnter = (school: number) => msectsp[school] || Object.keys(msectsp).length < MOST_SCHOOLS;
  return Object.entries(getSchoolData() ?? {})
    .filter(([, { icurgeneral, isp }]) => !icurgeneral && isp >= getCommConfInt(COMMCONF_SEND_GENERAL_SP))
    .map(([school]) => Number(school))
    .find((school) => mayEnter(school) && roomFor(general, school) >= 1);
}
