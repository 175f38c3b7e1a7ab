import { petType } from '../data/constants';
import { getRolePicUrl } from '../data/datamanager';
import { answering, Component, type Label, type Node, type Picture, type Sprite, scaleTo, type TouchEvent } from '../engine';
import { createRedPoint } from '../shell/factories';
import { numbertoChange } from '../shell/numbers';
import { resmanager } from '../shell/resmanager';
import type { AtlasKey } from '../shell/resourcetables';
import { answerTap } from '../shell/taps';
import { setShader } from '../shell/widgets/shaderutils';

type CellCallback = (cell: never) => void;

/** What a list entry may say about the looks and the behaviour of its cell. */
export interface CellOptions {
  clickCallback?: { target: unknown; callback: CellCallback };
  canClickShowDetail?: boolean;
  bgAndIconColor?: string;
  isShowBg?: boolean;
  itemIsSelected?: boolean;
  replaceSelectSprite?: Picture;
  showSquBg?: boolean;
  redPoint?: boolean;
}

const GREY = '#969696';
const WHITE = '#ffffff';
const PRESS_TAG = 990002;
/** Sides of the icon in a frame of 100. */
const THING = 80;
const HEAD = 90;

interface Part {
  node: Node | null;
  /** What was asked of the part before its looks had come. */
  readonly waiting: ((node: Node) => void)[];
}

/** What the cells of things and the heads of players share: an icon on a ground, a count, marks, and a tap. */
export abstract class iconcell extends Component {
  bg!: Sprite;
  icon!: Sprite;
  numlab!: Label;
  squbg!: Node;
  /** Takes the touches: the whole cell, also where the ground is hidden. */
  touch!: Node;

  canClickShowDetail = true;
  bAcquireWayPanel = false;
  bLongEnable = true;
  enable = false;
  index = 0;

  protected id = 0;
  protected num: number | null = null;
  protected target: unknown = null;
  protected callback: CellCallback | null = null;
  private redpoint: Node | null = null;
  private readonly parts = new Map<string, Part>();

  override onLoad(): void {
    this.touch.listen('touchstart', this.onTouchStart, this);
    this.touch.listen('touchend', this.onTouchEnd, this);
    this.touch.listen('touchcancel', this.onTouchCancel, this);
    answering.set(this.touch, () => this.answers);
  }

  // ---- touch

  /** Whether a tap does anything; otherwise what lies below the cell may use it. */
  protected get answers(): boolean {
    return this.callback !== null;
  }
  protected onTouchStart(_event: TouchEvent): void {
    if (this.answers) this.press(0.92);
  }
  protected onTouchCancel(): void {
    this.press(1);
  }
  protected onTouchEnd(event: TouchEvent): void {
    this.press(1);
    if (!this.answers) return;
    event.stopPropagation();
    answerTap({ touch: event });
  }
  private press(scale: number): void {
    const { node } = this.icon;
    if (node.scale === scale && !node.hasActions(PRESS_TAG)) return;
    node.stopActionByTag(PRESS_TAG);
    node.runAction(scaleTo(0.07, scale), PRESS_TAG);
  }
  protected callBack(): void {
    this.callback?.call(this.target, this as never);
  }

  /** The callback gets the cell. */
  setCallBack(target: unknown, callback?: CellCallback | null): void {
    this.target = target;
    this.callback = callback ?? null;
  }
  setEnable(enable: boolean): void {
    this.enable = enable;
  }
  setCanClickShowDetail(enable: boolean): void {
    this.canClickShowDetail = enable;
  }
  setLongEnable(enable: boolean): void {
    this.bLongEnable = enable;
  }

  // ---- parts that few cells need, built when first asked for

