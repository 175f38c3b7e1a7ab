import type { darknightbattlefieldrankitem } from '../../contests/battlefield/darknightbattlefieldrankitem';
import { Component } from '../../engine';
import type { TFatwaHurnter } from '../../proto';

/** Somebody who has fought with the league, and how much life he has taken. */
export class hunteritem extends Component {
  row!: darknightbattlefieldrankitem;

  updateItem(index: number, hunter: TFatwaHurnter): void {
    this.row.setFatwaHunter(index + 1, hunter);
  }
}
