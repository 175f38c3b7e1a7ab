/*
 * Paints the rooms of schools 1 to 8 in two columns, with the four grounds in turn.
 */
import { show } from '../scenery/scenery.sheet';
import { roomScenery } from './room';

export default (canvas: HTMLCanvasElement) => {
  canvas.width = 1280;
  canvas.height = 1440;
  const brush = canvas.getContext('2d')!;
  for (let i = 0; i < 8; i++) show(brush, roomScenery(i + 1, 1 + (i % 4)), (i % 2) * 640, Math.floor(i / 2) * 360, 638);
};
