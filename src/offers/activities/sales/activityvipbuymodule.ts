/*
 * Lists the packs of a running activity or, for newcomers, the products that the ladder lets
 * through. A tap on a pack comes in as an event: askFirst remembers the row and asks for
 * confirmation, onVipBuyConfirm sends the request, and success shows the award and redraws the
 * list. Products for money skip this path, because their rows start the charge themselves.
 */
import { TIME_LIMIT_ACTIVITY_TYPE } from '../../../data/activitykinds';
import { getCommConf, getSkuCF, getTips } from '../../../data/configdata';
import { getItemName, getKpiActiveCF, getSproutNewActiveBoughtTimes } from '../../../data/datamanager';
import { type BusEvent, registeNotificationCenter } from '../../../data/notification';
import { userEvent } from '../../../data/userevent';
import { Component, type Node } from '../../../engine';
import { reqItemVipBuy } from '../../../net/requestprotocol';
import { COMMCONF_SPROU_NEW_ACTIVE_SKU, KPI_DIVINE_VIP_BUY_ITEM } from '../../../proto';
import { commonprefabmanager } from '../../../shell/commonprefabmanager';
import { commpanelmanager } from '../../../shell/commpanelmanager';
import { makeCommAward, showCommAwardPanel } from '../../../shell/factories';
import type { PanelOwner } from '../../../shell/panelbase';
import type { listview } from '../../../shell/widgets/listview';
import type { ActivityModule } from '../hub/mainactivitypanel';
import type { ModuleParameters } from '../hub/modules';
import { type Product, shownProducts } from './newcomerladder';
import type { singlechargepanelvipitem } from './singlechargepanelvipitem';

const { NEW_PLAYER_CHARGE } = TIME_LIMIT_ACTIVITY_TYPE;

/**
 * Prices and purchases are read at each call, so a redraw after a sale can bring up the next
 * product. A sku without configuration gets price 0, which is neither of the ladder's two prices,
 * and so it does not wait for others.
 */
const productsForNewcomers = (): Product[] =>
  shownProducts(getCommConf(COMMCONF_SPROU_NEW_ACTIVE_SKU), (sku) => ({
    price: getSkuCF(sku)?.ipaymoney ?? 0,
    bought: getSproutNewActiveBoughtTimes(sku),
  }));

/** Packs for jade, some of them only for VIPs; or what is sold to new players for money. */
export class activityvipbuymodule extends Component implements ActivityModule {
  nodeBg!: Node;
  list!: listview;
  private activity = -1;
  private owner: PanelOwner | null = null;
  private wanted: singlechargepanelvipitem | null = null;

  override onLoad(): void {
    registeNotificationCenter(userEvent.itemVipBuyButtonClicked, this.askFirst, this);
  }
  show(parameters: ModuleParameters | undefined, owner: PanelOwner | null): void {
    this.activity = parameters?.activeType ?? -1;
    this.owner = owner;
    this.updateView();
    commonprefabmanager.createActivityContentBg(this.nodeBg, this.activity, getKpiActiveCF(this.activity));
  }
  updateView(): void {
    if (this.activity === NEW_PLAYER_CHARGE) return this.list.show(productsForNewcomers(), { staggered: true });
    const running = getKpiActiveCF(this.activity);
    if (running) this.list.show(running.vgift, { staggered: true });
  }

  private askFirst({ data: cell }: BusEvent<singlechargepanelvipitem>): void {
    // Other panels sell packs, too.
    if (!this.node.contains(cell.node) || !cell.pack) return;
    // The confirmation passes no row along, so it is remembered here; a later tap on another pack
    // replaces it.
    this.wanted = cell;
    const confirm = () => this.onVipBuyConfirm();
    const { igiftid, ionecount } = cell.pack;
    const question = getTips('buythisthing', getItemName(igiftid));
    const title = getTips('tipstitle');
    void commpanelmanager.showShellMoneyxchangeConfirm(this.owner, question, ionecount, confirm, { title });
  }
  onVipBuyConfirm(): void {
    // Without a remembered row both values are undefined and nothing is sent. The index is
    // compared with undefined because 0 is a valid row. Both are taken out before the request, so
    // the award names the requested pack even if the row is refilled before the answer comes.
    const { index, pack } = this.wanted ?? {};
    if (index === undefined || !pack) return;
    reqItemVipBuy(index, KPI_DIVINE_VIP_BUY_ITEM, () => {
      showCommAwardPanel([makeCommAward(pack.igiftid, 1)]);
      if (this.isValid) this.updateView();
    });
  }
}
