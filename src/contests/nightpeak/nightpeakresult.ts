/*
 * Turns the report of one finished bout into a panel: a sound, a success or failure heading, and
 * badges and stars for the old and the new grade. All of it is set once in show from the report
 * passed in, and a click then closes the panel.
 */
import { getTips } from '../../data/configdata';
import { GXMusic } from '../../data/gxmusic';
import type { ClickEvent, Label, Node } from '../../engine';
import { PK_RET_WIN, type TNightPeakReport } from '../../proto';
import { audiomanager } from '../../shell/music';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { nightpeakrankitem } from './nightpeakrankitem';
import type { nightpeakstaritem } from './nightpeakstaritem';

/** How a promotion bout has ended: the grades and stars before and after. */
export class nightpeakresult extends panelbase {
  override bHideClickOut = true;
  promotionsuccess!: Node;
  promotionfailure!: Node;
  successfultip!: Node;
  /** The new grade once more, in the line of congratulation. */
  won!: nightpeakrankitem;
  /** Before and after. */
  ranks!: readonly [nightpeakrankitem, nightpeakrankitem];
  stars!: readonly [nightpeakstaritem, nightpeakstaritem];
  bottomtip!: Label;

  override show(father: PanelOwner | null, report: TNightPeakReport): void {
    super.show(father);
    const { ipkret, igradelvlold, igradelvlnew, ioldlvlstar, inewlvlstar } = report;
    // Whatever isn't a win is shown as a loss, so a bout that is still running must be sorted out
    // by the caller, as showDuel does.
    const hasWon = ipkret === PK_RET_WIN;
    audiomanager.playSound(hasWon ? GXMusic.FIGHT_WIN : GXMusic.FIGHT_LOSE, false, 1);
    this.promotionsuccess.active = this.successfultip.active = hasWon;
    this.promotionfailure.active = !hasWon;
    for (const [badge, grade] of [
      [this.won, igradelvlnew],
      [this.ranks[0], igradelvlold],
      [this.ranks[1], igradelvlnew],
    ] as const) {
      badge.setData(grade);
      // Layout follows the grade. For a rise from 22 to 23 the old badge reads 1, while the new
      // ones show the flat altar sign without a number.
      badge.setHorizontalShow(true);
    }
    this.stars[0].setData(igradelvlold, ioldlvlstar);
    this.stars[1].setData(igradelvlnew, inewlvlstar);
    this.bottomtip.text = getTips(hasWon ? 'promotionsuccesstip' : 'promotionfailtip');
  }
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    this.hide(true);
  }
}
