/*
 * Builds the scene of the lake: outdoors supplies the surroundings and the named places, and four
 * layers painted here are slipped in above its ground. They are the glow, the shores with their
 * houses, the great lamp, and the cords of light. Except for the curves' own offsets, x is counted
 * from the middle of the scene and y from its top, and tables hold the positions. The x values of
 * tongues, houses, cords and places belong together, so moving a house means changing several
 * tables. greatLamp also serves other pictures, which shift and scale the brush before calling it.
 */
import type { Brush } from '../engine/picture';
import { curl, dice, fade, INK, mix } from './brush';
import { roof } from './scenery/building';
import { through } from './scenery/nature';
import { outdoors } from './scenery/outdoors';
import { type Light, type Scenery, sheet, WIDTH, wide } from './scenery/stage';
import { place, solid, type Thing, upright } from './scenery/things';

/** The league's lake at dusk: neighbours who share one lamp sit in it, and cords of light run from it to the other houses. */

const SCENE = 'leaguehall';
/**
 * Half the width, because x = 0 is the middle: land on the left starts at -EDGE and land on the
 * right at EDGE.
 */
const EDGE = WIDTH / 2;
const HORIZON = 316;
const DUSK = ['#5C5AA2', '#8C7098', '#665A8C'] as const;

// ---- land

/** Tongues of land: the side they come from, where they end, and their upper edge. */
const TONGUES = [
  [-1, -196, 328],
  [1, 196, 340],
  [-1, -380, 480],
  [1, 372, 480],
  [-1, -160, 586],
  [1, 166, 586],
] as const;

/**
 * Traces one outline for either side, with side as the sign that turns the curves round. It is
 * painted twice: first 8 lower in earth colours, then in green at its place, so that the lower
 * copy shows as the bank.
 */
function tongue(brush: Brush, [side, tip, top]: (typeof TONGUES)[number]): void {
  const trace = (down: number) => () => {
    brush.moveTo(side * EDGE, top - 8 + down);
    brush.bezierCurveTo((side * EDGE + tip) / 2, top - 14 + down, tip + side * 60, top - 4 + down, tip, top + 16 + down);
    brush.bezierCurveTo(tip + side * 16, top + 40 + down, (side * EDGE + tip) / 2, top + 54 + down, side * EDGE, top + 70 + down);
    brush.closePath();
  };
  solid(brush, upright(brush, top, top + 80, '#C8A890', '#7A5A60'), trace(8), 1.4);
  solid(brush, upright(brush, top - 10, top + 66, '#B4E8A8', '#4C9C8C'), trace(0), 1.2);
}

/**
 * The third value decides with which pair of tongues a thing is painted: leagueHallScenery takes
 * those between 10 above and 40 below the upper edge of the pair's second tongue. For 340 that is
 * 330 to 380, for 480 it is 470 to 520, for 586 it is 576 to 626. A thing outside these bands is
 * not painted at all.
 */
const HOUSES: readonly Thing[] = [
  ['pine', -560, 338, 110],
  ['tower', -340, 346, 62, 'plum'],
  ['plum', -250, 350, 84],
  ['rock', 300, 360, 92, '#5A5478'],
  ['rock', 394, 362, 104, '#5A5478'],
  ['archway', 345, 362, 92, 'grey'],
  ['pine', 560, 350, 120, 'left'],
  ['inn', -522, 502, 126, 'teal'],
  ['bush', -424, 506, 36],
  ['house', 516, 502, 150, 'teal'],
  ['stele', 424, 508, 52],
  ['inn', -310, 606, 112, 'blue'],
  ['tent', -410, 612, 52, '#B8402C'],
  ['tent', -212, 612, 52, '#3A6A9A'],
  ['archway', 310, 608, 128, 'red'],
  ['flag', 214, 612, 108, '#2F8A76'],
  ['flag', 408, 612, 108],
];
const AFLOAT: readonly Thing[] = [
  ['boat', -330, 432, 62],
  ['boat', 300, 436, 62, 'left'],
  ['boat', 112, 552, 92],
  ['lotus', -92, 560, 15],
  ['lotus', 176, 498, 12],
  ['lotus', -176, 504, 12],
  ['lotus', 60, 640, 18],
  ['lotus', -120, 664, 18],
];

