/*
 * Fills one row of the ranking from a player's score record. Each call to updateItem sets all the
 * parts anew, hidden ones included, so nothing of the player shown before stays behind.
 */
import { rankFlag } from '../art/rankflag';
import type { playerhead } from '../common/playerhead';
import { configDb, getCareerClassName } from '../data/configdata';
import { Component, type Label, type Node, type Sprite } from '../engine';
import type { TScoreRankPlayer } from '../proto';

const BANNERS = 3;

/** Somebody on the list of careers: place, head and name, official class, merits. */
export class careerdragontigeritem extends Component {
  index = -1;
  /** Red silk for the first three. */
  banner!: Node;
  lblRank!: Label;
  head!: playerhead;
  lblNick!: Label;
  flag!: Sprite;
  lblClass!: Label;
  lblScore!: Label;

  updateItem(index: number, player: TScoreRankPlayer): void {
    const { snick, iscore, iplayerclass } = player;
    this.banner.active = index < BANNERS;
    this.lblRank.text = String(index + 1);
    this.lblRank.node.color = this.banner.active ? '#8A2016' : '#56362C';
    this.head.createByServerData(player);
    this.lblNick.text = snick;
    this.lblScore.text = String(iscore);
    // Only a negative class hides the caption, such as the -1 that the list panel puts in; class 0
    // still shows one.
    this.lblClass.node.active = iplayerclass >= 0;
    this.lblClass.text = getCareerClassName(iplayerclass);
    // Classes count from 1 and the table from 0, so class 3 reads entry 2. Class 0 or -1 finds no
    // entry, and the flag goes.
    const rank = configDb.vCareerPrivilegeCF?.[iplayerclass - 1];
    this.flag.node.active = rank !== undefined;
    this.flag.picture = rank ? rankFlag(Number(rank.sasseturl), rank.sdegree) : null;
  }
}
