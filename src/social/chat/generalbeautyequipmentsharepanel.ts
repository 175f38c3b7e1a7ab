/*
 * Lets the player pick one general, beauty or piece of equipment and announces the choice as an
 * event. Selecting a tab rebuilds the entries and shows them in that tab's list; a tap on an entry
 * moves the single mark, and the share button posts the marked entry's data. The chat panel
 * listens for these events, sends the request, and on success clears the mark and hides this
 * panel.
 */
import type { ItemEntry } from '../../common/item';
import { ownBeauties } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import type { ClickEvent, Node, Toggle } from '../../engine';
import { headsOfCompany } from '../../generals/heads';
import type { PetHeadData, PetInfo } from '../../generals/pethead';
import { type BagEntry, collect } from '../../items/bag/contents';
import { sortfunction } from '../../items/sortfunction';
import { ITEMTYPE_EQUIP, type TItemCF } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';

/** These entries belong to this panel alone, so that its marks don't show elsewhere. */
type Entry = (PetHeadData | ItemEntry) & { iconCheckBox?: boolean; bgAndIconColor?: string };

/**
 * What differs between the tabs. The keys of the table below must equal the node names of the
 * toggles, because select and share look tabs up by those names.
 */
interface Tab {
  readonly event: string;
  readonly scale: number;
  entries(looks: ItemEntry): Entry[];
  /** What the event tells of the chosen entry. */
  data(entry: never): unknown;
}

const equipment = { lists: ({ shitemtype }: TItemCF) => shitemtype === ITEMTYPE_EQUIP };

const tabs: Readonly<Record<string, Tab>> = {
  toggleGeneral: {
    event: userEvent.shareGeneral,
    scale: 0.85,
    entries: headsOfCompany,
    data: ({ petid }: PetHeadData) => petid,
  },
  toggleBeauty: {
    event: userEvent.shareBeauty,
    scale: 0.9,
    // Each beauty gets its own copy of the looks, so marking one doesn't mark the others.
    entries: (looks) => ownBeauties().map(({ iid }) => ({ ...looks, iitemid: iid })),
    data: ({ iitemid }: ItemEntry) => iitemid,
  },
  toggleEquipment: {
    event: userEvent.shareEquipment,
    scale: 0.9,
    entries: (looks) => collect(equipment, () => looks).sort(sortfunction.classLevelDec),
    data: (piece: BagEntry & { iuniqid: number; itemCF: { pos?: number | string } }) => ({
      uniqueID: piece.iuniqid,
      pos: Number(piece.itemCF.pos),
    }),
  },
};

const DIM = '#969696';

/** Everything that the player may show to the chat: generals, beauties and equipment, of which one is marked. */
export class generalbeautyequipmentsharepanel extends panelbase {
  override bHideClickOut = true;
  toggles!: Toggle[];
  lists!: listview[];
  /** Says that there is nothing on this tab. */
  empty!: Node;
  /**
   * The entries of the checked tab, in the order in which the list shows them; taps are resolved
   * by index into this array.
   */
  private entries: Entry[] = [];
  private marked: Entry | null = null;

  override onLoad(): void {
    super.onLoad();
    // Taps on generals arrive as an event with the general's number instead of an index. Without
    // data the number is NaN, which equals no petid, so nothing is found and mark ignores the
    // call.
    this.node.listen(userEvent.clicklineuphead, ({ data }: { data: PetInfo | null }) => {
      const number = Number(data?.igeneralinsid ?? data?.petid);
      this.mark(this.entries.find((entry) => 'petid' in entry && entry.petid === number));
    });
  }
  override show(father: PanelOwner | null): void {
    super.show(father);
    this.select(this.toggles[0].node.name);
  }

  private get current(): number {
    return this.toggles.findIndex(({ checked }) => checked);
  }
  /**
   * Toggles and lists run parallel: the toggle at index i belongs to the list at index i. The mark
   * is dropped without a redraw, since the entries are built anew anyway.
   */
  private select(name: string): void {
    const looks: ItemEntry = {
      canClickShowDetail: false,
      hideNum: true,
      clickCallback: { target: this, callback: ({ index }: { index: number }) => this.mark(this.entries[index]) },
    };
    const { entries, scale } = tabs[name];
    this.marked = null;
    this.entries = entries(looks);
    this.empty.active = !this.entries.length;
    for (const [i, toggle] of this.toggles.entries()) {
      toggle.checked = toggle.node.name === name;
      this.lists[i].node.active = toggle.checked;
      if (toggle.checked) this.lists[i].show(this.entries, { at: 0, scale });
    }
  }

  /**
   * The old mark has to go first, because clearSelectStatus also resets marked. Tapping the marked
   * entry again therefore leaves it marked.
   */
  private mark(entry: Entry | undefined): void {
    if (!entry) return;
    this.clearSelectStatus();
    this.marked = Object.assign(entry, { iconCheckBox: true, bgAndIconColor: DIM });
    this.lists[this.current].show(this.entries);
  }
  /**
   * Also called by the chat panel after a successful share. With nothing marked it returns without
   * redrawing.
   */
  clearSelectStatus(): void {
    if (!this.marked) return;
    Object.assign(this.marked, { iconCheckBox: false, bgAndIconColor: undefined });
    this.marked = null;
    this.lists[this.current].show(this.entries);
  }

  /**
   * Sharing leaves the panel open until the request succeeds; a button that is neither a tab nor
   * btnShare clears the mark and closes it.
   */
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const { name } = event.target;
    if (name in tabs) return this.select(name);
    if (name === 'btnShare') return this.share();
    this.clearSelectStatus();
    this.hide(true);
  }
  /**
   * Without a mark nothing is posted. The cast is needed because the entry's type depends on the
   * tab, and data comes from the tab that is checked, the same one the entry was marked on.
   */
  private share(): void {
    const { event, data } = tabs[this.toggles[this.current].node.name];
    if (this.marked) postEvent(event, data(this.marked as never));
  }
}
