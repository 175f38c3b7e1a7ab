import { Button, Component, type Node, nodeAt, type Point, stage, type TouchEvent } from '../engine';
import { createClickEffect } from './taps';

/** What lies over a scene: the veil below a panel, a guide or a message of the whole game, and whoever introduces himself. */
const COVERS = ['blacklayer', 'petals', 'petskinaward'];
export const isSceneCovered = (): boolean =>
  stage.trees().some(({ children }) => children.some((child) => child.active && COVERS.some((name) => child.getComponent(name))));

/** What hears a touch only to keep it from others, or can't be used now. */
const isDeaf = (node: Node): boolean =>
  node === stage.scene ||
  node.name === 'blocknode' ||
  node.getComponent(blacklayer)?.leadsOut === false ||
  node.getComponent(Button)?.interactable === false;
/** Points across the screen and down at which large touchable things are looked for; small ones are looked for one by one. */
const [ACROSS, DOWN] = [5, 3];

/** Whether a finger finds anything on the screen that may answer it. */
export function isAnythingToTouch(): boolean {
  const { width, height } = stage.size;
  const answers = ({ x, y }: Point): boolean => {
    const node = Math.abs(x) < width / 2 && Math.abs(y) < height / 2 ? nodeAt({ x, y }) : null;
    return node !== null && !isDeaf(node);
  };
  for (let i = 0; i < ACROSS * DOWN; i++) {
    const [column, row] = [i % ACROSS, Math.floor(i / ACROSS)];
    if (answers({ x: ((column + 0.5) / ACROSS - 0.5) * width, y: ((row + 0.5) / DOWN - 0.5) * height })) return true;
  }
  const buttons = stage.trees().flatMap((tree) => tree.getComponentsInChildren(Button));
  return buttons.some(({ node }) => {
    const { x, y, width: wide, height: high } = node.worldBox();
    return node.activeInHierarchy && answers({ x: x + wide / 2, y: y + high / 2 });
  });
}

/** Whose veil it is; a panel says whether a tap beside it closes it. */
type Owner = Component & { readonly bHideClickOut?: boolean };

/** The dark veil below a panel: it holds every touch back and may tell of taps beside the panel. */
export class blacklayer extends Component {
  bg!: Node;
  private target: Owner | null = null;
  private callback: (() => void) | null = null;

  override onLoad(): void {
    this.node.listen('touchend', (event: TouchEvent) => {
      event.stopPropagation();
      createClickEffect(event.point.x, event.point.y);
      this.callBack();
    });
    this.node.listen('touchmove', (event: TouchEvent) => event.stopPropagation());
  }
  override onEnable(): void {
    if (this.bg.opacity > 0) stage.veils.push(this.node);
  }
  override onDisable(): void {
    const at = stage.veils.indexOf(this.node);
    if (at >= 0) stage.veils.splice(at, 1);
  }
  /** Covers the window also below a panel that belongs to another one, which may be smaller and stand elsewhere. */
  override onResize(): void {
    const { node, bg } = this;
    if (!node.parent || !stage.scene) return;
    const middle = stage.scene.toWorld({ x: 0, y: 0 });
    const at = node.parent.toNode(middle);
    const unit = node.parent.toNode({ x: middle.x + 1, y: middle.y }).x - at.x;
    node.setPosition(at.x, at.y);
    // A finger on the page's curtains is beside the panel, too.
    const { width, height } = stage.window;
    for (const each of [node, bg]) each.setSize((width / stage.pixels) * unit, (height / stage.pixels) * unit);
  }

  /** 0 to 255. */
  addShadow(opacity: number): void {
    this.bg.opacity = opacity;
  }
  /** Whether a tap on it closes what lies above. */
  get leadsOut(): boolean {
    return this.target !== null && this.target.bHideClickOut !== false;
  }
  setCallBack(target: Owner, callback: () => void): void {
    this.target = target;
    this.callback = callback;
  }
  callBack(): void {
    if (this.target) this.callback?.call(this.target);
  }
}