// ---- the great lantern

const PAPER = { top: 232, foot: 418, hoop: 116, middle: 163 };

/**
 * Only adds to the current path, so a caller that clips must begin one first. The control points
 * lie 22 beyond middle because a curve does not reach them: halfway down the side it stands at
 * 0.25 × 116 + 0.75 × 185 = 167.75.
 */
function body(brush: Brush): void {
  const { top, foot, hoop, middle } = PAPER;
  brush.moveTo(-hoop, top);
  brush.bezierCurveTo(-middle - 22, top + 44, -middle - 22, foot - 44, -hoop, foot);
  brush.lineTo(hoop, foot);
  brush.bezierCurveTo(middle + 22, foot - 44, middle + 22, top + 44, hoop, top);
  brush.closePath();
}

/** Somebody at the table, seen against the light: his place, his height, what he wears on his head, and where he looks. */
type Guest = readonly [x: number, tall: number, wears: 'bun' | 'hat' | 'plume' | 'cap', looks: 1 | -1];
/**
 * Those left of the middle look right and those on the right look left, so they face one another
 * across the table.
 */
const GUESTS: readonly Guest[] = [
  [-92, 92, 'bun', 1],
  [-42, 82, 'hat', 1],
  [44, 104, 'plume', -1],
  [96, 88, 'cap', -1],
];

/**
 * Paints in whatever fill and stroke colours the caller has set; both are needed, as arm and
 * feathers are stroked. Measures follow from the height: 100 tall with the foot at 392 gives r =
 * 14.5, a top at 292 and a head centred at 319.55.
 */
function guest(brush: Brush, [x, tall, wears, looks]: Guest, foot: number): void {
  const [r, top] = [tall * 0.145, foot - tall];
  const head = top + r * 1.9;
  brush.beginPath();
  brush.ellipse(x, head, r * 0.9, r, 0, 0, Math.PI * 2);
  // The nose is a second outline in the head's path, on the side he looks to; fill closes it by
  // itself.
  brush.moveTo(x + looks * r * 0.7, head - r * 0.2);
  brush.lineTo(x + looks * r * 1.32, head + r * 0.24);
  brush.lineTo(x + looks * r * 0.6, head + r * 0.5);
  brush.fill();
  brush.beginPath();
  through(brush, [
    [x - tall * 0.3, foot],
    [x - tall * 0.25, head + r * 2.1],
    [x - r * 0.5, head + r * 0.8],
    [x + r * 0.5, head + r * 0.8],
    [x + tall * 0.25, head + r * 2.1],
    [x + tall * 0.3, foot],
  ]);
  brush.closePath();
  brush.fill();
  // An arm towards what stands on the table.
  brush.lineWidth = r * 0.72;
  brush.beginPath();
  brush.moveTo(x + looks * tall * 0.18, head + r * 2.8);
  brush.quadraticCurveTo(x + looks * tall * 0.36, head + r * 4.2, x + looks * tall * 0.46, head + r * 3.1);
  brush.stroke();
  brush.beginPath();
  if (wears === 'bun') brush.arc(x - looks * r * 0.3, head - r * 1.2, r * 0.52, 0, Math.PI * 2);
  if (wears === 'cap') brush.rect(x - r * 0.86, head - r * 1.7, r * 1.72, r * 1.1);
  if (wears === 'hat') brush.ellipse(x, head - r * 0.7, r * 2, r * 0.5, 0, 0, Math.PI * 2);
  if (wears === 'plume') brush.rect(x - r * 0.8, head - r * 1.3, r * 1.6, r * 0.7);
  brush.fill();
  // Only the plume goes on: its band is filled by now, and two feathers sweep back, against the
  // way he looks, the second longer than the first.
  if (wears !== 'plume') return;
  brush.lineWidth = 2.2;
  for (const way of [0.6, 1.1]) {
    brush.beginPath();
    brush.moveTo(x, head - r * 1.2);
    brush.quadraticCurveTo(x - looks * r * way, head - r * 4, x - looks * r * 3 * way, head - r * 3.2);
    brush.stroke();
  }
}

