import type { Brush, Picture } from '../../engine/picture';
import { dice, fade } from '../brush';
import { bush, cloud, crane, disc, grass, land, pine, plum, ridge, road, rock, streaks, through, wash } from '../scenery/nature';
import { apart, type Scenery } from '../scenery/stage';
import { HOUSES } from './houses';

/** The cliff of the eight gates, on two terraces above a sea of clouds. */
export const CLIFF = { width: 2040, height: 720 };
const SHEET = 680;
/** Sheets lie over each other by so much, since a dark line shows between edges that only meet. */
const LAP = 4;

/** Where each school has its foot; x from the left, y from the top. */
export const GATES = [
  [190, 372],
  [408, 566],
  [650, 376],
  [888, 568],
  [1130, 372],
  [1372, 566],
  [1612, 376],
  [1852, 560],
] as const;

const EVERGREEN = ['#D8602C', '#E0963A', '#C8402A'] as const;
/** Maples in autumn, pines and rocks: between the schools, never before one. */
const growth = [
  [60, 350, 'plum', 150],
  [308, 352, 'pine', 170],
  [520, 356, 'plum', 130],
  [770, 350, 'pine', 150],
  [1004, 352, 'plum', 150],
  [1250, 352, 'pine', 160],
  [1488, 350, 'plum', 130],
  [1740, 356, 'pine', 170],
  [1990, 350, 'plum', 160],
  [250, 560, 'bush', 70],
  [560, 590, 'rock', 80],
  [730, 560, 'plum', 130],
  [1040, 594, 'bush', 80],
  [1212, 560, 'plum', 140],
  [1530, 592, 'rock', 90],
  [1700, 556, 'plum', 130],
  [90, 590, 'pine', 150],
  [1985, 600, 'bush', 70],
] as const;

const wave = (seed: string, y: number, sway: number) => {
  const roll = dice(seed);
  return Array.from({ length: 18 }, (_, i) => [-80 + i * 130, y + (roll() - 0.5) * sway] as const);
};

function heaven(brush: Brush): void {
  wash(brush, 0, 0, CLIFF.width, 400, ['#2E6470', '#9AA98A', '#E8C878', '#FADC9C']);
  disc(brush, 1020, 150, 46, '#FFF6CC', '#F6C05A', 6);
  const roll = dice('cliff');
  for (const [chain, foot, colours, near] of [
    ['far', 300, ['#8A9A8A', '#D0B888', '#F6DCA0'], false],
    ['near', 344, ['#2E6470', '#8A9870', '#EBCB88'], true],
  ] as const) {
    for (let i = 0; i < 7; i++) {
      const x = 40 + i * 330 + (near ? 130 : 0);
      const high = (near ? 110 : 170) + roll() * 70;
      ridge(brush, {
        seed: `cliff${chain}${i}`,
        peaks: [
          [x, high, 130],
          [x - 96, high * 0.64, 110],
          [x + 92, high * 0.72, 110],
        ],
        foot,
        colours: [...colours],
        near,
        opacity: near ? 1 : 0.75,
      });
    }
  }
  for (let i = 0; i < 9; i++)
    cloud(brush, `cliff${i}`, 90 + i * 240 + roll() * 60, 130 + roll() * 110, 120 + roll() * 90, { opacity: 0.86 });
  for (const x of [520, 1460]) {
    crane(brush, x, 120, 38);
    crane(brush, x + 52, 100, 28);
  }
}

/** Steep stone below the edge of a terrace, with a gold line where the light falls on it. */
function face(brush: Brush, seed: string, y: number, deep: number): void {
  const roll = dice(seed);
  const edge = wave(seed, y, 10);
  land(brush, edge, y + deep, ['#C4B48A', '#9C9272', '#8C8A6A'], '#5A5238');
  brush.strokeStyle = fade('#F6DC98', 0.8);
  brush.lineWidth = 2;
  brush.beginPath();
  through(
    brush,
    edge.map(([x, high]) => [x, high + 3] as const),
  );
  brush.stroke();
  for (let x = -10; x < CLIFF.width; x += 9 + roll() * 15) {
    const [top, long, lean] = [y + 8 + roll() * deep * 0.3, deep * (0.3 + roll() * 0.6), (roll() - 0.5) * 9];
    brush.strokeStyle = fade(roll() < 0.25 ? '#FFF0C4' : '#4A4630', 0.22 + roll() * 0.2);
    brush.lineWidth = 1 + roll() * 1.2;
    brush.beginPath();
    brush.moveTo(x, top);
    brush.quadraticCurveTo(x + lean, top + long * 0.5, x + lean * 0.4, top + long);
    brush.stroke();
  }
}

