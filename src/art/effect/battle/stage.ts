import type { Picture } from '../../../engine/picture';
import type { ToneName } from '../pieces';
import { type Bit, keys, show } from '../recipe';

/**
 * What is seen of blows, cures and spells. The origin is the ground between the feet of whoever it belongs to, his chest
 * stands `CHEST` above it; numbers hang above him, so nothing rises higher than `TOP`.
 */
export const CHEST = 195;
export const TOP = 300;

export const raise = (bits: readonly Bit[], by: number): Bit[] => bits.map((bit) => ({ ...bit, y: (bit.y ?? 0) + by }));

/** Grows out of the ground, stays and sinks back. */
export function sprout(picture: Picture, place: Partial<Bit>, size: number, start: number, end: number): Bit {
  return {
    picture,
    grows: true,
    ...place,
    moves: {
      scaleY: keys([start, size * 0.1, 'backout'], [start + 0.14, size], [end - 0.16, size * 0.94, 'in'], [end, size * 0.3]),
      scaleX: keys([start, size * 0.6], [start + 0.14, size], [end, size * 0.8]),
      opacity: show(start, start + 0.05, end - 0.2, end),
    },
  };
}

/** Signs that look almost the same when mirrored, since the effects of one side are. */
export const SEALS: Record<ToneName, string> = {
  fire: '火',
  water: '水',
  wood: '木',
  dark: '幽',
  gold: '金',
  steel: '甲',
  rose: '春',
  ink: '墨',
};
