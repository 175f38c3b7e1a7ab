import { Component, type Node, type Picture, type Sprite } from '../../engine';
import { type Condition, cappedQuality, Kind } from './conditions';

/** The sign of a condition; it lights up when one of the chosen generals meets it. */
export class pverewardsysicon extends Component {
  icon!: Sprite;
  /** Ticked off. */
  mark!: Node;
  /** Of the elements, of the qualities up to gold, and of what lies beyond. */
  elementFrames!: readonly Picture[];
  qualityFrames!: readonly Picture[];
  beyondFrame!: Picture;

  setData({ itype, iyval }: Condition, isMet: boolean): void {
    const frames: Readonly<Record<number, Picture | undefined>> = {
      [Kind.element]: this.elementFrames[iyval - 1],
      [Kind.quality]: this.qualityFrames[cappedQuality(iyval) - 1],
      [Kind.beyondGold]: this.beyondFrame,
    };
    this.icon.picture = frames[itype] ?? null;
    this.icon.setEffect(isMet ? 'none' : 'grey');
    this.mark.active = isMet;
  }
}
