/*
 * Sets three opponents under spotlights, with the shared frame around them and a button to refresh
 * below. Each entry of slots yields an opponent and a group that places it, and the opponents go
 * to the scene component in the order of slots, the middle one first.
 */
import { SPOTLIGHT, spotlight } from '../../src/art/championships/theatre';
import { sceneryFor } from '../../src/art/scenery';
import { championshipsmasterscene } from '../../src/contests/championships/championshipsmasterscene';
import { answersAt, button, group, image, sceneRoot, touchable } from '../../src/kit';
import { scenerybehind } from '../../src/shell/backdrop';
import { opponent } from '../prefabs/championships/championshipsopponent';
import { frame } from '../prefabs/championships/stageframe';
import buildSearch from '../prefabs/effect/scene/search_01';

/** In the middle, at the left and at the right: where the feet stand, and how tall they are. */
const slots = [
  { x: 0, y: 6, tall: 0.7 },
  { x: -350, y: -34, tall: 0.8 },
  { x: 350, y: -34, tall: 0.8, facing: -1 },
] as const;
/**
 * In the order of slots, so the middle one is pos2, the left one pos1 and the right one pos3.
 */
const names = ['pos2', 'pos1', 'pos3'];

export default () => {
  // x and y stay out, since the slot's group below carries the place. Only the right slot has a
  // facing to pass on.
  const opponents = slots.map(({ tall, ...slot }) => opponent({ tall, ...('facing' in slot && { facing: slot.facing }) }));
  const places = slots.map(({ x, y }, i) => {
    const spot = group({ name: names[i], width: 170, height: 200, y: 104 });
    answersAt(touchable(spot), opponents[i].lblName.node.parent);
    // Raises the picture until the point SPOTLIGHT.foot below its top edge meets the slot's
    // origin, where the feet stand.
    const light = image(spotlight(), { name: 'spotlight', y: SPOTLIGHT.foot - SPOTLIGHT.height / 2 });
    return group({ name: `slot${i}`, x, y }, light, opponents[i], spot);
  });
  const search = buildSearch();
  search.active = false;
  const { widgets, parts } = frame();
  return sceneRoot(
    scenerybehind(sceneryFor('ChampionshipsMasterScene')),
    ...places,
    search,
    ...parts,
    button('refreshbtn', { kind: 'jade', tip: 'refresh_', width: 160, height: 56, size: 24, y: -222 }),
  ).with(championshipsmasterscene, { ...widgets, search, opponents });
};
