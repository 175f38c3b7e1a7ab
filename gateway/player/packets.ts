import { FILLED_FOR, growsWithCamp } from '../../src/data/smallchests';
import { ITEMSUBTYPE_DIRECT, ITEMTYPE_PACKET } from '../../src/proto';
import { byKey, num, type Row, rowsWith } from '../store/tables';
import { grown } from './camp';
import type { Player } from './player';

/** How many of a thing lie in a packet, by its row there. */
export function countIn({ packet_id, item_id, item_num }: Row, player?: Player): number {
  return player && growsWithCamp(num(packet_id)) ? grown(player, num(item_id), num(item_num), FILLED_FOR) : num(item_num);
}

/**
 * What comes of an award: of a packet all that is in it, of anything else the thing itself. With a player, it is what he finds
 * there.
 */
export function contentsOf(id: number, count = 1, player?: Player): (readonly [id: number, count: number])[] {
  const packed = rowsWith('t_item_packet', 'packet_id', id);
  if (!packed.length) return [[id, count]];
  return packed.map((row) => [num(row.item_id), count * countIn(row, player)]);
}

/** Whether everything in a packet is the player's, so that he needn't open it by hand. */
export function givesAll(id: number): boolean {
  const row = byKey('t_item').get(id);
  return num(row?.shitemtype) === ITEMTYPE_PACKET && num(row?.shsubitemtype) === ITEMSUBTYPE_DIRECT;
}

/** Gives an award at once, unpacked. `real` may put another thing in the place of one. */
export function unpack(player: Player, id: number, count = 1, real = (thing: number) => thing): void {
  for (const [thing, times] of contentsOf(id, count, player)) player.award(real(thing), times);
}
