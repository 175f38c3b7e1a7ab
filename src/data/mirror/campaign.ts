import {
  COMMCONF_MAP_LV_AWARD,
  PVE_NORMAL,
  TASK_STATUS_COMPLETED,
  TASK_STATUS_OVER,
  TASK_TYPE_PVE_PK,
  type TPveLvlDb,
  type TPveMapDb,
  type TPveStatDb,
  type TTaskList,
} from '../../proto';
import { getAllData, getAllTaskCF, getCommConf, getMapChapterLvl, getTips } from '../configdata';
import { getLocalUserList, saveLocalUserData } from '../localrecords';
import { type AwardEntry, extractIDnum } from './awards';
import { getProfileDb } from './records';
import { sessionState } from './session';
import { getServerTime } from './time';

// Chapters and levels. The records are the profile's own: replies write into them.

export const getPveData = (type: number): TPveStatDb | null => getProfileDb()?.mstpvestatdb[type] ?? null;

export const getPveChapterInfo = (type: number, chapter: number): TPveMapDb | null =>
  getPveData(type)?.mpvemapdb[chapter] ?? null;

export const getPveLevelInfo = (type: number, chapter: number, level: number): TPveLvlDb | null =>
  getPveChapterInfo(type, chapter)?.vpvelvldb[level - 1] ?? null;

/** Chapters open one by one, so their number is that of the last. */
function getCurrentChapter(type: number): number {
  let chapters = 0;
  for (const _ in getPveData(type)?.mpvemapdb) chapters++;
  return Math.max(1, chapters);
}

/** The level that the player faces next. */
export function getPveCurrentLevelData(type: number = PVE_NORMAL): { chapter: number; level: number } {
  const chapter = getCurrentChapter(type);
  return { chapter, level: getPveChapterInfo(type, chapter)?.imaxlvl || 1 };
}

/** The last level of all has been won: the next one doesn't exist. */
export function isRoadOver(): boolean {
  const { chapter, level } = getPveCurrentLevelData();
  return !getMapChapterLvl(1000 * chapter + level).length;
}
/** The next level as the player reads it; at the end of the road the last one, also where a newer server leads on. */
export function getPveCurrentLevelName(): string {
  const { chapter, level } = getPveCurrentLevelData();
  if (!isRoadOver()) return `${chapter}-${level}`;
  const last = Number(Object.keys(getAllData('pvelevel')).at(-1));
  return `${Math.floor(last / 1000)}-${last % 1000}`;
}
/** What is said of that level. */
export const getPveCurrentLevelTip = (): string => getTips(isRoadOver() ? 'passbarrier' : 'currentchallenge');

/** A level that has been won: it may be fought again at will. */
export function checkLevelOpen(type: number, chapter: number, level: number): boolean {
  const current = getCurrentChapter(type);
  if (Number(chapter) !== current) return chapter < current;
  const info = getPveChapterInfo(type, chapter);
  return level < (info?.imaxlvl ?? 1) || (info?.vpvelvldb[level - 1]?.istarlvl ?? 0) > 0;
}

// What the campaign's screens remember

const screens = sessionState(() => ({ step: null as number | null, fastChallenge: false }));

/** Where the figure on the level map stands, 1000 × chapter + level; null before it was first placed. */
export const getPveStepValue = (): number | null => screens.step;
export function setPveStepValue(step: number): void {
  screens.step = step;
}

export const getIsFastChallenge = (): boolean => screens.fastChallenge;
export function setIsFastChallenge(value: boolean): void {
  screens.fastChallenge = value;
}

/** The player's choice, also for his next visits. */
export function keepFastChallenge(value: boolean): void {
  setIsFastChallenge(value);
  saveLocalUserData('isfastchallenge', value);
}

export const recordLastPveWinTime = (): void => saveLocalUserData('lastpvewintime', getServerTime());

// Levels just passed, kept on the device until the feature that waits for one has seen it

interface PassRecord {
  chapter: number;
  level: number;
}
type Place = number | string;

const PASS_RECORD = 'pvepassrecord';

const readPassRecords = (): PassRecord[] => getLocalUserList(PASS_RECORD);

const findPass = (records: PassRecord[], chapter: Place, level: Place) =>
  records.findIndex((record) => Number(record.chapter) === Number(chapter) && Number(record.level) === Number(level));

export const recordPvePass = (chapter: Place, level: Place): void =>
  saveLocalUserData(PASS_RECORD, [...readPassRecords(), { chapter: Number(chapter), level: Number(level) }]);

export const checkPvePassRecord = (chapter: Place, level: Place): boolean => findPass(readPassRecords(), chapter, level) >= 0;

/** Forgets one pass of the level; false when there was none to forget. */
export function deletePvePassRecord(chapter: Place, level: Place): boolean {
  const records = readPassRecords();
  const at = findPass(records, chapter, level);
  if (at < 0) return false;
  records.splice(at, 1);
  saveLocalUserData(PASS_RECORD, records);
  return true;
}

// What comes next

interface PveAwardPreview {
  chapter: number;
  level: number;
  awardid: string;
  awardnum: string;
}

/** The great awards for levels of the main campaign, in their order. */
export const getPveAwardPreviews = (): PveAwardPreview[] =>
  getCommConf(COMMCONF_MAP_LV_AWARD)
    .split('|')
    .filter(Boolean)
    .map((entry) => {
      const [step, awardid, awardnum] = entry.split(':');
      return { chapter: Math.floor(Number(step) / 1000), level: Number(step) % 1000, awardid, awardnum };
    });
export const getNextPveAwardPreviewData = (): PveAwardPreview | null =>
  getPveAwardPreviews().find(({ chapter, level }) => !checkLevelOpen(PVE_NORMAL, chapter, level)) ?? null;

interface LevelPassAward {
  taskid: number;
  awardArray: AwardEntry[];
  title: string;
  status: number;
  sortValue: number;
}

/** The task to show in the award box: the first that waits to be collected, else the nearest one. */
export function getNextLevelPassAward(type: number, lists: Readonly<Record<number, TTaskList>> | null): LevelPassAward | null {
  const tasks = Object.values(lists?.[type]?.mtasklist ?? {})
    .filter((task) => task.istatus !== TASK_STATUS_OVER && getAllTaskCF(type)?.[task.itaskid])
    .sort((a, b) => a.itotalcount - b.itotalcount);
  const task = tasks.find(({ istatus }) => istatus === TASK_STATUS_COMPLETED) ?? tasks[0];
  const config = task && getAllTaskCF(type)?.[task.itaskid];
  if (!config) return null;
  return {
    taskid: task.itaskid,
    awardArray: extractIDnum(config.iawardid, config.iawardnums),
    title: type === TASK_TYPE_PVE_PK ? config.sname : `${config.sname}(${task.icurcount}/${task.itotalcount})`,
    status: task.istatus,
    sortValue: task.itotalcount,
  };
}
