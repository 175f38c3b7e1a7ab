/*
 * Lets the player choose among time-limited gifts and shows the chosen one's heading, awards,
 * price and remaining time. Showing the panel builds the list, building the list chooses a gift,
 * and choosing fills the content; an expired gift or a payment starts that chain again. The tabs
 * carry the selection flag that the list cells read, and the configuration kept from the last
 * filling is what a tap on the buy button goes by.
 */
import type { awardrow } from '../../../career/awardrow';
import { showAcquired } from '../../../common/awards';
import { setPanelHeight, setPanelWidth } from '../../../common/panelframe';
import { getLimitTimeGiftCF, getSkuCF, getTips } from '../../../data/configdata';
import {
  extractIDnum,
  getInEffectTimeLimitActivityList,
  getItemSpriteFrame,
  getServerTime,
  type LimitedGift,
} from '../../../data/datamanager';
import { postEvent, registeNotificationCenter, removeNotificationCenterEvent } from '../../../data/notification';
import { secondToString } from '../../../data/times';
import { userEvent } from '../../../data/userevent';
import { type Button, Label, type Node } from '../../../engine';
import { ask } from '../../../net/ask';
import { BUY_TYPE_SHELL_MONEY, ParamWrapper_SORP as cmd, ITEMID_SHELL_MONEY, type TLimitTimeGiftCF } from '../../../proto';
import { doCharge } from '../../../shell/charge';
import { commpanelmanager } from '../../../shell/commpanelmanager';
import { setButtonString } from '../../../shell/nodes';
import { type PanelOwner, panelbase } from '../../../shell/panelbase';
import { openStoreEvent } from '../../../shell/reports';
import type { Taps } from '../../../shell/taps';
import type { listview } from '../../../shell/widgets/listview';
import { currencySign, priceOf } from '../prices';
import type { GiftTab, levelreachtypeitem } from './levelreachtypeitem';

/** Pictures for the headings of some kinds of gifts. Kinds within `NAMED` show their name as text instead. */
const headings: Readonly<Record<number, number>> = { 4: 4, 5: 4, 6: 4, 7: 4, 8: 6, 9: 7, 10: 8, 11: 2, 13: 10, 100: 9 };
/**
 * Both ends belong to the range: kinds 14 and 30 show text, 13 and 31 look for a picture.
 */
const NAMED = { first: 14, last: 30 };

/** Alone, a gift needs less room. */
const ALONE = { panel: 0.7, content: 0.85 };
const JADE_ASIDE = 16;

/** Gifts that are on sale for this player alone, and only for an hour or two. */
export class levelreachchargepanel extends panelbase {
  nodeTypeList!: listview;
  /** The list with its ground. */
  left!: Node;
  content!: Node;
  heading!: Node;
  arts!: Node;
  lblGiftTitle!: Label;
  lblTime!: Label;
  awards!: awardrow;
  lblLimit!: Label;
  lblOriginal!: Label;
  /** The ink around the VIP experience that comes with a gift. */
  inkmask!: Node;
  lblVipExp!: Label;
  btnBuy!: Button;
  jade!: Node;

  private tabs: GiftTab[] = [];
  private chosen: GiftTab | null = null;
  /**
   * Null until a gift's configuration has been found; a tap on the buy button does nothing until
   * then.
   */
  private about: TLimitTimeGiftCF | null = null;
  /** How large it is with its list, and where the content stands then. */
  private full: { readonly width: number; readonly height: number; readonly x: number } | null = null;

  /** With a gift's id the panel is about that one alone. */
  override show(father: PanelOwner | null, giftId?: number): void {
    this.arrange(giftId !== undefined);
    super.show(father, true, true);
    this.buildList(giftId);
    this.schedule(this.countDown, 1);
    // Taking the listener off first keeps a second show, with no hide in between, from leaving two
    // registrations behind.
    removeNotificationCenterEvent(userEvent.chargenotify, this.chargeSuccess, this);
    registeNotificationCenter(userEvent.chargenotify, this.chargeSuccess, this);
    openStoreEvent();
  }
  override hide(): void {
    super.hide();
    removeNotificationCenterEvent(userEvent.chargenotify, this.chargeSuccess, this);
  }

  private arrange(isAlone: boolean): void {
    const { node, content } = this;
    // The measures are taken once, before the first resizing. Taken anew at each show they would
    // shrink a panel that is already small: 0.7 of 0.7 leaves 0.49 of the width.
    this.full ??= { width: node.width, height: node.height, x: content.x };
    const size = isAlone ? ALONE.panel : 1;
    setPanelWidth(node, size * this.full.width);
    setPanelHeight(node, size * this.full.height);
    content.scale = isAlone ? ALONE.content : 1;
    content.x = isAlone ? 0 : this.full.x;
    this.left.active = this.heading.active = !isAlone;
  }

  // ---- the gifts

