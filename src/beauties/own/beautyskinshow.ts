/*
 * Presents a beauty in one costume over a darkening veil, and sells it if a sale is given. setInfo
 * restarts the appearance, clears what an earlier showing left, and lets updateSaleData fill in
 * the prices. The ink and the figure are made once and used again for later costumes. A tap on a
 * price checks the player's stock, passes the sale to the callback from setOnBuy and hides the
 * view; onBuySuccess is for the caller to report back.
 */
import { getBeautySkinCfg, getTips } from '../../data/configdata';
import { petType } from '../../data/constants';
import {
  getBeautyCharacter,
  getBeautyName,
  getBeautyNatureInt,
  getBeautySkinAnimName,
  getItemCount,
  getItemPicUrl,
  getSaleItemCFByPriceType,
  isSkinOwn,
} from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import {
  type Button,
  type ClickEvent,
  ClipPlayer,
  Component,
  DESIGN,
  delay,
  fadeTo,
  type Label,
  type Node,
  type Sprite,
  sequence,
  stage,
} from '../../engine';
import type { TSaleItemCF } from '../../proto';
import { makeStringVertical } from '../../shell/nodes';
import { resmanager } from '../../shell/resmanager';
import { showToast } from '../../shell/toasts';
import type { Prefab } from '../../shell/widgets/cells';
import type { beauty } from '../beauty';
import { chipOf } from './costumes';

/** Which of its two prices a costume is bought for. */
type Buy = (sale: TSaleItemCF, price: 0 | 1) => void;

const SCALE = 590 / 300;
const [APPEAR, PATIENCE] = [0.2, 0.6];
const VEIL = 255;
const [ENOUGH, LACKING] = ['#000000', '#FF0000'];

interface Price {
  readonly place: Node;
  readonly button: Button;
  readonly icon: Sprite;
  readonly amount: Label;
}

/** A beauty in a new costume, in the light of a clearing in the ink; in the shop with what it costs. */
export class beautyskinshow extends Component {
  beautynode!: Node;
  namelab!: Label;
  natureicon!: Sprite;
  blackbg!: Node;
  beautybg!: Node;
  nodeClickHide!: Node;
  /** Either price is enough. */
  eithertip!: Node;
  nodeGet!: Node;
  prices!: Price[];
  makeInk?: Prefab;

  private beautyid = 0;
  private skinid = 0;
  private sale: TSaleItemCF | null = null;
  private figure: beauty | null = null;
  private ink: Node | null = null;
  /**
   * False until the veil has faded in and the patience has passed, 0.2 + 0.6 = 0.8 in all; taps on
   * the veil before that do nothing.
   */
  private canHide = false;
  /** What is paid for either price, and how much of it. */
  private costs: (readonly [currency: number, count: number])[] = [];
  private buy: Buy | null = null;

  override onLoad(): void {
    this.blackbg.listen('touchend', () => this.canHide && this.doHide());
  }

  /**
   * Without a sale she is only shown, with no prices. The node isn't switched on here, although
   * doHide switches it off, so the caller has to see to that.
   */
  setInfo(beautyId: number, skin = 0, sale: TSaleItemCF | null = null): void {
    Object.assign(this, { beautyid: beautyId, skinid: skin, sale });
    // She is as tall as the design; a low screen shows all of her, too.
    this.node.scale = Math.min(1, stage.size.height / DESIGN.height);
    this.updateBeautyView();
    // Cleared first, because updateSaleData returns at once without a sale and would leave the
    // prices of the former costume standing.
    for (const { place } of this.prices) place.active = false;
    this.nodeClickHide.active = true;
    this.nodeGet.active = this.eithertip.active = false;
    this.updateSaleData();
  }
  setOnBuy(buy: Buy): void {
    this.buy = buy;
  }

  // ---- she appears

