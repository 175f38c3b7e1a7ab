/*
 * Paints a sample sheet: three training papers side by side, and below them the six crests in two
 * rows of three.
 */
import { cardPicture, qualityBoard } from '../kit';
import { classCrest } from './crests';
import { trainingPaper } from './papers';

/** Each paper on its board, and the crests on theirs. */
export default (canvas: HTMLCanvasElement) => {
  canvas.width = 1440;
  canvas.height = 1000;
  const brush = canvas.getContext('2d')!;
  // Pictures are stacked in the order given; save and restore keep one's shift and clipping from
  // the next.
  const draw = (x: number, y: number, ...pictures: ReturnType<typeof classCrest>[]) => {
    for (const { paint } of pictures) {
      brush.save();
      brush.translate(x, y);
      paint?.(brush);
      brush.restore();
    }
  };
  for (const kind of [1, 2, 3]) draw((kind - 1) * 480 + 10, 10, cardPicture('normal', 460, 556), trainingPaper(kind, 460, 556));
  for (const tier of [1, 2, 3, 4, 5, 6] as const) {
    // Tier 5 lands in the second column and row: x = 1 * 480 + 10 = 490, y = 620 + 190 = 810.
    const [x, y] = [((tier - 1) % 3) * 480 + 10, 620 + Math.floor((tier - 1) / 3) * 190];
    draw(x, y, qualityBoard(tier, 440, 130));
    draw(x + 20, y - 30, classCrest(tier));
  }
};
