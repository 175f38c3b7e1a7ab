import { Component } from '../../engine';
import type { TScoreRankPlayer } from '../../proto';
import type { darknightbattlefieldrankitem } from '../battlefield/darknightbattlefieldrankitem';

/** A rung in the ladder's ranking: who stands there, how strong he is, and in which league. */
export class highladderrankitem extends Component {
  index = -1;
  row!: darknightbattlefieldrankitem;

  updateItem(index: number, player: TScoreRankPlayer): void {
    this.index = index;
    this.row.setData(index + 1, player, true);
    this.row.lblPower.text = String(player.ipkscore);
  }
}
