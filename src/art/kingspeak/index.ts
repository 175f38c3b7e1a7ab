import type { Brush, Picture } from '../../engine/picture';
import { curl, fade, INK, LIT, mix } from '../brush';
import { emblem } from '../emblem';
import type { MotifName } from '../emblem/motifs';
import { picture } from '../kit/base';
import { blend, glow, gold, goldLine, grain, raised, ring } from '../kit/surface';

/** The king's peak: a standard for every title. */

interface Title {
  readonly silk: string;
  /** The emblem that shines on it; the lowest light, a firefly, is too small for one. */
  readonly light?: MotifName;
}
/** By the title's number: plain cloth for those without a title, then from the firefly to the light of the world. */
const titles: readonly Title[] = [
  { silk: '#A8977A' },
  { silk: '#7E9A5A' },
  { silk: '#5E8A5A', light: 'candle' },
  { silk: '#2F7D74', light: 'lamp' },
  { silk: '#3A78AE', light: 'lantern' },
  { silk: '#4A55A6', light: 'tower' },
  { silk: '#8E4A90', light: 'flame' },
  { silk: '#6A4AB0', light: 'star' },
  { silk: '#A84A80', light: 'moon' },
  { silk: '#C8402A', light: 'sun' },
  { silk: '#D89A22', light: 'crown' },
];
const titleAt = (level: number): Title => titles[Math.min(titles.length - 1, Math.max(0, level))];

function firefly(brush: Brush, x: number, y: number, size: number): void {
  brush.fillStyle = glow(brush, x, y + size * 0.3, size * 1.1, fade('#FFF6A8', 0.95), fade('#FFE070', 0.35), fade('#FFE070', 0));
  brush.fillRect(x - size * 1.2, y - size, size * 2.4, size * 2.6);
  brush.strokeStyle = INK;
  brush.lineWidth = 1.4;
  for (const side of [-1, 1]) {
    brush.beginPath();
    brush.ellipse(x + side * size * 0.36, y - size * 0.18, size * 0.42, size * 0.17, side * 0.5, 0, Math.PI * 2);
    brush.fillStyle = fade('#FFFBE0', 0.85);
    brush.fill();
    brush.stroke();
  }
  brush.beginPath();
  brush.ellipse(x, y + size * 0.06, size * 0.15, size * 0.46, 0, 0, Math.PI * 2);
  brush.fillStyle = blend(brush, 0, y - size * 0.4, 0, y + size * 0.5, '#5A3222', '#8A5A28', '#FFF4A0');
  brush.fill();
  brush.stroke();
}

/** The light of a title in its golden ring; who has none yet carries an empty one. */
function lightDisc(brush: Brush, level: number, x: number, y: number, radius: number): void {
  const { silk, light } = titleAt(level);
  brush.beginPath();
  brush.arc(x, y, radius, 0, Math.PI * 2);
  brush.fillStyle = glow(brush, x, y - radius * 0.2, radius * 1.1, '#FFFBE8', '#FFEDB4', mix(silk, '#FFE0A0', 0.4));
  brush.fill();
  ring(brush, x, y, radius, 3.4);
  if (level === 1) firefly(brush, x, y - radius * 0.06, radius * 0.74);
  if (!light) return;
  const sign = emblem(`${light}_4`);
  const side = radius * 1.56;
  brush.save();
  brush.translate(x - side / 2, y - side / 2);
  brush.scale(side / sign.width, side / sign.height);
  sign.paint?.(brush);
  brush.restore();
}

function cloth(brush: Brush, shape: () => void, silk: string, width: number, height: number): void {
  raised(brush, shape, blend(brush, 0, 0, 0, height, mix(silk, '#FFF6DC', 0.3), silk, mix(silk, INK, 0.42)), 6, 3);
  brush.save();
  shape();
  brush.clip();
  grain(brush, 'leather', width, height, 0.5);
  brush.strokeStyle = fade(LIT, 0.3);
  brush.lineWidth = 2.2;
  brush.lineCap = 'round';
  for (const side of [-1, 1]) {
    curl(brush, width / 2 + side * width * 0.3, height * 0.62, 9, 1.6, side > 0 ? 0 : Math.PI, side > 0);
    brush.stroke();
  }
  brush.restore();
  brush.lineJoin = 'round';
  for (const [thick, colour] of [
    [5.4, INK],
    [2.8, gold(brush, 0, 0, width, height)],
  ] as const) {
    brush.lineWidth = thick;
    brush.strokeStyle = colour;
    shape();
    brush.stroke();
  }
}

