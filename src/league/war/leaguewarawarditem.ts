import type { item } from '../../common/item';
import { fillCells } from '../../common/item';
import { thingsIn } from '../../data/datamanager';
import { Component, type Label, type Picture, type Sprite } from '../../engine';
import type { TRankAwardCF } from '../../proto';

/** What a place inside the league, or a range of places, is worth. */
export class leaguewarawarditem extends Component {
  medal!: Sprite;
  /** Of the first three places. */
  medals!: readonly Picture[];
  lblrank!: Label;
  cells!: readonly item[];

  updateItem(_index: number, { irankmin, irankmax, igiftid }: TRankAwardCF): void {
    const medal = irankmin === irankmax ? this.medals[irankmin - 1] : undefined;
    this.medal.node.active = medal !== undefined;
    if (medal) this.medal.picture = medal;
    this.lblrank.text = medal ? '' : irankmin === irankmax ? String(irankmin) : `${irankmin}~${irankmax}`;
    fillCells(this.cells, thingsIn(igiftid));
  }
}
