import { num, rowsWith } from '../store/tables';
import type { Player } from './player';

/** Gives an award at once: of a packet all that is in it, of anything else the thing itself. `real` may put another in its place. */
export function unpack(player: Player, id: number, count = 1, real = (thing: number) => thing): void {
  const packed = rowsWith('t_item_packet', 'packet_id', id);
  if (!packed.length) player.award(real(id), count);
  for (const row of packed) player.award(real(num(row.item_id)), count * num(row.item_num));
}
