import { chipOf } from '../../../beauties/own/costumes';
import { getTips } from '../../../data/configdata';
import { getItemSpriteFrame, getSaleItemCFByPriceType } from '../../../data/datamanager';
import { postEvent } from '../../../data/notification';
import { userEvent } from '../../../data/userevent';
import { type Button, Component, type Label, type Node, type Sprite } from '../../../engine';
import type { Picture } from '../../../engine/picture';
import type { TSaleItemCF } from '../../../proto';
import { makeStringVertical, setButtonString } from '../../../shell/nodes';
import { resmanager } from '../../../shell/resmanager';

/** A costume on sale, and whether it hangs in her wardrobe already. */
export interface SkinSale {
  readonly sale: TSaleItemCF;
  isBought: boolean;
}

/** A costume on a scroll mounted in its own silk: she wears it herself. */
export class skinshopitem extends Component {
  lblName!: Label;
  skinimg!: Sprite;
  scroll!: Sprite;
  scrollOf!: (beauty: number, dress: number) => Picture;
  btnRMB!: Button;
  btnCoin!: Button;
  coinicon!: Sprite;
  /** Lies over what is hers. */
  owned!: Node;
  data: SkinSale | null = null;

  get beautyid(): number {
    return Math.floor((this.data?.sale.iitemid ?? 0) / 100);
  }
  get skinid(): number {
    return (this.data?.sale.iitemid ?? 0) % 100;
  }

  setData(data: SkinSale): void {
    this.data = data;
    const { iitemid, ssalename, ipricetype, irawsalemoney } = data.sale;
    this.lblName.text = makeStringVertical(ssalename);
    this.scroll.picture = this.scrollOf(this.beautyid, this.skinid);
    resmanager.loadSpriteFrameAsyn(iitemid, (picture) => {
      // The cell may show another one by now.
      if (this.isValid && this.data?.sale.iitemid === iitemid) this.skinimg.picture = picture;
    });
    const currency = getSaleItemCFByPriceType(ipricetype, chipOf(this.beautyid, this.skinid));
    this.coinicon.picture = currency && getItemSpriteFrame(currency.iitemid);
    setButtonString(this.btnCoin, String(irawsalemoney));
    this.updateButtonStatus();
  }
  updateButtonStatus(): void {
    const isBought = this.data?.isBought ?? false;
    setButtonString(this.btnRMB, getTips(isBought ? 'alreadyget' : 'notyetget'));
    this.btnRMB.interactable = this.btnCoin.interactable = !isBought;
    this.owned.active = isBought;
  }

  /** Wherever it is tapped, she tries it on. */
  onBtnClick(): void {
    postEvent(userEvent.showbeautyskin, this);
  }
}
