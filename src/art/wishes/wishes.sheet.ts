/*
 * Draws stills of the wish animation in a grid, a row for each draw and a column for each moment.
 */
import { drawFigure } from '../puppet';
import { wishDraw } from '.';

/** One wish and ten, as they rise and open. */
export default (canvas: HTMLCanvasElement) => {
  canvas.width = 1600;
  canvas.height = 1000;
  const brush = canvas.getContext('2d');
  if (!brush) return;
  // On the way, just arrived, just opened, and fading.
  const moments = [0.5, 1.3, 1.95, 2.3];
  for (const [row, [animation, skin]] of [
    ['01', '03'],
    ['10', '02'],
  ].entries())
    for (const [column, time] of moments.entries()) {
      brush.save();
      brush.translate(200 + column * 400, 250 + row * 500);
      // Shrinks the 1280 wide figure to 396.8, just inside a column of 400.
      brush.scale(0.31, 0.31);
      brush.beginPath();
      brush.rect(-640, -360, 1280, 720);
      brush.clip();
      drawFigure(brush, wishDraw(), { animation, skin, time });
      brush.restore();
    }
};
