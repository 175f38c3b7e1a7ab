/*
 * Paints a small boat, a larger ship and a chest on a raft. Both ships are put together from the
 * same helpers, which draw around an origin near the waterline, with negative y going up, while a
 * `Dress` carries the colours of sails and hull. Later parts cover earlier ones, so sails come
 * first, then the hull, and the wave last, because it also rubs out the foot of what is there. A
 * beaten ship keeps its size but gets its own key, other colours and a tilt.
 */
import type { Brush, Picture } from '../../engine/picture';
import { curl, dice, fade, GOLD, GOLD_LIGHT, INK, mix } from '../brush';
import { building, lantern } from '../scenery/building';
import { solid, upright } from '../scenery/things';

/** What comes to the isles uninvited: raiders with black sails, and chests adrift. Each hull brings its own wave. */

interface Dress {
  readonly sail: readonly [string, string];
  readonly hull: readonly [string, string];
  /**
   * Repeated along the hull by index modulo length, so at least one colour is needed.
   */
  readonly studs: readonly string[];
  readonly line: string;
}
const WHOLE: Dress = {
  sail: ['#3E2A4C', '#1C1226'],
  hull: ['#A8503A', '#5A2018'],
  studs: ['#F0B23E', '#D8402A'],
  line: '#C88A5A',
};
const TORN: Dress = { sail: ['#9AA0B0', '#5A6074'], hull: ['#8A8890', '#4A4854'], studs: ['#B0AEB4'], line: '#C8CCD4' };

function wave(brush: Brush, half: number, tone: string): void {
  // Circles stand half * 2 / count apart and are 8 wider than that, so neighbours overlap. A half
  // of 76 gives 6 circles, 25.3 apart, with radius 16.7.
  const count = Math.round(half / 12);
  for (let i = 0; i < count; i++) {
    const x = -half + ((i + 0.5) * half * 2) / count;
    const r = half / count + 4;
    solid(brush, upright(brush, -r, r, mix(tone, '#FFF4E4', 0.5), tone), () => brush.arc(x, 11, r, 0, Math.PI * 2), 1);
    brush.strokeStyle = fade('#FFF6E4', 0.9);
    brush.lineWidth = 1.6;
    curl(brush, x, 9, r * 0.5, 1.4, 0, i % 2 > 0);
    brush.stroke();
  }
  // The foot dissolves in the sea.
  brush.save();
  // Painting now takes alpha away instead of adding colour, so just the gradient's opacity counts:
  // nothing goes at y 8, all from y 22 down. It strikes whatever is painted so far, and the
  // restore below must bring back normal painting.
  brush.globalCompositeOperation = 'destination-out';
  const mist = brush.createLinearGradient(0, 8, 0, 22);
  mist.addColorStop(0, 'rgba(0,0,0,0)');
  mist.addColorStop(1, 'rgba(0,0,0,1)');
  brush.fillStyle = mist;
  brush.fillRect(-half - 20, 8, half * 2 + 40, 30);
  brush.restore();
}

function hull(brush: Brush, half: number, high: number, { hull: [light, deep], studs }: Dress): void {
  solid(
    brush,
    upright(brush, -high, 4, light, deep),
    () => {
      brush.moveTo(-half, -high * 1.25);
      brush.quadraticCurveTo(-half * 0.5, -high * 0.72, 0, -high * 0.72);
      brush.quadraticCurveTo(half * 0.5, -high * 0.72, half, -high * 1.4);
      brush.quadraticCurveTo(half * 0.86, 4, half * 0.5, 6);
      brush.lineTo(-half * 0.55, 6);
      brush.quadraticCurveTo(-half * 0.86, 2, -half, -high * 1.25);
    },
    2,
  );
  // Studs sit 17 apart and are centred by taking away half of count - 1. A half of 72 gives 6 of
  // them, from x -42.5 to 42.5.
  const count = Math.round(half / 13);
  for (let i = 0; i < count; i++)
    solid(brush, studs[i % studs.length], () => brush.arc((i - (count - 1) / 2) * 17, -high * 0.3, 4.4, 0, Math.PI * 2), 1.1);
}

