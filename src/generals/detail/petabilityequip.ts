/*
 * Draws the six equipment places of one general with the summed attributes of what he wears, and
 * passes taps on to panels, scenes and requests. showPanel must run first: it stores the general,
 * the search type and the owner, then redraws through refresh. Later changes of equipment go
 * through refresh too, so cells, sums and red points are read anew from the data manager instead
 * of being patched. The mark is kept in wanted, apart from the cells, and is resolved again when
 * they are rebuilt. In the equipment scene a tap marks a place; elsewhere it opens the piece or
 * leads to that scene.
 */
import type { item } from '../../common/item';
import { getNumberValue, getTips } from '../../data/configdata';
import { EquipPanelType, OtherTeamDataType, PetSearchType } from '../../data/constants';
import {
  getCurOtherTeamInfo,
  getCurSearchUin,
  getEquipInfo,
  getEquipPosByUniqid,
  getGeneralDb,
  getOtherEquipInfo,
} from '../../data/datamanager';
import { type BusEvent, postEvent, registeNotificationCenter } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { Component, type Node, type Picture, type Sprite } from '../../engine';
import type { equipattitem } from '../../items/equipattitem';
import type { equipwearer } from '../../items/equipment/equipwearer';
import { planHardening } from '../../items/equipment/trainplan';
import type { Won } from '../../net/ask';
import { reqOneKeyEquipLevelUp } from '../../net/requestprotocol';
import {
  EQUIPPOSTYPE_HELMET,
  ITEMID_LVL_EXP_EQUIPMENT,
  ITEMID_MONEY,
  PK_ATTRTYPE_ATTACK_ADD,
  PK_ATTRTYPE_DEFENCE,
  PK_ATTRTYPE_DEFENCE_ADD,
  PK_ATTRTYPE_HP,
  PK_ATTRTYPE_HP_ADD,
  PK_ATTRTYPE_MDEFENCE,
  PK_ATTRTYPE_MDEFENCE_ADD,
  PK_ATTRTYPE_PROFESSION,
  PK_ATTRTYPE_SPEED,
  PK_ATTRTYPE_TWOATTACK,
  RET_NOTENOUGHITEM,
  type TEquipmentDb,
  type TGeneralDb,
  type TServerPack,
} from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { createItemIcon } from '../../shell/factories';
import { OneKeyEquipDoEquip, OneKeyEquipTakeOff } from '../../shell/gamerules';
import { getSceneSkipIsOpen } from '../../shell/gates';
import { getCurrentSceneScript, showScene } from '../../shell/navigation';
import type { PanelOwner } from '../../shell/panelbase';
import { resmanager } from '../../shell/resmanager';
import type { Taps } from '../../shell/taps';
import { showAwardAction, showToast } from '../../shell/toasts';
import type { scrollview } from '../../shell/widgets/scrollview';
import { powerOnceWorn } from '../dressing';
import { betterEquipment } from '../dues';
import { tellPower } from '../scene/petdeeds';

/** The scene or panel that opens the page. The equipment scene is also told which piece is chosen. */
interface EquipmentOwner extends PanelOwner {
  /**
   * Taken over as listindex when the page opens; without it the page keeps the index it had.
   */
  readonly petindex?: number;
  showPetReplacePanel?(onChosen: (general: number) => void): void;
  /**
   * Receives 0 and 0 when the mark is cleared.
   */
  onChangeSelectToggle?(slot: number, piece: number): void;
  clickEquipTrainCallBack?(piece: number, mode: number): void;
}

/**
 * poslist has to hold this many nodes: the cells are built from poslist, while the sums and the
 * test for full places count up to SLOTS.
 */
const SLOTS = 6;
/**
 * The number given to getSceneSkipIsOpen before the equipment scene is opened and before the three
 * one-key actions.
 */
const EQUIPMENT = 12;
/**
 * The mode with which the info panel's callback reports a removed piece; other modes lead on to
 * training.
 */
const TAKEN_OFF = -1;
const CELL = 0.86;
const FAINT = 90;
/**
 * Shared by all that clear the mark, so wanted must be replaced as a whole and never changed in
 * place.
 */
