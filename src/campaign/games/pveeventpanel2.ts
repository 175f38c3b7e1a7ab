/*
 * Runs a guessing game in which a hidden guest has to be picked from three answers. Opening the
 * panel fills the buttons from the event's data and hides the guest; a tap settles the event, and
 * the callback given to that request compares the answer with the data and shows the outcome.
 * Answers count from 1 throughout, while the lists they index count from 0.
 */
import type { RowObject } from '../../data/config/rows';
import { getTips } from '../../data/configdata';
import { GXMusic } from '../../data/gxmusic';
import type { Button, ClipPlayer, Particles, Picture, Sprite } from '../../engine';
import type { TCommAward } from '../../proto';
import { TRAVEL_GRID_EVENT_DISPOSE } from '../../proto';
import { postEffect } from '../../shell/music';
import { setButtonString } from '../../shell/nodes';
import type { PanelOwner } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { showAwardAction, showToast } from '../../shell/toasts';
import type { guest } from './guest';
import { travelgame } from './travelgame';

/**
 * Keys into the event's data, in button order: answer 2 is at index 1, option_b.
 */
const OPTIONS = ['option_a', 'option_b', 'option_c'];
const FAREWELL = 3;

/** A shadow on a lit sheet: who is it? The answer turns the shadow into its owner. */
export class pveeventpanel2 extends travelgame {
  guest!: guest;
  answers!: Button[];
  /** Over each answer: right or wrong. */
  tipsyicon!: Sprite[];
  marks: { readonly iconright?: Picture; readonly iconwrong?: Picture } = {};
  curtain!: ClipPlayer;
  sparks!: Particles;

  /**
   * The base class goes first, since the lines below read the data of the new event. Hiding the
   * guest and the marks also clears the result of an earlier showing.
   */
  override show(father: PanelOwner | null, eventidx?: number, row?: RowObject): void {
    super.show(father, eventidx, row);
    this.guest.show(Number(this.data.id));
    this.guest.reveal(false);
    for (const [i, answer] of this.answers.entries()) setButtonString(answer, this.data[OPTIONS[i]] ?? '');
    for (const mark of this.tipsyicon) mark.node.active = false;
    this.curtain.play('open');
  }

  protected override readonly taps: Taps = {
    btn1: () => this.reqTravelGridEvent(1),
    btn2: () => this.reqTravelGridEvent(2),
    btn3: () => this.reqTravelGridEvent(3),
    backbtn: () => this.hide(true),
  };
  /** The server takes any answer; whether it is right is known here. */
  reqTravelGridEvent(answer: number): void {
    // The request has the same type for a right and a wrong answer; the choice itself stays in the
    // closure until the awards arrive.
    this.settle(TRAVEL_GRID_EVENT_DISPOSE, (awards) => this.showResult(answer, awards));
  }

  private showResult(answer: number, awards: TCommAward[]): void {
    // A missing value becomes NaN, which equals no answer, so the guess then counts as wrong.
    const right = Number(this.data.part);
    const isRight = answer === right;
    showToast(isRight ? getTips('pveevent2wintip', this.data[OPTIONS[answer - 1]]) : getTips('pveevent2failtip'));
    if (isRight) showAwardAction(awards);
    this.mark(answer, isRight);
    // After a miss two marks show: with answer 1 and right answer 3, the first button gets the
    // wrong sign and the third the right one.
    if (!isRight) this.mark(right, true);
    this.guest.reveal(true);
    this.curtain.play('light');
    if (isRight) this.sparks.play();
    postEffect(isRight ? GXMusic.Achieve : GXMusic.ERR_MSG);
    this.leaveIn(FAREWELL);
  }
  private mark(answer: number, isRight: boolean): void {
    const sprite = this.tipsyicon[answer - 1];
    // A number outside the row of icons finds no sprite and leaves no mark.
    if (!sprite) return;
    sprite.picture = (isRight ? this.marks.iconright : this.marks.iconwrong) ?? null;
    sprite.node.active = true;
  }
}
