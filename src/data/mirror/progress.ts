import { getCommConf } from '../configdata';
import { getPveCurrentLevelData } from './campaign';

/** A level of the main campaign. */
interface Step {
  chapter: number;
  level: number;
}

const readStep = (text: string): Step | null => {
  const colon = text.indexOf(':');
  return colon < 0 ? null : { chapter: Number.parseInt(text, 10), level: Number.parseInt(text.slice(colon + 1), 10) };
};

/** A configured level, "chapter:level"; null when none is. */
export const getStep = (key: string): Step | null => readStep(getCommConf(key));

export const getSteps = (key: string): (Step | null)[] => getCommConf(key).split('|').map(readStep);

/** Whether the player has won that level: standing before it isn't enough. */
export function isPast(step: Step): boolean {
  const now = getPveCurrentLevelData();
  return now.chapter > step.chapter || (now.chapter === step.chapter && now.level > step.level);
}

/** The player's camp on the campaign's map, where income piles up, stands from the first victory on. */
export const hasCamp = (): boolean => isPast({ chapter: 1, level: 1 });

/** Until its first two levels are won, the campaign's map has nothing to offer but its road and the camp. */
export const isRoadBare = (): boolean => !isPast({ chapter: 1, level: 2 });
