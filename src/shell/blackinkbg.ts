import { Component, type Picture, type Sprite } from '../engine';

/** The wash of ink behind somebody who presents himself. */
export class blackinkbg extends Component {
  inkbg!: Sprite;
  private inkbgFrame: readonly Picture[] = [];

  setFrames(frames: readonly Picture[]): void {
    this.inkbgFrame = frames;
    this.setData(0);
  }
  /** Any other number than that of a frame shows the first. */
  setData(index: number): void {
    this.inkbg.picture = this.inkbgFrame[index] ?? this.inkbgFrame[0] ?? null;
  }
}
