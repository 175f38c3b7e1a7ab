/*
 * Paints the parts of a reveal by lamplight as separate pictures: the round lit sheet and its
 * glow, the ground below, a fan of rays, a crack of light, poured ink, a general's shadow and two
 * small scraps. One helper gives them their key prefix and size and leaves the painting to a later
 * call. The shadow is put together on layers of its own, because its compositing would otherwise
 * erase what the target brush already holds.
 */
import type { Brush, Picture } from '../../engine/picture';
import { curl, dice, fade, INK, mix } from '../brush';
import { type Form, generalPicture } from '../puppet';
import { cloud } from '../scenery/nature';
import { apart } from '../scenery/stage';

/** How a great general is revealed: with a lamp in the dark, and a sheet in front of it. */

export type Rank = 'gold' | 'red';
const lights: Readonly<Record<Rank, readonly [string, string, string]>> = {
  gold: ['#FFFBE2', '#FFE08A', '#F0A02E'],
  red: ['#FFFBE0', '#FFC060', '#E2401E'],
};

/**
 * Radius of the lit sheet. With the rim on both sides its picture is (262 + 14) * 2 = 552 units
 * square.
 */
export const LAMP = 262;
/**
 * Room for the ring, whose widest line reaches 263 + 4.5 = 267.5 from the middle, where 276 are
 * available.
 */
const RIM = 14;

const drawn = (key: string, width: number, height: number, paint: (brush: Brush) => void): Picture => ({
  key: `draws/${key}`,
  width,
  height,
  paint,
});

/** The lit sheet, as round as the moon. */
export const lampSheet = (rank: Rank): Picture => {
  const side = (LAMP + RIM) * 2;
  return drawn(`lamp/${rank}`, side, side, (brush) => {
    const [core, light, deep] = lights[rank];
    const middle = side / 2;
    // The bright core sits 20 units above the middle, while the outer circle stays centred so that
    // the last colour falls exactly on the rim.
    const fill = brush.createRadialGradient(middle, middle - 20, 20, middle, middle, LAMP);
    fill.addColorStop(0, core);
    fill.addColorStop(0.5, light);
    fill.addColorStop(0.86, mix(light, deep, 0.7));
    fill.addColorStop(1, deep);
    brush.beginPath();
    brush.arc(middle, middle, LAMP, 0, Math.PI * 2);
    brush.fillStyle = fill;
    brush.fill();
    brush.strokeStyle = fade('#FFF6D0', 0.3);
    brush.lineWidth = 3;
    for (let i = 0; i < 12; i++) {
      const turn = (i / 12) * Math.PI * 2;
      curl(brush, middle + Math.cos(turn) * LAMP * 0.8, middle + Math.sin(turn) * LAMP * 0.8, 20, 1.5, turn, i % 2 === 0);
      brush.stroke();
    }
    // Each ring covers the middle of the wider one before it, so 1.25 units of ink stay visible on
    // both sides of the gold.
    for (const [width, colour] of [
      [9, fade(deep, 0.35)],
      [5.5, INK],
      [3, '#FFE9A6'],
    ] as const) {
      brush.beginPath();
      brush.arc(middle, middle, LAMP + 1, 0, Math.PI * 2);
      brush.lineWidth = width;
      brush.strokeStyle = colour;
      brush.stroke();
    }
  });
};

/** The lamp's shine on the night around it. */
export const lampGlow = (rank: Rank): Picture =>
  drawn(`lampglow/${rank}`, 400, 400, (brush) => {
    const [, light, deep] = lights[rank];
    // Even up to 60 and gone at 200, half the side of the picture, so the square leaves no visible
    // border.
    const fill = brush.createRadialGradient(200, 200, 60, 200, 200, 200);
    fill.addColorStop(0, fade(light, 0.85));
    fill.addColorStop(0.4, fade(deep, 0.34));
    fill.addColorStop(1, fade(deep, 0));
    brush.fillStyle = fill;
    brush.fillRect(0, 0, 400, 400);
  });

/** Clouds and a line of boards below his feet. */
export const lampFoot = (): Picture =>
  drawn('lampfoot', 620, 110, (brush) => {
    const boards = brush.createLinearGradient(0, 0, 620, 0);
    for (const [at, opacity] of [
      [0, 0],
      [0.2, 0.9],
      [0.8, 0.9],
      [1, 0],
    ])
      boards.addColorStop(at, fade('#F3E0B4', opacity));
    cloud(brush, 'revealleft', 130, 88, 170, { fill: '#FFF3D4', line: '#C89A5A' });
    cloud(brush, 'revealright', 490, 88, 170, { fill: '#FFF3D4', line: '#C89A5A' });
    // Painted after the clouds, so the strip lies over them. Its colour fades towards 0 and 620,
    // which hides the ends of the ellipse at 10 and 610.
    brush.fillStyle = boards;
    brush.beginPath();
    brush.ellipse(310, 92, 300, 6, 0, 0, Math.PI * 2);
    brush.fill();
  });