const NOTHING = { piece: 0, slot: 0 };
/** MAIN is always listed. Other attributes appear when the list is opened, except RATES, which are never listed. */
const MAIN = [PK_ATTRTYPE_HP, PK_ATTRTYPE_TWOATTACK, PK_ATTRTYPE_DEFENCE, PK_ATTRTYPE_MDEFENCE, PK_ATTRTYPE_SPEED];
/**
 * They are still added up in createAttInfo and are dropped only when the rows are chosen.
 */
const RATES = [PK_ATTRTYPE_ATTACK_ADD, PK_ATTRTYPE_HP_ADD, PK_ATTRTYPE_DEFENCE_ADD, PK_ATTRTYPE_MDEFENCE_ADD];

/** What a general wears on his six places, and what all of it gives him; one's own can be dressed, undressed and hardened here. */
export class petabilityequip extends Component {
  /** Six places, the helmet's first. */
  poslist!: Node[];
  /** The sums; a tap shows all of them, or only the main ones. */
  attnode!: scrollview;
  arrowicon!: Node;
  sprSuitBtn!: Sprite;
  /** Without suits, with some. */
  sprfSuitBtn: readonly Picture[] = [];
  /** What only one's own general has. */
  ownbuttons!: Node[];
  /** Shines when something better lies in store. */
  sprEquipEffect!: Node;
  btnOneKeyEquip!: Node;
  /** The general who wears the equipment; shown only in the equipment scene. */
  wearer?: equipwearer;
  /**
   * When true, taps mark places and the owner is told; when false, they open the piece or go to
   * the equipment scene.
   */
  isequipscene = false;

  /**
   * Has meaning only together with searchtype, which decides whether it is looked up among one's
   * own generals or in the searched team.
   */
  private petid = 0;
  private searchtype: number = PetSearchType.Search_Self;
  private owner: EquipmentOwner | null = null;
  /** What is to be marked: a piece, or a place when no piece is given. */
  private wanted = NOTHING;
  private selected: item | null = null;
  private cells: item[] = [];
  private showsAll = false;
  /**
   * Follows the list through petlistindex events and goes along to the equipment scene, so that
   * the way back knows the position.
   */
  private listindex = 0;
  private guided = false;

  override onLoad(): void {
    const follow = ({ data }: BusEvent<number>) => {
      this.listindex = data;
    };
    registeNotificationCenter(userEvent.petlistindex, follow, this);
  }

  private get isOther(): boolean {
    return this.searchtype === PetSearchType.Search_Other;
  }
  /**
   * Looked up on each use instead of being stored, so a redraw after a reply sees the current
   * data. It can be null, which is why the callers guard it.
   */
  private get record(): TGeneralDb | null {
    if (!this.isOther) return getGeneralDb(this.petid);
    return getCurOtherTeamInfo(OtherTeamDataType.Other_General, getCurSearchUin(), this.petid);
  }

  showPanel(
    general: number,
    searchType: number = PetSearchType.Search_Self,
    owner: EquipmentOwner | null = null,
    piece = 0,
    slot = 0,
    guided = false,
  ): void {
    this.node.active = true;
    Object.assign(this, { petid: general, searchtype: searchType, wanted: { piece, slot }, showsAll: false, guided });
    // Has to be set before showHead, which hands this owner on when another general is chosen.
    this.owner = owner ?? getCurrentSceneScript();
    this.listindex = this.owner?.petindex ?? this.listindex;
    // Removed without a condition, so that a guide from an earlier guided visit does not remain
    // when the page is opened without one.
    commonprefabmanager.removeClickGuide(this.btnOneKeyEquip);
    if (guided) commonprefabmanager.createClickGuide(this.btnOneKeyEquip);
    for (const button of this.ownbuttons) button.active = !this.isOther;
    this.showHead();
    this.refresh();
  }
  hidePanel(): void {
    this.node.active = false;
  }
  /** After every change of what he wears. */
  private refresh(): void {
    // Must come before updateEquipStatus, which puts opacity and red points on the cells made
    // here.
    this.createEquip();
    this.createAttInfo();
    this.updateEquipStatus();
    // msuit without keys picks picture 0, one or more keys pick picture 1; a missing picture
    // becomes null.
    this.sprSuitBtn.picture = this.sprfSuitBtn[Object.keys(this.record?.msuit ?? {}).length ? 1 : 0] ?? null;
  }
  private showHead(): void {
    const { record, searchtype, owner } = this;
    // Leaves out piece and slot, so the next general starts with no mark, but with the same owner
    // and search type.
    const replace = (general: number) => this.showPanel(general, searchtype, owner);
    if (record) this.wearer?.show(record, () => owner?.showPetReplacePanel?.(replace));
  }

