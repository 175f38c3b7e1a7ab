/*
 * Lets the player look through formations, learn or promote them, and exchange the generals'
 * places. Choosing a row refreshes everything that depends on it: level, bonuses, counter rates
 * and buttons. Exchanges live only in the slots until save() sends them with the formation in
 * view, and then the panel closes. Learning and promoting change the data behind the rows, so the
 * rows are read again afterwards.
 */
import { getAuraBaseMaxLv, getAuraLvl, getTips } from '../../data/configdata';
import {
  type FormationChoice,
  getAllEmbattleData,
  getEmbattleFrame,
  getOnLineList,
  getTeamGeneralAuraID,
  isOnlineListChanged,
} from '../../data/datamanager';
import { userEvent } from '../../data/userevent';
import type { Label, Node, Sprite } from '../../engine';
import { reqLineUpGeneralTeam, reqUseItem } from '../../net/requestprotocol';
import { openPanel } from '../../shell/openpanel';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Prefab } from '../../shell/resmanager';
import type { Taps } from '../../shell/taps';
import { showToast } from '../../shell/toasts';
import type { listview } from '../../shell/widgets/listview';
import type { progressbar } from '../../shell/widgets/progressbar';
import type { embattlegeneralitem } from './embattlegeneralitem';
import type { embattlepanelitem } from './embattlepanelitem';
import { embattlerestrainitem } from './embattlerestrainitem';
import type { embattleselectbookpanel } from './embattleselectbookpanel';
import { bonusesOf, type Line, openPlaces, PLACE_COLUMNS } from './places';
import { askToKeep } from './unsaved';

const GAP = 4;

/** Shows the line-up that is being arranged, with as many places as may be filled there. */
interface LinePanel {
  readonly places: number;
  loadInfo(): void;
}

/** All formations: what each gives to whom, whom it holds down, and where everybody stands. */
export class embattlepanel extends panelbase {
  formations!: listview;
  slots!: embattlegeneralitem[];
  embattleIcon!: Sprite;
  lblEmbattleName!: Label;
  lblEmbattleLv!: Label;
  progressBarEmbattleExp!: progressbar;
  lblLearnTip!: Label;
  btnPromote!: Node;
  promotelab!: Label;
  learnRedPoint!: Node;
  /** Arrows from one level's bonuses to the next. */
  levels!: Node;
  lblCurrentViewLv!: Label;
  btnSaveEmbattle!: Node;
  nodeRestrainPos!: Node;
  nodeBeRestrainPos!: Node;
  /** The formation in view, above both columns. */
  iconRestrain!: Sprite;
  iconBeRestrain!: Sprite;
  restrainPrefab?: Prefab;

  lineUpType = 0;
  pveLinePanel: LinePanel | null = null;
  /**
   * The rows as last read. Their isSelected marks the row in view, so it may differ from the saved
   * formation until the panel saves.
   */
  private allEmbattleDatas: FormationChoice[] = [];
  private currentAuraBase: FormationChoice | null = null;
  /**
   * The level being looked at, not the one that has been learnt; 0 if the formation has no levels.
   */
  private currentViewLV = 1;
  /**
   * The place tapped first, or null while no exchange is under way.
   */
  private currentGeneralItem: embattlegeneralitem | null = null;

  override onLoad(): void {
    super.onLoad();
    this.node.listen(userEvent.clickedEmbattlePanelItem, ({ data }: { data: embattlepanelitem }) => {
      if (data.auraBase) this.selectEmbattlePanelItem(data.auraBase);
    });
    this.node.listen(userEvent.clickedEmbattleGeneralItem, ({ data }: { data: embattlegeneralitem }) => this.swap(data));
    for (const [i, slot] of this.slots.entries()) slot.setNum(i + 1);
  }
  override show(father: PanelOwner | null, lineUpType = 0, linePanel: LinePanel | null = null): void {
    super.show(father);
    this.lineUpType = lineUpType;
    this.pveLinePanel = linePanel;
    const open = linePanel?.places ?? openPlaces().open;
    // With three open places, slots 0 to 2 are free and the rest are locked. This has to precede
    // setEmbattleGenerals, since setGeneralID looks at the lock to show the plus sign.
    for (const [i, slot] of this.slots.entries()) slot.setLockState(i >= open);
    this.setEmbattleGenerals();
    this.reload();
  }

  /** The rows anew, with the line-up's own formation in view. */
  private reload(): void {
    this.allEmbattleDatas = getAllEmbattleData(this.lineUpType) ?? [];
    // If no row is marked, findIndex gives -1, and the first row is taken instead.
    const used = Math.max(
      0,
      this.allEmbattleDatas.findIndex(({ isSelected }) => isSelected),
    );
    // The list shows what will be saved, too.
    this.formations.show(this.allEmbattleDatas, { at: used });
    if (this.allEmbattleDatas[used]) this.selectEmbattleBase(this.allEmbattleDatas[used]);
    this.clearSelectGeneralStatus();
  }
  setEmbattleGenerals(): void {
    const saved = getOnLineList(this.lineUpType);
    // The saved line-up is keyed from 1, the slots from 0; a place missing there becomes 0, which
    // is empty.
    for (const [i, slot] of this.slots.entries()) slot.setGeneralID(saved?.[i + 1]?.iid ?? 0);
    this.clearSelectGeneralStatus();
  }