/** The lantern that is the assembly hall, its foot at 430. */
export function greatLamp(brush: Brush): void {
  const { top, foot, hoop, middle } = PAPER;
  // The brightest spot lies at 340, lower than the centre of the outer circle at 326, near the
  // things on the table. The five colours stand at 0, 0.25, 0.5, 0.75 and 1.
  const paper = brush.createRadialGradient(0, 340, 8, 0, 326, 190);
  for (const [i, colour] of ['#FFFFF4', '#FFF9D4', '#FFE69C', '#FFB452', '#E2702E'].entries()) paper.addColorStop(i / 4, colour);
  solid(brush, paper, () => body(brush), 2.4);
  // Shadows, table and ribs are painted within the paper's outline. The matching restore also ends
  // the round line caps and must come before the bands, which are wider than the paper.
  brush.save();
  brush.beginPath();
  body(brush);
  brush.clip();
  brush.lineCap = 'round';
  // Those who speak throw a larger and softer shadow.
  brush.fillStyle = brush.strokeStyle = fade('#C8642A', 0.34);
  guest(brush, [-6, 146, 'bun', 1], 396);
  brush.fillStyle = brush.strokeStyle = '#5A1A0E';
  // They reach down to 392, past the table top at 380 to 388, and have its colour, so guests and
  // table merge into one dark shape.
  for (const who of GUESTS) guest(brush, who, 392);
  brush.fillRect(-middle, 380, middle * 2, 8);
  // The legs run to 426, beyond the paper's foot at 418, and the clip trims them.
  for (const x of [-96, 0, 96]) brush.fillRect(x - 3, 386, 6, 40);
  // A pot, cups and the small lamp between them.
  brush.beginPath();
  brush.ellipse(4, 370, 13, 10, 0, 0, Math.PI * 2);
  brush.rect(-1, 355, 9, 6);
  brush.rect(-34, 372, 9, 8);
  brush.rect(34, 372, 9, 8);
  brush.fill();
  brush.strokeStyle = fade('#A8441C', 0.3);
  brush.lineWidth = 1.6;
  // Each rib is the side curve of body with its x multiplied by share; a share of 1 would give the
  // outline itself. Should body change, these numbers must change too.
  for (const share of [-0.86, -0.62, -0.34, 0, 0.34, 0.62, 0.86]) {
    brush.beginPath();
    brush.moveTo(hoop * share, top);
    brush.bezierCurveTo((middle + 22) * share, top + 44, (middle + 22) * share, foot - 44, hoop * share, foot);
    brush.stroke();
  }
  brush.restore();
  for (const [y, high] of [
    [top - 6, 17],
    [foot - 6, 14],
  ] as const) {
    solid(
      brush,
      upright(brush, y, y + high, '#D8502E', '#8A2416'),
      () => brush.roundRect(-hoop - 12, y, hoop * 2 + 24, high, 7),
      1.8,
    );
    brush.strokeStyle = '#FFE08A';
    brush.lineWidth = 1.5;
    // Thirteen curls, 18 apart, run from -108 to 108 on a band that reaches 128 to either side.
    // The last argument switches right of the middle.
    for (let i = -6; i <= 6; i++) {
      curl(brush, i * 18, y + high / 2, 4.4, 1.4, 0, i > 0);
      brush.stroke();
    }
  }
  // Built from below upwards, the lower roof, the lit storey, the upper roof and the tip, so that
  // later parts cover the joints of earlier ones.
  roof(brush, 0, 224, 176, 70, 52, 'gold', true);
  solid(brush, upright(brush, 150, 176, '#FFF4C0', '#FFB452'), () => brush.rect(-46, 152, 92, 24), 1.6);
  roof(brush, 0, 154, 86, 26, 36, 'gold', true);
  solid(brush, upright(brush, 92, 116, '#FF9A5A', '#C8301E'), () => {
    brush.moveTo(0, 90);
    brush.quadraticCurveTo(11, 106, 0, 118);
    brush.quadraticCurveTo(-11, 106, 0, 90);
  });
}

