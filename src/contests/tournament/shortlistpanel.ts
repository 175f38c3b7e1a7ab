/*
 * Lists the fighters of the shortlist, at once if results of the current tournament are known,
 * otherwise after asking the server. The callback reads knownResults again, so results filed under
 * another tournament's id are still left out.
 */
import { ask } from '../../net/ask';
import { ParamWrapper_SORP as cmd } from '../../proto';
import { type PanelOwner, panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';
import { knownResults } from './phases';

/** The thirty-two who go on to the knockout. */
export class shortlistpanel extends panelbase {
  override bHideClickOut = true;
  list!: listview;

  override show(father: PanelOwner): void {
    super.show(father);
    this.setData();
  }
  private setData(): void {
    const results = knownResults();
    if (results) this.list.show(results.vplayershortlist);
    else ask(cmd.CMD_PK_TOURNAMENT_STAKE_INFO, {}, () => this.list.show(knownResults()?.vplayershortlist));
  }
}