  /** Books of other formations may have been used up. */
  onPromoted(): void {
    // The rows are replaced by new ones, so the formation in view has to be found again by its id.
    // If it is gone, the view stays as it was.
    const viewed = this.currentAuraBase?.aura_id;
    this.allEmbattleDatas = getAllEmbattleData(this.lineUpType) ?? [];
    const row = this.allEmbattleDatas.find(({ aura_id }) => aura_id === viewed);
    if (row) this.selectEmbattlePanelItem(row);
  }

  // ---- a formation in view

  selectEmbattlePanelItem(row: FormationChoice): void {
    for (const each of this.allEmbattleDatas) each.isSelected = each === row;
    // Comes before the list is shown, because it also brings the row's auraDB up to date.
    this.selectEmbattleBase(row);
    this.formations.show(this.allEmbattleDatas);
    this.clearSelectGeneralStatus();
  }
  selectEmbattleBase(row: FormationChoice): void {
    // A row may have been read before the last promotion, so its learnt state is fetched again and
    // written into the row itself.
    const fresh = getAllEmbattleData(this.lineUpType)?.find(({ aura_id }) => aura_id === row.aura_id);
    if (fresh) row.auraDB = fresh.auraDB;
    this.currentAuraBase = row;
    const id = Number(row.aura_id);
    const { auraDB } = row;
    this.embattleIcon.picture = getEmbattleFrame(row.aura_id);
    this.lblEmbattleName.text = row.name;
    // An auraDB of null means the formation hasn't been learnt: level and progress are hidden, and
    // a tip names the book instead.
    this.lblEmbattleLv.node.active = this.progressBarEmbattleExp.node.active = auraDB !== null;
    this.lblLearnTip.node.active = !auraDB && id > 0;
    this.lblLearnTip.text = getTips('useStolearn', row.itemCF?.sitemname ?? '????');
    if (auraDB) {
      this.lblEmbattleLv.text = getTips('lvtips', auraDB.shlvl);
      const need = Number(getAuraLvl(id, auraDB.shlvl)?.exp ?? 0);
      // 30 points of 120 give 0.25. A level without a requirement shows an empty bar and avoids
      // dividing by zero.
      this.progressBarEmbattleExp.setPercent(need > 0 ? auraDB.iexp / need : 0);
    }
    // An unlearnt formation is previewed at level 1. The level must be set before setEmbattleLvl,
    // which draws from it.
    this.currentViewLV = auraDB?.shlvl ?? 1;
    this.setEmbattleLvl();
    this.setCounterRate(row);
    // Row 0 is no formation at all, and has no levels.
    this.btnPromote.active = this.levels.active = id !== 0;
    this.promotelab.text = getTips(auraDB ? 'promote_' : 'learn_');
    this.learnRedPoint.active = (row.itemAmount ?? 0) > 0;
    this.btnSaveEmbattle.active = this.mayUse;
  }
  private get mayUse(): boolean {
    // Usable is what has been learnt, and also row 0, which needs no learning. Both saving and
    // exchanging places depend on this.
    return this.currentAuraBase !== null && (this.currentAuraBase.auraDB !== null || this.currentAuraBase.aura_id === '0');
  }

  setEmbattleLvl(): void {
    const { currentAuraBase: base, currentViewLV: level } = this;
    this.lblCurrentViewLv.text = level > 0 ? getTips('theDlv', level) : '';
    const row = base && getAuraLvl(Number(base.aura_id), level);
    for (const [i, slot] of this.slots.entries()) {
      // Another level may give fewer bonuses, so the old lines have to go first.
      slot.clearAbilityData();
      const bonuses = bonusesOf(row ? row[PLACE_COLUMNS[i]] : '');
      for (const [k, [type, value]] of bonuses.entries()) slot.setAbilityData(k, type, value);
    }
  }
  private turnLevel(by: number): void {
    const most = this.currentAuraBase ? getAuraBaseMaxLv(Number(this.currentAuraBase.aura_id)) : 0;
    // Goes round at both ends: with 10 levels, one step on from 10 gives 1, and one step back from
    // 1 gives 10. Adding most keeps the remainder from becoming negative, and the check before it
    // avoids a remainder by zero.
    this.currentViewLV = most ? ((this.currentViewLV - 1 + by + most) % most) + 1 : 0;
    this.setEmbattleLvl();
  }

