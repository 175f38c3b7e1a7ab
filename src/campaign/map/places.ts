import { isRoadOver } from '../../data/datamanager';

/** Where the avatar stands beside a city. */
export const BESIDE_CITY = { x: -125, y: -58 };

/** Where the avatar goes, and so what opens there. */
export const CityClick = { None: 0, Level: 1, Secret: 2, Site: 3, Boss: 4 } as const;
export type CityClickValue = (typeof CityClick)[keyof typeof CityClick];

const CAPITAL = 12;
/** The picture of a land by its number: the last city lights its windows when the road is won. */
export const landNow = (chapter: number): number => (chapter === CAPITAL && isRoadOver() ? CAPITAL + 1 : chapter);
