import type { FigureData } from '../../engine/figuredata';
import type { Picture } from '../../engine/picture';
import type { Size } from './craft';
import { generalFigure } from './general';
import { drawFigure } from './still';
import { FORMS, type Form, GENERAL_IDS } from './traits';
import { beautyFigure, beautyPicture } from './woman';
import { WOMEN } from './women';

export type { Size } from './craft';
export type { Form } from './traits';
export { beautyFigure, beautyPicture, drawFigure, generalFigure };

/** Every id that the game's world names. */
export const CAST = { generals: GENERAL_IDS, beauties: WOMEN };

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

function still(kind: string, build: (size: Size) => FigureData, shape: Shape, skin?: string): Picture {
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
      const unit = scale / tall;
      brush.scale(unit, unit);
      // Of a head, nobody sees the boots.
      const within = [-x / unit, -y / unit, (width - x) / unit, (height - y) / unit] as const;
      drawFigure(brush, data, { skin, hidden: HIDDEN[shape], within });
      brush.restore();
    },
  };
}

/**
 * A general as a still picture on clear ground: standing, as half figure for cards, or a square head for medals; in one of
 * his costumes and in the form that his quality gives him.
 */
export function generalPicture(id: number, shape: Shape, look = 0, form: Form = 1): Picture {
  return still(`general/${id}/${look}/${form}`, (size) => generalFigure(id, look, size), shape, FORMS[form - 1]);
}