  /** One group for each rate, the mildest first. */
  setCounterRate(row: FormationChoice): void {
    for (const column of [this.nodeRestrainPos, this.nodeBeRestrainPos]) column.destroyAllChildren();
    for (const icon of [this.iconRestrain, this.iconBeRestrain]) icon.picture = getEmbattleFrame(row.aura_id);
    const pairs = bonusesOf(row.counter_rate);
    // Sorting by size puts equal rates next to each other, which the grouping below needs; within
    // one rate the ids ascend.
    pairs.sort(([a, x], [b, y]) => Math.abs(x) - Math.abs(y) || a - b);
    for (const good of [true, false]) {
      let [rate, y] = [0, 0];
      let box: embattlerestrainitem | null = null;
      // Gains go to one column and losses to the other; a rate of 0 appears in neither. The pairs
      // 3: 500, 1: -300 and 2: 500 make one box with 2 and 3, and one with 1 in the other column.
      for (const [id, value] of pairs.filter(([, each]) => (good ? each > 0 : each < 0))) {
        if (!box || value !== rate) {
          // The height is taken only when the next rate begins, after all ids have been added to
          // the box. A first box 60 high puts the second at -64.
          if (box) y -= box.node.height + GAP;
          const node = this.restrainPrefab!().setPosition(0, y);
          (good ? this.nodeRestrainPos : this.nodeBeRestrainPos).addChild(node);
          box = node.getComponent(embattlerestrainitem)!;
          box.setTitleValue(value);
          rate = value;
        }
        box.addEmbattleID(id);
      }
    }
  }

  // ---- where everybody stands

  /** The first tap chooses a place, the second exchanges it. */
  private swap(slot: embattlegeneralitem): void {
    // As long as the formation in view can't be used, taps on places have no effect.
    if (!this.mayUse) return;
    const { currentGeneralItem: first } = this;
    if (!first) {
      this.currentGeneralItem = slot;
      for (const other of this.slots) other.showClickToSwap(other !== slot);
      return;
    }
    // Kept aside before the first slot is overwritten. Tapping the same place twice puts the same
    // general back and just ends the choice.
    const id = first.getGeneralID();
    first.setGeneralID(slot.getGeneralID());
    slot.setGeneralID(id);
    this.clearSelectGeneralStatus();
  }
  clearSelectGeneralStatus(): void {
    this.currentGeneralItem = null;
    for (const slot of this.slots) slot.showClickToSwap(false);
  }

  private save(formation = Number(this.currentAuraBase?.aura_id ?? 0)): void {
    const line: Line = Object.fromEntries(this.slots.map((slot, i) => [i + 1, slot.getGeneralID()]));
    // Without any change no request is sent, and the panel simply closes.
    if (!isOnlineListChanged(this.lineUpType, line, formation)) return this.hide();
    // The panel stays open until the answer arrives; only then does the line-up behind it load
    // again.
    reqLineUpGeneralTeam(this.lineUpType, line, formation, () => {
      showToast(getTips('changelinesuccess'));
      this.pveLinePanel?.loadInfo();
      this.hide();
    });
  }
  /** Formations are only looked at until they are saved, but whoever has exchanged people means it. */
  private leave(): void {
    const saved = getOnLineList(this.lineUpType);
    // Only the people are compared. Another formation in view doesn't count as a change, so
    // leaving drops it without asking.
    if (this.slots.every((slot, i) => slot.getGeneralID() === (saved?.[i + 1]?.iid ?? 0))) return this.hide();
    void askToKeep(
      this.father,
      () => this.save(this.mayUse ? undefined : getTeamGeneralAuraID(this.lineUpType)),
      () => this.hide(),
    );
  }
  onConfireLearn(): void {
    const row = this.currentAuraBase;
    // Row 0 or any other row without a book has nothing to be learnt from.
    if (!row?.itemCF) return;
    reqUseItem(row.itemCF.iitemid, 1, () => {
      showToast(getTips('successlearn') + row.name);
      this.reload();
      this.pveLinePanel?.loadInfo();
    });
  }

  protected override readonly taps: Taps = {
    btnPrev: () => this.turnLevel(-1),
    btnNext: () => this.turnLevel(1),
    btnSaveEmbattle: () => this.save(),
    btnPromote: () => this.promote(),
    // Closing goes through leave() and not straight to hide(), so that exchanged places aren't
    // lost without a question.
    btnclose: () => this.leave(),
  };
  private promote(): void {
    const row = this.currentAuraBase;
    if (!row) return;
    // A learnt formation opens the choice of books, an unlearnt one is learnt at once if a book is
    // at hand, and otherwise only a message appears. The panel passes itself along, and onPromoted
    // is there to refresh the view afterwards.
    if (row.auraDB) void openPanel<embattleselectbookpanel>(this, 'common/embattleselectbookpanel', row, this);
    else if (row.itemAmount) this.onConfireLearn();
    else showToast(getTips('noembattlebookcannotlearn'));
  }
}