// ---- light

/** From the eaves of the lamp to the other houses; to two of them the last lamps have gone out. */
const CORDS = [
  [-168, -340, 226, 26, true],
  [168, 345, 262, 24, true],
  [-172, -522, 404, 44, false],
  [172, 516, 412, 44, false],
  [-160, -310, 510, 30, false],
  [160, 310, 500, 30, false],
] as const;

function cords(brush: Brush): void {
  for (const [from, to, end, sag, fails] of CORDS) {
    // The control point lies twice the sag below the middle of the straight line, because the
    // curve comes only halfway to it. For the first cord the line's middle is at 221, the control
    // point at 273 and the cord's middle at 247, which is 26 lower.
    const [start, middle] = [216, { x: (from + to) / 2, y: (216 + end) / 2 + sag * 2 }];
    // The same curve that quadraticCurveTo draws below, worked out point by point so that lamps
    // can hang on it. Both must keep the same three points, or the lamps leave the cord.
    const at = (t: number) => [
      (1 - t) ** 2 * from + 2 * t * (1 - t) * middle.x + t * t * to,
      (1 - t) ** 2 * start + 2 * t * (1 - t) * middle.y + t * t * end,
    ];
    brush.strokeStyle = fade(INK, 0.8);
    brush.lineWidth = 1.4;
    brush.beginPath();
    brush.moveTo(from, start);
    brush.quadraticCurveTo(middle.x, middle.y, to, end);
    brush.stroke();
    // About one lamp for 16 units of straight distance. The first cord is 172.3 long, which gives
    // 11 steps and lamps 1 to 10, none at either end. Lamps 3 and 8 are large, and as this cord
    // fails, those from 8 on are dark.
    const lamps = Math.round(Math.hypot(to - from, end - start) / 16);
    for (let i = 1; i < lamps; i++) {
      const [x, y] = at(i / lamps) as [number, number];
      const [isOut, isLarge] = [fails && i > lamps * 0.66, i % 5 === 3];
      const size = isLarge ? 6 : 2.6;
      if (!isOut) {
        const halo = brush.createRadialGradient(x, y + size, 0, x, y + size, size * 4);
        halo.addColorStop(0, fade('#FFB050', 0.7));
        halo.addColorStop(1, fade('#FFB050', 0));
        brush.fillStyle = halo;
        brush.fillRect(x - size * 4, y - size * 3, size * 8, size * 8);
      }
      brush.fillStyle = isOut ? '#5A5478' : '#FFF0B0';
      brush.beginPath();
      brush.ellipse(x, y + size, size, size * 1.2, 0, 0, Math.PI * 2);
      brush.fill();
    }
  }
}

/** What the lamp throws into the air and, in trembling strips, onto the water. */
function shine(brush: Brush): void {
  for (const [radius, colour, alpha] of [
    [560, '#F47860', 0.42],
    [300, '#FFD890', 0.44],
  ] as const) {
    const glow = brush.createRadialGradient(0, 320, 0, 0, 320, radius);
    glow.addColorStop(0, fade(colour, alpha));
    glow.addColorStop(1, fade(colour, 0));
    brush.fillStyle = glow;
    brush.fillRect(-radius, 0, radius * 2, 720);
  }
  const roll = dice(`${SCENE}strips`);
  brush.lineCap = 'round';
  // Strips change as share goes from 0 towards 1: their greatest half length shrinks from 150
  // towards 82.5, their alpha falls from 0.7 towards 0.08, and the sideways drift, nothing at
  // first, grows. So the light is steady by the lamp and breaks up nearer the viewer.
  for (let y = 462; y < 700; y += 4) {
    const share = (y - 462) / 238;
    const half = 150 * (1 - share * 0.45) * (0.5 + roll() * 0.5);
    const x = (roll() - 0.5) * 70 * share;
    brush.strokeStyle = fade(mix('#FFE69C', '#E2702E', share), 0.62 * (1 - share) + 0.08);
    brush.lineWidth = 2.4;
    brush.beginPath();
    brush.moveTo(x - half, y);
    brush.lineTo(x + half, y);
    brush.stroke();
  }
}

