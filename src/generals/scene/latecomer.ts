import type { Component, Node } from '../../engine';
import { hasPrefab, loadPrefab } from '../../resources';
import { hideWaiting, showWaiting } from '../../shell/waiting';

/** A panel of the scene that comes when it is first wanted, and stays. Whoever wants it meanwhile waits in line. */
export class latecomer<T extends Component> {
  panel: T | null = null;
  private coming: Promise<void> | null = null;

  constructor(
    private readonly path: string,
    private readonly component: string,
    private readonly holder: () => Node,
    private readonly setUp: (panel: T) => void = () => {},
  ) {}

  /** False while nobody has built it. */
  get exists(): boolean {
    return hasPrefab(this.path);
  }

  with(run: (panel: T) => void): void {
    if (this.panel) return run(this.panel);
    if (!this.exists) return;
    this.coming ??= this.load();
    void this.coming.then(() => {
      if (this.panel?.isValid) run(this.panel);
    });
  }

  private async load(): Promise<void> {
    showWaiting();
    const build = await loadPrefab(`prefabs/${this.path}`).finally(hideWaiting);
    const holder = this.holder();
    // The player has left meanwhile.
    if (!holder.isValid) return;
    const node = build();
    const panel = node.getComponent<T>(this.component);
    if (!panel) throw new Error(`${this.path} has no ${this.component}`);
    node.active = false;
    holder.addChild(node);
    this.panel = panel;
    this.setUp(panel);
  }
}
