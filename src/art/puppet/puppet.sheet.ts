/*
 * Paints one tall contact sheet from top to bottom, each block at a fixed height of its own.
 * Figures and pictures go through `at`, which gives them a local origin and scale and puts the
 * brush back afterwards. The silhouettes are made on a canvas of their own and copied over in one
 * go.
 */
import { CAST, drawFigure, generalFigure, generalPicture } from './index';

/** Everybody, then everybody as a shadow, cards and medals, costumes, forms and small figures. */
export default async (canvas: HTMLCanvasElement) => {
  // Setting a canvas's size clears it and resets its brush, so this has to come before any
  // painting.
  canvas.width = 2592;
  canvas.height = 4230;
  const brush = canvas.getContext('2d')!;
  brush.fillStyle = '#F0DCA9';
  brush.fillRect(0, 0, canvas.width, canvas.height);
  const at = (x: number, y: number, scale: number, draw: () => void) => {
    brush.save();
    brush.translate(x, y);
    brush.scale(scale, scale);
    draw();
    brush.restore();
  };
  const hidden = ['halo'];

  for (const [i, id] of CAST.generals.entries())
    at(120 + (i % 12) * 213, 300 + Math.floor(i / 12) * 330, 0.77, () => drawFigure(brush, generalFigure(id), { hidden }));

  // Holds four rows of 18: the last stands at 150 + 3 * 158 = 624, within the 640 of height.
  const shadows = new OffscreenCanvas(2592, 640);
  const shade = shadows.getContext('2d')!;
  for (const [i, id] of CAST.generals.entries()) {
    shade.save();
    shade.translate(70 + (i % 18) * 144, 150 + Math.floor(i / 18) * 158);
    shade.scale(0.4, 0.4);
    drawFigure(shade, generalFigure(id, 0, 'battle'), { hidden: ['halo', 'ground'] });
    shade.restore();
  }
  // Colours only what is already painted. On the main canvas it would wipe out the background, and
  // the ground shadows are hidden above because they would turn solid too.
  shade.globalCompositeOperation = 'source-in';
  shade.fillStyle = '#1B0C08';
  shade.fillRect(0, 0, 2592, 640);
  brush.drawImage(shadows, 0, 2000);

  for (const [i, id] of CAST.generals.entries()) {
    at(8 + (i % 24) * 108, 2650 + Math.floor(i / 24) * 156, 0.58, () => generalPicture(id, 'half').paint!(brush));
    at(8 + (i % 24) * 108, 3130 + Math.floor(i / 24) * 108, 1.06, () => generalPicture(id, 'head').paint!(brush));
  }
  for (const [i, id] of [20003, 20018, 20010, 20035, 20029, 20005].entries())
    for (const form of [1, 2, 3] as const)
      at(80 + i * 430 + (form - 1) * 140, 3740, 0.6, () => drawFigure(brush, generalFigure(id), { hidden, skin: `0${form}` }));
  for (const [i, id] of [20003, 20018, 20010, 20035, 20029, 20005].entries())
    for (const look of [1, 2, 3])
      at(80 + i * 430 + (look - 1) * 140, 4000, 0.6, () => drawFigure(brush, generalFigure(id, look), { hidden }));
  // The 28 figures end at 50 + 27 * 90 = 2480, inside the width.
  for (const [i, id] of [...CAST.generals.slice(0, 24), 20203, 20223, 20231, 1].entries())
    at(50 + i * 90, 4200, 0.28, () => drawFigure(brush, generalFigure(id, 0, 'tiny'), { hidden }));
};
