import { getCommConf, getTips } from '../../data/configdata';
import { getchnNumFromNum } from '../../data/datamanager';
import { Component, type Label, type Node } from '../../engine';
import { daysOf } from './guardians';

export interface Lamp {
  readonly type: number;
  readonly today: number;
}

/** One of the three lamps of the elements; on other days it lies in the dark. */
export class leaguebossselectitem extends Component {
  lamps!: readonly Node[];
  veil!: Node;
  lblName!: Label;
  lblDays!: Label;
  type = 0;

  updateItem(_index: number, { type, today }: Lamp): void {
    this.type = type;
    for (const [i, lamp] of this.lamps.entries()) lamp.active = i + 1 === type;
    this.veil.active = type !== today;
    this.lblName.text = getTips(`leagueinstancetype${type}`);
    const [first, second] = getCommConf(daysOf[type - 1]!)
      .split('|')
      .map(Number);
    // Sunday is the day of the sun, not day nought.
    const day = (number: number) => (number ? getchnNumFromNum(number) : '日');
    const isTold = type !== today && second !== undefined;
    this.lblDays.text = isTold ? getTips('leaguebossopenweektip', day(first!), day(second)) : '';
  }
}
