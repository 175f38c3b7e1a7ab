import { checkIfPanelInCache } from '../data/datamanager';
import { Component, Node } from '../engine';

/** Destroys the panel that the owner keeps under this name, unless it is to outlive the scene. */
export function destroyPanel(owner: object, field: string): void {
  const panel: unknown = Reflect.get(owner, field);
  if (!(panel instanceof Component) || !panel.node || checkIfPanelInCache(field)) return;
  panel.node.destroy();
  Reflect.set(owner, field, null);
}

/** Destroys whatever the owner keeps under this name. */
export function removeNode(owner: object, field: string): void {
  const held: unknown = Reflect.get(owner, field);
  if (held instanceof Component) held.node.destroy();
  else if (held instanceof Node) held.destroy();
  Reflect.set(owner, field, null);
}
