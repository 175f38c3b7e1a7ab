/*
 * Makes two outdoor scenes and two pictures, a round stage and a red glow. Both scenes ask
 * `outdoors` for the landscape and can slip one painted layer of their own into its list, next to
 * the layer named 'things'. The square takes its colours from a table by hour and gets lantern
 * cords at sunset and night; the meadow is fixed at noon and gets posts and ropes.
 */
import type { Brush, Picture } from '../../engine/picture';
import { curl, fade, INK, mix } from '../brush';
import { picture } from '../kit/base';
import { glow } from '../kit/surface';
import { lantern } from '../scenery/building';
import { rays } from '../scenery/interior';
import { type Air, outdoors } from '../scenery/outdoors';
import { type Light, type Scenery, wide } from '../scenery/stage';
import { pair, solid, type Thing, upright } from '../scenery/things';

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
    // A quadratic curve whose control point lies 2 × sag down hangs just sag deep, and its drop at
    // `share` is 4 × sag × share × (1 - share). So each lantern sits on the cord: with sag 26 and
    // 8 lanterns the first hangs about 6 below the ends, the fourth about 26.
    return lantern(brush, left + (right - left) * share, y + sag * 4 * share * (1 - share), size * (i % 2 ? 1 : 0.84));
  });
}

/** The tournament begins at dawn with gifts and ends by lantern light with a wedding. */
export type Hour = 'dawn' | 'noon' | 'sunset' | 'night';
/**
 * Typed by `Hour`, so a new hour does not compile until it has its colours here. Entries differ in
 * shape: sunset has four sky colours, and night leaves out those of the clouds.
 */
const AIR: Readonly<Record<Hour, Air>> = {
  dawn: {
    sky: ['#EFA9A6', '#F8CDBC', '#FCEACD'],
    disc: [-250, 150, 42, '#FFF2C8', '#FBCB98'],
    far: ['#C8A8B8', '#E8C8C4', '#F9E2CC'],
    near: ['#7FA09C', '#B0C0A4', '#F0D8BC'],
    ground: ['#D6DEA8', '#B4CC92', '#8AAE78'],
    streak: '#84A468',
    cloud: '#FFF4EA',
    cloudline: '#D8A09A',
  },
  noon: {
    sky: ['#58AEC0', '#A6D6CC', '#F2EDC8'],
    disc: [250, 96, 38, '#FFFDE8', '#FBE6A0'],
    far: ['#8FC0BC', '#C0DCC4', '#F0EBC4'],
    near: ['#3E8A8C', '#7EB294', '#E2E4B0'],
    ground: ['#DCE6A2', '#B2D084', '#82AE66'],
    streak: '#7AA052',
    cloud: '#FFFDF2',
    cloudline: '#9ABEB8',
  },
  sunset: {
    sky: ['#8E2430', '#D2502E', '#F29A4A', '#FBD084'],
    disc: [-250, 200, 64, '#FFE9A0', '#F47A34'],
    far: ['#A85A4A', '#D88858', '#F6BC78'],
    near: ['#6A4A50', '#A8745C', '#EBA870'],
    ground: ['#E0B070', '#B88A58', '#7A5A44'],
    streak: '#8A4A30',
    cloud: '#FBC890',
    cloudline: '#B8503A',
  },
  night: {
    sky: ['#B4C8AA', '#E2D9A2', '#F3DA9C'],
    heaven: ['#140E38', '#3A2462', '#8E4670'],
    disc: [260, 110, 40, '#FFF6D2', '#EFE0AE'],
    far: ['#8FB0B0', '#BFD0B8', '#F0E4BE'],
    near: ['#2F7480', '#5E9A84', '#C8CCA8'],
    ground: ['#DCCCA0', '#B8B086', '#8A9070'],
    streak: '#6A7C58',
    night: true,
  },
};

