import type { Picture } from '../../engine/picture';
import { housePicture, lotusLamp, millSails, plot, scaffold, storeBubble } from './houses';
import { driftingChest, raiderBoat, raiderFlagship } from './ships';

/** Everything that stands on the isles or lies off them. */
export default (canvas: HTMLCanvasElement) => {
  Object.assign(canvas, { width: 1700, height: 1000 });
  const brush = canvas.getContext('2d')!;
  brush.fillStyle = '#E9DDB8';
  brush.fillRect(0, 0, canvas.width, canvas.height);
  const line = (pictures: readonly (Picture | null)[], y: number) => {
    let x = 10;
    for (const picture of pictures) {
      if (!picture) continue;
      brush.save();
      brush.translate(x, y - picture.height);
      picture.paint?.(brush);
      brush.restore();
      x += picture.width + 14;
    }
  };
  for (const age of [1, 2])
    line(
      [1, 2, 3, 4, 5, 6, 7, 8].map((kind) => housePicture(10 * kind + age)),
      age * 300,
    );
  const small = [scaffold(), plot(true), plot(false), lotusLamp(true), lotusLamp(false), storeBubble(true), storeBubble(false)];
  line([...small, millSails(true).picture, raiderBoat(), raiderBoat(true), driftingChest()], 780);
  line([raiderFlagship(), raiderFlagship(true)], 1000);
};
