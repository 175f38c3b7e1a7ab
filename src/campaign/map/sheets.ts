import { sessionState } from '../../data/datamanager';
import { isMilestoneReached } from '../campaign.dots';

/** What a victory has to tell besides the victory itself: a panel, and what it is shown. */
export interface Sheet {
  readonly path: string;
  readonly values?: readonly unknown[];
  /** There is nothing to tell any more. */
  readonly isOld?: () => boolean;
}

const kept = sessionState(() => ({ sheets: [] as readonly Sheet[] }));

/** Keeps it until the map has room for it. */
export function keepSheet(sheet: Sheet): void {
  kept.sheets = [...kept.sheets.filter(({ path }) => path !== sheet.path), sheet];
}
/** The one whose turn it is. None comes while an award waits for a finger: it would take the tap. */
export function takeSheet(): Sheet | undefined {
  if (isMilestoneReached()) return undefined;
  const [next, ...others] = kept.sheets.filter(({ isOld }) => !isOld?.());
  kept.sheets = others;
  return next;
}
