import { getSchoolEvent } from '../../data/datamanager';
import type { ClickEvent, Label } from '../../engine';
import { showScene } from '../../shell/navigation';
import { type PanelOwner, panelbase } from '../../shell/panelbase';

/** A messenger on the road: something has happened at the schools. */
export class schooleventtipspanel extends panelbase {
  countlab!: Label;

  override show(father: PanelOwner | null): void {
    super.show(father);
    this.countlab.text = String(getSchoolEvent()?.length ?? 0);
  }
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    if (this.bExit) return;
    const { name } = event.target;
    if (name === 'waitbtn' || name === 'btnclose') this.hide(true);
    if (name === 'goawaybtn') showScene('SchoolScene', { fromscene: 'PveMainScene' });
  }
}
