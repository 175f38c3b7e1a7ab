import { getLeagueHotData } from '../../data/datamanager';
import type { Node } from '../../engine';
import { reqGetHotData } from '../../net/requestprotocol';
import type { TFatwaHurnter } from '../../proto';
import { zoneIDuin } from '../../shell/gamerules';
import { panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';

/** Who has taken how much life from a killer, or from their master. */
export class leaguechasekilldamagedetailpanel extends panelbase {
  override bHideClickOut = true;
  hunters!: listview;
  nobody!: Node;

  setBossInfo(boss: { mhurnter: { [key: string]: TFatwaHurnter } } | null): void {
    if (!boss) return;
    const hunters = Object.values(boss.mhurnter).sort((a, b) => b.ihurnt - a.ihurnt);
    this.nobody.active = !hunters.length;
    this.hunters.clearList();
    this.hunters.show(hunters, { at: 0 });
    // Who has left the league, or has just come into it.
    const strangers = hunters.filter(({ izoneid, suin }) => !getLeagueHotData(izoneid, suin));
    if (!strangers.length) return;
    const keys = strangers.map(({ izoneid, suin }) => zoneIDuin(izoneid, suin)!);
    reqGetHotData(keys, () => this.isValid && this.hunters.refreshList(), { waiting: false });
  }
}
