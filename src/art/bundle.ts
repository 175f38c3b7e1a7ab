import type { Brush, Picture } from '../engine/picture';
import { curl, dice, fade, GOLD, INK } from './brush';
import { picture } from './kit/base';
import { blend, glow, gold, grain, raised } from './kit/surface';

/** How far the knotted corners of an untied bundle reach beyond its cloth. */
export const KNOT = 34;
/** How deep the edges between the knots hang in. */
const SAG = 15;

/** Cloth that four knots hold: its edges hang in between them. */
function clothPath(brush: Brush, width: number, height: number, inset: number): void {
  const [left, top] = [KNOT + inset, KNOT + inset];
  const [right, foot] = [width - left, height - top];
  const sag = SAG * (1 + inset / 60);
  brush.beginPath();
  brush.moveTo(left, top);
  brush.quadraticCurveTo(width / 2, top + sag * 2, right, top);
  brush.quadraticCurveTo(right - sag, height / 2, right, foot);
  brush.quadraticCurveTo(width / 2, foot - sag * 1.6, left, foot);
  brush.quadraticCurveTo(left + sag, height / 2, left, top);
  brush.closePath();
}

/** The two ears of a corner and the knot that holds them; drawn for the upper left one. */
function knot(brush: Brush): void {
  for (const [turn, long] of [
    [-0.5, 46],
    [-Math.PI / 2 + 0.5, 46],
    [-Math.PI * 0.75 - 0.02, 30],
  ]) {
    brush.save();
    brush.rotate(turn);
    const ear = () => {
      brush.beginPath();
      brush.moveTo(0, -5);
      brush.bezierCurveTo(long * 0.4, -19, long * 0.9, -15, long, 0);
      brush.bezierCurveTo(long * 0.9, 13, long * 0.4, 17, 0, 5);
      brush.closePath();
    };
    raised(brush, ear, blend(brush, 0, 0, long, 0, '#8A1A10', '#E0503A', '#C4301E'), 5, 2);
    brush.lineWidth = 1.8;
    brush.strokeStyle = INK;
    ear();
    brush.stroke();
    brush.lineWidth = 1.2;
    brush.strokeStyle = fade('#5E100E', 0.6);
    for (const bend of [-5, 4]) {
      brush.beginPath();
      brush.moveTo(4, bend * 0.3);
      brush.quadraticCurveTo(long * 0.5, bend * 1.6, long * 0.82, bend * 0.6);
      brush.stroke();
    }
    brush.restore();
  }
  const ball = () => {
    brush.beginPath();
    brush.ellipse(0, 0, 13, 11, Math.PI / 4, 0, Math.PI * 2);
  };
  raised(brush, ball, glow(brush, -3, -4, 16, '#F2705A', '#C4301E', '#8A1A10'), 4, 2);
  brush.lineWidth = 1.8;
  brush.strokeStyle = INK;
  ball();
  brush.stroke();
}

const corners = [
  [1, 1],
  [-1, 1],
  [1, -1],
  [-1, -1],
] as const;

/** Shadow and light of a few folds, each a long leaf that begins at (x, y). */
function crease(brush: Brush, x: number, y: number, dx: number, dy: number): void {
  for (const [lean, reach, colour] of [
    [0.3, 1, '#5E100E'],
    [0.02, 0.8, '#FFC48A'],
    [-0.3, 0.94, '#5E100E'],
  ] as const) {
    const [tipX, tipY] = [x + dx * reach * (1 - lean), y + dy * reach * (1 + lean)];
    const [wide, high] = [(tipY - y) * 0.05, (tipX - x) * -0.05];
    brush.beginPath();
    brush.moveTo(x, y);
    brush.quadraticCurveTo((x + tipX) / 2 + wide, (y + tipY) / 2 + high, tipX, tipY);
    brush.quadraticCurveTo((x + tipX) / 2 - wide, (y + tipY) / 2 - high, x, y);
    brush.fillStyle = blend(brush, x, y, tipX, tipY, fade(colour, 0.42), fade(colour, 0.16), fade(colour, 0));
    brush.fill();
  }
}

/** A red cloth, untied and spread out, on which gifts are laid. Its knots lie within the given size. */
export const bundlePicture = (width: number, height: number): Picture =>
  picture('bundle', width, height, (brush) => {
    const cloth = () => clothPath(brush, width, height, 0);
    raised(brush, cloth, '#A8281A', 14, 6, 'rgba(12,2,0,0.7)');
    brush.save();
    cloth();
    brush.clip();
    brush.fillStyle = glow(brush, width * 0.42, height * 0.42, width * 0.62, '#E2503A', '#C83522', '#8E1D12');
    brush.fillRect(0, 0, width, height);
    grain(brush, 'leather', width, height, 0.3);
    // Folds run from each knot and lose themselves.
    for (const [x, y] of corners)
      crease(brush, x < 0 ? width - KNOT : KNOT, y < 0 ? height - KNOT : KNOT, x * width * 0.3, y * height * 0.42);
    const roll = dice('bundle');
    brush.lineWidth = 2.2;
    for (let y = 66; y < height - 40; y += 84)
      for (let x = 60 + roll() * 40; x < width - 50; x += 128) {
        brush.strokeStyle = fade('#FFCF7A', 0.2);
        const high = y + roll() * 28;
        curl(brush, x, high, 13, 1.7, roll() * 6);
        brush.stroke();
        curl(brush, x + 20, high + 6, 9, 1.5, roll() * 6, true);
        brush.stroke();
      }
    brush.restore();
    for (const [inset, colour, thick] of [
      [0, INK, 2.2],
      [7, fade(INK, 0.5), 3.6],
      [7, gold(brush, 0, 0, width, height), 2.2],
      [13, fade(GOLD, 0.5), 1],
    ] as const) {
      brush.lineWidth = thick;
      brush.strokeStyle = colour;
      clothPath(brush, width, height, inset);
      brush.stroke();
    }
    for (const [x, y] of corners) {
      brush.save();
      brush.translate(x > 0 ? KNOT + 2 : width - KNOT - 2, y > 0 ? KNOT + 2 : height - KNOT - 2);
      brush.scale(x, y);
      knot(brush);
      brush.restore();
    }
  });
