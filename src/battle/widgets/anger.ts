/*
 * Holds the anger value that subclasses fill and builds a flash for the node they name as `lamp`.
 */
import { type Action, Component, delay, type Node, on, sequence, tintTo } from '../../engine';

const LIT = '#ffffff';
export const AT_REST = '#c8c8c8';
const FULL = 100;

/** Keeps the anger of a fighter's beauty and flashes when it changes. */
export abstract class angerkeeper extends Component {
  beautyid = 0;
  protected angry = 0;
  protected maxangry = FULL;

  /** What flashes. */
  protected abstract get lamp(): Node;

  getBeautyId(): number {
    return this.beautyid;
  }
  getCurrentAngry(): number {
    return this.angry;
  }
  getMaxAngry(): number {
    return this.maxangry;
  }
  setCurrentAngry(angry: number): void {
    this.angry = angry;
  }
  getAngryProgress(): number {
    // Nothing is clamped here: 50 of 100 gives 0.5, and 120 would give 1.2.
    return this.angry / this.maxangry;
  }
  /**
   * Only builds the flash, 0.4 seconds in all; the caller has to run it.
   */
  tintAction(): Action {
    return on(this.lamp, sequence(tintTo(0.05, LIT), delay(0.3), tintTo(0.05, AT_REST)));
  }
}
