import type { Brush } from '../../engine/picture';
import { curl, dice, fade } from '../brush';
import { through } from '../scenery/nature';
import { outdoors } from '../scenery/outdoors';
import { type Scenery, WIDTH, wide } from '../scenery/stage';
import { pair } from '../scenery/things';

/** A burnt pass at sunset: stolen shadows have grown together behind the giant, higher than the mountains. */

const SCENE = 'shadowpass';
/** The middle of the giant. */
const X = -140;
/** Of the way that it is drawn: the screen's head leaves so much room. */
const SIZE = 0.7;

/** Head with horns of a headdress, shoulders, and arms that reach over the wall. */
function giant(brush: Brush, grow: number): void {
  const at = (x: number, y: number) => [X + x * grow * SIZE * 1.3, 380 + (y - 380) * grow * SIZE] as const;
  brush.beginPath();
  through(brush, [
    at(-330, 400),
    at(-306, 300),
    at(-214, 232),
    at(-104, 206),
    at(-74, 160),
    at(-112, 108),
    at(-150, 40),
    at(-96, 74),
    at(-58, 44),
    at(0, 28),
    at(58, 44),
    at(96, 74),
    at(150, 40),
    at(112, 108),
    at(74, 160),
    at(104, 206),
    at(214, 232),
    at(306, 300),
    at(330, 400),
  ]);
  brush.closePath();
  brush.fill();
}

export function lairScenery(): Scenery {
  const land = outdoors(SCENE, {
    air: 'ember',
    horizon: 352,
    hills: 1.25,
    side: 1,
    // Nothing stands beside him by which he could seem small.
    things: pair('rock', 660, 452, 170, '#5A4444'),
  });
  const own = land.layers.filter(({ name }) => name !== 'cranes');
  const at = own.findIndex(({ name }) => name === 'ground');
  const shadow = wide(
    SCENE,
    'giant',
    (brush) => {
      for (const [grow, alpha] of [
        [1.16, 0.16],
        [1.08, 0.26],
      ] as const) {
        brush.fillStyle = fade('#2A1026', alpha);
        giant(brush, grow);
      }
      const body = brush.createLinearGradient(0, 20, 0, 400);
      body.addColorStop(0, '#2E1430');
      body.addColorStop(0.6, '#3E1A34');
      body.addColorStop(1, fade('#5A2A3A', 0.5));
      brush.fillStyle = body;
      giant(brush, 1);
      // Other people's shadows still move inside.
      const roll = dice(SCENE);
      brush.strokeStyle = fade('#C88AA8', 0.2);
      brush.lineWidth = 3;
      for (let i = 0; i < 16; i++) {
        curl(brush, X + (roll() - 0.5) * 420, 264 + roll() * 106, 14 + roll() * 20, 1.6, roll() * 6, i % 2 > 0);
        brush.stroke();
      }
      for (const side of [-1, 1]) {
        const [x, y] = [X + side * 32, 380 - 262 * SIZE];
        const glow = brush.createRadialGradient(x, y, 0, x, y, 60);
        glow.addColorStop(0, fade('#FFE08A', 0.9));
        glow.addColorStop(0.3, fade('#FF8A3A', 0.42));
        glow.addColorStop(1, fade('#FF6A2A', 0));
        brush.fillStyle = glow;
        brush.fillRect(x - 60, y - 60, 120, 120);
        brush.fillStyle = '#FFF6CC';
        brush.beginPath();
        brush.ellipse(x, y, 17, 6.4, side * 0.36, 0, Math.PI * 2);
        brush.fill();
      }
    },
    { depth: 0.2, drift: { x: 7, y: 5, seconds: 9 } },
    0,
    404,
  );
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
  return { ...land, layers: [...own.slice(0, at), shadow, ...own.slice(at), ashes] };
}
