import { getTips } from '../../data/configdata';
import { Component, type Label, type Picture, type Sprite } from '../../engine';
import { showPlace } from '../battlefield/places';

export interface NameRow {
  readonly rank: number;
  readonly nickName: string;
  readonly level: number | string;
  /** Shows the value as it is; otherwise it is a level. */
  readonly canshow?: boolean;
}

/** A short line of an activity's ranking: place, name, value. */
export class ghostvalleyranknameitem extends Component {
  index = -1;
  sprRank!: Sprite;
  silkbanners!: readonly Picture[];
  lblRank!: Label;
  lblName!: Label;
  lblFloor!: Label;

  updateItem(index: number, { rank, nickName, level, canshow }: NameRow): void {
    this.index = index;
    showPlace(this.sprRank, this.silkbanners, this.lblRank, rank);
    this.lblName.text = nickName;
    this.lblFloor.text = canshow ? String(level) : getTips('leveltips', level);
  }
}
