/*
 * Shows the pieces of both wheels on one canvas, the round wheel put together on the left and the
 * lamp square on the right; later pieces cover earlier ones, so the order matters.
 */
import type { Picture } from '../../engine/picture';
import {
  lampBoard,
  lampCrown,
  lampPlace,
  runningLamp,
  treasureMark,
  wheelCell,
  wheelHeart,
  wheelKnob,
  wheelPointer,
  wheelRing,
} from '.';

/** The lucky wheels in pieces. */
export default (canvas: HTMLCanvasElement) => {
  canvas.width = 1500;
  canvas.height = 620;
  const brush = canvas.getContext('2d');
  if (!brush) return;
  brush.fillStyle = '#6A2A20';
  brush.fillRect(0, 0, 1500, 620);
  const put = (picture: Picture, x: number, y: number, angle = 0) => {
    brush.save();
    brush.translate(x, y);
    brush.rotate((angle * Math.PI) / 180);
    // Stepping back by half the size makes x and y the picture's middle, and the turn goes about
    // that point.
    brush.translate(-picture.width / 2, -picture.height / 2);
    picture.paint?.(brush);
    brush.restore();
  };
  put(wheelHeart(), 300, 310);
  put(wheelRing(12), 300, 310);
  put(wheelPointer(), 300, 310, 75);
  put(wheelKnob(), 300, 310);
  put(wheelCell(12, 'lit'), 660, 120);
  put(wheelCell(12, 'out'), 660, 300);
  put(lampBoard(760, 360), 1110, 240);
  put(lampCrown(), 1110, 80);
  put(lampPlace(false), 900, 250);
  put(lampPlace(true), 1000, 250);
  put(treasureMark(), 975, 225);
  put(runningLamp(), 1100, 250);
};
