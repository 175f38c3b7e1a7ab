import { getAllData, getColKey, getCommConfInt, getConfigData } from '../../data/configdata';
import {
  getCurrentLv,
  getEsotericaInfo,
  getGeneralDb,
  getSchoolBattleData,
  getSchoolData,
  getSchoolEvent,
  getSchoolPrestigeLevel,
  getServerTime,
} from '../../data/datamanager';
import { isInToday } from '../../data/times';
import { COMMCONF_SECT_OPEN_LV, COMMCONF_SECT_RANK_AWARD_INTERVAL } from '../../proto';
import { behind, type DotRules } from '../../shell/dots';
import { componentAbove } from '../../shell/nodes';
import type { schooldispatchscene } from './schooldispatchscene';

type School = number | string;
const SCHOOLS = 8;

/** Asks one school, or without one all that the player knows. */
const ofSchools =
  (isDue: (school: School) => boolean) =>
  (school?: School): boolean =>
    school === undefined ? Object.keys(getSchoolData() ?? {}).some(isDue) : isDue(school);

/** The general who studies there has learned his lesson. */
const checkSchoolStudyOverRedPoint = ofSchools((school) => {
  const student = getSchoolData(school)?.icurgeneral ?? 0;
  const end = (student > 0 && getGeneralDb(student)?.stsectstudydb?.icompletetime) || 0;
  return end > 0 && end < getServerTime();
});

// ---- books

/** Books of a school in the order of the prestige that they need; "" or "0" where a level brings none. */
function booksOf(school: School): string[] {
  const column = getColKey('schoolprestige', 'esoterica_id');
  return (getConfigData('schoolprestige')?.tabledata[school] ?? []).map((row) => row[column]);
}
const isLearned = (book: string): boolean => getEsotericaInfo(book) !== null;

export const checkBookCanLearn = ofSchools((school) =>
  booksOf(school)
    .slice(0, getSchoolPrestigeLevel(school))
    .some((book) => Number(book) > 0 && !isLearned(book)),
);

/** The player's prestige is ahead of his learning. */
export const checkEsoterical = ofSchools((school) => getSchoolPrestigeLevel(school) > booksOf(school).filter(isLearned).length);

export const checkSchoolEvent = (): boolean => Boolean(getSchoolEvent()?.length);

// ---- the battle of the schools

/** Tries come back every day: they are no news. */
const checkSchoolBattleFreeCntRedPoint = (): boolean => false;

export function checkSchoolBattleCDAward(): boolean {
  const battle = getSchoolBattleData();
  return battle !== null && getServerTime() >= battle.ilastgetcdawardtime + getCommConfInt(COMMCONF_SECT_RANK_AWARD_INTERVAL);
}

/** Yesterday's rank has earned something that wasn't fetched today. */
export function checkSchoolBattleDailyAward(): boolean {
  const battle = getSchoolBattleData();
  if (!battle || isInToday(battle.ilastgetdayawardtime)) return false;
  const [least, most] = ['min_rank', 'max_rank'].map((column) => getColKey('sbdayaward', column));
  const { ilastdayrank: rank } = battle;
  return Object.values(getAllData('sbdayaward')).some((row) => Number(row[least]) <= rank && rank <= Number(row[most]));
}

/** The best rank ever has earned something that was never fetched. */
export function checkSchoolBattleRankAward(): boolean {
  const { ihistorymaxrank: best = 0, mhistoryrankaward: taken = {} } = getSchoolBattleData() ?? {};
  const column = getColKey('sbrankaward', 'rank');
  return (
    best > 0 &&
    Object.entries(getAllData('sbrankaward')).some(
      ([award, row]) => !(award in taken) && Number.parseInt(row[column], 10) >= best,
    )
  );
}

// ---- the way there

export const checkSchoolRedPoint = (): boolean =>
  getCurrentLv() >= getCommConfInt(COMMCONF_SECT_OPEN_LV) &&
  (checkSchoolBattleFreeCntRedPoint() || checkSchoolStudyOverRedPoint() || checkBookCanLearn());

/** The gates, by the numbers of their schools. */
const gates = Object.fromEntries(
  Array.from({ length: SCHOOLS }, (_, i) => [
    `school${i + 1}`,
    () => checkSchoolStudyOverRedPoint(i + 1) || checkBookCanLearn(i + 1),
  ]),
);

export const dots: DotRules = {
  schoolbtn: behind('SchoolScene', checkSchoolRedPoint),
  lundaobtn: checkSchoolBattleFreeCntRedPoint,
  esotericabtn: (button) => {
    const yard = componentAbove<schooldispatchscene>(button, 'schooldispatchscene');
    return yard !== null && checkBookCanLearn(yard.schoolid);
  },
  ...gates,
};
