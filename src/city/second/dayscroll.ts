import { type Afloat, afloat, FAR, farSheets, landSheets, SECOND_MAP, type Sheet, skyPicture } from '../../art/secondmap';
import { Component, fadeIn, Node, type ScrollView, Sprite, services, stage } from '../../engine';

/** What lies so far beside the screen comes into sight with the next swipe. */
const NEAR = 40;
/** A low screen leaves out more of the sky than of the road. */
const CUT_BELOW = 0.13;
/** Share of the sky's picture that lies above the land. */
const SKYLINE = 0.49;

interface Leaf {
  readonly node: Node;
  readonly x: number;
  readonly sheet: Sheet;
  state: 'closed' | 'coming' | 'open';
}

/**
 * The painted scroll behind the places. What is in sight is painted before the curtain rises, the rest leaf by leaf while
 * the player looks. Mountains and sky pass more slowly than the land.
 */
export class dayscroll extends Component {
  list!: ScrollView;
  /** Who lives on the land. */
  people: readonly Node[] = [];
  private readonly sky = new Node('sky');
  private readonly far = new Node('far');
  private readonly land = new Node('land');
  private readonly leaves: Leaf[] = [];
  private readonly floating: { readonly node: Node; readonly x: number; readonly y: number; readonly drift: Afloat['drift'] }[] =
    [];
  private time = 0;

  override onLoad(): void {
    this.sky.addComponent(Sprite).picture = skyPicture();
    for (const layer of [this.sky, this.far, this.land]) this.node.addChild(layer);
    for (const [layer, sheets] of [
      [this.far, farSheets()],
      [this.land, landSheets()],
    ] as const) {
      for (const sheet of sheets) {
        const { width, height } = sheet.picture;
        const node = new Node('leaf').setPosition(sheet.x + width / 2, SECOND_MAP.height / 2 - sheet.y - height / 2);
        node.addComponent(Sprite).picture = sheet.picture;
        node.active = false;
        layer.addChild(node);
        this.leaves.push({ node, x: node.x, sheet, state: 'closed' });
      }
    }
    for (const node of this.people) this.land.addChild(node, 1);
    for (const thing of afloat()) this.letFloat(thing);
    this.follow();
    for (const leaf of this.leaves) if (this.distance(leaf) < NEAR) this.open(leaf);
  }

  /** It comes with the leaf that it hangs over. */
  private letFloat({ x, y, picture, drift }: Afloat): void {
    const { node: leaf } = this.leaves.findLast(({ sheet }) => sheet.x <= x)!;
    const node = new Node('afloat').setPosition(x - leaf.x, SECOND_MAP.height / 2 - y);
    node.addComponent(Sprite).picture = picture;
    leaf.addChild(node);
    this.floating.push({ node, x: node.x, y: node.y, drift });
  }
  override update(dt: number): void {
    this.time += dt;
    for (const { node, x, y, drift } of this.floating) {
      if (!node.activeInHierarchy) continue;
      const turn = (this.time / drift.seconds) * Math.PI * 2 + x;
      node.setPosition(x + Math.sin(turn / 2) * drift.x, y + Math.sin(turn) * drift.y);
    }
  }

  /** The map's height on the screen: the road stays in sight. */
  static get rise(): number {
    const free = stage.size.height - SECOND_MAP.height;
    return Math.min(0, free) * CUT_BELOW - free / 2;
  }

  private follow(): void {
    const { width, height } = stage.size;
    const at = this.list.content!.x;
    const rise = dayscroll.rise;
    this.land.setPosition(at, rise);
    // At both ends of the scroll the far things are at their ends, too.
    const share = (FAR.width - width) / Math.max(1, SECOND_MAP.width - width);
    this.far.setPosition(-width / 2 + (at + width / 2) * share, rise);
    const skyHeight = (height / 2 - rise) / SKYLINE;
    const skyWidth = Math.max(FAR.width, width);
    this.sky.setSize(skyWidth, skyHeight);
    this.sky.setPosition(this.far.x + skyWidth / 2, height / 2 - skyHeight / 2);
  }

  /** From the edge of the screen. */
  private distance({ node, x, sheet }: Leaf): number {
    return Math.abs(node.parent!.x + x) - sheet.picture.width / 2 - stage.size.width / 2;
  }
  private open(leaf: Leaf): void {
    leaf.state = 'open';
    leaf.node.active = true;
  }

  override lateUpdate(): void {
    this.follow();
    if (stage.isShown && !this.leaves.some(({ state }) => state === 'coming')) void this.unroll();
  }
  /** Paints the nearest leaf that is still closed. */
  private async unroll(): Promise<void> {
    const closed = this.leaves.filter(({ state }) => state === 'closed');
    const next = closed.sort((a, b) => this.distance(a) - this.distance(b))[0];
    if (!next) return;
    next.state = 'coming';
    await services.prepare([next.sheet.picture]);
    if (!this.isValid) return;
    this.open(next);
    if (this.distance(next) > 0) return;
    next.node.opacity = 0;
    next.node.runAction(fadeIn(0.3));
  }
}
