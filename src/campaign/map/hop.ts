import { entrance } from '../../city/entrance';
import { moveBy, type Node, repeat, sequence } from '../../engine';

const HOP = { height: 16, up: 0.18, down: 0.5, times: 3 };

/** An entrance hops, so that it is seen when the player may want it. */
export function hop(map: Node, name: string): void {
  const jump = sequence(moveBy(HOP.up, 0, HOP.height, 'quadOut'), moveBy(HOP.down, 0, -HOP.height, 'bounceOut'));
  map.find(name)?.getComponent(entrance)?.face.runAction(repeat(jump, HOP.times));
}
