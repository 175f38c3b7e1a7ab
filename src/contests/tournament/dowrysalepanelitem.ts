/*
 * Draws one gift and answers its button, in two modes told apart by whether the entry has
 * `select`. With it, the row shows the owned count and hands the item id back; without it, the row
 * shows a price and opens the common buying panel. A purchase redraws the row and posts an event,
 * so that other views can update their counts.
 */
import type { item } from '../../common/item';
import { getShopAttr, getTips, type ShopAttr } from '../../data/configdata';
import { BuyType } from '../../data/constants';
import { getBuyLimitStatusDB, getItemSpriteFrame } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { Component, type Label, type Node, type Sprite } from '../../engine';
import {
  ITEMID_SHELL_MONEY,
  SHOP_BUYLIMITTYPE_NOE,
  SHOP_PRICETYPE_SHELL,
  SHOP_PRICETYPE_TONGBEI,
  type TItemCF,
  type TSaleItemCF,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { getCanvas } from '../../shell/navigation';
import { showToast } from '../../shell/toasts';

/** A gift on the shelf, or with `select` one of the player's own. */
export interface DowryEntry {
  readonly sale: Readonly<TSaleItemCF>;
  readonly gift: Readonly<TItemCF>;
  readonly owned: number;
  readonly select?: (itemId: number) => void;
}

/** A gift for the bride: what it is, what it is worth to her, and what it costs. */
export class dowrysalepanelitem extends Component {
  cell!: item;
  label_Name!: Label;
  label_Description!: Label;
  label_Score!: Label;
  /** How many can still be bought; hidden where there is no limit. */
  limit!: Node;
  limitbuynumlab!: Label;
  sprite_YuanBao!: Sprite;
  label_Price!: Label;
  buttonText!: Label;
  private entry!: DowryEntry;

  updateItem(_index: number, entry: DowryEntry): void {
    // Stored before anything is drawn, since `shop` and `showGift` read it from the field.
    this.entry = entry;
    const { sale, gift, select } = entry;
    this.label_Name.text = sale.ssalename;
    this.label_Description.text = sale.ssaledesc;
    this.label_Score.text = `+${gift.iaddvalue}`;
    this.label_Price.text = String(sale.irawsalemoney);
    // Without shop attributes the icon falls back to shell money.
    this.sprite_YuanBao.picture = getItemSpriteFrame(this.shop?.moneyID ?? ITEMID_SHELL_MONEY);
    this.sprite_YuanBao.node.active = this.label_Price.node.active = !select;
    this.buttonText.text = getTips(select ? 'select' : 'buylab');
    this.showGift();
  }
  /** Whatever isn't sold for coins is sold for jade. */
  private get shop(): ShopAttr | null {
    const { ipricetype } = this.entry.sale;
    return getShopAttr(ipricetype === SHOP_PRICETYPE_TONGBEI ? ipricetype : SHOP_PRICETYPE_SHELL) ?? null;
  }
  private showGift(): void {
    const { sale, owned, select } = this.entry;
    // The count is passed only for the player's own gifts; on the shelf it is left undefined.
    this.cell.setItem(sale.iitemid, select ? owned : undefined);
    this.limit.active = sale.ilimitbuyperiod !== SHOP_BUYLIMITTYPE_NOE;
    // No purchase record counts as nothing bought: with a limit of 5, a record of 2 shows 3, and
    // no record shows 5.
    const bought = getBuyLimitStatusDB(sale.isaleid)?.iperiodbuynum ?? 0;
    this.limitbuynumlab.text = String(sale.ilimitbuynum - bought);
  }

  onBtnClick(): void {
    const { sale, owned, select } = this.entry;
    // The order matters: an owned gift is chosen, one with a count of 0 ends in the toast below,
    // and only a shelf entry gets as far as buying.
    if (select && owned > 0) return select(sale.iitemid);
    if (select) return showToast(getTips('buytip'));
    // `showGift` reads the purchase record again, which renews the remaining number without a new
    // entry.
    const onBought = () => {
      this.showGift();
      postEvent(userEvent.refreshGiftItemNum);
    };
    void commpanelmanager.showCommonBuyPanel(getCanvas(), BuyType.BuyItem, sale.iitemid, { onBought, shop: this.shop });
  }
}