function sail(brush: Brush, x: number, foot: number, width: number, high: number, dress: Dress, isTorn: boolean): void {
  solid(brush, '#4A2A1E', () => brush.rect(x - 2.4, foot - high - 12, 4.8, high + 18));
  const [light, deep] = dress.sail;
  // Traced twice, once to be filled and once as a clip, so both follow one outline. It opens no
  // path itself; the clip below calls beginPath first.
  const cloth = () => {
    brush.moveTo(x - width * 0.42, foot - high);
    brush.quadraticCurveTo(x, foot - high - 7, x + width * 0.46, foot - high + 4);
    brush.quadraticCurveTo(x + width * 0.62, foot - high * 0.5, x + width * 0.44, foot);
    // The pairs are shares of the width from the mast and of the height above the foot. The
    // heights alternate between about 0.2 and nearly 0, which makes the ragged teeth; a whole sail
    // gets one smooth curve instead.
    if (isTorn)
      for (const [px, up] of [
        [0.26, 0.22],
        [0.16, 0.02],
        [0.02, 0.26],
        [-0.12, 0.04],
        [-0.24, 0.2],
      ] as const)
        brush.lineTo(x + width * px, foot - high * up);
    else brush.quadraticCurveTo(x, foot - 8, x - width * 0.44, foot - 2);
    brush.lineTo(x - width * 0.5, foot - high * 0.04);
    brush.quadraticCurveTo(x - width * 0.34, foot - high * 0.5, x - width * 0.42, foot - high);
  };
  solid(brush, upright(brush, foot - high, foot, light, deep), cloth, 2);
  brush.save();
  brush.beginPath();
  cloth();
  brush.clip();
  brush.strokeStyle = dress.line;
  brush.lineWidth = 1.5;
  // A fresh path keeps the cloth's outline out of this stroke. The seams run past both sides of
  // the sail and are trimmed by the clip.
  brush.beginPath();
  for (let i = 1; i < 6; i++) {
    const y = foot - (high * i) / 6;
    brush.moveTo(x - width * 0.6, y);
    brush.quadraticCurveTo(x, y - 6, x + width * 0.65, y + 3);
  }
  brush.stroke();
  brush.restore();
  const [sx, sy, r] = [x + width * 0.04, foot - high * 0.52, width * 0.18];
  // A torn sail ends here with two wisps at its right, the higher one smaller, and leaves before
  // the red disc.
  if (isTorn) {
    brush.lineCap = 'round';
    for (const [dx, dy, size] of [
      [width * 0.3, -2, 8],
      [width * 0.42, -16, 6],
    ] as const) {
      brush.strokeStyle = fade('#E6E8EC', 0.9);
      brush.lineWidth = 3;
      curl(brush, x + dx, foot - high * 0.3 + dy, size, 1.5, 0, true);
      brush.stroke();
    }
    return;
  }
  solid(brush, '#DE3A26', () => brush.arc(sx, sy, r, 0, Math.PI * 2), 1.6);
  brush.strokeStyle = '#FFE6C4';
  brush.lineWidth = Math.max(2, r / 6);
  curl(brush, sx, sy, r * 0.62, 1.7);
  brush.stroke();
}

/** A raider's boat; one that has been beaten is grey, torn and smokes. */
export const raiderBoat = (isBeaten = false): Picture => ({
  key: `fairyland/boat${Number(isBeaten)}`,
  width: 190,
  height: 180,
  paint(brush) {
    const dress = isBeaten ? TORN : WHOLE;
    // The origin moves to the waterline before the tilt, so sail, hull and wave turn together
    // around that point. Untilted, the wave's full erasure at y 22 falls on the picture's bottom
    // edge, 158 + 22 = 180.
    brush.translate(92, 158);
    if (isBeaten) brush.rotate(0.05);
    sail(brush, -4, -34, 88, 92, dress, isBeaten);
    hull(brush, 72, 32, dress);
    if (!isBeaten) lantern(brush, 70, -62, 8);
    wave(brush, 76, '#A8748E');
  },
});

