/*
 * Fills a popup with two lists for one constellation: its base attributes with what has been added
 * to them, and the bonuses for the right company, coloured by whether they are won. The opener
 * hands everything to show, which splits the ids and passes both lists through fill, where rows
 * are used again and new ones made just when there are too few. The record isn't kept, so a change
 * in it appears with the next show.
 */
import { getAttName } from '../../data/datamanager';
import type { Label, Node } from '../../engine';
import type { TBeautyStarsInfo, TCommAttr } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { ExtraAttr } from './galaxy';

export interface AttrRow {
  readonly node: Node;
  /** Behind every other row. */
  readonly bg?: Node;
  readonly lblType: Label;
  readonly lblValue: Label;
  readonly lblValueChange?: Label;
}

const [WON, WON_VALUE, MISSING] = ['#ECB642', '#2A812D', '#8D8D8D'];
const PALE = 150;

/**
 * A type that isn't in the list, or a missing list, counts as 0, so a constellation without a
 * record still gets its rows.
 */
const totalOf = (totals: readonly TCommAttr[] | undefined, type: number): number =>
  totals?.find(({ itype }) => itype === type)?.ivalue ?? 0;

/** What a constellation gives: its attributes, and what the right company on its stars adds. */
export class beautygalaxyattrpanel extends panelbase {
  protected override readonly leavesAnimated = true;
  override bHideClickOut = true;
  nodeBaseAttrs!: Node;
  nodeExtAttrs!: Node;
  baseRows!: AttrRow[];
  extRows!: AttrRow[];
  /** Make further rows of either kind. */
  baseRow: (() => AttrRow) | null = null;
  extRow: (() => AttrRow) | null = null;

  override show(
    father: PanelOwner | null,
    extraIds = '',
    attrList: readonly string[] = [],
    extras: ReadonlyMap<number, ExtraAttr> = new Map(),
    stars: TBeautyStarsInfo | null = null,
  ): void {
    super.show(father);
    // Without ids the panel merely opens, and its rows keep what they last showed.
    if (!extraIds) return;
    this.updateBaseattr(attrList.map(Number), stars);
    this.updateExattr(extraIds.split('|').map(Number), extras, stars?.vexattr ?? []);
  }
  /** As many rows as there are entries; those too many wait for a longer list. */
  private fill<T>(
    rows: AttrRow[],
    home: Node,
    make: (() => AttrRow) | null,
    entries: readonly T[],
    draw: (row: AttrRow, entry: T, i: number) => void,
  ) {
    // The rows grow but don't shrink: from 3 rows, 5 entries make two more, and 2 entries
    // afterwards hide three. `make` has to be set whenever entries can outnumber the rows.
    while (rows.length < entries.length) {
      const row = make!();
      rows.push(row);
      home.addChild(row.node);
    }
    for (const [i, row] of rows.entries()) {
      row.node.active = i < entries.length;
      if (i < entries.length) draw(row, entries[i], i);
    }
  }

  private updateBaseattr(types: readonly number[], stars: TBeautyStarsInfo | null): void {
    this.fill(this.baseRows, this.nodeBaseAttrs, this.baseRow, types, (row, type, i) => {
      // Counted from 0, so the first, third and fifth rows are the pale ones with a background.
      const isEven = i % 2 === 0;
      const more = totalOf(stars?.vexpkattr, type);
      row.lblType.text = `${getAttName(type)}:`;
      row.lblType.node.opacity = isEven ? PALE : 255;
      if (row.bg) row.bg.active = isEven;
      row.lblValue.text = String(totalOf(stars?.vbasepkattr, type));
      // The label is optional in AttrRow because bonus rows do without it; base rows must have
      // one.
      row.lblValueChange!.text = `(+${more})`;
      row.lblValueChange!.node.active = more !== 0;
    });
  }

  private updateExattr(ids: readonly number[], extras: ReadonlyMap<number, ExtraAttr>, won: readonly number[]): void {
    this.fill(this.extRows, this.nodeExtAttrs, this.extRow, ids, ({ lblType, lblValue }, id) => {
      const extra = extras.get(id);
      // With num_type 1 the number is in hundredths of a percent and is cut, not rounded: 1250
      // becomes 12%. Other kinds are shown as they stand in the table.
      const amount = extra?.num_type === 1 ? `${Math.trunc(Number(extra.attr_num) / 100)}%` : (extra?.attr_num ?? '');
      const isWon = won.includes(id);
      // An id that the table doesn't know leaves an empty row instead of failing.
      lblType.text = extra?.stars_desc ?? '';
      lblValue.text = extra ? `${getAttName(extra.attr_type)}+${amount}` : '';
      lblType.node.color = isWon ? WON : MISSING;
      lblValue.node.color = isWon ? WON_VALUE : MISSING;
    });
  }
}
