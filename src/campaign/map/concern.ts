import { Component, stage } from '../../engine';
import type { pvemainscene } from './pvemainscene';

/** Seconds between two looks at what the player does. */
const LOOK = 0.3;

/** One of the map's concerns. It sits on the scene's own node, where it finds the scene and through it the others. */
export abstract class concern extends Component {
  protected get scene(): pvemainscene {
    return this.getComponent<pvemainscene>('pvemainscene')!;
  }
  /** After some seconds, and not before the player has closed what he has opened: one thing greets him at a time. */
  protected whenFree(run: () => void, seconds = LOOK): void {
    this.scheduleOnce(() => (stage.veils.length ? this.whenFree(run) : run()), seconds);
  }
}
