import { checkIfPanelInCache } from '../data/datamanager';
import { Component } from '../engine';

/** Destroys the panel that the owner keeps under this name, unless it is to outlive the scene. */
export function destroyPanel(owner: object, field: string): void {
  const panel: unknown = Reflect.get(owner, field);
  if (!(panel instanceof Component) || !panel.node || checkIfPanelInCache(field)) return;
  panel.node.destroy();
  Reflect.set(owner, field, null);
}
