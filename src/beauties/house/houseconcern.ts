import { Component } from '../../engine';
import type { beautyhousescene } from './beautyhousescene';

/** One of the house's concerns. It sits on the scene's own node, where it finds the scene and through it the others. */
export abstract class houseconcern extends Component {
  protected get house(): beautyhousescene {
    return this.getComponent<beautyhousescene>('beautyhousescene')!;
  }
}
