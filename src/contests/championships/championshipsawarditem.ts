import type { item } from '../../common/item';
import { fillCells } from '../../common/item';
import { thingsIn } from '../../data/datamanager';
import { Component, type Node } from '../../engine';
import type { TChampionShipsSeasonAwardCF } from '../../proto';
import type { championshipsrankicon } from './championshipsrankicon';

export interface SeasonAward {
  readonly award: TChampionShipsSeasonAwardCF;
  readonly isOwn: boolean;
}

/** What a season is worth to whoever ends it in this grade; the player's own one is lit. */
export class championshipsawarditem extends Component {
  rankicon!: championshipsrankicon;
  cells!: readonly item[];
  highlight!: Node;

  updateItem(_index: number, { award, isOwn }: SeasonAward): void {
    this.rankicon.setData(award.igradelvl);
    this.highlight.active = isOwn;
    fillCells(this.cells, thingsIn(award.igiftid));
  }
}
