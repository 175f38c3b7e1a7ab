import { type Outdoors, outdoors } from '../scenery/outdoors';
import type { Scenery } from '../scenery/stage';
import { pair } from '../scenery/things';

/** What lies around the towers, by kind: the valley of footsteps, and a land of each element. */
const lands: readonly Outdoors[] = [
  {
    air: 'night',
    hills: 1.5,
    back: [...pair('stele', 420, 350, 70), ...pair('archway', 560, 360, 90, 'grey')],
    things: [...pair('bamboo', 470, 430, 250), ...pair('standlamp', 400, 470, 90), ...pair('bamboo', 640, 450, 290)],
    lanterns: true,
  },
  {
    air: 'ember',
    hills: 1.3,
    back: [...pair('furnace', 440, 356, 70), ...pair('wall', 600, 352, 200, '#6A4A40')],
    things: [...pair('fire', 420, 470, 70), ...pair('rock', 560, 440, 170, '#6A4A44')],
  },
  {
    air: 'fog',
    hills: 1.5,
    back: [...pair('house', 470, 356, 90, 'green')],
    things: [...pair('pine', 440, 450, 230), ...pair('bamboo', 600, 440, 290), ...pair('bush', 380, 520, 70, '#F2E0A0')],
  },
  {
    air: 'night',
    water: 'lake',
    horizon: 400,
    hills: 1.2,
    back: [...pair('bank', 520, 410, 260), ...pair('willow', 560, 410, 190)],
    things: [...pair('lotus', 420, 560, 34), ...pair('boat', 540, 500, 110), ...pair('lotus', 560, 640, 38)],
    lanterns: true,
  },
];

export const valleyScenery = (kind = 0): Scenery => outdoors(`ghostvalley${kind}`, lands[kind] ?? lands[0]!);
