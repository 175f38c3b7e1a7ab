import { getNumberValue, getTips } from '../../data/configdata';
import { getCurrentLv, getPveCurrentLevelData } from '../../data/datamanager';
import { Component, type Label, type Node, type Picture, type Sprite } from '../../engine';

const State = { Plain: 0, Current: 1, Locked: 2 } as const;
/** The levels wind down the list like a path. */
const BEND = 30;

/** A level on the way to the next great award. */
export class pveawardpreviewlevelitem extends Component {
  sprbtn!: Sprite;
  lblText!: Label;
  nodeLock!: Node;
  /** Plain, current and locked. */
  sprfBg?: readonly Picture[];

  /** `key` has 1000 for each chapter, and one for each level. */
  updateItem(index: number, key: number): void {
    const { chapter, level } = getPveCurrentLevelData();
    const current = 1000 * chapter + level;
    const needed = getNumberValue('pvelevel', key, 'open_lv');
    const isLocked = key > current && needed > getCurrentLv();
    const state = key === current ? State.Current : isLocked ? State.Locked : State.Plain;
    this.sprbtn.node.x = index % 2 ? BEND : -BEND;
    this.sprbtn.picture = this.sprfBg![state];
    this.nodeLock.active = isLocked;
    this.lblText.text = isLocked
      ? `Lv${needed}${getTips('unlock')}`
      : `${getTips('chapterlevel')}${Math.floor(key / 1000)}-${key % 1000}`;
  }
}
