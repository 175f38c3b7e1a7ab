/*
 * Lays the valley's pictures out side by side on one canvas, to be looked at together.
 */
import { brazier, floorBoard, floorMist, gateLight, STOREY, storey, veil } from './tower';

export default (canvas: HTMLCanvasElement) => {
  canvas.width = 1980;
  canvas.height = 1400;
  const brush = canvas.getContext('2d')!;
  brush.fillStyle = '#6A6488';
  brush.fillRect(0, 0, canvas.width, canvas.height);
  const draw = (picture: ReturnType<typeof storey>, x: number, y: number) => {
    // Each picture gets a canvas of its own, since the dark storey tints whatever is already
    // painted and would otherwise stain the ground too. A picture without paint stays blank.
    const own = new OffscreenCanvas(picture.width, picture.height);
    picture.paint?.(own.getContext('2d')!);
    brush.drawImage(own, x, y);
  };
  // Four storeys of 208 end at 832, just above the next row at 850.
  for (const kind of [0, 1, 2, 3]) {
    draw(storey(kind, false), 0, kind * STOREY.height);
    draw(storey(kind, true), 650, kind * STOREY.height);
  }
  draw(storey(0, false, true), 1310, 0);
  draw(floorMist(), 1310, 210);
  draw(veil(0), 1280, 300);
  draw(veil(1), 1280, 560);
  draw(gateLight(false), 0, 850);
  draw(gateLight(true), 270, 850);
  draw(brazier(), 560, 850);
  draw(floorBoard(), 680, 850);
};
