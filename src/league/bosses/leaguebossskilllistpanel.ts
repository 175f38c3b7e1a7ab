/*
 * Shows the skills handed to show() as a scrolling list and hides again on a tap.
 */
import type { ClickEvent } from '../../engine';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { scrollview } from '../../shell/widgets/scrollview';
import type { BossSkill } from './leaguebossskillitem';

/** What a guardian can do. */
export class leaguebossskilllistpanel extends panelbase {
  override bHideClickOut = true;
  skills!: scrollview;

  override show(father: PanelOwner | null, skills: readonly BossSkill[]): void {
    super.show(father);
    // Without skills the scrollview is not called and keeps what it had.
    if (skills.length) this.skills.show(skills);
  }
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    this.hide(true);
  }
}
