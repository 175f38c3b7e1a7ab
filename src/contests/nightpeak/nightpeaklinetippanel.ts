/*
 * Confirms the choice of a general: show keeps the general and the end of the fights, and okbtn
 * sends the choice to the server. The fight scene opens from the callback of that request, not
 * from the tap itself.
 */
import type { ClickEvent } from '../../engine';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd } from '../../proto';
import { showScene } from '../../shell/navigation';
import { type PanelOwner, panelbase } from '../../shell/panelbase';

/** Asks once more: the champion can't be changed before tomorrow. */
export class nightpeaklinetippanel extends panelbase {
  private general = 0;
  private dayEndTime = 0;

  override show(father: PanelOwner | null, general: number, dayEndTime: number): void {
    super.show(father);
    // Kept because the tap comes later; dayEndTime is only handed through to the next scene.
    Object.assign(this, { general, dayEndTime });
  }
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    const { name } = event.target;
    if (name === 'cancelbtn' || name === 'btnclose') this.hide(true);
    // Other buttons end here, so only okbtn sends the request.
    if (name !== 'okbtn') return;
    const go = () => showScene('NightPeakScene', { fromscene: 'NightPeakEnterScene', result: this.dayEndTime });
    ask(cmd.CMD_NIGHT_PEAK_SEL_GENERAL, { igeneralinsid: this.general }, go, { waiting: false });
  }
}
