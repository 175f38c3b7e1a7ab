/*
 * Runs the shop where costumes are tried on and bought. shelvesOfSkins() turns the sale
 * configuration into shelves of SkinSale objects, and the scene hands these to the list. A tapped
 * cell posts an event, which remembers its costume in clicked and opens the shared view; from
 * there startBuy() opens the confirmation panel, and its callback ends in onBuySuccess(). The
 * shelves, the cells and clicked refer to the same SkinSale objects, so marking one as bought is
 * enough for the cell to redraw itself correctly. A scene opened with a target takes the same path
 * without a tap.
 */
import type { beautyskinshow } from '../../../beauties/own/beautyskinshow';
import { skinIdOf } from '../../../beauties/own/costumes';
import { isListed } from '../../../common/salerules';
import { getAllSaleItemCF, getBeautySkinCfg, getTips } from '../../../data/configdata';
import { BuyType } from '../../../data/constants';
import {
  getServerTime,
  getSkinActive,
  isSkinActiveOnline,
  isSkinInActivity,
  isSkinIsInShop,
  isSkinOwn,
} from '../../../data/datamanager';
import { type BusEvent, registeNotificationCenter } from '../../../data/notification';
import { userEvent } from '../../../data/userevent';
import type { Node } from '../../../engine';
import { ITEMID_SILK, ITEMID_SKY_SILK, SHOP_TYPE_BEAUTY_SKIN, type TSaleItemCF } from '../../../proto';
import { commonprefabmanager } from '../../../shell/commonprefabmanager';
import { CommSkipScene } from '../../../shell/gates';
import { backScene } from '../../../shell/navigation';
import { openPanel, openShared } from '../../../shell/openpanel';
import { scenebase } from '../../../shell/scenebase';
import { sceneData, shell } from '../../../shell/shell';
import type { Taps } from '../../../shell/taps';
import { showToast } from '../../../shell/toasts';
import type { listview } from '../../../shell/widgets/listview';
import type { skinbuyconfirm } from './skinbuyconfirm';
import type { SkinSale, skinshopitem } from './skinshopitem';
import { PLACES, type skinshopshelf } from './skinshopshelf';

/** A costume that somebody comes for. */
interface Target {
  readonly beautyid: number;
  readonly skinid: number;
}
/** How a costume is come by; others are given by her. */
const SOLD = 2;

/**
 * Splits an id into its beauty and dress: 3000602 gives the row of beauty 30006, dress 2.
 */
const rowOf = (costume: number) => getBeautySkinCfg(Math.floor(costume / 100), costume % 100);

/** All costumes on sale now, in the order that the server gives them; those that the player owns come last. */
export function shelvesOfSkins(): SkinSale[][] {
  // Read once, so that every sale is judged by the same moment.
  const now = getServerTime();
  const sales = Object.values(getAllSaleItemCF() ?? {})
    .filter((sale) => sale.ishoptype === SHOP_TYPE_BEAUTY_SKIN && isListed(sale, now))
    .sort((a, b) => b.isortright - a.isortright || b.isalebegintime - a.isalebegintime)
    .map((sale): SkinSale => ({ sale, isBought: isSkinOwn(sale.iitemid) }));
  // Unowned costumes keep the sorted order and owned ones follow in reverse: A (owned), B, C
  // (owned), D becomes B, D, C, A. A costume without a configuration row drops out, because
  // Number(undefined) is NaN and never equals 1.
  const shown = [...sales.filter(({ isBought }) => !isBought), ...sales.filter(({ isBought }) => isBought).reverse()].filter(
    ({ sale }) => !isSkinInActivity(sale.iitemid) && Number(rowOf(sale.iitemid)?.is_valid) === 1,
  );
  // Nine costumes make shelves of 4, 4 and 1; none make an empty array, which turns on the empty
  // tip.
  return Array.from({ length: Math.ceil(shown.length / PLACES) }, (_, i) => shown.slice(i * PLACES, (i + 1) * PLACES));
}

/** The dressmaker's: rails of costumes, each worn by the one it was made for. */
export class skinshopscene extends scenebase {
  list!: listview;
  moneynodes!: readonly Node[];
  emptytip!: Node;

  /** Its sign hangs where the town's news would run. */
  override isShowRunHorse = false;
  private target: Target | null = null;
  private shelves: SkinSale[][] = [];
  /** What is being bought. */
  private clicked: SkinSale | null = null;

