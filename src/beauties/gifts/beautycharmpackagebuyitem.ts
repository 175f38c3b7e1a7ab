/*
 * Draws one row of the sale and reports a tap on its button. It buys nothing itself: `onBtnClick`
 * checks the VIP level and posts the whole cell, and the listener reads `index` and `gift` from
 * it. Both must therefore be stored by `updateItem` before a tap.
 */
import { fillCells, type item } from '../../common/item';
import { getConfigStruct, getPacketCF, getTips } from '../../data/configdata';
import { getItemSpriteFrame, getKpiActiveDB, getVip } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { type Button, Component, type Label, type Sprite } from '../../engine';
import { ITEMID_SHELL_MONEY, KPI_ACTIVE_VIP_BUY_ITEM, type TKpiActiveGiftCF } from '../../proto';
import { setButtonString } from '../../shell/nodes';
import { showToast } from '../../shell/toasts';

/** A pack for sale, maybe only from a VIP level on: what is in it, how many the player may still buy, and its price. */
export class beautycharmpackagebuyitem extends Component {
  lblTitle!: Label;
  contents!: item[];
  btnBuy!: Button;
  jade!: Sprite;
  index = 0;
  gift!: TKpiActiveGiftCF;

  updateItem(index: number, gift: TKpiActiveGiftCF): void {
    Object.assign(this, { index, gift });
    fillCells(this.contents, getPacketCF(gift.igiftid)?.vitemlist ?? []);
    // The allowance less what is recorded under this row's index: 5 allowed and 2 recorded leave
    // 3, and at 0 the button goes dead. No record counts as none bought.
    const left = gift.imsggiftid - (getKpiActiveDB(KPI_ACTIVE_VIP_BUY_ITEM)?.mrecord[index] ?? 0);
    const name = getConfigStruct('mitemcfMap', gift.igiftid)?.sitemname ?? '';
    const vip = gift.iflag > 0 ? `VIP${gift.iflag} · ` : '';
    this.lblTitle.text = vip + name + getTips('limitbuytimes', left);
    setButtonString(this.btnBuy, gift.ionecount);
    this.btnBuy.interactable = left > 0;
    this.jade.picture = getItemSpriteFrame(ITEMID_SHELL_MONEY);
  }
  onBtnClick(): void {
    if (getVip() < this.gift.iflag) return showToast(getTips('viplevelnotenough'));
    postEvent(userEvent.itemVipBuyButtonClicked, this);
  }
}
