import { getUserDb } from '../../data/userdata';
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';
import { ownTournament } from './phases';

/** The thirty-two who go on to the knockout. */
export class shortlistpanel extends panelbase {
  override bHideClickOut = true;
  list!: listview;

  override show(father: PanelOwner): void {
    super.show(father);
    this.setData();
  }
  private setData(): void {
    const results = getUserDb('winnerDB');
    // The last tournament's may still be there.
    if (results?.iid === ownTournament()?.iid) this.list.show(results?.vplayershortlist);
    else ask(cmd.CMD_PK_TOURNAMENT_STAKE_INFO, {}, () => this.list.show(getUserDb('winnerDB')?.vplayershortlist));
  }
}