  private updateBeautyView(): void {
    this.canHide = false;
    this.node.stopAllActions();
    this.runActionPourInk();
    this.blackbg.stopAllActions();
    this.blackbg.opacity = 0;
    this.blackbg.runAction(sequence(fadeTo(APPEAR, VEIL), delay(PATIENCE)));
    // Timers of an earlier showing must go: an old one could allow hiding too soon, or bring up
    // the sign of a purchase over another costume.
    this.unscheduleAll();
    this.scheduleOnce(() => (this.canHide = true), APPEAR + PATIENCE);
    this.setBeautyName(getBeautySkinCfg(this.beautyid, this.skinid)?.skin_name ?? '');
    const nature = `beautynature${getBeautyNatureInt(this.beautyid)}`;
    this.natureicon.picture = resmanager.picture('smallicon', nature);
    this.createBeauty();
  }
  private runActionPourInk(): void {
    if (!this.ink) {
      this.ink = this.makeInk!();
      this.beautybg.addChild(this.ink);
    }
    this.ink.getComponent(ClipPlayer)?.play('blackinkbg');
  }
  setBeautyName(name: string): void {
    // A costume without a name in the configuration is shown under the beauty's own name.
    this.namelab.text = makeStringVertical(name || getBeautyName(this.beautyid));
  }
  private createBeauty(): void {
    // Created once; later calls only give the same figure another beauty and costume. If no node
    // comes, figure stays null and the next setInfo tries again.
    if (!this.figure) {
      const node = getBeautyCharacter(this.beautyid, petType.petBody);
      if (!node) return;
      this.beautynode.addChild(node);
      node.scale = SCALE;
      this.figure = node.getComponent<beauty>('beauty');
    }
    this.figure?.setData(this.beautyid, getBeautySkinAnimName(this.beautyid, this.skinid));
  }

  // ---- and what she costs

  private updateSaleData(): void {
    const { sale } = this;
    if (!sale) return;
    // In the order of the price places, whose index also goes to the buyer as 0 or 1. There are
    // two pairs, so prices must not hold more than two places.
    const costs = [
      [sale.ipricetype, sale.irawsalemoney],
      [sale.isecondpricetype, sale.isecondrawsalemoney],
    ];
    const isOwn = isSkinOwn(sale.iitemid);
    this.nodeClickHide.active = isOwn;
    for (const [i, { place, icon, amount }] of this.prices.entries()) {
      const [kind, price] = costs[i];
      // A kind of 0 means that the sale has no such price; an owned costume shows neither.
      place.active = kind !== 0 && !isOwn;
      const currency = getSaleItemCFByPriceType(kind, chipOf(this.beautyid, this.skinid))?.iitemid ?? 0;
      // Kept for onBtnClick, which checks the stock again at the tap, since it may have changed
      // after the amount was coloured.
      this.costs[i] = [currency, price];
      icon.picture = resmanager.picture('items', getItemPicUrl(currency));
      amount.text = String(price);
      // Having exactly the price is enough: for a price of 50, a stock of 50 is black and 49 is
      // red.
      amount.node.color = getItemCount(currency) < price ? LACKING : ENOUGH;
    }
    this.eithertip.active = this.prices.every(({ place }) => place.active);
  }
  onBtnClick(event: ClickEvent): void {
    const price = this.prices.findIndex(({ button }) => button.node === event.target);
    if (price < 0 || !this.sale) return;
    const [currency, count] = this.costs[price];
    // Returns before the callback and doHide, so the view stays open when the player has too
    // little.
    if (getItemCount(currency) < count) return showToast(getTips('noenoughitem'));
    this.buy?.(this.sale, price as 0 | 1);
    this.doHide();
  }
  /** It is hers now. */
  onBuySuccess(): void {
    this.scheduleOnce(() => this.createGetActive(), 0.1);
    // The prices go at once, before the clip appears, so that no button is left for a costume
    // already bought.
    for (const { place } of this.prices) place.active = false;
    this.eithertip.active = false;
    this.nodeClickHide.active = true;
  }
  private createGetActive(): void {
    this.nodeGet.active = true;
    this.nodeGet.getComponent(ClipPlayer)?.play('obtain');
  }

  /**
   * Listeners are told before the node is switched off; both the veil and a purchase leave this
   * way.
   */
  doHide(): void {
    postEvent(userEvent.gotbeautyhide);
    this.node.active = false;
  }
}
