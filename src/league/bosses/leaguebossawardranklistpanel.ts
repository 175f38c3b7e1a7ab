/*
 * Lists the award steps of one guardian and level, together with the player's own place. Both are
 * read once, in show(), so a place that changes while the panel is open is not followed.
 */
import { getTips } from '../../data/configdata';
import { getZoneID_Uin } from '../../data/datamanager';
import type { ClickEvent, Label } from '../../engine';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';
import { awardRowsOf, fightersOf } from './guardians';
import type { AwardStep } from './leaguebossawardrankitem';

/** What each place by damage brings when the guardian falls, and the player's own place. */
export class leaguebossawardranklistpanel extends panelbase {
  override bHideClickOut = true;
  lblMine!: Label;
  steps!: listview;

  override show(father: PanelOwner | null, type: number, level: number): void {
    super.show(father);
    // findIndex gives -1 for a player who has not fought, and adding 1 turns that into 0, which is
    // falsy and picks the other text below. The first in the sorted list gets 1.
    const rank = 1 + fightersOf(type).findIndex(([key]) => key === getZoneID_Uin());
    this.lblMine.text = rank ? getTips('hurtranknumtip', rank) : getTips('hurtranktip');
    const steps = awardRowsOf(type, level).map(
      (row): AwardStep => ({ from: Number(row.rank_no_min), to: Number(row.rank_no_max), gift: Number(row.gift_id) }),
    );
    this.steps.show(steps, { at: 0 });
  }
  override onBtnClick(event: ClickEvent): void {
    super.onBtnClick(event);
    this.hide(true);
  }
}
