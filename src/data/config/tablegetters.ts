/*
 * Answers the game's questions about its shipped tables: a row by id, the rows of a group, or a
 * value worked out over a whole table. Most getters only tie a table and its key column to a
 * reader from `./rows`; the longer ones go through `configCSV` themselves. Cells are texts, so
 * they are turned into numbers here before they are compared or calculated with. Results are
 * computed anew at each call, and before a table is loaded they come out empty, for example as
 * null, an empty list or 0.
 */
import { fillCommConf } from './commconf';
import { getAllData, getColKey, getDataBy1Key, getDataBy2Keys, getNumberValue, getRowObject, type RowObject } from './rows';
import { configCSV } from './tables';

/**
 * A missing or empty cell gives NaN, which equals no level and so never matches in
 * `getFairyLandCf`.
 */
const whole = (cell: string | undefined) => Number.parseInt(cell ?? '', 10);

export const getEquipmentCF = (id: number) => getRowObject('equipbase', id);
export const getMonsterCF = (id: number) => getRowObject('monsterConfig', id);
/** The help text of a panel, column `content`. */
export function getRuleDesc(id: number): RowObject | null {
  const row = getRowObject('ruleDesc', id);
  // Only `content` goes through `fillCommConf`; the other columns are passed on as they are.
  return row && { ...row, content: fillCommConf(row.content) };
}
export const getAuraBase = (id: number) => getRowObject('auraBase', id);

export const getLeagueSkillUp = (skill: number) => getDataBy1Key('leagueskillup', skill);
export const getLeagueInstance = (type: number) => getDataBy1Key('leagueinstance', type);
export const getLeagueInstanceRankAward = (type: number) => getDataBy1Key('leagueinstancerankaward', type);
export const getGuidance = (guide: number) => getDataBy1Key('guidance', guide);
export const getAcquireWays = (item: number) => getDataBy1Key('itemsAcquireWay', item);
/** One row per skill level. */
export const getSkillDescribe = (skill: number) => getDataBy1Key('petskilllv', skill);
export const getMysteryboxRightPos = (grid: number) => getDataBy1Key('mysteryboxpos', grid);
export const getTravelGandGridData = (type: number) => getDataBy1Key('travelRandomGrid', type);
export const getLeagueBuilding = (building: number) => getDataBy1Key('leaguebuilding', building);

/** Not empty exactly when the campaign has this level; the key is 1000 × chapter + level. */
export const getMapChapterLvl = (key: number): readonly string[] => configCSV.pvelevel?.tabledata[key] ?? [];

/**
 * These pairs pick one row out of a group: the third argument chooses the group, the fourth must
 * equal the named column.
 */
export const getAuraLvl = (formation: number, level: number) => getDataBy2Keys('auraLvl', 'lvl', formation, level);
export const getTravelRandGrid = (type: number, index: number) => getDataBy2Keys('travelRandomGrid', 'idx', type, index);
export const getTravelBeautyConversation = (beauty: number, part: number) => getDataBy2Keys('travelBeauty', 'part', beauty, part);
export const getBeautySkinCfg = (beauty: number, skin: number) => getDataBy2Keys('beautyskin', 'skin_id', beauty, skin);
export const getSacrificeMatrixCfg = (level: number, subLevel: number) =>
  getDataBy2Keys('sacrificematrix', 'sub_lvl', level, subLevel);

/**
 * A level that the table lacks gives 0, so check for that before dividing by the result.
 */
export const getMaxExp = (level: number) => getNumberValue('userLevel', level, 'exp');
/**
 * A cell of '0' or an empty one hides the skin; if the table has no such column, the skin counts
 * as valid.
 */
const isValid = (skin: RowObject) => Number(skin.is_valid) !== 0;
export const getBeautySkinAllCfg = (beauty: number) => getDataBy1Key('beautyskin', beauty).filter(isValid);
export const getPetSkinAllCfg = (general: number) => getDataBy1Key('petskin', general).filter(isValid);

export const getFairyLandCf = (building: number, level: number) =>
  getDataBy1Key('fairyland', building).find((row) => whole(row.building_lv) === level);

export function getAuraBaseMaxLv(formation: number): number | undefined {
  const column = getColKey('auraLvl', 'lvl');
  const rows = configCSV.auraLvl?.tabledata[formation];
  // One cell without a number would make the whole maximum NaN. Levels 1, 2 and 3 give 3.
  return rows && column >= 0 ? Math.max(...rows.map((row) => whole(row[column]))) : undefined;
}

/**
 * Takes the first cell of the first row under each key; an empty cell becomes an empty list, which
 * `flatMap` drops. The ids stay texts.
 */
export const getLeagueSkillId = (table: 'leagueskillup'): string[] =>
  Object.values(configCSV[table]?.tabledata ?? {}).flatMap((rows) => rows[0][0] || []);

/** The level's place among all levels of the campaign, from 1. */
export function calculateLevelAmountInPve(chapter: number, level: number): number {
  // Chapter 3, level 5 becomes 3005, the form of the table's keys.
  const target = 1000 * chapter + level;
  let count = 0;
  for (const key in configCSV.pvelevel?.tabledata) {
    count++;
    // Stopping early relies on whole-number keys being visited in ascending order. With keys 1001,
    // 1002 and 2001, chapter 2 level 1 counts 3; a level past the last one counts the whole table.
    if (Number(key) >= target) break;
  }
  return count;
}

/** The beauties whose bond names the general. */
export function getBeautyIdByFetterPet(general: number): number[] {
  // The cell lists generals split by '|': '3|17' matches 3 and 17 but not 1. Empty pieces are
  // skipped, as `Number('')` would match 0.
  const column = getColKey('beautybase', 'fate_id');
  return Object.entries(configCSV.beautybase?.tabledata ?? {})
    .filter(([, row]) => row[column]?.split('|').some((piece) => piece !== '' && Number(piece) === Number(general)))
    .map(([beauty]) => Number(beauty));
}

/** Every look that a beauty can have, as 100 × beauty + dress: all dresses, and then each of them as she comes. */
export function getAllBeautySkinList(): number[] {
  const dresses = Object.keys(getAllData('beautyskin')).flatMap((id) => getDataBy1Key('beautyskin', id));
  const own = Object.keys(getAllData('beautybase')).map((id) => 100 * getNumberValue('beautybase', id, 'beauty_id'));
  // Beauty 12 gives 1203 for dress 3 and 1200 for her own look, so dress ids must stay between 1
  // and 99. Dresses marked invalid are included here.
  return [...dresses.map((row) => 100 * whole(row.beauty_id) + whole(row.skin_id)), ...own];
}
/** The beauties who have a bond with somebody. */
export const getBeautyAmount = (): number =>
  Object.keys(getAllData('beautybase')).filter((id) => getNumberValue('beautybase', id, 'fate_id')).length;

/** One of the first 19 names: the speaker on the loading screen. */
export function getRandomBeautyName(chance = Math.random()): string {
  const rows = Object.values(configCSV.beautybase?.tabledata ?? {});
  // Gives 0 to 19; 0 is raised to 1 below, so the first name comes up twice as often as the
  // others.
  const draw = Math.floor(20 * chance);
  // A shorter table caps the draw at its last row, and an empty one leads to index -1 and so to
  // ''. The name is read from the second column by position.
  return rows[Math.min(Math.max(draw, 1), rows.length) - 1]?.[1] ?? '';
}

/**
 * Judges by the number alone, without looking at the table; the bounds themselves don't count, so
 * 40001 is equipment and 40000 isn't.
 */
export const isEquipment = (id: number) => (id > 40000 && id < 50000) || (id > 40000000 && id < 50000000);
