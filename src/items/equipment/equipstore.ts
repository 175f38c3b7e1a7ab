import { getTips } from '../../data/configdata';
import { EQUIP_TRANS_TYPE, ITEM_YUN_TIE_ALIAS } from '../../data/constants';
import { getEquipInfo, getEquipMaxClassLv, getEquipMaxStarLv } from '../../data/datamanager';
import { Component, type Node } from '../../engine';
import { PURPLE_EQUIP_LVL, type TEquipmentDb } from '../../proto';
import { showToast } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import type { EquipEntry, equipitem } from '../equipitem';
import {
  cellsFor,
  EquipMode,
  type EquipStock,
  type EquipView,
  experienceCell,
  type SuitEntry,
  showsMaterial,
  suitEntries,
  takeStock,
} from './equiplist';
import type { equiptrain } from './equiptrain';

const { STAR, CLASS } = EQUIP_TRANS_TYPE;
/** Room for the button below the grid. */
const ONE_KEY = 58;

/** Everything that lies in store, in one of two grids: to be worn, or as material; and the suits that it belongs to. */
export class equipstore extends Component {
  dressgrid!: listview;
  traingrid!: listview;
  /** Suits by name beside the grid, and with what they do in its place. */
  suitSimpleList!: listview;
  suitDetailList!: listview;
  emptytip!: Node;
  btnOneKeySelect!: Node;
  /** How large a cell is in each grid. */
  cellScale = { dress: 1, train: 1 };

  /** What the scene shows now. */
  private view!: EquipView;
  private train!: equiptrain;
  private stock: EquipStock = { all: [], suits: new Map(), shown: [] };
  private entries: EquipEntry[] = [];
  private compact: SuitEntry[] = [];
  private lastSelectSuitIndex = 0;
  /** The full size of the grid of material, when there is no button below it. */
  private room: { y: number; height: number } | null = null;

  connect(view: EquipView, train: equiptrain): void {
    Object.assign(this, { view, train });
  }
  private get grid(): listview {
    return showsMaterial(this.view) ? this.traingrid : this.dressgrid;
  }
  private cellAt(index: number): equipitem | null {
    return this.grid.getListItem(index) as equipitem | null;
  }

  // ---- the grid

  buildList(keepOrder = false): void {
    const { view, train } = this;
    this.updateOneKeyStatus();
    if (!keepOrder) this.stock = takeStock(view, train.gotTrainTarget());
    this.entries = cellsFor(view, this.stock.shown);
    // What is chosen stays marked wherever it stands now.
    if (showsMaterial(view))
      for (const entry of this.entries) entry.clicked = train.selectequip.has(entry.equipdb?.iuniqid ?? ITEM_YUN_TIE_ALIAS);
    this.showEmptyTip();
    this.grid.show(this.entries, { at: 0, scale: showsMaterial(view) ? this.cellScale.train : this.cellScale.dress });
  }
  /** Says that the store is empty, except while the list of suits covers that place. */
  showEmptyTip(): void {
    this.emptytip.active = this.entries.length === 0 && !this.suitDetailList.node.active;
  }
  /** Refreshes only the cell of the experience item, after some of it was used. */
  refreshExperience(): void {
    if (!this.entries[0]?.itemid) return this.buildList();
    Object.assign(this.entries[0], experienceCell());
    this.cellAt(0)?.updateItem(0, this.entries[0]);
  }
  mark({ index }: equipitem, chosen: boolean): void {
    const entry = this.entries[index];
    if (entry) entry.clicked = chosen;
    this.cellAt(index)?.showClickEff2(chosen);
  }
  tapCell(index: number): void {
    this.cellAt(index)?.onClickEvent();
  }

  // ---- suits

  buildSuitList(callfn: SuitEntry['callfn']): void {
    const { detailed, compact } = suitEntries(this.stock, this.view.filtraSuitId, callfn);
    this.compact = compact;
    this.lastSelectSuitIndex = compact.findIndex(({ select }) => select);
    this.suitDetailList.show(detailed, { at: 0 });
    this.suitSimpleList.show(compact, { at: 0 });
  }
  markSuit(id: number): void {
    const old = this.compact[this.lastSelectSuitIndex];
    if (old) old.select = false;
    const chosen = this.compact.find((entry) => entry.id === id);
    if (!chosen) return;
    chosen.select = true;
    this.lastSelectSuitIndex = chosen.index;
    this.suitSimpleList.show(this.compact);
  }

  // ---- material by one key

  private updateOneKeyStatus(): void {
    const { view, train, btnOneKeySelect, traingrid } = this;
    const { node } = traingrid;
    const isOffered = view.type !== EquipMode.dress && train.gotTrainTarget() && [STAR, CLASS].includes(view.traintype as 2 | 3);
    btnOneKeySelect.active = isOffered;
    this.room ??= { y: node.y, height: node.height };
    const taken = isOffered ? ONE_KEY : 0;
    node.setSize(node.width, this.room.height - taken).y = this.room.y + taken / 2;
    traingrid.getScrollView().view?.setSize(node.width, node.height);
    const bar = node.getChild('scrollbar');
    if (bar) bar.height = node.height;
  }

  oneKeySelect(): void {
    const { view, train } = this;
    const target = view.type === EquipMode.dress || !view.equipuid ? null : getEquipInfo(view.equipuid);
    if (!target) return;
    const { iequipmentid: id, iclasslvl, istarlvl } = target;
    if (view.traintype === CLASS) {
      if (iclasslvl >= getEquipMaxClassLv(id)) return showToast(getTips('equiplevelisfull'));
      this.pass(target);
      if (!train.selectequip.size) showToast(getTips('cannotupgradeclass'));
    } else if (view.traintype === STAR) {
      if (istarlvl >= getEquipMaxStarLv(id)) return showToast(getTips('equiplevelisfull'));
      train.clearSelected();
      this.buildList();
      for (let star = istarlvl; star >= 0; star--) this.pass(target, star);
      if (train.isExpEnoughToUpgrade()) this.resortItemListBySelectedFlag();
      else showToast(getTips('lvupstarmaterialnotenouge'));
    }
  }
  /** Takes what may be spent, from the start of the grid, until it is enough; with a star only pieces that have it. */
  private pass(target: TEquipmentDb, star?: number): void {
    const { train, entries } = this;
    for (const [index, entry] of entries.entries()) {
      const piece = entry.equipdb;
      if (!piece || entry.clicked || piece.igeneral || piece.blockup || piece.iuniqid === target.iuniqid) continue;
      if (star !== undefined && piece.istarlvl !== star) continue;
      if (train.cannotAddMoreMaterial() || train.isExpEnoughToUpgrade()) return;
      // Precious pieces are never chosen automatically.
      if (star === undefined && piece.iclasslvl >= PURPLE_EQUIP_LVL) return;
      if (train.manageSelectEquip(piece, false)) return;
      entry.clicked = true;
      this.cellAt(index)?.showClickEff2(true);
    }
  }
  /** What is chosen stands in front, the highest stars first. */
  private resortItemListBySelectedFlag(): void {
    const isChosen = ({ iuniqid }: TEquipmentDb) => this.train.selectequip.has(iuniqid);
    const { shown } = this.stock;
    const chosen = shown.filter(isChosen).sort((a, b) => b.istarlvl - a.istarlvl);
    this.stock.shown = [...chosen, ...shown.filter((piece) => !isChosen(piece))];
    this.buildList(true);
  }
}
