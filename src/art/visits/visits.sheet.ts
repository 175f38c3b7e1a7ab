/*
 * Lays the pictures of a visit out on one canvas so that they can be looked at side by side: arms
 * in two dressings on the left, small pieces in both states on the right, curtains below.
 */
import type { Picture } from '../../engine/picture';
import { womanOf } from '../puppet/women';
import {
  armPicture,
  cordLantern,
  costumeMedal,
  type Gesture,
  gestureMedal,
  juiceCup,
  juiceJug,
  lampOil,
  oilGlass,
  PLAYER,
  sash,
  stageCurtain,
} from './index';

/** What a visit to a beauty is played with. */
export default async (canvas: HTMLCanvasElement) => {
  canvas.width = 1500;
  canvas.height = 1150;
  const brush = canvas.getContext('2d')!;
  brush.fillStyle = '#8A6A50';
  brush.fillRect(0, 0, canvas.width, canvas.height);
  // Places a picture by its upper left corner. Some paint callbacks mirror, scale or fade the
  // brush, so each runs between save and restore.
  const draw = (picture: Picture, x: number, y: number) => {
    brush.save();
    brush.translate(x, y);
    picture.paint!(brush);
    brush.restore();
  };
  const { main, trim } = womanOf(30005).wardrobe[0].silks;
  for (const gesture of [0, 1, 2] as const satisfies readonly Gesture[]) {
    draw(armPicture(gesture, { silk: main, trim, skin: '#FDF0DC' }), 10, gesture * 270);
    draw(armPicture(gesture, PLAYER), 470, gesture * 270);
    draw(gestureMedal(gesture), 940 + gesture * 150, 10);
  }
  for (const [i, full] of [true, false].entries()) {
    draw(cordLantern(full), 940 + i * 60, 170);
    draw(juiceCup(full), 1080 + i * 60, 170);
    draw(sash(full), 940, 240 + i * 150);
  }
  draw(juiceJug(), 1220, 150);
  draw(oilGlass(), 1400, 170);
  draw(lampOil(), 1450, 170);
  for (const [i, skin] of ['01', '02', '03', '04'].entries()) draw(costumeMedal(30005, skin), 940 + i * 90, 560);
  draw(stageCurtain('left'), 940, 660);
  // 1130 is 940 plus the curtain's width of 190, so the halves touch.
  draw(stageCurtain('right'), 1130, 660);
};
