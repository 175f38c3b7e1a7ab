import { mapScenery, outlands } from './maps';
import { show } from './scenery.sheet';

export default async (canvas: HTMLCanvasElement) => {
  canvas.width = 1920;
  canvas.height = 1440 + 420;
  const brush = canvas.getContext('2d');
  if (!brush) return;
  for (let i = 0; i < 12; i++) show(brush, mapScenery(i + 1), (i % 3) * 640, Math.floor(i / 3) * 360, 638);
  // The long map in one strip: the show's window is one screen wide, so move it.
  const long = outlands();
  for (let i = 0; i < 3; i++) {
    const view = {
      ...long,
      key: `outlands${i}`,
      layers: long.layers.map((layer) => ({ ...layer, x: layer.x - (i - 1) * 1100 * layer.depth })),
    };
    show(brush, view, i * 640, 1450, 640);
  }
};
