import { outlands } from './maps';
import { show } from './scenery.sheet';

export default async (canvas: HTMLCanvasElement) => {
  canvas.width = 1920;
  canvas.height = 420;
  const brush = canvas.getContext('2d');
  if (!brush) return;
  // The long map in one strip: the show's window is one screen wide, so move it.
  const long = outlands();
  for (let i = 0; i < 3; i++) {
    const view = {
      ...long,
      key: `outlands${i}`,
      layers: long.layers.map((layer) => ({ ...layer, x: layer.x - (i - 1) * 1100 * layer.depth })),
    };
    show(brush, view, i * 640, 10, 640);
  }
};
