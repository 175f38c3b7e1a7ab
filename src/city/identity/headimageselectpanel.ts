/*
 * Lets the player look through faces, frames, generals, beauties and titles, and asks the server
 * to put the chosen one on. A tap arrives in onBtnClick, which turns to a tab, changes a filter or
 * sends the choice. A tab's builder makes entries from the player's data and the tables, hands
 * them to the list by fill, and shows one in the preview. Entries carry their own mark and red
 * dot, so a tap on a cell changes the entry, draws the list again and updates chosen, which is
 * what the button later sends. Toggles, views, lists and previews are matched to tabs by position
 * alone.
 */
import type { beauty } from '../../beauties/beauty';
import type { ItemEntry } from '../../common/item';
import type { HeadEntry } from '../../common/playerhead';
import { titleIcon } from '../../common/titleicon';
import { configCSV, getConfigStruct, getGenaralCollectList, getStringValue, getTips } from '../../data/configdata';
import { PET_HEAD_TYPE, petType } from '../../data/constants';
import {
  clearNewFaceImageGainData,
  gainNewBeauty,
  gainNewFaceImage,
  gainNewGeneral,
  gainNewHeadFrame,
  getBeautyCharacter,
  getBeautyName,
  getLoginDataOut,
  getOwnBeauty,
  getPetCharacter,
  getPetName,
  getProfileDb,
  IsGeneralCollected,
  isGainNewBeauty,
  isGainNewFaceImage,
  isGainNewGeneral,
  isGainNewHeadFrame,
  ownBeauties,
} from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import type { ClickEvent, Label, Node, Toggle } from '../../engine';
import type { pet } from '../../generals/pet';
import type { PetHeadData } from '../../generals/pethead';
import type { TItemDb } from '../../proto';
import * as proto from '../../proto';
import { createPlayerHead } from '../../shell/factories';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';
import type { headimagepreview } from './headimagepreview';
import type { TitleEntry } from './headimageselecttitleitem';
import { reqChangeHeadPic } from './identity';

/** Who has chosen no face is shown with this one. */
const DEFAULT_FACE = 20003;
/**
 * Faces 1 to 6 are listed for everybody, without a look at what he owns, and never carry a red
 * dot.
 */
const FACES = 6;
/**
 * First id and the one behind the last: titles are sought from 50000 to 50099, frames from 70000
 * to 70999. Ids without an entry in the table are skipped.
 */
const TITLES = [50000, 50100] as const;
const FRAMES = [70000, 71000] as const;
const GREY = '#969696';
const PREVIEW_SCALE = 1.9;

/**
 * These are also the names of the toggle nodes: a tap hands the name of its node to showList,
 * which looks for it here. Renaming one means renaming both.
 */
type PictureTab = 'toggleHead' | 'toggleFrame' | 'toggleGeneral' | 'toggleBeauty' | 'toggleTitle';

/** In the order of the tabs: the panel's title, what the server calls it, and the size of its cells. */
const tabs: Readonly<Record<PictureTab, { readonly title: string; readonly type: number; readonly scale?: number }>> = {
  toggleHead: { title: 'changehead', type: proto.PIC_TYPE_HEAD },
  toggleFrame: { title: 'changeheadframe', type: proto.PIC_TYPE_FRAME, scale: 1.2 },
  toggleGeneral: { title: 'changegeneralimage', type: proto.PIC_TYPE_GENERAL, scale: 1.2 },
  toggleBeauty: { title: 'changebeautyimage', type: proto.PIC_TYPE_BEAUTY },
  toggleTitle: { title: 'titlepreview', type: proto.PIC_TYPE_DESIGNATION },
};
/**
 * The order of the keys in tabs gives the positions in toggles, views, lists and previews, so a
 * tab moved there must move in those four as well.
 */
const tabNames = Object.keys(tabs) as PictureTab[];

/** A general's face in one of his forms has the form as a sixth digit. */
const isForm = (face: number): boolean => face > 200_000 && face < 300_000;

/** A title that was lost leaves an entry without a count. */
function ownedOf(type: number): Record<number, TItemDb> {
  // Without login data or without this category the result is empty, not null, so callers can look
  // up ids straight away.
  const all = Object.entries(getLoginDataOut('mitemcategory')?.[type]?.mitem ?? {});
  return Object.fromEntries(all.filter(([, { iitemcount }]) => iitemcount > 0));
}

