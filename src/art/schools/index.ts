/*
 * Paints the still pictures that go with the schools: the scene of a story, an empty desk, the
 * books with their light, the brush sweep and a hanging board. They are made by handing picture a
 * key, a size and a paint function that draws in that picture's own units from the top left
 * corner. The story scene takes a longer way: outdoors builds the ground, the school's house is
 * slipped in among its layers, and flat turns the result into one picture that is painted shifted.
 * Numbers of schools, grounds and levels count from 1, so tables are read at the number less one.
 */
import type { Picture } from '../../engine/picture';
import { curl, fade, GOLD, INK, mix, scoop } from '../brush';
import { picture } from '../kit/base';
import { board } from '../kit/panels';
import { blend, glow, goldLine, grain, raised } from '../kit/surface';
import { type Outdoors, outdoors } from '../scenery/outdoors';
import { flat, type Light, type Scenery, wide } from '../scenery/stage';
import { pair, shadow, solid, upright } from '../scenery/things';
import { HOUSES } from './houses';

export { CLIFF, cliffScenery, cliffSheets, cloudBank, GATES } from './map';

/** The four kinds of ground that a school stands on. */
const grounds: readonly Outdoors[] = [
  { air: 'fog', horizon: 380, things: [...pair('bamboo', 520, 440, 260), ...pair('standlamp', 390, 470, 90)] },
  { air: 'day', horizon: 380, things: [...pair('pine', 540, 430, 230), ...pair('bush', 400, 500, 80, '#F2E0A0')] },
  { air: 'amber', horizon: 380, things: [...pair('plum', 520, 430, 230, '#E0963A'), ...pair('lamppost', 390, 470, 110)] },
  { air: 'dawn', horizon: 380, things: [...pair('plum', 530, 430, 220), ...pair('lamppost', 390, 470, 110)] },
];
/**
 * The foot line on which the house stands and its enlargement, both in the units of the outdoor
 * scene; the foot lies 44 below the horizon of 380.
 */
const HOUSE = { foot: 424, scale: 1.72 };

/** The yard of a school: its house behind whoever studies there. */
function yardScenery(school: number, ground: number): Scenery {
  const name = `school${school}ground${ground}`;
  // A ground outside 1 to 4 gets the first one, yet the name still carries the number that was
  // asked for.
  const base = outdoors(name, grounds[ground - 1] ?? grounds[0]);
  const house = wide(
    name,
    'house',
    (brush): Light[] => {
      brush.translate(0, HOUSE.foot);
      brush.scale(HOUSE.scale, HOUSE.scale);
      // The origin was moved to the foot before scaling, so the house is drawn at 0, 0 and grows
      // upwards from the ground. A school without a house leaves this layer empty.
      HOUSES[school - 1]?.(brush, 0, 0);
      return [];
    },
    {},
    0,
    500,
  );
  // The house goes in just before the layer of things, so that trees and lamps are painted over
  // it. This hangs on the layer's name: without a match the index is -1, and toSpliced would put
  // the house before the last layer.
  const at = base.layers.findIndex((layer) => layer.name === 'things');
  return { ...base, layers: base.layers.toSpliced(at, 0, house) };
}

/** The scene of a story, as wide as the story's paper. */
export const eventPicture = (school: number): Picture =>
  picture(`schools/event${school}`, 700, 300, (brush) => {
    // Nearer than the scene itself.
    brush.translate(-245, -118);
    // The grounds repeat after four schools: school 6 gives 1 + 5 % 4 = 2. Of the 1190 by 515
    // scene the shift shows x from 245 to 945, which is its middle, and y from 118 to 418.
    flat(yardScenery(school, 1 + ((school - 1) % 4)), 1190, 515).paint?.(brush);
  });

