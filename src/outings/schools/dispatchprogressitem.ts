import { emblem } from '../../art/emblem';
import { getTips } from '../../data/configdata';
import { Component, type Label, type Node, type Sprite } from '../../engine';
import type { progressbar } from '../../shell/widgets/progressbar';

/** What a general has learned in one school, or that there is room for another. */
export class dispatchprogressitem extends Component {
  icon!: Sprite;
  namelab!: Label;
  bar!: progressbar;
  pointlab!: Label;
  attrnode!: Node;
  attrnamelab!: Label;
  attrvaluelab!: Label;

  /** School 0 stands for none. */
  setData(school: number, points: number, ratio: number, attribute: string, value: number): void {
    this.namelab.text = getTips(school ? `school${school}` : 'empty');
    this.bar.setPercent(ratio, true);
    this.pointlab.text = String(points);
    this.icon.node.active = this.attrnode.active = school > 0;
    if (!school) return;
    this.icon.picture = emblem(`school${school}`);
    this.attrnamelab.text = attribute;
    this.attrvaluelab.text = `+${value}`;
  }
}
