/*
 * Shows the bags of one shop, picked from a table by the kind of activity, and a button for its
 * daily gift if it has one. show picks the shop, and updateView fills the list and sets up the
 * button. A tap on the button requests the gift, then shows what came, updates the offer and
 * announces it by an event. Buying a bag is not handled here.
 */
import { showAcquired } from '../../../common/awards';
import { TIME_LIMIT_ACTIVITY_TYPE as kind } from '../../../data/activitykinds';
import * as data from '../../../data/datamanager';
import { postEvent } from '../../../data/notification';
import { userEvent } from '../../../data/userevent';
import { type ClickEvent, Component, type Node } from '../../../engine';
import { ask } from '../../../net/ask';
import * as proto from '../../../proto';
import { commonprefabmanager } from '../../../shell/commonprefabmanager';
import { getCurrentSceneScript } from '../../../shell/navigation';
import type { listview } from '../../../shell/widgets/listview';
import { checkShopFreeGiftRedPoint } from '../../payments/freegifts';
import { offerDailyGift } from '../dailygift';
import type { ActivityModule } from '../hub/mainactivitypanel';
import type { ModuleParameters } from '../hub/modules';

/** Where a shop's bags stand, and the gift that it gives away each day. */
interface Shop {
  /**
   * Called anew for each use, so it reflects the shop at that moment. On null the list stays as it
   * was.
   */
  find(): proto.TSigChargeActiveCF | proto.TSurpriseMadeDetailCF | null;
  readonly gift?: number;
}
/**
 * An activity that has no entry here leaves the page without a shop: the gift button is hidden and
 * the list is not filled.
 */
const shops: Readonly<Record<number, Shop>> = {
  [kind.SINGLE_CHARGE]: { find: data.isSingleChargeActivePuttingOn },
  [kind.LIMIT_SINGLE_CHARGE]: { find: data.isLimitSingleChargeActivePuttingOn },
  [kind.LIMIT_SHOP]: { find: data.isWishCallActivePuttingOn, gift: proto.DAILY_GIFT_LIMIT_SHOP },
  [kind.TREASURE_SHOP]: { find: data.isTreasureHouseActivePuttingOn, gift: proto.DAILY_GIFT_TREASURE_SHOP },
  [kind.SURPRISE_MADE]: { find: data.isSurpriseShopActivePuttingOn, gift: proto.DAILY_GIFT_SURPRISE_GIFT_SHOP },
  [kind.SURPRISE_MADE_SHOP]: { find: data.isSurpriseMadeActivePuttingOn, gift: proto.DAILY_GIFT_SURPRISE_MADE_SHOP },
};

/** Bags for money, each sold so many times, and a gift a day for whoever looks in. */
export class activitysinglebuymodule extends Component implements ActivityModule {
  nodeBg!: Node;
  list!: listview;
  freegiftbtn!: Node;
  nodeDailyGiftItem!: Node;
  giftDot!: Node;
  private shop: Shop | undefined;

  show(parameters?: ModuleParameters): void {
    const activity = parameters?.activeType ?? -1;
    this.shop = shops[activity];
    this.updateView();
    commonprefabmanager.createActivityContentBg(this.nodeBg, activity, this.shop?.find());
  }
  updateView(): void {
    const gift = this.shop?.gift;
    // Compared with undefined instead of tested for truth, so that a gift type of 0 would count as
    // a gift.
    this.freegiftbtn.active = gift !== undefined;
    if (gift !== undefined) this.offerGift(checkShopFreeGiftRedPoint(gift));
    const running = this.shop?.find();
    // The two kinds of configuration keep their bags under different names; the test for vaward
    // tells which one find returned.
    if (running) this.list.show('vaward' in running ? running.vaward : running.vgift, { staggered: true });
  }

  private offerGift(waits: boolean): void {
    offerDailyGift(this.nodeDailyGiftItem, this.giftDot, waits);
  }
  onBtnClick({ target }: ClickEvent): void {
    const itype = this.shop?.gift;
    if (target !== this.freegiftbtn || itype === undefined) return;
    ask(proto.ParamWrapper_SORP.CMD_GET_DAILY_GIFT_TYPE_AWARD, { itype }, ({ vawardlist }) => {
      void showAcquired(getCurrentSceneScript(), vawardlist);
      // The page may be closed before the answer arrives. Its nodes are touched only while it is
      // valid, but the award and the event go out either way.
      if (this.isValid) this.offerGift(false);
      postEvent(userEvent.getdailygift, this);
    });
  }
}
