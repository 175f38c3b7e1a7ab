/*
 * Offers the costume of the player's current sale with its days, both prices and extra items, and
 * starts the payment. setData goes from the sale to its first gift and on to the sku; if one of
 * them is missing or the sale isn't online, sku is null and the offer is hidden. Payment notices
 * are heard between show and hide, and one that comes after the sale has ended closes the panel.
 */
import { fillCells, type item } from '../../common/item';
import { getBeautySkinActiveCF, getBeautySkinCfg, getSkuCF, getTips } from '../../data/configdata';
import { extractIDnum, getProfileDb, isSkinActiveOnline } from '../../data/datamanager';
import { postEvent, registeNotificationCenter, removeNotificationCenterEvent } from '../../data/notification';
import { dateToString } from '../../data/times';
import { userEvent } from '../../data/userevent';
import type { Label, Node, Sprite } from '../../engine';
import { inCurrency } from '../../offers/payments/prices';
import type { TSkuCF } from '../../proto';
import { doCharge } from '../../shell/charge';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { resmanager } from '../../shell/resmanager';
import type { Taps } from '../../shell/taps';

/** Ids between these are costumes; she herself shows them. */
const SKINS = [3_000_000, 4_000_000] as const;
const CLOSER = 62;

const dayOf = (seconds: number): string => dateToString(seconds, false, true);

/** One costume for a few days at a lower price, and what comes with it. */
export class beautyskinsalepanel extends panelbase {
  lblActiveTime!: Label;
  lblTips!: Label;
  lblOriPrice!: Label;
  lblCurPrice!: Label;
  /** The costume itself, and she in it. */
  lblName!: Label;
  picture!: Sprite;
  /** Places of what comes with it, as long as it isn't more. */
  nodeItemBg!: Node[];
  cells!: item[];
  offer!: Node;
  /** Prices and the button; they move up where nothing comes with the costume. */
  deal!: Node;
  /**
   * Null while nothing can be bought; the buy button checks it, so a tap then charges nothing.
   */
  private sku: TSkuCF | null = null;

  override show(father: PanelOwner | null): void {
    super.show(father);
    this.setData();
    // hide removes this with the same method and target. The two calls must stay alike, or a
    // hidden panel would go on answering payments.
    registeNotificationCenter(userEvent.chargenotify, this.chargeSuccess, this);
  }
  override hide(): void {
    super.hide(true);
    removeNotificationCenterEvent(userEvent.chargenotify, this.chargeSuccess, this);
  }

  private setData(): void {
    const sale = getBeautySkinActiveCF(getProfileDb()?.stchargedb?.stbeautyskinactivedb?.iactiveid ?? 0);
    const gift = isSkinActiveOnline() ? sale?.vgift[0] : undefined;
    this.sku = gift ? getSkuCF(gift.iskuid) : null;
    this.offer.active = this.sku !== null;
    this.lblTips.text = getTips(this.sku ? 'beautyskinsaletips' : 'temporarynotopen');
    // Past this point sale, gift and sku are all present; otherwise the fields below keep what
    // they showed before.
    if (!sale || !gift || !this.sku) return;
    this.lblActiveTime.text = `${dayOf(sale.ibegintime)} ~ ${dayOf(sale.iendtime)}`;
    this.lblOriPrice.text = String(gift.iorgpirce);
    this.lblCurPrice.text = inCurrency(this.sku.spicres);
    const skin = gift.ibeautyskinid;
    // A costume id is 100 times the beauty plus the costume's number: 1203 is costume 3 of beauty
    // 12.
    this.lblName.text = getBeautySkinCfg(Math.floor(skin / 100), skin % 100)?.skin_name ?? '';
    resmanager.loadSpriteFrameAsyn(skin, (picture) => (this.picture.picture = picture));
    this.buildList(this.sku);
  }
  private buildList({ isendid, isendnum }: TSkuCF): void {
    // Leaves out the costume, which has its own picture. The bounds themselves are not costumes
    // here: 3000001 is dropped, 3000000 stays.
    const extras = extractIDnum(isendid, isendnum).filter(({ id }) => id <= SKINS[0] || id >= SKINS[1]);
    this.deal.y = extras.length ? 0 : CLOSER;
    const cells = fillCells(this.cells, extras);
    // Places are shown only if fillCells hands back the very array it was given; with any other
    // array all of them are hidden. Two extras in the given cells light places 0 and 1.
    for (const [i, place] of this.nodeItemBg.entries()) place.active = cells === this.cells && i < extras.length;
  }

  protected override readonly taps: Taps = {
    btnBuy: () => this.sku && doCharge(this.sku.iskuid),
  };
  private chargeSuccess(): void {
    if (!isSkinActiveOnline()) this.hide();
    postEvent(userEvent.refresh);
  }
}
