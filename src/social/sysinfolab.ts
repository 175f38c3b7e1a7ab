import { getTips } from '../data/configdata';
import { type Action, Component, call, delay, fitting, moveTo, type RichText, sequence } from '../engine';
import { CHAT_NICK, CHAT_SYSTEM, CHAT_WORLD, type MsgCont } from '../proto';

/** Places between which the lines move, from the top, in lines above the middle. */
const SLOTS = [1.5, 0.5, -0.5, -1.5];
const MOVE = 0.5;
const WAIT = 3;

function textOf({ cont, mextend }: MsgCont): string {
  if (mextend[CHAT_SYSTEM] !== undefined) return getTips('sysinfotip', cont);
  if (mextend[CHAT_WORLD] !== undefined) return getTips('worldinfotip', cont);
  return `<color=#F0C878>${mextend[CHAT_NICK] ?? ''}：</color>${cont}`;
}

/** The newest lines of the chat pass upward, one at a time; two are seen. */
export class sysinfolab extends Component {
  labels!: RichText[];
  /** How long a line may be, and how high. */
  room = 0;
  height = 0;

  private lines: readonly MsgCont[] = [];
  /** The line to come; 0 while nothing moves. */
  private next = 0;
  private resting = 0;
  private readonly shown = new Map<RichText, MsgCont | undefined>();

  /** In another window letters have another size, and a line another length. */
  override onResize(): void {
    for (const [label, line] of this.shown) this.write(label, line);
  }

  /** While the lines move, each gets its new text when it comes round again; fewer than three lines don't move. */
  setInfo(lines: readonly MsgCont[]): void {
    this.lines = lines;
    if (this.next) return;
    for (const [i, label] of this.labels.entries()) {
      label.node.setPosition(0, SLOTS[i + 1] * this.height);
      this.write(label, lines[i]);
    }
    if (lines.length > 2) this.next = this.resting = this.labels.length;
  }

  override update(): void {
    if (!this.next || this.resting < this.labels.length) return;
    this.resting = 0;
    for (const [i, label] of this.labels.entries()) label.node.runAction(this.round(label, i + 1));
  }

  /** Once through all slots; at the top a line leaves and comes back below with new words. */
  private round(label: RichText, slot: number): Action {
    const steps: Action[] = [delay(MOVE)];
    for (const _ of this.labels) {
      steps.push(delay(WAIT), moveTo(MOVE, 0, SLOTS[--slot] * this.height));
      if (slot) continue;
      slot = this.labels.length;
      steps.push(
        call(() => {
          this.write(label, this.take());
          label.node.y = SLOTS[3] * this.height;
        }),
      );
    }
    return sequence(
      ...steps,
      call(() => void this.resting++),
    );
  }
  private take(): MsgCont | undefined {
    if (this.next >= this.lines.length) this.next = 0;
    return this.lines[this.next++];
  }
  /** A line that is too long for the board ends with dots. */
  private write(label: RichText, line: MsgCont | undefined): void {
    this.shown.set(label, line);
    label.text = line ? textOf(line) : '';
    if (!line || label.node.width <= this.room) return;
    // Part of a tag would be read as text.
    const pieces = line.cont.match(/<[^<>]*>|&\w+;|./gsu) ?? [];
    const cut = (length: number) => {
      const start = pieces.slice(0, length).join('');
      label.text = textOf({ ...line, cont: `${start.replace(/[，、；：]$/, '')}…` });
      return label.node.width <= this.room;
    };
    cut(fitting(pieces.length - 1, cut));
  }
}
