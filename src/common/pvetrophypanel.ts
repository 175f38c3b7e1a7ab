/*
 * Lists won awards in a panel with a confirm button. Opening it merges the awards unless the
 * options forbid that, multiplies the amounts if everything was won twice, and centres a short
 * row. The callback from the options is kept until the button is tapped, which runs it and then
 * hides the panel; a collected drop hides the panel through a callback of its own.
 */
import { getTips } from '../data/configdata';
import { mergeAward } from '../data/datamanager';
import { type Label, Layout, type Node, ScrollView } from '../engine';
import { copy, type TCommAward } from '../proto';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import type { Taps } from '../shell/taps';
import { measure } from '../shell/widgets/cells';
import type { scrollview } from '../shell/widgets/scrollview';
import { collectDrop } from './awards';
import type { AwardListOptions } from './dialawardpanel';

export interface TrophyOptions extends AwardListOptions {
  /** Everything was won twice. */
  readonly doubled?: boolean;
}

/** A list of awards, each with its name, and one button that takes note of them. */
export class pvetrophypanel extends panelbase {
  scrollview!: scrollview;
  lblTitle!: Label;
  doubleNode!: Node;
  private onClose: TrophyOptions['onClose'];

  override show(father: PanelOwner | null, awards?: readonly TCommAward[] | null, options: TrophyOptions = {}): void {
    const { title = getTips('trophy'), unmerged = false, doubled = false } = options;
    super.show(father);
    // mergeAward gets copies, not the caller's own objects; null or missing awards give an empty
    // list.
    this.buildList(unmerged ? (awards ?? []) : mergeAward((awards ?? []).map((award) => copy(award))), doubled);
    this.onClose = options.onClose;
    this.setTitle(title);
    this.doubleNode.active = doubled;
  }
  setTitle(text: string): void {
    this.lblTitle.text = text;
  }
  /**
   * A callback set before show is lost, as show overwrites it; calling this without one clears
   * what is stored.
   */
  setCallBack(target: unknown, callback?: TrophyOptions['onClose']): void {
    this.onClose = callback?.bind(target);
  }

  buildList(awards: readonly TCommAward[], doubled: boolean): void {
    const times = doubled ? 2 : 1;
    this.placeRow(awards.length);
    this.scrollview.show(
      awards.map((award) => copy(award, { iawardnums: award.iawardnums * times })),
      { at: 0 },
    );
  }
  /** A few awards stand in the middle. */
  private placeRow(count: number): void {
    const layout = this.scrollview.getComponent(ScrollView)?.content?.getComponent(Layout);
    if (!layout) return;
    const { node, amountPerLine, itemPrefab } = this.scrollview;
    const { width, height } = measure(itemPrefab!);
    // The last cell has no gap after it, so one spaceX is given back: two cells of 100 with gaps
    // of 20 in a width of 500 leave (500 - 240 + 20) / 2 = 140.
    const left = (node.width - count * (width + layout.rules.spaceX) + layout.rules.spaceX) / 2;
    const isShort = count <= amountPerLine;
    layout.set({ left: isShort ? Math.floor(left) : 0, top: isShort ? (node.height - height) / 2 : 0 });
  }

  reqCollectDrop(): void {
    collectDrop(() => this.hide(true));
  }

  protected override readonly taps: Taps = {
    confirmbtn: () => {
      this.onClose?.();
      this.hide(true);
    },
  };
}
