/*
 * Paints the women in bands down one tall canvas, each band with its own fixed offsets, spacing
 * and scale. Every picture goes through one helper that moves and scales the brush, runs a drawing
 * callback and puts the brush back, so a callback draws around its own origin and leaves no state
 * behind for the next. The rows are laid out for 28 women; with more, the upper bands would run
 * into those below them.
 */
import { drawFigure } from './still';
import { beautyFigure, beautyPicture } from './woman';
import { MOODS } from './womanface';
import { WOMEN } from './women';

/** Time in seconds at which each gesture shows best. */
const MOMENTS: readonly (readonly [string, number])[] = [
  ['idle', 0],
  ['greet', 0.45],
  ['give', 0.8],
  ['dance', 0.6],
  ['dance', 1.7],
  ['strike', 0.2],
  ['strike', 0.36],
  ['cast', 0.4],
  ['drink', 0.9],
  ['hurt', 0.1],
  ['victory', 0.45],
  ['putoff01', 0.3],
  ['walk', 0.02],
  ['dead', 0.52],
];

/** All of them; faces in every mood; costumes; gestures; cards, medals and small figures. */
export default async (canvas: HTMLCanvasElement) => {
  // Setting the width or height clears a canvas and resets its brush, so both come before any
  // painting.
  canvas.width = 2000;
  canvas.height = 7560;
  const brush = canvas.getContext('2d')!;
  brush.fillStyle = '#F0DCA9';
  brush.fillRect(0, 0, canvas.width, canvas.height);
  // The move comes before the scaling, so x and y stay sheet pixels at any scale.
  const at = (x: number, y: number, scale: number, draw: () => void) => {
    brush.save();
    brush.translate(x, y);
    brush.scale(scale, scale);
    draw();
    brush.restore();
  };
  const hidden = ['halo'];

  for (const [i, id] of WOMEN.entries())
    at(130 + (i % 7) * 285, 560 + Math.floor(i / 7) * 590, 1.3, () => drawFigure(brush, beautyFigure(id), { hidden }));

  for (const [row, id] of [30022, 30012, 30020, 30018, 30016].entries())
    for (const [i, mood] of Object.keys(MOODS).entries())
      at(140 + i * 245, 2640 + row * 270, 1, () => {
        // The clip is set before the scaling, so each face gets a window of 230 by 260 sheet
        // pixels.
        brush.save();
        brush.beginPath();
        brush.rect(-110, -215, 230, 260);
        brush.clip();
        brush.scale(2.9, 2.9);
        // Moving after scaling counts in the figure's own units: a point at height -232 lands on
        // the cell's origin.
        brush.translate(0, 232);
        const data = beautyFigure(id);
        drawFigure(brush, data, { hidden: ['halo', 'thing', 'hand', 'canopy'], animation: `mood_${mood}`, time: 0.01 });
        brush.restore();
      });

  for (const [i, id] of WOMEN.entries())
    for (const look of [0, 1, 2])
      at(60 + (i % 7) * 284 + look * 88, 4240 + Math.floor(i / 7) * 260, 0.62, () =>
        drawFigure(brush, beautyFigure(id), { hidden: ['halo', 'ground', 'load'], skin: `0${look + 1}` }),
      );

  for (const [row, id] of [30020, 30016, 30012, 30015].entries())
    for (const [i, [animation, time]] of MOMENTS.entries())
      at(70 + i * 143, 5330 + row * 270, 0.66, () => drawFigure(brush, beautyFigure(id), { hidden, animation, time }));

  for (const [i, id] of WOMEN.entries()) {
    at(8 + (i % 14) * 142, 6170 + Math.floor(i / 14) * 200, 0.73, () => beautyPicture(id, 'half').paint!(brush));
    at(10 + (i % 14) * 142, 6590 + Math.floor(i / 14) * 140, 1.3, () => beautyPicture(id, 'head').paint!(brush));
    at(70 + (i % 14) * 142, 7020 + Math.floor(i / 14) * 190, 0.5, () =>
      drawFigure(brush, beautyFigure(id, 0, 'battle'), { hidden }),
    );
    at(40 + i * 69, 7320, 0.22, () => drawFigure(brush, beautyFigure(id, 0, 'tiny'), { hidden }));
    at(40 + i * 69, 7400, 0.15, () => drawFigure(brush, beautyFigure(id, 0, 'tiny'), { hidden }));
  }
};
