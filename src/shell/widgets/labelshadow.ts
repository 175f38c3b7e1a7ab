/*
 * Keeps a grey, fainter copy of a text's Label just behind it, as a sibling of the text's node.
 * The copy is made once on load, and `follow` then brings it up to date on enabling, late in each
 * frame and after `setString`. As a sibling it does not leave with the text, so disabling takes it
 * out of the parent and destroying the component destroys it.
 */
import { Component, Label, type LabelStyle, Node } from '../../engine';

const DROP = 6;
const FAINT = 0.5;

/** A drop shadow below a text; it goes wherever the text goes. */
export class labelshadow extends Component {
  private shadow: Label | null = null;
  private style: Readonly<LabelStyle> | null = null;

  override onLoad(): void {
    if (!this.getComponent(Label)) return;
    const node = new Node('shadow');
    node.color = '#808080';
    this.shadow = node.addComponent(Label);
  }
  override onEnable(): void {
    this.follow();
  }
  override lateUpdate(): void {
    this.follow();
  }
  override onDisable(): void {
    this.shadow?.node.removeFromParent();
  }
  override onDestroy(): void {
    this.shadow?.node.destroy();
  }

  private follow(): void {
    const { node, shadow } = this;
    const own = this.getComponent(Label);
    if (!own || !shadow || !node.parent) return;
    // Taking the text's own index puts the shadow before it among the children, so the text is
    // drawn on top.
    if (shadow.node.parent !== node.parent) node.parent.insertChild(shadow.node, node.parent.children.indexOf(node));
    // Compares the style objects themselves, so the style is set again only when the label holds
    // another object.
    if (own.style !== this.style) shadow.setStyle(own.style);
    this.style = own.style;
    shadow.text = own.text;
    shadow.node.setSize(node.width, node.height).setPosition(node.x, node.y - DROP);
    shadow.node.opacity = node.opacity * FAINT;
    Object.assign(shadow.node, { scaleX: node.scaleX, scaleY: node.scaleY, angle: node.angle });
    if (shadow.node.anchorX !== node.anchorX || shadow.node.anchorY !== node.anchorY)
      shadow.node.setAnchor(node.anchorX, node.anchorY);
  }
  setString(text: string): void {
    const own = this.getComponent(Label);
    if (own) own.text = text;
    this.follow();
  }
}
