import { TITLE_MEDALS, titleMedal } from '../art/honours';
import type { Picture } from '../engine';
import type { TItemCF } from '../proto';

/** The medal of a title; an unknown one has the first. */
export function titleIcon({ sasseturl }: TItemCF): Picture {
  const number = Number(sasseturl);
  return titleMedal(number >= 1 && number <= TITLE_MEDALS ? number : 1);
}
