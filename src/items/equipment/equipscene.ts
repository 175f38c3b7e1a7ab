/*
 * Runs the equipment scene around one shared view object, which holds the mode, the general, the
 * current piece, the place and the filters. Tabs, taps and notifications write to that view first
 * and then call showEquipPanel, which shows either the wardrobe or the training panel and has
 * manageLeft rebuild the store beside it. The store reads the same view, so an order of view,
 * panel, list, suits runs through most handlers. Dress and train modes serve a general; free mode
 * trains pieces from the store without one. Tabs are set through choose, which can mark one with
 * or without running its listener.
 */
import type { itemlabel } from '../../common/itemlabel';
import { setPanelTitle } from '../../common/panelframe';
import { getCommConfInt, getTips } from '../../data/configdata';
import { EQUIP_SORT_SPEC_MODE, EQUIP_TRANS_TYPE, EquipPanelType, PetSearchType } from '../../data/constants';
import { getCurrentLv, getEquipInfo, getEquipPosByUniqid, getPetEquipInfo } from '../../data/datamanager';
import { type BusEvent, registeNotificationCenter } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import type { Button, Label, Node, Picture, Toggle } from '../../engine';
import type { petabilityequip } from '../../generals/detail/petabilityequip';
import { tellPower } from '../../generals/scene/petdeeds';
import {
  BLUE_EQUIP_LVL,
  COMMCONF_EQUIPMENT_CLASS_OPEN_LV,
  COMMCONF_EQUIPMENT_STAR_OPEN_LV,
  ITEMID_LVL_EXP_EQUIPMENT,
  ITEMID_MONEY,
} from '../../proto';
import { commpanelmanager, type EquipQuery } from '../../shell/commpanelmanager';
import { backScene } from '../../shell/navigation';
import { openPanel } from '../../shell/openpanel';
import { scenebase } from '../../shell/scenebase';
import { sceneData } from '../../shell/shell';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { equipitem } from '../equipitem';
import type { equipattrsortpanel } from './equipattrsortpanel';
import type { EquipAction, equipinfopanel } from './equipinfopanel';
import { EquipMode, type EquipView, equipmentOf, positions, SortKind, type SuitEntry } from './equiplist';
import type { equipreplacepetpanel } from './equipreplacepetpanel';
import type { equipstore } from './equipstore';
import type { equiptrain, TrainHost } from './equiptrain';

/** What the scene is told when it is entered; without a general it trains whatever lies in store. */
interface EquipRequest {
  readonly petid?: number;
  readonly equipMode?: number;
  readonly equipuid?: number;
  readonly traintype?: number;
  readonly equipPos?: number;
}

const { LEVEL, STAR, CLASS } = EQUIP_TRANS_TYPE;
const HELP = 36;
/** Orders of the attribute filter that are none of an attribute begin here. */
const PLAIN_ORDERS = 100;
const plainOrders: Readonly<Record<number, number>> = {
  [EQUIP_SORT_SPEC_MODE.ALL[1]]: SortKind.grade,
  [EQUIP_SORT_SPEC_MODE.LEVEL[1]]: SortKind.level,
  [EQUIP_SORT_SPEC_MODE.STAR[1]]: SortKind.star,
  [EQUIP_SORT_SPEC_MODE.CLASS[1]]: SortKind.grade,
};
/**
 * Level training has no entry here, which isOpen takes as open from the start.
 */
const openFrom: Readonly<Record<number, string>> = {
  [STAR]: COMMCONF_EQUIPMENT_STAR_OPEN_LV,
  [CLASS]: COMMCONF_EQUIPMENT_CLASS_OPEN_LV,
};

