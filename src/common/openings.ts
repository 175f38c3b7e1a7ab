import { getStringValue, getTips } from '../data/configdata';
import { sceneOfEdition } from '../shell/edition';

const HOME = 'MainScene';
/** The market's stalls stand only in the first edition's city. */
const isMissing = (title: string): boolean => title === getTips('mysterymarket') && sceneOfEdition(HOME) !== HOME;

/** The title of what opens at this player level; empty when nothing does. */
export function openingAt(level: number): string {
  const title = getStringValue('userLevel', level, 'sys_title');
  return title === '0' || isMissing(title) ? '' : title;
}
