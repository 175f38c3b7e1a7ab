/*
 * Runs the mystery shop scene, either the main shop or the league's stall, as chosen from the
 * scene data in onLoad. The goods come from the profile: refreshAllItems draws one page of them
 * and is called again after a purchase, a refresh, a page change and a new day. The countdown
 * ticks hand the next due moment to the reminder, whose callback requests new goods. A purchase
 * passes through a question, whose goods and panel are kept in fields so that the answer and a
 * restock can reach them.
 */
import { innerguide, lessonFor } from '../../common/innerguide';
import { setPanelTitle } from '../../common/panelframe';
import { getCommConfInt, getTips } from '../../data/configdata';
import * as countdownmanager from '../../data/countdownmanager';
import { GuideSceneType } from '../../data/guidekeys';
import { Reminder } from '../../data/reminder';
import { isInToday } from '../../data/times';
import type { ClickEvent, Label, Node } from '../../engine';
import * as proto from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { backScene, showScene } from '../../shell/navigation';
import { scenebase } from '../../shell/scenebase';
import { sceneData, shell } from '../../shell/shell';
import { keeperOf, stranger } from './keepers';
import { askToBuy, buyGoods, type Goods, LEAGUE_STALL, mysteryShop, refreshGoods, waitFor } from './mysterygoods';
import type { mysteryshopitem } from './mysteryshopitem';
import type { refreshbutton } from './refreshbutton';
import type { shopentrances } from './shopentrances';
import type { shopindexselecter } from './shopindexselecter';
import type { shopkeeper } from './shopkeeper';

/**
 * Places on a page. Both the page and the cell are worked out from it, so allShopItems has to hold
 * this many cells.
 */
const PAGE = 8;
/** The first visit: what is new, what it costs, and the way back. */
const FIRST_VISIT = 24;
const NEWCOMER_WAITS = 0.3;
/** Skip id of this scene. */
const MYSTERY_SHOP = 15;
/** That of the league's shop, to which the stall belongs. */
const LEAGUE_SHOP = 1007;

interface Entry {
  readonly sceneid?: number;
}

/** The shop of the stranger, whose goods nobody has seen before: two shelves of single pieces, new ones every few hours. */
export class mysteryshopscene extends scenebase {
  override readonly mood = 'fair';
  sign!: Node;
  moneynodes!: Node[];
  lblRefresh!: Label;
  refresher!: refreshbutton;
  keeper!: shopkeeper;
  allShopItems!: mysteryshopitem[];
  selecter!: shopindexselecter;
  entrances!: shopentrances;
  btnClose!: Node;

  override isShowRunHorse = false;
  private mysteryShopType: number = proto.MYSTERY_SHOP_TYPE_MAIN;
  private curPage = 0;
  private firstitemData: Goods | null = null;
  private itemDataToBuy: Goods | null = null;
  private buyItemAskPanel: Awaited<ReturnType<typeof askToBuy>> = null;
  private readonly restock = new Reminder(() => this.requestUpdate());

  /**
   * The page is read when the morning comes, so the player stays where they are.
   */
  protected override readonly eachMorning = (): void => this.refreshAllItems(this.mysteryShopType, this.curPage);

