import type { item } from '../../common/item';
import { getPacketCF } from '../../data/configdata';
import { extractPacketCF } from '../../data/datamanager';
import { Component, type Node } from '../../engine';
import type { TChampionShipsSeasonAwardCF } from '../../proto';
import type { championshipsrankicon } from './championshipsrankicon';

export interface SeasonAward {
  readonly award: TChampionShipsSeasonAwardCF;
  readonly isOwn: boolean;
}

/** Shows what is in a packet, a cell for each thing. */
export function showPacket(cells: readonly item[], packet: number): void {
  const things = extractPacketCF(getPacketCF(packet));
  for (const [i, cell] of cells.entries()) {
    const thing = things[i];
    cell.node.active = thing !== undefined;
    if (thing) cell.setItem(thing.id, thing.num);
  }
}

/** What a season is worth to whoever ends it in this grade; the player's own one is lit. */
export class championshipsawarditem extends Component {
  rankicon!: championshipsrankicon;
  cells!: readonly item[];
  highlight!: Node;

  updateItem(_index: number, { award, isOwn }: SeasonAward): void {
    this.rankicon.setData(award.igradelvl);
    this.highlight.active = isOwn;
    showPacket(this.cells, award.igiftid);
  }
}
