/*
 * Shows the tomb for elements 1 to 3 side by side, each clipped to 480 wide with a gap of 10.
 */
import { lampTomb } from './lamptomb';

export default async (canvas: HTMLCanvasElement) => {
  [canvas.width, canvas.height] = [1470, 450];
  const brush = canvas.getContext('2d');
  for (const element of [1, 2, 3]) {
    brush?.save();
    brush?.translate((element - 1) * 490, 0);
    brush?.beginPath();
    brush?.rect(0, 0, 480, 450);
    brush?.clip();
    if (brush) lampTomb(element).paint?.(brush);
    brush?.restore();
  }
};