/** The smithy: a general is dressed from the store, and pieces are trained with what is left over. */
export class equipscene extends scenebase implements TrainHost {
  wardrobe!: petabilityequip;
  train!: equiptrain;
  store!: equipstore;
  /** The large sheet; its frame carries the title. */
  sheet!: Node;
  coins!: itemlabel;
  experience!: itemlabel;
  /** Dress, and one for each kind of training; by the place of their kind. */
  modetabs!: Toggle[];
  modelocks!: Node[];
  sorttabs!: Toggle[];
  /** All places, and each of them. */
  postabs!: Toggle[];
  sortrow!: Node;
  posrow!: Node;
  filterrow!: Node;
  lblSort!: Label;
  btnSortTitle!: Node;
  btnSuitShift!: Button;
  /** For the list with names, and for the one that tells more. */
  suitShiftFrames: readonly Picture[] = [];

  /**
   * The store keeps a reference to this very object, so it is changed in place and must not be
   * replaced.
   */
  private readonly view: EquipView = {
    type: EquipMode.free,
    traintype: LEVEL,
    petid: 0,
    equipuid: 0,
    equipselecttype: 0,
    equipsorttype: SortKind.grade,
    sortAttrType: 0,
    filtraSuitId: 0,
  };
  /** The list of suits tells what they do. */
  private showsSuits = false;

  protected override readonly eachMorning = (): void => {
    if (this.train.isOutdated) this.onEquipStatusUpdate();
  };

  // ---- entering

  override onLoad(): void {
    super.onLoad();
    this.coins.setItemID(ITEMID_MONEY);
    this.coins.setBtnAddCallback(() => void commpanelmanager.showGoldFingerPanel(this));
    this.experience.setItemID(ITEMID_LVL_EXP_EQUIPMENT);
    this.experience.setBtnAddVisible(false);
    // Must come before anything builds a list, since the store reads both the view and the
    // training panel while building.
    this.store.connect(this.view, this.train);
    this.wardrobe.isequipscene = true;
    // Lock 0 belongs to STAR and the next one to the kind after it; level training has no lock.
    for (const [i, lock] of this.modelocks.entries()) lock.active = !isOpen(i + STAR);
    for (const [i, tab] of this.modetabs.entries()) tab.onChange = () => this.onClickModeToggleEvent(i);
    for (const [i, tab] of this.sorttabs.entries()) tab.onChange = () => this.switchTab(i, true);
    for (const [i, tab] of this.postabs.entries()) tab.onChange = () => this.switchSelectTab(i);
    const heard = [
      [userEvent.clickequipitem, ({ data }: BusEvent<equipitem>) => this.onClickCell(data)],
      [userEvent.equipinfoupdate, ({ data }: BusEvent<{ event: string }>) => this.onEquipInfoUpdate(data)],
      // The general has been dressed, undressed or hardened as a whole.
      [userEvent.petinfoupdate, () => this.onPetInfoUpdate()],
    ] as const;
    for (const [name, handler] of heard) registeNotificationCenter(name, handler, this);
  }

  override start(): void {
    super.start();
    const { view } = this;
    const { petid = 0, equipMode = 0, equipuid = 0, traintype, equipPos = 0 } = sceneData<EquipRequest>() ?? {};
    // Without a general the requested mode is ignored and the scene is in free mode.
    const mode = petid ? equipMode : EquipMode.free;
    // A requested kind counts if a piece comes with it or there is no general. With a general but
    // no piece, a request for STAR falls back to LEVEL.
    const kind = (equipuid || !petid) && traintype ? traintype : LEVEL;
    Object.assign(view, { petid, equipuid, traintype: kind, equipselecttype: equipPos, type: EquipMode.dress });
    this.train.node.active = false;
    this.shiftSuitMode(mode !== EquipMode.train);
    this.showEquipPanel(mode, true);
    this.buildSuitList();
    if (mode === EquipMode.train) this.gotoTrainMode(equipuid, kind);
    // The tabs are moved from the last to the second, so each takes its neighbour's height before
    // that neighbour moves. Heights 300, 200, 100 become 300, 300, 200, and the first tab is then
    // hidden; going forwards, all would end at 300.
    if (!this.isSingleTrainMode()) return;
    // Without a general to dress, that tab is hidden and the others move up.
    for (const tab of this.modetabs.slice(1).reverse()) tab.node.y = this.modetabs[this.modetabs.indexOf(tab) - 1].node.y;
    this.modetabs[0].node.active = false;
    choose(this.modetabs[kind]);
  }
  isSingleTrainMode(): boolean {
    return !this.view.petid;
  }

