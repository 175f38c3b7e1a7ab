/** Where a playback machine stands; the one below it runs while it is `Running`. */
export const State = { Idle: -1, Begin: 0, Preparing: 1, Running: 2, Over: 3 } as const;
export type StateValue = (typeof State)[keyof typeof State];
