import { ClipPlayer, Component, type Point, type TouchEvent } from '../../engine';

/** Somebody is fighting here, in a cloud of dust. */
export class pvetraveleventfightani extends Component {
  override onLoad(): void {
    this.node.listen('touchend', (event: TouchEvent) => event.stopPropagation());
  }
  setData({ x, y }: Point): void {
    this.node.setPosition(x, y);
    this.getComponent(ClipPlayer)?.play('dajia');
  }
}