/** Entries whose mark moves with the player's choice. */
interface Marked {
  /**
   * Set on the entry itself and not on the cell, so that a list drawn again shows them as they
   * stand.
   */
  itemIsSelected?: boolean;
  redPoint?: boolean;
}

/** Face, frame, general, beauty and title: all by which others know the player. */
export class headimageselectpanel extends panelbase {
  lblTitle!: Label;
  /** All five in the order of the tabs, here and below. */
  toggles!: Toggle[];
  views!: Node[];
  lists!: listview[];
  previews!: headimagepreview[];
  /** Whole list, ordinary ones, special ones. */
  headToggles!: Toggle[];
  /** Whole list, frames of ranks, frames for a time. */
  frameToggles!: Toggle[];

  private tab: PictureTab = 'toggleHead';
  /** What the button would put on, by tab; 0 for nothing. */
  private chosen: Record<PictureTab, number> = this.nothing();
  /** What each tab lists. */
  private entries: Partial<Record<PictureTab, readonly (Marked | TitleEntry | PetHeadData)[]>> = {};
  /** The marked one among them. */
  private marked: Partial<Record<PictureTab, Marked | TitleEntry | PetHeadData>> = {};
  /**
   * 0 lists all faces, 1 the ordinary ones and 2 the special ones; it is the position of the
   * tapped toggle in headToggles.
   */
  private headMode = 0;
  /** 0, or one of the two kinds of frames. */
  private frameMode = 0;
  /**
   * Becomes true once a new face has lost its red dot since the panel was shown; hide then clears
   * the stored news of faces.
   */
  private headCleared = false;

  private nothing(): Record<PictureTab, number> {
    return { toggleHead: 0, toggleFrame: 0, toggleGeneral: 0, toggleBeauty: 0, toggleTitle: 0 };
  }
  private listOf(tab: PictureTab): listview {
    return this.lists[tabNames.indexOf(tab)];
  }
  /** The entries keep their marks: called again after one has moved. */
  private fill(tab: PictureTab, entries?: NonNullable<headimageselectpanel['entries'][PictureTab]>): void {
    if (entries) this.entries[tab] = entries;
    // New entries start the list at position 0, and so does an empty array, which is truthy. When
    // the old entries are drawn again, no position is given.
    this.listOf(tab).show(this.entries[tab], { at: entries && 0, scale: tabs[tab].scale });
  }
  private previewOf(tab: PictureTab): headimagepreview {
    return this.previews[tabNames.indexOf(tab)];
  }

  override show(father: PanelOwner | null, tab: PictureTab = 'toggleHead'): void {
    super.show(father);
    // Frames, beauties and titles are built only when their entries are missing, so emptying this
    // makes them fresh at each showing. The two filters are not reset and keep their last setting.
    this.entries = {};
    this.headCleared = false;
    this.showList(tab);
  }
  override hide(): void {
    super.hide();
    // Unless a new face was looked at, closing the panel leaves the news of faces alone and posts
    // no event.
    if (!this.headCleared) return;
    clearNewFaceImageGainData();
    postEvent(userEvent.pulse);
  }

  // ---- tabs

  private readonly builders: Readonly<Record<PictureTab, () => void>> = {
    toggleHead: () => this.buildList(),
    toggleFrame: () => this.buildHeadFrameList(),
    toggleGeneral: () => this.buildGeneralList(),
    toggleBeauty: () => this.buildBeautyList(),
    toggleTitle: () => this.buildTitleList(),
  };

  /** Turns to a tab by the name of its toggle. */
  showList(name: string): void {
    // Names that belong to no tab end here without effect, which lets onBtnClick pass on whatever
    // it did not recognise.
    const tab = tabNames.find((known) => known === name);
    if (!tab) return;
    this.tab = tab;
    tabNames.forEach((other, i) => {
      this.toggles[i].checked = other === tab;
      this.views[i].active = other === tab;
    });
    this.lblTitle.text = getTips(tabs[tab].title);
    // Faces and generals are built again at each turn to their tab. Frames and beauties keep their
    // entries and go back to what the player wears, while titles stay as he left them.
    const rebuilds = tab === 'toggleHead' || tab === 'toggleGeneral' || !this.entries[tab];
    if (rebuilds) this.builders[tab]();
    else if (tab === 'toggleFrame') this.updateChooseItem_headframe();
    else if (tab === 'toggleBeauty') this.updateChooseItem_beauty();
  }

