import { getTips } from '../../data/configdata';
import { Component, type Label, type Node } from '../../engine';

/** Of the board, beside its words. */
const MARGIN = 18;
const LEAST_WIDTH = 92;

/** The name tag of a place: a board with its name, and below it what still keeps it closed. */
export class entranceinfotips extends Component {
  strName = '';
  nodeName!: Node;
  lblName!: Label;
  nodeLock!: Node;
  lblOpenLv!: Label;

  override onLoad(): void {
    this.lblName.node.listen('resize', this.fit, this);
    this.setName(this.strName || this.lblName.text);
    this.setOpenLv(0);
  }
  private fit(): void {
    this.nodeName.width = Math.max(LEAST_WIDTH, this.lblName.node.width + MARGIN * 2);
  }

  setName(name: string): void {
    this.nodeName.active = true;
    this.lblName.text = name;
    this.fit();
  }
  setOpenLv(level: number): void {
    this.setLock('limitlvopen', level);
  }
  setOpenDay(days: number): void {
    this.setLock('leaguewaropentimetip', days);
  }
  private setLock(tip: string, value: number): void {
    this.nodeLock.active = value > 0;
    if (value > 0) this.lblOpenLv.text = getTips(tip, value);
  }
}
