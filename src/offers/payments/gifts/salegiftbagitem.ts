/*
 * Fills a cell with a weekly or monthly bag. The kind decides which of the player's two purchase
 * records the remaining count is taken from; awards and VIP experience come from the inherited sku
 * and stay empty without one.
 */
import type { awardrow } from '../../../career/awardrow';
import { getTips } from '../../../data/configdata';
import { extractIDnum, getProfileDb } from '../../../data/datamanager';
import type { Label } from '../../../engine';
import type { TMonthWelfareGiftCF, TWeekWelfareGiftCF } from '../../../proto';
import { bagitem } from './bagitem';

export interface SaleBag {
  readonly gift: TWeekWelfareGiftCF | TMonthWelfareGiftCF;
  readonly isMonth: boolean;
}

/** A bag of the week or of the month: what is in it, how much cheaper it is, and how many are left. */
export class salegiftbagitem extends bagitem {
  awards!: awardrow;
  lblDiscount!: Label;
  lblVipExp!: Label;

  updateItem(index: number, bag: SaleBag | null): void {
    this.index = index;
    if (!bag) return;
    const { iskuid, ilimittimes, idiscount } = bag.gift;
    const charges = getProfileDb()?.stchargedb;
    const mine = bag.isMonth ? charges?.stmonthwelfareactivedb : charges?.stweekwelfareactivedb;
    // A missing entry becomes NaN and then 0, so a limit of 3 with nothing recorded leaves 3.
    this.showOffer(iskuid, ilimittimes - (Number(mine?.mrecord[iskuid]) || 0));
    this.awards.show(this.sku ? extractIDnum(this.sku.isendid, this.sku.isendnum) : []);
    this.lblDiscount.text = idiscount + getTips('zhe');
    this.lblVipExp.text = this.sku ? `+${this.sku.ivipshellmoney}` : '';
  }
}
