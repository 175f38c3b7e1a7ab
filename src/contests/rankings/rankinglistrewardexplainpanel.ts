/*
 * Lists the awards by place for the daily power ranking, straight from the configuration when the
 * panel opens.
 */
import { getTypeRankAwardCF } from '../../data/configdata';
import { RANK_TYPE_FIGHT_DAY } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';

/** What the places of the power ranking bring every night. */
export class rankinglistrewardexplainpanel extends panelbase {
  awards!: listview;

  override show(father: PanelOwner | null): void {
    super.show(father);
    // With no awards configured the list is shown empty.
    this.awards.show(getTypeRankAwardCF(RANK_TYPE_FIGHT_DAY)?.vrankawardcf ?? [], { at: 0 });
  }
}
