/*
 * Shows, for one general and one kind of training at a time, the bonus in force, the next one and
 * a bar for the worn pieces. show() stores whose pieces are looked at and goes back to the first
 * kind; buildPage() then picks an entry of kinds and two rows of the equipmaster table, and
 * showPieces() fills the cells. The mode counts from 1 and serves as table key, as kind of
 * training and, less one, as index into kinds, so these numberings must agree. A tap on one's own
 * piece hides the panel and leads on to its training.
 */
import type { item } from '../../common/item';
import { getCommConfInt, getDataBy1Key, getTips, type RowObject } from '../../data/configdata';
import { PetSearchType } from '../../data/constants';
import { getAttName, getCurrentLv, getEquipInfo, getOtherEquipInfo, getPetEquipInfo } from '../../data/datamanager';
import type { Label, Toggle } from '../../engine';
import {
  COMMCONF_EQUIPMENT_CLASS_OPEN_LV,
  COMMCONF_EQUIPMENT_STAR_OPEN_LV,
  type TEquipmentDb,
  type TGeneralDb,
} from '../../proto';
import { showScene } from '../../shell/navigation';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { showToast } from '../../shell/toasts';
import type { progressbar } from '../../shell/widgets/progressbar';
import { written } from './attributes';
import { positions } from './equiplist';

interface MasterOwner extends PanelOwner {
  /**
   * Gets the unique id of the piece and the mode. For an owner without this method the panel opens
   * EquipScene itself.
   */
  gotoTrainMode?(piece: number, kind: number): void;
}
interface Kind {
  readonly hint: string;
  /**
   * Names the setting that holds the player level needed for this page; without it the page is
   * open from level 0.
   */
  readonly openFrom?: string;
  readonly levelOf: (general: TGeneralDb) => number;
  readonly reached: (piece: TEquipmentDb) => number;
}
/** Masters of levels, stars and classes; their number is that of the training that leads on. */
const kinds: readonly Kind[] = [
  { hint: 'tapequiptolevelup', levelOf: ({ shmasteruplvl }) => shmasteruplvl, reached: ({ ilvl }) => ilvl },
  {
    hint: 'tapequiptoupstar',
    openFrom: COMMCONF_EQUIPMENT_STAR_OPEN_LV,
    levelOf: ({ shmasterstarlvl }) => shmasterstarlvl,
    reached: ({ istarlvl }) => istarlvl,
  },
  {
    hint: 'tapequiptoupclass',
    openFrom: COMMCONF_EQUIPMENT_CLASS_OPEN_LV,
    levelOf: ({ shmasterclasslvl }) => shmasterclasslvl,
    reached: ({ iclasslvl }) => iclasslvl,
  },
];

/** A worn piece, and how far it is on the way to the next master. */
export interface MasterPiece {
  readonly cell: item;
  readonly bar: progressbar;
}

/** What a general gains when all that he wears has come equally far, and what lacks to the next step. */
export class equipmasterpanel extends panelbase<MasterOwner> {
  override bHideClickOut = true;
  toggles!: Toggle[];
  lblHint!: Label;
  currenttitle!: Label;
  currentlines!: Label;
  nexttitle!: Label;
  nextlines!: Label;
  /**
   * The entry at index i shows the piece at positions[i], so the order here must follow that of
   * the places.
   */
  pieces: readonly MasterPiece[] = [];

  private generaldb: TGeneralDb | null = null;
  private petpos = 0;
  private isOther = false;
  private curMode = 1;

  override show(father: PanelOwner | null, general: TGeneralDb, searchType: number, key = 0): void {
    super.show(father, true, true);
    // The keys must match the private fields by name, and they must be set before
    // equipToggleReturn() builds the page from them.
    Object.assign(this, { generaldb: general, petpos: key, isOther: searchType === PetSearchType.Search_Other });
    this.lblHint.node.active = !this.isOther;
    this.equipToggleReturn();
  }
  equipToggleReturn(): void {
    this.curMode = 1;
    this.toggles[0].checked = true;
    this.buildPage();
  }

