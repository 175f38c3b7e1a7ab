import type { playerhead } from '../../common/playerhead';
import { getTips } from '../../data/configdata';
import { setUserDb } from '../../data/userdata';
import { Component, type Label, type Node } from '../../engine';
import { HOT_DATA_NICK, type THotDataInfo, type TPKReport } from '../../proto';
import { showScene } from '../../shell/navigation';
import type { Tower } from './towers';

/** One of the first through a layer, whose fight can be watched; or a place that is still free. */
export class ghostvalleyfirstdownitem extends Component {
  head!: playerhead;
  lblNickName!: Label;
  btnShowPkReport!: Node;
  /** Somebody whom nobody knows yet. */
  nodeWen!: Node;
  /** The layer that it was last cleared for; what is told of another one comes too late. */
  layer = 0;
  private report: TPKReport | undefined;
  private tower: Tower | null = null;

  setData(card: THotDataInfo, report: TPKReport | undefined, tower: Tower): void {
    Object.assign(this, { report, tower });
    this.head.createByHotData(card.mhotdata);
    this.show(true, card.mhotdata[HOT_DATA_NICK] ?? '');
  }
  /** Until it is known who sits there, the seat bears no name. */
  clear(layer: number): void {
    this.layer = layer;
    this.report = undefined;
    this.show(false, '');
  }
  setEmptyFace(): void {
    this.report = undefined;
    this.show(false, getTips('noplayerside'));
  }
  private show(isTaken: boolean, name: string): void {
    this.lblNickName.text = name;
    this.head.node.active = this.btnShowPkReport.active = isTaken;
    this.nodeWen.active = !isTaken;
  }

  onBtnClick(): void {
    if (!this.report || !this.tower) return;
    setUserDb('pkReport', this.report);
    const data = { fighttype: this.tower.fight, atttype: this.tower.kind, again: true };
    showScene('FightScene', { fromscene: 'GhostValleyScene', data }, true);
  }
}
