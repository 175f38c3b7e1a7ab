/*
 * Shows the outcome of a star or class training by setting two states of the same piece side by
 * side. The kind decides whether the stars or the class names appear; the attribute rows are built
 * anew for both, and the board and panel grow with them. Whoever opens it can leave a callback,
 * which runs once when the panel is hidden.
 */
import type { item } from '../../common/item';
import { setPanelHeight, setPanelTitle } from '../../common/panelframe';
import { getTips } from '../../data/configdata';
import { EQUIP_TRANS_TYPE } from '../../data/constants';
import { getColorByLv, getColorTipsByLv, isSpecialEquip } from '../../data/datamanager';
import type { Label, Node, Picture } from '../../engine';
import type { abilityincreaseitem } from '../../generals/detail/abilityincreaseitem';
import { PK_ATTRTYPE_PROFESSION, type TEquipmentDb } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Prefab } from '../../shell/resmanager';
import type { Taps } from '../../shell/taps';
import { equipmentOf } from './equiplist';
import { drawStars } from './stars';

/**
 * The fewest rows that are drawn; special equipment gets one more. Places without an attribute are
 * drawn as empty rows.
 */
const ROWS = 5;
/** Height of the wooden board's upper and lower edges together. */
const EDGES = 16;

/** A piece has gained a star or a class: what it was, what it is, and every attribute before and after. */
export class equipupgradetipspanel extends panelbase {
  cell!: item;
  /** Grows downward by its rows. */
  attributes!: Node;
  /** The wood below them, which hangs from their top. */
  tray!: Node;
  classarea!: Node;
  oldclass!: Label;
  newclass!: Label;
  stararea!: Node;
  oldstars!: Node;
  newstars!: Node;
  /** An empty star, and a filled one. */
  starFrames: readonly Picture[] = [];
  make!: { row: Prefab };
  /** Height without a sixth row, and that of a row. */
  baseHeight = 0;
  rowHeight = 0;

  private hideCallback: (() => void) | null = null;

  override show(father: PanelOwner | null, after: TEquipmentDb, before: TEquipmentDb, kind: number): void {
    super.show(father);
    this.cell.setequipuid(after.iuniqid);
    this.cell.setItem(after.iequipmentid);
    this.showAttributes(after, before);
    const isStar = kind === EQUIP_TRANS_TYPE.STAR;
    this.stararea.active = isStar;
    this.classarea.active = !isStar;
    setPanelTitle(this.node, getTips(isStar ? 'equipstarlvup' : 'equipclasslvup'));
    // The class labels below are filled only for a class; for a star their area is hidden.
    if (isStar) return this.showStars(after.istarlvl, before.istarlvl);
    for (const [label, { iclasslvl }] of [[this.oldclass, before] as const, [this.newclass, after] as const]) {
      label.text = getColorTipsByLv(iclasslvl);
      label.node.color = getColorByLv(iclasslvl);
    }
  }

  private showAttributes(after: TEquipmentDb, before: TEquipmentDb): void {
    this.attributes.destroyAllChildren();
    if (!after.vattr.length || !before.vattr.length) return;
    const rows = isSpecialEquip(equipmentOf(after, 'pos')) ? ROWS + 1 : ROWS;
    const shown = ({ vattr }: TEquipmentDb) => vattr.filter(({ itype }) => itype !== PK_ATTRTYPE_PROFESSION);
    // Rows pair the two lists by position, so both pass the same filter. An attribute without a
    // counterpart gets null on the other side.
    const [now, old] = [shown(after), shown(before)];
    for (let i = 0; i < Math.max(rows, now.length); i++) {
      const row = this.make.row().getComponent<abilityincreaseitem>('abilityincreaseitem')!;
      // Half a row is added because the position is the row's middle: with a height of 40 the rows
      // stand at -20, -60 and so on.
      this.attributes.addChild(row.node.setPosition(0, -(i + 0.5) * this.rowHeight));
      row.setData(now[i] ?? null, old[i] ?? null, i);
    }
    const count = Math.max(rows, now.length);
    this.tray.height = count * this.rowHeight + EDGES;
    // Puts the board's middle on that of the rows. Five rows of 40 make it 216 high and place it
    // at -100, so 8 stick out above and below.
    this.tray.y = (EDGES - this.tray.height) / 2;
    // Always reckoned from baseHeight, so showing the panel repeatedly doesn't make it grow
    // further; a sixth row adds one rowHeight.
    setPanelHeight(this.node, this.baseHeight + this.rowHeight * (count - ROWS));
  }

  private showStars(now: number, old: number): void {
    drawStars(this.oldstars, this.starFrames, old);
    drawStars(this.newstars, this.starFrames, now);
  }

  setHideCallback(callback: () => void): void {
    this.hideCallback = callback;
  }
  override hide(): void {
    // Taken out and cleared before hiding, so it runs only once and isn't left over for the next
    // showing. It is called last, when this panel has already been hidden.
    const callback = this.hideCallback;
    this.hideCallback = null;
    super.hide();
    callback?.();
  }
  protected override readonly taps: Taps = {
    btnOK: () => this.hide(),
  };
}
