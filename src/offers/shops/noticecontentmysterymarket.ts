/*
 * Runs the fair's stall on a single page, with free and paid refreshes. Replies to a purchase, a
 * refresh or an update end in refreshAllItems, which redraws the cells, the button and the counts
 * from the profile. The pulse event drives tickCallback, which shows the wait for the next free
 * refresh and hands its moment to the reminder, whose callback requests an update. That request
 * only peeks; a tap on the refresher brings other goods.
 */
import { getCommConfInt, getTips } from '../../data/configdata';
import { registeNotificationCenter } from '../../data/notification';
import { Reminder } from '../../data/reminder';
import { userEvent } from '../../data/userevent';
import type { ClickEvent, Label } from '../../engine';
import * as proto from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import type { PanelOwner } from '../../shell/panelbase';
import { panelbase } from '../../shell/panelbase';
import { askToBuy, buyGoods, type Goods, mysteryShop, refreshGoods, waitFor } from './mysterygoods';
import type { mysteryshopitem } from './mysteryshopitem';
import type { refreshbutton } from './refreshbutton';

const FAIR = proto.MYSTERY_SHOP_TYPE_FAIR;

/** The mystery fair: six pieces on a stall, and the chance to see others, free of charge every hour. */
export class noticecontentmysterymarket extends panelbase {
  allShopItems!: mysteryshopitem[];
  refresher!: refreshbutton;
  lblRefresh!: Label;
  lblTimes!: Label;

  private readonly restock = new Reminder(() => this.requestUpdate());

  protected override readonly eachMorning = (): void => this.requestUpdate();

  override onLoad(): void {
    super.onLoad();
    const [item, count] = [proto.COMMCONF_MYSTERY_FAIR_COST_ITEM, proto.COMMCONF_MYSTERY_FAIR_REFRESH_COST_NUM].map(
      getCommConfInt,
    );
    this.refresher.setCost(item, count);
    registeNotificationCenter(userEvent.pulse, this.tickCallback, this);
  }
  override show(owner: PanelOwner): void {
    super.show(owner);
    this.refreshAllItems();
  }
  private readonly tickCallback = (): void => {
    this.restock.look(this.restocked);
    this.lblRefresh.text = waitFor(this.restocked);
  };

  private get free(): number {
    return mysteryShop(FAIR)?.ifreerefreshnums ?? 0;
  }
  /** No more free refreshes gather. */
  private get isFull(): boolean {
    return this.free === getCommConfInt(proto.COMMCONF_MYSTERY_FAIR_FREE_REFRESH_MAX);
  }

  /** When the next free refresh is due. */
  private get restocked(): number | null {
    const since = mysteryShop(FAIR)?.ilastrefreshtime;
    // An undefined time means there is no record, while 0 still counts as a time. At the maximum
    // nothing is due, and the wait text stays empty.
    return since === undefined || this.isFull ? null : since + getCommConfInt(proto.COMMCONF_MYSTERY_FAIR_FREE_REFRESH_CD);
  }

  private refreshAllItems(): void {
    const shop = mysteryShop(FAIR);
    for (const [i, cell] of this.allShopItems.entries()) {
      // Places count from 1 and cells from 0, so cell 0 shows place 1; a place without goods hides
      // its cell.
      const goods = shop?.mmysteryshopitemlist[i + 1];
      cell.node.active = goods !== undefined;
      if (goods) cell.setData([i + 1, goods], (wanted) => this.showBuyConfirmPanel(wanted));
    }
    const { free } = this;
    this.refresher.showCost(free <= 0, free > 0 ? 'freerefresh' : 'refresh_');
    if (!shop) return;
    const left = shop.idayrefreshremainnum;
    // Free refreshes are used first; at 0 the button works only while the day has refreshes left.
    this.refresher.btnRefresh.interactable = free > 0 || left > 0;
    const most = getCommConfInt(proto.COMMCONF_MYSTERY_FAIR_FREE_REFRESH_MAX);
    this.lblTimes.text = free > 0 ? getTips('freetimes', `${free}/${most}`) : getTips('todaytimes', left);
    this.tickCallback();
  }
  /** A free refresh has come back; the goods stay. */
  private requestUpdate(): void {
    refreshGoods(proto.MYSTERY_SHOP_OP_PEEK, FAIR, () => this.refreshAllItems());
  }
  private doRefreshItemList(): void {
    // A free refresh and a paid one are different operations; the count is read at the moment of
    // sending, after any question.
    refreshGoods(this.free > 0 ? proto.MYSTERY_SHOP_OP_UPDATE : proto.MYSTERY_SHOP_OP_REFRESH, FAIR, () =>
      this.refreshAllItems(),
    );
  }

  private showBuyConfirmPanel(goods: Goods): void {
    // The goods travel in the closure, so each question buys the goods it was asked for.
    void askToBuy(this, goods, () => buyGoods(FAIR, goods, () => this.refreshAllItems()));
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    if (event.target !== this.refresher.node) return;
    const refresh = () => this.doRefreshItemList();
    // While a free refresh is left there is no price to confirm, so it goes out without a
    // question.
    if (this.free > 0 || !mysteryShop(FAIR)) return refresh();
    void commpanelmanager.showRefreshConfirm(this, refresh, { okText: getTips('yes') });
  }
}
