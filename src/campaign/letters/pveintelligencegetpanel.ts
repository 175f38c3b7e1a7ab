import { getTips } from '../../data/configdata';
import {
  type ClickEvent,
  call,
  delay,
  fadeIn,
  fadeOut,
  type Label,
  type Node,
  over,
  repeat,
  scaleTo,
  sequence,
  type TouchEvent,
  together,
} from '../../engine';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import { countSecretLetters, noteArrival } from './letters';

/** A letter's row in the journey's table. */
type Row = Readonly<Record<string, string>>;

const INDENT = '        ';
/** The closed scroll, and how far its rods part. */
const ROLL = { shut: 15, open: 370, paper: 40, seconds: 0.25 };
/** Seconds from one character to the next, and before the first. */
const PEN = { step: 0.08, wait: 1.5 };
const BLINK = 0.5;

/** A letter, opened: an ordinary one on its sheet, a secret one on a scroll that writes itself when it has just come. */
export class pveintelligencegetpanel extends panelbase {
  override bHideClickOut = true;
  normalnode!: Node;
  titlelab!: Label;
  normallab!: Label;
  numlab!: Label;
  timelab!: Label;
  importantnode!: Node;
  importantbg!: Node;
  leftbg!: Node;
  rightbg!: Node;
  /** The heading; a scroll that still opens has no room for it. */
  sectitlelab!: Label;
  uplab!: Label;
  importantlab!: Label;
  namelab!: Label;
  ink!: Node;
  /** Says that a secret letter has come. */
  importanttipnode!: Node;
  nextBtn!: Node;
  /** Says how to close the letter, while it can be closed. */
  closetip!: Node;

  private onNext: (() => void) | null = null;
  /** Labels that wait for their words. */
  private toWrite: (readonly [Label, string])[] = [];

  override onLoad(): void {
    super.onLoad();
    // There is room around the letter that belongs to the panel, too.
    for (const sheet of [this.normalnode, this.importantbg])
      sheet.listen('touchend', (event: TouchEvent) => event.stopPropagation());
    this.node.listen('touchend', () => this.onClickPanelOut());
  }
  override show(father: PanelOwner | null, got: boolean, isSecret: boolean, letter: Row): void {
    super.show(father, true, true);
    this.offerNext(null);
    const comes = got && isSecret;
    // The first secret letter can't be tapped away by accident.
    this.setEnableClickOutHide(!comes || countSecretLetters() !== 1);
    if (comes) {
      noteArrival(letter);
      this.announce(letter);
    } else this.read(isSecret, letter);
  }
  override setEnableClickOutHide(enable: boolean): void {
    super.setEnableClickOutHide(enable);
    this.closetip.active = enable;
  }
  override hide(): void {
    this.stopWriting();
    super.hide(true);
  }

  /** Lays a letter open at once. */
  read(isSecret: boolean, letter: Row): void {
    this.stopWriting();
    this.normalnode.active = !isSecret;
    this.importantnode.active = isSecret;
    this.importanttipnode.active = false;
    if (isSecret) {
      for (const [label, text] of this.textsOf(letter)) label.text = text;
      this.unroll(1);
      this.ink.active = true;
      return;
    }
    this.titlelab.text = letter.title;
    this.normallab.text = letter.grid_desc;
    this.numlab.text = letter.left_btn_desc;
    this.timelab.text = letter.right_btn_desc;
  }
  private textsOf(letter: Row): (readonly [Label, string])[] {
    return [
      [this.uplab, getTips('intelligenceimportanttip')],
      [this.importantlab, INDENT + letter.grid_desc],
      [this.namelab, letter.left_btn_desc],
    ];
  }

  // ---- a secret letter comes

  private announce(letter: Row): void {
    const { importanttipnode: notice } = this;
    this.stopWriting();
    this.normalnode.active = this.importantnode.active = false;
    notice.active = true;
    notice.opacity = 255;
    notice.runAction(
      sequence(
        repeat(sequence(fadeOut(BLINK), fadeIn(BLINK)), 3),
        delay(0.1),
        call(() => this.openScroll(letter)),
      ),
    );
  }
  private openScroll(letter: Row): void {
    const { importantnode: scroll } = this;
    this.importanttipnode.active = false;
    scroll.active = true;
    this.toWrite = this.textsOf(letter);
    for (const [label, text] of this.toWrite) label.text = text.startsWith(INDENT) ? INDENT : '';
    this.ink.active = false;
    this.unroll(0);
    scroll.opacity = 0;
    scroll.scale = 0.5;
    scroll.runAction(sequence(fadeIn(0.05), scaleTo(0.3, 1, 1, 'backOut')));
    scroll.runAction(over(ROLL.seconds, () => (share) => this.unroll(share)));
    this.schedule(this.write, PEN.step, undefined, PEN.wait);
  }
  private unroll(share: number): void {
    const at = ROLL.shut + (ROLL.open - ROLL.shut) * share;
    this.leftbg.x = -at;
    this.rightbg.x = at;
    this.importantbg.width = ROLL.paper + 2 * (at - ROLL.shut);
    this.sectitlelab.node.active = share === 1;
  }

  /** The next character; after the last one the seal. */
  private readonly write = (): void => {
    const [first] = this.toWrite;
    if (!first) {
      this.unschedule(this.write);
      this.ink.active = true;
      this.ink.scale = 1.6;
      this.ink.opacity = 0;
      this.ink.runAction(together(fadeIn(0.12), scaleTo(0.2, 1, 1, 'backOut')));
      return this.setEnableClickOutHide(true);
    }
    const [label, text] = first;
    const written = [...label.text].length + 1;
    label.text = [...text].slice(0, written).join('');
    if (label.text === text) this.toWrite.shift();
  };
  private stopWriting(): void {
    this.unschedule(this.write);
    for (const node of [this.importantnode, this.importanttipnode, this.ink]) {
      node.stopAllActions();
      node.opacity = 255;
      node.scale = 1;
    }
  }

  // ---- on to the next

  /** Shows the button that leads to another unread letter, or hides it. */
  offerNext(onNext: (() => void) | null): void {
    this.onNext = onNext;
    this.nextBtn.active = onNext !== null;
  }
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    if (event.target === this.nextBtn) this.onNext?.();
    else this.hide();
  }
}
