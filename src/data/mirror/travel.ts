import { type TBountyHunterUpgradeDb, type TInstanceDb, TRAVEL_GRID_BOSS, type TravelGridEventDb } from '../../proto';
import { getTravelRandGrid } from '../configdata';
import { getProfileDb } from './records';

/** An event of the journey that waits to be settled; `idx` names it in the request. */
export type TravelEvent = TravelGridEventDb & { idx: number };

function allEvents(): readonly TravelEvent[] {
  const events = (getProfileDb()?.sttravelgriddb?.vevent ?? []) as TravelEvent[];
  for (let i = 0; i < events.length; i++) events[i].idx = i;
  return events;
}
/** Events that wait for an answer, the oldest first. A boss wants none: he stands on the map. */
export const getTravelGridEventList = (): readonly TravelEvent[] =>
  allEvents().filter(({ iactualtype }) => iactualtype !== TRAVEL_GRID_BOSS);

/** The latest event that can be shown. A newer server may have sent others after it, of which no table here tells. */
export const getTravelGridLastEvent = (): TravelEvent | null =>
  getTravelGridEventList().findLast(({ irandtype, irandidx }) => getTravelRandGrid(irandtype, irandidx)) ?? null;

export const getTravelGridEvent = (idx: number): TravelEvent | null => allEvents()[idx] ?? null;

export const getBountyHunterUpgradeDb = (): TBountyHunterUpgradeDb | null =>
  getProfileDb()?.sttravelgriddb?.stbountyhunterupgradedb ?? null;

/** Secret tallies held: the price of entering the ghost valley's tower. */
export const getSecrtTally = (): number => getProfileDb()?.isecrettally ?? 0;

/** Attempts and progress in an instance; null when the player has never been there. */
export const getFBInfo = (type: number | string): TInstanceDb | null => getProfileDb()?.minstancedb[Number(type)] ?? null;
