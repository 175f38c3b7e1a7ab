/*
 * Shows one exchange offer with its price, its limit and whether it is used up, and reports taps
 * on its button. updateItem fills the view from the offer and the player's record, and the
 * sold-out mark it sets then decides whether a tap posts an event. The event carries this
 * component itself, so a listener can read index and goods from it.
 */
import type { item } from '../../../common/item';
import { TIME_LIMIT_ACTIVITY_TYPE } from '../../../data/activitykinds';
import { getItemExchangeActiveDBrecord, getItemSpriteFrame, getLuckyItemExchangeActiveDBrecord } from '../../../data/datamanager';
import { postEvent } from '../../../data/notification';
import { userEvent } from '../../../data/userevent';
import { Component, type Label, type Node, type Sprite } from '../../../engine';
import type { TKpiActiveGiftCF } from '../../../proto';
import type { Taps } from '../../../shell/taps';

/** Something that an activity gives for its currency. */
export interface Exchange {
  readonly award: TKpiActiveGiftCF;
  readonly activity: number;
  /** The currency's item. */
  readonly currency: number;
}

const [GONE, THERE] = ['#969696', '#ffffff'];

/** A thing to be had in exchange, its price, and how often it has been taken. */
export class timelimitactivityitemexchangeitem extends Component {
  index = 0;
  cell!: item;
  /** The currency. */
  icon!: Sprite;
  lblValue!: Label;
  lblLimitBuy!: Label;
  iconAlreadyOver!: Node;
  sprfSale!: Node;
  goods: Exchange | null = null;

  updateItem(index: number, goods: Exchange): void {
    Object.assign(this, { index, goods });
    const { award, activity, currency } = goods;
    const { igiftid, imsggiftid, itotalcount, ionecount, iflag } = award;
    this.cell.setItem(igiftid, imsggiftid);
    this.lblValue.text = String(ionecount);
    this.icon.picture = getItemSpriteFrame(currency);
    this.sprfSale.active = iflag !== 0;
    const isLucky = activity === TIME_LIMIT_ACTIVITY_TYPE.KPI_ACTIVE_LUCKY_EXCHANGE;
    // The count is looked up by index alone, so a wrong index would show another offer's count.
    const taken = isLucky ? getLuckyItemExchangeActiveDBrecord(index) : getItemExchangeActiveDBrecord(index);
    // A total of 0 means no limit: 3 taken of 3 is gone, while 3 of 0 is not and shows no count.
    const isGone = itotalcount > 0 && taken >= itotalcount;
    this.lblLimitBuy.text = itotalcount > 0 ? `(${taken}/${itotalcount})` : '';
    this.iconAlreadyOver.active = isGone;
    for (const part of [this.cell.bg, this.cell.icon]) part.node.color = isGone ? GONE : THERE;
  }
  readonly taps: Taps = {
    btnExchange: () => {
      if (!this.iconAlreadyOver.active) postEvent(userEvent.itemExchangeButtonClicked, this);
    },
  };
}
