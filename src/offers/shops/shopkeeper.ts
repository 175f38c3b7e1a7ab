import { Component, call, delay, fadeIn, fadeOut, type Label, type Node, sequence } from '../../engine';
import { figureOf } from '../../kit';
import type { spinectrl } from '../../shell/widgets/spinectrl';
import type { Keeper } from './keepers';

/** Seconds for which a line stays, and until the keeper finds another one. */
const [STAYS, SILENCE] = [6, 5];
const TALL = 350;

/** Who stands behind the counter, and has something to say about the goods. */
export class shopkeeper extends Component {
  figurenode!: Node;
  bubble!: Node;
  lblLine!: Label;

  private keeper: Keeper | null = null;
  private figure: spinectrl | null = null;
  private said = -1;

  /** Another shop has another keeper. */
  receive(keeper: Keeper): void {
    if (keeper === this.keeper) return;
    this.keeper = keeper;
    this.said = -1;
    this.figure?.node.destroy();
    this.figure = figureOf(keeper.who, { tall: TALL });
    this.figurenode.addChild(this.figure.node.setPosition(0, -(keeper.lower ?? 0)));
    this.talk();
  }
  /** The next thing worth saying; a tap doesn't wait for it. */
  readonly talk = (): void => {
    const { lines } = this.keeper!;
    this.said = (this.said + 1) % lines.length;
    this.say(lines[this.said]);
  };
  thank(): void {
    if (this.keeper) this.say(this.keeper.sold);
  }
  private say(line: string): void {
    this.lblLine.text = line;
    this.bubble.stopAllActions();
    this.bubble.opacity = 0;
    this.bubble.runAction(sequence(fadeIn(0.2), delay(STAYS), fadeOut(0.4), delay(SILENCE), call(this.talk)));
  }
}
