/*
 * Lays out the drum and the wedding figures on one canvas to be seen side by side: the drum in the
 * upper row with one general, the weddings below.
 */
import { drawFigure, generalFigure } from '../puppet';
import { greatDrum } from './drum';
import { weddingFigure } from './wedding';

/** The drum at rest and beaten, the three weddings, and the matchmaker. */
export default (canvas: HTMLCanvasElement) => {
  // Setting the size also clears the canvas and resets its brush, so it comes before all painting.
  canvas.width = 1900;
  canvas.height = 1040;
  const brush = canvas.getContext('2d');
  if (!brush) return;
  brush.fillStyle = '#8A6A7C';
  brush.fillRect(0, 0, canvas.width, canvas.height);
  const at = (x: number, y: number, draw: () => void) => {
    brush.save();
    brush.translate(x, y);
    draw();
    brush.restore();
  };
  at(200, 440, () => drawFigure(brush, greatDrum()));
  // The times are those of both blows and one late in the fading of the ring.
  for (const [i, time] of [0.12, 0.36, 0.8].entries())
    at(560 + i * 360, 440, () => drawFigure(brush, greatDrum(), { animation: 'idle', time }));
  at(1700, 440, () => drawFigure(brush, generalFigure(20_073)));
  for (const [i, animation] of ['idle01', 'idle02', 'idle03'].entries())
    at(310 + i * 640, 980, () => {
      brush.scale(0.7, 0.7);
      drawFigure(brush, weddingFigure(), { animation, time: 3.2 });
    });
};
