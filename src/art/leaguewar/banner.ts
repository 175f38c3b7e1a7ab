/*
 * Paints the war's banner, two mirrored silks with a board over their inner ends, and a red frame
 * for the screen. The silks must come before the board, which hides where they begin.
 */
import type { Brush, Picture } from '../../engine/picture';
import { curl, fade, GOLD, INK, mix } from '../brush';
import { picture } from '../kit/base';
import { board } from '../kit/panels';
import { solid, upright } from '../scenery/things';

const [WIDTH, HEIGHT] = [860, 96];
export const WAR_BANNER = { width: WIDTH, height: HEIGHT };

/** A silk that hangs out to one side, with a forked end. */
function silk(brush: Brush, side: 1 | -1, colour: string): void {
  // Drawn once for the right and mirrored by side about the middle. The outer points at 418 land
  // on 848 or 12, so 12 stay free at both ends; the notch at 394 makes the fork.
  brush.save();
  brush.translate(WIDTH / 2, 0);
  brush.scale(side, 1);
  const shape = () => {
    brush.moveTo(90, 12);
    brush.lineTo(418, 12);
    brush.lineTo(394, 39);
    brush.lineTo(418, 66);
    brush.lineTo(90, 66);
    brush.closePath();
  };
  solid(brush, upright(brush, 12, 66, mix(colour, '#FFF0C8', 0.22), mix(colour, INK, 0.35)), shape, 1.8);
  brush.strokeStyle = fade('#FFE08A', 0.85);
  brush.lineWidth = 1.6;
  brush.beginPath();
  brush.moveTo(96, 18);
  brush.lineTo(404, 18);
  brush.moveTo(96, 60);
  brush.lineTo(404, 60);
  brush.stroke();
  brush.strokeStyle = fade('#FFF0C8', 0.16);
  brush.lineWidth = 3;
  for (const x of [210, 300]) {
    curl(brush, x, 39, 15, 1.6);
    brush.stroke();
  }
  brush.restore();
}

/** How the war stands: both leagues on their silks, and the stage on the board between them. */
export const warBanner = (): Picture =>
  picture('war/banner', WIDTH, HEIGHT, (brush) => {
    silk(brush, -1, '#2F6FA0');
    silk(brush, 1, '#B8321E');
    brush.save();
    // The board reaches 125 to each side of the middle, while the silks start at 90, so 35 of each
    // lie beneath it.
    brush.translate(WIDTH / 2 - 125, 2);
    board(brush, 250, 88, 12, true);
    brush.restore();
    // The studs sit 112 from the middle, on the board and 13 inside its ends.
    for (const x of [-112, 112]) solid(brush, GOLD, () => brush.arc(WIDTH / 2 + x, 46, 5, 0, Math.PI * 2), 1.3);
  });

/** A red glow around the screen: these houses belong to the others. */
export const enemyFrame = (): Picture =>
  picture(
    'war/enemyframe',
    240,
    240,
    (brush) => {
      for (const [x0, y0, x1, y1] of [
        [0, 0, 60, 0],
        [240, 0, 180, 0],
        [0, 0, 0, 60],
        [0, 240, 0, 180],
      ] as const) {
        // Each side fills the whole square, yet colours only its outer 60, since past the last
        // stop the gradient stays transparent. In the corners two sides overlap and the red is
        // deeper.
        const edge = brush.createLinearGradient(x0, y0, x1, y1);
        edge.addColorStop(0, 'rgba(214,52,28,0.52)');
        edge.addColorStop(0.35, 'rgba(214,52,28,0.18)');
        edge.addColorStop(1, 'rgba(214,52,28,0)');
        brush.fillStyle = edge;
        brush.fillRect(0, 0, 240, 240);
      }
    },
    80,
  );
