/*
 * Describes pictures as data: a key, a size and a paint function that draws only when it is later
 * called with a brush. The variant is part of the key, so the two halos, lamp parts and ink washes
 * stay distinct. Coordinates inside the paint functions are fixed numbers measured against the
 * declared size, so the two must change together.
 */
import type { Brush, Picture } from '../../engine/picture';
import { dice, fade, GOLD, GOLD_DARK, GOLD_LIGHT, INK, LIT, VERMILION, VERMILION_DEEP } from '../brush';

/** Pictures of the game's frame: lamps that turn while the player waits, curtains, dusk. */

const drawn = (key: string, width: number, height: number, paint: (brush: Brush) => void): Picture => ({
  key: `shell/${key}`,
  width,
  height,
  paint,
});

/** Soft light around something. */
export const halo = (tone: 'gold' | 'red' = 'gold'): Picture =>
  drawn(`halo/${tone}`, 160, 160, (brush) => {
    const colour = tone === 'gold' ? '#FFD98A' : '#FF6A4A';
    // The outer radius is half the side, so the light reaches zero exactly at the edges, and the
    // corners beyond it take the last, transparent stop.
    const light = brush.createRadialGradient(80, 80, 4, 80, 80, 80);
    light.addColorStop(0, fade(colour, 0.85));
    light.addColorStop(0.45, fade(colour, 0.3));
    light.addColorStop(1, fade(colour, 0));
    brush.fillStyle = light;
    brush.fillRect(0, 0, 160, 160);
  });

/** The revolving lantern in two parts: the ring with riders cut out of leather, and the flame inside. */
export function lamp(part: 'ring' | 'flame'): Picture {
  return part === 'ring' ? drawn('lamp/ring', 116, 116, paintRing) : drawn('lamp/flame', 48, 60, paintFlame);
}

function paintRing(brush: Brush): void {
  // The origin moves to the centre and is not moved back, so the caller has to save and restore
  // the brush around this function.
  brush.translate(58, 58);
  brush.lineJoin = 'round';
  // Order matters: each narrower stroke lies on the wider one before it. At radius 50, gold 6 wide
  // over ink 9 wide leaves 1.5 of ink showing on either side.
  for (const [radius, width, colour] of [
    [50, 9, INK],
    [50, 6, GOLD_DARK],
    [50, 3.4, GOLD],
    [34, 4, INK],
    [34, 1.8, GOLD],
  ] as const) {
    brush.beginPath();
    brush.arc(0, 0, radius, 0, Math.PI * 2);
    brush.lineWidth = width;
    brush.strokeStyle = colour;
    brush.stroke();
  }
  for (let i = 0; i < 8; i++) {
    brush.save();
    brush.rotate((i / 8) * Math.PI * 2);
    // Radius 42 is midway between the rings at 34 and 50. Turning before moving sends each petal
    // outward along its own direction, 45 degrees from the last.
    brush.translate(0, -42);
    petal(brush, i % 2 ? VERMILION : GOLD_LIGHT);
    brush.restore();
  }
}

/** A cloud-headed petal that leans into the turn, so that the turning is seen. */
function petal(brush: Brush, colour: string): void {
  brush.beginPath();
  brush.moveTo(-9, 5);
  brush.quadraticCurveTo(-8, -7, 2, -7);
  brush.quadraticCurveTo(11, -6, 9, 1);
  brush.quadraticCurveTo(4, -2, 2, 3);
  brush.quadraticCurveTo(-3, 7, -9, 5);
  brush.fillStyle = colour;
  brush.fill();
  brush.lineWidth = 1.6;
  brush.strokeStyle = INK;
  brush.stroke();
}

function paintFlame(brush: Brush): void {
  brush.translate(24, 30);
  const tongue = (scale: number, colour: string, outlined = false) => {
    brush.save();
    // Scaling alone would shrink the tongue towards the origin; this shift keeps the point at y =
    // 14 fixed instead, so smaller tongues sit low in the flame. At scale 0.5 the tip is at -13 +
    // 7 = -6 and the foot at 12.5 + 7 = 19.5, against -26 and 25 at full size.
    brush.translate(0, (1 - scale) * 14);
    brush.scale(scale, scale);
    brush.beginPath();
    brush.moveTo(0, -26);
    brush.bezierCurveTo(6, -14, 17, -6, 15, 9);
    brush.bezierCurveTo(14, 21, 6, 25, 0, 25);
    brush.bezierCurveTo(-8, 25, -16, 19, -15, 7);
    brush.bezierCurveTo(-14, -2, -5, -8, 0, -26);
    brush.fillStyle = colour;
    brush.fill();
    if (outlined) {
      brush.lineWidth = 2.4;
      brush.strokeStyle = INK;
      brush.stroke();
    }
    brush.restore();
  };
  // From largest to smallest, since each tongue covers the middle of the one before. Only the
  // outermost gets an outline.
  tongue(1, VERMILION, true);
  tongue(0.74, '#F08A34');
  tongue(0.5, GOLD_LIGHT);
  tongue(0.28, '#FFFBE6');
}

