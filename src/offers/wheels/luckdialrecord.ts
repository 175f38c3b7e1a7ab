import { Component, type Label, type Node, ScrollView } from '../../engine';
import type { TMsgTitleDb } from '../../proto';
import { textOf } from '../../shell/widgets/runhorselab';
import type { scrollview } from '../../shell/widgets/scrollview';

/** Time for new lines to take their places. */
const SETTLED = 0.1;

/** Who has won what: the newest at the foot, where the list begins. */
export class luckdialrecord extends Component {
  scrollview!: scrollview;
  lblTitle!: Label;
  nodeContent!: Node;
  nodeEmptyTips!: Node;
  buildLine!: (text: string) => Node;

  setTitle(text: string): void {
    this.lblTitle.text = text;
  }
  setRecordData(list: readonly TMsgTitleDb[] | null | undefined): void {
    this.scrollview.removeAllItems();
    for (const message of [...(list ?? [])].reverse()) this.insertNewLine(this.makeTemplate(message));
    this.scrollview.recaculateSize();
    this.nodeEmptyTips.active = !list?.length;
    this.scheduleOnce(this.toFoot, SETTLED);
  }
  insertNewLine(text: string): void {
    const line = this.buildLine(text);
    // Letters that arrive late may need another line.
    line.listen('resize', this.toFoot);
    this.scrollview.addChild(line);
  }
  makeTemplate(message: TMsgTitleDb): string {
    return textOf(message);
  }
  private readonly toFoot = (): void => {
    this.scrollview.recaculateSize();
    if (this.nodeContent.height >= this.nodeContent.parent!.height) this.getScroll().scrollToBottom();
  };
  private getScroll(): ScrollView {
    return this.scrollview.getComponent(ScrollView)!;
  }
}
