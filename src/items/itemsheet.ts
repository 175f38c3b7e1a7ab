import { Component, DESIGN, stage } from '../engine';

/** Room that purse and title need above it on a low screen. */
const PURSE = 72.5;
/** Space below the sheet on a screen of the design's height. */
const FOOT = 18;

/** Keeps the one large sheet of the item screens above the lower edge. */
export class itemsheet extends Component {
  override onResize(): void {
    const { node } = this;
    node.scale = Math.min(1, (stage.size.height - PURSE) / node.height);
    const [free, designed] = [stage.size.height - node.height * node.scale, DESIGN.height - node.height];
    const foot = free <= designed ? (free * FOOT) / designed : FOOT + (free - designed) / 2;
    node.y = foot + (node.height * node.scale - stage.size.height) / 2;
  }
}
