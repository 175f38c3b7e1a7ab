/*
 * Asks a question and passes the answer to callbacks. `show` puts the panel back to its usual
 * state, after which a caller may write one of the prepared price messages, add notes or replace
 * the callbacks; done earlier, this would be overwritten. Messages pass through a common path that
 * shrinks the letters until they fit. Each answer runs its callback first and closes afterwards,
 * unless the callback has opened the panel again.
 */
import { getTips } from '../data/configdata';
import { getItemPicUrl, getItemSpriteFrame } from '../data/datamanager';
import { setUserDb } from '../data/userdata';
import type { Button, ClickEvent, Label, Node, Picture, RichText, Toggle } from '../engine';
import { BUY_TYPE_SHELL_MONEY, ITEMID_SHELL_MONEY } from '../proto';
import { formatLongNum } from '../shell/numbers';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import { resmanager } from '../shell/resmanager';
import { setPanelTitle } from './panelframe';

/** How a question differs from the usual one. */
export interface Question {
  readonly title?: string;
  /**
   * An empty text counts as none, here as with the title and the other button, and brings the
   * usual caption.
   */
  readonly okText?: string;
  /** What declining does, where it does anything. */
  readonly cancelText?: string;
  /** There is nothing to decline. */
  readonly okOnly?: boolean;
  /**
   * The size to begin with, which a long message may still reduce; 0 means the usual one.
   */
  readonly fontSize?: number;
  /** Only its buttons close it. */
  readonly noTapOutside?: boolean;
  /**
   * Runs before `onClose`, which is told of an accepted question too, without an argument.
   */
  readonly onOk?: (() => void) | null;
  /** Told of every close: true when the player declined. */
  readonly onClose?: ((declined?: boolean) => void) | null;
}

/** Height of the messages above the buttons. */
const MIDDLE = 30;
/** Heights of the message: alone, and with something below it. */
const ALONE = 0;
const RAISED = 11;
/** Room for the message, and the smallest letters that it may need to fit in. */
const ROOM = 122;
/**
 * Here the shrinking ends, even if the message is still too high.
 */
const SMALLEST = 14;
/**
 * Not an item's picture but a name of its own, which `findPicture` answers with `costPicture`.
 */
const COST = 'cost';
/**
 * Must be at least four spaces, or `fillGap` wouldn't find it.
 */
const GAP = '      ';

const image = (name: string) => `<size=26><img src='${name}' /></size>`;
const icon = (itemId: number) => image(getItemPicUrl(itemId));
const amount = (text: string) => `<b><color=#B8200F>${text}</color></b>`;
const price = (itemId: number, count: number) => icon(itemId) + amount(`x${formatLongNum(count)}`);
/** Some texts leave a gap where the picture of the price stands. */
const fillGap = (text: string, picture: string) => text.replace(/ {4,}/, picture).replace(/ {4,}/, '');

/** Asks yes or no, before something is spent for instance. */
export class commontipspanel extends panelbase {
  override bHideClickOut = true;
  contentlab!: RichText;
  toggle!: Toggle;
  lblNeverTipDuringThisLogin!: Label;
  noteslab!: Label;
  /** Between the message and the buttons. */
  divider!: Node;
  btnOK!: Button;
  btnCancel!: Button;
  btnOKlab!: Label;
  btnCancellab!: Label;

  private onOk: Question['onOk'];
  private onClose: Question['onClose'];
  /**
   * Read at the first opening, before any question has changed the label, and restored from then
   * on.
   */
  private usual: { size: number; align: RichText['align'] } | null = null;
  private fontSize = 0;
  /**
   * Set while the size is being tried out, since each arranging may report a resize that leads
   * back into the fitting.
   */
  private fitting = false;
  private costPicture: Picture | null = null;
  /** The session flag that a tick sets: don't ask this again. */
  private dontAsk: 'shellexchangedontshowdoubleconfirm' | 'refreshcomfirm' | null = null;
  /** Counts how often it was opened, so that a callback may open it again. */
  private openings = 0;

