import { getCommConfInt } from '../../data/configdata';
import { getUserDb } from '../../data/userdata';
import { Component, type Label, type Node } from '../../engine';
import { reqGetScoreRank } from '../../net/requestprotocol';
import { COMMCONF_RANK_SHOW_NUMS } from '../../proto';

/** A place on the board. */
export interface RankLine {
  readonly node: Node;
  readonly namelab: Label;
  readonly powernum: Label;
  readonly layerlab: Label;
}

const orDash = (value: number): string => (value > 0 ? String(value) : '-');

/** Who has got furthest in a tower, and how far the player is. */
export class valleyranking extends Component {
  lines!: readonly RankLine[];
  nodatatips!: Node;
  myrank!: Label;
  mylayer!: Label;

  load(ranking: number): void {
    reqGetScoreRank(0, 1, getCommConfInt(COMMCONF_RANK_SHOW_NUMS), ranking, () => this.isValid && this.loadRankInfo());
  }
  private loadRankInfo(): void {
    const reply = getUserDb('TGetScoreRankParamOut');
    if (!reply) return;
    const { vplayers, imyrank, imyscore } = reply;
    this.nodatatips.active = !vplayers.length;
    this.myrank.text = orDash(imyrank);
    this.mylayer.text = orDash(imyscore);
    for (const [i, { node, namelab, powernum, layerlab }] of this.lines.entries()) {
      const player = vplayers[i];
      node.active = player !== undefined;
      if (!player) continue;
      namelab.text = player.snick;
      powernum.text = String(player.ipkscore);
      layerlab.text = String(player.iscore);
    }
  }
}
