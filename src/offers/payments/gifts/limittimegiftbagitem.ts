/*
 * Fills one cell of the limited sale with a bag's offer, its original price and a heap of item
 * icons. The inherited showOffer gets the gift's id and the remaining count before the things are
 * read from the inherited sku; without a sku the heap is empty.
 */
import type { item } from '../../../common/item';
import { getTips } from '../../../data/configdata';
import { extractIDnum, getKpiActiveDBmap } from '../../../data/datamanager';
import type { Label, Node } from '../../../engine';
import { KPI_ACTIVE_LIMIT_ODDS_ITEM, type TKpiActiveGiftCF } from '../../../proto';
import { createItemIcon } from '../../../shell/factories';
import { currencySign } from '../prices';
import { bagitem } from './bagitem';

const SIDE = 60;
const AWAY = 40;
/** Where things lie, by how many there are; more than four make lines of three. */
const heaps: readonly (readonly (readonly [x: number, y: number])[])[] = [
  [],
  [[0, 0]],
  [
    [-AWAY, 0],
    [AWAY, 0],
  ],
  [
    [0, AWAY],
    [-AWAY, -AWAY],
    [AWAY, -AWAY],
  ],
  [
    [-AWAY, AWAY],
    [AWAY, AWAY],
    [-AWAY, -AWAY],
    [AWAY, -AWAY],
  ],
];
const PER_LINE = 3;
const [STEP, SMALL] = [54, 50];

/** Where the `i`-th of so many things lies, and how large it is. */
function placeOf(i: number, count: number): readonly [x: number, y: number, side: number] {
  const place = heaps[count]?.[i];
  if (place) return [...place, SIDE];
  // Five things make two lines: the first lies at -54, 27 and the fifth at 0, -27. A last line
  // that isn't full starts at the left like the others.
  const lines = Math.ceil(count / PER_LINE);
  return [((i % PER_LINE) - 1) * STEP, ((lines - 1) / 2 - Math.floor(i / PER_LINE)) * STEP, SMALL];
}

/** A bag of the sale, with its things in a heap. */
export class limittimegiftbagitem extends bagitem {
  things!: Node;
  lblOriginal!: Label;
  private readonly cells: item[] = [];

  updateItem(index: number, bag: TKpiActiveGiftCF | null): void {
    this.index = index;
    if (!bag) return;
    // The record counts bags from 1 and the list from 0, so the first cell reads entry 1. No entry
    // means none bought; a limit of 5 with 2 recorded leaves 3.
    const bought = getKpiActiveDBmap()?.[KPI_ACTIVE_LIMIT_ODDS_ITEM]?.mrecord[index + 1] ?? 0;
    this.showOffer(bag.igiftid, bag.imsggiftid - bought);
    this.lblOriginal.text = getTips('originalprice') + currencySign() + bag.itotalcount;
    this.showThings(this.sku ? extractIDnum(this.sku.isendid, this.sku.isendnum) : []);
  }
  private showThings(awards: ReturnType<typeof extractIDnum>): void {
    const { cells } = this;
    // Icons are kept for the next bag this cell shows: missing ones are added, and those beyond
    // the present count are hidden, not destroyed.
    while (cells.length < awards.length) cells.push(createItemIcon(this.things));
    for (const [i, cell] of cells.entries()) {
      cell.node.active = i < awards.length;
      if (!awards[i]) continue;
      const [x, y, side] = placeOf(i, awards.length);
      cell.setBgVisible(true);
      cell.setSize(side);
      cell.node.setPosition(x, y);
      cell.setItem(awards[i].id, awards[i].num);
    }
  }
}
