/*
 * Shows one Book as an icon with a tick, a bar and a count, and reports taps. The Book belongs to
 * the panel that lists it: this item keeps a reference and only reads it, so a tap changes the
 * picture only once updateItem runs again.
 */
import type { item } from '../../common/item';
import { getItemCount } from '../../data/datamanager';
import { postCustomEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { Component, type Label, type Node } from '../../engine';
import type { TItemCF } from '../../proto';
import type { Prefab } from '../../shell/resmanager';
import type { progressbar } from '../../shell/widgets/progressbar';

/** Something that teaches a formation more, and how many of it are to be used. */
export interface Book {
  readonly id: number;
  selectedAmount: number;
  readonly max: number;
  readonly itemCF: TItemCF;
  /**
   * Ticked books are to be used, whereas isSelect marks the one tapped last; that one may be
   * unticked.
   */
  isChecked: boolean;
  isSelect: boolean;
}

export class embattleselectbookpanelitem extends Component {
  hook!: Node;
  holder!: Node;
  progressBar!: progressbar;
  lblValue!: Label;
  itemPrefab?: Prefab;
  book: Book | null = null;
  private icon: item | null = null;

  updateItem(_index: number, book: Book): void {
    this.book = book;
    // The icon is made once and reused for later books, so itemPrefab must be set before the first
    // update.
    if (!this.icon) {
      const node = this.itemPrefab!();
      this.holder.addChild(node);
      node.scale = 0.7;
      this.icon = node.getComponent<item>('item')!;
      this.icon.setCallBack(this, () => this.onItemClick());
    }
    this.icon.setItem(book.id);
    this.icon.showEffect(book.isSelect);
    this.hook.active = book.isChecked;
    const owned = getItemCount(book.id);
    // With none owned the bar is empty, which avoids dividing by zero.
    this.progressBar.setPercent(owned ? book.selectedAmount / owned : 0);
    this.lblValue.text = `${book.selectedAmount}/${owned}`;
  }
  onItemClick(): void {
    postCustomEvent(this.node, this, userEvent.clickedEmbattleSelectBookPanelItem, true);
  }
}
