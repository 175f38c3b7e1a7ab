import { getShopAttr } from '../../data/configdata';
import { getItemSpriteFrame } from '../../data/datamanager';
import { Component, type Label, type Node, type Picture, type Sprite } from '../../engine';

/** An entrance of the bar: a row of its table, and whether the player stands behind that door. */
export interface ShopEntrance {
  readonly id: number;
  readonly shop_name: string;
  /** Skip id of the shop: above 1000 one that takes a currency. */
  readonly guideScene: number;
  isSelect: boolean;
  readonly onTap: (index: number, entrance: ShopEntrance) => void;
}

/** The sign of a shop, with what one pays with there. */
export class shopenteritem extends Component {
  icon!: Sprite;
  lblNames!: Label[];
  chosen!: Node;
  other!: Node;
  /** For shops that take several currencies. */
  mixed!: Picture;

  index = 0;
  data: ShopEntrance | null = null;

  updateItem(index: number, entrance: ShopEntrance): void {
    this.index = index;
    this.setData(entrance);
  }
  setData(entrance: ShopEntrance): void {
    this.data = entrance;
    const currency = entrance.guideScene > 1000 ? getShopAttr(entrance.guideScene % 1000)?.moneyID : undefined;
    this.icon.picture = currency ? getItemSpriteFrame(currency) : this.mixed;
    for (const name of this.lblNames) name.text = entrance.shop_name;
    this.updateSelect();
  }
  updateSelect(): void {
    this.showEffect(this.data?.isSelect ?? false);
  }
  showEffect(on: boolean): void {
    this.chosen.active = on;
    this.other.active = !on;
  }
  onBtnClick(): void {
    if (this.data) this.data.onTap(this.index, this.data);
  }
}
