import type { Brush, Picture } from '../../engine/picture';
import { curl, dice, fade, INK, mix } from '../brush';
import { building } from '../scenery/building';
import { cloud, crane, disc, lotus, ridge, road, streaks, wash } from '../scenery/nature';
import { HEIGHT, paper, type Scenery, sheet, WIDTH, wide } from '../scenery/stage';
import { pair, place } from '../scenery/things';
import { flowers, type Isle, lotusIsle } from './lotus';

/** Sunrise over the isles, and the ember dusk in which the raiders come. */

const EDGE = WIDTH / 2;
const HORIZON = 290;

function sea(brush: Brush, seed: string, top: number, colours: readonly string[], foam: string): void {
  wash(brush, -EDGE, top, WIDTH, HEIGHT - top, colours);
  streaks(brush, seed, -EDGE, top + 4, WIDTH, HEIGHT - top, mix(colours.at(-1)!, '#0A2030', 0.2), 44, 0.16);
  const roll = dice(seed);
  brush.lineCap = 'round';
  for (let i = 0; i < 150; i++) {
    const t = roll();
    const [x, y, size] = [(roll() - 0.5) * WIDTH, top + 14 + t * (HEIGHT - top - 14), 5 + t * 10];
    brush.strokeStyle = fade(foam, 0.3 + roll() * 0.35);
    brush.lineWidth = 1 + t;
    brush.beginPath();
    for (let k = 0; k < 2; k++) {
      brush.moveTo(x + k * size * 1.8, y);
      brush.quadraticCurveTo(x + k * size * 1.8 + size * 0.9, y - size * 0.6, x + (k + 1) * size * 1.8, y);
    }
    brush.stroke();
  }
}

const MORNING = ['#8CC4BE', '#C4DCC0', '#F6E4B8', '#F8CFA0'];

/** The sky and the sea; the isles have sheets of their own. */
export const islesScenery = (): Scenery => ({
  key: 'isles',
  width: WIDTH,
  height: HEIGHT,
  places: {},
  layers: [
    wide('isles', 'sky', (brush) => wash(brush, -EDGE, 0, WIDTH, HORIZON + 4, MORNING), { depth: 0 }, 0, HORIZON + 4),
    sheet('isles', 'sun', [-260, -110, 670, HORIZON + 110], (brush) => disc(brush, 75, 232, 112, '#FFD488', '#F6A05E', 3), {
      depth: 0.02,
    }),
    wide(
      'isles',
      'clouds',
      (brush) => {
        for (const [x, y, width] of [
          [-500, 84, 190],
          [-130, 76, 210],
          [230, 46, 170],
          [480, 104, 190],
          [-770, 120, 170],
          [760, 70, 190],
        ] as const)
          cloud(brush, `isles${x}`, x, y, width, { fill: '#F9EED4', line: '#C49A6A', opacity: 0.85 });
      },
      { depth: 0.15, drift: { x: 26, y: 0, seconds: 70 } },
      0,
      160,
    ),
    sheet(
      'isles',
      'cranes',
      [-360, 96, 140, 70],
      (brush) => {
        crane(brush, -320, 138, 36);
        crane(brush, -268, 122, 28);
      },
      { depth: 0.2, drift: { x: 90, y: 10, seconds: 34 } },
    ),
    wide(
      'isles',
      'sea',
      (brush) => {
        sea(brush, 'islessea', HORIZON, ['#F2CFA4', '#B8CDB4', '#5FA6A6', '#2F7686'], '#FBF6DC');
        const roll = dice('sunway');
        for (let i = 0; i < 60; i++) {
          const y = HORIZON + 3 + (i / 60) * 430;
          brush.fillStyle = fade('#FFE2A0', 0.6 - i * 0.007);
          brush.beginPath();
          brush.ellipse(75 + (roll() - 0.5) * (30 + i * 4), y, 20 + roll() * (20 + i * 1.6), 1.3 + i * 0.03, 0, 0, Math.PI * 2);
          brush.fill();
        }
        brush.globalAlpha = 0.5;
        for (const [x, half] of [
          [-350, 54],
          [-210, 44],
          [246, 50],
          [700, 60],
          [-760, 62],
        ] as const)
          lotusIsle(brush, `far${x}`, { x, y: HORIZON + 6, half, deep: half * 0.2 });
        brush.globalAlpha = 1;
        place(brush, 'islesboat', [['boat', -94, 688, 92]]);
      },
      {},
      HORIZON - 30,
      HEIGHT - HORIZON + 30,
    ),
    paper('isles'),
  ],
});

