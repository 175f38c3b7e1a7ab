import type { Brush, Picture } from '../../engine/picture';
import { scoop } from '../brush';
import { glow, raised, wood } from '../kit/surface';

/** What is seen through the frame of a small game, with some more at each side for when it shakes. */
export const VIEW = { width: 1030, height: 506 };

/**
 * The ground of a game: painters get x from the middle and y from the upper edge. Several of them work one after the
 * other, so that a rich picture doesn't hold up the game.
 */
export const backdrop = (name: string, ...painters: readonly ((brush: Brush) => void)[]): Picture => ({
  key: `games/${name}`,
  ...VIEW,
  parts: painters.map((paint) => (brush) => {
    brush.save();
    brush.translate(VIEW.width / 2, 0);
    paint(brush);
    brush.restore();
  }),
});

/** A pool of light. */
export function pool(brush: Brush, x: number, y: number, radius: number, ...colours: string[]): void {
  brush.fillStyle = glow(brush, x, y, radius, ...colours);
  brush.fillRect(x - radius, y - radius, radius * 2, radius * 2);
}

/** The corners stay in the dark, so that eyes go to the middle. */
export function dim(brush: Brush, strength = 0.5, colour = '20,6,4'): void {
  const { width, height } = VIEW;
  brush.save();
  brush.translate(0, height / 2);
  brush.scale(1, height / width);
  const edge = glow(brush, 0, 0, width * 0.62, `rgba(${colour},0)`, `rgba(${colour},0)`, `rgba(${colour},${strength})`);
  brush.fillStyle = edge;
  brush.fillRect(-width / 2, -width / 2, width, width);
  brush.restore();
}

/** A post or a beam of lacquered wood. */
export function timber(brush: Brush, x: number, y: number, width: number, height: number, colour = '#6A3A22'): void {
  brush.save();
  // The wood's grain is painted from the origin on, so the brush goes there first.
  brush.translate(x, y);
  const shape = () => scoop(brush, 0, 0, width, height, 3);
  raised(brush, shape, '#2A120A', 7, 4);
  wood(brush, shape, 0, 0, width, height, colour);
  brush.strokeStyle = '#1E0A06';
  brush.lineWidth = 1.8;
  shape();
  brush.stroke();
  brush.restore();
}
