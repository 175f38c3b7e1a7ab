/*
 * Paints a contact sheet of the rooms on one canvas, four to a row, with the matching figure in
 * front. Each room is drawn at half size into its own 640 by 360 cell; 28 owners give seven rows,
 * 2520 high.
 */
import { beautyFigure } from '../puppet';
import { drawFigure } from '../puppet/still';
import { roomOwners, roomPicture } from './index';

/** Natures 婉 and 艳 have a round window. */
const MOON_WINDOWS = [3, 6, 8, 10, 11, 13, 14, 16, 18, 20, 21, 22, 25, 26];

/** Every woman in her room, as the house shows her. */
export default async (canvas: HTMLCanvasElement) => {
  const columns = 4;
  canvas.width = columns * 640;
  canvas.height = Math.ceil(roomOwners.length / columns) * 360;
  const brush = canvas.getContext('2d')!;
  for (const [i, beauty] of roomOwners.entries()) {
    brush.save();
    brush.translate((i % columns) * 640, Math.floor(i / columns) * 360);
    brush.beginPath();
    brush.rect(0, 0, 636, 356);
    brush.clip();
    brush.scale(0.5, 0.5);
    brush.save();
    // 640 - 832 brings x 832 of the room picture to the middle of the cell.
    brush.translate(640 - 832, 0);
    for (const paint of roomPicture(beauty, !MOON_WINDOWS.includes(beauty - 30000)).parts!) paint(brush);
    brush.restore();
    brush.translate(640 + 240, 656);
    brush.scale(1.9, 1.9);
    drawFigure(brush, beautyFigure(beauty));
    brush.restore();
  }
};
