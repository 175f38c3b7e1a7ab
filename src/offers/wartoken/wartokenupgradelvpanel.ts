/*
 * Offers the paid track, showing what it brings at once and what its levels give over the whole
 * season. loadInfo fills both lists from the product and the pass, and the button starts the
 * charge. The result doesn't come back from that call but through chargenotify, where
 * chargeSuccess collects what was bought and shows it.
 */
import { getCommConfInt, getSkuCF } from '../../data/configdata';
import { accumulateItemArray, extractIDnum } from '../../data/datamanager';
import { postEvent, registeNotificationCenter } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import type { Button } from '../../engine';
import { COMMCONF_BLACK_DRAGON_SKU, type TSkuCF } from '../../proto';
import { doCharge, takeBought } from '../../shell/charge';
import { showCommAwardPanel } from '../../shell/factories';
import { setButtonString } from '../../shell/nodes';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import type { listview } from '../../shell/widgets/listview';
import { currencySign, priceOf } from '../payments/prices';
import { showCells } from './cells';
import { between, freeAwards, premiumAwards, readPass, totalOf } from './pass';

/** Levels that the paid track brings at once. */
const LIFT = 10;

/** Where the city shows the player's VIP level. */
interface VipOwner extends PanelOwner {
  /**
   * Optional, because a father without a VIP display can open this panel too; the call is then
   * skipped.
   */
  updateVipItemLv?(): void;
}

/**
 * Null if there is no such product; the button is then disabled and the lists do without the
 * product's own goods.
 */
const getProduct = (): TSkuCF | null => getSkuCF(getCommConfInt(COMMCONF_BLACK_DRAGON_SKU) || 0);

/** The paid track of the night watch: what comes with it at once, and what the levels bring. */
export class wartokenupgradelvpanel extends panelbase<VipOwner> {
  protected override readonly leavesAnimated = true;
  btnBuy!: Button;
  atOnce!: listview;
  later!: listview;

  override onLoad(): void {
    super.onLoad();
    registeNotificationCenter(userEvent.chargenotify, this.chargeSuccess, this);
  }

  override show(father: PanelOwner | null): void {
    super.show(father);
    this.loadInfo();
  }
  private loadInfo(): void {
    const sku = getProduct();
    this.btnBuy.interactable = sku !== null;
    if (sku) setButtonString(this.btnBuy, `${currencySign()} ${priceOf(sku)}`);
    const { rows, level, top } = readPass();
    // Level 12 rises to 22, and level 55 of 60 stops at 60. In the first case the free awards run
    // from 12 to 22, but the premium ones from 0, since the levels passed before pay out as well.
    const to = Math.min(level + LIFT, top);
    const gained = [...between(rows, level, to).flatMap(freeAwards), ...between(rows, 0, to).flatMap(premiumAwards)];
    // Works on the array in place, as its result isn't used. The product's goods are put in front
    // afterwards and stay separate from these sums.
    accumulateItemArray(gained);
    showCells(this.atOnce, [...(sku ? extractIDnum(sku.isendid, sku.isendnum) : []), ...gained]);
    showCells(this.later, totalOf(rows, premiumAwards));
  }

  protected override readonly taps: Taps = { btnBuy: () => doCharge(getCommConfInt(COMMCONF_BLACK_DRAGON_SKU)) };

  private chargeSuccess(): void {
    // An empty result means that there is nothing of this product to hand out, so other charges
    // end here.
    const awards = takeBought(getProduct()?.iskuid);
    if (!awards.length) return;
    this.father?.updateVipItemLv?.();
    postEvent(userEvent.refreshwartoken);
    // The notification also arrives while the panel is hidden, and the awards are shown in either
    // case.
    if (this.isShowing()) this.hide();
    void showCommAwardPanel(awards);
  }
}
