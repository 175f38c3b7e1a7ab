/*
 * Asks for the player's answer to a document that a subclass displays through showDocument. A
 * button stores its answer and hides the panel; onClose hears the stored answer from removePanel,
 * not from the tap itself.
 */
import { getTips } from '../data/configdata';
import type { Label } from '../engine';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import type { Taps } from '../shell/taps';
import { setPanelTitle } from './panelframe';

export type ConsentAnswer = 'ok' | 'cancel' | 'empty';

interface ConsentOptions {
  /** Text keys. */
  readonly title?: string;
  readonly ok?: string;
  readonly cancel?: string;
  /** Told when the panel has gone, so that the answer may open the next one. */
  readonly onClose?: ((answer: ConsentAnswer) => void) | null;
}

/** A document that the player agrees to or not. */
export abstract class consentpanel extends panelbase {
  override bHideClickOut = true;
  okLabel!: Label;
  cancelLabel!: Label;
  private answer: ConsentAnswer = 'empty';
  private onClose: ConsentOptions['onClose'];

  protected abstract showDocument(text: string): void;

  override show(father: PanelOwner | null, text: string, options: ConsentOptions = {}): void {
    const { title = 'privacy', ok = 'agree', cancel = 'disagree' } = options;
    this.onClose = options.onClose;
    // The same panel may be shown again: without this reset, closing it without a button would
    // report the earlier answer.
    this.answer = 'empty';
    setPanelTitle(this.node, getTips(title));
    this.okLabel.text = getTips(ok);
    this.cancelLabel.text = getTips(cancel);
    // With an empty text the subclass isn't called, so it keeps what it displayed before.
    if (text) this.showDocument(text);
    super.show(father);
  }
  /**
   * Call it after show, which overwrites onClose with the one from its options, even if that is
   * undefined.
   */
  setCallBack(target: unknown, callback: ConsentOptions['onClose']): void {
    this.onClose = callback?.bind(target);
  }

  protected override readonly taps: Taps = {
    okbtn: () => this.decide('ok'),
    cancelbtn: () => this.decide('cancel'),
  };
  private decide(answer: ConsentAnswer): void {
    this.answer = answer;
    this.hide(true);
  }
  override removePanel(): void {
    super.removePanel();
    this.onClose?.(this.answer);
  }
}