  // ---- what the scene shows

  private showEquipPanel(mode: number, forced = false): void {
    // Does nothing if the mode stays the same, unless forced. A caller that changes the piece or
    // the kind of training within one mode therefore has to force it.
    const { view, wardrobe, train } = this;
    if (!forced && mode === view.type) return;
    if (mode === EquipMode.dress) train.hidePanel();
    else wardrobe.hidePanel();
    view.type = mode;
    const isDress = mode === EquipMode.dress;
    setPanelTitle(this.sheet, getTips('equipment') + getTips(isDress ? 'putonoff' : `equiptrain${view.traintype}`));
    if (isDress) {
      wardrobe.showPanel(view.petid, PetSearchType.Search_Self, this, view.equipuid, view.equipselecttype);
      // Read after showPanel, so that the current piece follows the place that the wardrobe marks
      // by then; an empty place gives 0.
      view.equipuid = this.markedPiece;
    } else train.showPanel(view.equipuid, view.traintype, this, view.petid);
    this.manageLeft();
  }
  manageLeft(): void {
    const { store, view } = this;
    // Free mode has two steps: with no piece the store offers pieces to pick, and once one is put
    // in, it offers material.
    const trains = view.type === EquipMode.train || (view.type === EquipMode.free && view.equipuid > 0);
    store.traingrid.node.active = trains;
    store.dressgrid.node.active = !trains && !this.showsSuits;
    this.posrow.active = view.type === EquipMode.dress;
    store.buildList();
    // Marked silently, because the list for this place has just been built.
    choose(this.postabs[view.equipselecttype], false);
  }
  private switchTab(kind: number, reset = false): void {
    const { view, train } = this;
    // Choosing the same order again changes nothing, except for the attribute order, whose
    // attribute may be another one.
    if (kind === view.equipsorttype && kind !== SortKind.attribute) return;
    view.equipsorttype = kind;
    this.store.buildList();
    // A new order chosen by hand also resets the training panel, if that is visible.
    if (reset && train.node.active) train.resetData();
  }
  private switchSelectTab(position: number): void {
    const { view } = this;
    if (position === view.equipselecttype) return;
    view.equipselecttype = position;
    this.store.buildList();
    this.buildSuitList();
  }

  // ---- suits and the attribute filter

  private buildSuitList(): void {
    // The suits come from the stock that the store took in its last buildList, so after a change
    // of place or general that call has to run first.
    this.store.buildSuitList((entry) => this.onClickSuit(entry));
  }
  /** Suits beside the store, or in its place; in training the orders of the material. */
  private shiftSuitMode(visible: boolean): void {
    const { store, showsSuits } = this;
    this.sortrow.active = !visible;
    this.filterrow.active = visible;
    // Has to be set before showEmptyTip, which reads whether this list is active to decide if the
    // tip may appear.
    store.suitDetailList.node.active = visible && showsSuits;
    store.showEmptyTip();
    store.suitSimpleList.node.active = visible && !showsSuits;
    // Left alone in training, where manageLeft has already chosen the grid.
    if (visible) store.dressgrid.node.active = !showsSuits;
    this.btnSortTitle.active = !showsSuits;
    this.lblSort.node.active = !showsSuits;
    const picture = this.suitShiftFrames[Number(showsSuits)];
    if (picture && this.btnSuitShift.sprite) this.btnSuitShift.sprite.picture = picture;
  }
  onClickSuit({ id }: SuitEntry): void {
    this.view.filtraSuitId = id;
    // A suit tapped in the detailed list leads back to the grid, now filtered by that suit.
    this.showsSuits = false;
    this.shiftSuitMode(true);
    this.store.buildList();
    this.store.markSuit(id);
  }
  private readonly onTouchSortAttr = (key: number, name: string): void => {
    // Key 12 would sort by attribute 12. Keys from 100 on are looked up in plainOrders, with grade
    // for an unknown one, and clear the attribute.
    const isAttribute = key < PLAIN_ORDERS;
    this.lblSort.text = name;
    this.view.sortAttrType = isAttribute ? key : 0;
    const kind = isAttribute ? SortKind.attribute : (plainOrders[key] ?? SortKind.grade);
    // Reset, since the same order with another filter must build the list anew, too.
    this.view.equipsorttype = SortKind.none;
    this.switchTab(kind, true);
  };

