import { getCommConfInt, getGenaralCollectList, getNumberValue } from '../data/configdata';
import { ATT_OTHER, ATT_TYPE, ATTR_CATEGORY_OTHER, PET_HEAD_TYPE, PET_TYPE } from '../data/constants';
import { attributeSelection, getGeneralDb, getOwnPet, IsGeneralCollectedGetAward } from '../data/datamanager';
import { type BusEvent, postCustomEvent, registeNotificationCenter } from '../data/notification';
import { userEvent } from '../data/userevent';
import {
  type ClickEvent,
  Component,
  fadeIn,
  fadeOut,
  hide,
  type Label,
  moveTo,
  type Node,
  sequence,
  type Toggle,
  together,
} from '../engine';
import {
  ATTR_CATEGORY_FIRE,
  ATTR_CATEGORY_WATER,
  ATTR_CATEGORY_WOOD,
  COMMCONF_PRISON_PK_GENERAL_LVL,
  type TGeneralDb,
} from '../proto';
import { CommSortPet } from '../shell/gamerules';
import type { listview } from '../shell/widgets/listview';
import { closeElsewhere, showProfession } from './filtermenu';
import { type PetHeadData, pethead } from './pethead';

/** What the buttons of the element filters stand for. */
const OF_COLLECTION: readonly number[] = [ATT_TYPE.ATT_FIRE, ATT_TYPE.ATT_WOOD, ATT_TYPE.ATT_WATER, ATT_OTHER];
const OF_OWN: readonly number[] = [ATT_TYPE.ATT_ALL, ...OF_COLLECTION];
/** Filters by the tables' elements. */
const filterOf: Readonly<Record<number, number>> = {
  [ATTR_CATEGORY_FIRE]: ATT_TYPE.ATT_FIRE,
  [ATTR_CATEGORY_WOOD]: ATT_TYPE.ATT_WOOD,
  [ATTR_CATEGORY_WATER]: ATT_TYPE.ATT_WATER,
  [ATTR_CATEGORY_OTHER]: ATT_OTHER,
};
const PROFESSIONS = 3;
const ANY_PROFESSION = 4;
const FIRST_RED_FORM = 3;
/** The list waits beside the screen. */
const AWAY = -644;
const QUICK = 0.15;

/** A cell of the list knows its place, and whose general it is. */
type PetListEntry = PetHeadData & { index: number };

/**
 * The player's generals, or every form in which a general can be collected. Buttons choose element and profession; whoever is
 * tapped is told upwards.
 */
export class petlist extends Component {
  list!: listview;
  /** All, and one for each element. */
  elements!: Toggle[];
  /** What the list of own generals has above it. */
  elementtabs!: Node;
  /** In the generals' scene the heads can be looked at; elsewhere they are chosen. */
  isPetScene = false;

  // Where there is a collection, too
  collected?: Toggle[];
  collectedtabs?: Node;
  /** Own generals or collection. */
  tabs?: Toggle[];
  professions?: Toggle[];
  /** Opens and closes the panel of professions. */
  filter?: Node;
  lblFilter?: Label;
  filterpanel?: Node;
  arrow?: Node;

  pettype: number = PET_TYPE.TAB_PET;
  private atttype: number = ATT_TYPE.ATT_ALL;
  private anothertype: number = ATT_TYPE.ATT_FIRE;
  private careerType = ANY_PROFESSION;
  /** Who was chosen last in each of the two lists. Once he is gone, the first one is. */
  private readonly chosen: Record<number, number> = {};
  private bPetMainScene = false;
  private bShowHp = false;
  private bShowDispatched = false;
  private inMatrix = false;
  private buildFinish = false;
  private itemDatas: PetListEntry[] = [];
  /** Whoever stands in the line-up, under every filter. */
  private taken: readonly number[] = [];

  override onLoad(): void {
    const remember = ({ data }: BusEvent<{ petindex?: number } | null>) => {
      if (data?.petindex !== undefined) this.chosen[this.pettype] = this.itemDatas[data.petindex]?.petid ?? 0;
    };
    this.node.listen(userEvent.clickpethead, remember);
    this.node.listen(userEvent.clickpeice, remember);
    registeNotificationCenter('refreshKeepSakeList', this.buildList, this);
    registeNotificationCenter(userEvent.refreshCollectRedPoint, this.buildList, this);
    // The red points on the heads may have changed.
    registeNotificationCenter(userEvent.petinfoupdate, () => this.bPetMainScene && this.list.refreshList(), this);
  }

  // ---- coming and going

