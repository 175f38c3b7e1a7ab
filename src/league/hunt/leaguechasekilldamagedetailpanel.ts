import type { TFatwaHurnter } from '../../proto';
import { panelbase } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';

/** Who has taken how much life from a killer, or from their master. */
export class leaguechasekilldamagedetailpanel extends panelbase {
  override bHideClickOut = true;
  hunters!: listview;

  setBossInfo(boss: { mhurnter: { [key: string]: TFatwaHurnter } } | null): void {
    if (!boss) return;
    this.hunters.clearList();
    this.hunters.show(
      Object.values(boss.mhurnter).sort((a, b) => b.ihurnt - a.ihurnt),
      { at: 0 },
    );
  }
}
