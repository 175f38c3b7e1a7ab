import { Component, fadeTo, repeat, Sprite, sequence } from '../../engine';
import { resmanager } from '../../shell/resmanager';

const ELEMENTS = 3;

/** The element of the fighter on stage: grey when the other's holds it down, pulsing when it holds down the other's. */
export class naturetype extends Component {
  type = 0;
  isgray = false;

  setNatureType(category: number): void {
    this.type = category || 0;
    this.setNatureIconShow(false);
  }
  setNatureIconShow(gray: boolean, differs = false): void {
    this.isgray = gray;
    const known = this.type >= 1 && this.type <= ELEMENTS;
    const name = `attribute${this.type}${gray ? '_gray' : ''}`;
    const sprite = this.getComponent(Sprite);
    // Whoever stands outside the ring of elements must not keep the sign of the one before him.
    if (sprite) sprite.picture = known ? resmanager.picture('smallicon', name) : null;
    this.node.stopAllActions();
    this.node.opacity = 255;
    if (known && !gray && differs) this.node.runAction(repeat(sequence(fadeTo(1, 150), fadeTo(1, 255))));
  }
}
