import { Button, Component, stage } from '../../engine';

/** How high the buttons at the screen's foot reach, and how far above them names begin to fade. */
const [FOOT, FADE] = [80, 24];

/** What is written on the map isn't read through the names of the buttons at the screen's foot. */
export class mapwriting extends Component {
  override lateUpdate(): void {
    const above = this.node.worldBox().y + stage.size.height / 2 - FOOT;
    this.node.opacity = 255 * Math.max(0, Math.min(1, above / FADE));
    // What can't be seen leads nowhere.
    const button = this.getComponent(Button);
    if (button) button.enabled = above > 0;
  }
}
