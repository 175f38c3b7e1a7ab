import type { item } from '../../common/item';
import { getStringValue, getTips } from '../../data/configdata';
import { Component, type Label, type Node, type Picture, type Sprite } from '../../engine';

interface DayLook {
  readonly day: number;
  /** The day's best award, 0 for none; and the row of the line below it. */
  readonly award: number;
  readonly words: number;
  readonly locked: boolean;
  readonly selected: boolean;
  readonly waits: boolean;
}

const [OPEN, CHOSEN, LOCKED] = ['#FDE9B3', '#B8200F', '#FFFFFF'];

/** A lantern of the feast: its day, and what the day is known for. */
export class carnivaltaskdaycontentitem extends Component {
  lantern!: Sprite;
  /** Dark and lit. */
  lanterns!: readonly [Picture, Picture];
  numlabel!: Label;
  daylabel!: Label;
  awarditem!: Node;
  cell!: item;
  itemdesc!: Label;
  daytaplock!: Node;
  selectani!: Node;
  dot!: Node;
  private choose: () => void = () => {};

  setData({ day, award, words, locked, selected, waits }: DayLook, choose: () => void): void {
    this.choose = choose;
    this.lantern.picture = this.lanterns[locked ? 0 : 1];
    this.numlabel.text = String(day);
    this.daylabel.text = getTips('numberday', day);
    this.daylabel.node.color = selected ? CHOSEN : locked ? LOCKED : OPEN;
    this.daylabel.node.active = award === 0;
    this.awarditem.active = award !== 0;
    if (award) this.cell.setItem(award);
    this.itemdesc.text = award ? getStringValue('carnivaldaydesc', words, 'type_desc') : '';
    this.itemdesc.node.color = selected ? CHOSEN : LOCKED;
    this.daytaplock.active = locked;
    this.selectani.active = selected;
    this.dot.active = waits;
  }
  onBtnClick(): void {
    this.choose();
  }
}
