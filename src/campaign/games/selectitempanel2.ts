import { getCommConfInt } from '../../data/configdata';
import type { Button, ClickEvent, Label, Node } from '../../engine';
import { COMMCONF_TRAVEL_GRID_PIERCING_EYE_BOX_MONEY, type TCommAward } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';

/** What a box may hold, how many are open already, and who waits for the answer. */
interface BoxQuestion {
  readonly target: unknown;
  readonly callback: (confirmed: boolean) => void;
  readonly awardlist: readonly TCommAward[];
  readonly openNum: number;
}

/** Beside the coin the word makes room. */
const ASIDE = 18;
/** Room for each thing on the tray. */
const CELL = 108;

/** What may be in the box, and what it costs to see for oneself. */
export class selectitempanel2 extends panelbase {
  override bHideClickOut = true;
  list!: listview;
  confirmbtn!: Button;
  /** The price: a coin, and how many of them. */
  pic!: Node;
  coinnum!: Label;
  private question: BoxQuestion | null = null;
  private isConfirmed = false;

  override show(father: PanelOwner | null, question: BoxQuestion | null = null): void {
    super.show(father);
    this.question = question;
    this.isConfirmed = false;
    const isFree = !question?.openNum;
    this.pic.active = !isFree;
    this.coinnum.text = isFree ? '0' : String(getCommConfInt(COMMCONF_TRAVEL_GRID_PIERCING_EYE_BOX_MONEY));
    const word = this.confirmbtn.node.getChild('Label');
    if (word) word.x = isFree ? 0 : ASIDE;
    const { awardlist = [] } = question ?? {};
    // A few things lie in the middle of the tray.
    this.list.paddingX = Math.max(0, (this.list.node.width - awardlist.length * CELL) / 2);
    this.list.show(awardlist);
  }
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    // Who taps while it still comes in hasn't read what it asks.
    if (this.playingActionIn) return;
    this.isConfirmed = event.target === this.confirmbtn.node;
    this.hide(true);
  }
  /** However it closes, the one who asked hears of it once. */
  override hide(bAction?: boolean, bLeft?: boolean): void {
    const { question, isConfirmed } = this;
    if (!this.isShowing() || this.playingActionIn || this.playingActionOut) return;
    super.hide(bAction, bLeft);
    question?.callback.call(question.target, isConfirmed);
  }
}