/** One fan of broad rays, to turn slowly. */
export const rayFan = (colour: string): Picture =>
  drawn(`fan/${colour}`, 900, 900, (brush) => {
    const fill = brush.createRadialGradient(450, 450, 100, 450, 450, 450);
    fill.addColorStop(0, fade(colour, 0.9));
    fill.addColorStop(0.55, fade(colour, 0.42));
    fill.addColorStop(1, fade(colour, 0));
    brush.fillStyle = fill;
    const roll = dice('fan');
    const count = 18;
    brush.beginPath();
    for (let i = 0; i < count; i++) {
      const turn = (i / count) * Math.PI * 2;
      // The rays stand 20 degrees apart. For rolls from 0 to 1 each is 8.4 to 11.6 degrees wide,
      // so a gap remains between neighbours.
      const half = (Math.PI / count) * (0.42 + roll() * 0.16);
      brush.moveTo(450, 450);
      brush.lineTo(450 + Math.cos(turn - half) * 450, 450 + Math.sin(turn - half) * 450);
      brush.lineTo(450 + Math.cos(turn + half) * 450, 450 + Math.sin(turn + half) * 450);
      brush.closePath();
    }
    brush.fill();
  });

/**
 * How far the crack strays sideways, from top to foot. The eleven values belong with the 10 in the
 * sine and the step of 43 below, which puts the last point at 14 + 430 = 444 of 460.
 */
const CRACK = [0, 9, -13, 15, -17, 14, -19, 13, -11, 8, 0];

/** A seam of light in the dark. */
export const seam = (): Picture =>
  drawn('seam', 130, 460, (brush) => {
    // The sine is 0 at both ends, where the two sides meet in a tip, and 1 at the sixth point:
    // there a half of 30 gives x 49 and 109.
    const side = (half: number, to: 1 | -1) =>
      CRACK.map((aside, i) => [65 + aside + to * half * Math.sin((Math.PI * i) / 10), 14 + i * 43] as const);
    for (const [half, colour] of [
      [30, fade('#FFC860', 0.16)],
      [18, fade('#FFD888', 0.34)],
      [10, '#FFE9A6'],
      [5.5, '#FFFFFF'],
    ] as const) {
      brush.fillStyle = colour;
      brush.beginPath();
      // Down one side and back up the other; without the reverse the outline would cross itself.
      for (const [x, y] of [...side(half, -1), ...side(half, 1).reverse()]) brush.lineTo(x, y);
      brush.closePath();
      brush.fill();
    }
  });

/** Thick ink that has been poured over the sheet and hangs down from its edge. */
export const pouredInk = (): Picture =>
  drawn('ink', 560, 640, (brush) => {
    const roll = dice('pouredink');
    brush.fillStyle = '#120806';
    brush.beginPath();
    brush.moveTo(0, 0);
    brush.lineTo(560, 0);
    let x = 560;
    let wasLong = false;
    while (x > 0) {
      const wide = 26 + roll() * 34;
      // Long and short drips take turns, beginning with a long one: 380 to 610 and 250 to 320 for
      // rolls from 0 to 1, within the height of 640. The curve itself turns 10 units above this
      // value, since its control points only pull it down.
      const long = wasLong ? 250 + roll() * 70 : 380 + roll() * 230;
      // The edge runs from right to left, and the last drip is cut to end exactly at 0, which also
      // ends the loop: from x 20 a width of 30 gives 0 and not -10.
      const left = Math.max(0, x - wide);
      brush.lineTo(x, long - 40);
      brush.bezierCurveTo(x, long, left, long, left, long - 40);
      brush.lineTo(left, 230 + roll() * 60);
      x = left;
      wasLong = !wasLong;
    }
    brush.closePath();
    brush.fill();
    brush.strokeStyle = fade('#8A5A3A', 0.5);
    brush.lineWidth = 3;
    brush.lineCap = 'round';
    for (let i = 0; i < 14; i++) {
      const [from, at] = [40 + roll() * 180, 20 + roll() * 520];
      brush.beginPath();
      brush.moveTo(at, from);
      brush.lineTo(at, from + 30 + roll() * 60);
      brush.stroke();
    }
  });

