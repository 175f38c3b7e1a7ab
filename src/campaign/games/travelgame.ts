import type { RowObject } from '../../data/config/rows';
import { ask, otherwise, type Won } from '../../net/ask';
import { ParamWrapper_SORP as cmd, type TCommAward } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';

/** A small game by which an event of the journey is settled. The map shows it with the event's index and its row of the tables. */
export abstract class travelgame extends panelbase {
  eventidx = 0;
  data: RowObject = {};
  /** The event is settled: the same index means another one now. */
  protected isOver = false;

  override show(father: PanelOwner | null, eventidx = 0, row: RowObject = {}): void {
    super.show(father);
    Object.assign(this, { eventidx, data: row, isOver: false });
  }
  /** Without a settlement the game stays as it is; the player has been told why. */
  protected settle(idisposetype: number, onOk: (awards: TCommAward[]) => void, onFail = () => {}): void {
    if (this.isOver) return;
    const onSettled = ({ vawardlist }: Won) => {
      this.isOver = true;
      onOk(vawardlist);
    };
    ask(cmd.CMD_TRAVEL_GRID_EVENT, { idisposeidx: this.eventidx, idisposetype }, onSettled, otherwise(onFail));
  }
  protected leaveIn(seconds: number): void {
    // If the player has closed it already, this timer would close it at the next event.
    if (!this.isShowing()) return;
    this.scheduleOnce(() => this.hide(true), seconds);
  }
}
