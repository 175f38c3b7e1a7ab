import { getTips } from '../data/configdata';
import type { Node } from '../engine';
import type { scenebase } from '../shell/scenebase';
import { createWaitProgress, hideWaiting, waitprogress } from '../shell/waiting';

/** On the water before the city, above the line of consent. */
const PLACE = { x: 0, y: -138 };

/** The turning lamp that tells a player that the way in is being prepared. */
export function showConnecting(scene: scenebase, onShown?: (node: Node) => void): void {
  createWaitProgress((node) => {
    if (!scene.isValid) return;
    hideWaiting();
    scene.node.addChild(node.setPosition(PLACE.x, PLACE.y));
    node.active = true;
    const progress = node.getComponent(waitprogress);
    progress?.setPercent(0);
    progress?.setPercentLabel(getTips('connectingserver'));
    onShown?.(node);
  });
}
