/*
 * Fills one row of a ranking with a rank, a name and a score, and remembers the row's index apart
 * from the rank it shows.
 */
import { Component, type Label } from '../../engine';

interface Row {
  readonly rank: number;
  readonly name: string;
  readonly score: number;
}

/** Somebody who has given the bride something. */
export class marrygiftrankitem extends Component {
  ranklab!: Label;
  namelab!: Label;
  scorelab!: Label;
  index = 0;

  updateItem(index: number, { rank, name, score }: Row): void {
    this.index = index;
    this.ranklab.text = String(rank);
    this.namelab.text = name;
    this.scorelab.text = String(score);
  }
}
