import { dice, fade } from '../brush';
import { outdoors } from '../scenery/outdoors';
import { type Scenery, WIDTH, wide } from '../scenery/stage';
import { pair } from '../scenery/things';

/** A burnt pass at sunset. The sun stands behind the giant, so that his shadow rises over the mountains. */

const SCENE = 'shadowpass';
/** The middle of the giant. */
const X = -250;

export function lairScenery(): Scenery {
  const land = outdoors(SCENE, {
    air: {
      deep: '#3A1A2A',
      bare: true,
      sky: ['#3E1026', '#9A2A2C', '#E8682E', '#FFC070'],
      disc: [X, 236, 196, '#FFE6A0', '#F4843A'],
      far: ['#7A2E3A', '#B8503A', '#F09A58'],
      near: ['#4A1E30', '#7E3A38', '#C8683E'],
      ground: ['#C87848', '#8A4438', '#46202C'],
      streak: '#2E1218',
      cloud: '#F8B078',
      cloudline: '#8A3A30',
    },
    horizon: 372,
    hills: 0.9,
    side: 1,
    // Nothing stands beside him by which he could seem small.
    things: pair('rock', 660, 452, 170, '#5A3444'),
  });
  const ashes = wide(
    SCENE,
    'ashes',
    (brush) => {
      const roll = dice(`${SCENE}ashes`);
      for (let i = 0; i < 90; i++) {
        brush.fillStyle = fade(i % 3 ? '#FFB060' : '#FFE6B0', 0.3 + roll() * 0.5);
        brush.beginPath();
        brush.arc((roll() - 0.5) * WIDTH, roll() * 600, 1 + roll() * 2, 0, Math.PI * 2);
        brush.fill();
      }
    },
    { drift: { x: 34, y: 26, seconds: 21 } },
    40,
    620,
  );
  return { ...land, layers: [...land.layers.filter(({ name }) => name !== 'cranes'), ashes] };
}