  /** Moves the mark to another entry and takes its red dot away; true when it had one. */
  private mark(tab: PictureTab, entry: Marked): boolean {
    // The old mark goes before the new one is set, so tapping the marked entry again leaves it
    // marked. Generals and titles keep their mark in other fields and do without this method.
    const before = this.marked[tab] as Marked | undefined;
    if (before) before.itemIsSelected = false;
    this.marked[tab] = entry;
    entry.itemIsSelected = true;
    const wasNew = entry.redPoint ?? false;
    entry.redPoint = false;
    return wasNew;
  }

  // ---- faces

  buildList(): void {
    const forms = getGenaralCollectList().filter(IsGeneralCollected);
    // Ordinary are the faces 1 to 6 and forms that end in 1: 200011 is ordinary, 200012 special.
    // Beauties lie outside the range of forms and count as special.
    const isOrdinary = (face: number) => face <= FACES || (isForm(face) && face % 10 === 1);
    const faces = [...Array.from({ length: FACES }, (_, i) => i + 1), ...forms, ...ownBeauties().map(({ iid }) => iid)].filter(
      (face) => !this.headMode || isOrdinary(face) === (this.headMode === 1),
    );
    // The face he wears is marked while the entries are made, so no call of mark is needed, and
    // its red dot stays until he taps it.
    const current = this.currentFace();
    const entries = faces.map((itemid): HeadEntry => {
      const entry: HeadEntry = {
        itemid,
        canClickShowDetail: false,
        isShowBg: false,
        showSquBg: true,
        itemIsSelected: itemid === current,
        redPoint: itemid > FACES && isGainNewFaceImage(itemid),
      };
      return Object.assign(entry, { clickCallback: { target: this, callback: () => this.onHeadImageClicked(entry) } });
    });
    this.fill('toggleHead', entries);
    this.marked.toggleHead = entries.find((entry) => entry.itemIsSelected);
    // When the filter hides the face he wears, or he wears none that is listed, the button has
    // nothing to send. The preview shows the current face all the same.
    this.chosen.toggleHead = this.marked.toggleHead ? current : 0;
    this.previewFace(current);
  }
  private currentFace(): number {
    // A missing, zero or negative number leads to the default face: -1 becomes 0 and then 20003.
    return Math.max(0, getProfileDb()?.iheadpic ?? 0) || DEFAULT_FACE;
  }

  onHeadImageClicked(entry: HeadEntry): void {
    // The store is told and the event posted only when the entry had a dot, so further taps on the
    // same face just draw again.
    if (this.mark('toggleHead', entry)) {
      gainNewFaceImage(entry.itemid, true);
      this.headCleared = true;
      postEvent(userEvent.pulse);
    }
    this.fill('toggleHead');
    this.chosen.toggleHead = entry.itemid;
    this.previewFace(entry.itemid);
  }
  private previewFace(face: number): void {
    const preview = this.previewOf('toggleHead');
    this.showHead(preview, face, getLoginDataOut('iheadframe'));
    // A form is cut to its general for the name: 200012 becomes 20001. If no general has the name,
    // a beauty is tried, and without either both texts are emptied.
    const general = getPetName(isForm(face) ? Math.floor(face / 10) : face);
    const name = general || getBeautyName(face);
    if (!name) return preview.write('', '');
    preview.write(name + getTips('headportrait'), getTips('get') + getTips(general ? 'general' : 'beauty') + name);
  }

  /** The face in its frame, as others will see it. */
  private showHead(preview: headimagepreview, face: number, frame: number | null): void {
    // The slot is emptied first because createPlayerHead is given the slot itself; without this
    // the heads would pile up.
    preview.place(null);
    const head = createPlayerHead(preview.slot);
    head.setCreateRoleImage(face, undefined, frame);
    head.setBgVisible(true);
    head.node.scale = PREVIEW_SCALE;
  }

  // ---- frames

