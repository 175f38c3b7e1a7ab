/*
 * Lays the war's pictures out on one wide canvas for viewing side by side. Three stretches of land
 * go down first as the backdrop, then four houses, fifteen lanterns and the smoke, so the order of
 * the calls decides what covers what.
 */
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
  // Five shapes run across and zero to two taken stars run down.
  for (const place of [0, 1, 2, 3, 4])
    for (const taken of [0, 1, 2]) put(greatLantern(taken ? 'enemy' : 'own', place, taken), 1320 + place * 120, 60 + taken * 130);
  put(warSmoke(), 1600, 460);
};
