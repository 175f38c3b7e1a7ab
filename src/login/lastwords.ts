import { getTips } from '../data/configdata';
import { Component, fadeIn, fadeOut, fadeTo, type Label, moveBy, type Node, repeat, sequence, together } from '../engine';

/** Seconds from letter to letter, and from the last one to the invitation to go on. */
const LETTER = 1 / 6;
const PAUSE = 1;

/** What remains of the dream: a few words on a dark page, and a butterfly. */
export class lastwords extends Component {
  butterfly!: Node;
  tipslab!: Label;
  clicklab!: Label;
  private letters = '';
  private textDone = false;
  private onRead: (() => void) | undefined;

  show(onRead: () => void): void {
    this.onRead = onRead;
    this.node.active = true;
    this.clicklab.text = getTips('click_anywhere_to_continue');
    this.clicklab.node.active = false;
    this.tipslab.text = '';
    // A line for each sentence.
    this.letters = getTips('after_select_beauty_tips').replaceAll('。', '。\n').trimEnd();
    this.schedule(this.write, LETTER, Number.POSITIVE_INFINITY, 0);
    this.butterfly.opacity = 0;
    const arrive = together(fadeIn(1), moveBy(1, 70, 0));
    const leave = together(fadeOut(0.8), moveBy(1, 70, 0));
    this.butterfly.runAction(sequence(arrive, moveBy(8, 560, 0), leave));
  }

  private readonly write = (): void => this.writeUpTo(this.tipslab.text.length + 1);
  private writeUpTo(length: number): void {
    this.tipslab.text = this.letters.slice(0, length);
    if (length < this.letters.length) return;
    this.unschedule(this.write);
    this.scheduleOnce(() => this.endText(), PAUSE);
  }
  private endText(): void {
    this.textDone = true;
    this.clicklab.node.active = true;
    this.clicklab.node.runAction(repeat(sequence(fadeTo(1, 100), fadeTo(1, 255))));
  }

  /** The first tap hurries the words, the next one ends the page. */
  onBtnClick(): void {
    if (this.tipslab.text !== this.letters) return this.writeUpTo(this.letters.length);
    if (!this.textDone) return;
    this.textDone = false;
    this.onRead?.();
  }
}
