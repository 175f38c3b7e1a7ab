import { Button, Component, type Label, type Node, type Picture, type Sprite } from '../../engine';
import { RED_DOT_ALREADY_LOOK, RED_DOT_INIT, RED_DOT_NO_LOOK } from '../../proto';
import type { Letter } from './letters';

/** Seals on a letter: still closed, read, and for the leader alone. */
type Seal = 'new' | 'read' | 'secret';
const FADED = 120;

/** A letter as it lies in the book; of one that has not come yet only the title is known. */
export class pveintelligenceitem extends Component {
  sheet!: Sprite;
  seal!: Sprite;
  titlelab!: Label;
  /** The salutation of secret letters. */
  calllab!: Label;
  griddesclab!: Label;
  leftlab!: Label;
  rightlab!: Label;
  /** What is seen of a letter that has come, and of one that hasn't. */
  infonode!: Node;
  notgettip!: Node;
  tiplab!: Label;
  redtip!: Node;
  papers?: { readonly plain: Picture; readonly secret: Picture; readonly missing: Picture };
  seals?: Readonly<Record<Seal, Picture>>;

  letter: Letter | null = null;

  updateItem(_index: number, letter: Letter): void {
    this.letter = letter;
    const { isSecret, row, status } = letter;
    const { papers, seals } = this;
    const has = status !== RED_DOT_INIT;
    const isRead = status === RED_DOT_ALREADY_LOOK;
    this.getComponent(Button)!.interactable = has;
    this.infonode.active = has;
    this.notgettip.active = !has;
    this.redtip.active = status === RED_DOT_NO_LOOK;
    this.sheet.picture = has ? papers![isSecret ? 'secret' : 'plain'] : papers!.missing;
    this.seal.picture = seals![isSecret ? 'secret' : isRead ? 'read' : 'new'];
    this.seal.node.opacity = isRead ? FADED : 255;
    this.titlelab.text = this.tiplab.text = row.title;
    this.calllab.node.active = isSecret;
    this.griddesclab.text = row.grid_desc;
    // Secret letters are signed, the others numbered and dated.
    this.leftlab.text = isSecret ? '' : row.left_btn_desc;
    this.rightlab.text = isSecret ? row.left_btn_desc : row.right_btn_desc;
  }
}
