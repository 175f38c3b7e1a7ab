import { getAllData, getCommConfInt, getNumberValue, getRowObject, getStringValue } from '../data/configdata';
import { getBeautyDb, getCurrentLv, getPveCurrentLevelData } from '../data/datamanager';
import { INTRODUCED } from '../data/guidekeys';
import { entriesOf, getLocalUserData, saveLocalUserData } from '../data/localrecords';
import { COMMCONF_WANTED_POSTER_OPEN_LV, PK_RET_WIN } from '../proto';
import { seenOf } from '../shell/lessons';
import { keepSheet } from './map/sheets';

/**
 * What the road has brought and nobody has told the player yet. The device remembers it, since he may hurry on or close the
 * page at any moment. Whoever goes on with another device gets the lessons that he lacks there. Levels of the road are
 * 1000 × chapter + level.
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
const none = { next: 0, isOut: false, risenFrom: 0, beauty: 0, hasStep: false, openings: [], lessons: [] };
/** The lesson with which the road begins. */
const FIRST = 2;
/** From this land on income grows with each new one. */
const FIRST_PROFIT = 3;

function nextLevel(): number {
  const { chapter, level } = getPveCurrentLevelData();
  return 1000 * chapter + level;
}
const chapterOf = (key: number): number => Math.floor(key / 1000);
/** Behind the last level of all stands one that nobody can fight. */
function levelAfter(key: number): number {
  const land = 1000 * (chapterOf(key) + 1) + 1;
  return getRowObject('pvelevel', key + 1) || !getRowObject('pvelevel', land) ? key + 1 : land;
}

/** What the device remembers; of a spoiled record what can be right. */
function recall(): Tidings {
  const kept = JSON.parse(getLocalUserData(PLACE) ?? '{}');
  const fields = Object.entries(none).map(([name, blank]) => {
    const value = kept[name];
    if (Array.isArray(blank)) return [name, entriesOf(value).filter(Number.isInteger)];
    return [name, typeof value === typeof blank ? value : blank];
  });
  return Object.fromEntries(fields);
}
/** The player has fought elsewhere since: what was new there is old by now, but lessons bring gifts. */
const arrived = (next: number): Tidings => ({ ...none, next, lessons: missedLessons(next) });
function read(): Tidings {
  const next = nextLevel();
  const kept = recall();
  return kept.isOut || kept.next === next ? kept : arrived(next);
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
/** Those of the last land's levels that the player has never had. Whoever hasn't even begun with them has come another way. */
function missedLessons(next: number): number[] {
  if (!seenOf(FIRST)) return [];
  const levels = Object.keys(getAllData('pvelevelguide')).map(Number);
  const won = levels.filter((level) => level < next && level >= next - 1000);
  return joined(won.flatMap((level) => lessonsAfter(level, PK_RET_WIN))).filter((lesson) => !seenOf(lesson));
}
const beautyAt = (level: number): number => getNumberValue('pvelevel', level, 'beauty') || 0;
/** She is with him, and hasn't presented herself. */
const isToCome = (beauty: number): boolean =>
  beauty > 0 && getBeautyDb(beauty) !== null && getLocalUserData(INTRODUCED) !== String(beauty);

/** The player sets out for his next level. */
export function setOut(): void {
  const { next, risenFrom } = settle();
  const beauty = beautyAt(next);
  change({ isOut: true, risenFrom: risenFrom || getCurrentLv(), ...(beauty && !getBeautyDb(beauty) && { beauty }) });
}
/** Notes what has come of it: when the server tells, or when the player is back without having heard. */
export function settle(result = 0): Tidings {
  const next = nextLevel();
  let held = read();
  const fought = held.next;
  const hasWon = held.isOut && levelAfter(fought) === next;
  if (fought !== next && !hasWon) held = arrived(next);
  if (hasWon && next % 1000 === 1 && chapterOf(next) >= FIRST_PROFIT) keepSheet('pve/pveprofitpanel', chapterOf(next));
  const settled = {
    next,
    isOut: false,
    risenFrom: held.risenFrom < getCurrentLv() ? held.risenFrom : 0,
    beauty: isToCome(held.beauty) ? held.beauty : 0,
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
