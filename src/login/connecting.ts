import { getTips } from '../data/configdata';
import { type Node, stage } from '../engine';
import type { scenebase } from '../shell/scenebase';
import { createWaitProgress, hideWaiting, waitprogress } from '../shell/waiting';

/** On the water before the city. A phone has no room there between a channel's button, which may stay, and the line of consent. */
const HEIGHT = { window: -138, phone: 80 };

/** The turning lamp that tells a player that the way in is being prepared. */
export function showConnecting(scene: scenebase, onShown?: (node: Node) => void): void {
  createWaitProgress((node) => {
    if (!scene.isValid) return;
    hideWaiting();
    scene.node.addChild(node.setPosition(0, stage.isSmall ? HEIGHT.phone : HEIGHT.window));
    node.active = true;
    const progress = node.getComponent(waitprogress);
    progress?.setPercent(0);
    progress?.setPercentLabel(getTips('connectingserver'));
    onShown?.(node);
  });
}
