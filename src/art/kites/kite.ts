/*
 * Draws a kite of either kind, with one shared wing shape and a different load below it.
 * kitePicture sets the scale and moves the origin to the middle of the wing; the wing, the cords
 * and the load then follow in that order, so later parts lie over earlier ones. Colours come from
 * LOOKS by kind, and both sides of the wing run through the same code with x multiplied by -1 or
 * 1.
 */
import type { Brush, Picture } from '../../engine/picture';
import { curl, fade, GOLD, GOLD_LIGHT, INK, mix } from '../brush';
import { boat } from '../scenery/building';
import { solid, upright } from '../scenery/things';

/** Kites that carry people: a swallow of green bamboo with a basket below, and a painted barge under a red phoenix wing. */

export type KiteKind = 'bamboo' | 'barge';

const LOOKS = {
  bamboo: { light: '#9FC08A', wing: '#3E8A62', deep: '#1E4A3C', trim: '#F3E6C8' },
  barge: { light: '#F2A25E', wing: '#C8341E', deep: '#7E1710', trim: GOLD_LIGHT },
} as const;

/**
 * The drawing is laid out at this size and scaled for others. A width of 130 gives a height of 130
 * * 250 / 320, which rounds to 102.
 */
const [WIDTH, HEIGHT] = [320, 250];

/** One half of the wing, the right one with side 1. */
function half(brush: Brush, side: number, grow = 1): void {
  // Side -1 mirrors x, and grow shrinks the point towards the origin: (150, -62) with side -1 and
  // grow 0.93 becomes (-139.5, -57.66).
  const at = (x: number, y: number) => [side * x * grow, y * grow] as const;
  // The points join the current path and no new one is begun, so code that clips or strokes this
  // outline itself has to call beginPath first.
  brush.moveTo(...at(0, -34));
  brush.bezierCurveTo(...at(34, -78), ...at(96, -84), ...at(150, -62));
  brush.bezierCurveTo(...at(142, -40), ...at(128, -26), ...at(106, -18));
  brush.quadraticCurveTo(...at(88, -2), ...at(64, -2));
  brush.quadraticCurveTo(...at(44, 16), ...at(20, 12));
  brush.lineTo(...at(0, 20));
  brush.closePath();
}

/** The wing with its ribs, curls and eyes; its middle is the origin. */
export function wing(brush: Brush, kind: KiteKind): void {
  const look = LOOKS[kind];
  // Two long tails wave behind it.
  for (const side of [-1, 1]) {
    brush.strokeStyle = fade(INK, 0.8);
    brush.lineWidth = 8.4;
    const tail = () => {
      brush.beginPath();
      brush.moveTo(side * 9, 12);
      brush.bezierCurveTo(side * 44, 34, side * 12, 58, side * 62, 82);
      brush.stroke();
    };
    // The dark stroke is 8.4 wide and the coloured one over it 5.6, which leaves a rim of 1.4 on
    // both sides.
    tail();
    brush.strokeStyle = mix(look.wing, look.light, 0.3);
    brush.lineWidth = 5.6;
    tail();
  }
  for (const side of [-1, 1]) {
    solid(brush, upright(brush, -84, 20, look.light, look.wing), () => half(brush, side), 2);
    // A clip can be undone only by restore, so the shading, ribs and curls of this half sit
    // between the two calls.
    brush.save();
    brush.beginPath();
    half(brush, side);
    brush.clip();
    const depth = brush.createLinearGradient(side * 20, 0, side * 150, -40);
    depth.addColorStop(0, fade(look.deep, 0));
    depth.addColorStop(1, fade(look.deep, 0.55));
    brush.fillStyle = depth;
    brush.fillRect(-WIDTH / 2, -100, WIDTH, 140);
    brush.strokeStyle = fade(look.deep, 0.5);
    brush.lineWidth = 1.6;
    brush.beginPath();
    // The ribs fan out from one point near the spine. For x = 30 the curve bends at 21 and ends at
    // 33; the outer ones run past the wing's edge and rely on the clip to cut them.
    for (const x of [30, 56, 82, 108, 132]) {
      brush.moveTo(side * 6, -28);
      brush.quadraticCurveTo(side * x * 0.7, -66 + x * 0.1, side * x * 1.1, 10);
    }
    brush.stroke();
    brush.strokeStyle = look.trim;
    brush.lineWidth = 2.6;
    for (const [x, y, r] of [
      [46, -44, 12],
      [82, -50, 10],
      [112, -50, 7],
    ] as const) {
      curl(brush, side * x, y, r, 1.7, 0, side > 0);
      brush.stroke();
    }
    brush.restore();
    brush.strokeStyle = look.trim;
    brush.lineWidth = 1.8;
    brush.beginPath();
    half(brush, side, 0.93);
    brush.stroke();
  }
  // Head and spine.
  solid(brush, upright(brush, -64, 22, look.light, look.deep), () => brush.ellipse(0, -18, 12, 40, 0, 0, Math.PI * 2), 1.8);
  solid(brush, look.trim, () => brush.ellipse(0, -50, 15, 13, 0, 0, Math.PI * 2), 1.8);
  for (const side of [-1, 1]) solid(brush, INK, () => brush.arc(side * 5.6, -52, 2.5, 0, Math.PI * 2), 0.5);
  solid(brush, GOLD, () => {
    brush.moveTo(-3.4, -47);
    brush.lineTo(3.4, -47);
    brush.lineTo(0, -40);
    brush.closePath();
  });
}

