import { getCareerClassName, getTips } from '../data/configdata';
import { getUserDb } from '../data/userdata';
import type { Label, Node } from '../engine';
import { copy } from '../proto';
import { type PanelOwner, panelbase } from '../shell/panelbase';
import type { listview } from '../shell/widgets/listview';

const NO_CLASS = -1;

/** The fifty greatest careers, and the player's own below. */
export class careerdragontigerlistpanel extends panelbase {
  list!: listview;
  lblMyRank!: Label;
  lblMyClass!: Label;
  lblMyScore!: Label;
  /** Heads and captions of the classes, which a contest's list leaves out. */
  classParts!: readonly Node[];

  override onLoad(): void {
    super.onLoad();
    this.bHideClickOut = true;
  }
  override show(father: PanelOwner | null, isHideClass = false): void {
    super.show(father);
    this.buildList(isHideClass);
  }

  private buildList(isHideClass: boolean): void {
    const ranking = getUserDb('TGetScoreRankParamOut');
    const players = ranking?.vplayers ?? [];
    this.list.show(isHideClass ? players.map((player) => Object.assign(copy(player), { iplayerclass: NO_CLASS })) : players, {
      at: 0,
    });
    for (const node of this.classParts) node.active = !isHideClass;
    if (!ranking) return;
    this.lblMyRank.text = ranking.imyrank > 0 ? String(ranking.imyrank) : getTips('norank');
    this.lblMyClass.text = getCareerClassName(Number(ranking.sval));
    this.lblMyScore.text = String(ranking.imyscore);
  }
}
