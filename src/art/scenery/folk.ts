/*
 * Paints passers-by, stalls and strings of flags straight onto the caller's brush. Passers-by and
 * stalls are drawn in a space of their own, where 100 units stand for the given size, the foot is
 * at 0, 0 and up is negative; flags stay in the caller's coordinates. Outlined shapes share one
 * helper that strokes with whatever colour and width the brush holds, so those are set before it
 * is called.
 */
import type { Brush } from '../../engine/picture';
import { dice, fade, INK, mix } from '../brush';
import type { Light } from './stage';

/** People who have nothing to do with the player: small, flat, and each on a way of his own. */

const ROBES = ['#B8503A', '#4E7F8A', '#7E9A5A', '#C8923E', '#8A5A7A', '#D8C49A', '#5A6A94', '#C87A6A'] as const;
const SKINS = ['#F6DDB4', '#EBC090'] as const;

/**
 * The outline goes over the fill, so half its width lies inside the shape. `trace` should only add
 * to the path, since the fill colour is already set.
 */
function cut(brush: Brush, fill: string, trace: () => void): void {
  brush.fillStyle = fill;
  brush.beginPath();
  trace();
  brush.fill();
  brush.stroke();
}

/** Somebody on his way; `size` is his height. `lamp` puts a lantern into his hand and gives back its light. */
export function passerby(brush: Brush, seed: string, x: number, y: number, size: number, lamp = false): Light | undefined {
  // Robe, skin, hat, side and sash take one roll each, in this order; a roll put in between shifts
  // the later ones.
  const roll = dice(seed);
  const robe = ROBES[Math.floor(roll() * ROBES.length)];
  const [skin, hat, side] = [SKINS[roll() < 0.7 ? 0 : 1], roll(), roll() < 0.5 ? -1 : 1];
  const sash = ROBES[Math.floor(roll() * ROBES.length)];
  const scale = size / 100;
  brush.save();
  brush.translate(x, y);
  // A side of -1 mirrors the figure about its foot: size 50 then gives scale(-0.5, 0.5).
  brush.scale(scale * side, scale);
  brush.fillStyle = 'rgba(50,30,8,0.22)';
  brush.beginPath();
  brush.ellipse(0, 0, 26, 5, 0, 0, Math.PI * 2);
  brush.fill();
  brush.strokeStyle = INK;
  brush.lineJoin = 'round';
  // The width is scaled along with the figure, so 1 / scale aims at a line one unit wide: size 25
  // gives 4, drawn as 1. Size 100 is raised to 2.6, and size 10 is held at 5, drawn as 0.5.
  brush.lineWidth = Math.min(5, Math.max(2.6, 1 / scale));
  // The hem swings back with the step.
  cut(brush, robe, () => {
    brush.moveTo(-10, -70);
    brush.quadraticCurveTo(-17, -36, -25, -2);
    brush.quadraticCurveTo(-4, 3, 19, -3);
    brush.quadraticCurveTo(15, -40, 11, -70);
    brush.closePath();
  });
  brush.fillStyle = mix(robe, '#FFF0C8', 0.42);
  brush.fillRect(3, -66, 5, 60);
  brush.fillStyle = sash;
  brush.fillRect(-14, -47, 28, 7);
  cut(brush, mix(robe, '#2A0A08', 0.2), () => {
    brush.moveTo(-6, -68);
    brush.quadraticCurveTo(14, -62, 24, -42);
    brush.lineTo(15, -34);
    brush.quadraticCurveTo(2, -42, -6, -50);
    brush.closePath();
  });
  cut(brush, skin, () => brush.arc(2, -80, 11, 0, Math.PI * 2));
  if (hat < 0.34)
    cut(brush, '#DDB66A', () => {
      brush.moveTo(-22, -83);
      brush.quadraticCurveTo(-4, -92, 2, -103);
      brush.quadraticCurveTo(8, -92, 26, -83);
      brush.closePath();
    });
  else {
    cut(brush, '#33221E', () => {
      brush.arc(1, -82, 12, Math.PI * 0.86, Math.PI * 1.92);
      brush.closePath();
    });
    cut(brush, hat < 0.7 ? '#33221E' : sash, () => brush.arc(-3, -97, 5.5, 0, Math.PI * 2));
  }
  if (lamp) {
    brush.beginPath();
    brush.moveTo(22, -40);
    brush.lineTo(34, -46);
    brush.lineTo(34, -36);
    brush.stroke();
    cut(brush, '#FFB45A', () => brush.ellipse(34, -27, 9, 10, 0, 0, Math.PI * 2));
  }
  brush.restore();
  // The shift and scale are gone after restore, so the lantern's centre at 34, -27 is worked out
  // again for the caller: x 100, y 400, size 50 and side -1 give 83, 386.5.
  return lamp ? { x: x + 34 * scale * side, y: y - 27 * scale, w: 8 * scale, h: 9 * scale, round: true } : undefined;
}

