import { beautyFigure, beautyPicture, CAST, drawFigure, generalFigure, generalPicture } from './index';

/** Time in seconds at which each motion shows best. */
const MOMENTS: readonly (readonly [string, number])[] = [
  ['walk', 0],
  ['attack01', 0.18],
  ['attack01', 0.32],
  ['cast', 0.4],
  ['hurt', 0.1],
  ['dead', 0.52],
  ['victory', 0.38],
  ['drink', 0.7],
];

/** Large figures, other costumes and passers-by, every motion, cards and medals, then the whole roster at battle size. */
export default async (canvas: HTMLCanvasElement) => {
  canvas.width = 1800;
  canvas.height = 4640;
  const brush = canvas.getContext('2d')!;
  brush.fillStyle = '#F0D9A4';
  brush.fillRect(0, 0, canvas.width, canvas.height);
  const at = (x: number, y: number, scale: number, draw: () => void) => {
    brush.save();
    brush.translate(x, y);
    brush.scale(scale, scale);
    draw();
    brush.restore();
  };

  for (const [i, id] of [20001, 20014, 20010].entries()) at(200 + i * 330, 560, 1.35, () => drawFigure(brush, generalFigure(id)));
  for (const [i, id] of [30001, 30004, 30006].entries()) at(1130 + i * 260, 560, 1.35, () => drawFigure(brush, beautyFigure(id)));
  const actors = [generalFigure(20016), generalFigure(20026), generalFigure(20010), beautyFigure(30005)];
  for (const [row, actor] of actors.entries())
    for (const [i, [name, time]] of MOMENTS.entries())
      at(110 + i * 225, 900 + row * 290, 0.7, () => drawFigure(brush, actor, { animation: name, time }));

  for (const look of [1, 2, 3]) {
    at(1560 + look * 60, 2480, 0.15, () => drawFigure(brush, generalFigure(20003, look, 'tiny')));
    at(1560 + look * 60, 2540, 0.15, () => drawFigure(brush, beautyFigure(30005, look, 'tiny')));
    at(700 + look * 260, 4240, 0.9, () => drawFigure(brush, generalFigure(20003, look)));
    at(-100 + look * 260, 4240, 0.9, () => drawFigure(brush, beautyFigure(30001, look)));
  }
  for (const [i, id] of [20001, 20003, 20005, 20018, 20022, 20010, 20040, 20043].entries()) {
    at(20 + i * 215, 1830, 1.1, () => generalPicture(id, 'half').paint!(brush));
    at(20 + i * 215, 2130, 1.1, () => generalPicture(id, 'head').paint!(brush));
  }
  for (const [i, id] of [30001, 30002, 30003, 30004, 30006, 30012, 30010, 30011].entries()) {
    at(20 + i * 215, 2250, 1.1, () => beautyPicture(id, 'half').paint!(brush));
    at(20 + i * 215, 2550, 1.1, () => beautyPicture(id, 'head').paint!(brush));
  }

  // The three forms of a guard, a vanguard and a sage, large and on medals.
  for (const [i, id] of [20018, 20003, 20010].entries())
    for (const form of [1, 2, 3] as const) {
      const x = 100 + i * 600 + (form - 1) * 195;
      at(x, 4620, 0.95, () => drawFigure(brush, generalFigure(id), { skin: `0${form}` }));
      at(x + 40, 4290, 0.7, () => generalPicture(id, 'head', 0, form).paint!(brush));
    }

  for (const [i, id] of CAST.generals.entries())
    at(90 + (i % 18) * 98, 2860 + Math.floor(i / 18) * 205, 0.5, () => drawFigure(brush, generalFigure(id, 0, 'battle')));
  for (const [i, id] of CAST.beauties.entries())
    at(70 + (i % 14) * 124, 3680 + Math.floor(i / 14) * 190, 0.5, () => drawFigure(brush, beautyFigure(id, 0, 'battle')));
};
