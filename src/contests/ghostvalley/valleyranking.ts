/*
 * Asks for one ranking and spreads the reply over a fixed set of lines, which later loads reuse,
 * and over the labels with the player's own place and score.
 */
import { getCommConfInt } from '../../data/configdata';
import { Component, type Label, type Node } from '../../engine';
import { reqGetScoreRank } from '../../net/requestprotocol';
import type { TGetScoreRankParamOut } from '../../proto';
import { COMMCONF_RANK_SHOW_NUMS } from '../../proto';

/** A place on the board. */
export interface RankLine {
  readonly node: Node;
  readonly namelab: Label;
  readonly powernum: Label;
  readonly layerlab: Label;
}

/**
 * Zero and below mean no place or score: 0 gives '-', 7 gives '7'.
 */
const orDash = (value: number): string => (value > 0 ? String(value) : '-');

/** Who has got furthest in a tower, and how far the player is. */
export class valleyranking extends Component {
  lines!: readonly RankLine[];
  nodatatips!: Node;
  myrank!: Label;
  mylayer!: Label;

  load(ranking: number): void {
    reqGetScoreRank(0, 1, getCommConfInt(COMMCONF_RANK_SHOW_NUMS), ranking, (reply) => {
      // The reply may come after the component is gone.
      if (this.isValid) this.loadRankInfo(reply);
    });
  }
  private loadRankInfo({ vplayers, imyrank, imyscore }: TGetScoreRankParamOut): void {
    this.nodatatips.active = !vplayers.length;
    this.myrank.text = orDash(imyrank);
    this.mylayer.text = orDash(imyscore);
    for (const [i, { node, namelab, powernum, layerlab }] of this.lines.entries()) {
      const player = vplayers[i];
      // With three players and five lines the last two are hidden; players beyond the lines are
      // left out.
      node.active = player !== undefined;
      if (!player) continue;
      namelab.text = player.snick;
      powernum.text = String(player.ipkscore);
      layerlab.text = String(player.iscore);
    }
  }
}
