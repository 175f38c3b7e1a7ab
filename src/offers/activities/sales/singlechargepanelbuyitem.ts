import { fillCells, type item } from '../../../common/item';
import { getSkuCF } from '../../../data/configdata';
import { extractIDnum, getProfileDb } from '../../../data/datamanager';
import type { ClickEvent, Label, Node } from '../../../engine';
import * as proto from '../../../proto';
import { getCurrentSceneScript } from '../../../shell/navigation';
import { openPanel } from '../../../shell/openpanel';
import { bagitem } from '../../payments/gifts/bagitem';
import type { surprisemade } from '../surprise/surprisemade';

/** A bag as it is, or one that the buyer puts together. */
type Bag = proto.TSigChargeGiftCF | proto.TSurpriseMadeAwardCF;
const isMade = (bag: Bag): bag is proto.TSurpriseMadeAwardCF => 'vfixedaward' in bag;

/** How often the player has bought a product, which is kept by its kind. */
function boughtOf(product: number): number {
  const charges = getProfileDb()?.stchargedb;
  const records: Readonly<Record<number, { msigchargerecord: { [sku: number]: number } } | undefined>> = {
    [proto.SKU_TYPE_LIMIT_SINGLE_CHARGE]: charges?.stlimitsigchargeactivedb,
    [proto.SKU_TYPE_LIMIT_SHOP_CHARGE]: charges?.stlimitshopchargeactivedb,
    [proto.SKU_TYPE_TREASURE_SHOP_CHARGE]: charges?.sttreasureshopchargeactivedb,
  };
  const kind = getSkuCF(product)?.iskutype ?? 0;
  const record = kind in records ? records[kind] : charges?.stsigchargeactivedb;
  return Number(record?.msigchargerecord[product]) || 0;
}
/** What the player has chosen for a bag of his own, and how often he has bought it. */
function madeOf({ iskuid, imadetype }: proto.TSurpriseMadeAwardCF): proto.TMadeAwardDb | undefined {
  const profile = getProfileDb();
  return (imadetype === 1 ? profile?.stsurprisegiftdb?.mgiftmade : profile?.stsurprisemadedb?.mactivemade)?.[iskuid];
}

interface Thing {
  readonly id: number;
  readonly num: number;
}
const thingOf = ({ iawardid, iawardnums }: proto.TCommAward): Thing => ({ id: iawardid, num: iawardnums });

/** A bag of the gift shops: what is in it or may be put in, its price, and how many are left. */
export class singlechargepanelbuyitem extends bagitem {
  lblVipExp!: Label;
  cells!: readonly item[];
  /** Behind the cells that the player fills himself. */
  places!: readonly Node[];
  private bag: Bag | null = null;

  updateItem(index: number, bag: Bag | null): void {
    Object.assign(this, { index, bag });
    if (!bag) return;
    if (isMade(bag)) this.showMade(bag);
    else {
      this.showOffer(bag.iskuid, bag.ilimittimes - boughtOf(bag.iskuid));
      this.showThings(this.sku ? extractIDnum(this.sku.isendid, this.sku.isendnum) : []);
    }
    this.lblVipExp.text = this.sku ? `+${this.sku.ivipshellmoney}` : '';
  }
  private showMade(bag: proto.TSurpriseMadeAwardCF): void {
    const record = madeOf(bag);
    this.showOffer(bag.iskuid, bag.ilimitnum - (record?.ibuytimes ?? 0));
    const free = [bag.vmadeaward1, bag.vmadeaward2, bag.vmadeaward3].filter(({ length }) => length > 0).length;
    const chosen = (record?.vmadeaward ?? []).filter(({ iawardid }) => iawardid > 0).slice(0, free);
    this.showThings([...bag.vfixedaward, ...chosen].map(thingOf), bag.vfixedaward.length, free);
  }
  /** The last `free` places are the player's. */
  private showThings(things: readonly Thing[], fixed = things.length, free = 0): void {
    const all = Array.from({ length: fixed + free }, (_, i) => things[i]);
    for (const place of this.places) place.active = false;
    for (const cell of this.cells) {
      cell.setCanClickShowDetail(true);
      cell.setCallBack(null);
    }
    for (const [i, cell] of fillCells(this.cells, all).entries()) {
      const isFree = i >= fixed && i < fixed + free;
      cell.showChangeSpr(isFree);
      if (!isFree) continue;
      this.lay(this.places[i - fixed], cell.node);
      cell.setCanClickShowDetail(false);
      cell.setCallBack(this, this.choose);
    }
  }
  private lay(place: Node, { x, width, scale }: Node): void {
    Object.assign(place, { x, scale: (width * scale) / place.width, active: true });
  }

  private choose(): void {
    if (this.bag && isMade(this.bag)) void openPanel<surprisemade>(getCurrentSceneScript(), 'goodcharge/surprisemade', this.bag);
  }
  override onBtnClick(event: ClickEvent): void {
    if (this.places.includes(event.target)) return this.choose();
    super.onBtnClick(event);
  }
}