  buildHeadFrameList(): void {
    const owned = ownedOf(proto.ITEMTYPE_HEADFRAME);
    // In mode 0 the table isn't asked at all; otherwise the frame's subtype has to equal the
    // chosen kind.
    const isShown = (id: number) => !this.frameMode || getConfigStruct('mitemcfMap', id)?.shsubitemtype === this.frameMode;
    const shown = Object.values(owned).filter(({ iitemid }) => isShown(iitemid));
    const entries = shown.map(({ iitemid }): ItemEntry => {
      const entry: ItemEntry = {
        iitemid,
        hideNum: true,
        isShowBg: false,
        showSquBg: true,
        canClickShowDetail: false,
        redPoint: isGainNewHeadFrame(iitemid),
      };
      return Object.assign(entry, { clickCallback: { target: this, callback: () => this.onEquipmentClicked(entry) } });
    });
    this.fill('toggleFrame', entries);
    // The old mark belonged to an entry of the former list. It has to go here because nothing is
    // marked when the new list is empty.
    this.marked.toggleFrame = undefined;
    // If the filter hides the frame he wears, the last one in the list is taken instead, and
    // chosen follows it.
    const current = entries.find(({ iitemid }) => iitemid === getLoginDataOut('iheadframe')) ?? entries.at(-1);
    if (current) return this.chooseFrame(current);
    // The first one that he could win.
    for (let id = FRAMES[0]; id < FRAMES[1]; id++)
      if (getConfigStruct('mitemcfMap', id) && !owned[id] && isShown(id)) return this.previewFrame(id);
  }
  /** Back to the frame that the player wears. */
  updateChooseItem_headframe(): void {
    const frames = this.entries.toggleFrame as readonly ItemEntry[] | undefined;
    const current = frames?.find(({ iitemid }) => iitemid === getLoginDataOut('iheadframe'));
    // A worn frame that the filter leaves out isn't found, and then the mark and the preview stay
    // where they were.
    if (current) this.chooseFrame(current);
  }
  onEquipmentClicked(entry: ItemEntry): void {
    this.chooseFrame(entry);
  }
  private chooseFrame(entry: ItemEntry): void {
    const id = entry.iitemid!;
    // The mark moves before the list is drawn, otherwise the old mark and the dot would still be
    // seen.
    if (this.mark('toggleFrame', entry)) {
      gainNewHeadFrame(id, true);
      postEvent(userEvent.pulse);
    }
    this.fill('toggleFrame');
    this.previewFrame(id);
  }
  private previewFrame(id: number): void {
    const owned = ownedOf(proto.ITEMTYPE_HEADFRAME)[id];
    // A frame he lacks can be previewed, but 0 keeps use from sending it.
    this.chosen.toggleFrame = owned ? id : 0;
    const preview = this.previewOf('toggleFrame');
    // The frame is tried on around the face he wears now, not around one he has merely tapped in
    // the first tab.
    this.showHead(preview, this.currentFace(), id);
    const config = getConfigStruct('mitemcfMap', id);
    // An empty description gives way to the tip as well, not only a missing one.
    preview.write(config?.sitemname ?? '', config?.sdetail || getTips('canacquire'));
    // For a frame without an end, and for one he lacks, this is 0, which hides the time instead of
    // counting.
    preview.showTimeUntil(owned?.iovertm ?? 0);
    preview.setOwned(Boolean(owned));
  }

  // ---- generals

