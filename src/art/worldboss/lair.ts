import { dice, fade } from '../brush';
import { type Air, outdoors } from '../scenery/outdoors';
import { type Scenery, WIDTH, wide } from '../scenery/stage';
import { pair } from '../scenery/things';

/** A pass at sunset. The sun stands behind the giant, so that his shadow rises over the mountains. */

/** The middle of the giant. */
const X = -250;

interface Pass {
  readonly scene: string;
  readonly air: Air;
  readonly rock: string;
  /** What the wind carries. */
  readonly sparks: readonly [string, string];
}
/** Of water, fire and wood, in the order of the elements. */
const PASSES: readonly Pass[] = [
  {
    scene: 'tidepass',
    air: {
      deep: '#12304A',
      bare: true,
      sky: ['#0E2040', '#1E5878', '#5CA6B4', '#D4F0E0'],
      disc: [X, 236, 196, '#F0FFF0', '#84CCD6'],
      far: ['#2C4870', '#4C84A0', '#9ACCCC'],
      near: ['#1A3252', '#346688', '#68A6B0'],
      ground: ['#78ACB0', '#3C6C84', '#1C3850'],
      streak: '#10263A',
      cloud: '#BCE2E4',
      cloudline: '#386E88',
    },
    rock: '#2E4A66',
    sparks: ['#A8E0F0', '#F0FFFF'],
  },
  {
    scene: 'shadowpass',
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
    rock: '#5A3444',
    sparks: ['#FFB060', '#FFE6B0'],
  },
  {
    scene: 'forestpass',
    air: {
      deep: '#1A3428',
      bare: true,
      sky: ['#14282A', '#35643E', '#98B054', '#F4E8A0'],
      disc: [X, 236, 196, '#FFFEEA', '#EADFA0'],
      far: ['#34564A', '#689050', '#BCC874'],
      near: ['#1E3C2E', '#446E40', '#92A654'],
      ground: ['#9AAA5C', '#50743C', '#223C28'],
      streak: '#14261A',
      cloud: '#D8E29C',
      cloudline: '#547638',
    },
    rock: '#38503C',
    sparks: ['#C8E070', '#FFFFC0'],
  },
];

const FIRE = 2;
/** Where a shadow of this element stands; one beyond the three stands in the last. */
export function lairScenery(element = FIRE): Scenery {
  const { scene, air, rock, sparks } = PASSES[Math.min(Math.max(element, 1), PASSES.length) - 1];
  const land = outdoors(scene, {
    air,
    horizon: 372,
    hills: 0.9,
    side: 1,
    // Nothing stands beside him by which he could seem small.
    things: pair('rock', 660, 452, 170, rock),
  });
  const ashes = wide(
    scene,
    'ashes',
    (brush) => {
      const roll = dice(`${scene}ashes`);
      for (let i = 0; i < 90; i++) {
        brush.fillStyle = fade(sparks[i % 3 ? 0 : 1], 0.3 + roll() * 0.5);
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
