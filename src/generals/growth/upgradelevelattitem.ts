import { getTips } from '../../data/configdata';
import { getAttName } from '../../data/datamanager';
import {
  Component,
  call,
  delay,
  fadeOut,
  type Label,
  moveBy,
  type Node,
  type Picture,
  type Sprite,
  sequence,
  together,
} from '../../engine';
import {
  PK_ATTRTYPE_ATTACK,
  PK_ATTRTYPE_DEFENCE,
  PK_ATTRTYPE_HP,
  PK_ATTRTYPE_MATTACK,
  PK_ATTRTYPE_MDEFENCE,
  PK_ATTRTYPE_PENETRATE,
  PK_ATTRTYPE_SPEED,
} from '../../proto';
import { bandColours } from './steps';

const icons: Readonly<Record<number, number>> = {
  [PK_ATTRTYPE_HP]: 0,
  [PK_ATTRTYPE_ATTACK]: 1,
  [PK_ATTRTYPE_MATTACK]: 1,
  [PK_ATTRTYPE_DEFENCE]: 2,
  [PK_ATTRTYPE_MDEFENCE]: 3,
  [PK_ATTRTYPE_SPEED]: 4,
  [PK_ATTRTYPE_PENETRATE]: 5,
};
/** Where a value ends that has another one beside it. */
const BESIDE = 74;
const [PLAIN, BETTER] = ['#FFFFFF', '#7CE68A'];

/** A value of an aptitude is coloured by the fifth of its range in which it lies. */
interface Bands {
  readonly current?: number;
  readonly next?: number;
}

/** One attribute of a general, before a step and after it. */
export class upgradelevelattitem extends Component {
  bg!: Node;
  icon!: Sprite;
  typelab!: Label;
  curlab!: Label;
  nextlab!: Label;
  jiantou!: Node;
  /** What a level has just brought, for a moment. */
  gainlab!: Label;
  iconframes: readonly Picture[] = [];

  /** Every second row lies on a stripe. With bands it shows an aptitude. */
  setData(position: number, type: number, current: number, next = 0, bands?: Bands): void {
    this.bg.active = position % 2 === 1;
    this.icon.picture = this.iconframes[icons[type] ?? 0] ?? null;
    this.typelab.text = getAttName(type) + (bands ? getTips('qualification') : '');
    this.curlab.text = String(current);
    this.nextlab.text = String(next);
    this.curlab.node.color = bands ? bandColours[bands.current ?? 0] : PLAIN;
    this.nextlab.node.color = bands ? bandColours[bands.next ?? 0] : BETTER;
    this.gainlab.node.active = false;
  }
  /** Without a next value the present one takes its place. */
  setMaxShow(atMaximum: boolean): void {
    this.nextlab.node.active = this.jiantou.active = !atMaximum;
    this.curlab.node.x = atMaximum ? this.nextlab.node.x : BESIDE;
  }
  /** Lets the player see what he got. */
  showGain(gain: number): void {
    const { node } = this.gainlab;
    node.active = gain > 0;
    if (gain <= 0) return;
    this.gainlab.text = `+${gain}`;
    node.stopAllActions();
    node.opacity = 255;
    node.y = -6;
    const rise = together(moveBy(0.9, 0, 10), sequence(delay(0.55), fadeOut(0.35)));
    node.runAction(
      sequence(
        rise,
        call(() => void (node.active = false)),
      ),
    );
  }
}
