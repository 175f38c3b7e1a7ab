import { getTips } from '../../data/configdata';
import { getItemSpriteFrame } from '../../data/datamanager';
import { type Button, Component, type Label, type Sprite } from '../../engine';

/** Place of the button's text when a price stands beside it. */
const BESIDE_PRICE = -46;

/** Brings other goods, for nothing or for the price that stands on it. */
export class refreshbutton extends Component {
  btnRefresh!: Button;
  lblText!: Label;
  costicon!: Sprite;
  lblCost!: Label;

  setCost(item: number, count: number): void {
    this.costicon.picture = getItemSpriteFrame(item);
    this.lblCost.text = String(count);
  }
  showCost(isPaid: boolean, tip = 'refresh_'): void {
    this.costicon.node.active = this.lblCost.node.active = isPaid;
    this.lblText.text = getTips(tip);
    this.lblText.node.x = isPaid ? BESIDE_PRICE : 0;
  }
}
