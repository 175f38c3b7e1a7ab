/*
 * Fills the card for one entry and decides which buttons it offers. `show()` runs at each choice
 * in the list: it stores the entry, writes texts, attributes and price, then sets the buttons and
 * lays out those that are visible. Equipment takes price and lock from its own record, other
 * things take their price from the configuration. The card switches its own pages, but hands other
 * taps to its parent.
 */
import type { item } from '../../common/item';
import { getAcquireWays, getCommConfInt, getTips } from '../../data/configdata';
import {
  getAttName,
  getAuraDbMap,
  getCurrentLv,
  getItemColor,
  getItemCount,
  isAttRate,
  isSkinOwn,
  isSpecialEquip,
} from '../../data/datamanager';
import { type Button, type ClickEvent, Component, type Label, type Node, type Toggle } from '../../engine';
import {
  COMMCONF_EQUIPMENT_CLASS_OPEN_LV,
  COMMCONF_EQUIPMENT_STAR_OPEN_LV,
  ITEM_FLAG_USE,
  ITEMTYPE_AURABOOK,
  ITEMTYPE_BEAUTY_SKIN_CHIP,
  ITEMTYPE_EQUIP,
  ITEMTYPE_GENERALCHIP,
  ITEMTYPE_PACKET,
  type TEquipmentDb,
  type TItemCF,
} from '../../proto';
import { setButtonString } from '../../shell/nodes';
import { toOwner } from '../../shell/taps';
import type { scrollview } from '../../shell/widgets/scrollview';
import { type BagEntry, pieceOf } from './contents';

/** Key of what the use button says; none for what can't be used. */
function useOf({ shitemtype, shsubitemtype, icomposeid, iflag }: TItemCF): string | null {
  // While this map is missing no book offers to be learned, since it can't be told which are known
  // already.
  const learned = getAuraDbMap();
  switch (shitemtype) {
    case ITEMTYPE_AURABOOK:
      return learned && !learned[shsubitemtype] ? 'learn_' : null;
    case ITEMTYPE_PACKET:
      return 'open';
    case ITEMTYPE_BEAUTY_SKIN_CHIP:
      return isSkinOwn(icomposeid) ? null : 'activation_';
  }
  // Tested before the flag, so a thing that can be composed gets its button even without
  // `ITEM_FLAG_USE`.
  if (icomposeid) return shitemtype === ITEMTYPE_GENERALCHIP ? 'recruit_' : 'compose';
  return iflag & ITEM_FLAG_USE ? 'use' : null;
}

/** Two buttons side by side stand so far from the middle. */
const PAIR = 110;
/**
 * Distance between the middles of three buttons, and the width that each counts for: 3 × 170 = 510
 * is shrunk to the 390 of `ROOM`, a scale of about 0.76.
 */
const WIDE = 170;
const ROOM = 390;
const LINE = 62;
const ATTRIBUTE = 17;
/** Two lines of buttons lift what stands above them. */
const RAISED = 44;

/** Tells about the thing that is chosen in the bag, where to get more, and what can be done with it. */
export class itemcard extends Component {
  /** Everything that there is only to tell about a thing. */
  about!: Node;
  icon!: item;
  lblName!: Label;
  lblAmount!: Label;
  lblIntro!: Label;
  lblEffect!: Label;
  /** Names and values of a piece of equipment. */
  attributes!: readonly { readonly name: Label; readonly value: Label }[];
  lock!: Node;
  /** Effect and price. */
  facts!: Node;
  price!: Node;
  lblPrice!: Label;
  buttons!: Node;
  btnSell!: Button;
  btnUse!: Button;
  btnStrengthen!: Button;
  btnRaiseClass!: Button;
  btnRaiseStar!: Button;
  ways!: scrollview;
  noWay!: Node;
  toggles!: Toggle[];
  pages!: Node[];

  /**
   * Null until the first `show()` and in an empty bag; `refreshAmount()` then does nothing.
   */
  private entry: BagEntry | null = null;

  override onLoad(): void {
    this.showPage(0);
  }

