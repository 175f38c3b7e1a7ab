import { getTips } from '../../data/configdata';
import type { ClickEvent, Label } from '../../engine';
import type { TFundAwardDetail } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';
import type { FundDay } from './chargefundawarditem';

/** All awards of a fund, day by day. */
export class fundawardpanel extends panelbase {
  protected override readonly leavesAnimated = true;
  lblTitle!: Label;
  list!: listview;

  override show(father: PanelOwner | null, awards: readonly TFundAwardDetail[] = [], taken: readonly number[] = []): void {
    super.show(father, true, true);
    this.lblTitle.text = getTips('awardpreview');
    this.list.show(awards.map((award): FundDay => ({ award, isTaken: taken.includes(award.iday) })));
  }
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    this.hide();
  }
}
