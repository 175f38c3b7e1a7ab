/*
 * Holds the looks of the trimmings along a panel's upper edge: for each kind its colours, the
 * shadows on the paper and a painter for one repeated piece. A painter works from x = 0 to
 * `width`, with y growing downwards from the edge, and several begin a little above 0. `swag`,
 * `lantern` and `flower` draw the motifs the painters put together. Painters set colours and line
 * widths without restoring them, so whatever is drawn afterwards must set its own. The two looks
 * with `silk` have no `shadows`.
 */
import type { Brush } from '../../engine/picture';
import { curl, fade, GOLD, GOLD_LIGHT, INK } from '../brush';
import type { Thing } from '../scenery/things';
import { blend } from './surface';

/** What hangs from a panel's upper edge, and so tells whose panel it is. */
export type Valance =
  'lantern' | 'cloth' | 'awning' | 'fretwork' | 'bamboo' | 'silk' | 'lacquer' | 'water' | 'night' | 'velvet' | 'teal';

/**
 * `place` tells a painter which piece of the row it draws. Only awning and lacquer read it, to
 * vary their colours by remainder, so it must be a whole number from 0 up.
 */
interface Look {
  /** Colour of the panel's wooden frame. */
  readonly wood: string;
  /** Colour that lies thinly over the paper's upper edge and its corners. */
  readonly tint: string;
  /** About how wide one piece is; the edge holds a whole number of them. */
  readonly piece: number;
  /** Colours of a silk that covers the paper: light, base and deep. Text on it is light, or stands on paper of its own. */
  readonly silk?: readonly [string, string, string];
  /** Things whose shadows fall on the paper's foot, placed from its lower right corner. */
  readonly shadows?: readonly Thing[];
  /** Paints the piece that hangs from 0 to `width`. */
  readonly paint: (brush: Brush, width: number, place: number) => void;
}

/** A piece of cloth with a hem of gold, as deep as it hangs in its middle. */
function swag(brush: Brush, width: number, depth: number, colours: readonly [string, string, string]): void {
  const path = () => {
    brush.beginPath();
    brush.moveTo(0, -2);
    brush.lineTo(0, depth * 0.36);
    // The curve's middle is a quarter of each end plus half the control point: 0.09 + 0.82 + 0.09
    // makes exactly `depth`. At 15 the ends hang at 5.4 and the middle at 15.
    brush.quadraticCurveTo(width / 2, depth * 1.64, width, depth * 0.36);
    brush.lineTo(width, -2);
  };
  brush.fillStyle = blend(brush, 0, 0, 0, depth, ...colours);
  path();
  brush.fill();
  brush.lineWidth = 1;
  brush.strokeStyle = fade(colours[2], 0.7);
  // Two folds that echo the hem higher up; their middles lie at 0.9 × share of the depth, so at
  // 4.05 and 8.37 for a depth of 15.
  for (const share of [0.3, 0.62]) {
    brush.beginPath();
    brush.moveTo(0, depth * 0.3 * share);
    brush.quadraticCurveTo(width / 2, depth * 1.5 * share, width, depth * 0.3 * share);
    brush.stroke();
  }
  // The ink goes first and the narrower gold over it, which leaves 0.75 of ink showing on each
  // side. Only the lower curve is stroked, so no line marks the seams, and neighbours meet at the
  // same height.
  for (const [colour, thick] of [
    [INK, 3.2],
    [GOLD, 1.7],
  ] as const) {
    brush.lineWidth = thick;
    brush.strokeStyle = colour;
    brush.beginPath();
    brush.moveTo(0, depth * 0.36);
    brush.quadraticCurveTo(width / 2, depth * 1.64, width, depth * 0.36);
    brush.stroke();
  }
}

/**
 * `x` and `y` are the middle of the body. The halo comes first so that it stays behind; the tassel
 * ends 10 below the middle.
 */
function lantern(brush: Brush, x: number, y: number): void {
  brush.fillStyle = fade('#FF9A3C', 0.2);
  brush.beginPath();
  brush.arc(x, y, 11, 0, Math.PI * 2);
  brush.fill();
  brush.beginPath();
  brush.ellipse(x, y, 6, 5, 0, 0, Math.PI * 2);
  brush.fillStyle = blend(brush, x - 6, 0, x + 6, 0, '#A82418', '#F2603A', '#FFB060', '#F2603A', '#A82418');
  brush.fill();
  brush.lineWidth = 1.2;
  brush.strokeStyle = INK;
  brush.stroke();
  brush.fillStyle = GOLD;
  brush.fillRect(x - 3, y - 6.4, 6, 2);
  brush.fillRect(x - 3, y + 4.4, 6, 2);
  brush.fillRect(x - 0.6, y + 6, 1.2, 4);
}

/**
 * Five petals, the first pointing straight up. They stop 0.12 of the radius short of the middle,
 * so the golden heart of 0.3 is painted last to cover the gap and the petals' inner outlines. The
 * petals reach 1.12 times `radius`, 7.84 for a radius of 7.
 */