/** Where somebody sat until a moment ago: a low table, a lamp, an open book and a cushion. */
export const emptyDesk = () =>
  picture('schools/desk', 420, 220, (brush) => {
    const [x, y] = [210, 176];
    shadow(brush, x, y + 10, 180);
    solid(brush, upright(brush, y - 18, y + 22, '#E8583A', '#8A1E14'), () =>
      brush.ellipse(x - 130, y + 4, 62, 20, 0, 0, Math.PI * 2),
    );
    brush.strokeStyle = fade('#FFE08A', 0.8);
    brush.lineWidth = 2;
    curl(brush, x - 130, y + 2, 12, 1.6);
    brush.stroke();
    // The legs reach up to y - 28 while the table top, painted next, reaches down to y - 24, so
    // their upper ends are hidden.
    for (const side of [-1, 1]) solid(brush, '#5A3222', () => brush.rect(x + 24 + side * 118 - 8, y - 28, 16, 38));
    solid(brush, upright(brush, y - 46, y - 24, '#A8683C', '#5A3222'), () => brush.roundRect(x - 116, y - 44, 282, 20, 5));
    // Lowers the book and the lamp together onto the table. The lamp's stem ends at y - 70, which
    // is 106, and 106 + 26 = 132 is the upper edge of the table top.
    brush.translate(0, 26);
    // The book lies open at the page where one falls asleep.
    for (const side of [-1, 1])
      solid(brush, upright(brush, y - 96, y - 68, '#FFF8E4', '#D8C49A'), () => {
        brush.moveTo(x + 10, y - 74);
        brush.quadraticCurveTo(x + 10 + side * 30, y - 98, x + 10 + side * 66, y - 84);
        brush.lineTo(x + 10 + side * 60, y - 70);
        brush.quadraticCurveTo(x + 10 + side * 28, y - 82, x + 10, y - 70);
        brush.closePath();
      });
    // Painted before the lamp so that it shines from behind. The filled square reaches at least 78
    // from the centre, so a glow of radius 70 is not cut off.
    brush.fillStyle = glow(brush, x + 118, y - 122, 70, fade('#FFD878', 0.8), fade('#FFD878', 0.25), fade('#FFD878', 0));
    brush.fillRect(x + 40, y - 202, 160, 160);
    solid(brush, GOLD, () => brush.rect(x + 114, y - 104, 8, 34));
    solid(brush, upright(brush, y - 110, y - 96, '#F6CE74', '#9A6420'), () =>
      brush.ellipse(x + 118, y - 102, 26, 8, 0, 0, Math.PI * 2),
    );
    solid(brush, '#FFB04A', () => {
      brush.moveTo(x + 118, y - 108);
      brush.bezierCurveTo(x + 104, y - 118, x + 114, y - 130, x + 118, y - 144);
      brush.bezierCurveTo(x + 122, y - 130, x + 132, y - 118, x + 118, y - 108);
    });
  });

const COVERS = [
  ['#A8C4B0', '#587363'],
  ['#9CBAD0', '#396479'],
  ['#BFA8D0', '#684981'],
  ['#F0D078', '#A8761E'],
] as const;
const BOOK = { width: 210, height: 300 };

