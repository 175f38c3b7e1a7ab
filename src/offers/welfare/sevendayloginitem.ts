/*
 * Shows one day's gift as a lamp and hands taps on to its owner. It keeps only its day number and
 * the callback; the owner decides which lamp is chosen and tells each one through setSelect.
 */
import type { item } from '../../common/item';
import { extractIDnum } from '../../data/datamanager';
import { Component, type Label, type Picture, type Sprite, scaleTo } from '../../engine';
import type { TSevenDayLoginActvieDetail } from '../../proto';
import { getChineseNumber } from '../../shell/numbers';

/** A lamp for one day's gift; it goes out when the gift is taken. */
export class sevendayloginitem extends Component {
  sprDayBg!: Sprite;
  /** Cold and lit. */
  sprfDayBg!: readonly [Picture, Picture];
  lblDay!: Label;
  cell!: item;
  private day = 0;
  private callback: (day: number) => void = () => {};

  setData({ idayidx, iawardid, iawardnum }: TSevenDayLoginActvieDetail, taken: boolean, callback: (day: number) => void): void {
    Object.assign(this, { day: idayidx, callback });
    // Only the first award fits on the lamp, even if the day gives several.
    const [first] = extractIDnum(iawardid, iawardnum);
    this.cell.setItem(first?.id, first?.num);
    this.cell.showSelectStatusNode(taken);
    this.lblDay.text = getChineseNumber(idayidx);
    this.sprDayBg.picture = this.sprfDayBg[taken ? 0 : 1];
  }
  setSelect(selected: boolean): void {
    // Stops a scaling still under way, so that quick taps don't leave two of them pulling at the
    // same node.
    this.node.stopAllActions();
    this.node.runAction(scaleTo(0.15, selected ? 1.08 : 0.94));
  }
  onBtnClick(): void {
    this.callback(this.day);
  }
}
