import { Component } from '../../engine';

/** Remembers which effect of a buff its label tells of. */
export class buffattlab extends Component {
  private tag = 0;

  setTag(tag: number): void {
    this.tag = tag;
  }
  getTag(): number {
    return this.tag;
  }
}
