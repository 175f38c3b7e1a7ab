import { getTips } from '../data/configdata';
import { Component, type Label } from '../engine';

interface Owner {
  showBattleInfoPanel?(round: number): void;
}

/** The plaque of a round of fights; a tap opens what has happened in it. */
export class paibain extends Component {
  titlelab!: Label;
  battleinfotitlelab!: Label;
  private round = 0;
  private owner: Owner | null = null;

  setData(title: string, round: number, owner: Owner): void {
    this.battleinfotitlelab.text = getTips('clickviewdetailsfight');
    this.titlelab.text = title;
    this.round = round;
    this.owner = owner;
  }
  onBtnClick(): void {
    this.owner?.showBattleInfoPanel?.(this.round);
  }
}