  buildGeneralList(): void {
    const forms = getGenaralCollectList();
    // Collected forms come first; within both groups the order of the table list is kept.
    const inOrder = [...forms.filter(IsGeneralCollected), ...forms.filter((form) => !IsGeneralCollected(form))];
    const current = getProfileDb()?.igeneralpic;
    const entries = inOrder.map((petid): PetHeadData => {
      // Decides three things: whether the cell is locked, whether it is enabled, and whether it
      // may have a red dot. News is kept by general and not by form, so 200012 asks about 20001.
      const collected = IsGeneralCollected(petid);
      return {
        type: PET_HEAD_TYPE.PET_LIST,
        ispiece: true,
        petid,
        hideLevel: true,
        showLocked: !collected,
        isenable: collected,
        isclicked: petid === current,
        redPoint: collected && isGainNewGeneral(Math.floor(petid / 10)),
        extFn: (cell) => cell.setCallBack(this, (_index, data) => data && this.onGeneralClicked(data)),
      };
    });
    this.fill('toggleGeneral', entries);
    this.listOf('toggleGeneral').updateItem_General();
    const marked = entries.find(({ isclicked }) => isclicked);
    this.marked.toggleGeneral = marked;
    this.chosen.toggleGeneral = marked?.petid ?? 0;
    this.previewGeneral(marked);
  }
  onGeneralClicked(entry: PetHeadData): void {
    // Generals are marked by isclicked and not by itemIsSelected, so mark can't be used and its
    // steps are repeated here for the other field.
    const before = this.marked.toggleGeneral as PetHeadData | undefined;
    if (before) before.isclicked = false;
    entry.isclicked = true;
    this.marked.toggleGeneral = entry;
    if (entry.redPoint) {
      entry.redPoint = false;
      gainNewGeneral(Math.floor(entry.petid! / 10), true);
      postEvent(userEvent.pulse);
    }
    this.fill('toggleGeneral');
    this.chosen.toggleGeneral = entry.petid!;
    this.previewGeneral(entry);
  }
  private previewGeneral(entry: PetHeadData | undefined): void {
    const preview = this.previewOf('toggleGeneral');
    // With no general marked this passes undefined, which hides both the button and the lock.
    preview.setOwned(entry?.isenable);
    preview.place(null);
    if (!entry) return preview.write('', '');
    const id = Math.floor(entry.petid! / 10);
    const figure = getPetCharacter(id, petType.petBody);
    preview.place(figure);
    figure?.getComponent<pet>('pet')?.initHero(entry.petid!, true);
    preview.write(getPetName(id), getTips('recruit') + getTips('general') + getPetName(id));
  }

  // ---- beauties

  buildBeautyList(): void {
    const own = getOwnBeauty() ?? {};
    // Beauties he lacks are listed as well, except those whose fate_id is the text '0'. They
    // follow his own, sorted by number.
    const others = Object.keys(configCSV.beautybase?.tabledata ?? {})
      .map(Number)
      .filter((id) => !own[id] && getStringValue('beautybase', id, 'fate_id') !== '0')
      .sort((a, b) => a - b);
    const entryOf = (iitemid: number, isOwn: boolean): ItemEntry => {
      const entry: ItemEntry = {
        iitemid,
        hideNum: true,
        hideHeartNode: true,
        canClickShowDetail: false,
        redPoint: isOwn && isGainNewBeauty(iitemid),
        showLocked: !isOwn,
        ...(!isOwn && { bgAndIconColor: GREY }),
      };
      // The callback needs the finished entry, because a tap changes that very object; so it is
      // added after the entry exists.
      return Object.assign(entry, { clickCallback: { target: this, callback: () => this.onBeautyClicked(entry) } });
    };
    const entries = [...Object.values(own).map(({ iid }) => entryOf(iid, true)), ...others.map((id) => entryOf(id, false))];
    this.fill('toggleBeauty', entries);
    this.marked.toggleBeauty = undefined;
    this.updateChooseItem_beauty();
  }
  /** Back to the beauty who stands for the player. */
  updateChooseItem_beauty(): void {
    const current = getProfileDb()?.ibeautypic ?? 0;
    const beauties = this.entries.toggleBeauty as readonly ItemEntry[] | undefined;
    const isOwn = getOwnBeauty()?.[current] !== undefined;
    // Null goes on when the beauty in the profile isn't his or isn't listed. No mark is moved
    // then.
    this.onBeautyClicked((isOwn && beauties?.find(({ iitemid }) => iitemid === current)) || null);
  }
  onBeautyClicked(entry: ItemEntry | null): void {
    if (entry && this.mark('toggleBeauty', entry)) {
      gainNewBeauty(entry.iitemid!, true);
      postEvent(userEvent.pulse);
    }
    this.fill('toggleBeauty');
    // Without an entry the number in the profile is used, or 0. The figure may then still be
    // shown, but with neither button nor lock, as setOwned gets undefined.
    const id = entry?.iitemid ?? getProfileDb()?.ibeautypic ?? 0;
    this.chosen.toggleBeauty = id;
    const preview = this.previewOf('toggleBeauty');
    const isOwn = getOwnBeauty()?.[id] !== undefined;
    preview.setOwned(entry ? isOwn : undefined);
    preview.place(null);
    // The slot is already empty here, so a number without an entry in the table leaves neither a
    // figure nor a text behind.
    if (!getConfigStruct('mitemcfMap', id)) return preview.write('', '');
    const figure = getBeautyCharacter(id, petType.petBody);
    preview.place(figure);
    figure?.getComponent<beauty>('beauty')?.setData(id);
    const how = getTips('get') + getTips('beauty') + getBeautyName(id);
    preview.write(getBeautyName(id), isOwn ? how : `${how}\n${getTips('canacquire')}`);
  }