/** Their great ship, with a house on its stern. */
export const raiderFlagship = (isBeaten = false): Picture => ({
  key: `fairyland/flagship${Number(isBeaten)}`,
  width: 380,
  height: 290,
  paint(brush) {
    const dress = isBeaten ? TORN : WHOLE;
    brush.translate(190, 262);
    if (isBeaten) brush.rotate(0.03);
    sail(brush, -92, -64, 76, 92, dress, isBeaten);
    sail(brush, 100, -58, 80, 92, dress, isBeaten);
    sail(brush, 6, -54, 146, 176, dress, isBeaten);
    building(brush, {
      ...{ x: -104, y: -44, wall: 62, bays: 3, high: 30, terrace: 2, rise: 26 },
      roof: isBeaten ? 'grey' : 'red',
      timber: isBeaten ? '#6A6870' : '#8A3A22',
    });
    if (!isBeaten) solid(brush, '#F6E4C4', () => brush.arc(66, -70, 17, 0, Math.PI * 2), 3);
    hull(brush, 160, 54, dress);
    if (!isBeaten) {
      // A drum on deck, and a golden head at the bow.
      solid(brush, '#C8341E', () => brush.arc(66, -70, 7, 0, Math.PI * 2));
      solid(brush, GOLD, () => {
        brush.moveTo(150, -72);
        brush.quadraticCurveTo(170, -84, 172, -112);
        brush.quadraticCurveTo(162, -98, 150, -96);
        brush.quadraticCurveTo(142, -84, 150, -72);
      });
      for (const x of [-154, 132]) lantern(brush, x, -98, 10);
    }
    wave(brush, 166, '#A8748E');
  },
});

/** A chest on a raft of driftwood. */
export const driftingChest = (): Picture => ({
  key: 'fairyland/chest',
  width: 190,
  height: 160,
  paint(brush) {
    brush.translate(95, 118);
    const halo = brush.createRadialGradient(0, -36, 10, 0, -36, 92);
    halo.addColorStop(0, fade('#FFD46A', 0.75));
    halo.addColorStop(1, fade('#FFB84A', 0));
    brush.fillStyle = halo;
    brush.fillRect(-95, -118, 190, 160);
    const roll = dice('raft');
    for (const [x, y] of [
      [0, 4],
      [-16, 12],
      [18, 13],
    ] as const)
      solid(brush, upright(brush, y - 7, y + 7, '#C08A54', '#7A4A28'), () =>
        brush.roundRect(x - 60 - roll() * 8, y - 7, 118 + roll() * 12, 14, 7),
      );
    solid(brush, upright(brush, -50, 0, '#D8432C', '#8A1E14'), () => brush.rect(-46, -42, 92, 42), 2);
    // The lid is 3 wider than the box on both sides and dips 2 below its top edge, so no gap shows
    // between them.
    solid(
      brush,
      upright(brush, -76, -40, '#F0684A', '#B02A1C'),
      () => {
        brush.moveTo(-49, -40);
        brush.quadraticCurveTo(-49, -76, -24, -76);
        brush.lineTo(24, -76);
        brush.quadraticCurveTo(49, -76, 49, -40);
        brush.closePath();
      },
      2,
    );
    for (const x of [-32, 32])
      solid(brush, upright(brush, -76, 0, GOLD_LIGHT, '#B87A28'), () => brush.rect(x - 6, -75, 12, 75), 1.4);
    solid(brush, GOLD_LIGHT, () => brush.roundRect(-12, -50, 24, 22, 4), 1.6);
    solid(brush, INK, () => brush.arc(0, -40, 4, 0, Math.PI * 2), 1);
    brush.strokeStyle = fade('#FFF6E4', 0.9);
    brush.lineWidth = 2.2;
    for (const x of [-54, -20, 16, 50]) {
      curl(brush, x, 24, 6, 1.4, 0, x > 0);
      brush.stroke();
    }
  },
});
