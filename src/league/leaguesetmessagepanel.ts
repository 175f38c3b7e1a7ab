/*
 * Shows a confirmation whose content comes entirely from questionOf: title, texts, price, an
 * optional notice to edit, and the action to run. show lays out the matter, and agree reads the
 * same description again, checks the words and starts the action. The action gets a callback that
 * announces the event and closes the panel.
 */
import { getTips } from '../data/configdata';
import { postEvent } from '../data/notification';
import { getUserDb } from '../data/userdata';
import type { EditBox, Label, Node } from '../engine';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import type { Taps } from '../shell/taps';
import { showToast } from '../shell/toasts';
import { checkWord } from '../shell/webpage';
import { type LeagueMatter, questionOf } from './questions';

/** Asks before something changes in the league: its notices, its members, the league itself. */
export class leaguesetmessagepanel extends panelbase {
  lblTitle!: Label;
  lblText!: Label;
  lblMore!: Label;
  /** The price below the question, with its coin. */
  cost!: Node;
  lblCost!: Label;
  Declarationedit!: EditBox;
  Announcementedit!: EditBox;
  okbtn!: Node;
  cancelbtn!: Node;
  okcostbtn!: Node;
  lblPay!: Label;
  private matter!: LeagueMatter;

  override show(father: PanelOwner | null, matter: LeagueMatter): void {
    super.show(father);
    this.matter = matter;
    const { title, text, more, pays = false, notice } = questionOf(matter);
    this.lblTitle.text = getTips(title);
    this.lblText.text = text?.(matter) ?? '';
    this.lblMore.text = more?.() ?? '';
    this.showPrice();
    this.Declarationedit.node.active = notice === 'sdeclaration';
    this.Announcementedit.node.active = notice === 'sannouncement';
    // Must follow the two lines above: words picks its edit box by which of them is active. The
    // box starts with the league's present notice.
    if (notice) this.words.text = getUserDb('leagueDataDB')?.[notice] ?? '';
    this.okbtn.active = this.cancelbtn.active = !pays;
    this.okcostbtn.active = pays;
  }
  /**
   * A matter that pays carries its price on the button; otherwise the price stands below the
   * question, if there is one. It is computed anew each time, so eachMorning can bring it up to
   * date while the panel is open.
   */
  private showPrice(): void {
    const { price, pays } = questionOf(this.matter);
    this.cost.active = !pays && price !== undefined;
    this.lblCost.text = `X ${price?.(this.matter) ?? 0}`;
    this.lblPay.text = String(price?.(this.matter) ?? 0);
  }
  protected override readonly eachMorning = (): void => this.showPrice();
  private get words(): EditBox {
    return this.Declarationedit.node.active ? this.Declarationedit : this.Announcementedit;
  }

  private agree(): void {
    const { notice, event, agree } = questionOf(this.matter);
    // Handed to the matter's action, which decides when to call it; until then the panel stays
    // open.
    const done = () => {
      if (event) postEvent(event);
      this.hide();
    };
    const words = notice ? this.words.text : '';
    // Refused words only bring a toast, and the panel stays open with the text still there to be
    // changed.
    checkWord(words, (accepted) => (accepted ? agree(this.matter, done, words) : showToast(getTips('notvalidstring'))));
  }

  protected override readonly taps: Taps = {
    cancelbtn: () => this.hide(),
    okbtn: () => this.agree(),
    okcostbtn: () => this.agree(),
  };
}
