/*
 * Paints eight banners in two columns and four rows. Names count to five within a group, so the
 * sixth is the first of noticebanner_2.
 */
import { bannerPicture } from './banner';

export default async (canvas: HTMLCanvasElement) => {
  canvas.width = 1160;
  canvas.height = 640;
  const brush = canvas.getContext('2d')!;
  brush.fillStyle = '#F3E6C8';
  brush.fillRect(0, 0, 1160, 640);
  for (let i = 0; i < 8; i++) {
    brush.save();
    brush.translate(10 + (i % 2) * 575, 5 + Math.floor(i / 2) * 158);
    bannerPicture(`banner/noticebanner_${1 + Math.floor(i / 5)}/banner_${1 + (i % 5)}`).paint?.(brush);
    brush.restore();
  }
};
