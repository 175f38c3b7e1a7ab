import { getLeagueBattleServerCF } from '../../data/configdata';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';

/** The war whose awards are shown, whichever is being fought. */
const FIRST_WAR = 1;

/** What the places inside the league bring at the end of a war. */
export class leaguewarawardpanel extends panelbase {
  awards!: listview;

  override show(father: PanelOwner | null): void {
    super.show(father);
    this.awards.show(getLeagueBattleServerCF(FIRST_WAR)?.vrankawardcf ?? [], { at: 0 });
  }
}
