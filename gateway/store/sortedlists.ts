import type { THotDataInfo } from '../../src/proto';
import type { Player } from '../player/player';

type List = (player: Player, from: number, size: number) => THotDataInfo[];

const lists = new Map<number, List>();

/** One command pages through whatever is listed with cards. A feature registers what stands in a list from a place on. */
export const sortedList = (type: number, list: List): void => void lists.set(type, list);

const LARGEST_PAGE = 50;

/** A page, counted from 1. */
export function pageOf(player: Player, type: number, page: number, size: number): THotDataInfo[] {
  const length = Math.max(1, Math.min(LARGEST_PAGE, size));
  return lists.get(type)?.(player, Math.max(0, page - 1) * length, length) ?? [];
}