  override onLoad(): void {
    super.onLoad();
    const { sceneid } = this.entry;
    // The type has to be settled before the lines below, since the keeper, the currency and the
    // cost all follow from isMain.
    if (sceneid === LEAGUE_STALL) this.mysteryShopType = proto.MYSTERY_SHOP_TYPE_LEAGUE;
    this.keeper.receive(this.isMain ? stranger : keeperOf(proto.SHOP_PRICETYPE_LEAGUE_SHOP));
    this.showMoney();
    this.refresher.setCost(this.currency, this.cost);
    countdownmanager.reset();
    countdownmanager.setTickCallback(() => this.tickCallback());
    this.selecter.setCallback((page) => this.onIndexSelect(page));
    this.useToastAward();
  }
  override start(): void {
    super.start();
    this.refreshAllItems(this.mysteryShopType, 0);
    // The first function marks the entrance of this very shop, the second opens another: an id
    // such as 1007 gives shop type 1007 % 1000 = 7.
    this.entrances.build(
      (skipId) => skipId === (this.isMain ? MYSTERY_SHOP : LEAGUE_SHOP),
      (skipId) =>
        skipId === MYSTERY_SHOP
          ? showScene('MysteryShopScene', null, true)
          : showScene('ShopScene', { fromscene: 'MysteryShopScene', type: skipId % 1000 }, true),
    );
    setPanelTitle(this.sign, this.isMain ? this.entrances.here : getTips('leaguemarket'));
    const lesson = lessonFor(GuideSceneType.MysteryShopFirstGuide);
    if (lesson) this.scheduleOnce(() => this.guide.begin(lesson), NEWCOMER_WAITS);
  }
  override update(dt: number): void {
    countdownmanager.update();
    this.updateToastAward(dt);
  }

  private get entry(): Entry {
    // Without scene data the entry is empty and the scene stays the main shop.
    return (shell.SceneData.enable && sceneData<Entry>()) || {};
  }
  private get isMain(): boolean {
    return this.mysteryShopType === proto.MYSTERY_SHOP_TYPE_MAIN;
  }
  /** What other goods are paid with. */
  private get currency(): number {
    return this.isMain ? proto.ITEMID_SHELL_MONEY : proto.ITEMID_LEAGUE_SHOP_MONEY;
  }
  private get cost(): number {
    return getCommConfInt(
      this.isMain ? proto.COMMCONF_MYSTERY_SHOP_REFRESH_MONEY : proto.COMMCONF_MYSTERY_SHOP_LEAGUE_REFRESH_MONEY,
    );
  }
  private showMoney(): void {
    const [left, right] = this.moneynodes;
    const money = commonprefabmanager.createCopperMoneyLabel(left, { goldFingerOwner: this });
    const other = this.isMain
      ? commonprefabmanager.createJadeMoneyLabel(this, right)
      : commonprefabmanager.createItemLabel(this.currency, right);
    if (!this.isMain) for (const label of [money, other]) label?.setBtnAddVisible(false);
  }
  /** When other goods, or a free look at some, are due. */
  private get restocked(): number | null {
    // Null means that nothing is due. The main shop counts from the last refresh, but only once
    // the free ones are used up; the league's stall gives the old time itself when it is from an
    // earlier day, a moment already past, so new goods are due at once.
    const shop = mysteryShop(this.mysteryShopType);
    if (!shop) return null;
    const { ifreerefreshnums, ilastrefreshtime } = shop;
    // Goods that have never been there are due, too.
    if (this.isMain)
      return ifreerefreshnums ? null : ilastrefreshtime + getCommConfInt(proto.COMMCONF_MYSTERY_SHOP_FREE_REFRESH_DURATION);
    return ilastrefreshtime && !isInToday(ilastrefreshtime) ? ilastrefreshtime : null;
  }
  private tickCallback(): void {
    this.restock.look(this.restocked);
    this.lblRefresh.text = waitFor(this.restocked);
  }

  // ---- goods