/** A general's shadow, as large as his picture: "thick" while it is ink, "pricked" once holes let light through the leather. */
export function shadowOf(general: number, form: Form, state: 'thick' | 'pricked'): Picture {
  const still = generalPicture(general, 'full', 0, form);
  const { width, height } = still;
  return drawn(`shadow/${general}/${form}/${state}`, width, height, (brush) => {
    // The general gets his own layer because he can be needed twice: as the stencil for the shadow
    // and, once pricked, for the colours that show through it.
    const man = apart(brush, width, height);
    man.brush.save();
    still.paint?.(man.brush);
    man.brush.restore();
    const shape = apart(brush, width, height);
    // Thick ink makes the shadow a little larger than the general.
    const reach = state === 'thick' ? 9 : 0;
    // Sixteen copies, each moved 9 units in another direction, merge into a silhouette that is
    // larger all round. Without a reach one copy in its own place is enough.
    for (let i = 0; i < (reach ? 16 : 1); i++) {
      const turn = (i / 16) * Math.PI * 2;
      shape.brush.drawImage(man.canvas, Math.cos(turn) * reach, Math.sin(turn) * reach, width, height);
    }
    // Replaces the colours of the copies with ink and leaves the empty ground empty.
    shape.brush.globalCompositeOperation = 'source-in';
    shape.brush.fillStyle = '#120806';
    shape.brush.fillRect(0, 0, width, height);
    if (state === 'pricked') {
      // From here on paint sticks only to the silhouette. That holds for the general's own colours
      // at 0.3 and for the holes, which are spots of light colour and not cut out. The alpha
      // returns to 1 before them, or they would be just as faint.
      shape.brush.globalCompositeOperation = 'source-atop';
      shape.brush.globalAlpha = 0.3;
      shape.brush.drawImage(man.canvas, 0, 0, width, height);
      shape.brush.globalAlpha = 1;
      prick(shape.brush, width, height);
    }
    brush.drawImage(shape.canvas, 0, 0, width, height);
  });
}

/** Small leaf-shaped holes through which the lamp is seen. */
function prick(brush: Brush, width: number, height: number): void {
  const roll = dice('pricked');
  brush.fillStyle = '#FFEFB4';
  // Rows 13 apart fall on even and odd y in turn, so x starts at 0 for y 6 and at 7 for y 19,
  // which staggers the holes.
  for (let y = 6; y < height; y += 13)
    for (let x = (y % 2) * 7; x < width; x += 15) {
      // Leaves out about 42 places in 100 if the rolls are evenly spread; the others are shifted
      // and turned by further rolls, which hides the grid.
      if (roll() < 0.42) continue;
      brush.beginPath();
      brush.ellipse(x + roll() * 6, y + roll() * 5, 1.3 + roll() * 1.6, 3 + roll() * 2.4, roll() * Math.PI, 0, Math.PI * 2);
      brush.fill();
    }
}

/** A scrap that flies about when paper is torn. */
export const paperScrap = (): Picture =>
  drawn('scrap', 26, 30, (brush) => {
    brush.beginPath();
    for (const [x, y] of [
      [5, 4],
      [17, 2],
      [24, 13],
      [19, 27],
      [8, 24],
      [2, 14],
    ])
      brush.lineTo(x, y);
    brush.closePath();
    brush.fillStyle = '#FFF3CC';
    brush.fill();
    brush.strokeStyle = fade('#8A5A18', 0.8);
    brush.lineWidth = 1.6;
    brush.stroke();
    brush.beginPath();
    brush.moveTo(8, 12);
    brush.lineTo(18, 10);
    brush.moveTo(9, 17);
    brush.lineTo(17, 16);
    brush.strokeStyle = fade('#8A1E14', 0.6);
    brush.stroke();
  });

export const goldLeaf = (): Picture =>
  drawn('leaf', 40, 20, (brush) => {
    const fill = brush.createLinearGradient(0, 0, 40, 20);
    fill.addColorStop(0, '#FFF0B0');
    fill.addColorStop(0.5, '#E0AA3E');
    fill.addColorStop(1, '#8A5A18');
    brush.beginPath();
    // Two curves, out to the tip and back. Their control points at y -4 and 22 lie outside the
    // height of 20, but the curves only reach about 2 and 16.
    brush.moveTo(2, 12);
    brush.quadraticCurveTo(16, -4, 38, 6);
    brush.quadraticCurveTo(26, 22, 2, 12);
    brush.fillStyle = fill;
    brush.fill();
    brush.strokeStyle = fade('#6E4410', 0.8);
    brush.lineWidth = 1.4;
    brush.stroke();
    brush.beginPath();
    brush.moveTo(4, 12);
    brush.quadraticCurveTo(20, 8, 34, 7);
    brush.stroke();
  });
