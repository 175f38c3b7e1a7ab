import { generalCard, type Quality } from '../../art/kit';
import { petType } from '../../data/constants';
import { getRolePicUrl } from '../../data/datamanager';
import { Component, type Label, type Node, type Sprite, scaleTo } from '../../engine';
import { resmanager } from '../../shell/resmanager';

/** A costume as its card shows it. */
export interface SkinLook {
  readonly general: number;
  readonly skin: number;
  readonly name: string;
  readonly quality: number;
  readonly attr?: string;
  readonly isOwned: boolean;
}
const SMALL = 0.8;
const DARK = '#14140F';
/** The look that everybody comes with has no quality. */
const PLAIN = 3;

/** A general in one of his costumes; a shadow where the player doesn't have it. */
export class petskincard extends Component {
  card!: Sprite;
  icon!: Sprite;
  titlename!: Label;
  frame!: Node;
  look!: SkinLook;

  show(look: SkinLook): void {
    this.look = look;
    this.card.picture = generalCard((look.quality || PLAIN) as Quality, this.node.width, this.node.height);
    const name = getRolePicUrl(look.general, petType.petBody, look.skin);
    this.icon.picture = resmanager.picture('rolehead', name);
    this.icon.node.color = look.isOwned ? '#ffffff' : DARK;
    this.titlename.text = look.name;
    this.node.scale = SMALL;
  }
  setSelected(selected: boolean): void {
    this.frame.active = selected;
    this.node.stopAllActions();
    this.node.runAction(scaleTo(0.15, selected ? 1 : SMALL));
  }
}
