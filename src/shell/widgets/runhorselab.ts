import { getTitleTemplateCF } from '../../data/configdata';
import { type Action, Component, call, over, type RichText, sequence } from '../../engine';
import type { TMsgTitleDb } from '../../proto';

const BELOW = -24;
const ABOVE = 24;
/** Seconds that a message stands still. */
const PAUSE = 3;

/** Fills the `{places}` of a text; those that have no value vanish. In one go: what a player is called may itself look like a place. */
export const fillPlaces = (text: string, values: { readonly [place: string]: string }): string =>
  text.replace(/\{([^{}]*)\}/g, (_, place: string) => values[place] ?? '');

/** What a message says: its template with the names filled in. */
export const textOf = (message: TMsgTitleDb): string =>
  fillPlaces(getTitleTemplateCF(message.ntemplateid)?.smsgcont ?? '', message.mparam);

const rise = (seconds: number, to: number): Action =>
  over(seconds, (node) => {
    const from = node.y;
    return (share) => void (node.y = from + (to - from) * share);
  });
/** A long message has its first letters in sight when it comes, and its last ones when it goes. */
const pass = (): Action =>
  over(
    PAUSE,
    (node) => {
      const from = node.x;
      return (share) => void (node.x = from * (1 - 2 * share));
    },
    'sineInOut',
  );

/** News that come up from below, stay a while and leave at the top, round and round. */
export class runhorselab extends Component {
  lab!: RichText;
  private messages: readonly TMsgTitleDb[] = [];
  private index = 0;
  private rate = 1.5;
  private mayMove = false;

  setInfo(messages: readonly TMsgTitleDb[]): void {
    this.messages = messages;
    this.index = 0;
    this.lab.node.stopAllActions();
    this.mayMove = messages.length > 0;
    this.showMessage();
  }
  private showMessage(): void {
    const message = this.messages[this.index];
    this.lab.text = message ? textOf(message) : '';
    const hidden = Math.max(0, this.lab.node.width - this.node.width);
    this.lab.node.setPosition(hidden / 2, BELOW);
  }

  override update(): void {
    if (!this.mayMove) return;
    this.mayMove = false;
    // The list may have grown or shrunk since the last message.
    this.index = this.index + 1 < this.messages.length ? this.index + 1 : 0;
    const seconds = 0.5 * this.rate;
    this.lab.node.runAction(
      sequence(
        rise(seconds, 0),
        pass(),
        rise(seconds, ABOVE),
        call(() => this.showMessage()),
        rise(seconds, 0),
        call(() => {
          this.mayMove = true;
        }),
      ),
    );
  }
}
