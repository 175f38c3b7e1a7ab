/** Where the avatar stands beside a city. */
export const BESIDE_CITY = { x: -125, y: -58 };