  // ---- titles

  buildTitleList(): void {
    const owned = ownedOf(proto.ITEMTYPE_DESIGNATION);
    const current = getLoginDataOut('idesignationid');
    const entries: TitleEntry[] = [];
    for (let id = TITLES[0]; id < TITLES[1]; id++) {
      const config = getConfigStruct('mitemcfMap', id);
      if (!config) continue;
      const callback = (_index: number, entry: TitleEntry) => this.clickTitleCallBack(entry);
      // Titles he lacks are listed too, with activated false and an end of 0. The number id is
      // turned into text by the in operator, so it matches the keys of owned.
      entries.push({ config, selected: id === current, activated: id in owned, iovertm: owned[id]?.iovertm ?? 0, callback });
    }
    // Active titles move to the front; the sort is stable, so within both groups the ids still
    // rise.
    entries.sort((a, b) => Number(b.activated) - Number(a.activated));
    this.fill('toggleTitle', entries);
    const marked = entries.find(({ selected }) => selected);
    this.marked.toggleTitle = marked;
    this.previewTitle(marked);
  }
  clickTitleCallBack(entry: TitleEntry): void {
    const before = this.marked.toggleTitle as TitleEntry | undefined;
    // A second tap on the marked title changes nothing, so the list isn't drawn again and the
    // countdown isn't started anew.
    if (before === entry) return;
    if (before) before.selected = false;
    entry.selected = true;
    this.marked.toggleTitle = entry;
    this.fill('toggleTitle');
    this.previewTitle(entry);
  }
  private previewTitle(entry: TitleEntry | undefined): void {
    const preview = this.previewOf('toggleTitle');
    preview.node.active = entry !== undefined;
    // Unlike with frames, a title he lacks is kept as the choice too; what holds him back is the
    // button, which setUsable turns off below.
    this.chosen.toggleTitle = entry?.config.iitemid ?? 0;
    if (!entry) return;
    const { config, activated, iovertm } = entry;
    preview.showIcon(titleIcon(config));
    preview.write(config.sitemname, config.sdetail);
    preview.setState(getTips(activated ? 'alreadyactive' : 'notactive'), activated ? '#2F7A34' : '#7A5A38');
    preview.setUsable(activated);
    preview.showTimeUntil(activated ? iovertm : 0);
  }

  // ---- taps

  private use(): void {
    // Choices are kept by tab, so only the one in the open tab is sent, together with that tab's
    // type. 0 sends nothing.
    const id = this.chosen[this.tab];
    if (id) reqChangeHeadPic(id, tabs[this.tab].type);
  }
  private onHeadToggleClick(mode: number): void {
    this.headMode = mode;
    this.buildList();
  }
  private onFrameToggleClick(mode: number): void {
    // Turns the position of the tapped toggle into the subtype that isShown compares with: 0 for
    // the whole list, then ranks, then frames for a time.
    this.frameMode = [0, proto.ITEMTYPE_HEADFRAME_CAREER, proto.ITEMTYPE_HEADFRAME_LIMIT_TIME][mode];
    this.buildHeadFrameList();
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const { target } = event;
    // Filter toggles are recognised by their node and not by name; -1 means that the tap was on
    // none of them. The remaining taps are sorted by name, and any name beginning with btnUse
    // sends the choice.
    const [headMode, frameMode] = [this.headToggles, this.frameToggles].map((all) =>
      all.findIndex(({ node }) => node === target),
    );
    if (target.name.startsWith('btnUse')) this.use();
    else if (headMode >= 0) this.onHeadToggleClick(headMode);
    else if (frameMode >= 0) this.onFrameToggleClick(frameMode);
    else this.showList(target.name);
  }
}
