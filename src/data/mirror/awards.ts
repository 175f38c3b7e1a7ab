import {
  copy,
  ITEMSUBTYPE_COMBRAND,
  ITEMSUBTYPE_COMBRAND_SHOW,
  ITEMSUBTYPE_MULITSELECT_ONE,
  ITEMSUBTYPE_MULITSELECT_ONE_NO_SHOW,
  ITEMTYPE_PACKET,
  type TAwardCF,
  type TCommAward,
  type TCommAwardList,
  type TPacketInfoCF,
} from '../../proto';
import { getConfigStruct, getPacketCF } from '../configdata';
import { FILLED_FOR, growsWithCamp } from '../smallchests';
import { grown } from './idle';
import { getItemCount } from './items';

/** One line of a list of awards. */
export interface AwardEntry {
  id: number;
  num: number;
}

/** What an award gives; a packet gives what is in it. */
export function extractIDnum(id: number, num: number): AwardEntry[] {
  const packet = getConfigStruct('mpacketcfMap', id);
  return packet ? extractPacketCF(packet, num) : [{ id, num }];
}

export const extractCommAward = ({ iawardid, iawardnums }: TCommAward): AwardEntry[] => extractIDnum(iawardid, iawardnums);

export const extractCommAwardList = ({ vawardlist }: TCommAwardList): AwardEntry[] => vawardlist.flatMap(extractCommAward);

export const extractAwardCF = ({ iid, ivalue }: TAwardCF): AwardEntry[] => extractIDnum(iid, ivalue);

/** The things in a packet, as many as this player finds there. */
export const itemsIn = (packet: TPacketInfoCF | null | undefined): TPacketInfoCF['vitemlist'] =>
  packet?.vitemlist.map((thing) => {
    if (!growsWithCamp(packet.iitemid)) return thing;
    return Object.assign(copy(thing), { iitemnum: grown(thing.iitemid, thing.iitemnum, FILLED_FOR) });
  }) ?? [];

/** The contents of so many packets, in their order. */
export const extractPacketCF = (packet: TPacketInfoCF | null, count = 1): AwardEntry[] =>
  itemsIn(packet).map(({ iitemid, iitemnum }) => ({ id: iitemid, num: iitemnum * count }));

export const thingsIn = (packetId: number | null | undefined): AwardEntry[] => extractPacketCF(getPacketCF(packetId));

/** Boxes from which something is drawn or chosen when they are opened. */
const closed: readonly number[] = [
  ITEMSUBTYPE_COMBRAND,
  ITEMSUBTYPE_COMBRAND_SHOW,
  ITEMSUBTYPE_MULITSELECT_ONE,
  ITEMSUBTYPE_MULITSELECT_ONE_NO_SHOW,
];
/** What a player has got by an award: of a packet all that is in it, unless it lies unopened in his bag, or holds a choice. */
export function gainsOf(id: number, num: number): AwardEntry[] {
  const box = getConfigStruct('mitemcfMap', id);
  const isClosed = box?.shitemtype === ITEMTYPE_PACKET && (closed.includes(box.shsubitemtype) || getItemCount(id) > 0);
  return isClosed ? [{ id, num }] : extractIDnum(id, num);
}

/** Joins lines of the same thing, within the list itself. */
export function accumulateItemArray(entries: AwardEntry[]): void {
  let kept = 0;
  for (const entry of entries) {
    const same = entries.slice(0, kept).find(({ id }) => id === entry.id);
    if (same) same.num += entry.num;
    else entries[kept++] = entry;
  }
  entries.length = kept;
}

/** One award for each id, in the order of their first; that first one takes up the number of the others. */
export function mergeAward(awards: readonly TCommAward[]): TCommAward[] {
  const merged = new Map<number, TCommAward>();
  for (const award of awards) {
    const first = merged.get(award.iawardid);
    if (first) first.iawardnums += award.iawardnums;
    else merged.set(award.iawardid, award);
  }
  return [...merged.values()];
}

/** What stands for a packet: its best content, or the packet itself when the player opens it. */
export function getFirstItemInPacket(packet: TPacketInfoCF | null): AwardEntry | null {
  if (!packet) return null;
  if (getConfigStruct('mitemcfMap', packet.iitemid)?.shusetype !== 0) return { id: packet.iitemid, num: 1 };
  const best = [...packet.vitemlist].sort((a, b) => b.isortlvl - a.isortlvl)[0];
  return best ? { id: best.iitemid, num: best.iitemnum } : null;
}
