import { getTips } from '../../data/configdata';
import { type Button, Component } from '../../engine';
import { setButtonString } from '../../shell/commonutils';

export interface LampLevel {
  readonly level: number;
  readonly isOpen: boolean;
  readonly isChosen: boolean;
}

/** A level at which a guardian can be woken; those beyond the next one are still closed. */
export class leaguelevelitem extends Component {
  choose!: Button;
  level = 0;

  updateItem(_index: number, { level, isOpen, isChosen }: LampLevel): void {
    this.level = level;
    this.choose.interactable = isOpen;
    setButtonString(this.choose, (isChosen ? '● ' : '') + getTips('leveltips', level));
  }
}
