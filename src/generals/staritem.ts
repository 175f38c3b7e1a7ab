import { rankStar } from '../art/cells';
import { Component, type Label, Layout, Node, Sprite } from '../engine';

type Rank = 'low' | 'middle';

const GREY = '#969696';
const WHITE = '#ffffff';
const HIGHEST = 10;
/** From here on a white star counts, up to LAST_WHITE. */
const WHITE_FROM = 11;
const LAST_WHITE = 16;

/** The stars that a general has above gold: low ones, then middle ones, one great star, and white ones with a number. */
export class staritem extends Component {
  starnode!: Node;
  higheststar!: Node;
  whitestar!: Node;
  whitenumstarlab!: Label;
  private readonly made: Record<Rank, Node[]> = { low: [], middle: [] };

  /** `level` is the general's quality above 5. */
  setStarLv(level: number): void {
    this.starnode.removeAllChildren();
    this.higheststar.active = level === HIGHEST;
    this.whitestar.active = level > WHITE_FROM && level <= LAST_WHITE;
    this.starnode.active = level < HIGHEST;
    if (level >= WHITE_FROM) this.whitenumstarlab.text = String(level - WHITE_FROM);
    if (!(level > 0) || level >= HIGHEST) return;
    const rank = level < 5 ? 'low' : 'middle';
    for (let i = 0; i < level % 5; i++) this.starnode.addChild((this.made[rank][i] ??= this.star(rank)));
    this.starnode.getComponent(Layout)?.refresh();
  }
  private star(rank: Rank): Node {
    const picture = rankStar(rank, 18);
    const sprite = new Node(rank).setSize(18, 18).addComponent(Sprite);
    sprite.picture = picture;
    return sprite.node;
  }

  setGray(grey: boolean): void {
    const shown = this.higheststar.active ? [this.higheststar] : this.starnode.children;
    for (const star of shown) star.color = grey ? GREY : WHITE;
  }

  override onDestroy(): void {
    for (const star of [...this.made.low, ...this.made.middle]) star.destroy();
  }
}
