import type { Picture } from '../../engine/picture';
import { generalFigure, neckOf } from './general';
import { drawFigure } from './still';
import { FORMS, type Form, GENERAL_IDS } from './traits';
import { beautyFigure, beautyPicture } from './woman';
import { WOMEN } from './women';

export type { Size } from './craft';
export { type Form, HERO } from './traits';
export { beautyFigure, beautyPicture, drawFigure, generalFigure, neckOf };

/** Every id that the game's world names. */
export const CAST = { generals: GENERAL_IDS, beauties: WOMEN };

export type Shape = 'full' | 'half' | 'head' | 'battle';

/** Size of a still picture, its scale, and where the feet stand in it, or for cards and medals the neck. */
const FRAMES = {
  full: { width: 360, height: 440, scale: 1, x: 180, y: 424, size: 'full', by: 'feet' },
  half: { width: 180, height: 262, scale: 1.34, x: 78, y: 128, size: 'full', by: 'neck' },
  head: { width: 96, height: 96, scale: 0.78, x: 46, y: 82, size: 'full', by: 'neck' },
  battle: { width: 210, height: 250, scale: 0.56, x: 105, y: 240, size: 'battle', by: 'feet' },
} as const;

/** A medal shows a head alone: arms, flags and loads would only confuse it. */
const LIMBS = ['weapon', 'hand', 'forearm', 'sleeve', 'upperarm'].flatMap((name) => [name, `far${name}`]);
const BEHIND = ['streamer', 'load', 'flag0', 'flag1', 'flag2', 'flag3', 'fartwin', 'prop', 'pauldron'];
const HIDDEN: Record<Shape, readonly string[]> = {
  full: ['halo'],
  half: ['halo', 'ground'],
  head: ['halo', 'ground', ...LIMBS, ...BEHIND],
  battle: ['halo'],
};

/**
 * A general as a still picture on clear ground: standing, as half figure for cards, or a square head for medals; in one of
 * his costumes and in the form that his quality gives him.
 */
export function generalPicture(id: number, shape: Shape, look = 0, form: Form = 1): Picture {
  const { width, height, scale, x, y, size, by } = FRAMES[shape];
  return {
    key: `puppet/general/${id}/${look}/${form}/${shape}`,
    width,
    height,
    paint: (brush) => {
      const neck = neckOf(id);
      // Cards and medals have one height, whoever is on them.
      const unit = by === 'feet' ? scale : scale / (shape === 'head' ? neck.head : neck.size);
      const [footX, footY] = by === 'feet' ? [x, y] : [x - neck.x * unit, y + neck.y * unit];
      brush.save();
      brush.beginPath();
      brush.rect(0, 0, width, height);
      brush.clip();
      brush.translate(footX, footY);
      brush.scale(unit, unit);
      // Only parts within the picture are painted: a head needs no boots.
      const within = [-footX / unit, -footY / unit, (width - footX) / unit, (height - footY) / unit] as const;
      drawFigure(brush, generalFigure(id, look, size), { skin: FORMS[form - 1], hidden: HIDDEN[shape], within });
      brush.restore();
    },
  };
}
