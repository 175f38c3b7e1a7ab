import { Component, call, Layout, type Node, scaleTo, sequence, stage } from '../engine';

const FOLD = 0.3;
/** Width of the lower right corner, with the way to the campaign. */
const CORNER = 200;
/** Between the medals. */
const MOST_SPACE = 64;

/** Below: what the player owns, knows and leads. The bar folds towards its button. */
export class bottombar extends Component {
  bottomnode!: Node;
  medals!: Node;
  rightBtn!: Node;

  /** Unfolded, or on its way. */
  isShow = true;
  ismoving = false;

  override onResize(): void {
    const { children } = this.medals;
    const room = stage.size.width - stage.margin * 2 - CORNER - children.reduce((sum, child) => sum + child.width, 0);
    this.medals.getComponent(Layout)?.set({ spaceX: Math.min(MOST_SPACE, room / children.length) });
  }

  toggle(): void {
    if (this.isShow) this.playBottomMoveOut();
    else this.playBottomMoveIn();
  }
  playBottomMoveOut(): void {
    this.move(0.1, 'backIn', () => {
      this.isShow = false;
      this.bottomnode.active = false;
      this.rightBtn.angle = 180;
    });
  }
  private playBottomMoveIn(): void {
    this.bottomnode.active = true;
    this.move(1, 'backOut', () => {
      this.isShow = true;
      this.rightBtn.angle = 0;
    });
  }
  private move(width: number, ease: 'backIn' | 'backOut', done: () => void): void {
    if (this.ismoving) return;
    this.ismoving = true;
    const end = () => {
      this.ismoving = false;
      done();
    };
    this.bottomnode.runAction(sequence(scaleTo(FOLD, width, 1, ease), call(end)));
  }
}
