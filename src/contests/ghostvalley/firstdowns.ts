import { getUserDb } from '../../data/userdata';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd } from '../../proto';
import type { ghostvalleyfirstdownitem } from './ghostvalleyfirstdownitem';
import type { Tower } from './towers';

/** Asks who was first through a layer, and gives them their seats; `waiting` where there is nothing else to see. */
export function seatFirsts(seats: readonly ghostvalleyfirstdownitem[], tower: Tower, layer: number, waiting = false): void {
  for (const seat of seats) if (seat.layer !== layer) seat.clear(layer);
  const fill = () => {
    const firsts = getUserDb('ghostpkReportdb')?.vpkreporthotinfo ?? [];
    for (const [i, seat] of seats.entries()) {
      if (!seat.isValid || seat.layer !== layer) return;
      const { sthotdata, stpkreport } = firsts[i] ?? {};
      if (sthotdata) seat.setData(sthotdata, stpkreport, tower);
      else seat.setEmptyFace();
    }
  };
  ask(cmd.CMD_GET_GHOST_PK_REPORT, { ilayer: layer, itype: tower.instance }, fill, { waiting });
}
