import { Component, type ProgressBar, Sprite } from '../../engine';

/** A spark at the end of a bar's fill; it hangs below the fill. */
export class progressbartail extends Component {
  progress!: ProgressBar;
  offset = 0;
  /** Gone when the bar is fuller than this. */
  invisiablePercent = 0.95;

  override update(): void {
    const fill = this.node.parent;
    if (!fill) return;
    const sprite = fill.getComponent(Sprite);
    // In `fill` mode only a part of the node's width is seen.
    const width = sprite?.mode === 'fill' ? fill.width * sprite.fill.share : fill.width;
    this.node.x = width - fill.anchorX * fill.width + this.offset;
    // Not `active`: the tail has to notice when the bar falls again.
    this.node.opacity = this.progress.progress > this.invisiablePercent ? 0 : 255;
  }
}
