/*
 * Cuts a view's contents down to the node's box, as a rectangle or an ellipse. The same graphics
 * object is the part's display and the view's mask, from construction until the part is freed.
 */
import { Graphics } from 'pixi.js';
import { Mask } from '../../engine/widgets/mask';
import { type Part, View } from '../view';

/** Hides what stands out of the node's box. */
class MaskPart implements Part {
  readonly display = new Graphics();
  private drawn = '';

  constructor(
    private readonly mask: Mask,
    private readonly view: View,
  ) {
    view.mask = this.display;
  }
  refresh(): void {
    const { width, height, anchorX, anchorY } = this.mask.node;
    const key = [this.mask.shape, width, height, anchorX, anchorY].join();
    if (key === this.drawn) return;
    this.drawn = key;
    // The upper left corner, with y downward: a height of 100 and an anchorY of 0.25 give -75, so
    // 25 lie below the node's origin.
    const [x, y] = [-anchorX * width, (anchorY - 1) * height];
    this.display.clear();
    if (this.mask.shape === 'ellipse') this.display.ellipse(x + width / 2, y + height / 2, width / 2, height / 2);
    else this.display.rect(x, y, width, height);
    this.display.fill('#ffffff');
    // Long contents are drawn as far as the window shows them.
    for (const child of this.view.children) if (child instanceof View) child.childChanged();
  }
  free(): void {
    this.view.mask = null;
  }
}

export default [Mask, (mask: Mask, view: View) => new MaskPart(mask, view)] as const;
