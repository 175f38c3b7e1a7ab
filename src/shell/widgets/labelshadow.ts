import { Component, Label, Node } from '../../engine';

const DROP = 6;

/** A drop shadow below a text. */
export class labelshadow extends Component {
  private shadow: Label | null = null;

  override onLoad(): void {
    const own = this.getComponent(Label);
    const { parent } = this.node;
    if (!own || !parent) return;
    const node = new Node('shadow').setSize(this.node.width, this.node.height).setAnchor(this.node.anchorX, this.node.anchorY);
    node.setPosition(this.node.x, this.node.y - DROP);
    node.color = '#808080';
    node.opacity = 128;
    this.shadow = node.addComponent(Label).setStyle(own.style);
    this.shadow.text = own.text;
    parent.insertChild(node, parent.children.indexOf(this.node));
  }
  setString(text: string): void {
    for (const label of [this.getComponent(Label), this.shadow]) if (label) label.text = text;
  }
  override onDestroy(): void {
    if (this.shadow?.isValid) this.shadow.node.destroy();
  }
}
