import { getTips } from '../../data/configdata';
import { Component, type Label, type Picture, type Sprite } from '../../engine';
import type { TScoreRankPlayer } from '../../proto';
import { showPlace } from '../battlefield/places';

/** Somebody, a league or a zone that has hurt the shadow. */
export interface BossRank {
  readonly rank: number;
  readonly nickName: string;
  /** The damage, as it is written. */
  readonly level: string;
  readonly power?: number;
  readonly faceID?: number;
  readonly playerDataInfo?: TScoreRankPlayer;
  /** Shows the value as it is; otherwise it is a level. */
  readonly canshow?: boolean;
}

/** A place by damage: who, and how much. */
export class worldbossrankplayeritem extends Component {
  index = -1;
  sprRank!: Sprite;
  silkbanners!: readonly Picture[];
  lblRank!: Label;
  lblName!: Label;
  lblFloor!: Label;

  updateItem(index: number, { rank, nickName, level, canshow }: BossRank): void {
    this.index = index;
    showPlace(this.sprRank, this.silkbanners, this.lblRank, rank);
    this.lblName.text = nickName;
    this.lblFloor.text = canshow ? level : getTips('leveltips', level);
  }
}
