import { Visual } from '../component';
import type { Picture } from '../picture';

export type SpriteMode = 'simple' | 'slice' | 'tile' | 'fill';

/** Shaders that a sprite can be drawn with. */
export type SpriteEffect = 'none' | 'grey' | 'flash' | 'blur' | 'outline' | 'dissolve' | 'wave' | 'light';

/** Shows a picture in the node's box. */
export class Sprite extends Visual {
  private shown: Picture | null = null;
  private how: SpriteMode = 'simple';
  private shader: SpriteEffect = 'none';
  /** What the effect needs to know, 0 to 1. */
  private amount = 1;
  private fine = 1;
  private part = { kind: 'right' as 'right' | 'left' | 'up' | 'down' | 'radial', share: 1 };
  /** The node takes the size of every new picture. */
  fits = false;
  /** Light that is added instead of covering. */
  additive = false;
  /** Shade that takes away from the colours behind it and leaves them clear. */
  shading = false;

  get picture(): Picture | null {
    return this.shown;
  }
  set picture(picture: Picture | null) {
    if (picture === this.shown) return;
    const first = this.shown === null;
    this.shown = picture;
    const { node } = this;
    if (picture && this.fits) node.setSize(picture.width, picture.height);
    // A width or height that hasn't been set is taken from the first picture.
    else if (picture && first) node.setSize(node.width || picture.width, node.height || picture.height);
    this.touch();
  }
  get mode(): SpriteMode {
    return this.how;
  }
  set mode(mode: SpriteMode) {
    this.how = mode;
    this.touch();
  }
  /** A share of the picture's own fineness, for whoever shows a whole scenery smaller than it is for good. */
  get fineness(): number {
    return this.fine;
  }
  set fineness(share: number) {
    if (share === this.fine) return;
    this.fine = share;
    this.touch();
  }
  /** How much of a filled sprite is seen, and from where it grows. */
  get fill(): { readonly kind: 'right' | 'left' | 'up' | 'down' | 'radial'; readonly share: number } {
    return this.part;
  }
  setFill(share: number, kind = this.part.kind): void {
    const clamped = Math.max(0, Math.min(1, share));
    if (clamped === this.part.share && kind === this.part.kind) return;
    this.part = { kind, share: clamped };
    this.touch();
  }
  get effect(): SpriteEffect {
    return this.shader;
  }
  get effectAmount(): number {
    return this.amount;
  }
  setEffect(effect: SpriteEffect, amount = 1): void {
    if (effect === this.shader && amount === this.amount) return;
    this.shader = effect;
    this.amount = amount;
    this.touch();
  }
}
