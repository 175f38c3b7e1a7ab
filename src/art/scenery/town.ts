import { building, type House, heightOf } from './building';
import { HEIGHT, type Scenery, type SceneryLayer, sheet } from './stage';

/** A house that can be entered; `tier` counts the rows of a town from the back. */
export interface TownHouse extends House {
  readonly name: string;
  readonly tier: 0 | 1 | 2;
}

/** A row of houses, each a sheet of its own. */
export const rowOfHouses = (
  scene: string,
  town: readonly TownHouse[],
  tier: number,
  hour: Parameters<typeof sheet>[4],
): SceneryLayer[] =>
  town
    .filter((house) => house.tier === tier)
    .map((house) => {
      const high = heightOf(house) + 26;
      const half = house.wall / 2 + 66;
      const box = [house.x - half, house.y - high, half * 2, high + 26] as const;
      return sheet(scene, house.name, box, (brush) => building(brush, house), hour);
    });

/** How far the roof of a house goes beyond its walls. */
const EAVE = 20;
/** Where the doors are, by the names of the houses, and how large the house above is painted. */
export const doorsOf = (town: readonly TownHouse[]): Scenery['places'] =>
  Object.fromEntries(
    town.map((house) => {
      const { name, x, y, wall } = house;
      return [name, { x, y: HEIGHT / 2 - y - 15, width: wall + EAVE * 2, height: heightOf(house) + 15 }];
    }),
  );
