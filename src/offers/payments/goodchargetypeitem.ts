import { emblem } from '../../art/emblem';
import { getCountDownTime } from '../../data/times';
import { type ClickEvent, Component, type Label, type Node, type Sprite } from '../../engine';
import type { ChargeTab } from './goodchargepanel';

const [CHOSEN, OTHER, TIME] = ['#B8200F', '#F6DFAE', '#2F7A34'];

/** A tab of the paid offers: what it is, whether something waits there, and what is left of its time. */
export class goodchargetypeitem extends Component {
  index = 0;
  lblTitle!: Label;
  sprIcon!: Sprite;
  selectbg!: Node;
  /** Between it and the next one. */
  nodeGapLine!: Node;
  nodeRedPoint!: Node;
  lblCountDown!: Label;
  private data: ChargeTab | null = null;

  updateItem(index = this.index, data: ChargeTab | null = this.data): void {
    this.index = index;
    this.data = data;
    if (!data) return;
    this.lblTitle.text = data.name;
    this.sprIcon.picture = emblem(data.page.icon);
    this.nodeGapLine.active = !data.isLast;
    this.nodeRedPoint.active = data.page.isDue?.() ?? false;
    this.updateSelect();
    this.countDown();
  }
  updateSelect(): void {
    const isChosen = this.data?.isChosen ?? false;
    this.selectbg.active = isChosen;
    this.lblTitle.node.color = isChosen ? CHOSEN : OTHER;
    this.lblCountDown.node.color = isChosen ? TIME : OTHER;
  }
  setCountDownString(text: string): void {
    this.lblCountDown.text = text;
    this.lblTitle.node.y = text ? 12 : 2;
  }
  /** It has no clock of its own; whoever shows the list calls it. */
  countDown(): void {
    const end = this.data?.page.end?.();
    this.setCountDownString(end ? getCountDownTime(end).countdown : '');
  }

  onBtnClick(_event: ClickEvent): void {
    if (this.data) this.data.onChoose(this.data);
  }
}
