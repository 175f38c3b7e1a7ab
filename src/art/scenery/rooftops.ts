/*
 * Builds a night scenery out of painters that draw in stage units, x from the middle and y
 * downward from the top. rooftops cuts each painter's work to a box with wide or sheet, and the
 * order of its list is the order from back to front. The moon's circle is shared by its painter,
 * its box and the separate red picture, while the ridge height ties the near roof, its box and the
 * named place together, so both are changed in one spot.
 */
import type { Brush, Picture } from '../../engine/picture';
import { curl, dice, fade, INK } from '../brush';
import { building, type House, roof } from './building';
import { cloud, disc, ridge, wash } from './nature';
import { HEIGHT, type Light, paper, type Scenery, sheet, WIDTH, wide } from './stage';

const SCENE = 'rooftops';
const EDGE = WIDTH / 2;
/**
 * In stage units the disc reaches from y = 60 to y = 512, which leaves 54 units between its foot
 * and the ridge at 566.
 */
const MOON = { x: 0, y: 286, r: 226 };
/** Where whoever walks the roof stands, from the top. */
const RIDGE = 566;
const NIGHT = { night: true };

function sky(brush: Brush): void {
  wash(brush, -EDGE, 0, WIDTH, 640, ['#0E1230', '#232456', '#4E3A70', '#93566E', '#D88A6A']);
  // The dice are made anew in each call, so a repaint starts from the same seed; dice kept outside
  // would roll on and scatter other stars.
  const roll = dice(SCENE);
  for (let i = 0; i < 150; i++) {
    // Each star takes its rolls in a fixed order: opacity, size, x, y. One roll more or less
    // shifts every star after it.
    brush.fillStyle = fade('#FFF2D0', 0.2 + roll() * 0.6);
    const size = 1 + roll() * 1.2;
    brush.fillRect((roll() - 0.5) * WIDTH, roll() * 330, size, size);
  }
}

/** Old stains, as on lamp paper: the theatre's moon is one. */
function moon(brush: Brush): void {
  const { x, y, r } = MOON;
  disc(brush, x, y, r, '#FFF4CE', '#EFC98A', 1.9);
  brush.save();
  // The clip lies one unit inside the rim. It holds the stains in the disc and also rounds off the
  // plain rectangle that tints the lower half further down.
  brush.beginPath();
  brush.arc(x, y, r - 1, 0, Math.PI * 2);
  brush.clip();
  brush.strokeStyle = fade('#B8844A', 0.22);
  brush.lineWidth = 3;
  for (const [dx, dy, size, mirrored] of [
    [-120, -70, 44, false],
    [96, -118, 34, true],
    [136, 40, 50, false],
    [-70, 96, 38, true],
  ] as const) {
    brush.beginPath();
    curl(brush, x + dx, y + dy, size, 1.7, 0.6, mirrored);
    brush.stroke();
  }
  const foot = brush.createLinearGradient(0, y, 0, y + r);
  foot.addColorStop(0, fade('#C8604A', 0));
  foot.addColorStop(1, fade('#C8604A', 0.36));
  brush.fillStyle = foot;
  brush.fillRect(x - r, y, 2 * r, r);
  brush.restore();
}

/** What the moon turns into when the killers' master is there. */
export const redMoon = (): Picture => {
  // This picture isn't cut by sheet, so it has its own origin at the top left: the centre is at
  // (226, 226) in a square of 452.
  const side = 2 * MOON.r;
  const paint = (brush: Brush) => {
    const red = brush.createRadialGradient(MOON.r, MOON.r, 40, MOON.r, MOON.r, MOON.r);
    red.addColorStop(0, fade('#F0583A', 0.3));
    red.addColorStop(1, fade('#A81E24', 0.72));
    brush.fillStyle = red;
    brush.beginPath();
    brush.arc(MOON.r, MOON.r, MOON.r, 0, Math.PI * 2);
    brush.fill();
  };
  return { key: `scenery/${SCENE}/redmoon`, width: side, height: side, paint };
};

