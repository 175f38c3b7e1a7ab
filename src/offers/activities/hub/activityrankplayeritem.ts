import { getTips } from '../../../data/configdata';
import { Component, type Label } from '../../../engine';

export interface RankedPlayer {
  readonly rank: number;
  readonly nickName: string;
  /** The score. */
  readonly level: number;
  /** Whether the score is shown as a plain number; otherwise it is shown as a floor. */
  readonly canshow: boolean;
}

/** A place of a ranking; the first three have medals. */
export class activityrankplayeritem extends Component {
  index = -1;
  medals!: readonly Component[];
  lblRank!: Label;
  lblName!: Label;
  lblFloor!: Label;

  updateItem(index: number, { rank, nickName, level, canshow }: RankedPlayer): void {
    this.index = index;
    for (const [i, { node }] of this.medals.entries()) node.active = rank === i + 1;
    this.lblRank.node.active = rank > this.medals.length;
    this.lblRank.text = String(rank);
    this.lblName.text = nickName;
    this.lblFloor.text = canshow ? String(level) : getTips('leveltips', level);
  }
}
