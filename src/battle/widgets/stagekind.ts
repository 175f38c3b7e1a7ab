import type { Component, Node } from '../../engine';

/** Whether a node stands where all fight at once; pictures are smaller there. */
export function isAmongLanes(node: Node): boolean {
  for (let at: Node | null = node; at; at = at.parent) if (at.getComponent<Component>('mutifightscene')) return true;
  return false;
}