/** A thread-bound book; each level has silk of its own, the fourth is of gold. */
export const schoolBook = (level: number) =>
  picture(`schools/book${level}`, BOOK.width, BOOK.height, (brush) => {
    const { width, height } = BOOK;
    const [light, deep] = COVERS[level - 1] ?? COVERS[0];
    // Page edges from the farthest to the nearest, each covering most of the one before. The
    // farthest starts at 10.4 and ends at 206.4, still inside the width of 210.
    for (let i = 4; i >= 1; i--) {
      brush.fillStyle = i % 2 ? '#E8D6AC' : '#C8AC78';
      scoop(brush, 4 + i * 1.6, 4 + i * 1.6, width - 14, height - 14, 5);
      brush.fill();
    }
    // A function, because the cover is traced again for the clip and for the outline; restore
    // brings back the brush's settings but not its path.
    const shape = () => scoop(brush, 2, 2, width - 14, height - 14, 7);
    raised(brush, shape, deep, 8, 3, 'rgba(10,4,0,0.6)');
    brush.save();
    shape();
    brush.clip();
    brush.fillStyle = blend(brush, 0, 0, width, height, mix(light, '#FFF8E4', 0.3), light, mix(light, deep, 0.6));
    brush.fillRect(0, 0, width, height);
    brush.strokeStyle = fade('#FFF8E4', 0.4);
    brush.lineWidth = 1.4;
    for (let row = 0; row < 8; row++)
      for (let x = row % 2 ? 46 : 66; x < width; x += 42) {
        curl(brush, x, 20 + row * 40, 8, 1.5, row, row % 2 > 0);
        brush.stroke();
      }
    grain(brush, 'leather', width, height, 0.3);
    brush.restore();
    brush.strokeStyle = INK;
    brush.lineWidth = 2;
    shape();
    brush.stroke();
    goldLine(brush, 8, 8, width - 26, height - 26, 6, 1.3);
    brush.strokeStyle = '#FFF4DC';
    brush.lineWidth = 2.2;
    brush.beginPath();
    brush.moveTo(26, 8);
    brush.lineTo(26, height - 18);
    // Five stitches from the edge to the thread at x = 26, at heights 40, 92, 144, 196 and 248.
    // They share one path with the long thread and are stroked at once.
    for (let i = 0; i < 5; i++) {
      brush.moveTo(4, 40 + i * 52);
      brush.lineTo(26, 40 + i * 52);
    }
    brush.stroke();
  });

/** Light around a book that waits to be read. */
export const bookLight = () =>
  picture('schools/booklight', BOOK.width + 90, BOOK.height + 90, (brush) => {
    const [w, h] = [BOOK.width + 90, BOOK.height + 90];
    // The soft shadow of a shape beside the picture. Not every browser's canvas has a filter that blurs.
    const { a: scale } = brush.getTransform();
    // Canvas shadows ignore the transform, so blur and offset are multiplied by the scale by hand.
    // The shape itself ends at x = -42, left of the picture; its shadow, moved by w = 300, lies
    // from 34 to 258. At scale 2 that offset has to be 600 pixels.
    brush.shadowColor = fade('#FFE27A', 0.95);
    brush.shadowBlur = 32 * scale;
    brush.shadowOffsetX = w * scale;
    brush.beginPath();
    brush.roundRect(34 - w, 34, w - 76, h - 76, 16);
    brush.fill();
  });

/** A sweep of the dry brush behind what has just been learned. */
export const learnedSweep = () =>
  picture('schools/sweep', 640, 170, (brush) => {
    const stroke = brush.createLinearGradient(0, 0, 640, 0);
    for (const [at, opacity] of [
      [0, 0],
      [0.14, 0.9],
      [0.84, 0.88],
      [1, 0],
    ] as const)
      stroke.addColorStop(at, fade('#2A120A', opacity));
    brush.fillStyle = stroke;
    for (let i = 0; i < 22; i++) {
      // Strokes near the middle reach farthest out, and the remainder by three makes the ends
      // ragged: stroke 0 is inset by 88, stroke 11 by 28, stroke 12 by 8.
      const [y, inset] = [14 + i * 6.4, Math.abs(i - 11) * 8 + (i % 3) * 14];
      brush.beginPath();
      brush.moveTo(inset, y);
      brush.quadraticCurveTo(320, y - 9, 640 - inset * 0.8, y + 3);
      brush.quadraticCurveTo(320, y + 8, inset, y + 7);
      brush.fill();
    }
    brush.strokeStyle = fade('#FFCF6A', 0.8);
    brush.lineWidth = 2;
    brush.beginPath();
    brush.moveTo(70, 20);
    brush.quadraticCurveTo(320, 6, 570, 22);
    brush.moveTo(70, 150);
    brush.quadraticCurveTo(320, 162, 570, 148);
    brush.stroke();
  });

/** The board that hangs beside a school's door. */
export const hangingBoard = (height: number) =>
  picture('schools/hanging', 86, height, (brush) => board(brush, 86, height, 9, true));