/** Seven strings are spanned over the town; the third one has snapped. */
const STRINGS = 7;
const SNAPPED = 2;
function strings(brush: Brush): void {
  // Strokes the same path twice, 3.4 wide in ink and then 1.5 wide in gold, which leaves about
  // 0.95 of dark rim on either side. The path comes as a callback because beginPath empties it
  // before each stroke.
  const line = (trace: () => void) => {
    for (const [colour, width] of [
      [fade(INK, 0.85), 3.4],
      ['#E8C070', 1.5],
    ] as const) {
      brush.strokeStyle = colour;
      brush.lineWidth = width;
      brush.beginPath();
      trace();
      brush.stroke();
    }
  };
  brush.lineCap = 'round';
  for (let i = 0; i < STRINGS; i++) {
    // The strings fan out to the right: from the first to the last they run from 118 to 208 at the
    // left edge, but from 40 to 292 at the right one. All of it must stay within the sheet's 330
    // units of height.
    const [left, right] = [118 + i * 15, 40 + i * 42];
    // Height of the string at x, on the straight line between both ends. For the snapped one, with
    // left 148 and right 124, at(-196) is 148 - 24 * 636 / 1664, about 138.8.
    const at = (x: number) => left + ((right - left) * (x + EDGE)) / WIDTH;
    if (i !== SNAPPED) {
      line(() => {
        brush.moveTo(-EDGE, left);
        brush.lineTo(EDGE, right);
      });
      continue;
    }
    // Two stumps leave a gap between x = -196 and x = 232. side mirrors the curled end, so that
    // each one rolls into the gap.
    for (const [side, from, to] of [
      [1, -EDGE, -196],
      [-1, EDGE, 232],
    ] as const)
      line(() => {
        brush.moveTo(from, at(from));
        brush.lineTo(to, at(to));
        brush.bezierCurveTo(to + side * 60, at(to) - 4, to + side * 66, at(to) + 46, to + side * 30, at(to) + 44);
        brush.bezierCurveTo(to + side * 6, at(to) + 42, to + side * 12, at(to) + 16, to + side * 30, at(to) + 22);
      });
  }
}

/**
 * Houses are painted in list order and later ones cover earlier ones, so the far rows with a small
 * y come first and the mirrored pairs at 690 and 716 last.
 */
const town: readonly House[] = [
  { x: -668, y: 560, wall: 120, roof: 'teal', floors: 2 },
  { x: -320, y: 566, wall: 108, roof: 'plum', floors: 1 },
  { x: 318, y: 562, wall: 104, roof: 'blue', floors: 1 },
  { x: 676, y: 566, wall: 118, roof: 'plum', floors: 2 },
  // The tower of the killers, and the guard house from which it is watched.
  { x: -490, y: 590, wall: 96, roof: 'plum', floors: 6, taper: 0.9, pearl: true, timber: '#7A2A34' },
  { x: 500, y: 594, wall: 132, roof: 'teal', floors: 3, lanterns: true },
  ...[-1, 1].flatMap((side): House[] => [
    { x: side * 770, y: 690, wall: 150, roof: 'plum' },
    { x: side * 600, y: 716, wall: 168, roof: 'blue', lanterns: true },
  ]),
];

/** The streets between the houses lie in the dark. */
function streets(brush: Brush): void {
  const ground = brush.createLinearGradient(0, 566, 0, HEIGHT);
  ground.addColorStop(0, '#8A6A86');
  ground.addColorStop(0.3, '#5A4468');
  ground.addColorStop(1, '#3A2C4C');
  brush.fillStyle = ground;
  brush.fillRect(-EDGE, 574, WIDTH, HEIGHT - 574);
}