  show(entry: BagEntry | null): void {
    // Stored before anything is drawn, because `refreshAmount()` reads it from here.
    this.entry = entry;
    this.about.active = entry !== null;
    if (!entry) return;
    const { itemCF } = entry;
    const piece = pieceOf(entry);
    this.icon.setItemStruct(entry);
    // The amount has its own label on the card, so the number on the icon is hidden.
    this.icon.numlab.node.active = false;
    this.lblName.text = itemCF.sitemname;
    this.lblName.node.color = getItemColor(itemCF.iitemid);
    this.refreshAmount();
    this.lblIntro.text = itemCF.sdesc;
    this.lblEffect.text = piece ? '' : itemCF.sdetail;
    // Things that are not equipment have no `pos`, which gives NaN; without a piece all attribute
    // labels are emptied anyway.
    this.showAttributes(piece, Number((itemCF as { pos?: string }).pos));
    this.lock.active = Boolean(piece?.blockup);
    const price = piece ? piece.isellprice : itemCF.isellunitprice;
    this.price.active = price > 0;
    this.lblPrice.text = String(price);
    // A piece with `igeneral` set still shows its price but can't be sold from here.
    this.showButtons(itemCF, price > 0 && !piece?.igeneral);
    const ways = getAcquireWays(itemCF.iitemid);
    this.ways.show(ways, { at: 0 });
    this.noWay.active = !ways.length;
  }
  /**
   * Asks for the current count instead of using the one copied into the entry. Equipment counts as
   * 1, since each piece has its own entry.
   */
  refreshAmount(): void {
    if (!this.entry) return;
    const count = pieceOf(this.entry) ? 1 : getItemCount(this.entry.itemCF.iitemid);
    this.lblAmount.text = `${getTips('amount')}: ${count}`;
  }

  private showAttributes(piece: TEquipmentDb | null, position: number): void {
    const lines = isSpecialEquip(position) ? 2 : 1;
    for (const [i, { name, value }] of this.attributes.entries()) {
      // A single line stands in the middle; of two, the first stands at 17 and the second at -17.
      name.node.y = value.node.y = lines === 1 ? 0 : ATTRIBUTE * (i ? -1 : 1);
      // Labels beyond the number of lines get no attribute and are emptied, so nothing stays from
      // the piece shown before.
      const attribute = i < lines ? piece?.vattr[i] : undefined;
      name.text = attribute ? getAttName(attribute.itype) : '';
      // Rates are kept in hundredths of a percent: 1250 is shown as 12.5%, while other values are
      // shown as they are.
      value.text = !attribute ? '' : isAttRate(attribute.itype) ? `${attribute.ivalue / 100}%` : String(attribute.ivalue);
    }
  }

  private showButtons(item: TItemCF, canSell: boolean): void {
    const use = useOf(item);
    const isEquipment = item.shitemtype === ITEMTYPE_EQUIP;
    const reaches = (key: string) => isEquipment && getCurrentLv() >= getCommConfInt(key);
    if (use) setButtonString(this.btnUse, getTips(use));
    for (const [button, visible] of [
      [this.btnSell, canSell],
      [this.btnUse, use !== null],
      [this.btnStrengthen, isEquipment],
      [this.btnRaiseClass, reaches(COMMCONF_EQUIPMENT_CLASS_OPEN_LV)],
      [this.btnRaiseStar, reaches(COMMCONF_EQUIPMENT_STAR_OPEN_LV)],
    ] as const)
      button.node.active = visible;
    // Must follow the loop above, as it picks the buttons by their visibility. Places go by the
    // order of the child nodes, not by the order in that loop.
    this.layOut(this.buttons.children.filter((button) => button.active));
  }
  /** Three share a line that gets smaller; of four, which would be too small for a finger, two stand above the others. */
  private layOut(buttons: Node[]): void {
    // One button stands in the middle, two at -110 and 110, three at -170, 0 and 170 before
    // scaling. Of four, the first two move up to 62 and the facts rise by 44 to make room.
    const count = buttons.length;
    this.facts.y = count > 3 ? RAISED : 0;
    this.buttons.scale = count === 3 ? ROOM / (WIDE * count) : 1;
    for (const [i, button] of buttons.entries()) {
      if (count === 1) button.setPosition(0, 0);
      else if (count === 3) button.setPosition(WIDE * (i - 1), 0);
      else button.setPosition(i % 2 ? PAIR : -PAIR, count > 3 && i < 2 ? LINE : 0);
    }
  }

  private showPage(page: number): void {
    this.toggles[page].checked = true;
    // Toggles and pages are matched by index, so both arrays must have the same order.
    for (const [i, node] of this.pages.entries()) node.active = i === page;
  }
  /** What is done with the thing is the bag's matter. */
  onBtnClick(event: ClickEvent): void {
    const page = this.toggles.findIndex(({ node }) => node === event.target);
    if (page >= 0) this.showPage(page);
    else toOwner(event, this.node.parent);
  }
}
