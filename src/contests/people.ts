import { petType } from '../data/constants';
import { getPetCharacter } from '../data/datamanager';
import type { Node } from '../engine';
import { pet } from '../generals/pet';
import { HOT_DATA_HEAD_PIC, HOT_DATA_NICK, type THotDataInfo } from '../proto';

/** How contests show somebody by his card. */

const SOMEBODY = 20_001;
/** The general who stands for him, with his form as the last digit; somebody does where he has chosen none. */
export const generalOf = ({ mhotdata }: Pick<THotDataInfo, 'mhotdata'>): number =>
  Number.parseInt(mhotdata[HOT_DATA_HEAD_PIC] ?? '', 10) || SOMEBODY;

/** His realm and name. */
export const realmAndName = ({ izoneid, mhotdata }: THotDataInfo): string =>
  `${izoneid ? `${izoneid}区` : ' '} ${mhotdata[HOT_DATA_NICK] ?? ''}`;

/** Whoever steps onto a place takes the puppet over from the last one there. */
export function stepOnto(place: Node, general: number): void {
  let figure = place.getComponentInChildren(pet);
  if (!figure) {
    const node = getPetCharacter(general, petType.petBody);
    if (!node) return;
    place.addChild(node);
    figure = node.getComponent(pet);
  }
  figure?.initHero(general, true);
}
