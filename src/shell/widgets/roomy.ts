import { Component, LEAST_HEIGHT, stage } from '../../engine';

const LARGEST = 2;

/** Small screens that are higher than a phone's have room above and below: a form that stands alone there is larger. */
export class roomy extends Component {
  override onResize(): void {
    this.node.scale = stage.isSmall ? Math.min(LARGEST, Math.max(1, stage.size.height / LEAST_HEIGHT)) : 1;
  }
}
