import { Button, Component, type Label, type Node, Sprite } from '../../engine';

const NAME = { y: -42, color: '#E1F0F0' };

/** Gives the small buttons beside a scene (awards, rankings, records, exchange) one look: a plate, its icon, a name below. */
export class systembutton extends Component {
  nodeIcon?: Node;
  lblName?: Label;
  defFontSize = 30;
  defLineHeight = 35;

  override onLoad(): void {
    const { node, nodeIcon, lblName } = this;
    if (keepSize(node)) node.scale = 1;
    const button = this.getComponent(Button);
    if (button) button.zoom = 1.05;
    if (nodeIcon) {
      keepSize(nodeIcon);
      nodeIcon.setAnchor(0.5, 0.5);
      nodeIcon.zIndex = 1;
    }
    if (!lblName) return;
    lblName.setStyle({ size: this.defFontSize, lineHeight: this.defLineHeight });
    lblName.node.setAnchor(0.5, 0.5);
    lblName.node.setPosition(0, NAME.y);
    lblName.node.color = NAME.color;
    lblName.node.zIndex = 2;
  }
}

/** As large as its picture; false for a node that shows none. */
function keepSize(node: Node): boolean {
  const picture = node.getComponent(Sprite)?.picture;
  if (picture) node.setSize(picture.width, picture.height);
  return Boolean(picture);
}
