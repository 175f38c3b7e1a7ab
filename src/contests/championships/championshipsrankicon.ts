import { Component, type Label, type Picture, type Sprite } from '../../engine';
import { getRankName, numeralToRomanNumeral } from '../../shell/numbers';
import { stepOf, troupeOf } from './grades';

/** The badge of a grade and its name. */
export class championshipsrankicon extends Component {
  icon!: Sprite;
  lblName!: Label;
  /** By class of troupes. */
  badges!: readonly Picture[];

  setData(grade: number): void {
    const troupe = troupeOf(grade);
    const step = stepOf(grade);
    this.icon.picture = this.badges[troupe];
    this.lblName.text = getRankName(troupe + 1) + (step ? ` ${numeralToRomanNumeral(step)}` : '');
  }
}