export function squareScenery(hour: Hour = 'dawn'): Scenery {
  const scene = `bridesquare${hour}`;
  const blossom = hour === 'sunset' ? '#F4A084' : '#F2A9B4';
  const square = outdoors(scene, {
    air: AIR[hour],
    horizon: 330,
    hills: 0.8,
    side: 1,
    goal: [0, 392],
    people: 18,
    back: [
      ...pair('house', 560, 366, 120, 'plum'),
      ...pair('plum', 430, 378, 150, blossom),
      ...pair('plum', 210, 374, 130, blossom),
      ['palace', 0, 396, 190, 'red'],
    ],
    things: [...pair('plum', 640, 500, 300, blossom), ...pair('plum', 330, 424, 190, blossom)],
    lanterns: hour === 'sunset',
  });
  if (hour === 'dawn' || hour === 'noon') return square;
  // The two garlands leave the middle from -96 to 96 free, where the palace stands. The painter
  // hands the lights of its lanterns back to `wide`.
  const cords = wide(
    scene,
    'cords',
    (brush) => [...garland(brush, -560, -96, 206, 26, 8, 15), ...garland(brush, 96, 560, 206, 26, 8, 15)],
    { night: hour === 'night' },
    180,
    170,
  );
  // The cords go right after 'things'; if no layer had that name, `findIndex` would give -1 and
  // they would become the first layer. `toSpliced` makes a new list and leaves the one from
  // `outdoors` as it was.
  const at = square.layers.findIndex(({ name }) => name === 'things');
  return { ...square, layers: square.layers.toSpliced(at + 1, 0, cords) };
}

/** The four groups of the melee: dragon, tiger, bird, tortoise. */
const GROUPS = ['#2F8A7A', '#EDE6D2', '#D8402A', '#3A5A9A'] as const;

/** Posts and ropes round the field, and a lantern for each group. */
function lists(brush: Brush): void {
  const [foot, high] = [418, 46];
  brush.strokeStyle = INK;
  for (const y of [foot - high + 8, foot - high + 28])
    for (const [width, colour] of [
      [6, INK],
      [3.4, '#E8B45A'],
    ] as const) {
      brush.lineWidth = width;
      brush.strokeStyle = colour;
      brush.beginPath();
      // Each span ends at x + 70, so this loop stops before 840 while the one for the posts
      // includes it: 24 spans, 25 posts. The posts come later and cover the joints of the ropes.
      for (let x = -840; x < 840; x += 70) {
        brush.moveTo(x, y);
        brush.quadraticCurveTo(x + 35, y + 9, x + 70, y);
      }
      brush.stroke();
    }
  for (let x = -840; x <= 840; x += 70)
    solid(
      brush,
      upright(brush, foot - high, foot, '#C87A4A', '#6A3018'),
      () => brush.roundRect(x - 5, foot - high, 10, high, 3),
      1.6,
    );
  for (const [i, colour] of GROUPS.entries()) {
    const [x, y, r] = [-560 + i * 216, 300, 31];
    solid(brush, '#8A3A22', () => brush.rect(x - 4, y, 8, foot + 4 - y), 1.6);
    solid(brush, upright(brush, y - r, y + r, mix(colour, '#FFF4D0', 0.45), colour), () => brush.arc(x, y, r, 0, Math.PI * 2), 2);
    // A cream curl would hardly show on the cream group, so that one gets a brown curl.
    brush.strokeStyle = fade(colour === GROUPS[1] ? '#8A6A44' : '#FFF4D0', 0.85);
    brush.lineWidth = 2.6;
    curl(brush, x, y, 15, 1.7, i);
    brush.stroke();
    solid(brush, '#E0AA3E', () => brush.roundRect(x - 12, y - r - 6, 24, 8, 3), 1.4);
  }
}

