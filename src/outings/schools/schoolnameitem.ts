import { getStringValue } from '../../data/configdata';
import { Component, type Label } from '../../engine';

/** A school's name from top to bottom, one letter each: two letters have a board of their own. */
export class schoolnameitem extends Component {
  two!: readonly Label[];
  three!: readonly Label[];

  setData(school: number): void {
    const name = [...getStringValue('schoolbase', school, 'sect_name')];
    const isShort = name.length === 2;
    for (const [letters, visible] of [
      [this.two, isShort],
      [this.three, !isShort],
    ] as const) {
      letters[0].node.parent!.active = visible;
      for (const [i, letter] of letters.entries()) letter.text = name[i] ?? '';
    }
  }
}
