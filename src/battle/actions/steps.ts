import { type Action, delay } from '../../engine';

/** Stands in for a piece that has nothing to show. */
export const pause = (seconds = 0.01): Action => delay(seconds);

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