/** A stall under a striped awning; `size` is its width. */
export function stall(brush: Brush, seed: string, x: number, y: number, size: number, tone = '#D8502E'): void {
  const roll = dice(seed);
  brush.save();
  brush.translate(x, y);
  brush.scale(size / 100, size / 100);
  brush.fillStyle = 'rgba(50,30,8,0.22)';
  brush.beginPath();
  brush.ellipse(0, 0, 58, 7, 0, 0, Math.PI * 2);
  brush.fill();
  brush.strokeStyle = INK;
  brush.lineJoin = 'round';
  brush.lineWidth = Math.max(1.4, 110 / size);
  for (const side of [-1, 1]) cut(brush, '#8A5A32', () => brush.rect(side * 42 - 2.5, -62, 5, 62));
  cut(brush, '#A8683C', () => brush.rect(-46, -26, 92, 25));
  brush.fillStyle = fade('#FFE8B4', 0.3);
  brush.fillRect(-44, -24, 88, 4);
  for (let i = 0; i < 6; i++)
    cut(brush, ROBES[Math.floor(roll() * ROBES.length)], () => brush.arc(-36 + i * 14.4, -29, 6, Math.PI, 0));
  const stripes = 7;
  for (let i = 0; i < stripes; i++) {
    // Shares of the width from -0.5 to 0.5, used for the narrow top and the wide hem alike: the
    // first stripe runs from -42 to -30 above and from -56 to -40 below.
    const [a, b] = [-0.5 + i / stripes, -0.5 + (i + 1) / stripes];
    cut(brush, i % 2 ? '#F8EBCB' : tone, () => {
      brush.moveTo(a * 84, -84);
      brush.lineTo(b * 84, -84);
      brush.lineTo(b * 112, -58);
      brush.quadraticCurveTo(((a + b) / 2) * 112, -48, a * 112, -58);
      brush.closePath();
    });
  }
  brush.restore();
}

/** Little flags on a cord across the sky. */
export function pennants(brush: Brush, left: number, right: number, y: number, sag: number, size: number): void {
  // A span of 300 with size 20 gets 300 / 30 = 10 flags; a span under 0.75 sizes gets none, only
  // the cord.
  const count = Math.round((right - left) / (size * 1.5));
  // The same parabola as the cord drawn below, whose control point hangs 2 * sag deep and whose
  // middle therefore hangs one sag deep. Change both together, or the flags leave the cord.
  const at = (share: number) => ({ x: left + (right - left) * share, y: y + sag * 4 * share * (1 - share) });
  brush.strokeStyle = fade(INK, 0.8);
  brush.lineWidth = 1.5;
  brush.beginPath();
  brush.moveTo(left, y);
  brush.quadraticCurveTo((left + right) / 2, y + sag * 2, right, y);
  brush.stroke();
  brush.lineWidth = 1.2;
  const cloths = ['#D8502E', '#E8B03E', '#3E8A80', '#F4E4BC', '#3E6FA0', '#B0567A'];
  for (let i = 0; i < count; i++) {
    const [a, b] = [at((i + 0.14) / count), at((i + 0.86) / count)];
    cut(brush, cloths[i % cloths.length], () => {
      brush.moveTo(a.x, a.y);
      brush.lineTo(b.x, b.y);
      brush.lineTo((a.x + b.x) / 2 + 3, (a.y + b.y) / 2 + size * 1.35);
      brush.closePath();
    });
  }
}
