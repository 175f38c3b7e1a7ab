import { getTips } from '../../data/configdata';
import { getAttName, isAttRate } from '../../data/datamanager';
import { Component, type Label, type Node } from '../../engine';
import type { TCommAttr } from '../../proto';

const LOCKED = '#838383';
const FAINT = 100;

/** An attribute before and after an upgrade, or a place that is still closed. */
export class abilityincreaseitem extends Component {
  lblName!: Label;
  lblOldValue!: Label;
  lblNewValue!: Label;
  nodeNewAblt!: Node;
  nodeLock!: Node;
  nodeIsNew!: Node;
  sprLineBg!: Node;

  setAttrType(type: number): void {
    this.lblName.text = getAttName(type);
  }
  /** Without the old value the attribute is new; without both the place is closed. */
  setData(now: TCommAttr | null, before: TCommAttr | null, index: number): void {
    if (index % 2) this.sprLineBg.opacity = FAINT;
    this.nodeNewAblt.active = Boolean(now);
    this.nodeLock.active = !now;
    this.nodeIsNew.active = Boolean(now && !before);
    if (!now) {
      this.lblName.text = getTips('lock');
      this.lblName.node.color = LOCKED;
      return;
    }
    const written = (value: number) => (isAttRate(now.itype) ? `${value / 100}%` : String(value));
    this.setAttrType(now.itype);
    this.lblNewValue.text = written(now.ivalue);
    this.lblOldValue.text = written(before?.ivalue ?? 0);
  }
}
