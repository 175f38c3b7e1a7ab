import { getNumberValue, getStringValue } from '../../data/configdata';
import { getIdleInterval, getProfileDb, isPveLvLimitActiveOpen, outputColumns } from '../../data/datamanager';
import { COMMCONF_PK_UI_QUICK_KILL_OPEN_MAP } from '../../proto';

export interface Output {
  readonly id: number;
  /** Gain of one interval. */
  readonly rate: number;
}
export const outputsOf = (chapter: number): Output[] =>
  outputColumns.map(([id, column]) => ({ id, rate: getNumberValue('pvemap', chapter, column) || 0 }));

export const perMinute = (rate: number): number => Math.floor((rate * 60) / getIdleInterval());

/** How often the runner still goes for nothing today. */
export function freeRuns(): number {
  if (!isPveLvLimitActiveOpen(COMMCONF_PK_UI_QUICK_KILL_OPEN_MAP)) return 0;
  const { ibuytime = 0, ifreetime = 0 } = getProfileDb()?.stquickkilldb ?? {};
  return Math.min(ibuytime, ifreetime);
}

const LEVELS = 10;
const STORY = 1;

/** Levels of a land, from the first to the last that the tables know. */
export function levelsOf(chapter: number): number[] {
  const levels = Array.from({ length: LEVELS }, (_, i) => i + 1);
  const end = levels.findIndex((level) => !getNumberValue('pvelevel', 1000 * chapter + level, 'lvl_id'));
  return end < 0 ? levels : levels.slice(0, end);
}
/** The beauty who can be won in a land; 0 for none. */
export const beautyOf = (chapter: number): number =>
  levelsOf(chapter)
    .map((level) => getNumberValue('pvelevel', 1000 * chapter + level, 'beauty') || 0)
    .findLast((beauty) => beauty > 0) ?? 0;
/** Levels whose story can be watched again. */
export const storiesOf = (chapter: number): number[] =>
  levelsOf(chapter).filter(
    (level) => getNumberValue('pvelevel', 1000 * chapter + level, 'lvl_type') === STORY && storyOf(chapter, level) > 0,
  );
/** A level's own story, or the one before its battle; 0 for none. */
export function storyOf(chapter: number, level: number): number {
  const key = 1000 * chapter + level;
  return getNumberValue('pvelevel', key, 'plot') || Number(getStringValue('pvelevel', key, 'plot_type').split('|')[1]) || 0;
}
