import type { Brush, Picture } from '../../engine/picture';
import { curl, dice, fade, GOLD, GOLD_LIGHT, INK, mix } from '../brush';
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

/** The lantern itself, hung up at the middle of its upper edge. */
export const greatLantern = (side: Side): Picture =>
  picture(`war/lantern/${side}`, 84, 104, (brush) => {
    const [light, deep] = silks[side];
    const [x, y, rx, ry] = [42, 48, 27, 25];
    const halo = brush.createRadialGradient(x, y, 8, x, y, 42);
    halo.addColorStop(0, fade(light, 0.7));
    halo.addColorStop(1, fade(light, 0));
    brush.fillStyle = halo;
    brush.fillRect(0, 6, 84, 84);
    brush.strokeStyle = INK;
    brush.lineWidth = 1.4;
    brush.beginPath();
    brush.moveTo(x, 0);
    brush.lineTo(x, 20);
    brush.stroke();
    const body = brush.createRadialGradient(x, y + 3, 2, x, y, 30);
    body.addColorStop(0, '#FFF6CC');
    body.addColorStop(0.45, light);
    body.addColorStop(1, deep);
    solid(brush, body, () => brush.ellipse(x, y, rx, ry, 0, 0, Math.PI * 2), 1.8);
    brush.strokeStyle = fade(deep, 0.6);
    brush.lineWidth = 1.3;
    for (const share of [0.36, 0.74]) {
      brush.beginPath();
      brush.ellipse(x, y, rx * share, ry, 0, 0, Math.PI * 2);
      brush.stroke();
    }
    brush.strokeStyle = fade('#FFF6DC', 0.9);
    brush.lineWidth = 2.4;
    curl(brush, x, y, 9, 1.5);
    brush.stroke();
    for (const end of [-1, 1]) solid(brush, GOLD, () => brush.rect(x - 12, y + end * ry - 3.5, 24, 7), 1.4);
    solid(brush, GOLD_LIGHT, () => brush.arc(x, 20, 3.4, 0, Math.PI * 2), 1.2);
    brush.strokeStyle = deep;
    brush.lineWidth = 2;
    brush.beginPath();
    for (const offset of [-6, -2, 2, 6]) {
      brush.moveTo(x + offset, y + ry + 4);
      brush.lineTo(x + offset * 1.2, y + ry + 24 - Math.abs(offset));
    }
    brush.stroke();
  });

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
