/*
 * Runs the page where an activity's goods are swapped for its own currency. show stores the
 * activity and the owner, fills the list and then sets up the banner with the purse. A tap on a
 * row arrives as an event and opens the buy panel; a finished purchase shows the award and redraws
 * the list. The running activity is looked up again for each redraw, and when none is found the
 * list and purse keep what they showed last.
 */
import { TIME_LIMIT_ACTIVITY_TYPE } from '../../../data/activitykinds';
import { getShopAttr } from '../../../data/configdata';
import { BuyType } from '../../../data/constants';
import { getItemCount, getKpiActiveCF } from '../../../data/datamanager';
import { type BusEvent, registeNotificationCenter } from '../../../data/notification';
import { getUserDb } from '../../../data/userdata';
import { userEvent } from '../../../data/userevent';
import { Component, type Node } from '../../../engine';
import { commonprefabmanager } from '../../../shell/commonprefabmanager';
import { commpanelmanager } from '../../../shell/commpanelmanager';
import { makeCommAward, showCommAwardPanel } from '../../../shell/factories';
import type { PanelOwner } from '../../../shell/panelbase';
import type { listview } from '../../../shell/widgets/listview';
import type { activitycontentbg } from '../hub/activitycontentbg';
import type { ActivityModule } from '../hub/mainactivitypanel';
import type { ModuleParameters } from '../hub/modules';
import type { Exchange, timelimitactivityitemexchangeitem } from './timelimitactivityitemexchangeitem';

const { KPI_ACTIVE_LUCKY_EXCHANGE } = TIME_LIMIT_ACTIVITY_TYPE;

/** Little things that the days bring, to be swapped for something good. */
export class activityitemexchangemodule extends Component implements ActivityModule {
  nodeBg!: Node;
  list!: listview;
  private activity = -1;
  private owner: PanelOwner | null = null;
  private banner: activitycontentbg | null = null;

  override onLoad(): void {
    registeNotificationCenter(userEvent.itemExchangeButtonClicked, this.exchange, this);
    registeNotificationCenter(userEvent.pulse, this.showPurse, this);
  }
  show(parameters: ModuleParameters | undefined, owner: PanelOwner | null): void {
    this.activity = parameters?.activeType ?? -1;
    this.owner = owner;
    this.updateView();
    const { nodeBg, activity } = this;
    commonprefabmanager.createActivityContentBg(nodeBg, activity, getKpiActiveCF(activity));
    // On the first show, updateView has already run by now without a banner, so its showPurse call
    // changed nothing; later pulses and redraws do reach the banner.
    this.banner = nodeBg.children[0]?.getComponent<activitycontentbg>('activitycontentbg') ?? null;
  }
  updateView(): void {
    const running = getKpiActiveCF(this.activity);
    if (!running) return;
    const { activity } = this;
    // Each row carries its activity and currency, since exchange learns from the tapped row alone
    // whether it is meant and what is paid with.
    const goods = running.vgift.map((award): Exchange => ({ award, activity, currency: running.itotalround }));
    this.list.show(goods, { staggered: true });
    this.showPurse();
  }
  /** Its currency is spent elsewhere, too. */
  private showPurse(): void {
    const running = getKpiActiveCF(this.activity);
    if (running) this.banner?.setJadeSealAmount(getItemCount(running.itotalround));
  }

  private exchange({ data: { index, goods } }: BusEvent<timelimitactivityitemexchangeitem>): void {
    // Two pages hear this event: each answers only for its own activity.
    if (goods?.activity !== this.activity) return;
    const { award, currency } = goods;
    const mode = this.activity === KPI_ACTIVE_LUCKY_EXCHANGE ? BuyType.LuckyExchangeKpi : BuyType.ExchangeKpi;
    // A copy of the attributes of shop 0 with the currency replaced; the object that getShopAttr
    // returned stays unchanged.
    const shop = { ...getShopAttr(0)!, moneyID: currency };
    // imsggiftid is the amount in one swap: at 5 a swap, 3 copies make 15. Called without a
    // number, it counts one copy.
    const onBought = (copies = 1) => this.onBuySuccess(award.igiftid, award.imsggiftid * copies);
    const wanted = { ...award, exchangeIndex: index };
    void commpanelmanager.showCommonBuyPanel(this.owner, mode, wanted, { shop, onBought });
  }
  /**
   * The awards kept in the user data come first; id and count serve only when that list is absent
   * or empty. The award is shown even if the page has gone, but the list is redrawn only while it
   * is valid.
   */
  private onBuySuccess(id: number, count: number): void {
    const awards = getUserDb('commawardList');
    showCommAwardPanel(awards?.length ? awards : [makeCommAward(id, count)]);
    if (this.isValid) this.updateView();
  }
}