  // ---- the ways of training

  private get currentPiece(): number {
    const { equipuid, equipselecttype: chosen, petid } = this.view;
    const worn = petid ? getPetEquipInfo(petid) : null;
    // The piece already in the view wins. Otherwise the chosen place is tried first and then the
    // places in their order: if the chosen one is empty, the first filled one supplies the piece.
    // The result is 0 if nothing is worn or there is no general.
    return equipuid || ([chosen, ...positions].map((place) => worn?.[place]?.iuniqid).find(Boolean) ?? 0);
  }
  private onClickModeToggleEvent(kind: number): void {
    const { view, currentPiece: piece } = this;
    // Every refusal ends by putting the tabs back, since the tapped tab is already marked when its
    // listener runs.
    const refuse = (text: string) => {
      showToast(text);
      // It was brought along for a training that it isn't ready for.
      if (view.type === EquipMode.free && view.equipuid && kind === view.traintype) this.returnPutInView();
      this.equipToggleReturn();
    };
    if (kind === 0) {
      if (view.type === EquipMode.free) return;
      view.traintype = LEVEL;
      return this.showPetEquip();
    }
    // The checks go from general to particular: the kind must be open, a general must have a piece
    // to train, and level training needs a piece of sufficient class. In free mode a kind may be
    // chosen with no piece yet.
    if (!isOpen(kind)) return refuse(getTips('limitlvopen', getCommConfInt(openFrom[kind])));
    if (!piece && view.type !== EquipMode.free) return refuse(getTips(`equipbeforeupgrade_${kind}`));
    if (piece && kind === LEVEL && !equipAbleToUpgradeLv(piece)) return refuse(getTips('equipupgradeneedclass'));
    this.clickEquipTrainCallBack(piece, kind);
  }
  /** Back to the tab that always works: dressing, or without a general the kind that he was at. */
  private equipToggleReturn(): void {
    // With a general the listener runs and really leads back to dressing. Without one the tab is
    // just marked, as a refused kind never reached view.traintype.
    choose(this.modetabs[this.view.petid ? 0 : this.view.traintype], this.view.petid > 0);
  }

  gotoTrainMode(piece: number, kind: number): void {
    const { view } = this;
    // Written before the tab is chosen, because its listener finds the piece through currentPiece.
    // A piece of 0 keeps the one already in the view.
    Object.assign(view, { traintype: kind, equipselecttype: 0, equipuid: piece || view.equipuid });
    choose(this.modetabs[kind]);
  }
  clickEquipTrainCallBack(piece: number, kind: number): void {
    const { view } = this;
    // Compared before the view is overwritten. Going from STAR to CLASS with the same piece keeps
    // the mode, so only this flag makes showEquipPanel refresh.
    const isOther = kind !== view.traintype || piece !== view.equipuid;
    Object.assign(view, { traintype: kind, equipselecttype: 0, equipuid: piece });
    this.showEquipPanel(view.type === EquipMode.free ? EquipMode.free : EquipMode.train, isOther);
    commpanelmanager.hideCommonEquipInfoPanel();
    // With no piece put in, the suits stay visible, so that one can still be looked for.
    if (piece) this.shiftSuitMode(false);
    // Silent, since the listener would run this same method a second time.
    choose(this.modetabs[kind], false);
  }
  private readonly toTraining: EquipAction = (piece, kind) => this.clickEquipTrainCallBack(piece, kind);
  private readonly clickPutInCallBack = (piece: number): void => {
    const { view } = this;
    // A piece refused here leaves the view untouched and the info panel open.
    if (view.traintype === LEVEL && !equipAbleToUpgradeLv(piece)) return showToast(getTips('equipupgradeneedclass'));
    Object.assign(view, { equipselecttype: 0, equipuid: piece });
    // Forced, because the mode is free before and after; what changes is that a piece is now put
    // in.
    this.showEquipPanel(EquipMode.free, true);
    commpanelmanager.hideCommonEquipInfoPanel();
    this.shiftSuitMode(false);
  };
  returnPutInView(): void {
    // Clearing the piece is what makes manageLeft switch from material back to the pieces to pick
    // from.
    this.view.equipuid = 0;
    this.showEquipPanel(EquipMode.free, true);
    this.shiftSuitMode(true);
  }

