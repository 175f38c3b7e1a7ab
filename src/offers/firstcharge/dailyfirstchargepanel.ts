/*
 * Shows the awards for the day's first charge and one of two ways on: to the charge panel while an
 * amount is missing, or to claiming. Everything is drawn from the profile by updateView, on
 * opening and again each morning. A successful claim shows what was won and closes the panel.
 */
import { itemCell } from '../../common/cells';
import { getCommConf } from '../../data/configdata';
import { getProfileDb, isSdkUnitPriceFen } from '../../data/datamanager';
import { fadeTo, type Label, Layout, type Node, repeat, scaleTo, sequence } from '../../engine';
import { ask } from '../../net/ask';
import {
  AWARD_GET_STATUS_OVER,
  COMMCONF_DAILY_FIRST_CHARGE_AWARD,
  ParamWrapper_SORP as cmd,
  type TDailyFirstChargeDb,
} from '../../proto';
import { showCommAwardPanel } from '../../shell/factories';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';

/** Jade for one of the server's units; channels that count in hundredths have larger ones. */
const PER_UNIT = 10;
/**
 * Applies in place of PER_UNIT when isSdkUnitPriceFen holds.
 */
const PER_LARGE_UNIT = 60;
const BREATH = 1;

/** The city, on which the panel shows. */
interface City extends PanelOwner {
  /**
   * Optional, because not every owner has a charge panel; without one the button just closes this
   * panel.
   */
  showVipChargePanel?(): void;
}

/**
 * Awards that were earned but not yet collected.
 */
const hasWaiting = ({ vnotreceived }: TDailyFirstChargeDb): boolean => vnotreceived.length > 0;

/** What the first charge of the day brings, and how much is missing. */
export class dailyfirstchargepanel extends panelbase<City> {
  protected override readonly leavesAnimated = true;
  /** To claim, and to go and charge. */
  nodeBtn!: Node;
  nodeDontWait!: Node;
  nodeAwards!: Node;
  lblTips!: Label;
  lblNum!: Label;
  /** What is still to be charged. */
  missing!: Node;

  protected override readonly eachMorning = (): void => this.updateView();

  override onLoad(): void {
    super.onLoad();
    this.bHideClickOut = true;
    this.lblTips.node.runAction(repeat(sequence(fadeTo(BREATH, 100), fadeTo(BREATH, 255))));
    this.nodeDontWait.runAction(repeat(sequence(scaleTo(BREATH, 1.1, 1.1), scaleTo(BREATH, 0.9, 0.9))));
  }
  override show(father: PanelOwner | null): void {
    super.show(father);
    this.updateView();
  }
  private updateView(): void {
    const today = getProfileDb()?.stchargedb?.stdailyfirstchargedb;
    if (!today) return;
    // Cleared first, since the view is drawn again while the panel stays open.
    this.nodeAwards.destroyAllChildren();
    // The setting has the form "id:count|id:count"; empty pieces, as after a trailing bar, are
    // dropped.
    for (const entry of getCommConf(COMMCONF_DAILY_FIRST_CHARGE_AWARD).split('|').filter(Boolean)) {
      const [id, count] = entry.split(':');
      const cell = itemCell({ size: 100 });
      cell.setItem(id, count);
      this.nodeAwards.addChild(cell.node);
    }
    this.nodeAwards.getComponent(Layout)?.refresh();
    // An uncollected award comes first: nothing counts as missing until it is claimed. Charging
    // beyond the total gives 0, not a negative number.
    const missing = hasWaiting(today) ? 0 : Math.max(0, today.itotalcount - today.icurcount);
    // With 6 to reach and 2 charged, 4 are missing: 40 jade by the small unit, 240 by the large
    // one.
    this.lblNum.text = String(missing * (isSdkUnitPriceFen() ? PER_LARGE_UNIT : PER_UNIT));
    this.nodeDontWait.active = this.missing.active = missing > 0;
    // Shown for a waiting award, or when the amount is reached and today's award is not yet over.
    // It is never shown together with the way to charge.
    this.nodeBtn.active = hasWaiting(today) || (!missing && today.istatus !== AWARD_GET_STATUS_OVER);
  }

  protected override readonly taps: Taps = {
    btnDontWait: () => {
      this.hide();
      this.father?.showVipChargePanel?.();
    },
    btnGet: () =>
      ask(cmd.CMD_GET_DAILY_FIRST_CHARGE_AWARD, {}, ({ vawardlist }) => {
        void showCommAwardPanel(vawardlist);
        this.hide();
      }),
  };
}
