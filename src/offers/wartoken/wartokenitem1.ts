/*
 * Draws one level of the watch as a lantern with a free award and the premium ones, plus a button
 * while something can be claimed. The level and the track come in with the entry, whereas the
 * records of what was claimed are read straight from the profile. The entry is kept so that a tap
 * can hand its level back to the claim callback.
 */
import type { item } from '../../common/item';
import { getTips } from '../../data/configdata';
import { type AwardEntry, getProfileDb } from '../../data/datamanager';
import { Component, type Label, type Node, type Picture, type Sprite } from '../../engine';
import type { TDragonPassCF } from '../../proto';
import { isWarTokenLevelDue } from '../payments/awards';
import { freeAwards, premiumAwards } from './pass';

const GREY = '#8A8A8A';
const WHITE = '#FFFFFF';

export interface WatchLevel {
  readonly row: TDragonPassCF;
  /** The player's. */
  readonly level: number;
  readonly isPremium: boolean;
  readonly claim: (level: number) => void;
}

/** A level of the night watch: its lantern, what it gives to everybody, and what to those who have paid. */
export class wartokenitem1 extends Component {
  index = 0;
  lblLevel!: Label;
  lantern!: Sprite;
  /** Unlit and lit. */
  lanterns: readonly Picture[] = [];
  free!: item;
  premium!: readonly item[];
  itembtn!: Node;
  /**
   * Null while the row stands for nothing; a tap is then ignored.
   */
  private entry: WatchLevel | null = null;

  updateItem(index: number, entry: WatchLevel | null): void {
    this.index = index;
    this.entry = entry;
    if (!entry) return;
    const { row, level, isPremium } = entry;
    const pass = getProfileDb()?.stdragonpassdb;
    const isReached = row.ilvl <= level;
    this.lblLevel.text = getTips('lvtips', row.ilvl);
    this.lantern.picture = this.lanterns[Number(isReached)] ?? null;
    // Just the first free award has a cell. A claimed level is known by its key in the record, and
    // without a pass nothing counts as taken.
    showAward(this.free, freeAwards(row)[0], isReached, row.ilvl in (pass?.maward ?? {}));
    const extra = premiumAwards(row);
    // The wired cells limit how many premium awards are seen: with three cells and two awards the
    // third cell is hidden.
    for (const [i, cell] of this.premium.entries())
      showAward(cell, extra[i], isReached && isPremium, row.ilvl in (pass?.mpremiumaward ?? {}));
    this.itembtn.active = isReached && pass !== undefined && isWarTokenLevelDue(pass, row);
  }

  onBtnClick(): void {
    this.entry?.claim(this.entry.row.ilvl);
  }
}

/**
 * An absent award hides the cell and leaves its content alone; the next award that comes switches
 * it on again.
 */
function showAward(cell: item, award: AwardEntry | undefined, isOpen: boolean, isTaken: boolean): void {
  cell.node.active = award !== undefined;
  if (!award) return;
  cell.setItem(award.id, award.num);
  cell.setBgAndIconColor(isOpen ? WHITE : GREY);
  cell.showSelectStatusNode2(isTaken);
}
