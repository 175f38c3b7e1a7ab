import type { Brush, Picture } from '../../engine/picture';
import { curl, dice, fade, INK, mix } from '../brush';
import { charDisc, qualityColours, starPicture } from '../kit';
import { picture, type Quality } from '../kit/base';
import { blend, glow, gold, paper, raised, ring } from '../kit/surface';

export const POSTER = { width: 184, height: 312 };
/** Room around the sheet for its shadow, and the strip in the colour of the grade. */
const EDGE = 5;
const BAND = { top: 12, height: 38 };

/** A sheet whose foot has been torn off by many hands. */
function sheet(brush: Brush, seed: string): void {
  const { width, height } = POSTER;
  const roll = dice(seed);
  const [left, right, foot] = [EDGE, width - EDGE, height - 15];
  brush.beginPath();
  brush.moveTo(left, 8);
  brush.lineTo(right, 8);
  brush.lineTo(right, foot - 4);
  for (let x = right - 9; x > left + 6; x -= 7 + roll() * 9) brush.lineTo(x, foot - 5 + roll() * 11);
  brush.lineTo(left, foot - 2);
  brush.closePath();
}

export function nail(brush: Brush, x: number, y: number): void {
  raised(
    brush,
    () => {
      brush.beginPath();
      brush.arc(x, y, 6.5, 0, Math.PI * 2);
    },
    gold(brush, x - 6, y - 6, 12, 12),
    3,
    2,
  );
  brush.lineWidth = 1.6;
  brush.strokeStyle = INK;
  brush.stroke();
  brush.beginPath();
  brush.arc(x - 1.8, y - 2, 1.8, 0, Math.PI * 2);
  brush.fillStyle = 'rgba(255,255,240,0.8)';
  brush.fill();
}

/** A bounty's poster, with a strip in the colour of its grade from 0, common, to 5. */
export const posterPicture = (grade: number): Picture =>
  picture(`poster/${grade}`, POSTER.width, POSTER.height, (brush) => {
    const { width, height } = POSTER;
    const { metal, light, dark } = qualityColours[(grade + 1) as Quality];
    const shape = () => sheet(brush, `poster${grade}`);
    brush.lineJoin = 'round';
    raised(brush, shape, '#F7EBCF', 6, 3, 'rgba(10,2,0,0.7)');
    paper(brush, shape, 0, 0, width, height, '#FBF0D4', 0.34);
    brush.save();
    shape();
    brush.clip();
    // Great favours glow in their colour.
    brush.fillStyle = glow(brush, width / 2, 152, 110, fade(metal, 0.12 + grade * 0.05), fade(metal, 0));
    brush.fillRect(0, 0, width, height);
    const { top, height: high } = BAND;
    brush.fillStyle = blend(brush, 0, top - 4, 0, top + high, mix(light, '#FFE8B4', 0.22), light, mix(light, dark, 0.62));
    brush.fillRect(0, 0, width, top + high);
    brush.fillStyle = gold(brush, 0, top + high, width, 3);
    brush.fillRect(0, top + high, width, 2.6);
    brush.lineWidth = 1.8;
    brush.strokeStyle = fade('#FFE8B4', 0.62);
    brush.lineCap = 'round';
    for (const side of [-1, 1]) {
      curl(brush, width / 2 + side * 66, top + high / 2 - 1, 8, 1.6, side > 0 ? Math.PI : 0, side > 0);
      brush.stroke();
    }
    // The frame printed on the sheet
    brush.lineWidth = 1.2;
    brush.strokeStyle = fade(mix(metal, '#5A3014', 0.45), 0.6);
    brush.strokeRect(EDGE + 5.5, top + high + 8.5, width - 2 * EDGE - 11, height - top - high - 35);
    brush.restore();
    brush.lineWidth = 1.5;
    brush.strokeStyle = '#8A5E30';
    shape();
    brush.stroke();
    nail(brush, width / 2, 10);
  });

const qualities = [...'白绿蓝紫金'].map((char, i): [string, string, string] => {
  const { light, dark } = qualityColours[(i + 1) as Quality];
  return [char, light, dark];
});
const SIGN = 56;

/** What a bounty asks of a general's quality, from white to gold. */
export const qualitySigns = (): readonly Picture[] => qualities.map(([char, light, deep]) => charDisc(char, light, deep, SIGN));

/** The sign for generals whose quality is above gold: a star in a red disc. */
export const beyondGoldSign = (): Picture =>
  picture('beyondgold', SIGN, SIGN, (brush) => {
    const middle = SIGN / 2;
    const { light, dark, metal } = qualityColours[6];
    brush.beginPath();
    brush.arc(middle, middle, middle - 4, 0, Math.PI * 2);
    brush.fillStyle = glow(brush, middle * 0.8, middle * 0.7, SIGN * 0.6, mix(light, '#FFE8B4', 0.4), light, dark);
    brush.fill();
    ring(brush, middle, middle, middle - 4, 3.4, metal);
    const star = starPicture(true, 34);
    brush.translate(middle - 17, middle - 18);
    star.paint?.(brush);
  });
