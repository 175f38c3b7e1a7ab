/** Where the avatar stands beside a city. */
export const BESIDE_CITY = { x: -125, y: -58 };

/** Where the avatar goes, and so what opens there. */
export const CityClick = { None: 0, Level: 1, Secret: 2, Site: 3, Boss: 4 } as const;
export type CityClickValue = (typeof CityClick)[keyof typeof CityClick];
