import { getAllData, getCommConfInt, getNumberValue, getRowObject, getStringValue } from '../data/configdata';
import { getBeautyDb, getCurrentLv, getPveCurrentLevelData } from '../data/datamanager';
import { INTRODUCED } from '../data/guidekeys';
import { getLocalUserData, saveLocalUserData } from '../data/localrecords';
import { COMMCONF_WANTED_POSTER_OPEN_LV, PK_RET_WIN } from '../proto';
import { keepSheet } from './map/sheets';

/**
 * What the road has brought and nobody has told the player yet. The device remembers it, since he may hurry on or close the
 * page at any moment; what he has won on another device he has heard there. Levels of the road are 1000 × chapter + level.
 */
interface Tidings {
  /** The next level as this device knows it, and whether he has set out for it. */
  next: number;
  isOut: boolean;
  /** His own level before a rise that hasn't been celebrated; 0 for none. */
  risenFrom: number;
  /** Who has been won and hasn't presented herself; 0 for nobody. */
  beauty: number;
  /** The journey hasn't gone on after the last victory. */
  hasStep: boolean;
  /** Features that haven't been announced, as rows of their table. */
  openings: readonly number[];
  /** Lessons in the order in which they come. */
  lessons: readonly number[];
}

const PLACE = 'tidings';
const none = { isOut: false, risenFrom: 0, beauty: 0, hasStep: false, openings: [], lessons: [] };
/** From this land on income grows with each new one. */
const FIRST_PROFIT = 3;

function nextLevel(): number {
  const { chapter, level } = getPveCurrentLevelData();
  return 1000 * chapter + level;
}
const chapterOf = (key: number): number => Math.floor(key / 1000);
const levelAfter = (key: number): number => (getRowObject('pvelevel', key + 1) ? key + 1 : 1000 * (chapterOf(key) + 1) + 1);

function read(): Tidings {
  const next = nextLevel();
  const kept: Tidings = { ...none, next, ...JSON.parse(getLocalUserData(PLACE) ?? '{}') };
  return kept.isOut || kept.next === next ? kept : { ...none, next };
}
function change(changes: Partial<Tidings>): void {
  saveLocalUserData(PLACE, { ...read(), ...changes });
}
const joined = (...lists: readonly (readonly number[])[]): number[] => [...new Set(lists.flat())];

// ---- what a battle brings

const openings = (isNew: (row: string) => boolean): number[] => Object.keys(getAllData('pvesysopen')).filter(isNew).map(Number);
const openedBy = (won: number): number[] =>
  openings((row) => getStringValue('pvesysopen', row, 'open_map') === `${chapterOf(won)}|${won % 1000}`);
function openedSince(level: number): number[] {
  const opensAt = (row: string) => getNumberValue('pvesysopen', row, 'open_lvl');
  // What opens at this level has a lesson of its own.
  const isTaught = (row: string) => opensAt(row) === getCommConfInt(COMMCONF_WANTED_POSTER_OPEN_LV);
  return openings((row) => opensAt(row) > level && opensAt(row) <= getCurrentLv() && !isTaught(row));
}
function lessonsAfter(fought: number, result: number): number[] {
  const lesson = getNumberValue('pvelevelguide', fought, 'guide_id') || 0;
  return lesson && getNumberValue('pvelevelguide', fought, 'pk_ret') & result ? [lesson] : [];
}

/** The player sets out for his next level. */
export function setOut(): void {
  const { next, risenFrom } = settle();
  const beauty = getNumberValue('pvelevel', next, 'beauty') || 0;
  change({ isOut: true, risenFrom: risenFrom || getCurrentLv(), ...(beauty && !getBeautyDb(beauty) && { beauty }) });
}
/** Notes what has come of it: when the server tells, or when the player is back without having heard. */
export function settle(result = 0): Tidings {
  const next = nextLevel();
  let held = read();
  const { next: fought, isOut } = held;
  const hasWon = isOut && next === levelAfter(fought);
  if (next !== fought && !hasWon) held = { ...none, next };
  if (hasWon && next % 1000 === 1 && chapterOf(next) >= FIRST_PROFIT) keepSheet('pve/pveprofitpanel', chapterOf(next));
  const isToCome = held.beauty > 0 && getBeautyDb(held.beauty) && getLocalUserData(INTRODUCED) !== String(held.beauty);
  const settled = {
    next,
    isOut: false,
    risenFrom: held.risenFrom < getCurrentLv() ? held.risenFrom : 0,
    beauty: isToCome ? held.beauty : 0,
    hasStep: hasWon || held.hasStep,
    openings: joined(held.openings, hasWon ? openedBy(fought) : []),
    lessons: joined(held.lessons, held.isOut ? lessonsAfter(fought, hasWon ? PK_RET_WIN : result) : []),
  };
  saveLocalUserData(PLACE, settled);
  return settled;
}
/** What a battle brings is told after it. */
export const isOut = (): boolean => read().isOut;

// ---- what is still to be told

export const beautyToCome = (): number => read().beauty;

/** Whether the journey goes on by a step now. */
export function takeStep(): boolean {
  const { hasStep } = read();
  if (hasStep) change({ hasStep: false });
  return hasStep;
}

/** The level from which the player has risen; 0 when that has been celebrated. */
export function riseToTell(): number {
  const { risenFrom } = read();
  return risenFrom < getCurrentLv() ? risenFrom : 0;
}
/** He has risen from there, or is about to: the page may be closed before it hears of it. */
export const oweRise = (from: number): void => change({ risenFrom: read().risenFrom || from });
/** It has been celebrated; what it has opened is announced after that. */
export function endRise(): void {
  const { risenFrom, openings } = read();
  if (risenFrom) change({ risenFrom: 0, openings: joined(openings, openedSince(risenFrom)) });
}

export const openingsToTell = (): readonly number[] => [...read().openings].sort((a, b) => a - b);
export const forgetOpenings = (told: readonly number[]): void =>
  change({ openings: read().openings.filter((row) => !told.includes(row)) });

export const lessonsToGive = (): readonly number[] => read().lessons;
/** It comes before all others. */
export const oweLesson = (lesson: number): void => change({ lessons: joined([lesson], read().lessons) });
export const forgetLesson = (lesson: number): void => change({ lessons: read().lessons.filter((each) => each !== lesson) });