/** A group of isles with what grows on them, as one picture whose middle is the middle of the stage. */
const grove = (key: string, paint: (brush: Brush) => void): Picture => ({
  key: `fairyland/${key}`,
  width: 1540,
  height: HEIGHT,
  paint(brush) {
    brush.translate(770, 0);
    paint(brush);
  },
});

const LAWN: Isle = { x: -30, y: 412, half: 286, deep: 112 };
const FRONT: Isle = { x: -227, y: 546, half: 204, deep: 84 };
const SMALL: Isle = { x: -366, y: 672, half: 112, deep: 30 };

export const sanctum = (): Picture =>
  grove('sanctum', (brush) => {
    lotusIsle(brush, 'lawn', LAWN, () => {
      road(brush, [[72, 330], [-60, 400], [-290, 470]], 22); // biome-ignore format: a line a way
      road(
        brush,
        [
          [-230, 350],
          [-20, 420],
          [210, 500],
        ],
        20,
      );
    });
    place(brush, 'lawn', [
      ['plum', -108, 330, 120, '#F6B8BC'],
      ['pine', 204, 352, 120],
      ['lamppost', -14, 378, 78],
      ['bush', -276, 392, 40],
      ['bush', 196, 434, 44],
    ]);
    flowers(brush, 'lawn', 0, 500);
    lotusIsle(brush, 'front', FRONT, () =>
      road(
        brush,
        [
          [-60, 500],
          [-220, 560],
          [-400, 580],
        ],
        18,
      ),
    );
    place(brush, 'front', [['lamppost', -286, 574, 66]]);
    flowers(brush, 'front', -390, 546, 44);
    flowers(brush, 'front2', -66, 560, 40);
    lotusIsle(brush, 'small', SMALL);
    flowers(brush, 'small', -438, 684, 38);
  });

const LEFT: Isle = { x: -427, y: 396, half: 160, deep: 68 };
const DOOR: Isle = { x: -528, y: 224, half: 98, deep: 30 };

export const sanctumIsland = (): Picture =>
  grove('sanctumisland', (brush) => {
    lotusIsle(brush, 'door', DOOR);
    place(brush, 'door', [
      ['pine', -590, 222, 76],
      ['willow', -540, 350, 84],
    ]);
    building(brush, {
      x: -524,
      y: 232,
      wall: 58,
      roof: 'plum',
      floors: 2,
      taper: 0.74,
      high: 30,
      rise: 32,
      lanterns: true,
      pearl: false,
    });
    lotusIsle(brush, 'left', LEFT, () =>
      road(
        brush,
        [
          [-330, 390],
          [-430, 400],
          [-540, 440],
        ],
        18,
      ),
    );
    flowers(brush, 'left', -330, 430, 40);
  });

const NEAR: Isle = { x: 190, y: 580, half: 184, deep: 76 };
const RIGHT: Isle = { x: 512, y: 474, half: 176, deep: 80 };
const HIGH: Isle = { x: 369, y: 246, half: 114, deep: 38 };
const FAR: Isle = { x: 556, y: 172, half: 108, deep: 33 };

export const floatingIsland = (): Picture =>
  grove('floatingisland', (brush) => {
    lotusIsle(brush, 'farisle', FAR);
    place(brush, 'farisle', [['pine', 618, 164, 74]]);
    lotusIsle(brush, 'high', HIGH);
    place(brush, 'high', [['plum', 290, 238, 70, '#F6B8BC']]);
    lotusIsle(brush, 'right', RIGHT, () =>
      road(
        brush,
        [
          [400, 430],
          [500, 480],
          [570, 540],
        ],
        18,
      ),
    );
    place(brush, 'right', [
      ['plum', 606, 462, 100, '#F6B8BC'],
      ['lamppost', 452, 500, 66],
    ]);
    flowers(brush, 'right', 470, 536, 40);
    lotusIsle(brush, 'near', NEAR, () =>
      road(
        brush,
        [
          [300, 530],
          [200, 570],
          [90, 630],
        ],
        18,
      ),
    );
    place(brush, 'near', [
      ['willow', 322, 560, 90],
      ['lamppost', 190, 622, 66],
    ]);
    flowers(brush, 'near', 56, 580, 42);
  });

