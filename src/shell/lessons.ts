import { getRowObject } from '../data/configdata';
import { getProfileDb, getPveCurrentLevelData, isRoadOver, mirror, sessionState } from '../data/datamanager';
import { getLocalUserList, saveLocalUserData } from '../data/localrecords';
import { getUserDb } from '../data/userdata';
import { ask } from '../net/ask';
import { ParamWrapper_SORP as cmd } from '../proto';

/**
 * When newcomers are taught something: only what they haven't found by themselves, one thing between two fights, and nothing
 * while the end of a chapter wants all of them. Steps of the city's guide count by their numbers, steps of a lesson by a
 * hundred times the lesson's and their own.
 */

/** Scenes and panels that a lesson only leads to, and shows; by the step that counts as seen then. */
const houses: Readonly<Record<string, number>> = {
  CareerScene: 14,
  MysteryShopScene: 15,
  SchoolScene: 17,
  BagScene: 18,
  DarkNightBattleFieldScene: 19,
  FlyGledePlatformScene: 23,
  PetSamsaraScene: 26,
  PrisonEnterScene: 31,
  DivinationScene: 32,
  BeautyGalaxyScene: 33,
  pvechallengepanel: 38,
  SchoolBattleScene: 1301,
  pveintelligencepanel: 1401,
  pveconfidantepanel: 3201,
  GhostValleyScene: 3501,
  WorldBossScene: 4201,
  KingPeakScene: 4301,
  SacrificialArrayScene: 4901,
};
/** Steps of lessons by which others know what the player has seen, or done by himself. */
export const Lesson = {
  /** Idle income has been collected. */
  collect: 401,
  /** The first evening with the first beauty has begun. */
  evening: 501,
  sendRunner: 2702,
  dispatch: 3304,
  /** Of the line-up, the last one. */
  fillPlace: 5701,
} as const;
/** During the last levels of a chapter no lesson interrupts the fights. */
const LAST = 2;

const records = () => getProfileDb()?.stsysguiderecorddb?.msysguiderecord ?? {};
export const isLearned = (step: number): boolean => records()[step] !== undefined;
/** How many steps of a lesson have been seen. */
export const seenOf = (lesson: number): number =>
  Object.keys(records()).filter((step) => Math.floor(Number(step) / 100) === lesson).length;

/** The player has found it by himself: what the lesson would have given him comes all the same. */
export function learn(step: number): void {
  if (getProfileDb() && !isLearned(step)) ask(cmd.CMD_SYS_GUIDE_RECORD, { isysguideid: step }, undefined, { waiting: false });
}
/** Whoever has been in a house needs nobody to lead him there. */
export function learnHouse(name: string): void {
  if (houses[name]) learn(houses[name]);
}
export const knowsHouse = (name: string): boolean => name in houses && isLearned(houses[name]);

export const noteLesson = (): void => void (mirror.lastTaught = getUserDb('pkReport') ?? null);
/** After a lesson the player fights before anything else comes up by itself, be it the next one or an offer. */
export const hasJustLearned = (): boolean => mirror.lastTaught === (getUserDb('pkReport') ?? null);

// ---- lessons in the middle of which the page was closed: what was hardly seen comes again, once

const BEGUN = 'lessons';
/** Whoever has seen more of a lesson before he lost it knows what it is about. */
const GLANCE = 2;
/** Whoever only turns back from a lesson hasn't lost it. */
const visit = sessionState(() => ({ lessons: [] as readonly number[] }));

/** Those that have begun and haven't ended; the device remembers them. */
export const begunLessons = (): readonly number[] => getLocalUserList(BEGUN);
export const isCutOff = (lesson: number): boolean =>
  begunLessons().includes(lesson) && !visit.lessons.includes(lesson) && seenOf(lesson) <= GLANCE;
export function endLesson(lesson: number): void {
  const begun = begunLessons();
  const others = begun.filter((each) => each !== lesson);
  if (others.length < begun.length) saveLocalUserData(BEGUN, others);
}
/** One of which something has been seen comes again: it isn't remembered any more. */
export function beginLesson(lesson: number): void {
  endLesson(lesson);
  visit.lessons = [...visit.lessons, lesson];
  if (!seenOf(lesson)) saveLocalUserData(BEGUN, [lesson, ...begunLessons()]);
}

export function isChapterEnding(): boolean {
  const { chapter, level } = getPveCurrentLevelData();
  return !isRoadOver() && getRowObject('pvelevel', 1000 * chapter + level + LAST) === null;
}
