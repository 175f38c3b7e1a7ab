import type { Place, Side } from './host';

const bothSides =
  (x: number, y: number) =>
  (isLeft: Side): Place => ({ x: isLeft ? -x : x, y });

/** Fixed points of the stage, the same for both sides but mirrored. */
export const unitPlace = bothSides(330, -30);
export const beautyPlace = bothSides(185, 64);
export const jointPlace = bothSides(443, -99);

/** Where the fighters' feet are. */
export const GROUND = -225;

/** 1 for what faces right, as the left side does. */
export const facing = (isLeft: Side): number => (isLeft ? 1 : -1);

export const shifted = ({ x, y }: Place, dx: number, dy: number): Place => ({ x: x + dx, y: y + dy });
