/*
 * Paints the eight signs in two rows of four and five smaller pictures in a row below, on one
 * canvas.
 */
import { emptyStar, glint, linkLine, SIGN, skySign, starHalo, starPlus } from './index';

/** What the beauties' sky is made of. */
export default async (canvas: HTMLCanvasElement) => {
  canvas.width = 4 * SIGN.width;
  // The extra 230 hold the tallest small picture, the halo of 220, which starts 4 lower.
  canvas.height = 2 * SIGN.height + 230;
  const brush = canvas.getContext('2d')!;
  brush.fillStyle = '#1C2A5A';
  brush.fillRect(0, 0, canvas.width, canvas.height);
  const put = (x: number, y: number, paint: (target: typeof brush) => void) => {
    brush.save();
    brush.translate(x, y);
    paint(brush);
    brush.restore();
  };
  for (let i = 0; i < 8; i++) put((i % 4) * SIGN.width, Math.floor(i / 4) * SIGN.height, skySign(i).paint!);
  for (const [i, it] of [starHalo(), emptyStar(), starPlus(), linkLine(), glint()].entries())
    put(i * 240, 2 * SIGN.height + 4, it.paint!);
};
