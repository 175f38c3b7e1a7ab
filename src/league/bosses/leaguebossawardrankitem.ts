/*
 * Turns one award step into one row of a list: the index picks the background, the step gives the
 * place or range, and the gift's packet gives the items in the cells.
 */
import type { item } from '../../common/item';
import { fillCells } from '../../common/item';
import { Component, type Label, type Picture, type Sprite } from '../../engine';
import { giftItems } from './guardians';

export interface AwardStep {
  readonly from: number;
  readonly to: number;
  readonly gift: number;
}

/** What a place, or a range of places, by damage is worth. */
export class leaguebossawardrankitem extends Component {
  bg!: Sprite;
  backgrounds!: readonly [Picture, Picture];
  banner!: Sprite;
  banners!: readonly Picture[];
  lblRank!: Label;
  cells!: readonly item[];

  updateItem(index: number, { from, to, gift }: AwardStep): void {
    this.bg.picture = this.backgrounds[index % 2];
    // Only a single place can have a banner: 1 to 1 takes banners[0]. A range such as 4 to 10, or
    // a place beyond the last banner, leaves this undefined, and the label is shown instead.
    const banner = from === to ? this.banners[from - 1] : undefined;
    this.banner.node.active = banner !== undefined;
    if (banner) this.banner.picture = banner;
    this.lblRank.node.active = !banner;
    this.lblRank.text = from === to ? String(from) : `${from}-${to}`;
    fillCells(this.cells, giftItems(gift));
  }
}