  // ---- the places

  private pieceAt(slot: number): TEquipmentDb | null {
    const worn = this.record?.mequipgrid[slot];
    // A place may have an entry whose unique id is 0; that counts as empty, just like a missing
    // entry.
    if (!worn?.iuniqid) return null;
    return this.isOther ? getOtherEquipInfo(worn.iuniqid, slot, this.petid) : getEquipInfo(worn.iuniqid, slot);
  }
  /** The place that is marked, 0 for none. */
  get marked(): number {
    return this.wanted.slot;
  }
  /** The mark stays where another piece has taken the place; what has been taken off comes back unmarked. */
  private findWanted(): typeof NOTHING {
    const { piece, slot } = this.wanted;
    // The piece is looked for first, so the mark follows it to the place where it is now; the
    // remembered slot serves only when it is not found.
    const place = getEquipPosByUniqid(this.petid, piece) || slot;
    const worn = this.record?.mequipgrid[place]?.iuniqid ?? 0;
    // With piece 70 wanted at slot 3 and 81 now worn there, the result is 81 at 3. If slot 3 is
    // empty, the mark is cleared. If no piece was wanted, only slot 3, the empty place stays
    // marked.
    return piece && !worn ? NOTHING : { piece: worn, slot: place };
  }
  private createEquip(): void {
    const { isOther, record } = this;
    // The old cells are destroyed below. Without this, select would switch off the effect on a
    // cell that is gone.
    this.selected = null;
    // Resolved before the cells are made, because the loop compares each slot with marked.
    this.wanted = this.findWanted();
    for (const cell of this.cells) cell.node.destroy();
    this.cells = this.poslist.map((place, i) => {
      // Cell i stands for slot EQUIPPOSTYPE_HELMET + i; the other methods turn indexes into slots
      // in the same way, so the order of poslist matters.
      const slot = EQUIPPOSTYPE_HELMET + i;
      const worn = record?.mequipgrid[slot];
      const cell = createItemIcon(place);
      cell.node.scale = CELL;
      if (isOther) cell.setIsOtherEquipInfo(this.pieceAt(slot));
      cell.setequipuid(worn?.iuniqid ?? 0, slot);
      cell.setIsOthersItem(true);
      cell.setItem(worn?.iequipmentid ?? 0);
      cell.setBgVisible(true);
      cell.setCallBack(this, this.clickEquipCallBack);
      cell.setEnable(true);
      if (slot === this.marked) this.select(cell);
      return cell;
    });
  }
  private select(cell: item | null): void {
    // Switched off before the new one is switched on, so selecting the same cell twice leaves it
    // shining.
    this.selected?.showEffect(false);
    this.selected = cell;
    cell?.showEffect(true);
  }
  /** Marks the piece again that was asked for. */
  updateEquipSelect(): void {
    // For an empty place this compares undefined with wanted.piece, so a mark without a piece (0)
    // does not match it and the selection stays as it is.
    const cell = this.cells.find((_, i) => this.pieceAt(EQUIPPOSTYPE_HELMET + i)?.iuniqid === this.wanted.piece);
    if (cell) this.select(cell);
  }
  equipSlotFull(): boolean {
    // Both a missing entry and an id of 0 make the place count as empty.
    return Array.from({ length: SLOTS }, (_, i) => this.record?.mequipgrid[EQUIPPOSTYPE_HELMET + i]?.iuniqid).every(Boolean);
  }