  // ---- the general's places

  private get markedPiece(): number {
    return getPetEquipInfo(this.view.petid)?.[this.wardrobe.marked]?.iuniqid ?? 0;
  }
  /** What is marked there now; position 0 for nothing. */
  onChangeSelectToggle(position: number, piece: number): void {
    this.view.equipuid = piece;
    this.switchSelectTab(position);
    choose(this.postabs[position], false);
    // Repeated here because switchSelectTab returns early, without building the suits, when the
    // place is unchanged.
    this.buildSuitList();
  }
  equipPutOnoffItem(piece: number, position: number): void {
    // Set first, since showEquipPanel hands both to the wardrobe when it comes from training.
    Object.assign(this.view, { equipuid: piece, equipselecttype: position });
    this.showEquipPanel(EquipMode.dress);
    this.shiftSuitMode(true);
    this.buildSuitList();
    choose(this.modetabs[0], false);
  }
  private showPetEquip(): void {
    const { view } = this;
    // Training resets the chosen place to 0, so on the way back it is found again from the piece,
    // before the wardrobe is shown.
    if (view.type !== EquipMode.dress) view.equipselecttype = getEquipPosByUniqid(view.petid, view.equipuid);
    this.showEquipPanel(EquipMode.dress);
    this.shiftSuitMode(true);
    this.buildSuitList();
  }
  showPetReplacePanel(onChosen: (general: number) => void): void {
    const choosePet = (general: number) => {
      // The old piece belonged to the former general, so it is dropped before the caller hears of
      // the new one and the list is rebuilt.
      Object.assign(this.view, { petid: general, equipuid: 0 });
      onChosen(general);
      this.store.buildList();
    };
    void openPanel<equipreplacepetpanel>(this, 'equip/equipreplacepetpanel', choosePet);
  }

  // ---- taps in the store

  private onClickCell(cell: equipitem): void {
    const { view, train, store } = this;
    const piece = cell.getEquipdb();
    // The same condition by which manageLeft shows the grid of material, so here a tap chooses or
    // releases material.
    if (view.type === EquipMode.train || (view.type === EquipMode.free && view.equipuid)) {
      const isChosen = cell.isSelected();
      const material = piece ?? cell.getItemid();
      // A true result means that the training panel refused, and the mark stays as it was. Cells
      // without a piece are passed by their item number.
      if (material && !train.manageSelectEquip(material, isChosen)) store.mark(cell, !isChosen);
      return;
    }
    if (!piece) return;
    const { iuniqid: equipuid } = piece;
    if (view.type === EquipMode.free) {
      const query = { equipuid, type: EquipPanelType.EquipOwnButNotEquiped };
      return this.showPiece(query, this.clickPutInCallBack, (panel) => panel.setPutInMode());
    }
    // If the general already wears something in that place, both pieces are shown for comparison;
    // for an empty place the tapped one is shown alone.
    const worn = getPetEquipInfo(view.petid)?.[equipmentOf(piece, 'pos')]?.iuniqid;
    const query = { equipuid, petid: view.petid, type: EquipPanelType.EquipPutOn };
    if (!worn) return this.showPiece(query, this.toTraining, (panel) => panel.setStrengEnableMode(false));
    const other = { equipuid: worn, petid: view.petid };
    void commpanelmanager.showCommonEquipComparePanel(this, query, other, this.onEquipStatusUpdate);
  }
  private showPiece(query: EquipQuery, action: EquipAction, adjust: (panel: equipinfopanel) => void) {
    void commpanelmanager
      .showCommonEquipInfoPanel(this, query, action, this.onEquipStatusUpdate)
      .then((panel) => panel && adjust(panel));
  }
  simulateClickListItem(index: number): void {
    this.store.tapCell(index);
  }

