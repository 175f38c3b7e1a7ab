import type { Brush, Picture } from '../../engine/picture';
import { fade, GOLD_DARK, INK, mix, scoop } from '../brush';
import { picture } from '../kit/base';
import { blend, glow, gold, goldLine, grain, raised, ring, wood } from '../kit/surface';

/** The two lucky wheels: a round lantern with shadows running in it, and a square of lamps by night. */

/** Radii of the round wheel: its rim, and the cells between two circles. */
export const WHEEL = { rim: 268, outer: 246, inner: 130, heart: 131, items: 190 } as const;

const TURN = Math.PI * 2;

/** A sector between two circles, from the top clockwise. */
function sector(brush: Brush, x: number, y: number, from: number, to: number, inner: number, outer: number): void {
  const quarter = -Math.PI / 2;
  brush.beginPath();
  brush.arc(x, y, outer, quarter + from, quarter + to);
  brush.arc(x, y, inner, quarter + to, quarter + from, true);
  brush.closePath();
}

/** The ring with so many cells. The first begins at the top and goes on to the right. */
export const wheelRing = (cells: number): Picture => {
  const middle = WHEEL.rim + 8;
  return picture(`wheelring/${cells}`, 2 * middle, 2 * middle, (brush) => {
    const piece = TURN / cells;
    const { rim, outer, inner } = WHEEL;
    raised(brush, () => sector(brush, middle, middle, 0, TURN, inner, rim), '#7E150E', 9, 4);
    for (let i = 0; i < cells; i++) {
      const light = i % 2 ? '#F3C27E' : '#FFEBBE';
      sector(brush, middle, middle, i * piece, (i + 1) * piece, inner, outer);
      brush.fillStyle = glow(brush, middle, middle, outer, light, light, mix(light, '#FFF6D8', 0.4), mix(light, '#B8602A', 0.3));
      brush.fill();
    }
    brush.save();
    sector(brush, middle, middle, 0, TURN, inner, outer);
    brush.clip();
    grain(brush, 'paper', 2 * middle, 2 * middle, 0.8);
    brush.restore();
    for (let i = 0; i < cells; i++) {
      const [x, y] = [Math.sin(i * piece), -Math.cos(i * piece)];
      for (const [colour, thick] of [
        [fade(INK, 0.55), 3.4],
        ['#D79A34', 1.8],
      ] as const) {
        brush.strokeStyle = colour;
        brush.lineWidth = thick;
        brush.beginPath();
        brush.moveTo(middle + x * inner, middle + y * inner);
        brush.lineTo(middle + x * outer, middle + y * outer);
        brush.stroke();
      }
    }
    ring(brush, middle, middle, inner + 2, 6);
    ring(brush, middle, middle, outer, 4);
    ring(brush, middle, middle, rim - 3, 6);
    // Little lamps all around the rim, one at each line and one between.
    for (let i = 0; i < cells * 2; i++) {
      const at = (i * piece) / 2;
      const [x, y] = [middle + Math.sin(at) * (rim - 12.5), middle - Math.cos(at) * (rim - 12.5)];
      brush.fillStyle = glow(brush, x, y, 9, '#FFF6C8', fade('#FFC85A', 0.8), fade('#FFB03A', 0));
      brush.beginPath();
      brush.arc(x, y, 9, 0, TURN);
      brush.fill();
      brush.fillStyle = i % 2 ? '#FFD878' : '#FFF3C4';
      brush.beginPath();
      brush.arc(x, y, i % 2 ? 3 : 4.4, 0, TURN);
      brush.fill();
    }
  });
};