  /** The plus shines where something could be worn, and is faint where nothing lies in store; a red point tells of a better piece. */
  updateEquipStatus(): void {
    if (this.isOther) return;
    const better = betterEquipment(this.petid);
    for (const [i, cell] of this.cells.entries()) {
      // Undefined where the store offers nothing for this place; then the plus is faint and the
      // red point is off.
      const store = better[EQUIPPOSTYPE_HELMET + i];
      cell.equipaddicon.opacity = store === 'empty' ? 255 : FAINT;
      cell.showRedPoint(store === 'better');
    }
    // Any entry is enough, so a piece for an empty place makes it shine as well as a better one
    // for a filled place.
    this.sprEquipEffect.active = Object.keys(better).length > 0;
  }

  // ---- the sums

  private createAttInfo(): void {
    // Adds equal attributes across the places: 5 and 7 of one type become 12. The profession entry
    // is no amount to add up, so it is left out.
    const sums = new Map<number, number>();
    for (let i = 0; i < SLOTS; i++)
      for (const { itype, ivalue } of this.pieceAt(EQUIPPOSTYPE_HELMET + i)?.vattr ?? [])
        if (itype !== PK_ATTRTYPE_PROFESSION) sums.set(itype, (sums.get(itype) ?? 0) + ivalue);
    this.attnode.removeAllItems();
    const add = (type?: number) => {
      const row = resmanager.instantiate('equipattitem')?.getComponent<equipattitem>('equipattitem');
      // When the row cannot be made it is left out, and the rest of the list is still built.
      if (!row) return;
      this.attnode.addChild(row);
      if (type === undefined) row.setEmptyItem();
      else row.setData(type, sums.get(type) ?? 0);
    };
    // These rows appear even when nothing worn gives the attribute; they then show 0.
    for (const type of MAIN) add(type);
    // Keeps the order in which the attributes were first met, going from the helmet's place
    // onwards.
    const others = [...sums.keys()].filter((type) => !MAIN.includes(type) && !RATES.includes(type));
    // The leading undefined makes an empty row between the main attributes and the others; with no
    // others, the gap is left out too.
    if (this.showsAll && others.length) for (const type of [undefined, ...others]) add(type);
    this.attnode.recaculateSize();
    this.arrowicon.scaleY = this.showsAll ? -1 : 1;
  }

  // ---- touch

  private clickEquipCallBack(cell: item): void {
    const i = this.cells.indexOf(cell);
    const slot = EQUIPPOSTYPE_HELMET + i;
    const worn = this.record?.mequipgrid[slot];
    if (this.isequipscene) {
      // A second tap on the marked place takes the mark away.
      const isChosen = this.selected !== cell;
      this.select(isChosen ? cell : null);
      // An empty place is remembered as piece 0 with its slot, so the mark survives the next
      // rebuild.
      this.wanted = isChosen ? { piece: worn?.iuniqid ?? 0, slot } : NOTHING;
      return this.owner?.onChangeSelectToggle?.(this.wanted.slot, this.wanted.piece);
    }
    // Outside the equipment scene a worn piece opens its panel; an empty place leads to the
    // equipment scene, for one's own general only.
    if (worn?.iuniqid) return this.showPiece(worn.iuniqid);
    if (!this.isOther) this.toEquipment({ equipMode: 0, equipPos: slot });
  }
  private showPiece(equipuid: number): void {
    // For another player's general the panel needs the search type as well, since the piece is not
    // in one's own store.
    const whose = this.isOther
      ? { petid: this.petid, searchtype: PetSearchType.Search_Other }
      : { petid: this.record?.igeneralinsid };
    const query = { type: EquipPanelType.EquipOnlyTrain, equipuid, ...whose };
    void commpanelmanager
      .showCommonEquipInfoPanel(getCurrentSceneScript(), query, this.clickEquipInfoCallBack)
      // Opened from here, the panel also has a button to strengthen the piece.
      .then((panel) => panel?.setStrengEnableMode(true));
  }
  /** The piece was taken off, or is to be hardened. */
  private readonly clickEquipInfoCallBack = (piece: number, mode: number): void => {
    if (this.isOther) return;
    if (mode === TAKEN_OFF) {
      // The cells still show the removed piece until they are rebuilt; findWanted also clears its
      // mark here.
      this.refresh();
      postEvent(userEvent.petinfoupdate);
    } else if (this.isequipscene) this.owner?.clickEquipTrainCallBack?.(piece, mode);
    else this.toEquipment({ equipMode: mode, traintype: 1, equipuid: piece });
  };
  /** The way back leads to this page. */
  private toEquipment(how: object): void {
    // When the scene is not open yet, nothing else happens.
    if (!getSceneSkipIsOpen(EQUIPMENT, true)) return;
    const data = { petid: this.petid, backScene: 'petabilityequip', petlistindex: this.listindex, ...how };
    showScene('EquipScene', { fromscene: 'PetMainScene', data });
  }