  // ---- after something was done

  onPutOnOffNotify(piece: number, type: number): void {
    const { view, wardrobe } = this;
    // Taking off the current piece clears it and the place, so the wardrobe isn't asked for
    // something no longer worn.
    if (type === EquipPanelType.EquipPutOff && piece === view.equipuid) Object.assign(view, { equipselecttype: 0, equipuid: 0 });
    const place = getEquipPosByUniqid(view.petid, piece);
    // A piece put on becomes current only in the chosen or marked place. With place 2 marked, one
    // put on in place 4 doesn't replace the current piece here.
    const isMarked = place > 0 && [view.equipselecttype, wardrobe.marked].includes(place);
    if (type === EquipPanelType.EquipPutOn && isMarked) view.equipuid = piece;
    this.showEquipPanel(EquipMode.dress, true);
    this.buildSuitList();
    tellPower();
  }
  readonly onEquipStatusUpdate = (): void => {
    // Forced, as the mode is the same and just the data behind it has changed.
    this.showEquipPanel(this.view.type, true);
    this.buildSuitList();
  };
  private onEquipInfoUpdate({ event }: { event: string }): void {
    if (this.view.type !== EquipMode.train || event !== 'putonoff') return;
    // Cleared first, because currentPiece returns this value as long as it isn't 0 and would never
    // look at what is worn now.
    this.view.equipuid = 0;
    this.view.equipuid = this.currentPiece;
    this.equipToggleReturn();
  }
  private onPetInfoUpdate(): void {
    const { view, markedPiece } = this;
    // In training, changes of what is worn are handled by onEquipInfoUpdate instead.
    if (view.type !== EquipMode.dress) return;
    // The chosen piece may have been taken off together with all others, or something has come into an empty place.
    if (view.equipuid && !markedPiece) view.equipselecttype = 0;
    view.equipuid = markedPiece;
    this.manageLeft();
    this.buildSuitList();
  }
  onEquipTrainNotify(usedItem: boolean): void {
    const { view, store } = this;
    // Using the experience item in level training changes one cell, so the rest of the grid can
    // stay; otherwise the whole list is built anew.
    if (usedItem && view.type === EquipMode.train && view.traintype === LEVEL) store.refreshExperience();
    else store.buildList();
  }

  // ---- buttons

  protected override readonly taps: Taps = {
    closebtn: () => backScene(true),
    btnSortTitle: () => openPanel<equipattrsortpanel>(this, 'equip/equipattrsortpanel', this.onTouchSortAttr),
    btnSuitShift: () => {
      this.showsSuits = !this.showsSuits;
      this.shiftSuitMode(true);
    },
    btnOneKeySelect: () => this.store.oneKeySelect(),
    btnHelp: () => commpanelmanager.showHelpPanel(this, HELP),
  };
}

/**
 * Reaching the level is enough: if a kind opens at 30, it is closed at 29 and open at 30.
 */
const isOpen = (kind: number): boolean => !openFrom[kind] || getCurrentLv() >= getCommConfInt(openFrom[kind]);
/**
 * A piece that isn't found counts as class 0.
 */
const equipAbleToUpgradeLv = (piece: number): boolean => (getEquipInfo(piece)?.iclasslvl ?? 0) >= BLUE_EQUIP_LVL;

/** Chooses a tab like a tap would. With `tells`, its listener is called, unless the tab was chosen already. */
function choose(tab: Toggle | undefined, tells = true): void {
  if (!tab || tab.checked) return;
  // Set before the listener runs, so that a listener choosing the same tab again returns at once
  // instead of looping.
  tab.checked = true;
  if (tells) tab.onChange?.(tab);
}
