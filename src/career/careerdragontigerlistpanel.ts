/*
 * Shows a ranking that the caller has already fetched: the players go into the list, and the
 * player's own place, class and score into the labels below. With isHideClass set, the players
 * lose their class and the class parts are hidden.
 */
import { getCareerClassName, getTips } from '../data/configdata';
import type { Label, Node } from '../engine';
import type { TGetScoreRankParamOut } from '../proto';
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
  override show(father: PanelOwner | null, ranking: TGetScoreRankParamOut | null = null, isHideClass = false): void {
    super.show(father);
    this.buildList(ranking, isHideClass);
  }

  private buildList(ranking: TGetScoreRankParamOut | null, isHideClass: boolean): void {
    const players = ranking?.vplayers ?? [];
    // The class is overwritten on a copy of each player, so that the caller's ranking keeps the
    // real ones.
    this.list.show(isHideClass ? players.map((player) => Object.assign(copy(player), { iplayerclass: NO_CLASS })) : players, {
      at: 0,
    });
    for (const node of this.classParts) node.active = !isHideClass;
    // A null ranking empties the list, while the player's own labels stay as they are.
    if (!ranking) return;
    // A place of 0 or less means unranked.
    this.lblMyRank.text = ranking.imyrank > 0 ? String(ranking.imyrank) : getTips('norank');
    this.lblMyClass.text = getCareerClassName(Number(ranking.sval));
    this.lblMyScore.text = String(ranking.imyscore);
  }
}
