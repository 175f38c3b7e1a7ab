/*
 * Lays the pieces of the ranking boards side by side on one canvas, each painted from its own
 * origin after a shift that is undone again. It stops early if the canvas gives no 2D brush.
 */
import type { Brush, Picture } from '../../engine/picture';
import { kindBanner, kindChosen, likeSign, placeLantern, podiumStage, silkBanner } from './index';

/** Everything that the ranking boards are made of. */
export default async (canvas: HTMLCanvasElement) => {
  canvas.width = 1280;
  canvas.height = 840;
  const brush = canvas.getContext('2d') as Brush | null;
  if (!brush) return;
  brush.fillStyle = '#8A7A60';
  brush.fillRect(0, 0, canvas.width, canvas.height);
  const show = (picture: Picture, x: number, y: number) => {
    brush.save();
    brush.translate(x, y);
    picture.paint?.(brush);
    brush.restore();
  };
  for (let i = 0; i < 7; i++) show(kindBanner(i + 1), 20, 20 + i * 112);
  // Painted after the banners, 6 units up and left of the first, so it lies on top of that one.
  show(kindChosen(), 14, 14);
  show(podiumStage(), 360, 20);
  for (const place of [1, 2, 3]) show(silkBanner(place), 780 + place * 70, 40);
  show(placeLantern(), 1070, 40);
  show(likeSign(false), 850, 140);
  show(likeSign(true), 920, 140);
};
