import { Component } from '../component';
import type { Node } from '../node';
import type { ScrollView } from './scrollview';

const SHORTEST = 28;

/** Shows how far a list has been scrolled; its node is the track. It is gone when everything is in view. */
export class ScrollBar extends Component {
  list!: ScrollView;
  thumb!: Node;

  override onLoad(): void {
    this.refresh();
  }
  override lateUpdate(): void {
    this.refresh();
  }
  private refresh(): void {
    const { list, thumb, node } = this;
    if (!list.content) return;
    const across = list.horizontal && !list.vertical;
    const max = list.getMaxScrollOffset()[across ? 'x' : 'y'];
    // Some lists are a hair longer than their view so that they can be pulled; that is nothing to scroll.
    node.opacity = max > 8 ? 255 : 0;
    if (max <= 8) return;
    const length = across ? node.width : node.height;
    const view = (list.view ?? list.node)[across ? 'width' : 'height'];
    const size = Math.max(SHORTEST, (length * view) / (view + max));
    const share = Math.max(0, Math.min(1, list.getScrollOffset()[across ? 'x' : 'y'] / max));
    const at = (length - size) * (share - 0.5);
    if (across) thumb.setSize(size, thumb.height).setPosition(at, 0);
    else thumb.setSize(thumb.width, size).setPosition(0, -at);
  }
}