/** Room for the name, measured from the middle of the flag. */
export const STANDARD = { width: 136, height: 236, name: { y: -14, width: 96, height: 40 } } as const;

/** The standard of a title on its pole; the foot of the pole is the foot of the picture. */
export function titleStandard(level: number): Picture {
  const { width, height } = STANDARD;
  const { silk } = titleAt(level);
  return picture(`kingspeak/standard${level}`, width, height, (brush) => {
    const x = width / 2;
    brush.fillStyle = blend(brush, x - 4, 0, x + 4, 0, '#8A5A38', '#5A3222', '#2E150D');
    brush.strokeStyle = INK;
    brush.lineWidth = 1.6;
    brush.beginPath();
    brush.rect(x - 4, 14, 8, height - 16);
    brush.fill();
    brush.stroke();
    const silkShape = () => {
      brush.beginPath();
      brush.moveTo(12, 30);
      brush.lineTo(width - 12, 30);
      brush.lineTo(width - 14, 152);
      brush.lineTo(width * 0.72, 166);
      brush.lineTo(x, 184);
      brush.lineTo(width * 0.28, 166);
      brush.lineTo(14, 152);
      brush.closePath();
    };
    cloth(brush, silkShape, silk, width, 190);
    // Higher titles have more tassels.
    const tassels = Math.ceil(level / 3);
    brush.lineWidth = 2.4;
    for (let i = 0; i < tassels; i++) {
      const at = x + (i - (tassels - 1) / 2) * 24;
      const top = 184 - Math.abs(at - x) * 0.46;
      brush.strokeStyle = INK;
      brush.fillStyle = gold(brush, at - 4, top, 8, 22);
      brush.beginPath();
      brush.moveTo(at, top - 2);
      brush.lineTo(at + 5, top + 20);
      brush.lineTo(at - 5, top + 20);
      brush.closePath();
      brush.stroke();
      brush.fill();
    }
    // The rod from which it hangs, and the pole's tip.
    for (const [left, top, wide, high] of [
      [4, 22, width - 8, 10],
      [x - 7, 4, 14, 14],
    ] as const) {
      brush.beginPath();
      brush.roundRect(left, top, wide, high, Math.min(wide, high) / 2);
      brush.fillStyle = gold(brush, left, top, wide, high);
      brush.fill();
      brush.lineWidth = 1.8;
      brush.strokeStyle = INK;
      brush.stroke();
    }
    lightDisc(brush, level, x, 72, 31);
    // Both light and dark names can be read on this plate.
    const plate = () => {
      brush.beginPath();
      brush.roundRect(18, 113, width - 36, 38, 7);
    };
    plate();
    brush.fillStyle = blend(brush, 0, 113, 0, 151, '#6A8B94', '#587882');
    brush.fill();
    goldLine(brush, 18, 113, width - 36, 38, 7, 1.6);
  });
}

export const PENNANT = { width: 204, height: 76, name: { x: 26, width: 134, height: 60 } } as const;

/** The same for a line of the chat: the light, and silk that flies from it. */
export function titlePennant(level: number): Picture {
  const { width, height } = PENNANT;
  return picture(`kingspeak/pennant${level}`, width, height, (brush) => {
    const shape = () => {
      brush.beginPath();
      brush.moveTo(30, 10);
      brush.lineTo(width - 6, 10);
      brush.lineTo(width - 22, height / 2);
      brush.lineTo(width - 6, height - 10);
      brush.lineTo(30, height - 10);
      brush.closePath();
    };
    raised(brush, shape, blend(brush, 0, 8, 0, height - 8, '#4E7078', '#24404A'), 5, 2);
    brush.lineJoin = 'round';
    for (const [thick, colour] of [
      [6, INK],
      [3.4, gold(brush, 0, 0, width, height)],
    ] as const) {
      brush.lineWidth = thick;
      brush.strokeStyle = colour;
      shape();
      brush.stroke();
    }
    lightDisc(brush, level, 37, height / 2, 31);
  });
}
