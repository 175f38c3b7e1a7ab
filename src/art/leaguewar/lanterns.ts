import type { Brush, Picture } from '../../engine/picture';
import { dice, fade, GOLD, GOLD_LIGHT, INK, mix } from '../brush';
import { picture } from '../kit/base';
import { building, type Roof } from '../scenery/building';
import { type Light, sheet } from '../scenery/stage';
import { shadow, solid, upright } from '../scenery/things';
import { WAR_HOUR } from './land';

/** The houses of the war: over each hangs a great lantern, until somebody has stolen it. */

export type Side = 'enemy' | 'own';
const roofs: Record<Side, Roof> = { enemy: 'red', own: 'blue' };
const silks: Record<Side, readonly [light: string, deep: string]> = {
  enemy: ['#FF9A5A', '#C8321E'],
  own: ['#9ADCE8', '#2A6C9C'],
};

const BOX = [-110, -150, 220, 170] as const;

/** A post with an arm, from which the lantern hangs. */
function gallows(brush: Brush, broken = false): void {
  const high = broken ? 62 : 138;
  solid(brush, '#6A2A1C', () => brush.rect(70, -high, 7, high));
  if (broken) return;
  solid(brush, '#6A2A1C', () => brush.rect(36, -138, 44, 6));
  solid(brush, GOLD, () => brush.arc(73.5, -141, 4.5, 0, Math.PI * 2));
}

function standing(brush: Brush, side: Side): Light[] {
  shadow(brush, 0, 2, 92);
  gallows(brush);
  return building(brush, {
    x: -14,
    y: 0,
    wall: 112,
    roof: roofs[side],
    floors: 2,
    taper: 0.74,
    lanterns: true,
    rise: 36,
    high: 32,
  });
}

/** What is left when the last star has gone: two walls, half a roof on the ground, and a draught. */
function ruined(brush: Brush, side: Side): Light[] {
  const roll = dice(`ruin${side}`);
  const stone = upright(brush, -60, 0, '#B8A48A', '#6A5644');
  shadow(brush, -6, 2, 96);
  gallows(brush, true);
  solid(brush, '#A89C88', () => brush.rect(-84, -12, 140, 12));
  solid(brush, stone, () => {
    brush.moveTo(-72, -12);
    brush.lineTo(-72, -58);
    brush.lineTo(-62, -50);
    brush.lineTo(-54, -62);
    brush.lineTo(-44, -34);
    brush.lineTo(-30, -28);
    brush.lineTo(-22, -12);
    brush.closePath();
  });
  solid(brush, stone, () => {
    brush.moveTo(10, -12);
    brush.lineTo(18, -30);
    brush.lineTo(30, -36);
    brush.lineTo(34, -52);
    brush.lineTo(46, -46);
    brush.lineTo(46, -12);
    brush.closePath();
  });
  for (const [x, angle, long] of [
    [-14, -0.5, 70],
    [12, 0.62, 58],
    [-46, 0.2, 44],
  ] as const) {
    brush.save();
    brush.translate(x, -16);
    brush.rotate(angle);
    solid(brush, '#7A3A26', () => brush.rect(-long / 2, -3.5, long, 7));
    brush.restore();
  }
  // Half of the roof has come down in one piece.
  const glaze = side === 'enemy' ? '#A8442C' : '#3E6C90';
  brush.save();
  brush.translate(-24, -8);
  brush.rotate(-0.16);
  solid(brush, upright(brush, -34, 4, mix(glaze, '#FFE0B0', 0.25), mix(glaze, '#2A120A', 0.4)), () => {
    brush.moveTo(-52, 4);
    brush.quadraticCurveTo(-24, -6, -12, -32);
    brush.lineTo(26, -30);
    brush.quadraticCurveTo(38, -10, 60, 2);
    brush.closePath();
  });
  brush.strokeStyle = fade('#2A120A', 0.45);
  brush.lineWidth = 1.2;
  brush.beginPath();
  for (let i = -4; i <= 5; i++) {
    brush.moveTo(i * 7, -30);
    brush.lineTo(i * 10.5, 2);
  }
  brush.stroke();
  brush.restore();
  for (let i = 0; i < 9; i++)
    solid(brush, mix(glaze, '#8A7A64', roll() * 0.8), () =>
      brush.ellipse(-90 + roll() * 170, -2 + roll() * 8, 4 + roll() * 5, 2.4 + roll() * 2, roll() * 3, 0, Math.PI * 2),
    );
  return [];
}

const houses = new Map<string, Picture>();
/** The house under a lantern; its foot stands 20 units above the picture's lower edge. */
export function warHouse(side: Side, ruins: boolean): Picture {
  const key = `${side}${ruins}`;
  const known = houses.get(key);
  if (known) return known;
  const { picture: painted } = sheet('war', `house${key}`, BOX, (brush) => (ruins ? ruined : standing)(brush, side), {
    hour: WAR_HOUR,
  });
  houses.set(key, painted);
  return painted;
}

type Shape = (brush: Brush) => void;
const round = (brush: Brush, x: number, y: number, rx: number, ry = rx, turn = 0): void => {
  brush.moveTo(x + rx * Math.cos(turn), y + rx * Math.sin(turn));
  brush.ellipse(x, y, rx, ry, turn, 0, Math.PI * 2);
};