/** A house on its flower in the morning, as the panels show it. */
export const isleView = (width: number, height: number): Picture => ({
  key: `fairyland/view${width}x${height}`,
  width,
  height,
  paint(brush) {
    brush.save();
    brush.beginPath();
    brush.roundRect(0, 0, width, height, 8);
    brush.clip();
    const line = height * 0.66;
    wash(brush, 0, 0, width, line, MORNING);
    disc(brush, width / 2, height * 0.42, width * 0.32, '#FFD488', '#F6A05E', 2);
    for (const [x, y, size] of [
      [0.16, 0.17, 0.4],
      [0.86, 0.12, 0.34],
    ] as const)
      cloud(brush, `view${x}`, width * x, height * y, width * size, { fill: '#F9EED4', line: '#C49A6A', opacity: 0.85 });
    wash(brush, 0, line, width, height - line, ['#E8D2A8', '#7FB4AC', '#37808C']);
    const isle = { x: width / 2, y: height * 0.76, half: width * 0.38, deep: width * 0.1 };
    lotusIsle(brush, `view${width}`, isle);
    brush.restore();
    brush.strokeStyle = fade(INK, 0.7);
    brush.lineWidth = 2;
    brush.beginPath();
    brush.roundRect(1, 1, width - 2, height - 2, 8);
    brush.stroke();
  },
});

// ---- the dusk of the raiders

const EMBER = ['#4A3056', '#8E3E52', '#E0603C', '#F8A44E'];

/** A wave of the stage: a board with curled crests; its foot is hidden by the next. */
function board(brush: Brush, row: number, y: number, colours: readonly [string, string]): void {
  const pitch = 150 + row * 12;
  const shift = (row % 2) * pitch * 0.5;
  const high = 18 + row * 3;
  const crest = (dy: number) => {
    brush.moveTo(-EDGE - 80, y + 130);
    brush.lineTo(-EDGE - 80, y + dy);
    for (let x = -EDGE - 80 - shift; x < EDGE + 80; x += pitch) {
      brush.bezierCurveTo(x + pitch * 0.3, y + dy, x + pitch * 0.5, y - high + dy, x + pitch * 0.74, y - high + dy);
      brush.bezierCurveTo(x + pitch * 0.9, y - high + dy, x + pitch * 0.92, y - 2 + dy, x + pitch * 0.8, y - 1 + dy);
      brush.bezierCurveTo(x + pitch * 0.88, y + 6 + dy, x + pitch * 0.95, y + dy, x + pitch, y + dy);
    }
    brush.lineTo(EDGE + 90, y + 130);
    brush.closePath();
  };
  const fill = brush.createLinearGradient(0, y - high, 0, y + 120);
  fill.addColorStop(0, colours[0]);
  fill.addColorStop(1, colours[1]);
  brush.fillStyle = fill;
  brush.beginPath();
  crest(0);
  brush.fill();
  brush.lineWidth = 5;
  brush.strokeStyle = fade('#3A1A30', 0.8);
  brush.stroke();
  brush.lineWidth = 1.8;
  brush.strokeStyle = fade('#F6D2A0', 0.85);
  brush.beginPath();
  crest(4);
  brush.stroke();
  const roll = dice(`board${row}`);
  for (let x = -EDGE - 80 - shift; x < EDGE + 80; x += pitch) {
    brush.lineWidth = 2.2;
    curl(brush, x + pitch * 0.68, y + 2, 8 + row, 1.6, 0, true);
    brush.stroke();
    brush.lineWidth = 1.6;
    brush.beginPath();
    const [wx, wy] = [x + roll() * pitch, y + 34 + roll() * 30];
    brush.moveTo(wx, wy);
    brush.quadraticCurveTo(wx + 26, wy - 7, wx + 52, wy);
    brush.stroke();
  }
}

