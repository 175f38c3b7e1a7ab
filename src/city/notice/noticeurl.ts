import { NOTICE_EXT_DATA_TYPE } from '../../data/constants';
import { type Button, Component, type Label, type Node, type RichText } from '../../engine';
import { setButtonString } from '../../shell/nodes';

/** Above and below a link, so that a finger finds it. */
const AIR = 20;

/** A row below a notice: a text, a button that leads to a scene, or a link to a page. */
export class noticeurl extends Component {
  lblRich!: RichText;
  button!: Button;
  lblUrl!: Label;
  underline!: Node;
  private callback: (() => void) | null = null;
  private kind = 0;

  override onLoad(): void {
    // Letters that arrive late may need more lines.
    this.lblRich.node.listen('resize', () => this.lblRich.node.active && this.fitText(), this);
  }
  private fitText(): void {
    this.node.setSize(this.lblRich.node.width, this.lblRich.node.height);
  }

  setCellType(kind: number): void {
    this.kind = kind;
    this.lblRich.node.active = kind === NOTICE_EXT_DATA_TYPE.RICH_TEXT;
    this.button.node.active = kind === NOTICE_EXT_DATA_TYPE.BUTTON;
    this.lblUrl.node.active = kind === NOTICE_EXT_DATA_TYPE.URL;
  }
  /** The row takes the size of its text. */
  setText(text: string): void {
    if (this.kind === NOTICE_EXT_DATA_TYPE.RICH_TEXT) {
      this.lblRich.text = text;
      return this.fitText();
    }
    this.lblUrl.text = text;
    const { width, height } = this.lblUrl.node;
    this.node.setSize(width, height + AIR);
    this.scheduleOnce(() => {
      this.underline.width = this.lblUrl.node.width;
    }, 0.01);
  }
  setBtnLabel(text: string): void {
    setButtonString(this.button, text);
    this.node.setSize(this.button.node.width, this.button.node.height);
  }
  setCallback(callback: () => void): void {
    this.callback = callback;
  }
  onClick(): void {
    this.callback?.();
  }
}
