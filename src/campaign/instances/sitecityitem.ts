import { getTips } from '../../data/configdata';
import { getCurrentLv, getchnNumFromNum } from '../../data/datamanager';
import { Component, type Label, type Node } from '../../engine';
import { showToast } from '../../shell/toasts';

/** A level in the list beside the stage. */
export interface CityLevel {
  readonly level: number;
  /** The player's level from which it is open. */
  readonly needlv: number;
  /** Those before it have to be won first. */
  readonly isAhead: boolean;
  readonly isChosen: boolean;
  readonly choose: (level: number) => void;
}
export const isLocked = ({ needlv, isAhead }: CityLevel): boolean => isAhead || needlv > getCurrentLv();

const DIM = 140;

/** A level of the trial, open or locked. */
export class sitecityitem extends Component {
  index = -1;
  outnode!: Node;
  levellab!: Label;
  clickeff!: Node;
  covernode!: Node;
  private data!: CityLevel;

  updateItem(index: number, data: CityLevel): void {
    Object.assign(this, { index, data });
    const locked = isLocked(data);
    this.levellab.text = getTips('leveltipsanother', getchnNumFromNum(data.level));
    this.clickeff.active = data.isChosen;
    this.covernode.active = locked;
    this.outnode.opacity = locked ? DIM : 255;
  }
  onBtnClick(): void {
    const { level, needlv, isChosen, choose } = this.data;
    if (isChosen) return;
    if (!isLocked(this.data)) return choose(level);
    showToast(needlv > getCurrentLv() ? getTips('fblocktips', needlv) : getTips('fblocktips1'));
  }
}
