import type { Picture } from '../../engine/picture';
import { headBorder } from './headborder';
import { rolePicture, unknownHead } from './portraits';

export * from './headborder';
export * from './marks';
export * from './portraits';
export * from './words';

/** What cells and heads are dressed with, by its sprite's name: faces, frames and flowers; null for any other name. */
export function cellPicture(name: string, emblem: (name: string) => Picture): Picture | null {
  if (name === 'role_head_1000') return unknownHead();
  const flower = /^flower_([gr])_\d$/.exec(name);
  if (flower) return emblem(flower[1] === 'g' ? 'flower_4' : 'flower_0');
  const border = /^item_(7\d{4})$/.exec(name);
  return border ? headBorder(Number(border[1]), emblem) : rolePicture(name);
}
