/*
 * Paints a contact sheet of emblems onto the canvas it is handed, twenty to a row, each with its
 * name below. The list of names sets the height of the canvas, then the fonts that the pictures
 * ask for are loaded, and only then is each cell painted. The average time per cell goes to the
 * console.
 */
import { fontOf, loadFonts } from '../fonts';
import { paperTexture, type Quality, tilePicture } from '../kit';
import { EMBLEM_SIZE, emblem } from './index';
import { motifs } from './motifs';

const numbered = (prefix: string, count: number, first = 1) => Array.from({ length: count }, (_, i) => `${prefix}${i + first}`);

/** All motifs first, then what the names of the game's pictures turn into. */
export default async (canvas: HTMLCanvasElement) => {
  const names = [
    ...Object.keys(motifs).map((name) => `item_${name}`),
    ...numbered('item_', 77),
    ...numbered('skill', 30),
    ...numbered('buff_', 18),
    ...numbered('talent_', 9),
    ...[
      'attribute1',
      'attribute2',
      'attribute3',
      'attribute3_gray',
      ...numbered('beautynature', 4),
      ...numbered('skillcareer', 3),
      ...numbered('skillcareerfont', 3),
    ],
    ...numbered('school', 8),
    ...numbered('embattle', 8),
    ...[1, 2, 3, 4, 5].flatMap((suit) => numbered('equip_', 6, suit * 10 + 1)),
  ];
  const [columns, cell] = [20, 80];
  canvas.width = columns * cell;
  // A row takes 92, the cell's 80 and 12 for the caption, so 41 names need three rows and a height
  // of 284.
  canvas.height = Math.ceil(names.length / columns) * (cell + 12) + 8;
  const brush = canvas.getContext('2d');
  if (!brush) return;
  paperTexture(canvas.width, canvas.height).paint?.(brush);
  const pictures = names.map(emblem);
  // A canvas draws text with whatever font is ready at that moment, so this wait comes before any
  // painting and stays out of the measured time.
  await loadFonts([...pictures.flatMap((picture) => picture.texts ?? []), { font: fontOf('Noto Serif SC', 10), text: 'abc' }]);
  const start = performance.now();
  for (const [i, picture] of pictures.entries()) {
    const [x, y] = [(i % columns) * cell + 4, Math.floor(i / columns) * (cell + 12) + 4];
    const tile = /^(item|equip)_/.test(names[i]);
    brush.save();
    brush.translate(x, y);
    // The inner save keeps the tile's scale of 0.75 away from the emblem, which is scaled from its
    // own size.
    brush.save();
    brush.scale(72 / 96, 72 / 96);
    if (tile) tilePicture(((i % 6) + 1) as Quality).paint?.(brush);
    brush.restore();
    // On a tile the emblem fills 52 of 72, which leaves 10 on each side; without one it fills 70.
    const size = tile ? 52 : 70;
    brush.translate((72 - size) / 2, (72 - size) / 2);
    brush.scale(size / EMBLEM_SIZE, size / EMBLEM_SIZE);
    picture.paint?.(brush);
    brush.restore();
    brush.font = fontOf('Noto Serif SC', 10);
    brush.fillStyle = '#3E2415';
    brush.textAlign = 'center';
    brush.fillText(names[i].replace('item_', ''), x + 36, y + 83);
  }
  console.log(`${((performance.now() - start) / names.length).toFixed(2)} ms each`);
};