/** What hangs over the houses in turn, about 84 wide and 66 high around its middle: carp, lotus, rabbit, gourd and star. */
const shapes: readonly Shape[] = [
  (brush) => {
    brush.moveTo(-40, 2);
    brush.bezierCurveTo(-30, -28, 10, -28, 22, -6);
    brush.lineTo(44, -24);
    brush.quadraticCurveTo(36, 2, 44, 26);
    brush.lineTo(22, 10);
    brush.bezierCurveTo(10, 30, -30, 30, -40, 2);
    brush.closePath();
  },
  (brush) => {
    for (const [turn, long] of [
      [-1.15, 36],
      [1.15, 36],
      [-0.58, 42],
      [0.58, 42],
      [0, 46],
    ] as const) {
      const [x, y] = [Math.sin(turn), -Math.cos(turn)];
      brush.moveTo(0, 26);
      brush.quadraticCurveTo(x * long * 0.5 + y * 15, 26 + y * long * 0.6 - x * 15, x * long, 26 + y * long * 1.16);
      brush.quadraticCurveTo(x * long * 0.5 - y * 15, 26 + y * long * 0.6 + x * 15, 0, 26);
    }
  },
  (brush) => {
    round(brush, 10, 10, 27, 21);
    round(brush, -18, -6, 15);
    round(brush, -24, -30, 5, 15, -0.2);
    round(brush, -11, -31, 5, 15, 0.16);
    round(brush, 37, 4, 7);
  },
  (brush) => {
    round(brush, 0, 13, 27, 22);
    round(brush, 0, -19, 17, 15);
  },
  (brush) => {
    for (let i = 0; i <= 10; i++) {
      const [turn, reach] = [(i * Math.PI) / 5, i % 2 ? 17 : 37];
      brush[i ? 'lineTo' : 'moveTo'](Math.sin(turn) * reach, 2 - Math.cos(turn) * reach);
    }
    brush.closePath();
  },
];
const UNLIT = ['#8A84AE', '#3E3C68'] as const;
const TALL = 70;
/** How many stars a house has: when all are taken, its lantern is dark. */
export const STARS = 3;

/**
 * The lantern itself, hung up at the middle of its upper edge. It tells how the house stands: with each star that has been
 * taken a third of it goes dark from above, and where the light ends a white edge glows. A larger one has lines no thicker.
 */
export const greatLantern = (side: Side, place = 3, taken = 0, size = 1): Picture => {
  const kind = place % shapes.length;
  return picture(`war/lantern/${side}${kind}/${taken}`, 116 * size, 124 * size, (brush) => {
    const [light, deep] = silks[side];
    const shape = () => shapes[kind](brush);
    const share = 1 - taken / STARS;
    brush.scale(size, size);
    brush.translate(58, 60);
    const halo = brush.createRadialGradient(0, 0, 10, 0, 0, 58);
    halo.addColorStop(0, fade(light, 0.75 * share));
    halo.addColorStop(1, fade(light, 0));
    brush.fillStyle = halo;
    brush.fillRect(-58, -58, 116, 116);
    brush.strokeStyle = INK;
    brush.lineWidth = 1.6 / size;
    brush.beginPath();
    brush.moveTo(0, -60);
    brush.lineTo(0, -20);
    brush.stroke();
    const body = brush.createRadialGradient(0, 4, 3, 0, 0, 46);
    body.addColorStop(0, '#FFFBE0');
    body.addColorStop(0.4, mix(light, '#FFF0B0', 0.35));
    body.addColorStop(0.72, light);
    body.addColorStop(1, deep);
    // One outline around all parts, and soft seams between them.
    brush.lineWidth = 4.6 / size;
    brush.lineJoin = 'round';
    brush.beginPath();
    shape();
    brush.stroke();
    brush.fillStyle = body;
    brush.fill();
    brush.strokeStyle = fade(deep, 0.4);
    brush.lineWidth = 1.4 / size;
    brush.stroke();
    brush.save();
    brush.beginPath();
    shape();
    brush.clip();
    brush.strokeStyle = fade(deep, 0.5);
    brush.lineWidth = 1.4 / size;
    brush.beginPath();
    for (const rib of [-28, -14, 0, 14, 28]) {
      brush.moveTo(rib * 0.7, -48);
      brush.quadraticCurveTo(rib * 1.3, 0, rib * 0.7, 48);
    }
    brush.stroke();
    if (taken) {
      const end = -TALL / 2 + (TALL * taken) / STARS;
      brush.fillStyle = upright(brush, -48, end, ...UNLIT);
      brush.fillRect(-58, -60, 116, end + 60);
      brush.fillStyle = '#FFFFFF';
      brush.fillRect(-58, end - 1.5, 116, 3);
    }
    brush.restore();
    solid(brush, GOLD_LIGHT, () => brush.arc(0, -46, 4, 0, Math.PI * 2), 1.2 / size);
    brush.strokeStyle = taken ? mix(deep, '#3E3C68', 0.5) : deep;
    brush.lineWidth = 2.2 / size;
    brush.beginPath();
    for (const offset of [-6, -2, 2, 6]) {
      brush.moveTo(offset, 36);
      brush.lineTo(offset * 1.2, 60 - Math.abs(offset));
    }
    brush.stroke();
  });
};

/** Smoke over a ruin. */
export const warSmoke = (): Picture =>
  picture('war/smoke', 60, 80, (brush) => {
    for (const [x, y, r, opacity] of [
      [30, 62, 12, 0.34],
      [24, 44, 14, 0.26],
      [34, 26, 15, 0.18],
      [28, 12, 12, 0.1],
    ] as const) {
      const puff = brush.createRadialGradient(x, y, 0, x, y, r);
      puff.addColorStop(0, fade('#D8D0E0', opacity));
      puff.addColorStop(1, fade('#D8D0E0', 0));
      brush.fillStyle = puff;
      brush.fillRect(x - r, y - r, r * 2, r * 2);
    }
  });
