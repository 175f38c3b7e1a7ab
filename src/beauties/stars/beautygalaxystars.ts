/*
 * Draws one page of the sky from the data it is handed. Updating a page picks the group for its
 * template, clears out what an earlier build left there, and walks the place nodes in order,
 * putting a star on each and a line back to the one before. Taps travel the other way: a star
 * reports its position, and the page number is added before the page's own callback hears of it.
 * The list of stars follows the same order as the places, so a single face can be changed later
 * without a rebuild.
 */
import { Component, type Label, Node, type Picture, Sprite } from '../../engine';
import type { Prefab } from '../../shell/widgets/cells';
import { beautygalaxystar } from './beautygalaxystar';
import type { GridMap } from './galaxy';

/** One page of the sky; an entry without a name stands for a constellation that isn't open. */
export interface StarPage {
  readonly open: boolean;
  readonly gridMap?: GridMap;
  readonly firstGridId?: number | string;
  readonly template?: number;
  readonly onClickStar?: (page: number, position: number, openPicker?: boolean) => void;
  readonly emptySlots?: readonly number[];
  readonly isFillPage?: (page: number) => boolean;
  /** The star that is marked from the start. */
  readonly marked?: number;
}

const LINE_OPACITY = 50;
const LINE_SHARE = 0.7;
/** What a build leaves in its group. */
const [STAR, LINE] = ['star', 'line'];

/** A constellation: its stars, the lines between them, and behind them the thing that it is named after. */
export class beautygalaxystars extends Component {
  nodeStarGroup!: Node[];
  lblNotOpen!: Label;
  sprSign!: Sprite;
  prfbStar: Prefab | null = null;
  sprfLinkLine!: Picture;
  /** What the constellations are named after, by page. */
  sprfSigns: ((page: number) => Picture) | null = null;
  index = 0;
  private stars: beautygalaxystar[] = [];
  private page: StarPage = { open: false };

  updateItem(index: number, page: StarPage): void {
    this.index = index;
    this.page = page;
    this.lblNotOpen.node.active = !page.open;
    this.sprSign.node.active = page.open;
    // An item may be given another page with another template, so each group is hidden first and
    // only the one that has been built is shown again.
    for (const group of this.nodeStarGroup) group.active = false;
    if (page.open) this.setData();
  }

  private setData(): void {
    const { index, page } = this;
    const group = this.nodeStarGroup[page.template ?? 0];
    this.sprSign.picture = this.sprfSigns?.(index) ?? null;
    this.stars = [];
    if (!group) return;
    // The list is copied because destroying a child may change it during the loop; the place nodes
    // have other names and stay.
    for (const child of [...group.children]) if (child.name === STAR || child.name === LINE) child.destroy();
    const isFillPage = page.isFillPage?.(index) ?? false;
    let before: Node | null = null;
    for (let k = 0; ; k++) {
      const place = group.getChild(`pos${k}`);
      if (!place) break;
      if (before) this.drawLine(group, before, place);
      // The red point comes after the star's data, since putting in a face switches it off.
      this.createStar(group, place, k).setRedPoint(isFillPage && (page.emptySlots?.includes(k) ?? false));
      before = place;
    }
    group.active = true;
  }
  private createStar(group: Node, { x, y }: Node, k: number): beautygalaxystar {
    const { gridMap, firstGridId, marked } = this.page;
    const node = this.prfbStar!().setPosition(x, y);
    node.name = STAR;
    group.addChild(node, 1);
    const star = node.getComponent(beautygalaxystar)!;
    // Grid numbers run on from the first one: with 6 as the first, the star at k = 2 reads record
    // 8. A missing record gives 0, an empty star.
    const beauty = gridMap?.[Number(firstGridId) + k]?.ibeautyid ?? 0;
    star.setData(k, beauty, (position, openPicker) => this.onClickStar(position, openPicker), marked === k);
    this.stars.push(star);
    return star;
  }
  private drawLine(group: Node, a: Node, b: Node): void {
    const line = new Node(LINE).setPosition((a.x + b.x) / 2, (a.y + b.y) / 2);
    line.addComponent(Sprite).picture = this.sprfLinkLine;
    // Stars 100 apart and a picture 50 high give 100 / 50 * 0.7 = 1.4, so the line is 70 long and
    // leaves a gap of 15 at both ends.
    line.scaleY = (Math.hypot(a.x - b.x, a.y - b.y) / line.height) * LINE_SHARE;
    line.opacity = LINE_OPACITY;
    // The picture is stretched along its height, hence the quarter turn: a slope of 45 degrees
    // becomes 135. Swapping the two ends changes nothing, and two stars straight above each other
    // give 0 or 180, upright either way.
    line.angle = (Math.atan((a.y - b.y) / (a.x - b.x)) * 180) / Math.PI + 90;
    group.addChild(line);
  }

  updateStarFace(beautyId: number, position: number): void {
    this.stars[position]?.replaceBeautyFace(beautyId);
  }
  onClickStar(position: number, openPicker?: boolean): void {
    this.page.onClickStar?.(this.index, position, openPicker);
  }
}
