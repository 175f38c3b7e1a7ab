/*
 * Fills one cell of the zone list; the list position is ignored, and the zone's server record
 * decides the mark.
 */
import { getServerCF } from '../data/configdata';
import { isInToday } from '../data/times';
import type { Node } from '../engine';
import { SERVER_STATUS_NEW } from '../proto';
import { zonecell } from './zonecell';

/** One zone to choose; those of today bear a mark. */
export class serveritem extends zonecell {
  newflag!: Node;

  setData(zone: number): void {
    this.showZone(zone);
    const server = getServerCF(zone);
    // Either condition suffices: an older zone keeps its mark while its status is
    // SERVER_STATUS_NEW.
    if (server) this.newflag.active = server.shstatus === SERVER_STATUS_NEW || isInToday(server.iopentime);
  }
  updateItem(_index: number, zone: number): void {
    this.setData(zone);
  }
}