  readonly taps: Taps = {
    attnode: () => {
      this.showsAll = !this.showsAll;
      this.createAttInfo();
    },
    changeequipbtn: () => {
      if (!this.isOther) this.toEquipment({ equipMode: 0, traintype: 0 });
    },
    btnSuit: () => void commpanelmanager.showEquipEffectivePanel(getCurrentSceneScript(), this.record, this.searchtype),
    btnEquipMaster: () => {
      // All six places have to be filled before the master panel opens.
      if (!this.equipSlotFull()) return showToast(getTips('equipmasteropenneed'));
      if (this.record)
        void commpanelmanager.showEquipMasterPanel(getCurrentSceneScript(), this.record, this.searchtype, this.petid);
    },
    btnOneKeyEquip: () => {
      if (!getSceneSkipIsOpen(EQUIPMENT, true)) return;
      OneKeyEquipDoEquip(this.petid, this.petid, () => this.onChanged());
      // Reached only once the gate above has let the player through, so a closed gate leaves the
      // guide standing.
      if (this.guided) commonprefabmanager.removeClickGuide(this.btnOneKeyEquip);
    },
    btnOneKeyTakeOff: () => {
      if (getSceneSkipIsOpen(EQUIPMENT, true)) OneKeyEquipTakeOff(this.petid, this.petid, () => this.onChanged());
    },
    btnOneKeyLvUp: () => {
      if (getSceneSkipIsOpen(EQUIPMENT, true)) this.askToHarden();
    },
  };
  /** It may take all that the player has, so he hears first how much, and what it brings. */
  private askToHarden(): void {
    const { record } = this;
    if (!record) return;
    // Empty places give null and are dropped, so the plan deals only with pieces that are worn.
    const worn = Array.from({ length: SLOTS }, (_, i) => this.pieceAt(EQUIPPOSTYPE_HELMET + i)).filter((piece) => piece !== null);
    const { levels, hardened, books, coins } = planHardening(worn);
    // Why nothing can be hardened, the server says.
    if (!levels) return this.harden();
    // An item that costs nothing gets no line: with 0 books and 500 coins, only the coins are
    // listed.
    const costs = [[ITEMID_LVL_EXP_EQUIPMENT, books] as const, [ITEMID_MONEY, coins] as const].filter(([, count]) => count);
    // Keyed by the place from the equipment table, the form in which powerOnceWorn takes the
    // pieces.
    const places = hardened.map((piece) => [getNumberValue('equipbase', piece.iequipmentid, 'pos'), piece]);
    const what = getTips('hardenalltip', levels, powerOnceWorn(record)(Object.fromEntries(places)));
    void commpanelmanager.showCostsPanel(getCurrentSceneScript(), costs, what, () => this.harden());
  }
  private harden(): void {
    const done = ({ vawardlist }: Won) => {
      this.onChanged();
      showAwardAction(vawardlist);
    };
    const onFail = ({ shresultid }: TServerPack) => {
      // The only failure answered here: a panel for the missing item opens.
      if (shresultid === RET_NOTENOUGHITEM)
        void commpanelmanager.showCommonItemNotEnoughPanel(getCurrentSceneScript(), ITEMID_LVL_EXP_EQUIPMENT);
    };
    reqOneKeyEquipLevelUp(this.petid, done, { onFail });
  }
  private onChanged(): void {
    // Redraws this page before the other listeners are told through petinfoupdate.
    this.refresh();
    postEvent(userEvent.petinfoupdate);
    tellPower();
  }
}