  buildPage(): void {
    const { generaldb, curMode } = this;
    const { hint, levelOf, reached } = kinds[curMode - 1];
    this.lblHint.text = getTips(hint);
    const level = generaldb ? levelOf(generaldb) : -1;
    // Without a general the level is -1 and the former page stays, apart from the hint.
    if (level < 0) return;
    const rows = getDataBy1Key('equipmaster', curMode);
    // Rows count from 0 and master levels from 1: at level 2 the current row is rows[1] and the
    // next rows[2]. At level 0 there is no current row, after the last one no next.
    const current: RowObject | undefined = rows[level - 1];
    const next: RowObject | undefined = rows[level];
    if (!current && !next) return;
    const threshold = Number(next?.master_lvl ?? 0);
    this.currenttitle.text = current?.master_desc ?? '';
    this.currentlines.text = current
      ? bonusLines(current)
      : `${getTips(`equipmasterstarttips_${curMode}`, threshold)}\n${getTips('equipmasterstarttips_0')}`;
    this.nexttitle.text = next?.master_desc ?? getTips('fulllvtip');
    this.nextlines.text = next ? bonusLines(next) : '';
    this.showPieces(reached, threshold);
  }
  private showPieces(reached: Kind['reached'], threshold: number): void {
    const { generaldb, isOther, petpos } = this;
    const worn = isOther ? generaldb?.mequipgrid : getPetEquipInfo(generaldb?.igeneralinsid ?? 0);
    for (const [i, { cell, bar }] of this.pieces.entries()) {
      const place = positions[i];
      // An empty place gives 0 for both ids, which hides its cell and bar below.
      const { iuniqid = 0, iequipmentid = 0 } = worn?.[place] ?? {};
      const piece = isOther ? getOtherEquipInfo(iuniqid, place, petpos) : getEquipInfo(iuniqid, place);
      cell.node.active = bar.node.active = iuniqid > 0 && piece !== null;
      if (!piece) continue;
      cell.setIsOtherEquipInfo(isOther ? piece : null);
      cell.setequipuid(iuniqid, place);
      cell.setIsOthersItem(isOther);
      cell.setItem(iequipmentid);
      cell.setCallBack(this, this.clickEquipCallBack);
      cell.setEnable(true);
      const value = reached(piece);
      // Beyond the last master there is nothing left to reach.
      bar.setPercent(threshold ? Math.min(1, value / threshold) : 1);
      // The label isn't capped as the bar is: 12 of 10 fills the bar and still reads 12/10.
      bar.setLabString(threshold ? `${value}/${threshold}` : String(value));
    }
  }

  onToggleEvent({ node }: Toggle): void {
    // The last character of the node's name is the mode, so toggle2 gives 2; a name that ends in a
    // letter gives NaN and changes nothing.
    const mode = Number(node.name.at(-1));
    if (!mode) return;
    const { openFrom } = kinds[mode - 1];
    const needed = openFrom ? getCommConfInt(openFrom) : 0;
    // The level limit holds for one's own generals only. When it refuses, the tapped toggle is
    // checked already, so the first one is checked again.
    if (!this.isOther && getCurrentLv() < needed) {
      showToast(getTips('limitlvopen', needed));
      return this.equipToggleReturn();
    }
    this.curMode = mode;
    this.buildPage();
  }
  private clickEquipCallBack(cell: item): void {
    const { generaldb, curMode } = this;
    const owner = this.father;
    const equipuid = cell.getEquipuid();
    if (this.isOther || !equipuid || !generaldb) return;
    this.hide();
    // Owner, piece and mode were read before hide(), so this step doesn't depend on what hiding
    // leaves behind.
    if (owner?.gotoTrainMode) return owner.gotoTrainMode(equipuid, curMode);
    const data = { petid: generaldb.igeneralinsid, equipMode: 1, traintype: curMode, equipuid, backScene: 'petabilityequip' };
    showScene('EquipScene', { fromscene: 'PetMainScene', data });
  }
}

/** "attack bonus +2%", one below the other. */
const bonusLines = (row: RowObject): string =>
  [1, 2, 3]
    .filter((n) => row[`attr_value${n}`] !== '')
    .map((n) => {
      // Empty columns are filtered out before this, since Number('') is 0 and would add a line
      // with a bonus of 0.
      const [type, value] = [Number(row[`attr_type${n}`]), Number(row[`attr_value${n}`])];
      return `${getAttName(type)}　+${written(type, value)}`;
    })
    .join('\n');
