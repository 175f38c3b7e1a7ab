/*
 * Fills a row of the detailed suit list, adding both effects, labelled x2 and x4, to what suitcell
 * shows.
 */
import type { Label } from '../../engine';
import type { SuitEntry } from './equiplist';
import { suitcell } from './suitcells';

/** A suit with both of its effects. */
export class equipsuitdetailItem extends suitcell {
  lblDetail!: Label;

  override updateItem(index: number, entry: SuitEntry): void {
    super.updateItem(index, entry);
    this.lblDetail.text = `x2:${entry.intro1}\nx4:${entry.intro2}`;
  }
}
