import { Component, stage } from '../../engine';
import { placeOnSmallScreen } from '../navigation';

/** A board that is part of a scene fills a small screen, as panels do. */
export class filling extends Component {
  private home: number | null = null;

  override onResize(): void {
    const { node } = this;
    this.home ??= node.y;
    Object.assign(node, stage.isSmall ? placeOnSmallScreen(node, node.parent!) : { scale: 1, y: this.home });
  }
}