/** The roof on which the hunt ends: it goes on below the screen. */
function near(brush: Brush): void {
  brush.save();
  // Moving before scaling keeps the origin at y = 574 in stage units; the numbers given to roof
  // then count 3.3 times.
  brush.translate(0, RIDGE + 8);
  brush.scale(3.3, 3.3);
  roof(brush, 0, 62, 268, 118, 62, 'blue');
  brush.restore();
}

/**
 * Densest at y = 575, seven tenths of the way down. It ends at 620, exactly where the box of the
 * far sheet ends.
 */
const mist = (brush: Brush): void => {
  const haze = brush.createLinearGradient(0, 470, 0, 620);
  haze.addColorStop(0, fade('#E8A08A', 0));
  haze.addColorStop(0.7, fade('#C88A94', 0.42));
  haze.addColorStop(1, fade('#8A6A94', 0.1));
  brush.fillStyle = haze;
  brush.fillRect(-EDGE, 470, WIDTH, 150);
};

/** The city's roofs by night, before a moon as large as a stage: whoever stands on the ridge casts a shadow on it. */
export function rooftops(): Scenery {
  const { x, y, r } = MOON;
  // Uses the same factor 1.9 that moon hands to disc: 226 * 1.9 = 429.4, so the box begins at y =
  // -143.4, above the stage. Change both together.
  const reach = r * 1.9;
  // side sets the direction, so the high and low clouds drift against each other. The box covers y
  // from 60 to 520, and clouds have to fit in it. The name also goes into each cloud's own name,
  // such as high0.
  const drifting = (name: string, seconds: number, side: number, clouds: readonly (readonly [number, number, number])[]) =>
    wide(
      SCENE,
      name,
      (brush) => {
        for (const [i, [at, foot, width]] of clouds.entries())
          cloud(brush, `${name}${i}`, at, foot, width, { fill: '#C8A8B4', line: '#7A5274', opacity: 0.92 });
      },
      { depth: 0.15, drift: { x: 26 * side, y: 0, seconds } },
      60,
      460,
    );
  // Only town and ridge are painted as by day and darkened afterwards; the other painters already
  // use night colours. The town hands back its houses' lights, which are lit again after the
  // darkening. Streets and town share one depth, so that the houses don't slide over the ground.
  const layers = [
    wide(SCENE, 'sky', sky, { depth: 0 }, 0, 640),
    sheet(SCENE, 'moon', [x - reach, y - reach, reach * 2, reach * 2], moon, { depth: 0.02 }),
    drifting('high', 52, 1, [
      [-250, 236, 150],
      [610, 176, 190],
    ]),
    wide(
      SCENE,
      'far',
      (brush) => {
        // The heights repeat in threes: 90, 124, 158, then 90 again.
        const peaks = [-760, -560, -330, -90, 150, 380, 590, 780].map((at, i) => [at, 90 + (i % 3) * 34, 190] as const);
        ridge(brush, { seed: SCENE, peaks, foot: 590, colours: ['#3A2E5C', '#5E4272', '#A06478'], opacity: 0.9 });
        mist(brush);
      },
      { depth: 0.1 },
      400,
      220,
    ),
    wide(SCENE, 'strings', strings, { depth: 0.3 }, 0, 330),
    drifting('low', 38, -1, [
      [-640, 430, 230],
      [330, 470, 190],
    ]),
    wide(SCENE, 'streets', streets, { depth: 0.9 }, 560, HEIGHT - 560),
    wide(SCENE, 'town', (brush): Light[] => town.flatMap((house) => building(brush, house)), { depth: 0.9, ...NIGHT }, 130, 590),
    wide(SCENE, 'ridge', near, { depth: 1, ...NIGHT }, RIDGE - 60, HEIGHT - RIDGE + 60),
    paper(SCENE, true),
  ];
  // Places count y upward from the middle of the stage, so the ridge lies at 360 - 566 = -206.
  return { key: SCENE, width: WIDTH, height: HEIGHT, layers, places: { ridge: { x: 0, y: HEIGHT / 2 - RIDGE } } };
}