function flower(brush: Brush, x: number, y: number, radius: number, colour: string): void {
  brush.lineWidth = 1;
  brush.strokeStyle = '#8A3450';
  brush.fillStyle = colour;
  for (let i = 0; i < 5; i++) {
    const angle = (i * Math.PI * 2) / 5 - Math.PI / 2;
    brush.beginPath();
    brush.arc(x + Math.cos(angle) * radius * 0.62, y + Math.sin(angle) * radius * 0.62, radius * 0.5, 0, Math.PI * 2);
    brush.fill();
    brush.stroke();
  }
  brush.fillStyle = GOLD_LIGHT;
  brush.beginPath();
  brush.arc(x, y, radius * 0.3, 0, Math.PI * 2);
  brush.fill();
}

/** What the valances of cloth and of awnings share: both belong to market stalls. */
const market: Pick<Look, 'wood' | 'tint' | 'shadows'> = {
  wood: '#6A1A10',
  tint: '#D8402A',
  shadows: [
    ['stall', -214, 0, 82],
    ['lamppost', -142, 0, 92],
    ['stall', -66, 0, 104],
  ],
};

/**
 * The type demands a look for every name in `Valance`, so a new name won't compile until it has an
 * entry here.
 */
export const valances: Readonly<Record<Valance, Look>> = {
  lantern: {
    wood: '#5E1C12',
    tint: '#E0582A',
    shadows: [
      ['house', -262, 0, 96, 'grey'],
      ['lamppost', -176, 0, 84],
      ['inn', -84, 0, 116, 'blue'],
    ],
    piece: 74,
    paint(brush, width) {
      brush.lineWidth = 1.6;
      brush.strokeStyle = '#5E1C12';
      brush.beginPath();
      brush.moveTo(0, 0);
      // The cord sags to 3.5 in its middle, half the control point's 7. The lantern's upper cap
      // spans 2.6 to 4.6 and is drawn later, so it covers the cord there.
      brush.quadraticCurveTo(width / 2, 7, width, 0);
      brush.stroke();
      lantern(brush, width / 2, 9);
    },
  },
  cloth: {
    ...market,
    piece: 58,
    paint: (brush, width) => swag(brush, width, 15, ['#8A1E14', '#D8402A', '#A82A1A']),
  },
  awning: {
    ...market,
    piece: 44,
    paint(brush, width, place) {
      // Even places are red and odd ones cream, so neighbours differ; the curl further down takes
      // the opposite tone to stand out.
      const colours = place % 2 ? ['#D8C08E', '#FFF4D4', '#E4CC9A'] : ['#8A1E14', '#E0503A', '#B02C1C'];
      const tongue = () => {
        brush.beginPath();
        brush.moveTo(0, -2);
        brush.lineTo(0, 12);
        // The tongue's lowest point is 21.75, an eighth of 12 + 75 + 75 + 12, just within the
        // colour run that ends at 22.
        brush.bezierCurveTo(width * 0.08, 25, width * 0.92, 25, width, 12);
        brush.lineTo(width, -2);
      };
      brush.fillStyle = blend(brush, 0, -2, 0, 22, ...colours);
      tongue();
      brush.fill();
      brush.lineWidth = 1.3;
      brush.strokeStyle = INK;
      tongue();
      brush.stroke();
      brush.strokeStyle = place % 2 ? fade('#C8402A', 0.7) : fade('#FFD98A', 0.8);
      curl(brush, width / 2, 9, 5, 1.5, 0.6);
      brush.stroke();
    },
  },
  fretwork: {
    wood: '#43301A',
    tint: '#8A6A34',
    shadows: [
      ['rock', -214, 4, 84],
      ['stele', -150, 2, 70],
      ['pine', -70, 0, 178],
    ],
    piece: 46,
    paint(brush, width) {
      brush.fillStyle = blend(brush, 0, -2, 0, 13, '#7A5230', '#5A3A1E', '#46290F');
      // Half a unit too wide on both sides, so that no gap shows between pieces whose widths are
      // fractions.
      brush.fillRect(-0.5, -2, width + 1, 15);
      brush.lineWidth = 1.5;
      brush.strokeStyle = '#D8A860';
      // No `moveTo` is needed: on an empty path the first `lineTo` only sets the starting point.
      // In the list, x is a share of the width and y is a plain distance.
      brush.beginPath();
      // A meander: the line that comes back to itself.
      for (const [x, y] of [
        [0, 10],
        [0.16, 10],
        [0.16, 2.5],
        [0.72, 2.5],
        [0.72, 7.5],
        [0.42, 7.5],
        [0.42, 5],
      ])
        brush.lineTo(x * width, y);
      // The meander ends inside its own coil, so the pen goes back to where it left the base line
      // and runs on to the edge, where the next piece starts at the same height.
      brush.moveTo(0.16 * width, 10);
      brush.lineTo(width, 10);
      brush.stroke();
      brush.fillStyle = INK;
      brush.fillRect(-0.5, 12.4, width + 1, 1.6);
    },
  },
  bamboo: {
    wood: '#39401E',
    tint: '#8CA04A',
    shadows: [
      ['bamboo', -176, 0, 128],
      ['rock', -116, 4, 76],
      ['bamboo', -52, 0, 186],
    ],
    piece: 92,
    paint(brush, width) {
      // Three poles, each thinner than the one above and 0.4 apart; the last ends at 14.8, and so
      // does the joint drawn across them.
      for (const [y, thick] of [
        [-1, 6],
        [5.4, 5],
        [10.8, 4],
      ]) {
        brush.fillStyle = blend(brush, 0, y, 0, y + thick, '#C8CC84', '#8CA04A', '#4E6228');
        brush.fillRect(-0.5, y, width + 1, thick);
      }
      brush.fillStyle = '#4E6228';
      brush.fillRect(width * 0.62, -1, 1.6, 15.8);
      brush.fillStyle = '#8A1E14';
      brush.fillRect(0, -1, 4, 18);
    },
  },
  silk: {
    wood: '#5E2438',
    tint: '#E8708C',
    shadows: [
      ['bush', -190, 2, 56],
      ['plum', -84, 0, 186],
    ],
    piece: 96,
    paint(brush, width) {
      swag(brush, width, 14, ['#C8607A', '#F4A8B4', '#DC8094']);
      // Both neighbours paint the flower on their shared seam, so a swag painted later can't leave
      // one half covered, and the row's two outer ends get a flower too.
      for (const x of [0, width]) flower(brush, x, 5, 7, '#FBD8DC');
    },
  },
  lacquer: {
    wood: '#1E1210',
    tint: '#5A2A20',
    shadows: [
      ['flag', -226, 0, 104],
      ['stage', -134, 0, 122],
      ['flag', -44, 0, 138],
    ],
    piece: 34,
    paint(brush, width, place) {
      brush.beginPath();
      brush.moveTo(1, 2);
      brush.lineTo(width - 1, 2);
      brush.lineTo(width / 2, 17);
      brush.closePath();
      // Dark pieces alternate with red and gold ones: places 0 to 3 give dark, red, dark, gold.
      brush.fillStyle = ['#2E1A16', '#A82A1A', '#2E1A16', '#C8923A'][place % 4];
      brush.fill();
      brush.lineWidth = 1.2;
      brush.strokeStyle = INK;
      brush.stroke();
      brush.fillStyle = '#2E1A16';
      // Painted after the point, the band hides its upper edge at 2 and bridges the gap of 2
      // between neighbouring points.
      brush.fillRect(-0.5, -2, width + 1, 5.5);
      brush.fillStyle = GOLD;
      brush.fillRect(-0.5, 3.2, width + 1, 1.2);
    },
  },
  water: {
    wood: '#1C4148',
    tint: '#4E9AA8',
    shadows: [
      ['boat', -214, 0, 96],
      ['willow', -80, 0, 178],
    ],
    piece: 32,
    paint(brush, width) {
      // The middle scale comes last and so overlaps the two at the ends. Within a scale the half
      // discs go from large to small, since each is filled whole and would bury a smaller one
      // drawn before it.
      for (const [x, y] of [
        [0, 7],
        [width, 7],
        [width / 2, 0],
      ])
        for (const [radius, colour] of [
          [0.5, '#2F6F86'],
          [0.37, '#A9D4D0'],
          [0.25, '#3C8FA8'],
          [0.12, '#E4F0DC'],
        ] as const) {
          brush.beginPath();
          brush.arc(x, y - 2, width * radius, 0, Math.PI);
          brush.fillStyle = colour;
          brush.fill();
        }
    },
  },
  night: {
    wood: '#22244A',
    tint: '#4A4E9A',
    shadows: [
      ['lamppost', -180, 0, 84],
      ['tower', -72, 0, 62],
    ],
    piece: 88,
    paint(brush, width) {
      swag(brush, width, 13, ['#1C1E44', '#3E4688', '#2A2E62']);
      brush.fillStyle = '#FFE8B4';
      // The stars must clear the hem: the one at 0.82 reaches down to 7.9, and the hem's ink
      // begins there at about 8.
      for (const [x, y, radius] of [
        [0.2, 4, 1],
        [0.36, 9, 1.3],
        [0.64, 5, 1.1],
        [0.82, 7, 0.9],
      ]) {
        brush.beginPath();
        brush.arc(x * width, y, radius, 0, Math.PI * 2);
        brush.fill();
      }
    },
  },
  velvet: {
    wood: '#4E1622',
    tint: '#3A0A16',
    piece: 92,
    silk: ['#A03A4C', '#7A2234', '#4A0E1C'],
    paint(brush, width) {
      swag(brush, width, 17, ['#6A1426', '#C0485E', '#8A2238']);
      // As with silk, the seam's flower is painted from both sides, after the swag that would
      // otherwise cover it.
      flower(brush, 0, 4, 5, GOLD);
      flower(brush, width, 4, 5, GOLD);
    },
  },
  teal: {
    wood: '#173C38',
    tint: '#0A2A28',
    piece: 74,
    silk: ['#4E9484', '#2C6E62', '#164640'],
    paint: (brush, width) => swag(brush, width, 15, ['#174A42', '#5FA890', '#2F7A68']),
  },
};
