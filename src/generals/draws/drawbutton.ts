import { getTips } from '../../data/configdata';
import { type DrawCost, getItemSpriteFrame } from '../../data/datamanager';
import { Button, type ButtonState, Component, type Label, type Picture, type Sprite } from '../../engine';

/** Colours of a price: one that can be paid, and one that can't. */
const PAID = '#FBE2AD';
const LACKING = '#FF6A50';

/** A button that tears posters or pours oil: how many, and below it what that costs; "free" stands alone, in another colour. */
export class drawbutton extends Component {
  lblTitle!: Label;
  iconCost!: Sprite;
  lblCost!: Label;
  /** Faces of a draw that is paid for, and of a free one; and the colours of what is written on them. */
  faces: readonly Partial<Record<ButtonState, Picture>>[] = [];
  inks: readonly string[] = [];
  private free = false;
  private caption = '';

  show(cost: DrawCost | null): void {
    const isFree = Boolean(cost?.isFree) && cost?.amount === 1;
    this.caption ||= this.lblTitle.text;
    this.lblTitle.text = isFree ? getTips('free') : this.caption;
    this.lblTitle.node.y = isFree ? 2 : 13;
    this.iconCost.node.active = this.lblCost.node.active = !isFree;
    if (isFree !== this.free) this.dress(isFree);
    if (cost) this.price(cost);
  }
  private dress(isFree: boolean): void {
    this.free = isFree;
    const button = this.getComponent(Button);
    const face = this.faces[isFree ? 1 : 0];
    // What it costs now, nobody can have meant a moment ago.
    button?.renew();
    if (!button?.sprite || !face) return;
    button.pictures = face;
    button.sprite.picture = face.normal ?? button.sprite.picture;
    this.lblTitle.node.color = this.inks[isFree ? 1 : 0] ?? this.lblTitle.node.color;
  }
  price({ itemID, amount, isLack }: Omit<DrawCost, 'isFree'>): void {
    const button = this.getComponent(Button);
    if (button) button.price = this.free ? '' : `${itemID}:${amount}`;
    this.iconCost.picture = getItemSpriteFrame(itemID) ?? this.iconCost.picture;
    this.lblCost.text = String(amount);
    this.lblCost.node.color = isLack ? LACKING : PAID;
  }
}