/** A round basket with a table in it. */
function basket(brush: Brush): void {
  solid(brush, upright(brush, 52, 84, '#D8B070', '#7E5226'), () => {
    brush.moveTo(-50, 56);
    brush.lineTo(50, 56);
    brush.quadraticCurveTo(46, 88, 26, 90);
    brush.lineTo(-26, 90);
    brush.quadraticCurveTo(-46, 88, -50, 56);
    brush.closePath();
  });
  brush.strokeStyle = fade('#5A3416', 0.6);
  brush.lineWidth = 1.2;
  brush.beginPath();
  // The staves start 11 apart and end 7.4 apart, so they lean inwards with the sides. The rim is
  // painted last and covers their upper ends.
  for (let i = -4; i <= 4; i++) {
    brush.moveTo(i * 11, 58);
    brush.lineTo(i * 7.4, 88);
  }
  for (const y of [66, 75]) {
    brush.moveTo(-47, y);
    brush.lineTo(47, y);
  }
  brush.stroke();
  solid(brush, '#E9C98A', () => brush.roundRect(-54, 50, 108, 9, 4));
}

/** The whole kite, its wing above and what carries the people below. */
export const kitePicture = (kind: KiteKind, width = WIDTH): Picture => ({
  key: `kite/${kind}/${width}`,
  width,
  height: Math.round((width * HEIGHT) / WIDTH),
  paint(brush) {
    // Scaling comes first, so the shift below is in layout units: at width 130 the origin lands at
    // (65, 37.375).
    brush.scale(width / WIDTH, width / WIDTH);
    brush.translate(WIDTH / 2, 92);
    brush.save();
    wing(brush, kind);
    brush.restore();
    // Half the spread of the cords at their lower end. They leave the wing at 56, so they draw
    // together to 46 for the basket and spread to 74 for the barge.
    const reach = kind === 'barge' ? 74 : 46;
    brush.strokeStyle = fade(INK, 0.75);
    brush.lineWidth = 1.3;
    brush.beginPath();
    for (const x of [-1, -0.4, 0.4, 1]) {
      brush.moveTo(x * 56, -8);
      brush.lineTo(x * reach, kind === 'barge' ? 94 : 54);
    }
    brush.stroke();
    // Moves the load alone, since the wing and cords are already painted.
    brush.translate(0, kind === 'barge' ? 18 : 14);
    if (kind === 'bamboo') basket(brush);
    else boat(brush, 0, 104, 156);
  },
});
