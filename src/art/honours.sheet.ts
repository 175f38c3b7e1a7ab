/*
 * Lays out VIP levels 0 to 15 in rows of eight and the title medals below them in rows of six, on
 * one canvas for viewing.
 */
import { loadFonts } from './fonts';
import { TITLE_MEDALS, titleMedal, vipBadge } from './honours';

export default async (canvas: HTMLCanvasElement) => {
  canvas.width = 1000;
  canvas.height = 420;
  const brush = canvas.getContext('2d')!;
  brush.fillStyle = '#F3E6C8';
  brush.fillRect(0, 0, 1000, 420);
  const all = [
    ...Array.from({ length: 16 }, (_, i) => vipBadge(i)),
    ...Array.from({ length: TITLE_MEDALS }, (_, i) => titleMedal(i + 1)),
  ];
  // Canvas text takes a substitute face while its font is not loaded, so this has to finish before
  // painting.
  await loadFonts(all.flatMap((picture) => picture.texts ?? []));
  all.forEach((picture, i) => {
    brush.save();
    if (i < 16) brush.translate(10 + (i % 8) * 122, 10 + Math.floor(i / 8) * 50);
    else brush.translate(10 + ((i - 16) % 6) * 160, 120 + Math.floor((i - 16) / 6) * 100);
    picture.paint?.(brush);
    brush.restore();
  });
};
