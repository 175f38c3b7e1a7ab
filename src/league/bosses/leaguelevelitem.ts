import { getTips } from '../../data/configdata';
import { Component, type Label, type Node, type Picture, type Sprite } from '../../engine';

interface LampLevel {
  readonly level: number;
  readonly isOpen: boolean;
  readonly isChosen: boolean;
}

const [OPEN, LOCKED] = ['#FDF9E9', '#757575'];

/** A level at which a guardian can be woken; those beyond the next one are still closed. */
export class leaguelevelitem extends Component {
  bg!: Sprite;
  /** Background of the chosen level, and of all others. */
  backgrounds!: readonly [Picture, Picture];
  lblLevel!: Label;
  lock!: Node;
  /** The level that a tap chooses; 0 while it is locked. */
  level = 0;

  updateItem(_index: number, { level, isOpen, isChosen }: LampLevel): void {
    this.level = isOpen ? level : 0;
    this.bg.picture = this.backgrounds[isChosen ? 0 : 1];
    this.lblLevel.text = getTips('leveltips', level);
    this.lblLevel.node.color = isOpen ? OPEN : LOCKED;
    this.lock.active = !isOpen;
  }
}
