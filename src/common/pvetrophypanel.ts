import { getTips } from '../data/configdata';
import { mergeAward } from '../data/datamanager';
import { type ClickEvent, type Label, Layout, type Node, ScrollView } from '../engine';
import { copy, type TCommAward } from '../proto';
import { type PanelOwner, panelbase } from '../shell/panelbase';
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
    this.buildList(unmerged ? (awards ?? []) : mergeAward((awards ?? []).map((award) => copy(award))), doubled);
    this.onClose = options.onClose;
    this.setTitle(title);
    this.doubleNode.active = doubled;
  }
  setTitle(text: string): void {
    this.lblTitle.text = text;
  }
  setCallBack(target: unknown, callback?: TrophyOptions['onClose']): void {
    this.onClose = callback?.bind(target);
  }

  buildList(awards: readonly TCommAward[], doubled: boolean): void {
    const times = doubled ? 2 : 1;
    this.placeShortRow(awards.length);
    this.scrollview.show(
      awards.map((award) => copy(award, { iawardnums: award.iawardnums * times })),
      { at: 0 },
    );
  }
  /** A few awards stand in the middle. */
  private placeShortRow(count: number): void {
    const layout = this.scrollview.getComponent(ScrollView)?.content?.getComponent(Layout);
    if (!layout) return;
    const { width } = measure(this.scrollview.itemPrefab!);
    const room = this.scrollview.node.width - count * (width + layout.rules.spaceX) + layout.rules.spaceX;
    layout.set({ left: Math.max(0, Math.floor(room / 2)) });
  }

  reqCollectDrop(): void {
    collectDrop(() => this.hide(true));
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    if (event.target.name === 'confirmbtn') this.onClose?.();
    this.hide(true);
  }
}
