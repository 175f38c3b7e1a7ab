/*
 * Lays out the kite pictures on one canvas to be looked at together: both kites in two sizes, both
 * desks, the seat markers and the map with the real route.
 */
import { route } from '../../outings/kites/route';
import { kitePicture } from './kite';
import { castleMap, deskPicture, seatArrow, seatRing } from './scenery';

export default (canvas: HTMLCanvasElement) => {
  canvas.width = 1400;
  canvas.height = 760;
  const brush = canvas.getContext('2d')!;
  brush.fillStyle = '#C8D8C0';
  brush.fillRect(0, 0, canvas.width, canvas.height);
  const draw = (picture: ReturnType<typeof seatRing>, x: number, y: number) => {
    // A canvas of its own keeps the shifts and scales that a painter leaves behind from reaching
    // the next picture.
    const own = new OffscreenCanvas(picture.width, picture.height);
    picture.paint?.(own.getContext('2d')!);
    brush.drawImage(own, x, y);
  };
  draw(kitePicture('bamboo'), 0, 0);
  draw(kitePicture('barge'), 340, 0);
  draw(kitePicture('bamboo', 130), 680, 20);
  draw(kitePicture('barge', 130), 830, 20);
  draw(deskPicture('bamboo'), 700, 180);
  draw(deskPicture('barge'), 870, 180);
  draw(seatRing(), 1040, 180);
  draw(seatArrow(), 1180, 180);
  draw(castleMap(route), 20, 300);
};
