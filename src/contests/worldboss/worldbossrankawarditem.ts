/*
 * Fills one row of the award list with a place or range of places and the things in its packet.
 */
import type { item } from '../../common/item';
import { fillCells } from '../../common/item';
import { thingsIn } from '../../data/datamanager';
import { Component, type Label, type Picture, type Sprite } from '../../engine';
import { showPlace } from '../battlefield/places';

export interface BossAward {
  readonly titlestr: string;
  readonly packageid: number;
  /** One place alone. */
  readonly bNum: boolean;
}

/** What a range of places by damage brings. */
export class worldbossrankawarditem extends Component {
  index = -1;
  sprRank!: Sprite;
  silkbanners!: readonly Picture[];
  lblRank!: Label;
  cells!: readonly item[];

  updateItem(index: number, { titlestr, packageid, bNum }: BossAward): void {
    this.index = index;
    // A single place such as "1" is handed on as the number 1, a range such as "4-10" as 0 beside
    // its text.
    showPlace(this.sprRank, this.silkbanners, this.lblRank, bNum ? Number(titlestr) : 0, titlestr);
    fillCells(this.cells, thingsIn(packageid));
  }
}
