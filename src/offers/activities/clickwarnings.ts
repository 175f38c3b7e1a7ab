import {
  GOOD_CHARGE_ACTIVITY_LIST,
  GOOD_CHARGE_TYPE,
  MONTHLY_ACTIVITY_LIST,
  NICE_ACTIVITY_LIST,
  NICE_NOVICE_ACTIVITY_LIST,
  RANK_ACTIVITY_LIST,
  WISH_ACTIVITY_LIST,
} from '../../data/activitykinds';
import {
  getActivityListObjByCell,
  getTodayMainactivityRedpointStatus,
  mirror,
  sessionState,
  setTodayMainactivityRedpointStatus,
} from '../../data/datamanager';
import { type BusEvent, postEvent, registeNotificationCenter } from '../../data/notification';
import { isInServerDay } from '../../data/times';
import { userEvent } from '../../data/userevent';
import { findModule } from './hub/modules';
import { checkMainActivityStatus } from './status';

/**
 * An activity is called new on the day on which it starts, until the player has looked at it. Which ones are is found out when
 * the game is entered; the device keeps for the day which of them have been seen.
 */
type Key = number | string;
type List = readonly number[];
type Warnings = Map<string, boolean>;

const lists: readonly List[] = [
  RANK_ACTIVITY_LIST,
  NICE_ACTIVITY_LIST,
  NICE_NOVICE_ACTIVITY_LIST,
  MONTHLY_ACTIVITY_LIST,
  GOOD_CHARGE_ACTIVITY_LIST,
  WISH_ACTIVITY_LIST,
];

const state = sessionState(() => ({
  warnings: null as ReadonlyMap<List, Warnings> | null,
  /** Tabs of the charge offers that haven't been opened since the last log-in. */
  offers: null as Map<number, boolean> | null,
}));

const startsToday = (key: number): boolean =>
  checkMainActivityStatus(key).online && isInServerDay(findModule(key)?.linkCfg?.ibegintime ?? 0);

/** Whether an activity counts as new; the answer is kept for later log-ins on the same day. */
function warn(key: number): boolean {
  const online = startsToday(key);
  const before = getTodayMainactivityRedpointStatus(key);
  const isFresh = (mirror.isFirstTimeLoginToday && !state.warnings) || before === null;
  const warns = online && (isFresh || before === true);
  // An activity that hasn't begun may still warn at a later log-in today; one that has ended doesn't warn again.
  const after = isFresh && !online ? null : warns;
  if (after !== before) setTodayMainactivityRedpointStatus(key, after);
  return warns;
}

/** Makes out the warnings, once for each log-in; with `force` anew. */
export function checkLimitTimeAcitvity(force = false): void {
  listen();
  if (state.warnings && !force) return;
  state.warnings = new Map(lists.map((list) => [list, new Map(list.map((key) => [String(key), warn(key)]))]));
}

const getClickWarnList = (list: List | null): Warnings | null => (list && state.warnings?.get(list)) ?? null;

export function isActivityNew(key: Key): boolean {
  const list = getActivityListObjByCell(key);
  const warnings = getClickWarnList(list);
  if (list && !warnings) console.debug('error!!! clickWarnList == null, cannot be happend', key, list);
  return warnings?.get(String(key)) ?? false;
}

export const isMainActivityOnline = (list: List): boolean =>
  [...(getClickWarnList(list)?.keys() ?? [])].some((key) => checkMainActivityStatus(key).online);

/** Something waits among the month's activities, or one of them is new. */
export const anyMonthlyActivityIsActived = (): boolean =>
  [...(getClickWarnList(MONTHLY_ACTIVITY_LIST) ?? [])].some(([key, isNew]) => isNew || checkMainActivityStatus(key).ableToGet);

/** The player has opened the tab; "36_2" is a tab within a tab, and leaves the warning of the whole. */
export function clearLimitTimeActive(key: Key): void {
  const list = getActivityListObjByCell(String(key).split('_')[0]);
  if (!list) return;
  getClickWarnList(list)?.set(String(key), false);
  setTodayMainactivityRedpointStatus(key, false);
  postEvent(userEvent.pulse);
}

// ---- tabs of the charge offers

const { EIGHT_STAR_CONVERT } = GOOD_CHARGE_TYPE;
/** Whether each tab is still new. One tab is left out, since it is always there. */
const watched = (): boolean[] => [...(state.offers ?? [])].flatMap(([tab, isNew]) => (tab === EIGHT_STAR_CONVERT ? [] : isNew));

/** No tab has been opened since the log-in. */
export const allGoodChargeActivityAreActived = (): boolean => !watched().includes(false);
export const anyGoodChargeActivityIsActived = (): boolean => watched().includes(true);
export const isGoodChargeActivePuttingOn = (tab: number): boolean => state.offers?.get(tab) ?? false;

/** Follows what is on offer until the first tab is opened; with `force` after that, too. */
export function checkGoodChargeAcitvity(force = false): void {
  listen();
  if (!force && !allGoodChargeActivityAreActived()) return;
  const tabs = [...GOOD_CHARGE_ACTIVITY_LIST, EIGHT_STAR_CONVERT].filter((tab) => checkMainActivityStatus(tab).online);
  state.offers = new Map(tabs.map((tab) => [tab, true]));
}
export function cleargoodChargeActive(tab: number): void {
  state.offers?.set(tab, false);
  postEvent(userEvent.pulse);
}

// ---- whoever shows a tab says so

const whenSeen =
  (clear: (key: number) => void) =>
  ({ data }: BusEvent<number | null | undefined>) => {
    if (data != null) clear(data);
  };
const seen = [
  [userEvent.clickedLimitTimeActiveLabelItem, whenSeen(clearLimitTimeActive)],
  [userEvent.clickedGoodChargeActiveLabelItem, whenSeen(cleargoodChargeActive)],
] as const;
/** Called when the warnings are made: from then on, opening a tab clears its warning. */
function listen(): void {
  for (const [event, clear] of seen) registeNotificationCenter(event, clear);
}
