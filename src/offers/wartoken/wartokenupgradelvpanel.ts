import { getCommConfInt, getSkuCF } from '../../data/configdata';
import { accumulateItemArray, extractIDnum, getProfileDb } from '../../data/datamanager';
import { postEvent, registeNotificationCenter, removeNotificationCenterEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import type { Button, ClickEvent } from '../../engine';
import { COMMCONF_BLACK_DRAGON_SKU, type TSkuCF } from '../../proto';
import { makeCommAward, showCommAwardPanel } from '../../shell/factories';
import { setButtonString } from '../../shell/nodes';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';
import { currencySign, priceOf } from '../payments/prices';
import { buyProduct, type OfferEvent } from '../payments/remembered';
import { showCells } from './cells';
import { between, freeAwards, premiumAwards, readPass, totalOf } from './pass';

/** Levels that the paid track brings at once. */
const LIFT = 10;

/** Where the city shows the player's VIP level. */
interface VipOwner extends PanelOwner {
  updateVipItemLv?(): void;
}

const getProduct = (): TSkuCF | null => getSkuCF(getCommConfInt(COMMCONF_BLACK_DRAGON_SKU) || 0);

/** The paid track of the night watch: what comes with it at once, and what the levels bring. */
export class wartokenupgradelvpanel extends panelbase {
  btnBuy!: Button;
  atOnce!: listview;
  later!: listview;
  /** What was last paid for, by whichever panel. */
  private product = 0;

  override onLoad(): void {
    super.onLoad();
    registeNotificationCenter(userEvent.rememberSkuCfg, this.remember, this);
    registeNotificationCenter(userEvent.chargenotify, this.chargeSuccess, this);
  }
  override onDestroy(): void {
    removeNotificationCenterEvent(userEvent.rememberSkuCfg, this.remember, this);
    removeNotificationCenterEvent(userEvent.chargenotify, this.chargeSuccess, this);
    super.onDestroy();
  }
  private remember({ data }: OfferEvent): void {
    this.product = data?.skuCF?.iskuid ?? 0;
  }

  override show(father: PanelOwner | null): void {
    super.show(father);
    this.loadInfo();
  }
  override hide(): void {
    super.hide(true);
  }

  private loadInfo(): void {
    const sku = getProduct();
    this.btnBuy.interactable = sku !== null;
    if (sku) setButtonString(this.btnBuy, `${currencySign()} ${priceOf(sku)}`);
    const { rows, level, top } = readPass();
    const to = Math.min(level + LIFT, top);
    const gained = [...between(rows, level, to).flatMap(freeAwards), ...between(rows, 0, to).flatMap(premiumAwards)];
    accumulateItemArray(gained);
    showCells(this.atOnce, [...(sku ? extractIDnum(sku.isendid, sku.isendnum) : []), ...gained]);
    showCells(this.later, totalOf(rows, premiumAwards));
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    if (event.target.name === 'btnclose') this.hide();
    const sku = getProduct();
    if (event.target === this.btnBuy.node && sku) buyProduct(sku);
  }

  private chargeSuccess(): void {
    const sku = getProduct();
    if (!sku || this.product !== sku.iskuid) return;
    this.product = 0;
    (this.father as VipOwner | null)?.updateVipItemLv?.();
    // No reply tells of it before the next log-in.
    const pass = getProfileDb()?.stdragonpassdb;
    if (pass) pass.bpremium = true;
    postEvent(userEvent.refreshwartoken);
    if (this.isShowing()) this.hide();
    void showCommAwardPanel([makeCommAward(sku.isendid, sku.isendnum)]);
  }
}
