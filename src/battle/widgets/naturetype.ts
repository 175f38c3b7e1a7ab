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
    if (!(this.type >= 1 && this.type <= ELEMENTS)) return;
    const name = `attribute${this.type}${gray ? '_gray' : ''}`;
    const sprite = this.getComponent(Sprite);
    if (sprite) sprite.picture = resmanager.picture('smallicon', name);
    this.node.stopAllActions();
    this.node.opacity = 255;
    if (!gray && differs) this.node.runAction(repeat(sequence(fadeTo(1, 150), fadeTo(1, 255))));
  }
}
