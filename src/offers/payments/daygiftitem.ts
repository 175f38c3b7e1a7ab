/*
 * Fills one cell with a daily gift bag and starts its payment. What can still be bought comes from
 * the product's limit and the player's record, the contents come from the product, and the figures
 * for jade and worth go by the cell's place. The product is kept for the click on the buy button.
 */
import type { item } from '../../common/item';
import { fillCells } from '../../common/item';
import { getSkuCF, getTips } from '../../data/configdata';
import { extractIDnum, getProfileDb } from '../../data/datamanager';
import { type Button, type ClickEvent, Component, type Label, type Picture, type Sprite } from '../../engine';
import type { TDailyGiftCF, TSkuCF } from '../../proto';
import { doCharge } from '../../shell/charge';
import { setButtonString } from '../../shell/nodes';
import { currencySign, priceOf } from './prices';
import type { vippanel } from './vippanel';

export interface DayGift {
  readonly father: vippanel;
  readonly data: TDailyGiftCF;
}

/** By place: the jade, which comes twice over, and how much more everything beside it would cost. */
const worths = [
  [20, 98],
  [120, 158],
  [240, 340],
] as const;

/** A gift bag that can be bought every day. */
export class daygiftitem extends Component {
  index = 0;
  lblName!: Label;
  lblLimit!: Label;
  lblJade!: Label;
  lblWorth!: Label;
  box!: Sprite;
  ribbon!: Sprite;
  /** By place. */
  boxes: readonly Picture[] = [];
  ribbons: readonly Picture[] = [];
  cells!: item[];
  buybtn!: Button;
  private sku: TSkuCF | null = null;

  updateItem(index: number, gift: DayGift | null): void {
    this.index = index;
    // Without a gift only the index changes; texts, pictures and product stay as they were.
    if (!gift) return;
    const { iskuid, ilimittimes } = gift.data;
    this.sku = getSkuCF(iskuid);
    const bought = getProfileDb()?.stchargedb?.stdailygiftactivedb?.mrecord[iskuid] ?? 0;
    // With a limit of 3 and 1 bought, 2 are left; more purchases than the limit allows still show
    // 0.
    const left = Math.max(0, ilimittimes - bought);
    this.lblLimit.text = getTips('limitbuytimes', left);
    this.buybtn.interactable = left > 0 && this.sku !== null;
    // A place beyond the third falls back on the first pair of figures, whereas its pictures below
    // may be missing and then stay empty.
    const [jade, worth] = worths[index] ?? worths[0];
    this.lblJade.text = `x${jade}`;
    this.lblWorth.text = `x${worth}`;
    this.box.picture = this.boxes[index] ?? null;
    this.ribbon.picture = this.ribbons[index] ?? null;
    this.lblName.text = this.sku?.sskuname ?? '';
    setButtonString(this.buybtn, this.sku ? `${currencySign()} ${priceOf(this.sku)}` : '');
    fillCells(this.cells, this.sku ? extractIDnum(this.sku.isendid, 1) : []);
  }

  onBtnClick({ target }: ClickEvent): void {
    if (target === this.buybtn.node && this.sku) doCharge(this.sku.iskuid);
  }
}
