import { getSkuCF } from '../../data/configdata';
import { type Button, type ClickEvent, Component, type Label, type Picture, type Sprite } from '../../engine';
import { doCharge } from '../../shell/charge';
import { setButtonString } from '../../shell/nodes';
import type { PanelOwner } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';
import type { ChargeModule } from '../payments/goodchargepanel';
import { currencySign, priceOf } from '../payments/prices';
import { getLevelFund, levelTargets } from './levels';

/** A fund that is bought once and pays for each level that the player reaches. */
export class gradefundmodule extends Component implements ChargeModule {
  lblRebate!: Label;
  lblVip!: Label;
  btnBuy!: Button;
  list!: listview;
  /** The more of the fund's levels the player has reached, the more storeys are lit: `towers` has the pictures. */
  tower!: Sprite;
  towers!: readonly Picture[];
  private place = 0;
  private onChange: ((place: number) => void) | null = null;

  show(_parameters?: object, _owner?: PanelOwner | null, place = 0, onChange?: (place: number) => void): void {
    this.place = place;
    this.onChange = onChange ?? null;
    this.updateView(true);
  }

  /** `fromStart` begins at the first level, and rows appear one by one; otherwise the list stays where it is. */
  updateView(fromStart = false): void {
    const fund = getLevelFund();
    if (!fund) return;
    const sku = getSkuCF(fund.iskuid);
    if (sku) {
      this.lblVip.text = `+${sku.ivipshellmoney}`;
      setButtonString(this.btnBuy, currencySign() + priceOf(sku));
    }
    this.lblRebate.text = `${fund.irebateval}%`;
    this.btnBuy.interactable = !fund.iactivetime;
    const targets = levelTargets(() => this.onClaim());
    const reached = targets.filter(({ detail }) => detail.icurcount >= detail.itotalcount).length;
    this.tower.picture = this.towers[Math.floor((reached / Math.max(1, targets.length)) * (this.towers.length - 1))];
    this.list.show(targets, fromStart ? { at: 0, staggered: true } : {});
  }
  private onClaim(): void {
    this.updateView();
    this.onChange?.(this.place);
  }

  onBtnClick({ target }: ClickEvent): void {
    const sku = getSkuCF(getLevelFund()?.iskuid ?? 0);
    if (target === this.btnBuy.node && sku) doCharge(sku.iskuid);
  }
}