/** Where the suitors beat each other at noon, in sight of the tower. */
export function meadowScenery(): Scenery {
  const scene = 'bridemeadow';
  // The crowd stands at worked-out places, not random ones, so it is the same at each call: the
  // first three at x -814, -727 and -640, and all at y 394 or 399, behind the posts' feet at 418.
  const meadow = outdoors(scene, {
    air: AIR.noon,
    horizon: 340,
    hills: 0.8,
    side: 1,
    back: [
      ...pair('plum', 470, 372, 150),
      ['plum', -400, 372, 140],
      ['palace', -190, 384, 150, 'red'],
      ['inn', 200, 374, 90, 'plum'],
      ...Array.from({ length: 22 }, (_, i): Thing => ['person', (i - 11) * 74 + (i % 3) * 13, 394 + (i % 2) * 5, 46]),
    ],
  });
  const at = meadow.layers.findIndex(({ name }) => name === 'things');
  // Put in at the index itself and not after it, so the ropes come before 'things', unlike the
  // cords on the square.
  return { ...meadow, layers: meadow.layers.toSpliced(at, 0, wide(scene, 'lists', lists, {}, 250, 190)) };
}

/** A round stage with a painted rim; feet stand on the middle of its floor. */
export const roundStage = (width: number): Picture => {
  // `ry` is half the height of the floor's ellipse and `high` the depth of the rim. For width 200
  // they are 20 and 26, the picture is 76 high and the floor's middle is at 23, which is 15 above
  // the picture's middle. `stageFloor` repeats this sum and must change with it.
  const [ry, high] = [width * 0.1, 16 + width * 0.05];
  return picture(`tournament/stage${width}`, width + 8, ry * 2 + high + 10, (brush) => {
    const [x, y, rx] = [width / 2 + 4, ry + 3, width / 2];
    const rim = () => {
      // Both arcs run through their lowest points, the lower one from left to right and the upper
      // one back, which gives a band for the front only. The floor, painted later, closes the top.
      brush.moveTo(x - rx, y);
      brush.lineTo(x - rx * 1.0, y + high);
      brush.ellipse(x, y + high, rx, ry, 0, Math.PI, 0, true);
      brush.lineTo(x + rx, y);
      brush.ellipse(x, y, rx, ry, 0, 0, Math.PI);
      brush.closePath();
    };
    solid(brush, upright(brush, y, y + high + ry, '#C8402C', '#5A140E'), rim, 2.2);
    // Gold scrolls run round the rim.
    brush.lineWidth = 2;
    const count = Math.round(width / 30);
    for (let i = 0; i < count; i++) {
      // Half a turn covers the front of the rim, from right to left.
      const turn = ((i + 0.5) / count) * Math.PI;
      const [cx, cy] = [x + Math.cos(turn) * rx * 0.97, y + high * 0.55 + Math.sin(turn) * ry];
      brush.strokeStyle = '#F2C45A';
      curl(brush, cx, cy, high * 0.24, 1.5, i, i % 2 > 0);
      brush.stroke();
    }
    solid(brush, upright(brush, y - ry, y + ry, '#F6D8B0', '#D89A72'), () => brush.ellipse(x, y, rx, ry, 0, 0, Math.PI * 2), 2.2);
    for (const [share, colour] of [
      [0.93, '#E0AA3E'],
      [0.66, fade('#B8503A', 0.55)],
      [0.4, fade('#B8503A', 0.4)],
    ] as const) {
      brush.strokeStyle = colour;
      brush.lineWidth = share > 0.9 ? 3 : 2;
      brush.beginPath();
      brush.ellipse(x, y, rx * share, ry * share, 0, 0, Math.PI * 2);
      brush.stroke();
    }
  });
};
/** From the picture's middle up to where the feet stand. */
export const stageFloor = (width: number): number => (16 + width * 0.05 + 4) / 2;

const GLORY = 640;
/** Red light behind the drum while there is fighting. */
export const glory = (): Picture =>
  picture('tournament/glory', GLORY, GLORY, (brush) => {
    const middle = GLORY / 2;
    // The last colour has no strength and is reached at half the side, so the square's corners do
    // not show.
    brush.fillStyle = glow(brush, middle, middle, middle, fade('#FF9A5A', 0.85), fade('#E0402A', 0.5), fade('#C8301E', 0));
    brush.fillRect(0, 0, GLORY, GLORY);
    rays(brush, middle, middle, middle - 10, '#FFE0A0', 0.6, 20);
  });