  /** Runs `run` with the part, now or when its looks have loaded; then in the order of the requests. */
  protected withPart(path: string, place: (node: Node) => void, run: (node: Node) => void): void {
    const known = this.parts.get(path);
    if (known) return known.node ? run(known.node) : void known.waiting.push(run);
    const part: Part = { node: null, waiting: [run] };
    this.parts.set(path, part);
    resmanager.loadPrefabAsyn(path, (prefab) => {
      if (!this.isValid) return;
      part.node = prefab();
      place(part.node);
      for (const each of part.waiting.splice(0)) each(part.node);
    });
  }
  protected hasPart(path: string): boolean {
    return this.parts.has(path);
  }
  /** Hides nothing that was never asked for. */
  protected showPart(path: string, place: (node: Node) => void, visible: boolean, run?: (node: Node) => void): void {
    if (!visible && !this.hasPart(path)) return;
    this.withPart(path, place, (node) => {
      node.active = visible;
      run?.(node);
    });
  }

  /** A lit frame that moves, as around the player's own entry. */
  showFramEffect(visible: boolean): void {
    this.showPart('item/itemframeffect', (node) => this.node.addChild(node.setPosition(0, -1)), visible);
  }
  /** Where the red dot sits. */
  protected get redPointPlace(): { parent: Node; x: number; y: number } {
    return { parent: this.node, x: 50, y: 50 };
  }
  showRedPoint(visible: boolean): void {
    const { parent, x, y } = this.redPointPlace;
    if (visible) this.redpoint ??= createRedPoint(parent, x, y);
    if (this.redpoint) this.redpoint.active = visible;
  }

  // ---- pictures

  /** A missing atlas leaves the sprite as it is. */
  protected draw(sprite: Sprite, atlas: AtlasKey, name: string, index = 0): void {
    const picture = resmanager.picture(atlas, name, index);
    if (picture) sprite.picture = picture;
  }
  /** A thing lies in the middle of its frame. */
  protected drawThing(atlas: AtlasKey, name: string): void {
    this.draw(this.icon, atlas, name);
    this.icon.node.setSize(THING, THING);
  }
  /** A head fills the frame down to its lower edge. */
  protected drawHead(atlas: AtlasKey, name: string, index = 0): void {
    this.draw(this.icon, atlas, name, index);
    this.icon.node.setSize(HEAD, HEAD);
  }
  /** The head of a monster: that of the general he looks like. */
  setMonsterCF(monster: { general_id: number | string }): void {
    this.drawHead('pethead', getRolePicUrl(monster.general_id, petType.petHead));
  }

  // ---- the count

  protected showCount(count: number | string | null | undefined): void {
    this.numlab.node.active = count != null;
    if (count == null) {
      // Lists may show the label all the same, but not with the count of what the cell held before.
      this.numlab.text = '';
      return;
    }
    this.num = Number(count);
    this.numlab.text = numbertoChange(this.num);
  }
  private moveNum(anchorX: number, place: { x?: number; y?: number }): void {
    const { node } = this.numlab;
    node.setAnchor(anchorX, 0).setPosition(place.x ?? node.x, place.y ?? node.y);
  }
  moveNumToLeft(): void {
    this.moveNum(0, { x: -50 });
  }
  moveNumToTop(): void {
    this.moveNum(0, { y: 24 });
  }
  moveNumToCenter(): void {
    this.moveNum(0.5, { x: 0 });
  }

  // ---- colours

  setBgVisible(visible: boolean): void {
    this.bg.node.active = visible;
  }
  setGray(): void {
    this.icon.node.color = GREY;
  }
  setWhite(): void {
    this.icon.node.color = WHITE;
  }
  /** Without any colour, as what can't be had. */
  setShaderGray(): void {
    for (const sprite of [this.bg, this.icon]) setShader(sprite, 'gray');
  }
  setBgAndIconColor(color: string): void {
    this.bg.node.color = color;
    this.icon.node.color = color;
  }
  setBgAndIconColor_white(): void {
    this.setBgAndIconColor(WHITE);
    for (const sprite of [this.bg, this.icon]) sprite.setEffect('none');
  }
  scaleBg(scale: number): void {
    this.bg.node.scale = scale;
  }

  getItemId(): number {
    return this.id;
  }
  getItemNum(): number | null {
    return this.num;
  }
}
