import { getTips } from '../data/configdata';
import type { ClickEvent, Label } from '../engine';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import { setPanelTitle } from './panelframe';

export type ConsentAnswer = 'ok' | 'cancel' | 'empty';
type Call = ((answer: ConsentAnswer) => void) | null | undefined;

/** A document that the player agrees to or not. */
export abstract class consentpanel extends panelbase {
  override bHideClickOut = true;
  okLabel!: Label;
  cancelLabel!: Label;
  private answer: ConsentAnswer = 'empty';
  private target: unknown = null;
  private callback: Call = null;

  protected abstract showDocument(text: string): void;

  /** The document, then text keys for the title and the two buttons. */
  override show(father: PanelOwner | null, ...opening: unknown[]): void {
    const [text, title = 'privacy', ok = 'agree', cancel = 'disagree'] = opening as (string | undefined)[];
    this.answer = 'empty';
    setPanelTitle(this.node, getTips(title));
    this.okLabel.text = getTips(ok);
    this.cancelLabel.text = getTips(cancel);
    if (text) this.showDocument(text);
    super.show(father);
  }
  setCallBack(target: unknown, callback: Call): void {
    this.target = target;
    this.callback = callback;
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    if (event.target.name === 'okbtn') this.answer = 'ok';
    if (event.target.name === 'cancelbtn') this.answer = 'cancel';
    this.hide(true);
  }
  /** Told when it has gone, so that the answer may open the next panel. */
  override removePanel(): void {
    super.removePanel();
    this.callback?.call(this.target, this.answer);
  }
}
