/*
 * Shows the gifts in cells with the player's counts and keeps the chosen one. Loading connects
 * taps and events, then draws everything; later events renew only the numbers, and a choice only
 * moves the effect. Cells and `GIFTS` are matched by position, so both need the same order and
 * length.
 */
import type { item } from '../../common/item';
import { getItemCF } from '../../data/configdata';
import { FontColor } from '../../data/constants';
import { getItemCount } from '../../data/datamanager';
import { registeNotificationCenter } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { Component } from '../../engine';
import { ITEMID_TOURNAMENT_HIGH, ITEMID_TOURNAMENT_LOW, ITEMID_TOURNAMENT_MID } from '../../proto';

/** What can be given to the bride, the smallest first. */
export const GIFTS: readonly number[] = [ITEMID_TOURNAMENT_LOW, ITEMID_TOURNAMENT_MID, ITEMID_TOURNAMENT_HIGH];

/** The three gifts with how many the player has; one of them is chosen. */
export class giftdesk extends Component {
  cells!: readonly item[];
  /** 0 before the first choice. */
  chosen = 0;

  override onLoad(): void {
    for (const [i, cell] of this.cells.entries()) cell.setCallBack(this, () => this.choose(i));
    // Buying in the sale list posts the first of these events, which brings the new count here.
    for (const event of [userEvent.refreshGiftItemNum, userEvent.pulse])
      registeNotificationCenter(event, this.refreshCounts, this);
    this.refresh();
  }
  refresh(): void {
    for (const [i, cell] of this.cells.entries()) {
      cell.setItem(GIFTS[i], getItemCount(GIFTS[i]));
      cell.setItemName(getItemCF(GIFTS[i])?.sitemname ?? '');
      cell.setNamelabColor(FontColor.GOLD);
      cell.showItemName(true);
      // `chosen` is an item id, not a position, so a full redraw keeps the effect on the same
      // gift.
      cell.showEffect(GIFTS[i] === this.chosen);
    }
  }
  private refreshCounts(): void {
    for (const [i, cell] of this.cells.entries()) cell.setItemNum(getItemCount(GIFTS[i]));
  }
  /**
   * Takes a position in `GIFTS`: 1 stores the middle gift's id and lights the second cell alone.
   */
  choose(i: number): void {
    this.chosen = GIFTS[i];
    for (const [place, cell] of this.cells.entries()) cell.showEffect(place === i);
  }
}