/** One cell of a wheel of so many, standing upright: lit, or put out. Its foot is the wheel's middle circle. */
export const wheelCell = (cells: number, kind: 'lit' | 'out'): Picture => {
  const { outer, inner } = WHEEL;
  const half = Math.PI / Math.max(3, cells);
  const width = Math.ceil(2 * outer * Math.sin(half));
  const top = outer + 2;
  const height = Math.ceil(top - inner * Math.cos(half));
  return picture(`wheelcell/${kind}/${cells}`, width, height, (brush) => {
    const [x, y] = [width / 2, top];
    sector(brush, x, y, -half, half, inner, outer);
    if (kind === 'out') {
      brush.fillStyle = fade('#5A4030', 0.62);
      return void brush.fill();
    }
    brush.fillStyle = glow(brush, x, y - (inner + outer) / 2, (outer - inner) * 0.9, '#FFFBE0', '#FFDF7A', '#FF9A3A');
    brush.fill();
    brush.lineWidth = 5;
    brush.strokeStyle = '#FFF6CE';
    brush.stroke();
  });
};

/** The lit paper in the middle, on which the shadows run. */
export const wheelHeart = (): Picture => {
  const middle = WHEEL.heart + 6;
  return picture('wheelheart', 2 * middle, 2 * middle, (brush) => {
    brush.beginPath();
    brush.arc(middle, middle, WHEEL.heart, 0, TURN);
    brush.fillStyle = glow(brush, middle, middle * 0.9, WHEEL.heart * 1.1, '#FFF4C0', '#FFD888', '#F0A04A', '#C85A24');
    brush.fill();
    brush.save();
    brush.clip();
    grain(brush, 'paper', 2 * middle, 2 * middle, 0.6);
    // The ribs of the lantern.
    brush.strokeStyle = fade('#A8482A', 0.22);
    brush.lineWidth = 2;
    for (const share of [0.3, 0.62, 0.88]) {
      brush.beginPath();
      brush.ellipse(middle, middle, WHEEL.heart * share, WHEEL.heart, 0, 0, TURN);
      brush.stroke();
    }
    // Ground for those who run.
    brush.fillStyle = fade('#8A3A1A', 0.5);
    brush.beginPath();
    brush.ellipse(middle, middle + 128, 170, 60, 0, 0, TURN);
    brush.fill();
    brush.restore();
  });
};

/** The pointer, upright, turning about the middle of its picture. */
export const wheelPointer = (): Picture =>
  picture('wheelpointer', 60, 250, (brush) => {
    const [x, y] = [30, 125];
    const shape = () => {
      brush.beginPath();
      brush.moveTo(x, 4);
      brush.quadraticCurveTo(x + 20, 58, x + 13, y);
      brush.lineTo(x - 13, y);
      brush.quadraticCurveTo(x - 20, 58, x, 4);
      brush.closePath();
    };
    raised(brush, shape, '#B62A1C', 6, 3);
    shape();
    brush.fillStyle = blend(brush, x - 18, 0, x + 18, 0, '#F0705A', '#C8301E', '#7E150E');
    brush.fill();
    brush.lineWidth = 2.6;
    brush.strokeStyle = INK;
    brush.stroke();
    brush.lineWidth = 1.6;
    brush.strokeStyle = '#FFE08A';
    brush.beginPath();
    brush.moveTo(x, 22);
    brush.lineTo(x, y - 30);
    brush.stroke();
  });

/** The brass knob on which the pointer turns. */
export const wheelKnob = (): Picture =>
  picture('wheelknob', 76, 80, (brush) => {
    const disc = (radius: number) => () => {
      brush.beginPath();
      brush.arc(38, 38, radius, 0, TURN);
    };
    raised(brush, disc(34), GOLD_DARK, 6, 3);
    disc(34)();
    brush.fillStyle = gold(brush, 4, 4, 68, 68);
    brush.fill();
    ring(brush, 38, 38, 31, 4);
    disc(25)();
    brush.fillStyle = glow(brush, 34, 32, 28, '#FFF4C8', '#F0BE58', '#B87A28');
    brush.fill();
  });

// ---- the square of lamps