const BOARDS: readonly (readonly [y: number, light: string, deep: string])[] = [
  [182, '#F0A468', '#D87E5E'],
  [246, '#DE8C66', '#B86460'],
  [312, '#C07066', '#94505E'],
  [386, '#9C5664', '#704058'],
  [468, '#7A4664', '#523452'],
  [556, '#5A3A62', '#3A2A4C'],
  [648, '#44305A', '#2A2040'],
];

export const raidersScenery = (): Scenery => ({
  key: 'raiders',
  width: WIDTH,
  height: HEIGHT,
  places: {},
  layers: [
    wide(
      'raiders',
      'sky',
      (brush) => {
        wash(brush, -EDGE, 0, WIDTH, 230, EMBER);
        disc(brush, 180, 150, 82, '#FFD27A', '#F79A3E', 3);
        for (const [x, high] of [
          [-420, 100],
          [-620, 60],
          [470, 96],
          [580, 54],
          [-760, 90],
          [760, 84],
        ] as const)
          ridge(brush, {
            seed: `raiders${x}`,
            peaks: [[x, high, high * 0.9]],
            foot: 200,
            colours: ['#6A3A5A', '#94505E', '#D87E5E'],
          });
      },
      { depth: 0 },
      0,
      230,
    ),
    wide(
      'raiders',
      'clouds',
      (brush) => {
        for (const [x, y, width] of [
          [-560, 92, 150],
          [-240, 108, 160],
          [390, 92, 170],
          [620, 84, 150],
        ] as const)
          cloud(brush, `raiders${x}`, x, y, width, { fill: '#B86A6A', line: '#7A3A4A', opacity: 0.8 });
      },
      { depth: 0.1, drift: { x: 24, y: 0, seconds: 80 } },
      0,
      150,
    ),
    // The boards slide against each other, every second one the other way.
    ...BOARDS.map(([y, light, deep], row) =>
      sheet(
        'raiders',
        `board${row}`,
        [-EDGE - 20, y - 42, WIDTH + 40, Math.min(HEIGHT - y + 62, 150)],
        (brush) => board(brush, row, y, [light, deep]),
        { drift: { x: row % 2 ? 12 : -12, y: 0, seconds: 9 + row } },
      ),
    ),
    wide(
      'raiders',
      'lotus',
      (brush) => {
        for (const x of [-570, -400, -230, -40, 150, 330]) {
          const halo = brush.createRadialGradient(x, 690, 6, x, 690, 76);
          halo.addColorStop(0, fade('#FFD88A', 0.7));
          halo.addColorStop(1, fade('#FFC25A', 0));
          brush.fillStyle = halo;
          brush.fillRect(x - 76, 614, 152, 120);
          lotus(brush, x, 706, 34, '#F8C4B0');
        }
        place(brush, 'raiderslotus', pair('lotus', 780, 700, 30, '#F8C4B0'));
      },
      {},
      600,
      120,
    ),
    paper('raiders'),
  ],
});

/** The sea on which a panel shows a ship. */
export const raidersView = (width: number, height: number): Picture => ({
  key: `fairyland/dusk${width}x${height}`,
  width,
  height,
  paint(brush) {
    brush.save();
    brush.beginPath();
    brush.roundRect(0, 0, width, height, 8);
    brush.clip();
    wash(brush, 0, 0, width, height * 0.6, EMBER);
    disc(brush, width * 0.62, height * 0.4, width * 0.17, '#FFD27A', '#F79A3E', 2.4);
    brush.translate(width / 2, 0);
    for (const [i, share] of [0.54, 0.7, 0.86].entries()) {
      const [, light, deep] = BOARDS[i * 2 + 1];
      board(brush, i, height * share, [light, deep]);
    }
    brush.restore();
    brush.strokeStyle = fade(INK, 0.7);
    brush.lineWidth = 2;
    brush.beginPath();
    brush.roundRect(1, 1, width - 2, height - 2, 8);
    brush.stroke();
  },
});
