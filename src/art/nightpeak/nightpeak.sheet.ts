/*
 * Draws the mountain scene and the street scene one above the other, 720 pixels apart, on a single
 * canvas.
 */
import { show } from '../scenery/scenery.sheet';
import { lampStageScenery, peakScenery } from './scenery';

export default async (canvas: HTMLCanvasElement) => {
  canvas.width = 1280;
  canvas.height = 1440;
  const brush = canvas.getContext('2d');
  if (!brush) return;
  show(brush, peakScenery(), 0, 0, 1280);
  show(brush, lampStageScenery(), 0, 720, 1280);
};
