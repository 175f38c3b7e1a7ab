import { type Action, delay, moveTo, type Node, on } from '../../engine';
import type { Place } from './host';

/** Stands in for a piece that has nothing to show. */
export const pause = (seconds = 0.01): Action => delay(seconds);

/** Moves a node by an offset from where it stands now, not when its turn comes: so 0 brings it back after other moves. */
export const shift = (node: Node, { x, y }: Place, seconds: number): Action => on(node, moveTo(seconds, node.x + x, node.y + y));

/** Made when its turn comes, so that it finds everything as it is then. */
export function later(make: () => Action): Action {
  let action: Action;
  return {
    begin(node) {
      action = make();
      action.begin(node);
    },
    step: (node, dt) => action.step(node, dt),
  };
}

/** Waits for something outside. */
export const until = (happened: () => boolean): Action => ({
  begin() {},
  step: (_node, dt) => (happened() ? dt : -1),
});

/** Quick at first, then gentle. */
export const easeOut = (share: number): number => share ** (1 / 3);
