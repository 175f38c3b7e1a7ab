import { type ExchangeGoods, Purchase } from '../../common/purchase';
import type { ShopAttr } from '../../data/configdata';
import { BuyType } from '../../data/constants';
import { Component } from '../../engine';
import type { PanelOwner } from '../../shell/panelbase';

type OnBought = ((count?: number) => void) | null;

/** Buys for a panel that has looks of its own: it only knows what is wanted, how many, and which request does it. */
export class shopitembuy extends Component {
  purchase: Purchase | null = null;
  current = 0;
  private callback: OnBought = null;

  show(_parent: PanelOwner | null, kind: number, id?: number | ExchangeGoods | null, shop?: ShopAttr | null): void {
    this.purchase = new Purchase(kind, id, shop);
    this.current = this.purchase.start;
  }
  setCallBack(callback: OnBought): void {
    this.callback = callback;
  }

  /** Goods with two prices are paid with the one that is named. */
  buy(priceType?: number): void {
    const { purchase, current } = this;
    const isExchange = purchase?.type === BuyType.ExchangeKpi || purchase?.type === BuyType.LuckyExchangeKpi;
    purchase?.buy(current, () => (isExchange ? this.callback?.(current) : this.callback?.()), priceType);
  }
}
