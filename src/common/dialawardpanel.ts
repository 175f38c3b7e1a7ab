import buildFlash from '../../assets/prefabs/luckdial/awardflash';
import { getTips } from '../data/configdata';
import { mergeAward } from '../data/datamanager';
import { ClipPlayer, type Label, Node, ScrollView } from '../engine';
import { copy, type TCommAward } from '../proto';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import type { scrollview } from '../shell/widgets/scrollview';
import { collectDrop } from './awards';
import { itemCell } from './cells';
import { showAward } from './item';

/** How a list of awards differs from the usual one. */
export interface AwardListOptions {
  readonly title?: string;
  /** Things of one kind stay apart. */
  readonly unmerged?: boolean;
  readonly onClose?: (() => void) | null;
}

const ITEM_SIZE = 90;
const GAP = 14;
const EDGE = 10;
const LINE = 108;
const PER_LINE = 5;
/** Lines that need no scrolling; of more, a part of the next one shows that there is more. */
const STILL_LINES = 2;
const PEEK = 50;
/** The band is so much higher than the list: title and hint stand on it. */
const BAND = 150;
/** Skins are unveiled by a show of their own. */
const isBeautySkin = (id: number) => id > 3_000_000 && id < 3_100_000;

/** What the player has just won, flashing up one after another; a tap beside it closes it. */
export class dialawardpanel extends panelbase {
  override bHideClickOut = true;
  /** Grows and shrinks with the list. */
  band!: Node;
  list!: scrollview;
  lblTitle!: Label;
  private onClose: AwardListOptions['onClose'];

  override show(father: PanelOwner | null, awards?: readonly TCommAward[] | null, options: AwardListOptions = {}): void {
    const { title = getTips('trophy'), unmerged = false } = options;
    super.show(father);
    const shown = unmerged ? (awards ?? []) : mergeAward((awards ?? []).map((award) => copy(award)));
    this.onClose = options.onClose;
    this.setTitle(title);
    this.setSize(shown.length);
    this.buildList(shown);
  }
  setTitle(text: string): void {
    this.lblTitle.text = text;
  }
  setCallBack(target: unknown, callback?: AwardListOptions['onClose']): void {
    this.onClose = callback?.bind(target);
  }
  override hide(): void {
    this.leave(true);
  }
  /** The opener goes on once, and not before the panel really goes. */
  private leave(animated: boolean): void {
    if (!this.isShowing() || this.playingActionIn || this.playingActionOut) return;
    super.hide(animated);
    this.onClose?.();
  }

  /** Makes room for so many awards. */
  private setSize(count: number): void {
    const across = Math.min(count, PER_LINE);
    const lines = Math.ceil(count / PER_LINE);
    const width = ITEM_SIZE * across + GAP * (across - 1) + EDGE;
    const height = LINE * Math.min(lines, STILL_LINES) + EDGE / 2 + (lines > STILL_LINES ? PEEK : 0);
    this.list.setContentSize(width, height);
    this.node.setSize(width + 40, height);
    this.band.height = height + BAND;
    for (const [name, side] of [
      ['head', 1],
      ['foot', -1],
    ] as const) {
      const part = this.node.getChild(name);
      if (part) part.y = (side * height) / 2;
    }
    const scrolls = this.list.getComponent(ScrollView);
    if (scrolls) scrolls.enabled = lines > STILL_LINES;
  }

  private buildList(awards: readonly TCommAward[]): void {
    this.list.removeAllItems();
    awards.forEach((award, place) => {
      if (award.iawardnums && !isBeautySkin(award.iawardid)) this.addAward(award, place);
    });
    this.list.recaculateSize();
    this.list.getComponent(ScrollView)?.scrollToTop();
    if (!this.list.itemAmount()) this.leave(false);
  }
  private addAward(award: TCommAward, place: number): void {
    const holder = new Node('award').setSize(ITEM_SIZE, ITEM_SIZE);
    const cell = itemCell({ size: ITEM_SIZE });
    holder.addChild(cell.node);
    this.list.addChild(holder);
    showAward(cell, award);
    cell.showItemName(false);
    holder.opacity = 0;
    cell.node.active = false;
    this.scheduleOnce(() => this.flashUp(holder, cell.node), 0.15 + 0.1 * place);
  }
  private flashUp(holder: Node, cell: Node): void {
    if (!holder.isValid) return;
    holder.opacity = 255;
    const flash = buildFlash();
    holder.addChild(flash);
    const player = flash.getComponent(ClipPlayer)!;
    player.onEvent = () => {
      cell.active = true;
    };
    player.play(player.clips[0].name);
  }

  reqCollectDrop(): void {
    collectDrop(() => this.hide());
  }
}
