import { getTips } from '../../data/configdata';
import { getDrawGeneralConsumeParam, getGoldNum, getItemCount, getItemSpriteFrame } from '../../data/datamanager';
import { Reminder } from '../../data/reminder';
import { getCountDownTime } from '../../data/times';
import { Component, type Label, type Node, type Sprite } from '../../engine';
import { ITEMID_ADVANCED_WANTED, ITEMID_SHELL_MONEY } from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { getCanvas } from '../../shell/navigation';
import { numbertoChange } from '../../shell/numbers';
import type { drawbutton } from './drawbutton';
import { askForFreeDraw, nextFreeDraw } from './freedraws';

/** One of the three walls: the sheet on it, what the player can pay with, and the buttons for one and for ten. */
export class wallposter extends Component {
  sheet!: Node;
  amount!: Label;
  icon!: Sprite;
  one!: drawbutton;
  ten!: drawbutton;
  /** Counts down to the next free draw. */
  lblLastFreeTime?: Label;
  /** Kind of draw. */
  type = 0;
  /** What is paid. */
  ticket = 0;
  private readonly freeDraw = new Reminder(() => askForFreeDraw(this.type, () => this.isValid && this.refresh()));
  /** What the pill shows now. */
  private held = 0;

  refresh(): void {
    this.one.show(getDrawGeneralConsumeParam(this.type, 1));
    this.ten.show(getDrawGeneralConsumeParam(this.type, 10));
    const owned = getItemCount(this.ticket);
    // Golden posters can be had for shell money, too.
    const showsMoney = this.ticket === ITEMID_ADVANCED_WANTED && !owned;
    this.held = showsMoney ? ITEMID_SHELL_MONEY : this.ticket;
    this.icon.picture = getItemSpriteFrame(this.held) ?? this.icon.picture;
    this.amount.text = numbertoChange(showsMoney ? getGoldNum() : owned);
    this.onSecond();
  }

  /** Called once a second, by the server's clock. */
  onSecond(): void {
    const due = nextFreeDraw(this.type);
    if (this.lblLastFreeTime) {
      const left = due === null ? null : getCountDownTime(due);
      this.lblLastFreeTime.node.active = left !== null && !left.isend;
      if (left) this.lblLastFreeTime.text = `${getTips('free')}：${left.countdown}`;
    }
    this.freeDraw.look(due);
  }

  showItem(): void {
    commpanelmanager.showCommonItemInfoPanel(getCanvas(), this.held);
  }
}
