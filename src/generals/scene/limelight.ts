import { type HomeName, homeOf, lampLight, landMarks, landSky, sideCurtain } from '../../art/limelight';
import { Component, delay, fadeOut, Node, type Picture, remove, Sprite, sequence } from '../../engine';
import type { weather } from './weather';

/** Long enough for the next land to be painted behind the one that goes. */
const REST = 0.15;
const CHANGE = 0.3;

/** What makes the stage the general's own: his land, the lamp behind him, the curtains, what flies in the air. */
export class limelight extends Component {
  sky!: Sprite;
  /** The disc of light; it follows the general, between the sky and what stands before it. */
  lamp!: Sprite;
  marks!: Sprite;
  curtains!: Sprite[];
  weather!: weather;
  /** Where the general stands. */
  spot!: Node;
  private home: HomeName | null = null;

  show(general: number): void {
    const home = homeOf(general);
    if (home === this.home) return;
    const changes = this.home !== null;
    this.home = home;
    const turn = (sprite: Sprite, picture: Picture) => {
      if (changes) leave(sprite);
      sprite.picture = picture;
    };
    turn(this.sky, landSky(home));
    turn(this.lamp, lampLight(home));
    turn(this.marks, landMarks(home));
    for (const curtain of this.curtains) turn(curtain, sideCurtain(home));
    this.weather.show(home);
  }

  override lateUpdate(): void {
    const { node } = this.lamp;
    node.x = node.parent!.toNode(this.spot.toWorld({ x: 0, y: 0 })).x;
  }
}

/** The old picture stays for a moment in front of the new one, and fades. */
function leave({ node, picture, mode }: Sprite): void {
  const old = new Node('leaving').setSize(node.width, node.height).setAnchor(node.anchorX, node.anchorY);
  old.setPosition(node.x, node.y);
  old.scaleX = node.scaleX;
  const sprite = old.addComponent(Sprite);
  sprite.mode = mode;
  sprite.picture = picture;
  const siblings = node.parent!.children;
  node.parent!.insertChild(old, siblings.indexOf(node) + 1);
  old.runAction(sequence(delay(REST), fadeOut(CHANGE), remove()));
}
