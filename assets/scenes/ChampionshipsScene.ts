/*
 * Shows the cities as a row to scroll sideways, inside the shared stage frame with its help turned
 * on. The list and the frame's widgets go to the scene component.
 */
import { sceneryFor } from '../../src/art/scenery';
import { championshipsscene } from '../../src/contests/championships/championshipsscene';
import { listView, sceneRoot } from '../../src/kit';
import { scenerybehind } from '../../src/shell/backdrop';
import buildCity, { CITY } from '../prefabs/championships/championshipscity';
import { frame } from '../prefabs/championships/stageframe';

/** Small enough to leave room for what hangs above and stands below. */
const SCALE = 0.86;

export default () => {
  // The list is scaled as a whole, so its width is divided by the scale first: about 1488 wide, it
  // covers 1280 again once drawn at 0.86.
  const cities = listView({
    name: 'cities',
    width: 1280 / SCALE,
    height: CITY.height,
    scale: SCALE,
    y: 6,
    horizontal: true,
    spaceX: CITY.gap,
    cell: buildCity,
  });
  const { widgets, parts } = frame({ help: true });
  return sceneRoot(scenerybehind(sceneryFor('ChampionshipsScene')), cities, ...parts).with(championshipsscene, {
    ...widgets,
    cities,
  });
};
