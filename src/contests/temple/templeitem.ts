import { getTips } from '../../data/configdata';
import { Component, type Label, type Node } from '../../engine';
import { HOT_DATA_DESIGNATION, type THotDataInfo } from '../../proto';
import type { Taps } from '../../shell/taps';
import { generalOf, realmAndName, stepOnto } from '../people';

/** Red letters can't be read on dark wood without it. */
const RIM = { color: '#FFF0CC', width: 4 };

/** How hard a keeper is to beat, by the grade of his title. */
const difficulties = [
  ['highdifficult', '#EB0000'],
  ['mediumdifficult', '#FFAB67'],
  ['lowdifficult', '#91F8E8'],
] as const;

/** One of the six candles and its keeper. */
export class templeitem extends Component {
  /** One medal for each grade of title. */
  iconTitle!: readonly Node[];
  lblZoneNick!: Label;
  petNode!: Node;
  lbldifficulttips!: Label;
  private callback: ((index: number) => unknown) | null = null;
  private position = 0;

  /** `callback` is told the number of the temple, from 1. */
  setData(card: THotDataInfo, callback: (index: number) => unknown, position: number): void {
    Object.assign(this, { callback, position });
    stepOnto(this.petNode, generalOf(card));
    this.lblZoneNick.text = realmAndName(card);
    const grade = (Number(card.mhotdata[HOT_DATA_DESIGNATION]) || 0) % 1000;
    for (const [i, icon] of this.iconTitle.entries()) icon.active = i === grade - 1;
    const difficulty = difficulties[grade - 1];
    if (!difficulty) return;
    this.lbldifficulttips.text = getTips(difficulty[0]);
    this.lbldifficulttips.node.color = difficulty[1];
    this.lbldifficulttips.setStyle({ outline: grade === 1 ? RIM : null });
  }

  readonly taps: Taps = {
    btnClick: () => this.callback?.(this.position + 1),
  };
}