  override onLoad(): void {
    super.onLoad();
    const target = shell.SceneData.enable ? sceneData<Partial<Target>>() : null;
    // A dress number of 0 is accepted, hence the comparison with undefined; a missing or zero
    // beauty means no target.
    if (target?.beautyid && target.skinid !== undefined) this.target = { beautyid: target.beautyid, skinid: target.skinid };
  }
  override start(): void {
    super.start();
    // Has to come before showTarget(), which relies on clicked having been set here.
    this.buildSaleItemList();
    if (this.target) this.showTarget(skinIdOf(this.target.beautyid, this.target.skinid));
    for (const [i, id] of [ITEMID_SILK, ITEMID_SKY_SILK].entries())
      commonprefabmanager.createItemLabel(id, this.moneynodes[i])?.setBtnAddVisible(false);
    registeNotificationCenter(userEvent.showbeautyskin, this.commShowBuy, this);
  }

  // ---- the rails

  buildSaleItemList(): void {
    this.shelves = shelvesOfSkins();
    const wanted = this.target && skinIdOf(this.target.beautyid, this.target.skinid);
    // Without a target, or when the costume isn't on a shelf, this is -1: clicked then becomes
    // null and the list opens at its first shelf.
    const at = this.shelves.findIndex((shelf) => shelf.some(({ sale }) => sale.iitemid === wanted));
    this.clicked = this.shelves[at]?.find(({ sale }) => sale.iitemid === wanted) ?? null;
    this.list.show(this.shelves, { at: Math.max(0, at) });
    this.emptytip.active = !this.shelves.length;
  }
  /** Somebody has come for one costume: it is shown at once, or he hears where else to look. */
  private showTarget(costume: number): void {
    // A costume without a row counts as sold here; any other way of getting it ends with a hint.
    if (Number(rowOf(costume)?.get_type ?? SOLD) !== SOLD) return showToast(getTips('thisskingetbydate'));
    const salePanel = getSkinActive(costume);
    // A running activity goes before the shelves, which leave out costumes that are in an
    // activity.
    if (salePanel && isSkinActiveOnline()) {
      if (isSkinOwn(costume)) return showToast(getTips('alreadyhavethisskin'));
      return CommSkipScene(this, salePanel, true);
    }
    if (!this.clicked) return showToast(getTips('skinshopdontsellit'));
    this.showBeautySkinActive(this.clicked.sale);
  }

  // ---- trying on, and buying

  private commShowBuy({ data }: BusEvent<skinshopitem>): void {
    // Remembered before the view opens, because onBuySuccess() has no other way to know which
    // entry to mark.
    this.clicked = data.data;
    if (data.data) this.showBeautySkinActive(data.data.sale);
  }
  private showBeautySkinActive(sale: TSaleItemCF): void {
    if (!isSkinIsInShop(sale.iitemid)) return;
    void openShared<beautyskinshow>(this, 'shop/beautyskinshow', (view) => {
      // Above everything that has been opened since.
      view.node.removeFromParent();
      this.node.addChild(view.node);
      view.node.active = true;
      view.setInfo(Math.floor(sale.iitemid / 100), sale.iitemid % 100, sale);
      // Set at each opening, so that buying in the shared view leads back to this scene.
      view.setOnBuy((wanted, price) => this.startBuy(wanted, price));
    });
  }
  private startBuy(sale: TSaleItemCF, price: 0 | 1): void {
    void openPanel<skinbuyconfirm>(this, 'shop/skinbuyconfirm', BuyType.BuySaleItem, sale.isaleid, price, () =>
      this.onBuySuccess(),
    );
  }
  private onBuySuccess(): void {
    const { clicked } = this;
    if (!clicked) return;
    // Must precede updateButtonStatus(), which reads this flag. The shelves aren't sorted again
    // here, so the costume keeps its place until they are next built.
    clicked.isBought = true;
    // Finds the entry by identity, not by id, so clicked must come from the present shelves. If
    // the list has no cell for that shelf, only the flag changes.
    const at = this.shelves.findIndex((shelf) => shelf.includes(clicked));
    const shelf = this.list.getListItem(at) as skinshopshelf | null;
    shelf?.getItem(this.shelves[at]?.indexOf(clicked) ?? -1)?.updateButtonStatus();
  }

  protected override readonly taps: Taps = {
    btnClose: () => backScene(),
  };
}
