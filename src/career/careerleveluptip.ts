import {
  type Action,
  Component,
  call,
  delay,
  fadeIn,
  fadeOut,
  type Node,
  on,
  scaleTo,
  sequence,
  type TouchEvent,
  together,
} from '../engine';
import type { simpleani } from '../shell/widgets/simpleani';
import type { Rank } from './careerclasslevel';
import type { careerlevelflag } from './careerlevelflag';

/** Seconds in which a flag drops, and in which it is looked at. */
const DROP = 0.45;
const LOOK = 1.2;
const BURN = 0.5;
const FADE = 0.5;

/** Over everything: the flag of the old class burns away, and that of the new one hangs in its place. */
export class careerleveluptip extends Component {
  flag!: careerlevelflag;
  fire!: simpleani;
  words!: Node;

  override onLoad(): void {
    // Nothing below can be touched meanwhile.
    this.node.listen('touchend', (event: TouchEvent) => event.stopPropagation());
  }

  show(old: Rank | null, now: Rank, onDone?: () => void): void {
    const { node, flag, words } = this;
    node.stopAllActions();
    node.active = true;
    node.opacity = 255;
    words.opacity = 0;
    this.fire.node.active = false;
    this.raise(old ?? now);
    const change = [delay(BURN), call(() => this.burn()), on(flag.node, fadeOut(BURN)), call(() => this.raise(now)), this.drop()];
    node.runAction(
      sequence(
        this.drop(),
        ...(old ? change : []),
        on(words, fadeIn(0.3)),
        delay(LOOK),
        fadeOut(FADE),
        call(() => this.finish(onDone)),
      ),
    );
  }

  private raise([badge, degree]: Rank): void {
    this.flag.updateShield(badge, degree, true);
  }
  private drop(): Action {
    const { node } = this.flag;
    const small = call(() => {
      node.scale = 0.4;
      node.opacity = 0;
    });
    return sequence(small, on(node, together(fadeIn(0.15), scaleTo(DROP, 2.2, 2.2, 'backOut'))));
  }
  private burn(): void {
    this.fire.node.active = true;
    this.fire.playAni('flagfight');
  }
  private finish(onDone?: () => void): void {
    this.node.active = false;
    onDone?.();
  }
}
