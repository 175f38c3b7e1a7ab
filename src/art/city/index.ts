import type { Picture } from '../../engine/picture';
import { fade, GOLD, INK, VERMILION } from '../brush';

/** How much larger than painted the veil is shown: it is soft, and wider and higher than two screens. */
export const SPOTLIGHT_SCALE = 6;
const VEIL = 720;

/** A veil over everything with a round light in its middle, which shows new players what to touch. */
export const spotlight = (): Picture => ({
  key: 'city/spotlight',
  width: VEIL,
  height: VEIL,
  paint(brush) {
    const middle = VEIL / 2;
    const light = brush.createRadialGradient(middle, middle, 60 / SPOTLIGHT_SCALE, middle, middle, 104 / SPOTLIGHT_SCALE);
    light.addColorStop(0, 'rgba(24,8,4,0)');
    light.addColorStop(1, 'rgba(24,8,4,0.62)');
    brush.fillStyle = light;
    brush.fillRect(0, 0, VEIL, VEIL);
  },
});

/** The hand that shows new players what to touch; the tip of its finger is the picture's upper left. */
export const pointingHand = (): Picture => ({
  key: 'city/hand',
  width: 108,
  height: 104,
  paint(brush) {
    brush.save();
    brush.translate(22, 10);
    brush.rotate(-0.5);
    brush.lineJoin = 'round';
    const part = (path: string, fill: string | CanvasGradient, edge = 3) => {
      const shape = new Path2D(path);
      brush.fillStyle = fill;
      brush.fill(shape);
      brush.strokeStyle = INK;
      brush.lineWidth = edge;
      brush.stroke(shape);
    };
    const skin = brush.createLinearGradient(-10, 0, 36, 60);
    skin.addColorStop(0, '#FFF2D6');
    skin.addColorStop(1, '#E9B888');
    part('M-4 68L36 68L42 96L-10 96Z', VERMILION);
    part('M-7 62L39 62L40 73L-8 73Z', GOLD);
    part(
      'M-8 30Q-20 24 -19 35L-6 60Q-4 64 2 64L32 64Q38 62 38 50L38 32Q38 25 30 26L12 24L12 5Q11 -4 3 -4Q-6 -4 -6 5L-5 34Z',
      skin,
    );
    brush.lineWidth = 2;
    brush.strokeStyle = fade(INK, 0.75);
    for (const x of [13, 21.5, 30]) {
      brush.beginPath();
      brush.moveTo(x, 27);
      brush.lineTo(x, 41);
      brush.stroke();
    }
    brush.restore();
  },
});

/** A ripple of light on what is to be touched. */
export const touchRing = (side = 96): Picture => ({
  key: `city/touchring/${side}`,
  width: side,
  height: side,
  paint(brush) {
    const middle = side / 2;
    for (const [width, colour] of [
      [9, fade('#FFC25A', 0.35)],
      [4.5, '#FFE08A'],
      [1.6, '#FFFBE6'],
    ] as const) {
      brush.beginPath();
      brush.arc(middle, middle, middle - 7, 0, Math.PI * 2);
      brush.lineWidth = width;
      brush.strokeStyle = colour;
      brush.stroke();
    }
  },
});
