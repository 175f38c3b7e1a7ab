/*
 * Shows the goods of one price type, page by page, and lets the player buy them, renew their
 * limits or walk on to another shop. onLoad settles the type and its settings; start then fills
 * the shelves and the street. Changing shops repeats the first steps within the same scene instead
 * of loading it again. buildPageList decides which goods lie where, while the tick only refreshes
 * the cells and the countdown. The type, its settings and the current page are what these steps
 * share.
 */
import type { itemlabel } from '../../common/itemlabel';
import { setPanelTitle } from '../../common/panelframe';
import { buysLeft, isListed } from '../../common/salerules';
import { getAllSaleItemCF, getShopAttr, getTips, type ShopAttr } from '../../data/configdata';
import { BuyType, CommAwardType } from '../../data/constants';
import * as countdownmanager from '../../data/countdownmanager';
import { getRefreshEndTime, getServerTime } from '../../data/datamanager';
import type { Button, Label, Node } from '../../engine';
import { ask } from '../../net/ask';
import {
  ParamWrapper_SORP as cmd,
  ITEMSUBTYPE_COMBRAND,
  ITEMTYPE_PACKET,
  SHOP_PRICETYPE_DIVINE,
  SHOP_PRICETYPE_LEAGUE_SHOP,
  SHOP_PRICETYPE_LUCKY_TURNTABLE,
  SHOP_PRICETYPE_SHELL,
  SHOP_PRICETYPE_SOUL_STONE,
  type TSaleItemCF,
} from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { backScene, showScene } from '../../shell/navigation';
import { scenebase } from '../../shell/scenebase';
import { sceneData, shell } from '../../shell/shell';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import { keeperOf } from './keepers';
import { LEAGUE_STALL } from './mysterygoods';
import type { refreshbutton } from './refreshbutton';
import type { shopentrances } from './shopentrances';
import type { shopindexselecter } from './shopindexselecter';
import type { shopitem } from './shopitem';
import type { shopkeeper } from './shopkeeper';
import { PLACES, type shoplineitem } from './shoplineitem';

/** Shops with a door in a panel of the city. */
const fromPanels: readonly number[] = [SHOP_PRICETYPE_DIVINE, SHOP_PRICETYPE_LUCKY_TURNTABLE];
/**
 * Two shelves of 4 make 8 goods a page. The number of lines in allShopLineItems has to agree: a
 * third line would repeat the first row of the next page.
 */
const onePageItemAmount = 2 * PLACES;

/** A shop that takes one currency: its keeper, two shelves of goods, and the street to all other shops. */
export class shopscene extends scenebase {
  override readonly mood = 'fair';
  sign!: Node;
  moneynode!: Node;
  lblRefresh!: Label;
  goawakenbtn!: Button;
  /** The way to the league's own stall. */
  btnStall!: Button;
  /** Where a refresh has a price. */
  refresher!: refreshbutton;
  emptytip!: Node;
  keeper!: shopkeeper;
  allShopLineItems!: shoplineitem[];
  selecter!: shopindexselecter;
  entrances!: shopentrances;

  /** Its sign hangs where the town's news would run. */
  override isShowRunHorse = false;
  type: number = SHOP_PRICETYPE_SHELL;
  private shopAttr: ShopAttr | undefined;
  private moneylabel: itemlabel | null = null;
  private page = 0;

  /**
   * Builds the shelves again but stays on the page that the player is looking at.
   */
  protected override readonly eachMorning = (): void => this.buildPageList(this.page);

  override onLoad(): void {
    super.onLoad();
    const { enable, type } = shell.SceneData;
    // The type may stand directly in the scene data or inside its data part, and the direct one
    // goes first. If neither gives one, or enable isn't set, the shell shop opens.
    this.type = (enable && (type || sceneData<{ type?: number }>()?.type)) || SHOP_PRICETYPE_SHELL;
    // Must come before start, because the shelves need the settings found here to show the right
    // currency.
    this.refreshShop();
    countdownmanager.reset();
    countdownmanager.setTickCallback(() => this.tickCallback());
    this.selecter.setCallback((page) => this.onIndexSelect(page));
    this.useToastAward();
  }
  override start(): void {
    super.start();
    this.buildPageList(0);
    this.tickCallback();
    // Skip ids of these shops are 1000 plus the price type, so 1007 stands for type 7.
    this.entrances.build(
      (skipId) => skipId > 1000 && skipId % 1000 === this.type,
      (skipId) => this.enter(skipId),
    );
  }
  override update(dt: number): void {
    countdownmanager.update();
    this.updateToastAward(dt);
  }

  // ---- which shop

  private refreshShop(): void {
    this.goawakenbtn.node.active = this.type === SHOP_PRICETYPE_SOUL_STONE;
    this.btnStall.node.active = this.type === SHOP_PRICETYPE_LEAGUE_SHOP;
    // Hidden until tickCallback has found out whether this shop has a time to show.
    this.lblRefresh.node.active = false;
    this.keeper.receive(keeperOf(this.type));
    this.shopAttr = getShopAttr(this.type);
    // A price of 0, or no settings at all, hides the refresh button.
    this.refresher.node.active = Boolean(this.shopAttr?.moneyValue);
    if (!this.shopAttr) return;
    const { name, moneyID, moneyValue } = this.shopAttr;
    setPanelTitle(this.sign, getTips(name));
    this.refresher.setCost(moneyID, moneyValue);
    this.refresher.showCost(true);
    // Each shop brings its own currency label, so the one from the shop before has to go first.
    this.moneylabel?.node.destroy();
    this.moneylabel = commonprefabmanager.createItemLabel(moneyID, this.moneynode);
  }
  /** The mystery shop is another place; all others open here. */
  private enter(skipId: number): void {
    if (skipId <= 1000) return showScene('MysteryShopScene', null, true);
    this.type = skipId % 1000;
    this.refreshShop();
    this.buildPageList(0);
    // Updates the countdown at once, so the new shop doesn't wait for the next tick.
    this.tickCallback();
  }

