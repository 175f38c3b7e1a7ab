import { Component, Mask, ProgressBar } from '../../engine';

/** A window that is as wide as the filled part of its bar, so that what it holds shines only there. */
export class progressbarfollower extends Component {
  progressbar?: ProgressBar;
  isAutoUpdate = false;
  /** Seconds between two looks at the bar. */
  updateSpeed = 0.01;
  private maxLength = 0;

  override onLoad(): void {
    this.progressbar = this.node.parent?.getComponent(ProgressBar) ?? this.progressbar;
    this.maxLength = this.node.width;
    if (this.isAutoUpdate && this.getComponent(Mask)) this.schedule(this.follow, this.updateSpeed);
  }
  private readonly follow = () => {
    if (this.progressbar) this.node.width = this.maxLength * this.progressbar.progress;
  };
}
