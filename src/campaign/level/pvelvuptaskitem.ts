import { entryIcon } from '../../common/entryicon';
import { getRowObject, getTips } from '../../data/configdata';
import { Component, type Label, type Node, type Sprite } from '../../engine';

/** A feature that a level opens. */
export class pvelvuptaskitem extends Component {
  icon!: Sprite;
  titlelab!: Label;
  tiplabe!: Label;
  lvlab!: Label;
  /** Seal on what is open now. */
  seal!: Node;
  /** Between this one and the next. */
  xiantiao!: Node;

  setData(level: number, reached: boolean, place: number): void {
    this.xiantiao.active = place < 3;
    const row = getRowObject('userLevel', level);
    if (!row) return;
    this.titlelab.text = row.sys_title;
    this.tiplabe.text = row.sys_desc;
    this.lvlab.text = reached ? getTips('opend') : row.sys_condition;
    this.seal.active = reached;
    this.icon.picture = entryIcon(row.pic_url);
  }
}
