/*
 * Shows one product of the shop, an amount of jade or the month card, and starts its payment when
 * clicked. `setData` looks the product up, shows one of two groups of nodes and has it filled,
 * then writes the price and VIP experience that both kinds share. It also keeps the owner, product
 * and bonus that a later click uses.
 */
import { getCommConfInt, getSkuCF, getTips } from '../../data/configdata';
import { getItemSpriteFrame, getLoginDataOut } from '../../data/datamanager';
import { type ClickEvent, Component, type Label, type Node, type Picture, type Sprite } from '../../engine';
import { COMMCONF_VIP_CARD_MONEY, type TChargeCF, type TSkuCF } from '../../proto';
import { doCharge } from '../../shell/charge';
import { commpanelmanager } from '../../shell/commpanelmanager';
import type { PanelOwner } from '../../shell/panelbase';
import { bonusOf, currencySign, priceOf } from './prices';

const HELP = 17;
const DAYS = 30;

/** An amount of jade to buy, or the month card; its first purchase brings more. */
export class chargeitem extends Component {
  ybnode!: Node;
  yblab!: Label;
  sendlab!: Label;
  ybicon!: Sprite;
  /** By the number of a product's picture, from 1. */
  picRess: readonly Picture[] = [];
  doublevalue!: Sprite;
  lblFlag!: Label;
  /** For a first purchase, and for every other. */
  flagbg: readonly Picture[] = [];
  flagwords: readonly string[] = [];
  firsttip!: Label;

  cardnode!: Node;
  monthcardIcon!: Sprite;
  monthcardsendlab!: Label;
  surplusdaynode!: Node;
  daylabel!: Label;

  vipexpvalue!: Label;
  rmblab!: Label;

  private owner: PanelOwner | null = null;
  private sku: TSkuCF | null = null;
  private bonus = 0;

  /** `tier` is the month card's product where it is one. */
  setData(owner: PanelOwner | null, tier: TChargeCF | number, isMonthCard = false): void {
    this.owner = owner;
    // Only jade sets a bonus, so without this a cell that turns from jade into the month card
    // would pass the old one on to the payment.
    this.bonus = 0;
    this.sku = getSkuCF(typeof tier === 'number' ? tier : tier.iskuid);
    // A tier of which nobody knows what it sells has nothing to show.
    this.node.active = this.sku !== null;
    // The product is null from here on, so a click other than for help does nothing either.
    if (!this.sku) return;
    this.ybnode.active = !isMonthCard;
    this.cardnode.active = isMonthCard;
    if (typeof tier === 'number') this.showCard(this.sku);
    else this.showJade(this.sku, tier);
    this.vipexpvalue.text = `VIP EXP +${this.sku.ivipshellmoney}`;
    this.rmblab.text = currencySign() + priceOf(this.sku);
  }
  private showCard({ isendid }: TSkuCF): void {
    // A player without a record of cards counts as having 0 days left, which hides the remaining
    // days.
    const days = getLoginDataOut('stvipcarddb')?.iallgetnums ?? 0;
    this.surplusdaynode.active = days > 0;
    this.daylabel.text = days + getTips('day');
    this.monthcardIcon.picture = getItemSpriteFrame(isendid);
    this.monthcardsendlab.text = String(DAYS * getCommConfInt(COMMCONF_VIP_CARD_MONEY));
  }
  private showJade(sku: TSkuCF, tier: TChargeCF): void {
    const { isFirst, bonus } = bonusOf(sku, tier);
    this.bonus = bonus;
    this.yblab.text = String(sku.isendnum);
    this.sendlab.text = String(bonus);
    // A product with picture "3" takes the third entry, at index 2; a number outside the list, or
    // text that is no number, leaves the icon empty.
    this.ybicon.picture = this.picRess[Number(sku.spicres) - 1] ?? null;
    const flag = isFirst ? 0 : 1;
    this.doublevalue.picture = this.flagbg[flag] ?? null;
    this.lblFlag.text = this.flagwords[flag] ?? '';
    this.firsttip.text = getTips(isFirst ? 'firstpurchaseonly' : 'nofirstpurchaseonly');
  }

  onBtnClick({ target }: ClickEvent): void {
    // Help has to be told apart first, since a click on any other node buys.
    if (target.name === 'helpbtn') void commpanelmanager.showHelpPanel(this.owner, HELP);
    else if (this.sku) doCharge(this.sku.iskuid, this.bonus);
  }
}
