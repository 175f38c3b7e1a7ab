import type { Picture } from '../../engine/picture';
import { STRETCH, warLand } from './land';
import { greatLantern, warHouse, warSmoke } from './lanterns';

export default async (canvas: HTMLCanvasElement) => {
  canvas.width = 1980;
  canvas.height = 700;
  const brush = canvas.getContext('2d');
  if (!brush) return;
  brush.fillStyle = '#28305F';
  brush.fillRect(0, 0, canvas.width, canvas.height);
  const put = (picture: Picture, x: number, y: number) => {
    brush.save();
    brush.translate(x, y);
    picture.paint!(brush);
    brush.restore();
  };
  for (const i of [0, 1, 2]) put(warLand(i), i * STRETCH, 60);
  const things = [warHouse('enemy', false), warHouse('own', false), warHouse('enemy', true), warHouse('own', true)];
  for (const [i, house] of things.entries()) put(house, 60 + i * 330, 140);
  put(greatLantern('enemy'), 1400, 100);
  put(greatLantern('own'), 1500, 100);
  put(warSmoke(), 1600, 100);
};
