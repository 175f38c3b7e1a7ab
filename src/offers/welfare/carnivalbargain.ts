/*
 * Shows one bargain with its goods, old price, VIP condition and buy button. The owner passes in
 * what a tap should do, and the component just calls it.
 */
import type { item } from '../../common/item';
import { getTips } from '../../data/configdata';
import { type Button, Component, type Label, type Node } from '../../engine';
import type { TSaleItemCF } from '../../proto';
import { setButtonString } from '../../shell/nodes';

/** One of a day's two bargains. */
export class carnivalbargain extends Component {
  cell!: item;
  namelabel!: Label;
  lblOriginalPrice!: Label;
  lblviptip!: Label;
  paybutton!: Button;
  /** Beside the price. */
  coin!: Node;
  /**
   * Does nothing until setData brings the real action, so an early tap is harmless.
   */
  private buy: () => void = () => {};

  setData(
    { iitemid, iitemnum, ssalename, irawsalemoney, isalemoney, ilimitviplv }: TSaleItemCF,
    soldOut: boolean,
    buy: () => void,
  ) {
    this.buy = buy;
    this.cell.setItem(iitemid, iitemnum);
    this.namelabel.text = ssalename;
    this.lblOriginalPrice.text = `${getTips('originalprice')}${irawsalemoney}`;
    // A limit of 0 means no condition and clears the text.
    this.lblviptip.text = ilimitviplv ? getTips('viplvbuytip', ilimitviplv) : '';
    // Once sold out, the button is disabled and loses its coin, as it then carries words instead
    // of a price.
    this.paybutton.interactable = this.coin.active = !soldOut;
    setButtonString(this.paybutton, soldOut ? getTips('soldout') : isalemoney);
  }
  onBtnClick(): void {
    this.buy();
  }
}
