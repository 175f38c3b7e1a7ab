import { Component, call, delay, fadeOut, type Point, type RichText, sequence } from '../../engine';

const SPEECH = 1000;
const BESIDE = 26;
const [STAYS, FADES] = [3, 0.3];

/** What somebody on the stage says: it comes at once, and goes by itself unless it is to stay. */
export class talkboard extends Component {
  richlab!: RichText;
  /** The board stands no higher than this; lower where something is above it. */
  highest = 108;

  /** Lies beside the head that is there, on the side with more room. */
  set speaker({ x, y }: Point) {
    const side = x > 250 ? -1 : 1;
    this.face(side);
    this.node.setPosition(x + side * (BESIDE + this.node.width / 2), Math.min(this.highest, y));
  }
  /** The tail hangs on the left, or for -1 on the right. */
  face(side: 1 | -1): void {
    this.node.scaleX = this.richlab.node.scaleX = side;
  }

  say(text: string, stays = false): void {
    const { node } = this;
    node.stopActionByTag(SPEECH);
    this.richlab.text = text;
    node.active = true;
    node.opacity = 255;
    if (stays) return;
    const go = call(() => {
      node.active = false;
    });
    node.runAction(sequence(delay(STAYS), fadeOut(FADES), go), SPEECH);
  }
  hush(): void {
    this.node.stopActionByTag(SPEECH);
    this.node.active = false;
  }
}
