import { getGiftMsgCF, getTips } from '../../data/configdata';
import { Component, type Label, type Node, type Picture, type Sprite } from '../../engine';
import type { TTitleRecordDb } from '../../proto';
import { dayOf, isNew, isSigned } from './letters';

/** Pictures of a row while its letter is new, once it has been handled, and while it is chosen. */
type Frames = readonly [fresh: Picture, handled: Picture, chosen: Picture];

const NEW = '#56362C';
const HANDLED = '#817668';
const CHOSEN = '#a16a59';
const FADED = 130;

interface MailEntry {
  readonly letter: TTitleRecordDb;
  readonly isChosen: boolean;
}

/** A line of the letter box: a parcel by blue bird with its day, or a letter with the name of who wrote it. */
export class mailitem extends Component {
  index = -1;
  lblTitle!: Label;
  lblDate!: Label;
  /** The seal on what has been read. */
  nodeReaded!: Node;
  sprIcon!: Sprite;
  background!: Sprite;
  normalFrame!: Frames;
  npcFrame!: Frames;
  sprfBird!: Picture;
  sprfNpc!: Picture;
  titleRecord!: TTitleRecordDb;
  /** Where the title stands above a date. */
  private titleY: number | null = null;

  updateItem(_index: number, { letter, isChosen }: MailEntry): void {
    this.titleRecord = letter;
    const waits = isNew(letter);
    const signed = isSigned(letter);
    this.titleY ??= this.lblTitle.node.y;
    this.lblTitle.text = getGiftMsgCF(letter.igiftid)?.stitle ?? getTips('mail');
    this.lblTitle.node.y = signed ? 0 : this.titleY;
    this.lblDate.text = dayOf(letter.itimestamp);
    this.lblDate.node.active = !signed;
    this.sprIcon.picture = signed ? this.sprfNpc : this.sprfBird;
    this.sprIcon.node.opacity = waits ? 255 : FADED;
    this.nodeReaded.active = !waits;
    this.background.picture = (signed ? this.npcFrame : this.normalFrame)[isChosen ? 2 : waits ? 0 : 1];
    this.lblDate.node.color = waits ? NEW : HANDLED;
    this.lblTitle.node.color = isChosen ? CHOSEN : this.lblDate.node.color;
  }
}
