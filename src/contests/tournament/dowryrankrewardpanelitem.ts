/*
 * Draws one row of the rank awards: a banner picture or a text for the places, and the packet's
 * items in the cells.
 */
import type { item } from '../../common/item';
import { fillCells } from '../../common/item';
import { getPacketCF, getTips } from '../../data/configdata';
import { Component, type Label, type Picture, type Sprite } from '../../engine';
import type { TPkTournamentRankAwardCF } from '../../proto';

/** What a place on the list of givers is worth. */
export class dowryrankrewardpanelitem extends Component {
  sprite_RankIcon!: Sprite;
  /** Of the first three places. */
  silkBannerFrames: readonly Picture[] = [];
  label_RankRange!: Label;
  cells!: readonly item[];

  updateItem(_index: number, { irankstart, irankend, ipktid }: Readonly<TPkTournamentRankAwardCF>): void {
    // Places count from 1, frames from 0: the range 1 to 1 takes frame 0. A range such as 4 to 10,
    // or a single place beyond the frames, gets undefined and is shown as text.
    const banner = irankstart === irankend ? this.silkBannerFrames[irankstart - 1] : undefined;
    this.sprite_RankIcon.node.active = banner !== undefined;
    this.sprite_RankIcon.picture = banner ?? null;
    this.label_RankRange.text = banner ? '' : this.rangeOf(irankstart, irankend);
    fillCells(this.cells, getPacketCF(ipktid)?.vitemlist ?? []);
  }
  protected rangeOf(first: number, last: number): string {
    return getTips('rankarea', first, last);
  }
}
