/*
 * Lays the books, letters and scroll parts on one canvas. Order counts where they overlap: the
 * title slip follows its cover, and the rods follow the scroll paper, centred on its two ends at
 * 360 and 1078.
 */
import { bookCover, bookLeaf, lanternSign, letterPaper, openBook, scrollPaper, scrollRod, titleSlip } from './index';

export default async (canvas: HTMLCanvasElement) => {
  canvas.width = 1500;
  canvas.height = 1020;
  const brush = canvas.getContext('2d');
  if (!brush) return;
  brush.fillStyle = '#8A7A60';
  brush.fillRect(0, 0, 1500, 1020);
  for (const [picture, x, y] of [
    [bookCover(), 20, 20],
    [titleSlip(), 80, 60],
    [lanternSign(), 200, 260],
    [openBook(1012, 476, 440), 470, 20],
    [bookLeaf(300, 440), 1160, 30],
    [letterPaper(false), 20, 520],
    [letterPaper(true), 20, 720],
    [scrollPaper(), 360, 540],
    [scrollRod(), 343, 530],
    [scrollRod(), 1061, 530],
  ] as const) {
    brush.save();
    brush.translate(x, y);
    picture.paint?.(brush);
    brush.restore();
  }
};
