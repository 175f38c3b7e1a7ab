/*
 * Turns a number of pages into toggles and arrows, and a tap on either into a page for the owner.
 * The owner sets the count before it selects a page, because the toggles and the right arrow
 * depend on it. Toggles are kept once made, so a smaller count only hides the surplus.
 */
import { type ClickEvent, Component, Layout, type Node, type Toggle } from '../../engine';

/** Pages of a shop: a number for each, and arrows at both ends. */
export class shopindexselecter extends Component {
  btnLeft!: Node;
  btnRight!: Node;
  row!: Node;
  makeToggle?: (page: number) => Toggle;

  private readonly toggles: Toggle[] = [];
  private indexAmount = 0;
  private curPage = 0;
  private callback: ((page: number) => void) | null = null;

  setCallback(callback: (page: number) => void): void {
    this.callback = callback;
  }
  setTotalIndex(count: number): void {
    this.indexAmount = count;
    while (this.toggles.length < count) {
      const toggle = this.makeToggle!(this.toggles.length);
      this.row.addChild(toggle.node);
      this.toggles.push(toggle);
    }
    for (const [page, { node }] of this.toggles.entries()) node.active = page < count;
    this.row.getComponent(Layout)?.refresh();
    // One page needs no numbers.
    this.row.active = count > 1;
    this.updateArrows();
  }
  selIndex(page: number): void {
    this.curPage = Math.max(0, page);
    const toggle = this.toggles[this.curPage];
    if (toggle) toggle.checked = true;
    this.updateArrows();
  }
  private updateArrows(): void {
    this.btnLeft.active = this.curPage > 0;
    this.btnRight.active = this.curPage < this.indexAmount - 1;
  }

  onBtnClick({ target }: ClickEvent): void {
    const toggled = this.toggles.findIndex(({ node }) => node === target);
    // Whatever is neither a toggle nor the left arrow counts as a step to the right.
    const step = target === this.btnLeft ? -1 : 1;
    const page = toggled >= 0 ? toggled : this.curPage + step;
    // On the last of 3 pages a step to the right gives 3, which is held at 2.
    this.selIndex(Math.min(Math.max(0, page), this.indexAmount - 1));
    this.callback?.(this.curPage);
  }
}