  /** With `bShowHp` only those who may go to prison, with the life they have left there. */
  show(bPetMainScene = false, keepContents = false, bShowHp = false, bShowDispatched = false): void {
    Object.assign(this, { bPetMainScene, bShowHp, bShowDispatched });
    const { node } = this;
    node.active = true;
    if (!keepContents) {
      this.careerType = ANY_PROFESSION;
      this.hideCareerPanel();
      this.showFilters();
      this.buildList();
    }
    node.stopAllActions();
    if (this.isPetScene) node.opacity = 0;
    node.runAction(this.isPetScene ? together(moveTo(QUICK, 0, 0), fadeIn(QUICK)) : fadeIn(QUICK));
  }
  /** Fades where it is, or slides out and is gone. */
  hide(quick = false): void {
    this.node.stopAllActions();
    const away = sequence(together(moveTo(QUICK, AWAY, 0), fadeOut(QUICK)), hide());
    this.node.runAction(quick ? fadeOut(QUICK) : away);
  }
  /** Shows the list again after a quick `hide`. */
  _show(): void {
    this.node.stopAllActions();
    // It may have been on its way.
    this.node.x = 0;
    this.node.runAction(fadeIn(QUICK));
  }
  showTabs(visible: boolean): void {
    this.elementtabs.active = visible;
  }

  // ---- what is listed

  /** The list begins with this general chosen. */
  startWith(insId: number): void {
    this.chosen[PET_TYPE.TAB_PET] = insId;
  }
  /** Own generals of every element, the first of them chosen. */
  showAll(): void {
    this.setAttTypeValue(ATT_TYPE.ATT_ALL);
    this.chosen[PET_TYPE.TAB_PET] = 0;
  }
  /** Only the collection, as far as it can be offered to the array. */
  setMatrixStatus(): void {
    this.inMatrix = true;
    this.pettype = PET_TYPE.TAB_PIECE;
    this.anothertype = ATT_TYPE.ATT_ALL;
  }
  /** The element of own generals; 0 for all. */
  setAttTypeValue(element: number): void {
    this.atttype = filterOf[element] ?? ATT_TYPE.ATT_ALL;
    this.elements[OF_OWN.indexOf(this.atttype)].checked = true;
  }
  getIsPetPanel(): boolean {
    return this.pettype === PET_TYPE.TAB_PET;
  }

  buildList(): void {
    this.buildFinish = false;
    if (!getOwnPet()) return;
    const entries = this.getIsPetPanel() ? this.ownEntries() : this.collectionEntries();
    this.itemDatas = entries;
    const at = this.findPetIndex(this.chosen[this.pettype]);
    const isChosen = entries[at] && (this.isPetScene || at > 0);
    if (isChosen) entries[at].isclicked = true;
    this.list.show(entries);
    this.buildFinish = entries.length > 0;
    if (isChosen) this.tell(at);
  }
  private get cell(): Pick<PetHeadData, 'type' | 'isenable'> {
    return { type: this.isPetScene ? PET_HEAD_TYPE.PET_LIST : PET_HEAD_TYPE.PET_LineHead, isenable: true };
  }
  private ownEntries(): PetListEntry[] {
    const { bShowHp, bShowDispatched, bPetMainScene, careerType } = this;
    const least = bShowHp ? getCommConfInt(COMMCONF_PRISON_PK_GENERAL_LVL) || 0 : 0;
    const fits = ({ iid, shlvl }: TGeneralDb) =>
      shlvl >= least && (careerType > PROFESSIONS || getNumberValue('petbase', iid, 'profession_type') === careerType);
    const ids = attributeSelection(Object.keys(getOwnPet() ?? {}).map(Number), this.pettype, this.anothertype, this.atttype);
    return CommSortPet(
      ids.filter((id) => fits(getGeneralDb(id)!)),
      true,
    ).map((petid, index) => {
      const data = getGeneralDb(petid);
      const isgray = this.taken.includes(petid);
      return { ...this.cell, index, petid, data, isgray, ispiece: false, bShowHp, bShowDispatched, bPetMainScene };
    });
  }
  private collectionEntries(): PetListEntry[] {
    const { inMatrix } = this;
    const forms = attributeSelection(getGenaralCollectList(), this.pettype, this.anothertype, this.atttype);
    return forms
      .filter((form) => !inMatrix || form % 10 >= FIRST_RED_FORM)
      .map((petid, index) => {
        const redPoint = !inMatrix && !IsGeneralCollectedGetAward(petid);
        return { ...this.cell, index, petid, inMatrix, ispiece: true, redPoint };
      });
  }
  private tell(index: number): void {
    const { data, ispiece, isExample } = this.itemDatas[index];
    const info = Object.assign(Object.create(data ?? null), { petindex: index, isExample: Boolean(isExample) });
    postCustomEvent(this.node, info, ispiece ? userEvent.clickpeice : userEvent.clickpethead, true);
  }

