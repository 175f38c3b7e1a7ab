import { Container, Matrix, Sprite, Texture } from 'pixi.js';
import type { FigureData, SkinPart } from '../../engine/figuredata';
import { Figure } from '../../engine/widgets/figure';
import { PictureSlot } from '../pictures';
import type { Part, View } from '../view';

const matrix = new Matrix();

/** One picture on one joint. The old picture stays until the new one has been painted. */
class Limb extends Sprite {
  private wanted: SkinPart | null = null;
  private worn: SkinPart | null = null;
  private close = false;
  private picture = new PictureSlot(() => this.change());
  private next: PictureSlot | null = null;

  constructor(
    readonly bone: number,
    private readonly onDressed: () => void,
  ) {
    super(Texture.EMPTY);
  }
  get dressed(): boolean {
    return !this.picture.pending;
  }
  /** `close` asks for the finer picture that a figure needs near the player. */
  wear(part: SkinPart | null, close: boolean): void {
    if (part === this.wanted && close === this.close) return;
    this.wanted = part;
    this.close = close;
    this.next ??= new PictureSlot(() => this.change());
    this.next.show(part?.picture ?? null, close ? 2 : 1);
    this.dress();
  }
  private change(): void {
    this.dress();
    this.onDressed();
  }
  private dress(): void {
    if (this.next && !(this.next.pending && this.worn && this.dressed)) {
      const old = this.picture;
      this.picture = this.next;
      this.next = null;
      this.worn = this.wanted;
      old.free();
    }
    this.texture = this.picture.texture;
    this.visible = this.texture !== Texture.EMPTY;
  }
  /** The pivot of the picture lies on the joint. */
  follow({ a, b, c, d, tx, ty, opacity }: Figure['poses'][number], color: string): void {
    if (!this.worn) return;
    const { pivotX, pivotY, scale = 1 } = this.worn;
    // The figure's y points upward, the screen's downward: both mixed terms and the way change their sign.
    matrix.set(a * scale, -b * scale, -c * scale, d * scale, tx, -ty);
    matrix.tx -= matrix.a * pivotX + matrix.c * pivotY;
    matrix.ty -= matrix.b * pivotX + matrix.d * pivotY;
    this.setFromMatrix(matrix);
    this.alpha = opacity;
    this.tint = color;
  }
  free(): void {
    this.picture.free();
    this.next?.free();
  }
}

/** From this size on a puppet's own texture looks soft. */
const CLOSE = 1.25;

function isClose({ node }: Figure): boolean {
  let scale = 1;
  for (let at: typeof node | null = node; at; at = at.parent) scale *= Math.abs(at.scaleY);
  return scale > CLOSE;
}

/** A jointed figure: each slot is a sprite that follows its joint. */
class FigurePart implements Part {
  readonly display = new Container();
  private data: FigureData | null = null;
  private limbs: Limb[] = [];
  /** These hold the pictures that the running animations will switch to, so that they are painted in time. */
  private spares: PictureSlot[] = [];
  private version = -1;
  private close = false;

  constructor(private readonly figure: Figure) {}

  refresh(): void {
    const { figure } = this;
    if (figure.data !== this.data) this.rebuild();
    if (!this.data) return;
    const close = isClose(figure);
    if (figure.version !== this.version || close !== this.close) {
      this.version = figure.version;
      this.close = close;
      this.data.slots.forEach((slot, i) => {
        this.limbs[i].wear(figure.partOf(slot), close);
      });
      this.keepSpares();
    }
    for (const limb of this.limbs) limb.follow(figure.poses[limb.bone], figure.node.color);
    // A figure is shown only when all of its parts have been painted.
    if (!this.display.visible) this.display.visible = this.limbs.every((limb) => limb.dressed);
  }

  private keepSpares(): void {
    const { skins } = this.data!;
    const names = new Set(
      this.figure.playing.flatMap(({ swaps = [] }) => swaps.flatMap(({ keys }) => keys.map(([, name]) => name))),
    );
    let used = 0;
    for (const name of names) {
      const part = skins[this.figure.skin]?.[name] ?? skins.default[name];
      if (!part) continue;
      this.spares[used] ??= new PictureSlot(() => {});
      this.spares[used++].show(part.picture, this.close ? 2 : 1);
    }
    for (const spare of this.spares.splice(used)) spare.free();
  }

  private rebuild(): void {
    this.free();
    for (const limb of this.limbs) limb.destroy();
    this.display.visible = false;
    this.data = this.figure.data;
    this.version = -1;
    const bones = new Map(this.data?.bones.map((bone, i) => [bone.name, i]));
    this.limbs = this.data?.slots.map((slot) => new Limb(bones.get(slot.bone) ?? 0, () => this.refresh())) ?? [];
    if (this.limbs.length) this.display.addChild(...this.limbs);
  }
  free(): void {
    for (const slot of [...this.limbs, ...this.spares]) slot.free();
    this.spares = [];
  }
}

export default [
  Figure,
  (figure: Figure, view: View) => {
    view.isSolid = true;
    return new FigurePart(figure);
  },
] as const;