export function leagueHallScenery(): Scenery {
  // The places repeat the x of what is painted there: -340 for the tower, -522 and -310 for the
  // inns, 516 for the house, 345 and 310 for the archways.
  const land = outdoors(SCENE, {
    air: {
      deep: '#3A326C',
      sky: ['#15173F', '#2F2A66', '#6C3E7A', '#C2606A', '#FFAE70'],
      far: ['#5A4A7E', '#9A6484', '#E89A7A'],
      near: ['#2E3A66', '#6A5A84', '#B47C84'],
      ground: ['#B4687E', '#6A427C', '#3A326C'],
      streak: '#222654',
      cloud: '#C07C90',
      cloudline: '#7A4A72',
    },
    horizon: HORIZON,
    hills: 0.7,
    side: 1,
    water: 'lake',
    lanterns: true,
    places: {
      议灯厅: { x: 0, y: -104, width: 344, height: 370 },
      追影堂: { x: -340, y: -2, width: 112, height: 258 },
      灯冢: { x: 345, y: -18, width: 120, height: 108 },
      任务厅: { x: -522, y: -160, width: 190, height: 168 },
      演武墙: { x: 516, y: -160, width: 216, height: 128 },
      联盟商城: { x: -310, y: -262, width: 174, height: 160 },
      联盟战: { x: 310, y: -264, width: 160, height: 138 },
      灯: { x: 0, y: -250 },
    },
  });
  // Points just behind the ground layer. Were there no layer of that name, -1 + 1 would give 0,
  // and the new layers would go beneath the rest.
  const at = land.layers.findIndex(({ name }) => name === 'ground') + 1;
  const glow = wide(SCENE, 'glow', shine);
  const shores = wide(
    SCENE,
    'shores',
    (brush) => {
      const lights: Light[] = [];
      for (const [i, shore] of TONGUES.entries()) {
        tongue(brush, shore);
        const [, , top] = shore;
        // Two tongues lie at each height; their houses come after both.
        if (i % 2)
          lights.push(
            ...place(
              brush,
              `${SCENE}${i}`,
              HOUSES.filter(([, , y]) => y > top - 10 && y < top + 40),
            ),
          );
      }
      // Comes after the tongues, so that boats and flowers lie over the edges of the land.
      lights.push(...place(brush, `${SCENE}afloat`, AFLOAT));
      // The islet under the lamp, an earthen copy 8 lower and then the green. Its top spans 416 to
      // 468, which takes in the lamp's foot.
      solid(brush, upright(brush, 426, 486, '#C8A890', '#7A5A60'), () => brush.ellipse(0, 450, 252, 27, 0, 0, Math.PI * 2), 1.4);
      solid(brush, upright(brush, 416, 470, '#B4E8A8', '#4C9C8C'), () => brush.ellipse(0, 442, 252, 26, 0, 0, Math.PI * 2), 1.2);
      return lights;
    },
    { hour: DUSK },
    90,
    630,
  );
  // The box runs from -220 to 220 and from 80 to 460, and must hold what greatLamp paints: its tip
  // starts at 90 and its lower band ends at 426.
  const lamp = sheet(SCENE, 'lamp', [-220, 80, 440, 380], greatLamp);
  const lines = wide(SCENE, 'cords', cords, {}, 180, 380);
  // Order is depth here: the glow lies under the shores, the lamp stands on its islet, and the
  // cords pass over the lamp's eaves.
  return { ...land, layers: [...land.layers.slice(0, at), glow, shores, lamp, lines, ...land.layers.slice(at)] };
}
