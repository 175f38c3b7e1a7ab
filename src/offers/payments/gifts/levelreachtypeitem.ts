import { getLimitTimeGiftCF } from '../../../data/configdata';
import { getServerTime, type LimitedGift } from '../../../data/datamanager';
import { secondToString } from '../../../data/times';
import { Component, type Label, type Node } from '../../../engine';

/** A gift as the list shows it. */
export interface GiftTab {
  readonly gift: LimitedGift;
  isSelect: boolean;
  readonly hideGapLine: boolean;
  callback(index: number, tab: GiftTab): void;
}

/** One of the gifts that are on sale for a short time: its name, what called it, and how long it stays. */
export class levelreachtypeitem extends Component {
  index = 0;
  selectbg!: Node;
  nodeGapLine!: Node;
  lblTitle!: Label;
  lblReason!: Label;
  lblTime!: Label;
  private tab: GiftTab | null = null;

  override onLoad(): void {
    this.schedule(() => this.countDown(), 1);
  }
  updateItem(index: number, tab: GiftTab | null): void {
    this.index = index;
    this.tab = tab;
    if (!tab) return;
    const about = getLimitTimeGiftCF(tab.gift.id);
    this.lblTitle.text = about?.sname ?? '';
    this.lblReason.text = about?.sasseturl ?? '';
    this.nodeGapLine.active = !tab.hideGapLine;
    this.updateSelect();
    this.countDown();
  }
  updateSelect(): void {
    this.selectbg.active = this.tab?.isSelect ?? false;
  }
  private countDown(): void {
    const { gift } = this.tab ?? {};
    const left = gift?.enableBuy ? gift.overTime - getServerTime() : 0;
    this.lblTime.text = left > 0 ? secondToString(left) : '';
  }

  onBtnClick(): void {
    this.tab?.callback(this.index, this.tab);
  }
}
