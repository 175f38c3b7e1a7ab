/*
 * Offers a pack of energy for jade. show writes the pack, its price and the purchases left today,
 * then starts a tick that keeps the energy and the waiting time current. Confirming asks for one
 * purchase; once it has gone through, the callback from setCallBack runs and the panel hides.
 */
import { buyProfileInfo } from '../../common/buyprofile';
import { getCommConfInt, getTips } from '../../data/configdata';
import * as countdownmanager from '../../data/countdownmanager';
import { getCurrentEnergy, getProfileDb } from '../../data/datamanager';
import type { Label } from '../../engine';
import { BUY_ENERGY, COMMCONF_ENERGY_BUY_MAX, COMMCONF_ENERGY_PRICE } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import { energyLimit, regainEnergy } from './energy';

/** Points of energy in a purchase. */
const PACK = 5;

/** Jade for energy, a few times a day. */
export class beautyenergyexchangepanel extends panelbase {
  override bHideClickOut = true;
  lblCurNum!: Label;
  /** Until the next point comes back by itself. */
  lblTime!: Label;
  lblPrice!: Label;
  lblEnergyNum!: Label;
  lblTips!: Label;
  private callfn: (() => void) | null = null;

  setCallBack(onBought: () => void): void {
    this.callfn = onBought;
  }
  override show(father: PanelOwner | null): void {
    super.show(father);
    this.eachMorning();
    this.lblEnergyNum.text = `x${PACK}`;
    // The price is for the whole pack: at 10 a point it reads 50.
    this.lblPrice.text = String(PACK * getCommConfInt(COMMCONF_ENERGY_PRICE));
    // Called once by hand, so that the labels are right before the first tick.
    this.count();
    countdownmanager.setTickCallback(() => this.count());
  }
  protected override readonly eachMorning = (): void => {
    // Never below 0: with a limit of 3 and 4 already bought it shows 0. Without a profile nothing
    // counts as bought.
    const left = Math.max(0, getCommConfInt(COMMCONF_ENERGY_BUY_MAX) - (getProfileDb()?.idayenergynums ?? 0));
    this.lblTips.text = getTips('dayremaintimes', left);
  };

  private count(): void {
    const left = regainEnergy();
    this.lblCurNum.text = `${getCurrentEnergy()}/${energyLimit()}`;
    // null means that there is nothing to wait for, and hides the label.
    this.lblTime.node.active = left !== null;
    if (left) this.lblTime.text = left;
  }

  protected override readonly taps: Taps = {
    btnConfirm: () => this.reqBuyItem(BUY_ENERGY, 1),
  };
  reqBuyItem(type: number, count: number): void {
    buyProfileInfo(type, count, () => {
      this.callfn?.();
      this.hide();
    });
  }
}
