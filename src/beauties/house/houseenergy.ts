import * as countdownmanager from '../../data/countdownmanager';
import { getItemCount } from '../../data/datamanager';
import type { Label, Node, Picture } from '../../engine';
import { ITEMID_ENERGY } from '../../proto';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { openPanel } from '../../shell/openpanel';
import type { beautyenergyexchangepanel } from './beautyenergyexchangepanel';
import { regainEnergy } from './energy';
import { houseconcern } from './houseconcern';

const EXCHANGE = 'beauty/beautyenergyexchangepanel';

/** The player's energy in the upper corner: it comes back with time, by things from the bag, or for jade. */
export class houseenergy extends houseconcern {
  /** Where the label hangs. */
  place!: Node;
  art!: Picture;
  lblCountdown!: Label;

  override start(): void {
    const label = commonprefabmanager.createEnergyLabel(this.place);
    if (label) {
      label.icon.picture = this.art;
      label.setBtnAddVisible(true);
      label.setBtnAddCallback(() => this.onEnergyAdd());
    }
    this.takeClock();
  }
  /** The panel that sells energy counts by itself; when it has gone, the house counts again. */
  takeClock(): void {
    countdownmanager.setTickCallback(this.tickCallback);
    this.tickCallback();
  }
  readonly tickCallback = (): void => {
    const left = regainEnergy();
    this.lblCountdown.node.active = left !== null;
    if (left === null) return;
    this.lblCountdown.text = left;
    commonprefabmanager.energyLabel?.setEnergy();
  };

  onEnergyAdd(): void {
    if (getItemCount(ITEMID_ENERGY) > 0)
      void commpanelmanager.showCommonUsePanel(this.house, ITEMID_ENERGY, () => this.onExchangeEnergy());
    else this.showEnergyExchangePanel();
  }
  showEnergyExchangePanel(): void {
    void openPanel<beautyenergyexchangepanel>(this.house, EXCHANGE).then((panel) =>
      panel?.setCallBack(() => this.onExchangeEnergy()),
    );
  }
  onExchangeEnergy(): void {
    commonprefabmanager.energyLabel?.setEnergy();
    this.house.checkBeautyFavorAndShowTouchTip();
  }
}
