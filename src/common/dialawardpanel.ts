import buildFlash from '../../assets/prefabs/luckdial/awardflash';
import { getTips } from '../data/configdata';
import { mergeAward, nameQuality } from '../data/datamanager';
import { ClipPlayer, call, delay, fadeTo, type Label, Mask, Node, ScrollView, scaleTo, together } from '../engine';
import { copy, type TCommAward } from '../proto';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import type { scrollview } from '../shell/widgets/scrollview';
import { collectDrop } from './awards';
import { itemCell } from './cells';
import { showAward } from './item';
import { splitQuality } from './itemids';
import { type blink, LANDS, Moment, shake, shine, shower, stamp } from './moment';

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
/** Seconds until the first flash, from one to the next, and after the last one. */
const [FIRST, NEXT, AFTER] = [0.15, 0.1, 0.42];
/** Purple: from there on the rarest of several things comes last, and stays larger than the others. */
const RARE = 4;
const LARGE = 1.2;
/** How the others look meanwhile. */
const BACK = { opacity: 130, scale: 0.94, seconds: 0.3 };
/** Somebody counts for more than something. */
function rarityOf(whole: number): number {
  const { id, quality } = splitQuality(whole);
  return nameQuality(id, quality) + (id > 20_000 && id < 40_000 ? 0.5 : 0);
}
/** Skins are unveiled by a show of their own. */
const isBeautySkin = (id: number) => id > 3_000_000 && id < 3_100_000;

/** What the player has just won, flashing up one after another; a tap beside it closes it. */
export class dialawardpanel extends panelbase {
  override bHideClickOut = true;
  /** Grows and shrinks with the list. */
  band!: Node;
  list!: scrollview;
  lblTitle!: Label;
  /** All light lies there, below the list. */
  lights!: Node;
  flash!: ReturnType<typeof blink>;
  sparks!: Node;
  glory!: Node;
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
    if (!scrolls) return;
    scrolls.enabled = lines > STILL_LINES;
    // What doesn't scroll may be larger than its place.
    const mask = scrolls.node.getComponentInChildren(Mask);
    if (mask) mask.enabled = scrolls.enabled;
  }

  private buildList(awards: readonly TCommAward[]): void {
    this.list.removeAllItems();
    const shown = awards.filter(({ iawardnums, iawardid }) => iawardnums && !isBeautySkin(iawardid));
    const cells = shown.map((award, place) => this.addAward(award, place));
    this.list.recaculateSize();
    this.list.getComponent(ScrollView)?.scrollToTop();
    if (!this.list.itemAmount()) return this.leave(false);
    const qualities = shown.map(({ iawardid }) => rarityOf(iawardid));
    const best = Math.max(...qualities);
    this.lights.stopAllActions();
    this.glory.opacity = 0;
    if (best >= RARE && cells.length > 1 && cells.length <= PER_LINE * STILL_LINES)
      this.crown(cells[qualities.indexOf(best)], cells);
  }
  /** All step back, and the rarest comes down once more in its own place. */
  private crown(rarest: Node, cells: readonly Node[]): void {
    const { lights, glory, flash, sparks } = this;
    const { scale } = rarest;
    const start = FIRST + NEXT * (cells.length - 1) + AFTER;
    const landing = start + LANDS;
    const moment = new Moment(lights);
    for (const cell of cells) {
      if (cell === rarest) continue;
      const { opacity, seconds } = BACK;
      moment.at(
        start - 0.1,
        cell,
        together(fadeTo(0.1, opacity), scaleTo(0.1, BACK.scale * scale)),
        delay(LANDS + seconds),
        together(fadeTo(0.2, 255), scaleTo(0.2, scale)),
      );
    }
    const place = call(() => {
      const { x, y } = this.placeOf(rarest.parent!);
      for (const light of [glory, flash.node, sparks]) light.setPosition(x, y);
      rarest.opacity = 0;
    });
    moment
      .at(start, rarest, place, stamp(2.2, LARGE * scale))
      .at(landing, flash.node, flash.flash(0.8))
      .at(landing, sparks, shower())
      .at(landing, glory, shine(1.1))
      .at(landing, lights, shake(5, 0.2))
      .play();
  }
  private placeOf(holder: Node): { x: number; y: number } {
    return this.lights.toNode(holder.toWorld({ x: 0, y: 0 }));
  }
  private addAward(award: TCommAward, place: number): Node {
    const holder = new Node('award').setSize(ITEM_SIZE, ITEM_SIZE);
    const cell = itemCell({ size: ITEM_SIZE });
    holder.addChild(cell.node);
    this.list.addChild(holder);
    showAward(cell, award);
    cell.showItemName(false);
    holder.opacity = 0;
    cell.node.active = false;
    this.scheduleOnce(() => this.flashUp(holder, cell.node), FIRST + NEXT * place);
    return cell.node;
  }
  private flashUp(holder: Node, cell: Node): void {
    if (!holder.isValid) return;
    holder.opacity = 255;
    const flash = buildFlash();
    const { x, y } = this.placeOf(holder);
    this.lights.addChild(flash.setPosition(x, y));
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
