import type { Brush } from '../../engine/picture';
import { dice, fade, INK, mix } from '../brush';
import { bush, grass } from '../scenery/nature';
import { solid, upright } from '../scenery/things';

/** The isles are gardens in lit lotus flowers. */

/** A petal that stands on its foot; `lean` turns its tip. */
export function petal(brush: Brush, x: number, y: number, size: number, lean: number): void {
  brush.save();
  brush.translate(x, y);
  brush.rotate(lean);
  solid(
    brush,
    upright(brush, -size, 0, '#F2A294', '#FFF0D4'),
    () => {
      brush.moveTo(0, -size);
      brush.bezierCurveTo(size * 0.28, -size * 0.8, size * 0.44, -size * 0.36, size * 0.2, 0);
      brush.lineTo(-size * 0.2, 0);
      brush.bezierCurveTo(-size * 0.44, -size * 0.36, -size * 0.28, -size * 0.8, 0, -size);
    },
    1.6,
  );
  brush.strokeStyle = fade('#B8584E', 0.4);
  brush.lineWidth = 1;
  brush.beginPath();
  for (const side of [-0.14, 0, 0.14]) {
    brush.moveTo(side * size * 0.6, -size * 0.08);
    brush.quadraticCurveTo(side * size * 1.6, -size * 0.45, side * size * 0.4, -size * 0.82);
  }
  brush.stroke();
  brush.restore();
}

export interface Isle {
  readonly x: number;
  readonly y: number;
  readonly half: number;
  /** Half its depth. */
  readonly deep: number;
}

/** Petals hang below the edge of the ground, those at its ends turn up. */
function calyx(brush: Brush, { x, y, half, deep }: Isle): void {
  const count = Math.max(7, Math.round(half / 13) | 1);
  const size = 26 + half * 0.13;
  const order = Array.from({ length: count }, (_, i) => i).sort(
    (a, b) => Math.abs(b - count / 2 + 0.5) - Math.abs(a - count / 2 + 0.5),
  );
  for (const i of order) {
    const turn = Math.PI * (1 - (i + 0.5) / count);
    const [cos, sin] = [Math.cos(turn), Math.sin(turn)];
    const wide = ((Math.PI * half) / count) * (0.5 + 0.36 * sin);
    brush.save();
    brush.translate(x + half * cos * 0.985, y + deep * sin * 0.985);
    // Downward in the middle, outward and up at the ends.
    brush.rotate(-cos * (0.5 + 1.5 * cos * cos));
    solid(
      brush,
      upright(brush, -6, size, '#FFF3DA', mix('#EE9A8C', '#C8604E', 0.2 * Math.abs(cos))),
      () => {
        brush.moveTo(-wide * 0.7, -8);
        brush.bezierCurveTo(-wide * 1.1, size * 0.5, -wide * 0.34, size * 0.86, 0, size);
        brush.bezierCurveTo(wide * 0.34, size * 0.86, wide * 1.1, size * 0.5, wide * 0.7, -8);
      },
      1.7,
    );
    brush.strokeStyle = fade('#B8584E', 0.42);
    brush.lineWidth = 1;
    brush.beginPath();
    for (const side of [-0.44, 0, 0.44]) {
      brush.moveTo(side * wide, 4);
      brush.quadraticCurveTo(side * wide * 1.3, size * 0.5, side * wide * 0.3, size * 0.84);
    }
    brush.stroke();
    brush.restore();
  }
}

/** Light lies on the water below a flower. */
function glowBelow(brush: Brush, { x, y, half, deep }: Isle): void {
  brush.save();
  brush.translate(x, y + deep + 20);
  brush.scale(1, 0.26);
  const reach = half * 1.25;
  const glow = brush.createRadialGradient(0, 0, half * 0.3, 0, 0, reach);
  glow.addColorStop(0, fade('#FFE29A', 0.8));
  glow.addColorStop(1, fade('#FFE29A', 0));
  brush.fillStyle = glow;
  brush.fillRect(-reach, -reach, reach * 2, reach * 2);
  brush.restore();
}

/** A garden in a flower; `way` draws its paths before anything grows there. */
export function lotusIsle(brush: Brush, seed: string, isle: Isle, way?: () => void): void {
  const { x, y, half, deep } = isle;
  glowBelow(brush, isle);
  calyx(brush, isle);
  const lawn = () => brush.ellipse(x, y, half, deep, 0, 0, Math.PI * 2);
  solid(brush, upright(brush, y - deep, y + deep, '#C6D79A', '#86B078'), lawn, 2);
  brush.save();
  brush.beginPath();
  lawn();
  brush.clip();
  way?.();
  grass(brush, seed, x - half, y - deep, half * 2, deep * 2, Math.round(half / 9), '#5E9052');
  const roll = dice(`${seed}flowers`);
  for (let i = 0; i < half / 3; i++) {
    brush.fillStyle = ['#FFF6DC', '#F6B8B0', '#F4CE6A'][i % 3];
    brush.beginPath();
    brush.arc(x + (roll() * 2 - 1) * half, y + (roll() * 2 - 1) * deep, 1.8, 0, Math.PI * 2);
    brush.fill();
  }
  brush.strokeStyle = fade('#F4F2C8', 0.75);
  brush.lineWidth = 7;
  brush.beginPath();
  brush.ellipse(x, y - 1, half - 4, deep - 4, 0, 0, Math.PI * 2);
  brush.stroke();
  brush.restore();
  brush.strokeStyle = INK;
}

export const flowers = (brush: Brush, seed: string, x: number, y: number, size = 40): void =>
  bush(brush, seed, x, y, size, '#FFF0D0');
