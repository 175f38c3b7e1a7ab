/*
 * Fills one cell of a list of suits from a suit number and a count of pieces. The two effect lines
 * have their texts in either case; the count decides only their colour.
 */
import { getStringValue, getTips } from '../../data/configdata';
import { Component, type Label } from '../../engine';
import type { SuitEffect } from './equipsuiteffectivepanel';

const [IDLE, ACTIVE] = ['#C8B898', '#FE9E51'];

/** A suit and its effects; those that are with the general are lit. */
export class equipsuiteffectiveitem extends Component {
  lblName!: Label;
  lblTwo!: Label;
  lblFour!: Label;
  index = -1;

  updateItem(_index: number, { suit, count }: SuitEffect): void {
    this.setData(suit, count);
  }
  setData(suit: number, count: number): void {
    this.lblName.text = getStringValue('equipsuit', suit, 'name');
    // Each line has its own threshold: a count of 4 or more lights both, 2 or 3 only the first,
    // and less than 2 neither.
    const show = (label: Label, pieces: number, text: string) => {
      label.text = text;
      label.node.color = count >= pieces ? ACTIVE : IDLE;
    };
    show(this.lblTwo, 2, `${getTips('2piecesuit')}　${getStringValue('equipsuit', suit, 'intro_1')}`);
    show(this.lblFour, 4, `${getTips('4piecesuit')}　${getStringValue('equipsuit', suit, 'intro_2')}`);
  }
}