/** One wing of the theatre's curtain; its inner edge is to the right. */
export const curtain = (): Picture =>
  drawn('curtain', 720, 900, (brush) => {
    const folds = 12;
    const width = 720 / folds;
    for (let i = 0; i < folds; i++) {
      const cloth = brush.createLinearGradient(i * width, 0, (i + 1) * width, 0);
      cloth.addColorStop(0, '#5C0F0C');
      cloth.addColorStop(0.35, VERMILION_DEEP);
      cloth.addColorStop(0.6, '#B82C1E');
      cloth.addColorStop(1, '#4A0C0A');
      brush.fillStyle = cloth;
      // One extra pixel of width prevents a seam between folds; the next fold paints over it.
      brush.fillRect(i * width, 0, width + 1, 900);
    }
    brush.fillStyle = fade(INK, 0.28);
    brush.fillRect(0, 0, 720, 40);
    // Embroidered border along the inner edge and the foot.
    brush.strokeStyle = GOLD;
    brush.lineWidth = 5;
    // The rectangle starts outside the picture, so its left and top sides are cut off and only the
    // right side, at x = 702, and the bottom, at y = 866, are seen.
    brush.strokeRect(-20, -20, 722, 886);
    brush.lineWidth = 1.6;
    brush.strokeRect(-20, -20, 708, 872);
    for (let y = 40; y < 830; y += 58) knot(brush, 660, y);
    for (let x = 28; x < 640; x += 58) knot(brush, x, 828);
    brush.strokeStyle = GOLD_DARK;
    brush.lineWidth = 3;
    for (let x = 6; x < 716; x += 9) {
      brush.beginPath();
      brush.moveTo(x, 868);
      // The step of 9 is odd, so x alternates between even and odd and the threads end at 892 and
      // 889 by turns.
      brush.lineTo(x, 892 - (x % 2) * 3);
      brush.stroke();
    }
  });

/**
 * Four loops around a bead. Each arc leaves its gap facing the centre, and the bead is filled last
 * so that it lies over the strokes.
 */
function knot(brush: Brush, x: number, y: number): void {
  brush.save();
  brush.translate(x, y);
  brush.strokeStyle = GOLD_LIGHT;
  brush.lineWidth = 2;
  for (const turn of [0, Math.PI / 2, Math.PI, -Math.PI / 2]) {
    brush.save();
    brush.rotate(turn);
    brush.beginPath();
    brush.arc(0, -9, 6, Math.PI * 0.8, Math.PI * 2.2);
    brush.stroke();
    brush.restore();
  }
  brush.fillStyle = LIT;
  brush.beginPath();
  brush.arc(0, 0, 2.6, 0, Math.PI * 2);
  brush.fill();
  brush.restore();
}

/** The wooden batten from which the curtains hang. */
export const batten = (): Picture =>
  drawn('batten', 1760, 74, (brush) => {
    const wood = brush.createLinearGradient(0, 0, 0, 60);
    wood.addColorStop(0, '#6E3A22');
    wood.addColorStop(0.5, '#4A2114');
    wood.addColorStop(1, '#2A120A');
    brush.fillStyle = wood;
    brush.fillRect(0, 0, 1760, 56);
    brush.fillStyle = GOLD;
    brush.fillRect(0, 48, 1760, 5);
    for (let x = 10; x < 1760; x += 44) {
      brush.beginPath();
      brush.moveTo(x, 54);
      // The curve reaches only halfway to its control point: its lowest point is (54 + 84) / 2 =
      // 69, which fits within the height of 74.
      brush.quadraticCurveTo(x + 22, 84, x + 44, 54);
      brush.closePath();
      // Rounding turns x into a running number, 10 giving 0 and 54 giving 1, so the colours
      // alternate.
      brush.fillStyle = Math.round(x / 44) % 2 ? VERMILION : '#E9C46A';
      brush.fill();
      brush.strokeStyle = INK;
      brush.lineWidth = 1.5;
      brush.stroke();
    }
  });

/** Ink that has run over the whole screen, in two ways. */
export const inkWash = (kind: 0 | 1): Picture =>
  drawn(`inkwash/${kind}`, 1500, 800, (brush) => {
    // Both loops draw from this one sequence, so an added or removed roll in the first also
    // changes what the small spots receive.
    const roll = dice(`inkwash${kind}`);
    const blot = (x: number, y: number, radius: number, opacity: number) => {
      const ink = brush.createRadialGradient(x, y, radius * 0.15, x, y, radius);
      ink.addColorStop(0, fade('#1A0C0A', opacity));
      ink.addColorStop(0.75, fade('#1A0C0A', opacity * 0.8));
      ink.addColorStop(0.9, fade('#1A0C0A', opacity * 0.25));
      ink.addColorStop(1, fade('#1A0C0A', 0));
      brush.fillStyle = ink;
      brush.beginPath();
      brush.arc(x, y, radius, 0, Math.PI * 2);
      brush.fill();
    };
    // Centres are 75 apart and radii start from 170, so neighbours overlap into one band, darker
    // where they meet. Kind 1 tilts the band, from -112 at the left end to +98 at the right; kind
    // 0 stays level.
    for (let i = 0; i < 16; i++)
      blot(190 + i * 75, 400 + (roll() - 0.5) * 180 + (kind ? (i - 8) * 14 : 0), 170 + roll() * 90, 0.62);
    for (let i = 0; i < 46; i++) blot(60 + roll() * 1380, 400 + (roll() - 0.5) * 700, 6 + roll() * 26, 0.5);
  });
