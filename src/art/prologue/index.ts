import type { FigureData, Key } from '../../engine/figuredata';
import type { Brush, Picture } from '../../engine/picture';
import { curl, dice, FONT_BRUSH, FONT_TEXT, fade, GOLD, GOLD_DARK, INK, VERMILION } from '../brush';
import { fontOf } from '../fonts';
import { generalPicture } from '../puppet';

/** Pictures of the prologue: what a dream, a waking eye and a wanted poster look like. */

const drawn = (key: string, width: number, height: number, paint: (brush: Brush) => void): Picture => ({
  key: `prologue/${key}`,
  width,
  height,
  paint,
});

/** One wing of a butterfly; it is hinged at the left edge. */
export const butterflyWing = (): Picture =>
  drawn('wing', 60, 84, (brush) => {
    const cut = (path: string, colour: string) => {
      const shape = new Path2D(path);
      brush.fillStyle = colour;
      brush.fill(shape);
      brush.lineWidth = 3;
      brush.strokeStyle = INK;
      brush.stroke(shape);
      brush.lineWidth = 1.2;
      brush.strokeStyle = GOLD;
      brush.stroke(shape);
    };
    brush.lineJoin = 'round';
    cut('M2 44C14 40 40 40 44 56C47 72 30 82 20 76C12 70 6 56 2 46Z', '#E88FA0');
    cut('M2 42C4 22 20 4 42 3C58 3 60 20 52 32C44 44 18 46 2 42Z', '#5AA3C8');
    brush.fillStyle = '#FFF0C0';
    for (const [x, y, size] of [
      [40, 14, 4.4],
      [46, 25, 2.8],
      [31, 24, 3],
      [30, 60, 3.6],
      [22, 68, 2.2],
    ]) {
      brush.beginPath();
      brush.arc(x, y, size, 0, Math.PI * 2);
      brush.fill();
    }
    brush.strokeStyle = fade(INK, 0.5);
    brush.lineWidth = 1;
    for (const [x, y] of [
      [44, 8],
      [54, 22],
      [40, 36],
    ]) {
      brush.beginPath();
      brush.moveTo(4, 41);
      brush.quadraticCurveTo(20, 30, x, y);
      brush.stroke();
    }
  });

/** The upper lid of an eye that is as wide as the screen, with a soft edge; turned over it is the lower one. */
export const eyelid = (): Picture =>
  drawn('eyelid', 1300, 480, (brush) => {
    const layers = 14;
    for (let i = 0; i < layers; i++) {
      const edge = 480 - i * 7;
      brush.fillStyle = i === layers - 1 ? '#0A0508' : 'rgba(30,10,10,0.24)';
      brush.beginPath();
      brush.moveTo(0, 0);
      brush.lineTo(1300, 0);
      brush.lineTo(1300, edge);
      brush.quadraticCurveTo(650, edge - 240, 0, edge);
      brush.fill();
    }
  });

/** The light on a blade that passes: long, thin, and white in its middle. */
export const bladeFlash = (): Picture =>
  drawn('blade', 1100, 22, (brush) => {
    for (const [half, colour] of [
      [11, 'rgba(160,200,255,0.35)'],
      [6.5, 'rgba(220,236,255,0.75)'],
      [3, '#FFFFFF'],
    ] as const) {
      brush.fillStyle = colour;
      brush.beginPath();
      brush.moveTo(0, 11);
      brush.quadraticCurveTo(550, 11 - half * 2, 1100, 11);
      brush.quadraticCurveTo(550, 11 + half * 2, 0, 11);
      brush.fill();
    }
  });

/** A stroke of the brush that shows where to pull: down and to the left. */
export const tearArrow = (): Picture =>
  drawn('arrow', 120, 120, (brush) => {
    const shape = new Path2D('M112 8C84 26 62 48 44 70L30 56L10 110L64 90L52 78C72 58 94 38 114 22Z');
    brush.lineJoin = 'round';
    brush.lineWidth = 7;
    brush.strokeStyle = fade('#FFF0CC', 0.9);
    brush.stroke(shape);
    brush.fillStyle = VERMILION;
    brush.fill(shape);
    brush.lineWidth = 2;
    brush.strokeStyle = INK;
    brush.stroke(shape);
  });

const [WIDE, HIGH] = [320, 440];

