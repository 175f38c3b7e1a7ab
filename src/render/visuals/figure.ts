import { Container, Matrix, Sprite, Texture } from 'pixi.js';
import type { FigureData, SkinPart } from '../../engine/figuredata';
import { Figure } from '../../engine/widgets/figure';
import { PictureSlot } from '../pictures';
import type { Part } from '../view';

const matrix = new Matrix();

/** One picture on one joint. */
class Limb extends Sprite {
  private worn: SkinPart | null = null;
  private readonly picture = new PictureSlot(() => this.dress());

  constructor(readonly bone: number) {
    super(Texture.EMPTY);
  }
  wear(part: SkinPart | null): void {
    if (part === this.worn) return;
    this.worn = part;
    this.picture.show(part?.picture ?? null);
    this.dress();
  }
  private dress(): void {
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
  }
}

/** A jointed figure: each slot is a sprite that follows its joint. */
class FigurePart implements Part {
  readonly display = new Container();
  private data: FigureData | null = null;
  private limbs: Limb[] = [];
  private version = -1;

  constructor(private readonly figure: Figure) {}

  refresh(): void {
    const { figure } = this;
    if (figure.data !== this.data) this.rebuild();
    if (!this.data) return;
    if (figure.version !== this.version) {
      this.version = figure.version;
      this.data.slots.forEach((slot, i) => {
        this.limbs[i].wear(figure.partOf(slot));
      });
    }
    for (const limb of this.limbs) limb.follow(figure.poses[limb.bone], figure.node.color);
  }

  private rebuild(): void {
    this.free();
    for (const limb of this.limbs) limb.destroy();
    this.data = this.figure.data;
    this.version = -1;
    const bones = new Map(this.data?.bones.map((bone, i) => [bone.name, i]));
    this.limbs = this.data?.slots.map((slot) => new Limb(bones.get(slot.bone) ?? 0)) ?? [];
    if (this.limbs.length) this.display.addChild(...this.limbs);
  }
  free(): void {
    for (const limb of this.limbs) limb.free();
  }
}

export default [Figure, (figure: Figure) => new FigurePart(figure)] as const;