function terraces(brush: Brush): void {
  land(brush, wave('cliff0', 336, 12), CLIFF.height, ['#EBD690', '#D8BF78', '#B89F60'], '#9AA05E');
  grass(brush, 'cliffgrass0', 0, 352, CLIFF.width, 70, 50);
  face(brush, 'cliffface0', 436, 90);
  land(brush, wave('cliff1', 500, 16), CLIFF.height, ['#E2C67E', '#C8AC68', '#A08850'], '#8A9A56');
  streaks(brush, 'cliff', 0, 510, CLIFF.width, 130, '#8FA066', 40, 0.2);
  grass(brush, 'cliffgrass1', 0, 520, CLIFF.width, 110, 70);
  // One way along all the gates, up and down between the terraces.
  const way = GATES.flatMap(([x, y], i) => {
    const next = GATES[i + 1];
    return next ? [[x, y + 26] as const, [(x + next[0]) / 2, (y + next[1]) / 2 + 26] as const] : [[x, y + 26] as const];
  });
  road(brush, [[-40, 420], ...way, [2090, 470]], 24);
}

/** The sea of clouds, at the edge of which the cliff ends. */
function abyss(brush: Brush): void {
  face(brush, 'cliffface1', 646, 90);
  const roll = dice('abyss');
  for (let i = 0; i < 15; i++)
    cloud(brush, `abyss${i}`, i * 150 - 20 + roll() * 40, 716 + roll() * 14, 190 + roll() * 70, { opacity: 0.96 });
}

const things = [
  ...growth.map(([x, y, kind, size]) => ({
    x,
    foot: y,
    paint: (brush: Brush) => {
      const seed = `cliff${kind}${x}`;
      if (kind === 'pine') pine(brush, seed, x, y, size, x % 4 === 0);
      else if (kind === 'plum') plum(brush, seed, x, y, size, EVERGREEN[x % 3], x % 4 === 0);
      else if (kind === 'bush') bush(brush, seed, x, y, size, '#F0C060');
      else rock(brush, seed, x, y, size);
    },
  })),
  ...GATES.map(([x, foot], i) => ({ x, foot, paint: (brush: Brush) => void HOUSES[i](brush, x, foot) })),
].sort((a, b) => a.foot - b.foot);

/** The whole cliff in sheets from the left, painted piece by piece. */
export const cliffSheets = (): { readonly x: number; readonly picture: Picture }[] =>
  Array.from({ length: CLIFF.width / SHEET }, (_, i) => {
    const x = i * SHEET;
    const moved = (paint: (brush: Brush) => void) => (brush: Brush) => {
      brush.translate(-x, 0);
      paint(brush);
    };
    const near = things.filter((thing) => Math.abs(thing.x - x - SHEET / 2) < SHEET / 2 + 170);
    const parts = [heaven, terraces, ...near.map(({ paint }) => paint), abyss].map(moved);
    const width = Math.min(SHEET + LAP, CLIFF.width - x);
    return { x, picture: { key: `schools/cliff${i}`, width, height: CLIFF.height, parts } };
  });

/** A bank of clouds; `side` is where it is closed, the other edge dissolves. */
export const cloudBank = (side: 'left' | 'right', width = 900): Picture => ({
  key: `schools/bank${side}${width}`,
  width,
  height: 760,
  paint: (brush) => {
    const own = apart(brush, width, 760);
    const roll = dice(`bank${width}`);
    const fill = own.brush.createLinearGradient(0, 0, width, 0);
    fill.addColorStop(0, fade('#F6EBCB', 0));
    fill.addColorStop(0.2, fade('#F6EBCB', 0.94));
    fill.addColorStop(1, '#F6EBCB');
    own.brush.fillStyle = fill;
    own.brush.fillRect(0, 0, width, 760);
    for (let row = 0; row < 9; row++) {
      const from = 130 + (row % 2) * 50;
      for (let x = from; x < width + 100; x += 190)
        cloud(own.brush, `bank${row}${x}`, x + roll() * 40, 90 + row * 84, 190 + roll() * 70, { opacity: 0.96 });
    }
    if (side === 'left') {
      brush.translate(width, 0);
      brush.scale(-1, 1);
    }
    brush.drawImage(own.canvas, 0, 0, width, 760);
  },
});

/** The middle of the cliff as a still picture, for cards and banners. */
export function cliffScenery(): Scenery {
  const layers = cliffSheets().map(({ x, picture }, i) => ({
    name: `cliff${i}`,
    picture,
    x: x + picture.width / 2 - CLIFF.width / 2,
    y: 0,
    depth: 1,
  }));
  return { key: 'schools', width: 1664, height: CLIFF.height, layers, places: {} };
}