/** A poster of the regent's: a face, a name to be written in, and a price below that of a donkey. */
function paintPoster(brush: Brush, general: number, price = PRICE): void {
  const roll = dice(`poster${general}`);
  const paper = brush.createLinearGradient(0, 0, WIDE, HIGH);
  paper.addColorStop(0, '#F2DFB0');
  paper.addColorStop(0.6, '#E6C98C');
  paper.addColorStop(1, '#CFA866');
  brush.fillStyle = paper;
  brush.fillRect(4, 4, WIDE - 8, HIGH - 8);
  brush.strokeStyle = '#7A4A20';
  brush.lineWidth = 3;
  brush.strokeRect(5, 5, WIDE - 10, HIGH - 10);
  brush.lineWidth = 1.4;
  brush.strokeStyle = VERMILION;
  brush.strokeRect(16, 16, WIDE - 32, HIGH - 32);
  for (let i = 0; i < 60; i++) {
    brush.fillStyle = fade(i % 2 ? '#7A4A10' : '#FFF6D8', 0.12);
    brush.fillRect(roll() * WIDE, roll() * HIGH, 3 + roll() * 26, 1);
  }
  for (const [x, y, mirrored] of [
    [34, 34, false],
    [WIDE - 34, 34, true],
  ] as const) {
    brush.strokeStyle = GOLD_DARK;
    brush.lineWidth = 2;
    curl(brush, x, y, 9, 1.5, 0, mirrored);
    brush.stroke();
  }
  const write = (text: string, size: number, y: number, colour: string, face: typeof FONT_BRUSH | typeof FONT_TEXT) => {
    brush.font = fontOf(face, size);
    brush.fillStyle = colour;
    brush.textAlign = 'center';
    brush.fillText(text, WIDE / 2, y);
  };
  write(TITLE, 62, 82, VERMILION, FONT_BRUSH);
  brush.save();
  brush.beginPath();
  brush.rect(46, 104, WIDE - 92, 210);
  brush.clip();
  brush.fillStyle = 'rgba(122,74,32,0.16)';
  brush.fillRect(46, 104, WIDE - 92, 210);
  brush.translate(WIDE / 2 - 90, 108);
  generalPicture(general, 'half').paint?.(brush);
  brush.restore();
  brush.strokeStyle = '#7A4A20';
  brush.lineWidth = 2;
  brush.strokeRect(46, 104, WIDE - 92, 210);
  write(price, 25, 406, '#5A2A14', FONT_TEXT);
}
const TITLE = '刺客';
const PRICE = '赏钱二百文';
const textsOf = (price: string) => [
  { font: fontOf(FONT_BRUSH, 62), text: TITLE },
  { font: fontOf(FONT_TEXT, 25), text: price },
];

/** The whole poster; a name fits between the picture and the price. */
export const posterPicture = (general: number, price = PRICE): Picture => ({
  ...drawn(`poster/${general}/${price}`, WIDE, HIGH, (brush) => paintPoster(brush, general, price)),
  texts: textsOf(price),
});

/** Half of the poster, on one side of a tear that runs from the upper right to the lower left. */
const tornPicture = (general: number, upper: boolean): Picture => ({
  ...drawn(`torn/${general}/${upper ? 'upper' : 'lower'}`, WIDE, HIGH, (brush) => {
    const roll = dice('tear');
    brush.save();
    brush.beginPath();
    brush.moveTo(upper ? 0 : WIDE, upper ? 0 : HIGH);
    brush.lineTo(WIDE, upper ? 0 : 60);
    for (let i = 0; i <= 26; i++) brush.lineTo(WIDE * (1 - i / 26), 60 + 330 * (i / 26) + (roll() - 0.5) * 20);
    brush.lineTo(0, upper ? 0 : HIGH);
    brush.closePath();
    brush.clip();
    paintPoster(brush, general);
    brush.restore();
  }),
  texts: textsOf(PRICE),
});

const keys = (...all: Key[]): readonly Key[] => all;

/** The poster on the wall: it flutters into its place ("01"), and is torn in two ("02"). */
export function posterFigure(general: number): FigureData {
  const half = (upper: boolean) => ({ picture: tornPicture(general, upper), pivotX: WIDE / 2, pivotY: HIGH / 2 });
  return {
    key: `poster/${general}`,
    width: WIDE,
    height: HIGH,
    bones: [{ name: 'sheet' }, { name: 'lower', parent: 'sheet' }, { name: 'upper', parent: 'sheet' }],
    slots: [
      { name: 'lower', bone: 'lower', picture: 'lower' },
      { name: 'upper', bone: 'upper', picture: 'upper' },
    ],
    skins: { default: { lower: half(false), upper: half(true), whole: { ...half(true), picture: posterPicture(general) } } },
    animations: {
      '01': {
        duration: 1,
        tracks: [
          { bone: 'sheet', property: 'angle', keys: keys([0, -5, 'inout'], [0.3, 4, 'inout'], [0.6, -2, 'inout'], [1, 0]) },
          { bone: 'sheet', property: 'scaleX', keys: keys([0, 0.94, 'inout'], [0.5, 1.02, 'inout'], [1, 1]) },
        ],
        // No seam shows before the tear.
        swaps: [
          { slot: 'upper', keys: [[0, 'whole']] },
          { slot: 'lower', keys: [[0, '']] },
        ],
      },
      '02': {
        duration: 1.1,
        tracks: [
          { bone: 'lower', property: 'x', keys: keys([0, 0, 'in'], [0.25, 22, 'in'], [1, 190]) },
          { bone: 'lower', property: 'y', keys: keys([0, 0, 'in'], [0.25, -16, 'in'], [1, -560]) },
          { bone: 'lower', property: 'angle', keys: keys([0, 0, 'in'], [0.25, -7, 'in'], [1, -70]) },
          { bone: 'upper', property: 'x', keys: keys([0.3, 0, 'in'], [1.1, -150]) },
          { bone: 'upper', property: 'y', keys: keys([0.3, 0, 'in'], [1.1, -620]) },
          { bone: 'upper', property: 'angle', keys: keys([0.3, 0, 'in'], [1.1, 46]) },
        ],
      },
    },
  };
}
