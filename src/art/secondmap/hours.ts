import type { Brush } from '../../engine/picture';
import { dice, fade, mix } from '../brush';
import { apart, type Light, shine } from '../scenery/stage';

/** The scroll is one day long: from left to right it goes from midnight over noon into the next night. */
export const LENGTH = 3300;

type Stops = readonly (readonly [x: number, colour: string])[];

/** What the hour does to the colours of things. */
const LIGHT: Stops = [
  [0, '#4A5EB4'],
  [520, '#5666B6'],
  [760, '#8484C0'],
  [960, '#C39CB4'],
  [1160, '#FBD0B0'],
  [1400, '#FFF2DC'],
  [1700, '#FFFFFF'],
  [2140, '#FFFFF6'],
  [2380, '#FFEABC'],
  [2560, '#F8C08C'],
  [2740, '#BE86A0'],
  [2900, '#7C78B2'],
  [3060, '#5260B0'],
  [LENGTH, '#4858AC'],
];

/** Moonlight and the red of evening lie over everything like a thin silk. */
const VEIL: readonly (readonly [x: number, colour: string, thick: number])[] = [
  [0, '#4A5CC8', 0.15],
  [560, '#5A64C8', 0.14],
  [900, '#A478C8', 0.16],
  [1160, '#FFC890', 0.12],
  [1420, '#FFE8C0', 0],
  [2380, '#FFD890', 0],
  [2600, '#FF9C6A', 0.14],
  [2780, '#B868B8', 0.18],
  [3000, '#5A60C8', 0.15],
  [LENGTH, '#4A5CC8', 0.16],
];

/** The sky: at its top, in its middle and above the land. */
const SKY: readonly Stops[] = [
  [
    [0, '#0E1438'],
    [560, '#1A2250'],
    [880, '#46508C'],
    [1160, '#8CA6BC'],
    [1500, '#9CC4C0'],
    [2060, '#A4CCC2'],
    [2420, '#C4B6A4'],
    [2660, '#8A6294'],
    [2860, '#2E2C60'],
    [LENGTH, '#10163A'],
  ],
  [
    [0, '#222B5C'],
    [560, '#343C74'],
    [880, '#9A7CA4'],
    [1160, '#F2C6AC'],
    [1500, '#DCE2BC'],
    [2100, '#DEE6C2'],
    [2420, '#F2D4A4'],
    [2660, '#DC8484'],
    [2860, '#5A4682'],
    [LENGTH, '#282E62'],
  ],
  [
    [0, '#4C568E'],
    [560, '#6C6CA0'],
    [880, '#E4A8A0'],
    [1160, '#FFE2A4'],
    [1500, '#F8E8BC'],
    [2100, '#F8ECC4'],
    [2420, '#FDE4A4'],
    [2640, '#FCB474'],
    [2860, '#B4749A'],
    [LENGTH, '#565A94'],
  ],
];

function across(brush: Brush, stops: Stops, from: number, to: number): CanvasGradient {
  const fill = brush.createLinearGradient(from, 0, to, 0);
  for (const [x, colour] of stops) fill.addColorStop(x / LENGTH, colour);
  return fill;
}

/** The light at a place. */
export function lightAt(x: number): string {
  const after = Math.max(
    1,
    LIGHT.findIndex(([at]) => at >= x),
  );
  const [[from, a], [to, b]] = [LIGHT[after - 1], LIGHT[after]];
  return mix(a, b, Math.max(0, (x - from) / (to - from)));
}
/** How dark it is there: lamps shine as much. */
function darkness(x: number): number {
  const green = Number.parseInt(lightAt(x).slice(3, 5), 16);
  return Math.max(0, Math.min(1, (215 - green) / 100));
}

/** All of the day's skies side by side. */
export function paintSky(brush: Brush, width: number, height: number): void {
  brush.fillStyle = across(brush, SKY[0], 0, width);
  brush.fillRect(0, 0, width, height);
  for (const [i, begin, end] of [
    [1, 0.04, 0.3],
    [2, 0.24, 0.5],
  ] as const) {
    const layer = apart(brush, width, height);
    layer.brush.fillStyle = across(layer.brush, SKY[i], 0, width);
    layer.brush.fillRect(0, 0, width, height);
    layer.brush.globalCompositeOperation = 'destination-in';
    const veil = layer.brush.createLinearGradient(0, 0, 0, height);
    veil.addColorStop(begin, 'rgba(0,0,0,0)');
    veil.addColorStop(end, 'rgba(0,0,0,1)');
    layer.brush.fillStyle = veil;
    layer.brush.fillRect(0, 0, width, height);
    brush.drawImage(layer.canvas, 0, 0, width, height);
  }
}

/** Lays the light of the hours over all that the canvas holds; `begin` and `end` are where the day does. */
export function tint(brush: Brush, begin: number, end: number, strength = 1): void {
  const { canvas } = brush;
  const shape = new OffscreenCanvas(canvas.width, canvas.height);
  shape.getContext('2d')?.drawImage(canvas, 0, 0);
  brush.save();
  brush.globalCompositeOperation = 'multiply';
  brush.globalAlpha = strength;
  brush.fillStyle = across(brush, LIGHT, begin, end);
  const { width, height } = canvas;
  const { a, e, f } = brush.getTransform();
  brush.fillRect(-e / a, -f / a, width / a, height / a);
  brush.globalCompositeOperation = 'source-atop';
  const veil = brush.createLinearGradient(begin, 0, end, 0);
  for (const [x, colour, thick] of VEIL) veil.addColorStop(x / LENGTH, fade(colour, thick));
  brush.fillStyle = veil;
  brush.fillRect(-e / a, -f / a, width / a, height / a);
  brush.globalAlpha = 1;
  brush.globalCompositeOperation = 'destination-in';
  brush.resetTransform();
  brush.drawImage(shape, 0, 0);
  brush.restore();
}

/** Windows and lanterns shine through the dark. */
export function kindle(brush: Brush, lights: readonly Light[]): void {
  for (const light of lights) {
    const dark = darkness(light.x);
    if (dark < 0.08) continue;
    brush.save();
    brush.globalAlpha = dark;
    shine(brush, [light]);
    brush.restore();
  }
}

export function stars(brush: Brush, seed: string, left: number, width: number, height: number, count: number): void {
  const roll = dice(seed);
  for (let i = 0; i < count; i++) {
    const [x, y, size] = [left + roll() * width, roll() ** 1.4 * height, 0.5 + roll() * 1.2];
    brush.fillStyle = fade('#FFF4D6', (0.3 + roll() * 0.65) * (1 - y / height / 1.3));
    brush.beginPath();
    brush.arc(x, y, size, 0, Math.PI * 2);
    brush.fill();
  }
}
