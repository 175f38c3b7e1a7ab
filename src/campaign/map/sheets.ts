import { getSchoolEvent, isSuperFirstChargeEnable } from '../../data/datamanager';
import { getLocalUserList, saveLocalUserData } from '../../data/localrecords';
import { isPast } from '../../data/mirror/progress';
import { nameOf } from '../../shell/openpanel';

/** What a victory may have to tell besides the victory itself, and when there is nothing to tell any more. */
const isOld = {
  'pve/pveprofitpanel': (chapter: number): boolean => isPast({ chapter, level: 1 }),
  'schools/schooleventtipspanel': () => !getSchoolEvent()?.length,
  'charge/superfirstchargepanel': () => !isSuperFirstChargeEnable(),
};
export interface Sheet {
  readonly path: keyof typeof isOld;
  /** The land that it is about, if any. */
  readonly chapter: number;
}

const PLACE = 'sheets';
const kept = (): Sheet[] => getLocalUserList<Sheet>(PLACE).filter(({ path }) => path in isOld);
const without = (name: string): Sheet[] => kept().filter(({ path }) => nameOf(path) !== name);

/** Keeps it until the map has room for it, however often the player comes back until then. */
export const keepSheet = (path: Sheet['path'], chapter = 0): void =>
  saveLocalUserData(PLACE, [...without(nameOf(path)), { path, chapter }]);
export const nextSheet = (): Sheet | undefined => kept().find(({ path, chapter }) => isOld[path](chapter) === false);
export function forgetSheet(name: string): void {
  const others = without(name);
  if (others.length < kept().length) saveLocalUserData(PLACE, others);
}
