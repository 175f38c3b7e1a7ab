/*
 * Tells the player how many school events are waiting, counted once as the panel is shown, and
 * lets him either dismiss the news or leave for the schools, with the campaign map named as his
 * origin.
 */
import { getSchoolEvent } from '../../data/datamanager';
import type { Label } from '../../engine';
import { showScene } from '../../shell/navigation';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { Taps } from '../../shell/taps';

/** A messenger on the road: something has happened at the schools. */
export class schooleventtipspanel extends panelbase {
  countlab!: Label;

  override show(father: PanelOwner | null): void {
    super.show(father);
    this.countlab.text = String(getSchoolEvent()?.length ?? 0);
  }
  protected override readonly taps: Taps = {
    waitbtn: () => this.hide(true),
    goawaybtn: () => showScene('SchoolScene', { fromscene: 'PveMainScene' }),
  };
}
