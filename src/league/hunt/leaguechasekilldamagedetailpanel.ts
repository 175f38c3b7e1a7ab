import type { Node } from '../../engine';
import type { TFatwaHurnter } from '../../proto';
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
  }
}
