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
  private report: TPKReport | undefined;
  private tower: Tower | null = null;

  setData(card: THotDataInfo, report: TPKReport | undefined, tower: Tower): void {
    Object.assign(this, { report, tower });
    this.head.createByHotData(card.mhotdata);
    this.show(true, card.mhotdata[HOT_DATA_NICK] ?? '');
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
