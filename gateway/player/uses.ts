import type { Player } from './player';

type Use = (player: Player, count: number) => void;

const uses = new Map<number, Use>();

/** One command uses whatever can be used. A feature registers what its items do; they have been paid with by then. */
export const whenUsed = (item: number, use: Use): void => void uses.set(item, use);

export const useOf = (item: number): Use | undefined => uses.get(item);