  override show(father: PanelOwner | null, content = '', question: Question = {}): void {
    const { title, okText, cancelText, okOnly = false, fontSize } = question;
    // Lets an answer that is still running notice that its callback has asked the next question.
    this.openings++;
    this.onOk = question.onOk;
    this.onClose = question.onClose;
    this.dontAsk = null;
    this.costPicture = null;
    this.usual ??= { size: this.contentlab.size, align: this.contentlab.align };
    this.contentlab.align = this.usual.align;
    this.fontSize = fontSize || this.usual.size;
    // Looks up `costPicture` when a picture is needed, not now, so a price set after opening is
    // found as well.
    this.contentlab.findPicture = (name) => (name === COST ? this.costPicture : resmanager.picture('items', name));

    // A lone button stands in the middle.
    this.btnOK.node.x = okOnly ? 0 : -125;
    this.setBtnOkVisible(true);
    this.setBtnCancelVisible(!okOnly);
    setPanelTitle(this.node, title || getTips('tipstitle'));
    this.btnOKlab.text = okText || getTips('completeconfirm_');
    this.btnCancellab.text = cancelText || getTips('cancel_');
    this.lblNeverTipDuringThisLogin.text = getTips('nevertipduringthislogin');
    this.noteslab.node.active = false;
    // Also lowers the message again, in case notes or the tick had raised it.
    this.setToggleActive(false);
    this.setMessage(content);
    super.show(father);
    // Takes the medal in the corner along, through the override below.
    this.setEnableClickOutHide(!question.noTapOutside);
  }

  override onLoad(): void {
    super.onLoad();
    // Letters that arrive late need more room.
    this.contentlab.node.listen('resize', this.fitMessage, this);
  }
  private setMessage(text: string): void {
    this.contentlab.text = text;
    this.fitMessage();
  }
  /** Long messages take smaller letters. */
  private fitMessage(): void {
    if (this.fitting) return;
    this.fitting = true;
    const { contentlab } = this;
    // Starts from the full size each time, so a short message after a long one gets its large
    // letters back. From 20, say, it tries 19, 18 and so on, and stops at the first size whose
    // height is at most 122, or at 14.
    for (contentlab.size = this.fontSize; ; contentlab.size--) {
      contentlab.arrange();
      if (contentlab.node.height <= ROOM || contentlab.size <= SMALLEST) break;
    }
    this.fitting = false;
  }

  /**
   * Replaces what `show` was given, so it belongs after it; without a function, accepting merely
   * closes.
   */
  setCallBack(target: unknown, run?: (() => void) | null): void {
    this.onOk = run?.bind(target);
  }
  setCanselCallBack(target: unknown, run?: Question['onClose']): void {
    this.onClose = run?.bind(target);
  }

  // ---- what a price buys

  showBuyComfirm(itemId: number, count: number, tipKey?: string, content = getTips('buythisthing', '它')): void {
    // A `tipKey` takes precedence over `content`.
    this.setMessage(getTips('whetherconsume') + price(itemId, count) + (tipKey ? getTips(tipKey) : content));
  }
  showCosts(costs: readonly (readonly [item: number, count: number])[], what: string): void {
    // Each price has its own picture, and spaces part them.
    this.setMessage(getTips('whetherconsume') + costs.map((cost) => price(...cost)).join(' ') + what);
  }
  showCompleteSoon(itemId: number, count: number): void {
    this.setMessage(`${getTips('whetherconsume')}${price(itemId, count)}${getTips('completesoon')}？`);
  }
  showGiveupStudytour(itemId: number, count: number): void {
    this.setMessage(getTips('giveupstudytourconfirm') + price(itemId, count));
  }
  showAbandonSchool(costId: number, cost: number, returnId: number, returned: number, school: string): void {
    const [spent, back] = [icon(costId) + amount(formatLongNum(cost)), icon(returnId) + amount(formatLongNum(returned))];
    this.setMessage(getTips('abandonschooltips', spent, school, back));
  }
  showsacrificialarray(itemId: number, count: number, otherId: number, otherCount: number): void {
    this.setMessage(getTips('unlockslottip2', icon(itemId), amount(formatLongNum(count)), price(otherId, otherCount)));
  }
  showRefreshComfirm(itemId: number, count: number): void {
    this.setMessage(getTips('leagueshoprefreshtips_1') + price(itemId, count) + getTips('leagueshoprefreshtips_2'));
  }
  showRefreshMarketComfirm(itemId: number, count: number): void {
    this.setMessage(getTips('leagueshoprefreshtips_1') + price(itemId, count) + getTips('whethercontinue?'));
    // After the message, because offering the tick raises the label; the tick is stored under this
    // flag.
    this.offerSilence('refreshcomfirm');
  }
  showExchangeConfirm(picture: Picture | null, count: number, text?: string, buyType?: number): void {
    // Before the message, whose arranging may already ask for the picture.
    this.costPicture = picture;
    const cost = GAP + amount(`x${formatLongNum(count)}`);
    // A given text follows the price; otherwise the price is set into a ready sentence.
    const content = text ? getTips('whetherconsume') + cost + text : getTips('spendStoexchangeaward', cost);
    // The first gap takes the picture and a second one vanishes. Without a picture the first
    // closes as well, leaving just the count.
    this.setMessage(fillGap(content, picture ? image(COST) : ''));
    // Compared by key, so another object for the same picture still counts as jade.
    const isJade = picture !== null && picture.key === getItemSpriteFrame(ITEMID_SHELL_MONEY)?.key;
    if (isJade && buyType !== BUY_TYPE_SHELL_MONEY) this.offerSilence('shellexchangedontshowdoubleconfirm');
  }
  showBuyGridNumComfirm(itemId: number, count: number, places: number): void {
    // This picture comes from the items, so `costPicture` isn't needed.
    this.setMessage(fillGap(getTips('spendStobuygridnum', GAP + amount(`x${formatLongNum(count)}`), places), icon(itemId)));
  }
  private offerSilence(flag: NonNullable<commontipspanel['dontAsk']>): void {
    this.dontAsk = flag;
    this.setToggleActive(true);
  }

