import { kitePicture } from '../../art/kites/kite';
import { Component, type Label, moveBy, type Node, repeat, rotateTo, type Sprite, sequence, together } from '../../engine';
import type { TFlyingKiteList } from '../../proto';
import { lookOf } from './kites';

/** Somebody's kite in the sky, with its owner's name below. */
export class flygledeship extends Component {
  ship!: Sprite;
  bg!: Node;
  lblName!: Label;
  sway!: Node;
  /** How wide a kite is drawn. */
  side = 150;
  /** Seconds of one rise and fall; no two kites sway alike. */
  pace = 3;
  entry: TFlyingKiteList | null = null;

  override start(): void {
    const { pace } = this;
    const swing = (up: number, angle: number) => together(moveBy(pace, 0, up, 'sineInOut'), rotateTo(pace, angle, 'sineInOut'));
    this.sway.runAction(repeat(sequence(swing(12, 3), swing(-12, -3))));
  }

  setEntry(entry: TFlyingKiteList): void {
    this.entry = entry;
    const picture = kitePicture(lookOf(entry.itype), this.side);
    this.ship.picture = picture;
    this.node.setSize(picture.width, picture.height);
    this.bg.y = -picture.height / 2 - 6;
    this.lblName.text = entry.snick;
  }
}