/** The board on which the lamps stand: night-blue wood with a gold rim. */
export const lampBoard = (width: number, height: number): Picture =>
  picture('lampboard', width, height, (brush) => {
    const shape = () => scoop(brush, 6, 4, width - 12, height - 14, 16);
    raised(brush, shape, '#1A2350', 12, 5);
    wood(brush, shape, 6, 4, width - 12, height - 14, '#26356E');
    brush.save();
    shape();
    brush.clip();
    brush.fillStyle = glow(
      brush,
      width / 2,
      height * 0.42,
      width * 0.46,
      fade('#8EA2F0', 0.34),
      fade('#5A6CC8', 0.12),
      fade('#0A0E30', 0.3),
    );
    brush.fillRect(0, 0, width, height);
    brush.restore();
    goldLine(brush, 14, 12, width - 28, height - 30, 12, 3);
    goldLine(brush, 21, 19, width - 42, height - 44, 9, 1.2);
  });

/** The place of a prize: plain, or for a treasure. */
export const lampPlace = (treasure: boolean, side = 82): Picture =>
  picture(`lampplace/${treasure}`, side, side, (brush) => {
    const shape = () => scoop(brush, 2, 2, side - 4, side - 4, 8);
    shape();
    brush.fillStyle = treasure
      ? glow(brush, side / 2, side / 2, side * 0.7, '#FFE9A0', '#E0562E', '#8A1E14')
      : fade('#0E1538', 0.66);
    brush.fill();
    brush.lineWidth = treasure ? 3 : 1.5;
    brush.strokeStyle = treasure ? gold(brush, 0, 0, side, side) : fade('#9FB0EE', 0.55);
    brush.stroke();
  });

/** The lamp that runs from place to place; `left` stays clear at its left side. */
export const runningLamp = (width = 100, height = width, left = 0): Picture =>
  picture('runninglamp', width, height, (brush) => {
    for (const [inset, thick, colour] of [
      [6, 12, fade('#FFB84A', 0.4)],
      [6, 7, fade('#FFE08A', 0.85)],
      [6, 3, '#FFFBE6'],
    ] as const) {
      brush.lineWidth = thick;
      brush.strokeStyle = colour;
      scoop(brush, left + inset, inset, width - left - 2 * inset, height - 2 * inset, 9);
      brush.stroke();
    }
  });

/** The crown over the square: the great prize stands on it. */
export const lampCrown = (width = 184, height = 118): Picture =>
  picture('lampcrown', width, height, (brush) => {
    const shape = () => scoop(brush, 6, 4, width - 12, height - 14, 14);
    raised(brush, shape, '#8A4A14', 10, 4, 'rgba(255,190,80,0.65)');
    shape();
    brush.fillStyle = glow(brush, width / 2, height * 0.4, width * 0.66, '#FFF6CC', '#FFDC86', '#F0A440', '#C86A22');
    brush.fill();
    brush.save();
    shape();
    brush.clip();
    grain(brush, 'paper', width, height, 0.7);
    brush.restore();
    goldLine(brush, 9, 7, width - 18, height - 20, 12, 4);
    goldLine(brush, 15, 13, width - 30, height - 32, 9, 1.2);
  });

/** A small corner mark for treasures. */
export const treasureMark = (): Picture =>
  picture('treasuremark', 30, 30, (brush) => {
    brush.beginPath();
    brush.moveTo(0, 0);
    brush.lineTo(30, 0);
    brush.lineTo(0, 30);
    brush.closePath();
    brush.fillStyle = blend(brush, 0, 0, 30, 30, '#F0664A', '#A8231A');
    brush.fill();
    brush.fillStyle = '#FFE9A6';
    brush.beginPath();
    for (let i = 0; i < 10; i++) {
      const [angle, radius] = [(i * Math.PI) / 5, i % 2 ? 2.8 : 6.4];
      brush.lineTo(9.5 + Math.sin(angle) * radius, 9.5 - Math.cos(angle) * radius);
    }
    brush.closePath();
    brush.fill();
  });