  // ---- parts

  setBtnOkVisible(visible: boolean): void {
    this.btnOK.node.active = visible;
    this.arrangeFoot();
  }
  setBtnCancelVisible(visible: boolean): void {
    this.btnCancel.node.active = visible;
    this.arrangeFoot();
  }
  /** Where there is nothing to answer, the message has the paper to itself. */
  private arrangeFoot(): void {
    const asks = this.btnOK.node.active || this.btnCancel.node.active;
    this.divider.active = asks;
    // Moves the parent, because the label's own height is already used for the tick and the notes.
    this.contentlab.node.parent!.y = asks ? MIDDLE : 0;
  }
  /**
   * Holds until the next `show`, which restores the usual alignment.
   */
  setRichTextHorizontalAlign(align: RichText['align']): void {
    this.contentlab.align = align;
    this.contentlab.arrange();
  }
  setToggleActive(visible: boolean): void {
    this.toggle.node.active = visible;
    this.contentlab.node.y = visible ? RAISED : ALONE;
  }
  setToggleClick(ticked: boolean): void {
    this.toggle.checked = ticked;
  }
  setNotesString(text: string): void {
    this.noteslab.node.active = true;
    this.noteslab.text = text;
    // Raised as with the tick, to leave room below; the next `show` undoes it.
    this.contentlab.node.y = RAISED;
  }

  // ---- answers

  /** While it pops in or out, a second tap would answer twice. */
  private get stands(): boolean {
    return !this.bExit && !this.playingActionIn && !this.playingActionOut && this.node.opacity > 0;
  }
  override onBtnClick(event: ClickEvent): void {
    if (!this.stands) return;
    super.onBtnClick(event);
    // Any button other than these two closes without an answer.
    if (event.target === this.btnOK.node) this.accept();
    else if (event.target === this.btnCancel.node) this.close(true);
    else this.close();
  }
  /** The medal in the corner is one more way out without an answer. */
  override setEnableClickOutHide(enable: boolean): void {
    super.setEnableClickOutHide(enable);
    const medal = this.node.getChild('btnclose');
    if (medal) medal.active = enable;
  }
  private accept(): void {
    // The tick counts only together with yes; declining leaves the flag unset.
    if (this.dontAsk && this.toggle.checked) setUserDb(this.dontAsk, true);
    const opening = this.openings;
    this.onOk?.();
    // If `onOk` showed another question, the count has gone from 3 to 4, for instance, and closing
    // now would take away the new one.
    if (opening === this.openings) this.close();
  }
  override onClickPanelOut(): void {
    if (this.bHideClickOut && this.stands) this.close();
  }
  /**
   * The rest parameter passes on exactly what was given: `true` for declining, otherwise no
   * argument at all.
   */
  private close(...declined: [] | [true]): void {
    const opening = this.openings;
    this.onClose?.(...declined);
    // The same check as after accepting, since `onClose` may open the next question too.
    if (opening === this.openings) this.hide(true);
  }
}
