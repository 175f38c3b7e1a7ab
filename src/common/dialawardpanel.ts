import buildFlash from '../../assets/prefabs/luckdial/awardflash';
import { getTips } from '../data/configdata';
import { getUin, mergeAward } from '../data/datamanager';
import { userEvent } from '../data/userevent';
import { ClipPlayer, type Label, Node, ScrollView } from '../engine';
import { sendRequest } from '../net/requestprotocol';
import { ParamWrapper_SORP, type TCommAward } from '../proto';
import { postEvent } from '../shell/commonutils';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import type { scrollview } from '../shell/widgets/scrollview';
import { itemCell } from './cells';
import { showAward } from './item';

type Call = (...values: never[]) => unknown;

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
  private target: unknown = null;
  private callback: Call | null = null;

  override show(father: PanelOwner | null, ...[awards, unmerged]: unknown[]): void {
    super.show(father);
    const given = (awards ?? []) as readonly TCommAward[];
    const shown = unmerged ? given : mergeAward(given.map((award) => ({ ...award })));
    this.setTitle(getTips('trophy'));
    this.setSize(shown.length);
    this.buildList(shown);
  }
  setTitle(text: string): void {
    this.lblTitle.text = text;
  }
  setCallBack(target: unknown, callback?: Call | null): void {
    this.target = target;
    this.callback = callback ?? null;
  }
  override hide(): void {
    this.leave(true);
  }
  /** The opener goes on once, and not before the panel really goes. */
  private leave(animated: boolean): void {
    if (!this.isShowing() || this.playingActionIn || this.playingActionOut) return;
    super.hide(animated);
    this.callback?.call(this.target);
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
    if (this.list.itemAmount()) return;
    // In the next frame, since the opener still has to say whom to tell.
    this.unscheduleAll();
    this.scheduleOnce(() => this.leave(false));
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

  /** Collects what the idle generals have found. */
  reqCollectDrop(): void {
    sendRequest({ suin: getUin() }, ParamWrapper_SORP.CMD_GET_PVE_IDLE_DROP_AWARD, () => {
      postEvent(userEvent.clickcollectdrop);
      this.hide();
    });
  }
}