  private buildList(giftId?: number): void {
    const gifts = getInEffectTimeLimitActivityList() ?? [];
    const callback = (_index: number, tab: GiftTab) => this.choose(tab);
    this.tabs = gifts.map((gift, i) => ({ gift, isSelect: false, hideGapLine: i === gifts.length - 1, callback }));
    this.chosen = null;
    this.nodeTypeList.show(this.tabs, { at: 0 });
    // A rebuild without an id, as after a payment or an expiry, lands on the first gift, and so
    // does an id that isn't on the list. With no gifts the buy button is disabled.
    const first = this.tabs.find(({ gift }) => gift.id === giftId) ?? this.tabs[0];
    if (first) this.choose(first);
    else this.enableBuy(false);
  }
  private choose(tab: GiftTab): void {
    const before = this.chosen;
    // The old flag is cleared before the new one is set, so that choosing the chosen tab again
    // leaves it selected. The list may have no cell for a tab; the flag on the tab holds all the
    // same.
    if (before) before.isSelect = false;
    tab.isSelect = true;
    this.chosen = tab;
    for (const changed of [before, tab])
      if (changed) (this.nodeTypeList.getListItem(this.tabs.indexOf(changed)) as levelreachtypeitem | null)?.updateSelect();
    this.updateContent(tab.gift);
  }

  private updateContent(gift: LimitedGift): void {
    const about = getLimitTimeGiftCF(gift.id);
    if (!about) return;
    this.about = about;
    this.showHeading(about);
    // A single remaining purchase isn't mentioned: a limit of 3 with 1 bought shows 2, with 2
    // bought the label is empty.
    const left = about.ilimitbuynums - gift.buyCount;
    this.lblLimit.text = left > 1 ? getTips('limitbuytimes', left) : '';
    this.enableBuy(gift.enableBuy);
    // Called at once, or the former gift's time would stand until the next tick.
    this.countDown();
    const isForJade = about.ibuytype === BUY_TYPE_SHELL_MONEY;
    const sku = isForJade ? null : getSkuCF(about.iskuid);
    this.jade.active = isForJade;
    this.btnBuy.text!.node.x = isForJade ? JADE_ASIDE : 0;
    this.inkmask.active = sku !== null;
    this.lblOriginal.text = '';
    if (isForJade) {
      setButtonString(this.btnBuy, String(about.ishellmoney));
      return this.showAwards(extractIDnum(about.igiftid, 1), gift.enableBuy);
    }
    if (!sku) return;
    const price = priceOf(sku);
    setButtonString(this.btnBuy, currencySign() + price);
    this.lblVipExp.text = `+${sku.ivipshellmoney}`;
    const { ioripaymoney: before } = about;
    // At a price of 6, an original price of 30 is shown, while 6 or 0 leaves the label empty.
    if (before > 0 && String(before) !== price) this.lblOriginal.text = getTips('originalprice') + currencySign() + before;
    this.showAwards(extractIDnum(sku.isendid, sku.isendnum), gift.enableBuy);
  }
  private showHeading({ icategory, icount, sname }: TLimitTimeGiftCF): void {
    const isNamed = icategory >= NAMED.first && icategory <= NAMED.last;
    // Kinds without an entry use their own number: 5 leads to nodeArt4, 13 to nodeArt10 and 3 to
    // nodeArt3. For a named kind this is null, which matches no child, so the loop below hides all
    // the pictures.
    const art = isNamed ? null : this.arts.getChild(`nodeArt${headings[icategory] ?? icategory}`);
    for (const each of this.arts.children) each.active = each === art;
    this.lblGiftTitle.text = isNamed ? sname : '';
    const count = art?.find('lblParam')?.getComponent(Label);
    if (count) count.text = String(icount);
  }
  private showAwards(awards: ReturnType<typeof extractIDnum>, isLit: boolean): void {
    for (const cell of this.awards.show(awards)) cell.showGrayLayer(!isLit);
  }
  private enableBuy(enable: boolean): void {
    this.btnBuy.interactable = enable;
  }

  private readonly countDown = (): void => {
    const { gift } = this.chosen ?? {};
    // A gift that can't be bought counts as having no time left, so its label is empty even before
    // it ends.
    const left = gift?.enableBuy ? gift.overTime - getServerTime() : 0;
    this.lblTime.text = left > 0 ? secondToString(left) + getTips('thenlosteffect') : '';
    // The end itself counts as over: with an end at 5000, the list is built anew once the server's
    // time reads 5000.
    if (gift && gift.overTime <= getServerTime()) this.buildList();
  };

  // ---- buying

  protected override readonly taps: Taps = { btnBuy: () => this.about && this.buy(this.about) };
  /**
   * The two ways of paying part here. A charge ends with the payment notice, which calls
   * chargeSuccess; a jade purchase is confirmed first, then asked of the server, and its answer
   * shows the awards and calls chargeSuccess directly.
   */
  private buy({ iid, ibuytype, ishellmoney, iskuid }: TLimitTimeGiftCF): void {
    if (ibuytype !== BUY_TYPE_SHELL_MONEY) return doCharge(iskuid);
    const onOk = () =>
      ask(cmd.CMD_LIMIT_TIME_GIFT_BUY_SHELL_MONEY, { ilimitid: iid }, ({ vawardlist }) => {
        void showAcquired(this, vawardlist);
        this.chargeSuccess();
      });
    void commpanelmanager.showOkCancelPanel(this, '', onOk).then((panel) => {
      panel?.showExchangeConfirm(getItemSpriteFrame(ITEMID_SHELL_MONEY), ishellmoney, undefined, ibuytype);
    });
  }
  private chargeSuccess(): void {
    this.buildList();
    postEvent(userEvent.refresh);
  }
}
