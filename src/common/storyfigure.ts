import { HERO, neckOf } from '../art/puppet';
import type { beauty } from '../beauties/beauty';
import { getItemCF } from '../data/configdata';
import { petType } from '../data/constants';
import { getBeautyCharacter, getPetCharacter } from '../data/datamanager';
import type { Node } from '../engine';
import type { pet } from '../generals/pet';
import { ITEMTYPE_BEAUTY } from '../proto';

/** Height of a chin that the box with the words doesn't reach, in units of a figure. */
const CHIN = 190;
const BODY = 300;
/** Women's heads are smaller on taller bodies: they come so much closer that faces talk at the same height. */
const CLOSER = 1.32;

/** Somebody who speaks in a story: the player, a beauty, or a general, who may come with the number of a form behind his own. */
export function figureOf(id: number): Node | null {
  const base = id > 200_000 && id < 300_000 ? Math.floor(id / 10) : id;
  const item = getItemCF(base);
  if (!item && base !== HERO) return null;
  if (item?.shitemtype === ITEMTYPE_BEAUTY) {
    const node = getBeautyCharacter(base, petType.petBody);
    node?.getComponent<beauty>('beauty')?.setData(base);
    if (node) {
      node.scale *= CLOSER;
      node.y -= BODY * (CLOSER - 1);
    }
    return node;
  }
  const node = getPetCharacter(base, petType.petBody);
  node?.getComponent<pet>('pet')?.initHero(id);
  // Whoever is small, or crouches, is lifted until the head looks over the words.
  if (node) node.y += Math.max(0, CHIN - neckOf(base).y);
  return node;
}