  refreshAllItems(shopType: number, page = 0): void {
    const items = mysteryShop(shopType)?.mmysteryshopitemlist ?? {};
    const goods = Object.entries(items).map(([place, each]): Goods => [Number(place), each]);
    const pages = Math.ceil(goods.length / PAGE);
    // With no goods there are 0 pages, the inner minimum is -1, and the outer maximum brings it
    // back to 0.
    this.curPage = Math.max(0, Math.min(page, pages - 1));
    // Places count from 1: 1 to 8 are on page 0, and 11 gives ceil(11 / 8) = 2, so page 1. The
    // page count above goes by the number of goods, so both agree as long as the places have no
    // gaps.
    const shown = goods.filter(([place]) => Math.ceil(place / PAGE) === this.curPage + 1).sort(([a], [b]) => a - b);
    for (const cell of this.allShopItems) cell.node.active = false;
    for (const each of shown) {
      // Place 11 lands in cell (11 - 1) % 8 = 2, the third one.
      const cell = this.allShopItems[(each[0] - 1) % PAGE];
      cell.node.active = true;
      cell.setData(each, (wanted) => this.showBuyConfirmPanel(wanted));
    }
    // The lesson points at this one; null when nothing on the page can be bought.
    this.firstitemData = shown.find(([, { istatus }]) => istatus === proto.ITEM_CAN_BUY) ?? null;
    this.refresher.showCost(!this.isFree, this.isFree ? 'freerefresh' : 'refresh_');
    this.tickCallback();
    this.selecter.setTotalIndex(pages);
    this.selecter.selIndex(this.curPage);
  }
  onIndexSelect(page: number): void {
    this.refreshAllItems(this.mysteryShopType, page);
  }

  /** A question about goods that are gone goes with them. */
  private requestUpdate(): void {
    // An open question names a place and goods that the update may replace, so it must not be
    // answered any more.
    if (this.buyItemAskPanel?.isShowing()) this.buyItemAskPanel.hide();
    this.reqRefreshMysteryShopItemList(proto.MYSTERY_SHOP_OP_UPDATE);
  }
  private reqRefreshMysteryShopItemList(op: typeof proto.MYSTERY_SHOP_OP_UPDATE | typeof proto.MYSTERY_SHOP_OP_REFRESH): void {
    refreshGoods(op, this.mysteryShopType, () => this.refreshAllItems(this.mysteryShopType, 0));
  }
  private get isFree(): boolean {
    return this.isMain && Boolean(mysteryShop(this.mysteryShopType)?.ifreerefreshnums);
  }
  private askForRefresh(): void {
    const refresh = () => this.reqRefreshMysteryShopItemList(proto.MYSTERY_SHOP_OP_REFRESH);
    if (this.isFree) return refresh();
    const question = { okText: getTips('yes'), cancelText: getTips('no') };
    // The price is written into the panel once it is open; the panel can be null.
    void commpanelmanager.showOkCancelPanel(this, '', refresh, question).then((panel) => {
      panel?.showRefreshComfirm(this.currency, this.cost);
    });
  }

  // ---- buying

  showBuyConfirmPanel(goods: Goods): void {
    // onBuyConfirm reads the field and not an argument, so it must be set before the question
    // opens.
    this.itemDataToBuy = goods;
    void askToBuy(this, goods, () => this.onBuyConfirm()).then((panel) => {
      this.buyItemAskPanel = panel;
    });
  }
  private onBuyConfirm(): void {
    if (!this.itemDataToBuy) return;
    buyGoods(this.mysteryShopType, this.itemDataToBuy, () => {
      this.keeper.thank();
      this.refreshAllItems(this.mysteryShopType, this.curPage);
    });
  }

  // ---- the first visit

  readonly guide = new innerguide(this, {
    [FIRST_VISIT]: [
      {
        // These are functions because the guide is built along with the scene object, before the
        // cells and goods are there.
        isVain: () => !mysteryShop(this.mysteryShopType),
        // Without goods to buy it falls back to place 1, the first cell.
        at: () => this.allShopItems[((this.firstitemData?.[0] ?? 1) - 1) % PAGE].btnBuy.node,
        awaits: () => (this.firstitemData ? this.showBuyConfirmPanel(this.firstitemData) : false),
      },
      // This step is left out: whether to pay is for the player to say, and the lesson goes on either way.
      { isVain: () => true },
      { at: 'btnClose', run: () => backScene() },
    ],
  });

  /**
   * The lesson goes on for any panel reported here, whether something was bought or not.
   */
  onPanelRemoveEvent(): void {
    this.guide.goOn();
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    if (event.target === this.btnClose) backScene();
    if (event.target === this.refresher.node) this.askForRefresh();
  }
}
