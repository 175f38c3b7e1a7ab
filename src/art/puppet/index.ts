import type { FigureData } from '../../engine/figuredata';
import type { Picture } from '../../engine/picture';
import { buildBeauty } from './beauties';
import type { Size } from './craft';
import { buildGeneral } from './general';
import { drawFigure } from './still';

export type { Size } from './craft';
export { CAST } from './traits';
export { drawFigure };

/** A general's puppet from the id; `look` counts the costumes. 300 units high, facing right, origin between the feet. */
export function generalFigure(id: number, look = 0, size: Size = 'full'): FigureData {
  return buildGeneral(id, look, size);
}

export function beautyFigure(id: number, look = 0, size: Size = 'full'): FigureData {
  return buildBeauty(id, look, size);
}

export type Shape = 'full' | 'half' | 'head' | 'battle';

/** Size of a still picture, its scale, and where the feet stand in it. */
const FRAMES: Record<Shape, { width: number; height: number; scale: number; x: number; y: number; size: Size }> = {
  full: { width: 360, height: 440, scale: 1, x: 180, y: 424, size: 'full' },
  half: { width: 180, height: 262, scale: 1.24, x: 76, y: 416, size: 'full' },
  head: { width: 96, height: 96, scale: 0.68, x: 49, y: 226, size: 'full' },
  battle: { width: 210, height: 250, scale: 0.56, x: 105, y: 240, size: 'battle' },
};

/** A medal shows a head alone: cut weapons and flags would only confuse it. */
const HIDDEN: Record<Shape, readonly string[]> = {
  full: ['halo'],
  half: ['halo', 'ground'],
  head: ['halo', 'ground', 'weapon', 'farmace', 'hand', 'farhand', 'shield', 'flag0', 'flag1', 'flag2', 'flag3', 'quiver'],
  battle: ['halo'],
};

function still(kind: string, build: (size: Size) => FigureData, shape: Shape): Picture {
  const { width, height, scale, x, y, size } = FRAMES[shape];
  return {
    key: `puppet/${kind}/${shape}`,
    width,
    height,
    paint: (brush) => {
      brush.save();
      brush.beginPath();
      brush.rect(0, 0, width, height);
      brush.clip();
      brush.translate(x, y);
      const data = build(size);
      // Guards are taller than others, but cards and medals have one height.
      const tall = shape === 'half' || shape === 'head' ? (data.bones.find((bone) => bone.name === 'body')?.scaleY ?? 1) : 1;
      brush.scale(scale / tall, scale / tall);
      drawFigure(brush, data, '', 0, HIDDEN[shape]);
      brush.restore();
    },
  };
}

/** A general as a still picture on clear ground: standing, as half figure for cards, or a square head for medals. */
export function generalPicture(id: number, shape: Shape, look = 0): Picture {
  return still(`general/${id}/${look}`, (size) => buildGeneral(id, look, size), shape);
}

export function beautyPicture(id: number, shape: Shape, look = 0): Picture {
  return still(`beauty/${id}/${look}`, (size) => buildBeauty(id, look, size), shape);
}
