import { Component, type Node } from '../../engine';
import { showScene } from '../../shell/navigation';

/** A way in and out for any place that wants one: to the court of the beauties, or back to the city. */
export class beautyscene extends Component {
  trainbtn!: Node;
  interactbtn!: Node;
  closebtn!: Node;

  override onLoad(): void {
    this.trainbtn.listen('touchend', () => showScene('BeautyOwnScene'));
    this.closebtn.listen('touchend', () => showScene('MainScene'));
  }
}
