/*
 * Shows one general of the team at a time: figure, name, total score and a list of what would
 * raise him. `show` binds the heads to the team and chooses the first; a tap on another head runs
 * `choose`, which fills everything else anew. The instance id travels in the head's tag, and the
 * id of the configuration is looked up from it.
 */
import type { pvelinehead } from '../../battle/lineup/pvelinehead';
import type { generalnamelabel } from '../../common/generalnamelabel';
import { getGeneralDb } from '../../data/datamanager';
import { Component, type Node } from '../../engine';
import type { petactor } from '../../generals/scene/petactor';
import { commonprefabmanager } from '../../shell/commonprefabmanager';
import type { PanelOwner } from '../../shell/panelbase';
import type { listview } from '../../shell/widgets/listview';
import type { progressbar } from '../../shell/widgets/progressbar';
import { rowsOf } from './rows';
import { type StrongRow, showScore } from './wantstrongitem1';

/** What would make each general of the team stronger, beside the best that anybody in the realm has made of him. */
export class strongpage extends Component {
  actor!: petactor;
  nameholder!: Node;
  bar!: progressbar;
  heads!: readonly pvelinehead[];
  list!: listview;
  private father: PanelOwner | null = null;
  private namelabel: generalnamelabel | null = null;
  private chosen: pvelinehead | null = null;

  /**
   * Expects a team with somebody in its first place, because the first head is chosen without a
   * check.
   */
  show(father: PanelOwner | null, team: readonly number[]): void {
    this.father = father;
    // Made at the first showing and used again afterwards.
    this.namelabel ??= commonprefabmanager.createGeneralNameLabel(this.nameholder);
    for (const [i, head] of this.heads.entries()) {
      // With 3 in the team, the fourth and fifth heads ask for id 0, find nobody and are hidden.
      const general = getGeneralDb(team[i] ?? 0);
      head.node.active = general !== null;
      if (!general) continue;
      head.setData(general.igeneralinsid);
      head.setTag(general.igeneralinsid);
      // A tap on the chosen head is ignored, so the list below keeps its scroll position.
      head.setCallBack(this, (tapped) => tapped !== this.chosen && this.choose(tapped));
    }
    // Goes past that check: a panel shown again needs fresh scores even for the same head.
    this.choose(this.heads[0]);
  }

  private choose(chosen: pvelinehead): void {
    this.chosen = chosen;
    for (const head of this.heads) head.showEffect(head === chosen);
    const petuid = Number(chosen.getTag());
    const { iid: petid = 0, shqualitylvl = 0 } = getGeneralDb(petuid) ?? {};
    this.actor.show(petuid);
    this.namelabel?.showNode(true);
    this.namelabel?.setGeneralData(petid);
    this.namelabel?.setQualityData(shqualitylvl);
    // Best scores are kept by `petid`, the player's own by `petuid`, so both are needed. Without a
    // part the bar shows the sum.
    showScore(this.bar, petid, petuid);
    const { father } = this;
    // Each row carries both ids, for its own bar and for the scene that its button opens.
    this.list.show(
      rowsOf('wantstrong').map((row): StrongRow => ({ father, itype: 1, petid, petuid, row })),
      { at: 0 },
    );
  }
}
