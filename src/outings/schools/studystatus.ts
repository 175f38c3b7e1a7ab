import { getTips } from '../../data/configdata';
import { Component, type Label } from '../../engine';
import { learnedBooks } from './standing';

const BOOKS = 4;

/** How many of a school's books the player has learned. */
export class studystatus extends Component {
  caption!: Label;
  countlab!: Label;

  setData(school: number): void {
    this.caption.text = getTips('alreadylearn');
    this.countlab.text = `${learnedBooks(school)}/${BOOKS}`;
  }
}
