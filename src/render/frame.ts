/** Where the design lies in the window: pixels of the window for one design unit, and the middle. */
export const frame = { scale: 1, x: 0, y: 0 };

/** From the window's pixels to the world, y upward, and back. */
export const toWorld = (x: number, y: number) => ({ x: (x - frame.x) / frame.scale, y: (frame.y - y) / frame.scale });
export const toWindow = (x: number, y: number) => ({ x: frame.x + x * frame.scale, y: frame.y - y * frame.scale });
