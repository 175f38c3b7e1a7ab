import { Component, DESIGN, LEAST_HEIGHT, stage } from '../engine';

/** On the lowest screen it is so much smaller: purse and title need room above it. */
const LOW = 0.86;
/** Space below the sheet on a screen of the design's height. */
const FOOT = 18;

/** Keeps the one large sheet of the item screens above the lower edge. */
export class itemsheet extends Component {
  override onResize(): void {
    const { node } = this;
    node.scale = Math.min(1, (LOW * stage.size.height) / LEAST_HEIGHT);
    const [free, designed] = [stage.size.height - node.height * node.scale, DESIGN.height - node.height];
    const foot = free <= designed ? (free * FOOT) / designed : FOOT + (free - designed) / 2;
    node.y = foot + (node.height * node.scale - stage.size.height) / 2;
  }
}
