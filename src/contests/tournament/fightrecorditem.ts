import { getTips } from '../../data/configdata';
import { FightType } from '../../data/constants';
import { setUserDb } from '../../data/userdata';
import { Component, type Label, type Node } from '../../engine';
import type { TPKReport } from '../../proto';
import { showScene } from '../../shell/navigation';
import { TURNS } from './phases';

/** A turn of a match: who has won it, or when it will be fought. */
export interface TurnEntry {
  readonly turnno: number;
  readonly name: string;
  readonly report?: TPKReport;
}

/** One that has been fought can be watched again, until the tournament is over: then only its winner is told. */
export class fightrecorditem extends Component {
  turnlab!: Label;
  namelab!: Label;
  playmark!: Node;
  winmark!: Node;
  /** Leads to the next turn. */
  line!: Node;
  private entry!: TurnEntry;

  updateItem(_index: number, entry: TurnEntry): void {
    this.entry = entry;
    this.turnlab.text = getTips('turnnum', entry.turnno);
    this.namelab.text = entry.name;
    this.playmark.active = this.canWatch;
    this.winmark.active = entry.report !== undefined;
    this.line.active = entry.turnno < TURNS;
    this.turnlab.node.opacity = this.namelab.node.opacity = entry.report ? 255 : 170;
  }
  private get canWatch(): boolean {
    return Boolean(this.entry.report?.vonerounddata.length);
  }
  onBtnClick(): void {
    if (!this.canWatch) return;
    setUserDb('pkReport', this.entry.report);
    const way = { fromscene: 'BattleMarryScene', type: 1, result: 0 };
    showScene('FightScene', { ...way, data: { fighttype: FightType.PvpMarray, again: true } }, true);
  }
}
