/*
 * Fills one entry of the notice list with title, badge and chosen look, and reports a click by
 * handing itself to the owner's callback. The owner can read `position` from the cell it gets
 * back.
 */
import { getTips } from '../../data/configdata';
import { NOTICE_TITLE_STATUS } from '../../data/constants';
import { Component, type Label, type Node, type Picture, type Sprite } from '../../engine';
import { SCROLL_TITLE_LABEL_HOT, SCROLL_TITLE_LABEL_IMPORTANT } from '../../proto';

/**
 * The status from `NOTICE_TITLE_STATUS` indexes this list and `badgeFrames` alike, so all three
 * must keep the same order.
 */
const badges = [
  { tip: 'new', color: '#244964' },
  { tip: 'hot', color: '#772929' },
  { tip: 'important', color: '#6C4219' },
] as const;

/** A notice in the list, with a badge that says how much it matters. */
export class noticetitleitem extends Component {
  bg!: Sprite;
  lblTitle!: Label;
  badge!: Sprite;
  lblBadge!: Label;
  underLine!: Node;
  badgeFrames: readonly Picture[] = [];
  /** Chosen, and not. */
  buttonFrames: readonly Picture[] = [];
  /**
   * Chosen first, then not, like `buttonFrames`.
   */
  titleColors: readonly string[] = [];
  position = 0;
  private target: unknown = null;
  private callback: ((cell: noticetitleitem) => void) | null = null;

  setData(position: number, title: string, flag: number, isNew: boolean): void {
    this.position = position;
    this.lblTitle.text = title;
    const { NEW, HOT, IMPORTANT } = NOTICE_TITLE_STATUS;
    const byFlag = flag === SCROLL_TITLE_LABEL_HOT ? HOT : flag === SCROLL_TITLE_LABEL_IMPORTANT ? IMPORTANT : null;
    // New wins over the flag: a hot notice that is also new shows only the new badge. Any other
    // flag leaves null, which hides the badge.
    const status = isNew ? NEW : byFlag;
    this.badge.node.active = status !== null;
    if (status === null) return;
    this.badge.picture = this.badgeFrames[status];
    this.lblBadge.text = getTips(badges[status].tip);
    this.lblBadge.node.color = badges[status].color;
  }
  setHighLight(chosen: boolean): void {
    this.bg.picture = this.buttonFrames[chosen ? 0 : 1];
    this.lblTitle.node.color = this.titleColors[chosen ? 0 : 1];
  }
  hideUnderLine(): void {
    this.underLine.active = false;
  }
  /**
   * A later call replaces the earlier callback; `target` becomes its `this`, which an arrow
   * function ignores.
   */
  setTouchCallFn(target: unknown, callback: (cell: noticetitleitem) => void): void {
    this.target = target;
    this.callback = callback;
  }
  onClick(): void {
    this.callback?.call(this.target, this);
  }
}
