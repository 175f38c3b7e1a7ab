import { Component, Layout, type Node, Sprite } from '../engine';
import { resmanager } from '../shell/resmanager';

const GREY = '#969696';
const WHITE = '#ffffff';
/** Places in the resource group "equipstar". */
const LOW = 0;
const MIDDLE = 1;

/** The stars under an icon: up to five low ones, then up to four middle ones, and at ten a single great one. */
export class petstaritem extends Component {
  starnode!: Node;
  higheststar!: Node;
  private readonly made: Record<number, Node[]> = { [LOW]: [], [MIDDLE]: [] };

  setStarLv(stars: number): void {
    this.starnode.removeAllChildren();
    const highest = stars >= 10;
    this.higheststar.active = highest;
    this.starnode.active = !highest;
    if (highest || !(stars > 0)) return;
    const kind = stars > 5 ? MIDDLE : LOW;
    const pool = this.made[kind];
    for (let i = 0; i < (kind === MIDDLE ? stars - 5 : stars); i++) {
      const star = pool[i] ?? resmanager.instantiate('equipstar', kind);
      if (!star) return;
      pool[i] = star;
      this.starnode.addChild(star);
    }
    this.starnode.getComponent(Layout)?.refresh();
  }

  setGray(grey: boolean): void {
    for (const star of this.higheststar.active ? [this.higheststar] : this.starnode.children) {
      const sprite = star.getComponent(Sprite);
      if (sprite) sprite.node.color = grey ? GREY : WHITE;
    }
  }

  override onDestroy(): void {
    for (const star of [...this.made[LOW], ...this.made[MIDDLE]]) star.destroy();
  }
}
