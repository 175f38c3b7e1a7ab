/*
 * Joins two halves, one to open packs and one to buy them, and carries a purchase from tap to
 * award. A cell of the sale posts itself, `onBuy` remembers it and asks for confirmation, and
 * `onVipBuyConfirm` sends the request. On success both halves are refreshed and an event tells
 * other listeners that item counts have changed. The sale half is made only if a sale is on when
 * the panel loads.
 */
import { setPanelWidth } from '../../common/panelframe';
import { getTips } from '../../data/configdata';
import { getItemName } from '../../data/datamanager';
import { type BusEvent, postEvent, registeNotificationCenter, removeNotificationCenterEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { delay, fadeIn, type Node, sequence } from '../../engine';
import { reqItemVipBuy } from '../../net/requestprotocol';
import { ITEMID_SHELL_MONEY, KPI_VIP_BUY_ITEM } from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { makeCommAward } from '../../shell/factories';
import { getCurrentSceneScript } from '../../shell/navigation';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { type beautycharmpackagebuy, getSale } from './beautycharmpackagebuy';
import type { beautycharmpackagebuyitem } from './beautycharmpackagebuyitem';
import type { beautycharmpackageuse } from './beautycharmpackageuse';

const HALVES = { use: -250, buy: 225 };

/** Charm packs: those that the player has are opened on the left, more are for sale on the right while there is a sale. */
export class beautycharmpackagepanel extends panelbase {
  nodeLeft!: Node;
  nodeRight!: Node;
  nodeGapLine!: Node;
  nodeItemLabel!: Node;
  make!: { use: () => beautycharmpackageuse; buy: () => beautycharmpackagebuy };
  private use!: beautycharmpackageuse;
  private buy: beautycharmpackagebuy | null = null;
  private wanted: beautycharmpackagebuyitem | null = null;

  override onLoad(): void {
    super.onLoad();
    // Settled once at load, so the other methods must allow for a null `buy`.
    if (getSale()) {
      this.buy = this.make.buy();
      this.nodeRight.addChild(this.buy.node);
    }
    this.use = this.make.use();
    this.nodeLeft.addChild(this.use.node);
    commonprefabmanager.createItemLabel(ITEMID_SHELL_MONEY, this.nodeItemLabel);
    this.layOut();
  }
  /** Alone, the player's own packs stand in the middle. */
  private layOut(): void {
    const { buy, use } = this;
    this.nodeLeft.x = buy ? HALVES.use : 0;
    this.nodeRight.x = HALVES.buy;
    this.nodeRight.active = this.nodeGapLine.active = buy !== null;
    // The width comes first because the label is placed by it: a panel 900 wide puts the label at
    // 450 - 126 = 324.
    setPanelWidth(this.node, use.node.width + (buy?.node.width ?? 0));
    this.nodeItemLabel.x = this.node.width / 2 - 126;
  }

  override show(father: PanelOwner | null): void {
    super.show(father);
    this.use.initSelectCountCtrl();
    this.buy?.show();
    // Paired with the removal in `removePanel`; `onBuy` is a field, so both calls pass the same
    // function.
    registeNotificationCenter(userEvent.itemVipBuyButtonClicked, this.onBuy, this);
    this.nodeItemLabel.opacity = 0;
    // A fade left from an earlier opening must not run along with the new one.
    this.nodeItemLabel.stopAllActions();
    this.nodeItemLabel.runAction(sequence(delay(0.5), fadeIn(0.5)));
  }
  /**
   * Calls `show` rather than `refreshList`, so that the end of the sale is read again too.
   */
  protected override readonly eachMorning = (): void => this.buy?.show();
  override removePanel(): void {
    removeNotificationCenterEvent(userEvent.itemVipBuyButtonClicked, this.onBuy, this);
    super.removePanel();
  }
  selectBuyItemBuyID(id: number): void {
    this.use.selectItemBuyID(id);
  }

  private readonly onBuy = ({ data }: BusEvent<beautycharmpackagebuyitem>): void => {
    this.wanted = data;
    const { igiftid, ionecount } = data.gift;
    const question = getTips('buythisthing', getItemName(igiftid));
    const title = getTips('tipstitle');
    const confirm = () => this.onVipBuyConfirm();
    void commpanelmanager.showShellMoneyxchangeConfirm(getCurrentSceneScript(), question, ionecount, confirm, { title });
  };
  onVipBuyConfirm(): void {
    if (!this.wanted) return;
    // Taken out before the request, so that the award names the pack that was bought even if
    // `wanted` changes while the answer is on its way.
    const { index, gift } = this.wanted;
    reqItemVipBuy(index, KPI_VIP_BUY_ITEM, () => {
      // The pack itself, unopened: what is in it is still to be chosen.
      const award = { title: getTips('congratulationsacquire') };
      void commpanelmanager.showDialAwardPanel(getCurrentSceneScript(), [makeCommAward(gift.igiftid, 1)], award);
      // The award is shown even when the panel has gone by now; its own parts may only be touched
      // while it lives.
      if (!this.isValid) return;
      this.buy?.refreshList();
      this.use.initSelectCountCtrl();
      postEvent(userEvent.upgradeBeautyCharmItemAmount);
    });
  }
}
