import { getServerTime } from '../../data/datamanager';
import { secondToString } from '../../data/times';
import { Button, Component, type Label, Node, type Picture, Sprite } from '../../engine';

/** Beside a list of pictures: the chosen one large, what it is called, how it is won, and the button that puts it on. */
export class headimagepreview extends Component {
  /** Where the picture or the figure stands. */
  slot!: Node;
  lblName!: Label;
  lblHow!: Label;
  lblState!: Label;
  lblTime!: Label;
  btnUse!: Node;
  /** Stands where the button would be. */
  locked!: Node;
  private end = 0;

  /** Puts a picture or a figure into the slot, in place of the one before. */
  place(node: Node | null): void {
    this.slot.destroyAllChildren();
    if (node) this.slot.addChild(node);
  }
  showIcon(picture: Picture): void {
    const node = new Node('icon').setSize(picture.width * 1.4, picture.height * 1.4);
    node.addComponent(Sprite).picture = picture;
    this.place(node);
  }
  write(name: string, how: string): void {
    this.lblName.text = name;
    this.lblHow.text = how;
  }
  setState(text: string, color: string): void {
    this.lblState.text = text;
    this.lblState.node.color = color;
  }

  /** What the player lacks can only be looked at; undefined while nothing is chosen. */
  setOwned(isOwned?: boolean): void {
    this.btnUse.active = isOwned === true;
    this.locked.active = isOwned === false;
  }
  setUsable(usable: boolean): void {
    const button = this.btnUse.getComponent(Button);
    if (button) button.interactable = usable;
  }

  /** Counts down to the end of what is lent only for a time; 0 is for ever. */
  showTimeUntil(end: number): void {
    this.end = end;
    this.unschedule(this.writeTime);
    this.schedule(this.writeTime, 1);
    this.writeTime();
  }
  private readonly writeTime = (): void => {
    const remaining = this.end - getServerTime();
    const { parent } = this.lblTime.node;
    if (parent) parent.active = remaining > 0;
    if (remaining > 0) this.lblTime.text = secondToString(remaining);
    else this.unschedule(this.writeTime);
  };
}
