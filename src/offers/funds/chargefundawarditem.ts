import type { item } from '../../common/item';
import { Component, type Label, type Node } from '../../engine';
import type { TFundAwardDetail } from '../../proto';
import { showFundAward } from './awardcell';

export interface FundDay {
  readonly award: TFundAwardDetail;
  readonly isTaken: boolean;
}

/** One of the awards that a fund pays; the great ones have a lit frame. */
export class chargefundawarditem extends Component {
  index = 0;
  lblDay!: Label;
  cell!: item;
  taken!: Node;

  updateItem(index: number, day: FundDay | null): void {
    this.index = index;
    if (!day) return;
    const { award, isTaken } = day;
    this.lblDay.text = String(award.iday);
    showFundAward(this.cell, award);
    this.cell.showFramEffect(award.ieffecttype === 1);
    this.taken.active = isTaken;
  }
}
