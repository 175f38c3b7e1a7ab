import { getTips } from '../../data/configdata';
import { petType } from '../../data/constants';
import { getQualityFrame, getRolePicUrl } from '../../data/datamanager';
import { Component, type Label, moveTo, repeat, type Sprite, sequence } from '../../engine';
import { resmanager } from '../../shell/resmanager';

const FIRST_BEAUTY = 30_000;
const [HIGH, LOW] = [136, 124];
const WAY = 0.9;

/** A beauty who can be won in a land. */
export class beautycangetitem extends Component {
  lab!: Label;
  frame!: Sprite;
  icon!: Sprite;
  itemid = 0;
  private canMove = false;

  /** On the map she floats above her city; in a list it is written below whether she has been won. */
  setItem(id: number, moves: boolean, obtained = false): void {
    this.itemid = id;
    this.canMove = moves;
    if (id < FIRST_BEAUTY) return;
    this.lab.text = getTips(obtained ? 'alreadyget' : 'passcanget');
    this.lab.node.active = !moves;
    this.frame.picture = resmanager.picture('frame', getQualityFrame(id, true) ?? '');
    this.icon.picture = resmanager.picture('beautyhead', getRolePicUrl(id, petType.petHead));
    this.createMoveAction();
  }
  createMoveAction(): void {
    if (!this.canMove) return;
    this.node.stopAllActions();
    this.node.runAction(repeat(sequence(moveTo(WAY, 0, HIGH, 'sineIn'), moveTo(WAY, 0, LOW, 'sineOut'))));
  }
}
