import type { item } from '../../common/item';
import { getItemCF } from '../../data/configdata';
import { getItemCount } from '../../data/datamanager';
import { type ClickEvent, Component, type Node, type Toggle } from '../../engine';
import { ITEMTYPE_GENERALCHIP, type TItemCF } from '../../proto';
import { toOwner } from '../../shell/taps';
import type { listview } from '../../shell/widgets/listview';
import { hasEnoughOf } from '../recipes';
import { type Comparator, sortfunction } from '../sortfunction';
import { arrange, type BagEntry, type BagTab, bagTabs, collect, EVERYTHING, FIRST_TAB, keyOf } from './contents';

const CELL = 92 / 104;

/** What is in the bag, by kind and in the order that the player wants; one thing is chosen. */
export class baglist extends Component {
  list!: listview;
  toggles!: Toggle[];
  emptytip!: Node;
  /** Told what is chosen now; null in an empty bag. */
  onChosen: (entry: BagEntry | null) => void = () => {};

  tab: BagTab = bagTabs[FIRST_TAB];
  chosen: BagEntry | null = null;
  private entries: BagEntry[] = [];
  private order: Comparator = sortfunction[this.tab.order];

  override onLoad(): void {
    this.toggles[FIRST_TAB].checked = true;
  }

  /** Opens the tab of the wanted item, if the player has it; otherwise the keepsakes, or everything if there are none. */
  open(wanted = 0): void {
    const item = getItemCount(wanted) > 0 ? getItemCF(wanted) : null;
    if (item) {
      this.openTab(bagTabs.findLastIndex(({ lists }) => lists(item)));
      const place = this.entries.findIndex(({ itemCF }) => itemCF.iitemid === wanted);
      this.choose(this.entries[place] ?? null);
      return this.list.setListStartIndex(Math.floor(place / this.list.gridnum));
    }
    this.reload();
    if (!this.entries.length) this.openTab(EVERYTHING);
  }
  /** Another kind begins with its own order. */
  openTab(index: number): void {
    this.toggles[index].checked = true;
    this.tab = bagTabs[index];
    this.order = sortfunction[this.tab.order];
    this.reload();
  }
  /** Handles the tabs; taps on all other buttons are passed on to the scene. */
  onBtnClick(event: ClickEvent): void {
    const index = this.toggles.findIndex(({ node }) => node === event.target);
    if (index < 0) toOwner(event, this.node.parent);
    else if (bagTabs[index] !== this.tab) this.openTab(index);
  }

  /** The chosen thing stays chosen while there is some of it; `onlyComposable`: while enough of it is left for another. */
  reload(onlyComposable = false): void {
    const key = this.chosen && keyOf(this.chosen);
    const view = ({ shitemtype }: TItemCF) => ({
      clickCallback: { target: this, callback: this.onCell },
      hideNum: shitemtype === ITEMTYPE_GENERALCHIP,
      isInBag: true,
      canshowgeneralchippro: true,
      canClickShowDetail: false,
    });
    this.entries = arrange(collect(this.tab, view), this.tab, this.order);
    const kept = this.entries.find((entry) => keyOf(entry) === key);
    this.emptytip.active = !this.entries.length;
    this.choose((kept && (!onlyComposable || hasEnoughOf(kept.itemCF)) ? kept : this.entries[0]) ?? null, true);
  }
  sort(order: Comparator): void {
    this.order = order;
    this.entries = arrange(this.entries, this.tab, order);
    this.list.show(this.entries, { at: 0, scale: CELL });
  }

  private onCell(cell: item): void {
    this.choose(this.entries[cell.index] ?? null);
  }
  private choose(entry: BagEntry | null, anew = false): void {
    if (this.chosen) this.chosen.itemIsSelected = false;
    this.chosen = entry;
    if (entry) entry.itemIsSelected = true;
    this.list.show(this.entries, { scale: CELL, ...(anew && { at: 0 }) });
    this.onChosen(entry);
  }
}
