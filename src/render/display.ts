import type { WebGLRenderer } from 'pixi.js';

/** What all of the screen's parts share. */
export const display = {
  renderer: null as WebGLRenderer | null,
  /** The screen's pixels for one design unit. */
  density: 1,
  /** Grows each time the graphics card has lost its textures. */
  age: 0,
};
