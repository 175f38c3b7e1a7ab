/*
 * Wraps each painting part of a scenery in a rounded clip and adds a gold edge as the last part.
 */
import type { Brush, Picture } from '../../engine/picture';
import { scoop } from '../brush';
import { goldLine } from '../kit/surface';
import { gradual, type Scenery } from './stage';

/** A small picture of a scenery, with a golden edge. */
export function postcard(scenery: Scenery, width: number, height: number): Picture {
  const { key, parts = [] } = gradual(scenery, width, height);
  // The clip is set in card units, so it must come before paint, which shifts and scales the
  // brush.
  const inside = (paint: (brush: Brush) => void) => (brush: Brush) => {
    scoop(brush, 1, 1, width - 2, height - 2, 7);
    brush.clip();
    paint(brush);
  };
  return {
    key: `postcard/${key}`,
    width,
    height,
    parts: [...parts.map(inside), (brush) => goldLine(brush, 1.5, 1.5, width - 3, height - 3, 7)],
  };
}
