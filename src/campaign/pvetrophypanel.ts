/*
 * Shows a scrolling list of awards and closes when a button is tapped. show merges the awards
 * unless told not to and has buildList draw them; a tap on confirmbtn first runs what setCallBack
 * has left. Independently of the list, reqCollectDrop asks the server for the idle drops and
 * closes the panel once they are granted.
 */
import { type item, showAward } from '../common/item';
import { getTips } from '../data/configdata';
import { getUin, mergeAward } from '../data/datamanager';
import { userEvent } from '../data/userevent';
import { type ClickEvent, type Label, Layout, Node, ScrollView } from '../engine';
import { sendmessageEx } from '../net/sendmessage';
import { ParamWrapper_SORP, RET_OK, type TCommAward } from '../proto';
import { postEvent } from '../shell/commonutils';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import { resmanager } from '../shell/resmanager';
import type { scrollview } from '../shell/widgets/scrollview';

/** A cell and the name below it. */
const PLACE = { width: 112, height: 128 };

/** A list of awards, each with its name, and one button that takes note of them. */
export class pvetrophypanel extends panelbase {
  scrollview!: scrollview;
  lblTitle!: Label;
  doubleNode!: Node;
  private target: unknown = null;
  private callback: ((...values: never[]) => unknown) | null = null;

  override show(father: PanelOwner | null, ...[awards, unmerged, doubled]: unknown[]): void {
    super.show(father);
    const list = (awards ?? []) as readonly TCommAward[];
    // Awards are copied before merging, so that adding up amounts can't change the caller's
    // objects. An unmerged list needs no copies, because buildList only reads it.
    this.buildList(unmerged ? list : mergeAward(list.map((award) => ({ ...award }))), Boolean(doubled));
    this.setTitle(getTips('trophy'));
    this.doubleNode.active = Boolean(doubled);
  }
  setTitle(text: string): void {
    this.lblTitle.text = text;
  }
  setCallBack(target: unknown, callback?: ((...values: never[]) => unknown) | null): void {
    this.target = target;
    this.callback = callback ?? null;
  }
  callBack(): void {
    // Without a target nothing runs, even if a callback was given.
    if (this.target) this.callback?.call(this.target);
  }

  buildList(awards: readonly TCommAward[], doubled: boolean): void {
    this.scrollview.removeAllItems();
    for (const award of awards) {
      const cell = resmanager.instantiate('item', 0)?.getComponent<item>('item');
      if (!cell) continue;
      const place = new Node('place').setSize(PLACE.width, PLACE.height);
      place.addChild(cell.node);
      cell.node.setPosition(0, 14);
      cell.node.scale = 90 / 104;
      this.scrollview.addChild(place);
      // Doubling works on a copy: 5 pieces are shown as 10, while the award itself keeps its 5.
      showAward(cell, { ...award, iawardnums: award.iawardnums * (doubled ? 2 : 1) });
      cell.showItemName(true);
      cell.setNameBg(true);
      cell.setNamelabColor('#ffffff');
    }
    this.placeShortRow(awards.length);
    this.scrollview.recaculateSize();
  }
  /** A few awards stand in the middle. */
  private placeShortRow(count: number): void {
    const layout = this.scrollview.getComponent(ScrollView)?.content?.getComponent(Layout);
    if (!layout) return;
    // The last cell has no gap after it, so one spaceX is given back. With a width of 600, a gap
    // of 10 and 3 cells, 600 - 366 + 10 leaves 244, and the row starts at 122. A row too long for
    // the view starts at 0.
    const room = this.scrollview.node.width - count * (PLACE.width + layout.rules.spaceX) + layout.rules.spaceX;
    layout.set({ left: Math.max(0, Math.floor(room / 2)) });
  }

  /** Collects what the idle generals have found. */
  reqCollectDrop(): void {
    const command = ParamWrapper_SORP.CMD_GET_PVE_IDLE_DROP_AWARD;
    const onReply = ({ shresultid, shcmd }: { shresultid: number; shcmd: number }) => {
      // After a failure the panel stays open and no event is posted.
      if (shresultid !== RET_OK || shcmd !== command) return;
      postEvent(userEvent.clickcollectdrop);
      this.hide(true);
    };
    sendmessageEx(command, { suin: getUin() }, onReply, true);
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    if (event.target.name === 'confirmbtn') this.callBack();
    this.hide(true);
  }
}
