/*
 * Collects what the player has gained into one count per item id and shows the rows in a panel.
 * `show` tells the two kinds of list apart by their first entry and passes them to the matching
 * setter. Each setter empties the counts, fills them anew and then hands the rows to the scroll
 * view, so nothing is left over from an earlier opening.
 */
import { getConfigStruct, getTips } from '../data/configdata';
import { mirror } from '../data/datamanager';
import type { Button, ClickEvent } from '../engine';
import { ITEMTYPE_AURABOOK, type TAwardCF, type TPacketItemCF } from '../proto';
import { setButtonString } from '../shell/nodes';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import type { scrollview } from '../shell/widgets/scrollview';
import { setPanelTitle } from './panelframe';

type Awards = readonly Pick<TAwardCF, 'iid' | 'ivalue'>[];
type PacketItems = readonly Pick<TPacketItemCF, 'iitemid' | 'iitemnum'>[];
/** Awards, or what is in a packet. */
type GiftList = Awards | PacketItems;

/** What has been acquired, a row for each kind of thing. */
export class giftgotpanel extends panelbase {
  override bHideClickOut = true;
  scrollView_Items!: scrollview;
  button_Confirm!: Button;
  /** Counts by item id, in the order in which the items first came. */
  private allItems = new Map<number, number>();

  override onLoad(): void {
    super.onLoad();
    this.setWords(getTips('congratulationsacquire'), 'anotherconfirm');
  }
  private setWords(title: string, buttonTip: string): void {
    setPanelTitle(this.node, title);
    setButtonString(this.button_Confirm, getTips(buttonTip));
  }

  override show(father: PanelOwner | null, list?: GiftList | null): void {
    super.show(father);
    // An empty or missing list goes the way of the awards, where waiting generals can still be
    // shown.
    if (list?.length && 'iitemid' in list[0]) this.setPacketItemList(list as PacketItems);
    else this.setAwardList(list as Awards);
  }
  /** Generals who have just joined come before any list. */
  setAwardList(list?: Awards | null): void {
    this.allItems.clear();
    const [general] = mirror.curcomposepet;
    if (general) {
      this.setWords(getTips('general') + getTips('recruit'), 'confirm');
      // One row stands for the whole group: with three generals waiting, the first one's id gets
      // the count 3. The list passed in is not shown then.
      this.allItems.set(general, mirror.curcomposepet.length);
      // Emptied once taken over; otherwise the next awards would be hidden behind the same
      // generals.
      mirror.curcomposepet = [];
    } else {
      const first = list?.[0] && getConfigStruct('mitemcfMap', list[0].iid);
      // The first award alone decides on the title and the button's words.
      if (first?.shitemtype === ITEMTYPE_AURABOOK)
        this.setWords(getTips('embattles') + getTips('anothercompose'), 'anothercompose');
      for (const { iid, ivalue } of list ?? []) this.count(iid, ivalue);
    }
    this.showItems();
  }
  setPacketItemList(list?: PacketItems | null): void {
    this.allItems.clear();
    for (const { iitemid, iitemnum } of list ?? []) this.count(iitemid, iitemnum);
    this.showItems();
  }
  private count(id: number, count: number): void {
    // Duplicates add up: 2 and later 3 of the same id make one row of 5, which keeps its first
    // place.
    this.allItems.set(id, (this.allItems.get(id) ?? 0) + count);
  }

  private showItems(): void {
    const rows = [...this.allItems].map(([id, count]) => ({ id, count }));
    this.scrollView_Items.show(rows, { at: 0 });
  }
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    this.hide(true);
  }
}
