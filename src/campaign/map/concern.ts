import { Component } from '../../engine';
import type { pvemainscene } from './pvemainscene';

/** One of the map's concerns. It sits on the scene's own node, where it finds the scene and through it the others. */
export abstract class concern extends Component {
  protected get scene(): pvemainscene {
    return this.getComponent<pvemainscene>('pvemainscene')!;
  }
}
