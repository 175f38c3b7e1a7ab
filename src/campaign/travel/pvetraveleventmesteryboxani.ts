import type { TravelEvent } from '../../data/datamanager';
import { type BoxKeeper, mapbox } from './mapbox';

/** A mystery box on the map: whoever opens it finds a puzzle. */
export class pvetraveleventmesteryboxani extends mapbox {
  readonly pool = 'pvetraveleventmesteryboxani';
  protected readonly clip = 'baozang';
  protected readonly settles = false;

  setData(keeper: BoxKeeper, event: TravelEvent, uniqueid: number): void {
    this.place(keeper, event.idx, uniqueid);
  }
}
