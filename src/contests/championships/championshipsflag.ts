/*
 * Shows the player's head with one of two flags. onLoad hides both, so neither appears before
 * setData has chosen one by the grade.
 */
import type { playerhead } from '../../common/playerhead';
import { getTips } from '../../data/configdata';
import { getUin, getZoneID } from '../../data/datamanager';
import { Component, type Label, type Node } from '../../engine';
import { LEGEND } from './grades';

/** The player's own flag: black with his score, red with his place once he is a legend. */
export class championshipsflag extends Component {
  head!: playerhead;
  blackflag!: Node;
  redflag!: Node;
  lblScore!: Label;
  lblRank!: Label;

  override onLoad(): void {
    this.head.createMyself();
    this.head.showNum(false);
    this.head.setPlayer(getZoneID(), getUin());
    this.blackflag.active = this.redflag.active = false;
  }
  setData(grade: number, score: number, rank: number): void {
    // Both flags follow this one value, so exactly one is visible. Only its label is written; the
    // other keeps its old text.
    const isLegend = grade >= LEGEND;
    this.redflag.active = isLegend;
    this.blackflag.active = !isLegend;
    if (isLegend) this.lblRank.text = `${rank}${getTips('ming')}`;
    else this.lblScore.text = String(score);
  }
}
