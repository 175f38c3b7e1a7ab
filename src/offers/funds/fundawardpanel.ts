/*
 * Lists the awards that a caller passes in, with a mark on those already taken. `show` joins each
 * award and its mark into one row of data, and the confirm button runs the caller's callback, if
 * there is one, before the panel hides.
 */
import { getTips } from '../../data/configdata';
import type { Label } from '../../engine';
import type { TFundAwardDetail } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import type { listview } from '../../shell/widgets/listview';
import type { FundDay } from './chargefundawarditem';

interface Look {
  /** Days whose awards have been claimed. */
  readonly taken?: readonly number[];
  readonly title?: string;
  readonly onConfirm?: () => void;
}

/** All awards of a fund, day by day. */
export class fundawardpanel extends panelbase {
  protected override readonly leavesAnimated = true;
  lblTitle!: Label;
  list!: listview;
  private onConfirm: Look['onConfirm'];

  override show(father: PanelOwner | null, awards: readonly TFundAwardDetail[] = [], look: Look = {}): void {
    super.show(father, true, true);
    const { taken = [], title = getTips('trophy') } = look;
    // Assigned even when absent, so that a callback from an earlier `show` can't run again.
    this.onConfirm = look.onConfirm;
    this.lblTitle.text = title;
    // `taken` holds day numbers, so it is compared with `iday` and not with the position in the
    // list.
    this.list.show(awards.map((award): FundDay => ({ award, isTaken: taken.includes(award.iday) })));
  }
  protected override readonly taps: Taps = {
    confirmbtn: () => {
      this.onConfirm?.();
      this.hide();
    },
  };
}
