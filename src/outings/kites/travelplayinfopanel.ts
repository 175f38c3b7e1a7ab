/*
 * Shows two pages, past flights and those who troubled them, both drawn from travels(). refresh
 * fills both lists, newest first, and then showInfoPanel turns on one page and decides on the
 * empty notice. The page is remembered, so a refresh doesn't move the player to the other one.
 */
import type { Node, Toggle } from '../../engine';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';
import type { listview } from '../../shell/widgets/listview';
import { travels } from './kites';

/**
 * Index of the foes in pages; the tap on toggle_EnemyInfo has to pass the same number.
 */
const FOES = 1;

/** The player's past flights, and who troubled them. */
export class travelplayinfopanel extends panelbase {
  override bHideClickOut = true;
  pages!: readonly Node[];
  toggles!: readonly Toggle[];
  journeys!: listview;
  foes!: listview;
  lblNoInfo!: Node;
  private page = 0;

  override show(father: PanelOwner | null): void {
    super.show(father);
    this.refresh();
  }
  private refresh(): void {
    const { vmyjourney = [], vmyenemy = [] } = travels() ?? {};
    this.journeys.show(vmyjourney.toSorted((a, b) => b.iopentime - a.iopentime));
    // Each foe carries the panel's opener, through which its row asks for revenge.
    this.foes.show(vmyenemy.toSorted((a, b) => b.itroubletime - a.itroubletime).map((foe) => ({ foe, avenger: this.father })));
    this.showInfoPanel(this.page);
  }
  private showInfoPanel(index: number): void {
    const { vmyjourney = [], vmyenemy = [] } = travels() ?? {};
    this.page = index;
    for (const [i, page] of this.pages.entries()) page.active = i === index;
    // Looks only at the list of the page in view, so the notice can show while the other page has
    // rows.
    this.lblNoInfo.active = !(index === FOES ? vmyenemy : vmyjourney).length;
  }

  /** Something has changed between the player and them. */
  reqFlyingKiteEnemyInfo(): void {
    ask(cmd.CMD_FLYING_KITE_ENEMY_INFO, {}, () => {
      // The panel may be closed or destroyed before the answer comes.
      if (this.isValid && this.isShowing()) this.refresh();
    });
  }

  protected override readonly taps: Taps = {
    toggle_MyTravel: () => this.showInfoPanel(0),
    toggle_EnemyInfo: () => this.showInfoPanel(1),
  };
}
