/*
 * Adapts the shared handling of brought generals in `patients` to dismissal, giving it the
 * commands, the price and a question before a valuable general is brought, and adds a quick way to
 * fill the places.
 */
import { getCommConfInt, getTips } from '../../data/configdata';
import { mirror } from '../../data/datamanager';
import {
  COMMCONF_GENERAL_DISMISS_MONEY,
  ParamWrapper_SORP as cmd,
  GENERAL_PURPLE_LVL,
  ITEMID_MONEY,
  type TGeneralDb,
} from '../../proto';
import { commpanelmanager } from '../../shell/commpanelmanager';
import { findSpare } from '../dues';
import { patients } from './patients';
import { Cure } from './petdismissprivilegepanel';

/** Up to twelve generals go home, each with money for the way. */
export class dismissview extends patients {
  protected readonly cure = {
    mode: Cure.Dismiss,
    preview: cmd.CMD_GENERAL_DISMISS_UI,
    request: cmd.CMD_GENERAL_DISMISS,
    nobody: 'cannotdismiss',
    given: 'dismissaward',
    currency: ITEMID_MONEY,
  };

  protected override priceOf(generals: readonly TGeneralDb[]): number {
    // So much a head: three generals at 500 each cost 1500.
    return generals.length * getCommConfInt(COMMCONF_GENERAL_DISMISS_MONEY);
  }
  /** Somebody precious isn't sent away by a slip of the finger. */
  protected override hesitates({ shqualitylvl }: TGeneralDb, goOn: () => void): boolean {
    // False lets the caller bring him at once; after true, that is left to `goOn`, which goes to
    // the reminder.
    if (shqualitylvl < GENERAL_PURPLE_LVL || mirror.localSettings.qualityDismissDoNotTip) return false;
    void commpanelmanager.showReminder(this.clinic, 'qualityDismissDoNotTip', getTips('dismisstip'), goOn);
    return true;
  }

  private get idle(): TGeneralDb[] {
    return this.listed.filter(findSpare());
  }
  quicklyPutDismissItem(): void {
    // Calls `place` rather than `bring`, so that all is redrawn once after the loop and not for
    // each general. It stops when no place is free.
    for (const { igeneralinsid } of this.idle) if (!this.place(igeneralinsid)) break;
    this.refresh();
    this.clinic.refreshList();
  }
  /** With whom a guide shows how it is done. */
  get first(): TGeneralDb | undefined {
    // Somebody spare if possible, otherwise the first in the list; undefined when nobody is
    // listed.
    return this.idle[0] ?? this.listed[0];
  }
  getFirstDismissItem(): void {
    if (this.first) this.bring(this.first.igeneralinsid);
  }
}