  // ---- goods

  private getSortListByType(): TSaleItemCF[] {
    return Object.values(getAllSaleItemCF() ?? {})
      .filter(({ ipricetype }) => ipricetype === this.type)
      .sort((a, b) => b.isortright - a.isortright);
  }
  /**
   * A page out of range is brought back: 17 goods fill 3 pages, so page 5 becomes 2. That matters
   * when goods have left since the last build. An empty shop has 0 pages and shows page 0.
   */
  buildPageList(page = 0): void {
    const now = getServerTime();
    const goods = this.getSortListByType().filter((sale) => isListed(sale, now));
    const pages = Math.ceil(goods.length / onePageItemAmount);
    const shown = Math.max(0, Math.min(page, pages - 1));
    this.page = shown;
    for (const [i, line] of this.allShopLineItems.entries()) {
      // On page 1 the second shelf starts at 8 + 4 = 12 and holds goods 12 to 15.
      const first = shown * onePageItemAmount + i * PLACES;
      // Goods come before the currency, since setData makes the cells that setMoneyItem then goes
      // through.
      line.setData(goods.slice(first, first + PLACES), (cell) => this.clickCallBack(cell));
      if (this.shopAttr) line.setMoneyItem(this.shopAttr.moneyID);
    }
    this.emptytip.active = !goods.length;
    // The count goes first: selIndex needs the toggles to exist and compares the page with the
    // count for the right arrow.
    this.selecter.setTotalIndex(pages);
    this.selecter.selIndex(shown);
  }
  onIndexSelect(page: number): void {
    // The selecter has already moved its mark. Building the page selects it once more, but
    // selIndex doesn't use the callback, so this doesn't go round in circles.
    this.buildPageList(page);
  }
  private tickCallback(): void {
    for (const line of this.allShopLineItems) line.refreshCountDown(getServerTime());
    // False means that there is no refresh to wait for, and the line stays hidden.
    const refresh = this.shopAttr ? getRefreshEndTime(this.shopAttr.moneytype) : false;
    this.lblRefresh.node.active = refresh !== false;
    if (refresh) this.lblRefresh.text = getTips('refreshcountdown', refresh.countdown);
  }

  // ---- buying

  clickCallBack(cell: shopitem): void {
    const { saleItemCF: sale, itemCF } = cell;
    if (!sale || !itemCF) return;
    // Goods with a limit by the week or month aren't marked as sold out on the shelf.
    if (buysLeft(sale) <= 0) return showToast(getTips('soldout'));
    const shop = this.shopAttr ?? null;
    const onBought = (count?: number) => this.onBuySuccess(sale, count);
    // Whoever buys a pack looks inside first.
    if (itemCF.shitemtype === ITEMTYPE_PACKET && itemCF.shsubitemtype !== ITEMSUBTYPE_COMBRAND) {
      // Here 0 means no limit, unlike in the check above, where 0 left means sold out.
      const options = { buyLimit: cell.canBuyAmount(), shop, onDone: onBought };
      void commpanelmanager.showCommonAwardPanel(this, CommAwardType.PrestigeScore, sale.isaleid, options);
    } else void commpanelmanager.showCommonBuyPanel(this, BuyType.BuySaleItem, sale.isaleid, { shop, onBought });
  }
  /**
   * The count may be missing, which stands for one purchase. Three purchases of a sale with 10
   * pieces show 30.
   */
  private onBuySuccess(sale: TSaleItemCF, count = 1): void {
    this.tickCallback();
    this.keeper.thank();
    this.showCommAwardItem(sale.iitemid, sale.iitemnum * count);
  }

  /** For a price, the shop's purchase limits begin anew. */
  private askForRefresh(): void {
    const { moneyID = 0, moneyValue = 0, moneytype = 0 } = this.shopAttr ?? {};
    const refresh = () =>
      ask(
        cmd.CMD_RESET_SHOP_TYPE_BUY_LIMIT,
        { ishoptype: moneytype },
        () => {
          // Runs only when the server has answered, so the cells are read with the renewed limits.
          this.tickCallback();
          this.buildPageList(0);
        },
        { waiting: false },
      );
    const question = { okText: getTips('yes'), cancelText: getTips('no') };
    // The panel opens without text and gets the currency and price once it is there; if none
    // opens, nothing is filled in.
    void commpanelmanager.showOkCancelPanel(this, '', refresh, question).then((panel) => {
      panel?.showRefreshComfirm(moneyID, moneyValue);
    });
  }

  protected override readonly taps: Taps = {
    closebtn: () => this.leave(),
    btnRefresh: () => this.askForRefresh(),
    btnStall: () => showScene('MysteryShopScene', { fromscene: 'ShopScene', data: { sceneid: LEAGUE_STALL } }),
    goawakenbtn: () =>
      showScene('PetMainScene', { data: { gotoawaken: true }, fromscene: 'MysteryShopScene', usefromscene: true }),
  };
  /** If the player came from the oracle or the wheel, that panel opens again. */
  private leave(): void {
    // Asks how the scene was entered, not this.type, which changes when the player walks to
    // another shop.
    const { fromscene, type = 0 } = shell.SceneData;
    backScene(fromscene === 'MainScene' && fromPanels.includes(type));
  }
}
