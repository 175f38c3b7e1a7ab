import { getTaskInfoCF } from '../data/configdata';
import { type Action, Component, call, delay, type Label, moveTo, type Node, on, sequence } from '../engine';
import { TASK_TYPE_HONOR } from '../proto';
import { isSceneCovered } from '../shell/blacklayer';
import type { simpleani } from '../shell/widgets/simpleani';

/** Seconds until the words, from there to the sparks, and from there to the end. */
const UNROLL = 1.2;
const READ = 0.8;
const STAY = 3;
const DROP = 0.9;

/** A red cloth unrolls from the upper edge of any scene: something has been achieved. */
export class achievetip extends Component {
  cloth!: Node;
  titletip!: Node;
  titlelab!: Label;
  deslab!: Label;
  sparks!: simpleani;

  /** Begins anew when one still shows. */
  show(honor: number): void {
    const { node, cloth, sparks } = this;
    const config = getTaskInfoCF(TASK_TYPE_HONOR, honor);
    if (!config) return;
    node.active = true;
    this.showWords(false);
    this.titlelab.text = config.sname;
    this.deslab.text = config.sinfodesc;
    sparks.node.active = false;
    this.wasInTheWay = isSceneCovered();
    const { height } = cloth;
    node.stopAllActions();
    cloth.stopAllActions();
    cloth.y = height / 2;
    cloth.runAction(moveTo(DROP, 0, -height / 2, 'backOut'));
    node.runAction(
      sequence(
        delay(UNROLL),
        call(() => this.showWords(true)),
        delay(READ),
        call(() => this.createTipAction()),
        delay(STAY - DROP / 3),
        this.rollUp(),
      ),
    );
  }
  private rollUp(): Action {
    const { node, cloth } = this;
    const gone = call(() => {
      node.active = false;
    });
    return sequence(on(cloth, moveTo(DROP / 3, 0, cloth.height / 2)), gone);
  }
  /** Makes way for a panel that opens below it. */
  override update(): void {
    const isInTheWay = isSceneCovered();
    if (isInTheWay && !this.wasInTheWay) {
      this.node.stopAllActions();
      this.cloth.stopAllActions();
      this.sparks.node.active = false;
      this.node.runAction(this.rollUp());
    }
    this.wasInTheWay = isInTheWay;
  }
  private wasInTheWay = false;
  private showWords(shown: boolean): void {
    for (const node of [this.titletip, this.titlelab.node, this.deslab.node]) node.active = shown;
  }
  createTipAction(): void {
    this.sparks.node.active = true;
    this.sparks.playAni('fireworks');
  }
}