  getItemData(index: number): PetListEntry | null {
    return this.itemDatas[index] ?? null;
  }
  /** Who stands at a place of the list, seen or not. */
  getGeneral(index: number): TGeneralDb | null {
    return this.itemDatas[index]?.data ?? null;
  }
  /** The place of a general, or of a form of the collection; 0 for somebody who isn't listed. */
  findPetIndex(id: number): number {
    return Math.max(
      0,
      this.itemDatas.findIndex(({ petid }) => petid === Number(id)),
    );
  }
  getListCount(): number {
    return this.itemDatas.length;
  }
  /** The live cell at a place; null when it is scrolled out. */
  getListItem(index: number): pethead | null {
    const cell = index < this.itemDatas.length ? this.list.getListItem(index) : null;
    return cell instanceof pethead ? cell : null;
  }

  // ---- who is chosen

  /** Greys whoever stands on the places 1 to 5, or the one who is named. */
  setOnlineEffect(line: number | Readonly<Record<number, number>>): void {
    this.taken = typeof line === 'number' ? [line] : [1, 2, 3, 4, 5].map((place) => line[place]);
    for (const entry of this.itemDatas) entry.isgray = Boolean(entry.data && this.taken.includes(entry.data.igeneralinsid));
    this.list.refreshList();
  }
  /** Only the general at `kept` stays marked. */
  clearOtherSelectStatus(kept: number): void {
    if (!this.buildFinish) return;
    for (const entry of this.itemDatas) {
      if (!entry.isclicked || entry.index === kept) continue;
      entry.isclicked = false;
      this.getListItem(entry.index)?.showEffect(false);
    }
  }
  /** Chooses as a tap would. */
  changePet(index: number): void {
    const cell = this.getListItem(index);
    if (cell) return cell.onClickEvent();
    const entry = this.getItemData(index);
    if (!entry) return;
    entry.isclicked = true;
    this.tell(index);
  }

  // ---- filters

  private refilter(): void {
    this.chosen[this.pettype] = 0;
    this.list.resetScroll();
    this.buildList();
  }
  /** The element of whichever list is shown. */
  switchTab(value: number): void {
    const field = this.getIsPetPanel() ? 'atttype' : 'anothertype';
    if (this[field] === value) return;
    this[field] = value;
    this.refilter();
  }
  /** Own generals, or the collection. */
  switchTab1(tab: number): void {
    if (tab === this.pettype) return;
    this.pettype = tab;
    if (this.tabs) this.tabs[tab].checked = true;
    this.careerType = ANY_PROFESSION;
    this.hideCareerPanel();
    this.showFilters();
    this.list.resetScroll();
    this.buildList();
  }
  private showFilters(): void {
    if (!this.collectedtabs) return;
    const isOwn = this.getIsPetPanel();
    this.elementtabs.active = isOwn;
    if (this.filter) this.filter.active = isOwn;
    this.collectedtabs.active = !isOwn;
  }
  switchTab2(profession: number): void {
    if (profession === this.careerType) return;
    this.careerType = profession;
    this.refilter();
  }

  private showCareerPanel(open: boolean): void {
    const { filter, filterpanel, lblFilter, arrow, professions, careerType } = this;
    if (!filter || !filterpanel || !lblFilter) return;
    filterpanel.active = open;
    if (arrow) arrow.scaleY = open ? -1 : 1;
    showProfession(lblFilter, careerType);
    if (!open) return;
    if (professions) professions[careerType > PROFESSIONS ? 0 : careerType].checked = true;
    closeElsewhere(filterpanel, filter, () => this.hideCareerPanel());
  }
  hideCareerPanel(): void {
    this.showCareerPanel(false);
  }

  onBtnClick({ target }: ClickEvent): void {
    const among = (toggles: Toggle[] | undefined) => toggles?.findIndex(({ node }) => node === target) ?? -1;
    if (target === this.filter) return this.showCareerPanel(!this.filterpanel?.active);
    const [own, collected, profession] = [among(this.elements), among(this.collected), among(this.professions)];
    const tab = among(this.tabs);
    if (tab >= 0) this.switchTab1(tab);
    if (own >= 0) this.switchTab(OF_OWN[own]);
    if (collected >= 0) this.switchTab(OF_COLLECTION[collected]);
    if (profession < 0) return;
    this.switchTab2(profession || ANY_PROFESSION);
    this.hideCareerPanel();
  }
}
