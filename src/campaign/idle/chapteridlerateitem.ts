/*
 * Shows the chosen chapter's card and the rate of each of its outputs, with a sign when the store
 * is full. setData keeps the owner and the chapter, and manageIdleItemsNode redraws from them, at
 * every update and after a collection. Collecting goes through collectIncome; its callback clears
 * the sign, plays the effect and reports to the owner.
 */
import { getCurIdle, getIdleTime, getServerTime, getStoreTime } from '../../data/datamanager';
import { postEvent } from '../../data/notification';
import { userEvent } from '../../data/userevent';
import { Component, type Node } from '../../engine';
import { TASK_TYPE_MAIN } from '../../proto';
import type { Taps } from '../../shell/taps';
import type { simpleani } from '../../shell/widgets/simpleani';
import type { IncomeOwner } from './chapteridleitem';
import type { chapterinfoitem } from './chapterinfoitem';
import type { chapteroutputrateitem } from './chapteroutputrateitem';
import { collectIncome } from './collect';
import { beautyOf, outputsOf } from './outputs';

/**
 * Seconds before the drop is announced, which leaves time for the collecting effect.
 */
const SHOWN = 1;

/** Where the player is, and what the chosen land sends in a minute. */
export class chapteridlerateitem extends Component {
  card!: chapterinfoitem;
  rows!: chapteroutputrateitem[];
  /** Nothing more fits. */
  fullSign!: Node;
  effect!: simpleani;
  private father!: IncomeOwner;
  private chapter = 0;

  setData(father: IncomeOwner, chapter: number): void {
    Object.assign(this, { father, chapter });
    this.card.setCurLevelData(beautyOf(chapter), true);
    this.card.setCallBack(() => postEvent(userEvent.showchapterinfo));
    this.manageIdleItemsNode();
  }
  manageIdleItemsNode(): void {
    // Exactly full does not count yet, as the time gone by must exceed the room; without an idle
    // chapter the sign stays off.
    this.fullSign.active = getCurIdle() > 0 && getServerTime() - getIdleTime() > getStoreTime();
    // Goes by the outputs, so there must be a row for each of them.
    for (const [i, { id, rate }] of outputsOf(this.chapter).entries()) this.rows[i].setData(id, rate);
  }
  notifyUpdate(): void {
    this.manageIdleItemsNode();
  }

  readonly taps: Taps = {
    getbtn: () => this.collectIdleItems(),
    platebg: () => postEvent(userEvent.showchapterinfo),
  };
  collectIdleItems(): void {
    collectIncome(() => {
      // Cleared before the check below, so that it goes out even when no idle chapter is set and
      // nothing is redrawn.
      this.fullSign.active = false;
      if (getCurIdle()) {
        this.manageIdleItemsNode();
        this.createCollectAction();
      }
      this.scheduleOnce(() => postEvent(userEvent.showdropinfo), SHOWN);
      this.father.reqTaskInfo(TASK_TYPE_MAIN);
    });
  }
  createCollectAction(): void {
    this.effect.node.active = true;
    this.effect.playAni('collect');
  }
}
