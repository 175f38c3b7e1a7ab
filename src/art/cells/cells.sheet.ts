/*
 * Lays out head frames, role pictures, crests and other cell pictures side by side on one canvas.
 * Fonts are awaited first, then each picture goes through `put`, and whatever is put later lies on
 * top, so backgrounds come before what they carry.
 */
import type { Brush, Picture } from '../../engine/picture';
import { emblem } from '../emblem';
import { loadFonts } from '../fonts';
import { tilePicture } from '../kit';
import { generalPicture } from '../puppet';
import * as cells from './index';

const SCALE = 1.5;

function put(brush: Brush, picture: Picture, x: number, y: number, size = picture.width): void {
  // A canvas of its own keeps a painter's transforms and clips away from the sheet. A frame 128
  // wide gets 192 pixels here, whatever `size` it is later drawn at.
  const canvas = new OffscreenCanvas(Math.ceil(picture.width * SCALE), Math.ceil(picture.height * SCALE));
  const inner = canvas.getContext('2d');
  if (!inner) return;
  inner.scale(SCALE, SCALE);
  picture.paint?.(inner);
  brush.drawImage(canvas, x, y, size, (size * picture.height) / picture.width);
}

export default async (canvas: HTMLCanvasElement) => {
  // Setting the size resets the context, so it must come before the scale; 1500 by 900 pixels then
  // hold 1000 by 600 units.
  canvas.width = 1500;
  canvas.height = 900;
  const brush = canvas.getContext('2d');
  if (!brush) return;
  brush.scale(SCALE, SCALE);
  brush.fillStyle = '#E9D9B4';
  brush.fillRect(0, 0, 1000, 600);
  await loadFonts([{ font: '58px "Ma Shan Zheng"', text: '?' }]);
  const ids = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 21, 22, 23, 24, 25, 26, 27];
  ids.forEach((id, i) => {
    // Nine to a row: index 9 starts the second row at (10, 126).
    const [x, y] = [10 + (i % 9) * 108, 10 + Math.floor(i / 9) * 116];
    put(brush, generalPicture(20001 + i * 3, 'head'), x + 10, y + 10, 84);
    // Painted after the head to lie over it; the offset of 10 centres 84 within 104.
    put(brush, cells.headBorder(id, emblem), x, y, 104);
  });
  ['male1', 'female1', 'male2', 'female2', 'male3', 'female3'].forEach((name, i) => {
    put(brush, tilePicture(5), 10 + i * 108, 245, 100);
    put(brush, cells.rolePicture(name)!, 16 + i * 108, 251, 88);
  });
  put(brush, tilePicture(4), 660, 245, 100);
  put(brush, cells.unknownHead(), 666, 251, 88);
  [1, 2, 3, 4].forEach((grade, i) => {
    put(brush, tilePicture(5), 10 + i * 120, 370, 100);
    put(brush, cells.gradeCrest(grade), 2 + i * 120, 360);
  });
  put(brush, tilePicture(3), 500, 370, 100);
  put(brush, cells.chosenFrame(), 488, 358);
  put(brush, tilePicture(3), 630, 370, 100);
  put(brush, cells.chosenFrame('blue'), 618, 358);
  put(brush, cells.heartPicture(), 750, 370);
  put(brush, cells.twinkle(), 840, 370);
  put(brush, cells.cornerFlag(), 840, 420);
  put(brush, tilePicture(3), 10, 490, 100);
  put(brush, cells.cellShade(), 10, 490);
  put(brush, cells.footPlate(), 130, 490);
};
