/*
 * Works out which suits to list for a general and how many pieces of each count, then hands them
 * to the list or shows the hint for an empty one. Suits come from two sources, the pieces he wears
 * and his own suit record, which meet in one map so that no suit is entered twice.
 */
import { getNumberValue } from '../../data/configdata';
import { PetSearchType } from '../../data/constants';
import { getPetEquipInfo } from '../../data/datamanager';
import type { Node } from '../../engine';
import type { TGeneralDb } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { scrollview } from '../../shell/widgets/scrollview';
import { positions } from './equiplist';

const WHOLE = 6;
export interface SuitEffect {
  readonly suit: number;
  readonly count: number;
}

/** The suits that a general wears something of, and which of their effects are with him. */
export class equipsuiteffectivepanel extends panelbase {
  override bHideClickOut = true;
  list!: scrollview;
  emptytip!: Node;

  override show(father: PanelOwner | null, general?: TGeneralDb | null, searchType: number = PetSearchType.Search_Self): void {
    super.show(father, true, true);
    const worn = searchType === PetSearchType.Search_Other ? general?.mequipgrid : getPetEquipInfo(general?.igeneralinsid ?? 0);
    if (!general || !worn) return;
    const counts = new Map<number, number>();
    for (const place of positions) {
      const id = worn[place]?.iequipmentid;
      // An empty place has no equipment number and gives suit 0, which is left out like a piece
      // without a suit.
      const suit = id ? getNumberValue('equipbase', id, 'suit_id') : 0;
      if (suit) counts.set(suit, 0);
    }
    for (const key of Object.keys(general.msuit).map(Number)) {
      // A key holds both numbers: 12004 is suit 12 with count 4. Where several keys name one suit,
      // the highest count stays; a suit that is only worn keeps its 0 and is shown unlit.
      const suit = Math.floor(key / 1000);
      counts.set(suit, Math.max(counts.get(suit) ?? 0, key % 10));
    }
    const effects = [...counts]
      .sort(([a], [b]) => a - b)
      // A whole suit has its first effect twice.
      .flatMap(([suit, count]): SuitEffect[] => [{ suit, count }, ...(count >= WHOLE ? [{ suit, count: 2 }] : [])]);
    this.list.show(effects, { at: 0 });
    this.list.node.active = effects.length > 0;
    this.emptytip.active = effects.length === 0;
  }
}
