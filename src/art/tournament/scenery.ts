import type { Brush, Picture } from '../../engine/picture';
import { fade, INK } from '../brush';
import { picture } from '../kit/base';
import { glow } from '../kit/surface';
import { lantern } from '../scenery/building';
import { rays } from '../scenery/interior';
import { outdoors } from '../scenery/outdoors';
import { type Light, type Scenery, wide } from '../scenery/stage';
import { pair, solid, upright } from '../scenery/things';

/** The square below the bride's tower, and her room above it. */

/** Lanterns on a cord between two eaves. */
function garland(brush: Brush, left: number, right: number, y: number, sag: number, count: number, size: number): Light[] {
  brush.strokeStyle = INK;
  brush.lineWidth = 1.8;
  brush.beginPath();
  brush.moveTo(left, y);
  brush.quadraticCurveTo((left + right) / 2, y + sag * 2, right, y);
  brush.stroke();
  return Array.from({ length: count }, (_, i) => {
    const share = (i + 0.5) / count;
    return lantern(brush, left + (right - left) * share, y + sag * 4 * share * (1 - share), size * (i % 2 ? 1 : 0.84));
  });
}

/** A red runner from the stage to whoever looks on. */
function runner(brush: Brush): void {
  const [top, foot] = [560, 730];
  solid(
    brush,
    upright(brush, top, foot, '#D8502E', '#7E150E'),
    () => {
      brush.moveTo(-150, top);
      brush.lineTo(150, top);
      brush.lineTo(240, foot);
      brush.lineTo(-240, foot);
      brush.closePath();
    },
    2,
  );
  brush.strokeStyle = '#F2B85A';
  brush.lineWidth = 3;
  for (const inset of [12, 20]) {
    brush.beginPath();
    brush.moveTo(-150 + inset, top);
    brush.lineTo(-240 + inset * 1.5, foot);
    brush.moveTo(150 - inset, top);
    brush.lineTo(240 - inset * 1.5, foot);
    brush.stroke();
  }
}

export function squareScenery(): Scenery {
  const scene = 'bridesquare';
  const square = outdoors(scene, {
    air: 'dusk',
    horizon: 330,
    hills: 0.8,
    side: -1,
    back: [...pair('inn', 330, 372, 124, 'plum'), ...pair('house', 560, 376, 130, 'red'), ['palace', 0, 392, 196, 'red']],
    things: [
      ...pair('plum', 640, 470, 260),
      ...pair('lamppost', 250, 470, 110),
      ['plum', -500, 520, 210],
      ['stage', 352, 586, 250, '#8A4A86'],
      ['stage', 0, 590, 560],
    ],
    lanterns: true,
  });
  const cords = wide(
    scene,
    'cords',
    (brush) => [...garland(brush, -330, -96, 226, 18, 5, 15), ...garland(brush, 96, 330, 226, 18, 5, 15)],
    {},
    200,
    140,
  );
  const at = square.layers.findIndex(({ name }) => name === 'things');
  const layers = [...square.layers.slice(0, at), cords, wide(scene, 'runner', runner, {}, 556, 164), ...square.layers.slice(at)];
  return { ...square, layers };
}

const GLORY = 640;
/** Red light behind the drum while there is fighting. */
export const glory = (): Picture =>
  picture('tournament/glory', GLORY, GLORY, (brush) => {
    const middle = GLORY / 2;
    brush.fillStyle = glow(brush, middle, middle, middle, fade('#FF9A5A', 0.85), fade('#E0402A', 0.5), fade('#C8301E', 0));
    brush.fillRect(0, 0, GLORY, GLORY);
    rays(brush, middle, middle, middle - 10, '#FFE0A0', 0.6, 20);
  });
