import { getTips } from '../../data/configdata';
import type { ClickEvent, Label } from '../../engine';
import type { TFundAwardDetail } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';
import type { FundDay } from './chargefundawarditem';

/** All awards of a fund, day by day. */
export class fundawardpanel extends panelbase {
  lblTitle!: Label;
  list!: listview;
  private target: unknown;
  private callback: ((this: unknown) => void) | undefined;

  /** The size of the cells is the panel's own. */
  override show(
    father: PanelOwner | null,
    awards: readonly TFundAwardDetail[] | null,
    _size?: number,
    taken: readonly number[] = [],
  ): void {
    super.show(father, true, true);
    this.setTitle(getTips('trophy'));
    this.list.show((awards ?? []).map((award): FundDay => ({ award, isTaken: taken.includes(award.iday) })));
  }
  setTitle(text: string): void {
    this.lblTitle.text = text;
  }
  setCallBack(target: unknown, callback?: () => void): void {
    this.target = target;
    this.callback = callback;
  }
  override hide(): void {
    super.hide(true);
  }

  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    if (event.target.name === 'confirmbtn') this.callback?.call(this.target);
    this.hide();
  }
}
