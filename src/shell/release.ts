import { Component } from '../engine';

/** Destroys the panel that the owner keeps under this name. */
export function destroyPanel(owner: object, field: string): void {
  const panel: unknown = Reflect.get(owner, field);
  if (!(panel instanceof Component) || !panel.node) return;
  panel.node.destroy();
  Reflect.set(owner, field, null);
}
