import { roomOf, roomPicture } from '../../art/rooms';
import { getBeautyNatureInt } from '../../data/datamanager';
import { Component, fadeOut, Node, type Picture, Sprite, stage } from '../../engine';
import type { weather } from '../../generals/scene/weather';

/** What lies behind one of the two kinds of window. */
export interface Background {
  readonly node: Node;
  readonly room: Sprite;
  readonly air: weather;
  readonly size: readonly [width: number, height: number];
}

const CHANGE = 0.25;
const BREATH = 4;

/** Her room: a round window for the gentle and the charming, an open front for the witty and the bold. */
export class houseroom extends Component {
  bglist!: readonly [Background, Background];
  /** The light behind her, which breathes; it flares while one room becomes another. */
  lamp!: Node;
  flash!: Node;
  private shown = 0;
  private time = 0;

  show(beauty: number): void {
    if (beauty === this.shown) return;
    const isFirst = this.shown === 0;
    this.shown = beauty;
    if (isFirst || !stage.screen) return this.change(beauty);
    // The old room stays until the next one has been painted.
    const rehearsal = new Node('rehearsal');
    rehearsal.addComponent(Sprite).picture = this.pictureOf(beauty);
    void stage.screen.rehearse(rehearsal, true).then(() => {
      if (!this.isValid || this.shown !== beauty) return;
      this.change(beauty);
      this.flare();
    });
  }
  private pictureOf(beauty: number): Picture {
    return roomPicture(beauty, getBeautyNatureInt(beauty) % 2 === 1);
  }
  private change(beauty: number): void {
    const open = getBeautyNatureInt(beauty) % 2;
    const { air: kind } = roomOf(beauty);
    for (const [i, { node, room, air, size }] of this.bglist.entries()) {
      node.active = i === open;
      room.picture = i === open ? this.pictureOf(beauty) : null;
      air.node.active = i === open && kind !== undefined;
      if (kind) air.blow(kind, ...size);
    }
  }
  private flare(): void {
    this.flash.stopAllActions();
    this.flash.active = true;
    this.flash.opacity = 255;
    this.flash.runAction(fadeOut(CHANGE * 2));
  }
  override update(dt: number): void {
    this.time += dt;
    this.lamp.opacity = 170 + 70 * Math.sin((this.time / BREATH) * Math.PI * 2);
  }
}
